#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

/// The SHA-256 of bytes that come piece by piece.
class Sha256 {
 public:
    Sha256();
    void Add(std::string_view bytes);
    /// Of all that was added, in 64 small hexadecimal digits. Nothing can be added then.
    std::string Hex();

    static std::string Of(std::string_view bytes);

 private:
    std::shared_ptr<void> digest;
};

}  // namespace engine
