/*
 * Wraps OpenSSL's digest context: the constructor starts it, Add feeds it and Hex finishes it.
 */
#include "engine/base/sha256.h"

#include <fmt/format.h>
#include <openssl/evp.h>

namespace engine {

namespace {

EVP_MD_CTX* In(const std::shared_ptr<void>& digest) {
    return static_cast<EVP_MD_CTX*>(digest.get());
}

}  // namespace

// The void pointer keeps the OpenSSL type out of the header, so the deleter has to cast it back.
Sha256::Sha256() : digest(EVP_MD_CTX_new(), [](void* of) { EVP_MD_CTX_free(static_cast<EVP_MD_CTX*>(of)); }) {
    EVP_DigestInit_ex(In(digest), EVP_sha256(), nullptr);
}

void Sha256::Add(std::string_view bytes) {
    EVP_DigestUpdate(In(digest), bytes.data(), bytes.size());
}

std::string Sha256::Hex() {
    unsigned char bytes[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_DigestFinal_ex(In(digest), bytes, &size);
    // Two digits for each byte, so 10 becomes "0a".
    return fmt::format("{:02x}", fmt::join(bytes, bytes + size, ""));
}

std::string Sha256::Of(std::string_view bytes) {
    Sha256 digest;
    digest.Add(bytes);
    return digest.Hex();
}

}  // namespace engine
