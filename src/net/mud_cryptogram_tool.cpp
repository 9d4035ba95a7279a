#include "net/mud_cryptogram_tool.h"

namespace client {
namespace {

/// A byte picks one of its own bits; a mask above 7 may ask for a bit that it doesn't have, which counts as 0.
bool PicksBit(uint8_t byte, uint8_t mask) {
    const int bit = byte & mask;
    return bit < 8 && (byte >> bit & 1);
}

}  // namespace

void MudCryptogramTool::DoEncryptData(std::span<uint8_t> data) {
    for (uint8_t& byte : data) {
        if (last && PicksBit(*last, masks.a))
            byte ^= *last;
        else if (last)
            byte += PicksBit(*last, masks.b) ? *last : -*last;
        last = byte;
    }
}

void MudCryptogramTool::DoDecryptData(std::span<uint8_t> data) {
    for (uint8_t& byte : data) {
        const uint8_t enciphered = byte;
        if (last && PicksBit(*last, masks.a))
            byte ^= *last;
        else if (last)
            byte -= PicksBit(*last, masks.b) ? *last : -*last;
        last = enciphered;
    }
}

}  // namespace client
