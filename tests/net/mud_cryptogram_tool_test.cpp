/*
 * Pins the cipher to one agreed sample and shows that a sender and a receiver, each with its own
 * tool, stay in step when they cut the same stream differently.
 */
#include "net/mud_cryptogram_tool.h"

#include <gmock/gmock.h>

#include <numeric>

namespace client {
namespace {

TEST(MudCryptogramToolTest, EnciphersAsAgreed) {
    Bytes data = {0xA7, 0x5F, 0xDE, 0x31, 0x34, 0xA4};
    MudCryptogramTool({5, 3}).DoEncryptData(data);
    EXPECT_EQ(data, (Bytes{0xA7, 0xF8, 0xE6, 0x17, 0x1D, 0x87}));
}

TEST(MudCryptogramToolTest, ALostByteGarblesOnlyTwo) {
    for (const CipherMasks masks : {CipherMasks{}, CipherMasks{0, 7}, CipherMasks{255, 8}}) {
        Bytes plain(1000);
        std::iota(plain.begin(), plain.end(), 0);
        Bytes data = plain;
        MudCryptogramTool sending(masks), receiving(masks);
        sending.DoEncryptData(std::span(data).first(1));
        EXPECT_EQ(data[0], plain[0]);
        // The tool carries its state from call to call: the sender cuts at 1 and the receiver at
        // 700, and the text still comes back.
        sending.DoEncryptData(std::span(data).subspan(1));
        data[500] ^= 0x40;
        receiving.DoDecryptData(std::span(data).first(700));
        receiving.DoDecryptData(std::span(data).subspan(700));
        for (size_t i = 0; i < data.size(); ++i)
            if (i != 500 && i != 501) ASSERT_EQ(data[i], plain[i]) << i;
    }
}

}  // namespace
}  // namespace client
