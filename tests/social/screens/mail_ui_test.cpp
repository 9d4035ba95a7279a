/*
 * Opens letters on the mail screen, claims what they hold and throws them away, then checks the
 * rules for claiming and deleting on bare mail data. A claim blocks its button until it is
 * settled, whether by an answer, a refusal, a long silence or a fresh list. The fixture clears the
 * request counts once the screen is up, so that its loading does not count.
 */
#include "social/screens/mail_ui.h"

#include "core/time_tools.h"
#include "net/mud_server_mgr.h"
#include "social/screens/mail_items.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

class MailUITest : public StandinTest {
 protected:
    MailUITest() : StandinTest(UIType::MailUI) {
        game.Welcome(account);
        Wait();
        UI().Show(UIType::MailUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::MailUI); }));
        Wait();
        requests.clear();
    }
    void Read(const char* letter) {
        Finger().Tap(letter);
        Wait();
    }
    static bool IsOpen() { return Scenes::Find("Detail") != nullptr; }
    static constexpr const char* withHat = "mail-4";
    int Requests() { return requests[DataPacket::SMail().Id()]; }
};

TEST_F(MailUITest, WhatLiesInALetterIsTakenOnceAndThenItCanGo) {
    EXPECT_FALSE(IsOpen());
    Read(withHat);
    ASSERT_TRUE(IsOpen());
    EXPECT_FALSE(CanPress("Delete"));
    // Counted after the letter was opened, since reading may send a request of its own. The
    // difference is then the claim alone.
    const int before = Requests();
    lateness = 1;
    // All three taps fall before the late answer, and only the first may send a request.
    for (int tap = 0; tap < 3; ++tap) Finger().Tap("Claim");
    ASSERT_TRUE(PlayUntil([] { return CanPress("Delete"); }));
    EXPECT_EQ(Requests(), before + 1);
    EXPECT_TRUE(account.clothes.contains("AT21001"));

    const auto count = Player().mailBoxData->Mails().size();
    // A popup left over from the claim would lie in front of the letter and its Delete button.
    UI().ClosePopupAll();
    Press("Delete");
    Press("Confirm");
    ASSERT_TRUE(PlayUntil([] { return !IsOpen(); }));
    EXPECT_EQ(Player().mailBoxData->Mails().size(), count - 1);
}

TEST_F(MailUITest, ARefusedOrLostClaimCanBeMadeAgain) {
    using enum standin::Player::Mishap;
    Read(withHat);
    // A refusal is an answer and frees the button directly. After silence nothing arrives, so the
    // button has to come back with time alone.
    for (const auto mishap : {Refused, Silent}) {
        account.mishaps["SMail"] = mishap;
        Press("Claim");
        EXPECT_FALSE(CanPress("Claim"));
        ASSERT_TRUE(PlayUntil([] { return CanPress("Claim"); }));
    }
    EXPECT_FALSE(account.clothes.contains("AT21001"));
}

TEST_F(MailUITest, ANewListIsAnAnswerToo) {
    Read(withHat);
    account.mishaps["SMail"] = standin::Player::Mishap::Silent;
    Press("Claim");
    // The claim itself is never answered here. The fresh list shows the letter still unclaimed,
    // which is enough to offer the claim again.
    MailBoxData::RefreshMail();
    Wait(2);
    EXPECT_TRUE(CanPress("Claim"));
}

TEST(MailItemsTest, OnlyWhatHoldsNothingAnyMoreCanBeThrownAway) {
    const int now = TimeHelper::GetCurrentServerTimestamp();
    const struct {
        bool hasReward, isRewarded;
        int left;
        bool canClaim;
    } cases[] = {{true, false, 60, true}, {true, false, -1, false}, {true, true, 60, false}, {false, false, 60, false}};
    for (const auto& [hasReward, isRewarded, left, canClaim] : cases) {
        MailData mail;
        mail.HasReward = hasReward;
        mail.IsRewarded = isRewarded;
        mail.ExpirationTime = now + left;
        EXPECT_EQ(CanClaim(mail), canClaim) << hasReward << isRewarded << left;
        EXPECT_EQ(CanDelete(mail), !canClaim);
    }
}

}  // namespace
}  // namespace client
