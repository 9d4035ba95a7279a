#include "engine/device/services.h"

#include <gtest/gtest.h>

#include "engine/device/device.h"

namespace engine {
namespace {

TEST(Services, TellWhoeverWaitsThatThereIsNone) {
    int refusals = 0;
    // Counts only refusals that carry a text. Ads refuse twice, analytics and sign-in once each,
    // which makes four by the time the calls have returned.
    const auto refuse = [&](const std::string& error) { refusals += !error.empty(); };
    Platform<Ads>::Get().Load("unit", refuse);
    Platform<Ads>::Get().Show({.onRewarded = [] { FAIL(); }, .onFailed = refuse});
    Platform<Analytics>::Get().Start("any", refuse);
    Platform<SignIn>::Get().Start("client", [&](SignIn::Outcome outcome, const auto&, const std::string& error) {
        EXPECT_EQ(outcome, SignIn::Outcome::Failed);
        refuse(error);
    });
    EXPECT_EQ(refusals, 4);
    EXPECT_FALSE(Platform<Notifications>::Get().Schedule({}));
}

TEST(Services, OnlyWebAddressesReachTheBrowser) {
    struct Browser : Viewers {
        std::vector<std::string> opened;
        bool OpenInBrowser(const std::string& address) override {
            opened.push_back(address);
            return true;
        }
    };
    const auto browser = std::make_shared<Browser>();
    Platform<Viewers>::Lend(browser);
    EXPECT_TRUE(Device::OpenAddress("https://example.org/?a=1&b=2"));
    // Paths, options and scripts must be refused before they reach OpenInBrowser, as the list at
    // the end proves.
    for (const char* address : {"", "file:///etc/passwd", "--help", "/bin/sh", "javascript:alert(1)"})
        EXPECT_FALSE(Device::OpenAddress(address)) << address;
    Platform<Viewers>::Lend(nullptr);
    EXPECT_EQ(browser->opened, std::vector<std::string>{"https://example.org/?a=1&b=2"});
}

}  // namespace
}  // namespace engine
