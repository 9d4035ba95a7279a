#pragma once

#include <array>
#include <span>

#include "engine/base/describe.h"
#include "net/buffer_tool.h"

namespace client {

/// What the client and its servers must agree on to understand each other.
struct CipherMasks {
    uint8_t a = 5, b = 3;
    RECORD(CipherMasks, a, b)
};

/// One direction of a connection's stream cipher. Each byte depends on the one before it, so a lost message garbles
/// only the first byte of the next.
class MudCryptogramTool {
 public:
    explicit MudCryptogramTool(CipherMasks masks);

    void DoEncryptData(std::span<uint8_t> data);
    void DoDecryptData(std::span<uint8_t> data);
    /// The next message is the first one again: its first byte passes as it is.
    void Restart() { next = {}; }

 private:
    /// What a byte does to the one after it: at most one of the two is not 0.
    struct Step {
        uint8_t flip = 0, add = 0;
    };

    std::array<Step, 256> steps;
    Step next;
};

}  // namespace client
