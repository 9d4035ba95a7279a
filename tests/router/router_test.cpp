/*
 * Checks how messages from the server, links in texts and names of screens turn into open screens
 * or into requests. A test sends a packet or calls the manager, waits until a screen shows, and
 * compares the requests that the server has received. TakeRequests() also empties that list, so it
 * is called first wherever older requests would disturb the comparison. The scene's name decides
 * much of what is allowed; the fixture starts in MainScene and some tests change the name by hand.
 */
#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/ui/label.h"
#include "router/link_handler.h"
#include "router/system_ui_manager.h"
#include "router/ui_queue_manager.h"
#include "social/guild_data.h"
#include "story/dialogue/dialogue_packet.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/item_icon.h"
#include "world/maps/scene_loader.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class RouterTest : public PlayerStateTest {
 protected:
    RouterTest() {
        auto& object = SceneObject::Make("router");
        manager = &object.Add<SystemUiManager>();
        queue = &object.Add<UiQueueManager>();
        // Shared by the whole program, so it is set afresh for each test.
        CommonServices::curSceneName() = "MainScene";
    }
    void Tell(CMsgUIType type, const std::string& msg, boost::json::object args = {}) {
        DataPacket::CMsgUI packet;
        packet.uiType = uint8_t(type);
        packet.msg = msg;
        packet.args = {args};
        server.Send(packet);
    }
    /// Presses a button of the dialog once it can be pressed.
    static void Press(const char* name) {
        // The dialog does not take presses at once after it opens.
        Pass(0.05);
        Finger().Tap(name);
    }

    SystemUiManager* manager;
    UiQueueManager* queue;
};

TEST_F(RouterTest, AQuestionOfTheServerIsAnsweredWithItsOwnCommands) {
    // With three lines, the commands are followed by the question and the buttons keep their usual
    // words. With five, each command is followed by the word for its button, so "Never" stands on
    // the button that sends "no".
    const std::pair<const char*, const char*> questions[] = {{"yes\nno\nReally?", "Cancel"},
                                                             {"yes\nSure\nno\nNever\nReally?", "Never"}};
    for (const auto& [question, refusal] : questions) {
        server.TakeRequests();
        Tell(CMsgUIType::MSG_UI_SURE, question);
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        const auto* cancel = UI().GetUI(UIType::ConfirmMessage)->Object().FindDeep("Cancel");
        EXPECT_EQ(cancel->GetBelow<Label>()->Text(), refusal);
        Press("Confirm");
        EXPECT_THAT(server.TakeRequests(), ElementsAre("SInput(reply yes)")) << question;
        Tell(CMsgUIType::MSG_UI_SURE, question);
        ASSERT_TRUE(Shows(UIType::ConfirmMessage));
        Press("Cancel");
        EXPECT_THAT(server.TakeRequests(), ElementsAre("SInput(reply no)")) << question;
    }
    // Two commands without a question open nothing. A fixed wait is needed, as there is no event
    // to wait for.
    Tell(CMsgUIType::MSG_UI_SURE, "yes\nno");
    Pass(0.1);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage));
}

TEST_F(RouterTest, ANameInAQuestionChangesNeitherItsButtonsNorItsLook) {
    // The name fills the place of <VE1>. It brings line breaks and a tag of its own; in the
    // expected label the breaks have become blanks and the opening bracket is gone, so the name
    // neither adds lines to the message nor sets a size.
    Tell(CMsgUIType::MSG_UI_SURE, "yes\nno\n<VE1> calls", {{"1", "Eve\n<size=500>\nbuy"}});
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    const auto& dialog = UI().GetUI(UIType::ConfirmMessage)->Object();
    const auto labels = dialog.GetAllBelow<Label>();
    EXPECT_TRUE(std::ranges::any_of(labels, [](auto* label) { return label->Text() == "Eve size=500> buy calls"; }));
    Press("Cancel");
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SInput(reply no)"));
}

TEST_F(RouterTest, RewardsAreThingsThatCanBeMade) {
    manager->CReward({"IT00002"});
    // Ids and counts alternate. Only IT00002 with 100 becomes an icon, and the lone id in the call
    // before must do no harm.
    manager->CReward({"IT00002", "100", "IT00700", "many"});
    ASSERT_TRUE(Shows(UIType::ComnUI_Reward));
    Step();
    const auto icons = UI().GetUI(UIType::ComnUI_Reward)->Object().GetAllBelow<ItemIcon>();
    ASSERT_EQ(icons.size(), 1u);
    EXPECT_EQ(icons[0]->Object().Name(), "IT00002");
}

TEST_F(RouterTest, MessagesWaitUntilTheSceneHasChanged) {
    LoadingUI::RegisterShowLoadingUI();
    Notify(NotifyKey::InitSystemUi);
    ASSERT_TRUE(Shows(UIType::PopupMsgUI) && Shows(UIType::MarqueeUI));
    const auto& popups = *UI().GetUI(UIType::PopupMsgUI)->Object().FindDeep("_Node@TextContainer");
    Tell(CMsgUIType::MSG_UI_POPUP, "before");
    // One message is sent before the change and one in the middle of it. Both have to wait while
    // the loading screen shows, and neither may be lost.
    SceneLoader::LoadSceneAsync("Scene001", {}).Forget();
    ASSERT_TRUE(StepUntil([] { return LoadingUI::Showing(); }));
    Tell(CMsgUIType::MSG_UI_POPUP, "meanwhile");
    ASSERT_TRUE(StepUntil([&] {
        // Checked on each step of the wait, not only at its end.
        EXPECT_EQ(popups.ChildCount(), 0);
        return !LoadingUI::Showing();
    }));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::MarqueeUI));
    Pass(0.4);
    EXPECT_EQ(popups.ChildCount(), 2);
}

TEST_F(RouterTest, PopupTextsAndAnnouncementsShowAfterASceneChange) {
    LoadingUI::RegisterShowLoadingUI();
    // Nobody asks for the two screens here; the change of scene alone has to bring them.
    SceneLoader::LoadSceneAsync("Scene001", {}).Forget();
    EXPECT_TRUE(Shows(UIType::PopupMsgUI));
    EXPECT_TRUE(Shows(UIType::MarqueeUI));
}

TEST_F(RouterTest, NamesOpenScreens) {
    // The answer tells whether the name was taken care of, not whether a screen has already
    // opened.
    EXPECT_FALSE(manager->SetUiEvent("no_such_name"));
    EXPECT_TRUE(manager->SetUiEvent("bag_main"));
    EXPECT_TRUE(Shows(UIType::BagUI));

    const boost::json::object args{{"event_arg", 3}};
    server.TakeRequests();
    // This name opens no screen but goes to the server as a click, together with its event_arg.
    EXPECT_TRUE(manager->SetUiEvent("enter_area", &args));
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(enter_area, 3)"));
}

TEST_F(RouterTest, TheQueueOpensOneAfterTheOther) {
    int done = 0;
    // Puts the player into a fight and keeps the hub's name, to bring him back below.
    const std::string hub = std::exchange(CommonServices::curSceneName(), "Fight001");
    // The unknown name in the middle has to be passed over, or the queue would never reach the
    // last screen.
    manager->OpenInQueue({"bag_main", "no_such_name", "ui_gacha_main"}, [&] { ++done; });
    Pass(0.2);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::BagUI)) << "whoever fights is not free";
    CommonServices::curSceneName() = hub;
    ASSERT_TRUE(Shows(UIType::BagUI));
    // Makes the queue look again; an open screen still holds back the next one.
    Notify(NotifyKey::CheckUiQueueFlag);
    Pass(0.2);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::GachaUI)) << "the first one is still open";
    UI().CloseNormalAll();
    ASSERT_TRUE(Shows(UIType::GachaUI));
    // The last screen has opened, but the queue reports its end only at the next check, when it
    // finds nothing left. That screen may still be open then.
    EXPECT_EQ(done, 0);
    Notify(NotifyKey::CheckUiQueueFlag);
    EXPECT_EQ(done, 1);
}

TEST_F(RouterTest, TheRainbowCupIsEnteredThroughItsMenu) {
    server.TakeRequests();
    // Looks at the one who offers the cup and waits for the menu; with true it picks the hard
    // mode.
    const auto enter = manager->EnterRainbowModeAsync(true, {});
    // A menu is a count, then as many pairs of command and label, then the id of who offers it.
    Tell(CMsgUIType::MSG_UI_FLOAT, "2\neasy_mode\nEasy\nhard_mode\nHard\nNC99002");
    // The same menu comes twice, yet only one reply may go out.
    Tell(CMsgUIType::MSG_UI_FLOAT, "2\neasy_mode\nEasy\nhard_mode\nHard\nNC99002");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SLook(NC99002)", "SInput(reply hard_mode)"));
    // Replying is not enough. The task ends only after the server has spoken again and some time
    // has passed.
    EXPECT_FALSE(enter.IsDone());
    Tell(CMsgUIType::MSG_UI_POPUP, "Welcome");
    Step(1);
    EXPECT_TRUE(enter.IsDone());

    Tell(CMsgUIType::MSG_UI_FLOAT, "many");
    EXPECT_THAT(log.errors, testing::SizeIs(1)) << "a menu that is none costs one line";
}

TEST_F(RouterTest, ATripFromTheSeasonLeadsThroughTheHub) {
    EXPECT_FALSE(manager->TryStartPlayerNavigation("idleincome")) << "only from the season's scenes";
    // Stands for a season's scene, from which such trips are allowed.
    CommonServices::curSceneName() = "Scene002";
    server.TakeRequests();
    EXPECT_TRUE(manager->TryStartPlayerNavigation("idleincome"));
    // True although nothing new starts: the caller has nothing more to do, and the first trip goes
    // on alone.
    EXPECT_TRUE(manager->TryStartPlayerNavigation("Pet_Upgrade")) << "taken care of: one at a time";
    ASSERT_TRUE(Shows(UIType::FarmIdleInComeUI));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::BagUI));
    EXPECT_EQ(CommonServices::curSceneName(), "MainScene");
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SClick(leave_area, )"));
    // The first yes uses the trip up, so both later calls are refused.
    EXPECT_TRUE(manager->TryKeepPlayerNavigationMainScene(1, false));
    EXPECT_FALSE(manager->TryKeepPlayerNavigationMainScene(2, false));
    EXPECT_FALSE(manager->TryKeepPlayerNavigationMainScene(1, false));
    // Lets the curtain lift, so that no transition is still running when the test ends.
    EXPECT_TRUE(StepUntil([] { return !UI().IsSceneTransitionRunning(); }));
}

// Remembers the id of the last item handed to a screen. Hear() takes what comes with a screen for
// an item, so it may listen only while items are shown.
struct ShownItem : ProcessWide {
    void Hear(UIType, const Arg& item) { id = item.As<ItemBase>()->gid; }
    std::string id;
    Subscriptions subscriptions{this};
};

TEST_F(RouterTest, WhatTheServerOpensIsAskedForOnceAndThePlayerKnowsThatHeWaits) {
    const auto& word = *UI().Object().FindDeep("Waiting");
    // Asking twice for the same player sends one request; asking for another sends its own.
    for (const char* who : {"player-2", "player-2", "player-3"}) PlayerCardData::Request(who);
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(eprofilepopup_playerinfo, player-2)",
                                                   "SClick(eprofilepopup_playerinfo, player-3)"));
    EXPECT_FALSE(word.IsSwitchedOn());
    // The word appears only after more than a second, so that quick answers do not make it
    // flicker.
    Step(1.1);
    Step();
    EXPECT_TRUE(word.IsSwitchedOn());
    // A screen that opens ends the wait, and the word goes.
    UI().Show(UIType::GachaUI).Forget();
    ASSERT_TRUE(Shows(UIType::GachaUI));
    EXPECT_TRUE(StepUntil([&] { return !word.IsSwitchedOn(); }));
}

TEST_F(RouterTest, OnlyTheWordsOfALinkAreNotTheButtonThatTheyStandOn) {
    auto& card = SceneObject::Make("Card", &TestCanvas());
    card.Rect().SetSizeDelta({400, 100});
    card.Add<Image>();
    int presses = 0;
    Extensions::On(card.Add<Button>(), [&presses] { ++presses; });
    auto& text = SceneObject::Make("Text", &card);
    text.Rect().SetSizeDelta({400, 100});
    auto& label = text.Add<Label>();
    // The label itself lets presses through to the button below; only the words of the link may
    // catch them.
    label.SetTarget(false);
    label.SetText("<link=\"2_pet-1\">一一</link>二二");
    // Four characters of 100 fill the 400 of the card on one line. The link covers the left half,
    // so a tap 100 left of the middle meets it and one 100 to the right meets the button.
    label.SetStyle({.size = 100, .wraps = false});
    text.Add<LinkHandler>();
    Step();
    server.TakeRequests();
    const auto middle = Finger::PlaceOf(card);
    Finger().Tap(middle - glm::vec2(100, 0));
    EXPECT_EQ(presses, 0);
    // The link is split at the underscore into the kind, 2, and the id, pet-1.
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_pet_card, pet-1)"));
    Finger().Tap(middle + glm::vec2(100, 0));
    EXPECT_EQ(presses, 1);
}

TEST_F(RouterTest, ACreatureInALinkShowsOnWhateverScreenThePlayerIsStillReading) {
    for (const bool stays : {true, false}) {
        UI().ShowNext(UIType::QuestUI).Forget();
        ASSERT_TRUE(Shows(UIType::QuestUI));
        LinkActiveFactory::CreateLinkActive("2", "pet-1");
        // In the second round the player has closed the screen before the answer arrives, and the
        // creature must not pop up any more.
        if (!stays) UI().CloseNormalAll();
        Receive<DataPacket::CQueryResult>(
            3, Rows({{"pet-1", "PT00001", "", 0, 1, "", 1, 1, 0, 0, 0, "", "0", "9,10,1,2,3,4,5"}}));
        // A fixed wait, since in the second round nothing is to appear.
        Pass(0.5);
        EXPECT_EQ(UI().CheckIsShowing(UIType::BeastDetailUI), stays);
        UI().ClosePopupAll();
    }
}

TEST_F(RouterTest, LinksAskTheServerOrThePlayer) {
    server.TakeRequests();
    LinkActiveFactory::CreateLinkActive("2", "pet-1");
    // These two links ask the server for nothing, so only the request for the pet is found below.
    LinkActiveFactory::CreateLinkActive("99", "x");
    LinkActiveFactory::CreateLinkActive("12", "x");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SClick(ui_pet_card, pet-1)"));
    LinkActiveFactory::CreateLinkActive("5", "410012");
    ASSERT_TRUE(Shows(UIType::LinkTextHint));
    const auto& hint = UI().GetUI(UIType::LinkTextHint)->Object();
    // This kind carries the id of a text, which the hint looks up.
    EXPECT_EQ(hint.FindDeep<Label>("Content")->Text(), Text("410012"));
    UI().ClosePopupAll();

    ShownItem shown;
    shown.subscriptions.Listen<&ShownItem::Hear>(NotifyKey::ShowUI);
    LinkActiveFactory::CreateLinkActive("1", "IT00002");
    EXPECT_EQ(shown.id, "IT00002");
    // The screens opened below bring no item, which Hear() expects.
    shown.subscriptions.Clear();

    // Without a guild the request goes out at once; with one, the player is asked first.
    LinkActiveFactory::CreateLinkActive("7", "guild-1");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SGuild(7, [\"guild-1\"])"));
    Player().guildData->curGuildId = "guild-1";
    LinkActiveFactory::CreateLinkActive("7", "guild-2");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    EXPECT_THAT(server.TakeRequests(), IsEmpty()) << "he would leave his own";
    Press("Confirm");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SGuild(7, [\"guild-2\"])"));

    // Split at the first two underscores only; the rest is the name of the screen, ui_gacha_main.
    LinkActiveFactory::CreateLinkActive("4", "0_410012_ui_gacha_main");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    Press("Confirm");
    EXPECT_TRUE(Shows(UIType::GachaUI)) << "the name keeps its underscores";
}

}  // namespace
}  // namespace client
