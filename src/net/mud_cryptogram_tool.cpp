#include "net/mud_cryptogram_tool.h"

namespace client {
namespace {

/// A byte picks one of its own bits; a mask above 7 may ask for a bit that it doesn't have, which counts as 0.
bool PicksBit(uint8_t byte, uint8_t mask) {
    const int bit = byte & mask;
    return bit < 8 && (byte >> bit & 1);
}

}  // namespace

MudCryptogramTool::MudCryptogramTool(CipherMasks masks) {
    for (int i = 0; i < 256; ++i) {
        const auto byte = static_cast<uint8_t>(i);
        if (PicksBit(byte, masks.a))
            steps[byte].flip = byte;
        else
            steps[byte].add = static_cast<uint8_t>(PicksBit(byte, masks.b) ? byte : -byte);
    }
}

// The loops keep the step in a variable of their own: bytes may lie anywhere, also in this object.
void MudCryptogramTool::DoEncryptData(std::span<uint8_t> data) {
    Step step = next;
    for (uint8_t& byte : data) {
        byte = static_cast<uint8_t>((byte ^ step.flip) + step.add);
        step = steps[byte];
    }
    next = step;
}

void MudCryptogramTool::DoDecryptData(std::span<uint8_t> data) {
    Step step = next;
    for (uint8_t& byte : data) {
        const Step after = steps[byte];
        byte = static_cast<uint8_t>((byte - step.add) ^ step.flip);
        step = after;
    }
    next = step;
}

}  // namespace client
