/*
 * Plays through the page for draws against a simulated account, from the tap on a button through
 * the request and the film to the results. The fixture gives the player room, tickets and Mobi and
 * opens the page; the tests then delay, lose or refuse answers and count the draws that were
 * requested. They check that a draw is sent and paid for once, that its results reach the player
 * wherever he has gone meanwhile, and that Mobi is spent after he agrees to the exact price. The
 * last tests look at the data alone: what counts as new, and how logs and contents are sorted.
 */
#include "meta/shop/screens/gacha_ui.h"

#include "app/settings/config_setting.h"
#include "collection/book_list_data.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "meta/shop/gacha_contents.h"
#include "net/mud_server_mgr.h"
#include "story/guide/screens/tutorial_manager.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

/// A player with twelve tickets and 300 Mobi at the spring that is always open.
class GachaUITest : public StandinTest {
 protected:
    GachaUITest() : StandinTest(UIType::GachaUI) {
        // Without room for pets and treasures the page would refuse to draw before it sent
        // anything, as the test with a capacity of 0 shows.
        Player().bagData->petCapacity = Player().bagData->treasureCapacity = 500;
        Own(ticket, 12);
        Own(PlayerData::mobiId, 300);
        UI().Show(UIType::GachaUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::GachaUI); }));
    }

    // Sets a total by adding the difference, which may be negative: Own(ticket, 3) with twelve in
    // hand adds -9. The client learns of it, unlike a change made directly in account.amounts.
    void Own(const char* id, int amount) { account.Add(id, amount - account.Has(id)); }
    static bool IsFree() { return !UI().IsSceneTransitionRunning(); }
    // The film's page can already count as showing during the change of scene, so the end of the
    // transition is required too.
    static bool IsFilm() { return UI().CheckIsShowing(UIType::GachaRootUI) && IsFree(); }
    void SkipFilm() {
        ASSERT_TRUE(PlayUntil([] { return IsFilm(); }));
        Press("Skip");
    }
    // Counts from the start of the test and includes the request that takes an offer, not just the
    // draws themselves.
    int Draws() { return requests[DataPacket::SGacha().Id()]; }
    /// Whether a dialog says that.
    static bool Asks(const std::string& words) {
        // Without a dialog there are no labels, and the answer is false. A part of a label's text
        // is enough, so a price can be found within a sentence.
        const auto* dialog = UI().GetUI(UIType::ConfirmMessage);
        const auto labels = dialog ? dialog->Object().GetAllBelow<Label>() : std::vector<Label*>();
        return std::ranges::any_of(labels,
                                   [&](const Label* label) { return label->Text().find(words) != std::string::npos; });
    }

    static constexpr const char* ticket = "IT00015";
};

TEST_F(GachaUITest, DrawsOnceHoweverQuicklyItIsPressed) {
    // The answer is held back, so the second and third tap arrive while the first draw is still
    // under way.
    lateness = 1;
    for (int tap = 0; tap < 3; ++tap) Finger().Tap("Ten");
    ASSERT_TRUE(PlayUntil([] { return IsFilm(); }));
    EXPECT_EQ(account.Has(ticket), 2);
    EXPECT_EQ(Draws(), 1);

    // Escape during the film leads to the results and not out of the page, which is left with
    // Return.
    Finger::Press(Key::Escape);
    EXPECT_TRUE(PlayUntil([] { return CanPress("Return"); })) << "nobody misses what he drew";
    EXPECT_TRUE(IsFilm());
    Press("Return");
    EXPECT_TRUE(PlayUntil([] { return CanPress("One") && IsFree(); }));
}

TEST_F(GachaUITest, CanBeUsedWhenNoAnswerComesAndPlaysItWhenItIsLate) {
    // The answer takes 20 seconds, longer than the page waits. After 17 the buttons work again,
    // but the draw is still remembered.
    lateness = 20;
    Finger().Tap("One");
    Pass(17);
    EXPECT_TRUE(CanPress("One") && IsFree());
    EXPECT_FALSE(IsFilm());
    // This tap sends no second draw. The late answer to the first one starts the film, and a
    // single ticket is gone.
    Finger().Tap("One");
    EXPECT_TRUE(PlayUntil([] { return IsFilm(); }));
    EXPECT_EQ(account.Has(ticket), 11);
    EXPECT_EQ(Draws(), 1) << "the first may still bring something";
}

TEST_F(GachaUITest, TellsWhoHasLeftWhatCame) {
    Finger().Tap("One");
    Pass(17);  // nobody answers
    // The page is closed before the answer arrives, so there is no film to play and the things
    // appear in the reward window.
    UI().Close(UIType::GachaUI);
    EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ComnUI_Reward); }));
}

TEST_F(GachaUITest, TellsWhatCameAlsoToWhoHasToLogInAnew) {
    // The answer to the draw is lost and the connection goes with it, which shows when
    // account.send becomes empty.
    account.mishaps["SGacha"] = standin::Player::Mishap::Lost;
    Finger().Tap("One");
    ASSERT_TRUE(PlayUntil([this] { return !account.send; }));
    UI().CloseAll();
    // Releases and rebuilds the player's data and connects the account again, as a new login does.
    // What the lost draw brought has to be told even after that.
    Player().Release();
    Player().Initialize();
    account.send = [this](ByteView frame) { server.SendFrame(frame); };
    game.Welcome(account);
    EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ComnUI_Reward); }, 1000));
}

TEST_F(GachaUITest, CanBeUsedAfterARefusal) {
    // Written straight into the account, so the client still believes in its twelve tickets and
    // sends a draw that the server refuses.
    account.amounts[ticket] = account.amounts[PlayerData::mobiId] = 0;  // the server knows better
    Finger().Tap("One");
    ASSERT_TRUE(PlayUntil([this] { return Draws() == 1; }));
    EXPECT_TRUE(PlayUntil([] { return CanPress("One") && IsFree(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::GachaRootUI));
}

TEST_F(GachaUITest, SpendsMobiOnlyWhenThePlayerAgrees) {
    // Ten draws with 3 tickets leave 7 to pay at 30 Mobi each, which makes 210.
    Own(ticket, 3);
    Finger().Tap("Ten");
    ASSERT_TRUE(PlayUntil([] { return Asks("210"); }));
    Press("Cancel");
    Play(1);
    EXPECT_EQ(Draws(), 0);

    Finger().Tap("Ten");
    ASSERT_TRUE(PlayUntil([] { return Asks("210"); }));
    // With one ticket fewer the price is 8 times 30. Agreeing to 210 must not spend 240, so the
    // first Confirm brings a new question instead of a draw, and the second one pays: 300 - 240
    // leaves 60.
    Own(ticket, 2);  // an earlier draw has come through after all
    Press("Confirm");
    ASSERT_TRUE(PlayUntil([] { return Asks("240"); }));
    EXPECT_EQ(Draws(), 0);
    Press("Confirm");
    ASSERT_TRUE(PlayUntil([] { return IsFilm(); }));
    EXPECT_EQ(account.Has(ticket), 0);
    EXPECT_EQ(account.Has(PlayerData::mobiId), 60);

    Press("Skip");
    // No ticket is left, so ten cost the full 300 and he has 60. The dialog sends no draw, and the
    // count stays at 1.
    Press("Ten");
    EXPECT_TRUE(PlayUntil([] { return Asks("300"); })) << "more than he has: the way to the mall";
    EXPECT_EQ(Draws(), 1);
}

TEST_F(GachaUITest, TakesAnOfferOnceAndClosesItsSpring) {
    // Starts an event that runs for another minute, which adds a second tab beside the spring that
    // is always open.
    account.Send<DataPacket::CActivityCtl>(
        1, array{"EVENT090", 1, standin::Now() - 60, standin::Now() + 60, standin::Now() + 60, array()});
    const auto tabs = [] { return Scenes::FindAll<GachaTab>(); };
    ASSERT_EQ(tabs().size(), 2u);
    Step();
    Finger().Tap(tabs().back()->Object());
    Wait();
    Press("Ten");
    SkipFilm();
    // The things drawn here are an offer that can be exchanged with Cycle or taken with Confirm.
    // The pets are counted before it is taken, since they join the account only then.
    ASSERT_TRUE(PlayUntil([] { return CanPress("Cycle"); }));
    const size_t before = account.pets.size();
    lateness = 1;
    for (int tap = 0; tap < 2; ++tap) Finger().Tap("Confirm");
    ASSERT_TRUE(PlayUntil([] { return !UI().CheckIsShowing(UIType::GachaRootUI) && IsFree(); }));
    // One request for the ten and one for taking them; the second tap on Confirm adds none. The
    // tickets are untouched, and the tab goes although the event's time is not over.
    EXPECT_EQ(Draws(), 2);
    EXPECT_GT(account.pets.size(), before);
    EXPECT_EQ(tabs().size(), 1u);
    EXPECT_EQ(account.Has(ticket), 12);
}

TEST_F(GachaUITest, AsksForAReviewOnceTheFirstTenHaveShown) {
    // Reports each lesson as done except the one for the first ten, so that the draw below counts
    // as the first.
    struct Lessons final : ITutorial {
        bool IsDoTutorial(int lesson) const override { return lesson != int(TutorialMark::NormalTen); }
        void DoTutorialFinish(int) override {}
        void DoTutorialFlow(int) override {}
        void DoTutorialEndActive(int) override {}
    } lessons;
    auto config = ConfigSetting::Get();
    config.storePage = "https://store.example";
    ConfigSetting::Set(config);
    Finger().Tap("Ten");
    SkipFilm();
    // The question must not cover the film or come before the results, so it is absent right after
    // Skip and appears a little later.
    EXPECT_FALSE(Asks(Text("review_popup_title")));
    EXPECT_TRUE(PlayUntil([] { return Asks(Text("review_popup_title")); }));
    EXPECT_EQ(requests[DataPacket::SSet().Id()], 1) << "told to the server, so that it stays the only time";
}

TEST_F(GachaUITest, SaysFirstThatThereIsNoRoom) {
    Player().bagData->petCapacity = 0;
    Finger().Tap("One");
    EXPECT_TRUE(PlayUntil([] { return Asks(Text("PB000010")); }));
    EXPECT_EQ(Draws(), 0);
}

TEST_F(GachaUITest, KnowsWhatIsNewBeforeTheThingsCome) {
    // One pet is already in the player's book, entered by its sn, while the draw below names it by
    // its pt_ID.
    Player().BookListData->BeastdexList = {Rows<book_pet>().front()->sn};
    const auto known = Rows<book_pet>().front()->pt_ID;
    DataPacket::CGacha draw;
    draw.event_id = "EVENT092";
    draw.cmd = 1;
    // Eight entries give seven results, because the id "nothing" is unknown and is dropped.
    // PT00005 and AT21006 come twice and are new the first time only.
    draw.data = {array{known, 1},     array{"PT00005", 1}, array{"PT00005", 1}, array{"AT21006", 1},
                 array{"AT21006", 1}, array{"IT10034", 1}, array{"IT00500", 3}, array{"nothing", 1}};
    Player().gachaServerData->CGacha(draw.event_id, draw.cmd, draw.data);
    std::vector<bool> isNew;
    std::vector<std::string> becomes;
    for (const auto& result : RevealDraw(*Find<wishing_pool_data>(draw.event_id))) {
        isNew.push_back(result.isNew);
        becomes.push_back(result.pool_indemnify);
    }
    EXPECT_THAT(isNew, ElementsAre(false, true, false, true, false, true, false));
    // The second AT21006 turns into IT00002, while the second PT00005 stays what it is.
    EXPECT_THAT(becomes, ElementsAre("", "", "", "", "IT00002", "", ""));
}

TEST_F(GachaUITest, ListsDrawsWithTheBestFirst) {
    const auto log = [](int time, const char* id, int amount = 1) { return GachaLog{{id, amount}, time}; };
    // Entries of the same time form one draw, so the times 9 and 5 give two, the later one first.
    // Within a draw the best comes first, whatever the order of the log.
    const auto draws = GachaDraws({log(9, "IT00500", 2), log(9, "PT00001"), log(5, "IT00503", 3), log(9, "IT10034"),
                                   log(9, "PT00005"), log(9, "PT00004")},
                                  "WG1");
    std::vector<std::string> ids;
    for (const auto& draw : draws)
        for (const auto& drawn : draw) ids.push_back(drawn.itemId);
    EXPECT_THAT(ids, ElementsAre("PT00005", "PT00004", "PT00001", "IT10034", "IT00500", "IT00503"));
    EXPECT_EQ(draws.size(), 2u);

    std::vector<size_t> sizes;
    for (const auto& list : GachaContents("WG1")) sizes.push_back(list.size());
    EXPECT_THAT(sizes, ElementsAre(1, 2, 3, 6, 3, 0)) << "featured, then S to C, and what has no rank";
}

}  // namespace
}  // namespace client
