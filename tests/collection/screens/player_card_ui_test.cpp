/*
 * Plays through the player card with simulated taps and compares what the page shows with what the
 * simulated account holds. The fixture asks for the player's own card, waits for the data and then
 * for the page, so a test starts on an open card with the request counts at zero. From there
 * WardrobeTest moves on to the wardrobe tab. Tests shape the answers through lateness and mishaps
 * before they tap, then play on until the effect appears. DecorationsTest needs no page: it sets
 * the player's state directly and reads back the order of the lists and the requests sent.
 */
#include "collection/screens/player_card_ui.h"

#include "collection/player_card_data.h"
#include "collection/screens/decorations.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

using testing::ElementsAre;

class PlayerCardUITest : public StandinTest {
 protected:
    PlayerCardUITest() : StandinTest(UIType::PlayerCardUI) {
        game.Welcome(account);
        Wait();
        Open(account.guid);
    }

    // Waits for the guid itself, not just for any data, since an earlier card may still be held
    // when a second one is asked for. The request counts are cleared last, so that nothing sent
    // while opening is counted in a test.
    void Open(const std::string& guid) {
        PlayerCardData::Request(guid);
        ASSERT_TRUE(PlayUntil([&] { return Player().playerCardData && Player().playerCardData->Guid() == guid; }));
        UI().Show(UIType::PlayerCardUI, Player().playerCardData.Keep()).Forget();
        ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::PlayerCardUI); }));
        Wait();
        requests.clear();
    }
    // Looks the object up anew at each call. The card has to be showing and the path has to exist,
    // because both results are dereferenced.
    static SceneObject& At(const char* path) { return *UI().GetUI(UIType::PlayerCardUI)->Object().Find(path); }
    void TapAt(const char* path) {
        Finger().Tap(At(path));
        Wait();
    }
    // Read from the account, so it tells what was really charged and not what the page displays.
    int Mobi() const { return account.Has(PlayerData::mobiId); }

    static constexpr const char *name = "CardPage/Info/Name", *editName = "CardPage/Info/EditName";
    // First waits for the edit button, which stays locked while an earlier rename is undecided. It
    // ends with the confirming dialog still unanswered, so that each test decides how to tap it.
    void AskForName(const char* wanted) {
        ASSERT_TRUE(PlayUntil([] { return CanEditName(); }));
        TapAt(editName);
        At("Rename/Card/Input").Get<InputField>()->SetText(wanted);
        Finger().Tap(At(Player().isRename ? "Rename/Card/Paid" : "Rename/Card/Free"));
        Wait(0.3);
    }
    // EXPECT and not ASSERT, because ASSERT can only be used in functions that return void.
    static SceneObject& Yes(UIType dialog) {
        EXPECT_TRUE(StepUntil([dialog] { return UI().CheckIsShowing(dialog); }));
        return *UI().GetUI(dialog)->Object().FindDeep("Confirm");
    }
    static bool CanEditName() { return At(editName).Get<Control>()->IsInteractable(); }
    static std::string Name() { return At(name).Get<Label>()->Text(); }
};

TEST_F(PlayerCardUITest, ANewNameIsPaidOnceWhateverTheAnswerDoes) {
    // Brings the balance to exactly 1000 whatever the account began with: with 250 it adds 750.
    account.Add(PlayerData::mobiId, 1000 - Mobi());
    AskForName("Lina");
    Finger().Tap(Yes(UIType::ConfirmMessage));
    ASSERT_TRUE(PlayUntil([] { return Name() == "Lina"; }));
    EXPECT_EQ(Mobi(), 1000) << "the first time is free";

    // Keeps the answer away long enough for both taps and for the look at the locked button.
    lateness = 2;
    AskForName("Nila");
    // The place is taken once, since the first tap may close the dialog and the second must still
    // land on the same spot. One payment takes 300 and leaves 700; a second would leave 400.
    const auto pay = Finger::PlaceOf(Yes(UIType::ConfirmSpend));
    for (int tap = 0; tap < 2; ++tap) Finger().Tap(pay);
    Wait();
    EXPECT_FALSE(CanEditName()) << "while nobody knows what became of it";
    ASSERT_TRUE(PlayUntil([] { return Name() == "Nila"; }));
    EXPECT_EQ(Mobi(), 700);
    EXPECT_TRUE(PlayUntil([] { return CanEditName(); }));

    // This time no answer comes at all. After the long wait the button must be free again, with
    // the old name and the old balance.
    account.mishaps["SSet"] = standin::Player::Mishap::Silent;
    AskForName("Alin");
    Finger().Tap(Yes(UIType::ConfirmSpend));
    Wait(20);
    EXPECT_TRUE(CanEditName());
    EXPECT_EQ(Name(), "Nila");
    EXPECT_EQ(Mobi(), 700);
}

TEST_F(PlayerCardUITest, AFreeNameThatComesLateLetsNobodyPayUnasked) {
    account.Add(PlayerData::mobiId, 1000 - Mobi());
    // The first answer is to arrive after editing has been unlocked again, but while a second free
    // rename is waiting for its confirmation.
    lateness = 18;
    AskForName("Lina");
    Finger().Tap(Yes(UIType::ConfirmMessage));
    Wait(16);
    AskForName("Nila");
    // This dialog was opened as a free one, because the first rename was not yet known to have
    // worked. The next wait takes the time past 18 (16 + 3), so the name arrives behind the open
    // dialog.
    auto& yes = Yes(UIType::ConfirmMessage);
    Wait(3);
    ASSERT_EQ(Name(), "Lina");
    lateness = 0.3;
    // The confirmation was given for a free name, which no longer exists. So nothing may be
    // charged, and the player has to be asked again with the price.
    Finger().Tap(yes);
    Wait();
    EXPECT_EQ(Mobi(), 1000);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::ConfirmSpend));
}

TEST_F(PlayerCardUITest, SomebodyElsesCardIsOnlyLookedAt) {
    // The own card must go first: Open waits until a player card is showing, and the old one would
    // satisfy that at once.
    UI().Close(UIType::PlayerCardUI);
    Open("neighbour-2");
    EXPECT_EQ(Name(), "Toby");
    for (const char* own : {editName, "CardPage/Info/EditLook", "CardPage/Card/Tabs/Wardrobe", "CardPage/Card/Outfits"})
        EXPECT_FALSE(At(own).IsActive()) << own;
    TapAt("CardPage/Info/Portrait");
    EXPECT_FALSE(At("Looks").IsActive());
    EXPECT_EQ(At("CardPage/Info/Online/State").Get<Label>()->Text(), Text("off_line"));
}

/// The player before the mirror of his wardrobe.
class WardrobeTest : public PlayerCardUITest {
 protected:
    WardrobeTest() {
        TapAt("CardPage/Card/Tabs/Wardrobe");
        TapAt("Wardrobe/Kinds/Kind3");
    }
    /// Whether the one in the mirror wears that suit, or will once its pictures are there.
    bool Wears(const std::string& suit, AvatarType part = AvatarType::Suit) {
        const auto& figure = *At("Wardrobe/Figure/View/Figure").GetBelow<SpineMD>();
        // The parts are numbered from 1 and their places from 0. A part of value 0 would wrap
        // round to a huge index.
        const auto place = size_t(part) - 1;
        return PlayUntil([&] { return figure.mainChar && figure.mainChar->GetAvatarPartIds()[place] == suit; });
    }
    void TryOn(const char* suit) {
        Finger().Tap(suit);
        Wait();
    }
    // Wearing and taking off are counted together, from the moment Open cleared the counts.
    int Requests() { return requests[DataPacket::SAvatarWear().Id()] + requests[DataPacket::SAvatarUnload().Id()]; }

    static constexpr const char* owned = "AT24101";
    // A copy made before the constructor taps anything, so it keeps the original suit even when
    // the account's look changes later.
    const std::string first = account.look[3];
};

TEST_F(WardrobeTest, WhatIsOnlyTriedOnLeavesNoTrace) {
    const auto isWearable = [] { return CanPress("Wear"); };
    ASSERT_TRUE(Wears(first));
    TryOn(owned);
    EXPECT_TRUE(Wears(owned));
    EXPECT_TRUE(isWearable());
    // The first of three ways to drop what was tried on: another kind, a tap beside everything,
    // and leaving the wardrobe. None of them may send a request.
    TapAt("Wardrobe/Kinds/Kind0");
    EXPECT_TRUE(Wears(first));
    EXPECT_FALSE(isWearable());
    TapAt("Wardrobe/Kinds/Kind3");
    TryOn(owned);
    TapAt("Wardrobe/Figure/View/Place");
    EXPECT_TRUE(Wears(first)) << "a tap beside everything";
    TryOn(owned);
    TapAt("Wardrobe/Figure/Tabs/Card");
    EXPECT_TRUE(At("CardPage").IsActive());
    TapAt("CardPage/Card/Tabs/Wardrobe");
    EXPECT_TRUE(Wears(first));
    EXPECT_EQ(Requests(), 0);
}

TEST_F(WardrobeTest, TheServerDressesHimOnceOrNotAtAll) {
    TryOn(owned);
    // All three taps fall into the time before the answer, and only the first may become a
    // request.
    lateness = 1;
    for (int tap = 0; tap < 3; ++tap) Finger().Tap("Wear");
    ASSERT_TRUE(PlayUntil([] { return CanPress("TakeOff"); }));
    EXPECT_EQ(account.look[3], owned);
    EXPECT_EQ(Requests(), 1);

    // The mirror changes before the answer and has to change back when the server refuses. The
    // second press goes through, so the test counts on the refusal covering one request only.
    account.mishaps["SAvatarUnload"] = standin::Player::Mishap::Refused;
    Press("TakeOff");
    EXPECT_TRUE(Wears("0")) << "at once";
    ASSERT_TRUE(Wears(owned)) << "the server wants him to keep it on";
    Press("TakeOff");
    ASSERT_TRUE(PlayUntil([this] { return account.look[3] == first; }));
}

TEST_F(WardrobeTest, NobodyStandsBaldBeforeTheMirror) {
    const auto own = account.look[1];
    account.Give("AT22301");
    TapAt("Wardrobe/Kinds/Kind1");
    TryOn("AT22301");
    Press("Wear");
    ASSERT_TRUE(PlayUntil([] { return CanPress("TakeOff"); }));
    // Set before the press, so that the hair seen afterwards can only come from the client itself.
    isDeaf = true;
    Press("TakeOff");
    EXPECT_TRUE(Wears(own, AvatarType::Hair)) << "without a word of the server";
}

/// With the game's own tables, which have no portrait above 24.
class DecorationsTest : public PlayerStateTest {
 protected:
    DecorationsTest() : PlayerStateTest([](const std::string& address) { return "catalog/" + address; }) {}
    // Keeps the order of the list, as that is what the test compares.
    static std::vector<int> Ids(Decoration::Kind kind) {
        std::vector<int> ids;
        for (const auto& one : Decoration::All(Decoration::Worn(kind))) ids.push_back(one.id);
        return ids;
    }
};

TEST_F(DecorationsTest, ComeInTheOrderInWhichTheyMatter) {
    Player().pictureList = "EA";  // 1, 2, 3, 5 and 7
    Player().picture = 6;
    // The worn 6 leads although it is not owned, then come the owned 1, 5 and 7, then 8, which is
    // neither.
    EXPECT_THAT(Ids(Decoration::Picture), ElementsAre(6, 1, 5, 7, 8)) << "nobody chooses 2 to 4";
    // Read like the picture list, 4 is 0100 and means title 2. So 2 comes before 1 and 4, while 0
    // stays in front even of the worn title.
    Player().titleList = "4";
    Player().title = 3;
    EXPECT_THAT(Ids(Decoration::Title), ElementsAre(0, 3, 2, 1, 4));
    Player().title = 0;
    EXPECT_THAT(Ids(Decoration::Title), ElementsAre(0, 2, 1, 3, 4));
    server.TakeRequests();
    // Putting on what is already worn sends nothing, which leaves the title's request as the only
    // one.
    Decoration::Worn(Decoration::Frame).Wear();
    Decoration{Decoration::Title, 2}.Wear();
    Step();
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SSet(9, [2])"));
}

}  // namespace
}  // namespace client
