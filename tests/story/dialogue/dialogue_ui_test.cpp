/*
 * Plays stories, menus and hints on the dialogue screen and checks what taps, the back key, wipes
 * and other screens do to them. The fixture writes a small story and a resident into the tables,
 * Talk shows a packet and counts its end in ends, and helpers such as Reads and Closes step the
 * app until something is seen or the wait runs out. Table changes have to come before Talk, and
 * most taps come after a Rest, since a tap on a line that is still being written completes it
 * instead of turning it.
 */
#include "story/dialogue/screens/dialogue_ui.h"

#include "app/const.h"
#include "app/move_hold.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/rows/dialogue_txt_data.h"
#include "data/tables/table.h"
#include "engine/render/material.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

constexpr auto dialogue = UIType::DialogueUI;

class DialogueUITest : public PlayerStateTest {
 protected:
    DialogueUITest() {
        dialogue_data story;
        story.dialog_group_id = "DG1";
        story.txt_id_0 = "DT1";
        story.txt_id_1 = "DT2";
        Table<dialogue_data>().Alter(story);
        for (const char* id : {"DT1", "DT2"}) {
            dialogue_txt_data line;
            line.txt_id = id;
            line.speaker_name = "Mina";
            line.speaker_args_0 = "IL02,0,0";
            // The text begins with the id, so Reads can tell the lines apart, and it is long
            // enough for a tap to arrive while it is still being written.
            line.content = std::string(id) + " says what has to be said, and more than that";
            Table<dialogue_txt_data>().Alter(line);
        }

        dialogue_event_data event;
        event.event_id = "901";
        event.event_func = "store_main,3";
        Table<dialogue_event_data>().Alter(event);
        dialogue_square resident;
        resident.txt_id = "DS1";
        resident.event_options = "\"901\"";
        resident.speaker_args_0 = "IL01,0,0";
        Table<dialogue_square>().Alter(resident);
    }

    // Whatever action the packet carried is replaced by the counter. The packet is taken by value,
    // so a test can show the same one twice.
    void Talk(DialoguePacket packet) {
        packet.action = [this] { ++ends; };
        UI().Show(dialogue, std::move(packet)).Forget();
    }
    static DialoguePacket Story(const std::string& id) { return {.dialogueMode = DialoguePacket::AvgMode, .arg = id}; }
    // The strings are the number of options, a command and label for the one option, and then the
    // text.
    static DialoguePacket Menu(const std::string& command) {
        return {.dialogueMode = DialoguePacket::ServerMode, .args = {"1", command, "Go", "text"}};
    }

    static bool Reads(const std::string& text) {
        return StepUntil([&] {
            const auto* message = MessageLabel();
            return message && message->Object().IsActive() && message->Text().find(text) != std::string::npos;
        });
    }
    // Null while there is no screen or label. Tests that use the result directly wait for Reads
    // first.
    static const Label* MessageLabel() {
        const auto* screen = UI().GetUI(dialogue);
        return screen ? screen->Object().FindDeep<Label>("Message") : nullptr;
    }
    /// Until the buttons can be pressed.
    static void Rest(double seconds = 0.5) { Pass(seconds); }
    static bool Closes() {
        return StepUntil([] { return !UI().CheckIsShowing(dialogue); });
    }

    /// Of the first line; none for an empty text.
    static void BeginWithWipe(const std::string& effect) {
        dialogue_txt_data line = *Find<dialogue_txt_data>("DT1");
        line.transition_effect_args = effect;
        Table<dialogue_txt_data>().Alter(line);
    }
    // Looks up the wipe by name in each step, because it may not be there yet; a missing wipe or
    // material counts as not reached.
    static bool WipeReaches(float part) {
        return StepUntil([part] {
            const auto* wipe = Scenes::Find("TransitionEffectUI");
            const auto material = wipe ? wipe->GetBelow<Image>()->GetMaterial() : nullptr;
            return material && material->GetFloat("_Cutoff") > part;
        });
    }

    int ends = 0;
};

TEST_F(DialogueUITest, AStoryGoesOnByTapsAndTellsOfItsEnd) {
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    EXPECT_FALSE(CanMove());
    Finger finger;
    // With at least one character out and more to come, the next tap falls into the writing. A
    // count of -1 stands for the whole line.
    ASSERT_TRUE(StepUntil([] { return MessageLabel()->VisibleCharacters() > 0; }));
    finger.Tap({5, 5});
    EXPECT_EQ(MessageLabel()->VisibleCharacters(), -1) << "the first tap brings the rest of the line";
    Rest();
    EXPECT_TRUE(Reads("DT1"));
    finger.Tap({5, 5});
    ASSERT_TRUE(Reads("DT2"));
    // Lets DT2 write itself out, so that a single tap is enough to end the story.
    Rest(2);
    EXPECT_EQ(ends, 0);
    finger.Tap({5, 5});
    EXPECT_TRUE(Closes());
    Step();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Const::Get().isDialogue);
}

TEST_F(DialogueUITest, NobodyTurnsALineThatAWipeCovers) {
    BeginWithWipe("3,0,0");
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    ASSERT_TRUE(WipeReaches(1));
    // Two taps are needed to prove it: the first might do no more than complete the line, and the
    // second would then turn it.
    for (int i = 0; i < 2; ++i) {
        Finger().Tap({5, 5});
        Rest(0.3);
    }
    EXPECT_TRUE(Reads("DT1"));
    Rest(2);
    Finger().Tap({5, 5});
    EXPECT_TRUE(Reads("DT2"));
}

TEST_F(DialogueUITest, WhoSkipsAStoryInTheDarkOfAWipeCanTurnTheLinesOfTheNext) {
    BeginWithWipe("3,0,0");
    Talk(Story("DG1"));
    ASSERT_TRUE(WipeReaches(0.5f));
    // Leaves while the wipe is still on its way, past 0.5. The next story has no wipe of its own,
    // so anything that still blocks its taps would come from this one.
    UI().TryHandleEscape();
    ASSERT_TRUE(Closes());
    BeginWithWipe("");
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    Rest(2);
    Finger().Tap({5, 5});
    EXPECT_TRUE(Reads("DT2"));
}

TEST_F(DialogueUITest, AFingerThatStaysDownTurnsNoLine) {
    BeginWithWipe("2,0,1");
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    // Long enough for the wipe and the writing to be over, so that nothing but the raised finger
    // is missing. The line turns on Up, not on Down.
    Rest(4);
    Finger finger;
    finger.Down({5, 5});
    Rest(1);
    EXPECT_TRUE(Reads("DT1"));
    finger.Up({5, 5});
    EXPECT_TRUE(Reads("DT2"));
}

TEST_F(DialogueUITest, TheBoardStaysBetweenLinesAndSoDoesWhoeverChangesHisMood) {
    dialogue_txt_data line = *Find<dialogue_txt_data>("DT2");
    line.speaker_args_0 = "IL02_glad,0,0";
    Table<dialogue_txt_data>().Alter(line);
    // Goes on with the row of DT2 as a copy, so DT3 differs in id, content and speaker alone.
    line.txt_id = line.content = "DT3";
    line.speaker_args_0 = "IL01,0,0";
    Table<dialogue_txt_data>().Alter(line);
    dialogue_data story = *Find<dialogue_data>("DG1");
    story.txt_id_2 = "DT3";
    Table<dialogue_data>().Alter(story);

    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    const auto& screen = UI().GetUI(dialogue)->Object();
    // IL02 and IL02_glad are one person with two moods, so for DT2 somebody on the left must be
    // fully visible throughout. For DT3 an active object is enough, whatever its alpha.
    for (const auto& [next, alpha] : {std::pair("DT2", 1.0f), {"DT3", 0.0f}}) {  // somebody else comes into sight
        const auto isThere = [least = alpha](SceneObject* object) {
            return object->IsActive() && object->GetOrAdd<CanvasGroup>().Alpha() >= least;
        };
        Rest(2);
        Finger().Tap({5, 5});
        // The checks sit inside the condition, so they run in each step until the new text
        // appears. A board that blinked out for one step in between would be caught.
        EXPECT_TRUE(StepUntil([&] {
            EXPECT_EQ(screen.FindDeep("Box")->Get<CanvasGroup>()->Alpha(), 1) << next;
            EXPECT_TRUE(std::ranges::any_of(screen.FindDeep("Left")->Children(), isThere)) << next;
            return MessageLabel()->Text().find(next) != std::string::npos;
        }));
    }
}

TEST_F(DialogueUITest, WhatCannotBePlayedClosesTheScreen) {
    // With the screen loaded beforehand, a screen that does not show after Rest was really refused
    // and is not just late.
    UI().Preload(dialogue).Forget();
    ASSERT_TRUE(StepUntil([] { return UI().GetUI(dialogue) && !UI().IsPreloadingRetainedUI(); }));
    // One story without a row, one resident without a row, and a menu that promises 7 options but
    // brings too few strings. The story alone runs its action, so ends stays at 1.
    for (const auto& packet : {Story("DG404"), DialoguePacket{.arg = "DS404"},
                               DialoguePacket{.dialogueMode = DialoguePacket::ServerMode, .args = {"7", "a"}}}) {
        Talk(packet);
        Rest();
        EXPECT_FALSE(UI().CheckIsShowing(dialogue)) << packet.arg;
    }
    EXPECT_EQ(ends, 1) << "whoever waits for a story goes on";
}

TEST_F(DialogueUITest, TheBackKeySkipsAStory) {
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    Finger::Press(Key::Escape);
    EXPECT_TRUE(Closes());
    Step();
    EXPECT_EQ(ends, 1);
}

TEST_F(DialogueUITest, AStoryWaitsBehindWhatOpensOverIt) {
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    // The line is complete by now, so a tap that got through to the story would turn it at once.
    Rest(2);
    for (const auto over : {UIType::BagUI, UIType::PetFilterUI}) {
        UI().ShowNext(over).Forget();
        ASSERT_TRUE(Shows(over));
        Finger().Tap({5, 5});
        Rest();
        if (UI().CheckIsShowing(over)) UI().TryHandleEscape();  // a tap beside it may have closed it
        EXPECT_TRUE(Reads("DT1"));
    }
    Finger().Tap({5, 5});
    EXPECT_TRUE(Reads("DT2"));
}

TEST_F(DialogueUITest, TheScreenBelowComesBackInTheHubAndElsewhereIfItIsHeldThere) {
    // The scene, what the story is held over, and whether the bag returns. Scene002 appears twice,
    // so there heldOver alone decides.
    const std::tuple<const char*, UIType, bool> cases[] = {
        {"MainScene", UIType::None, true}, {"Scene002", UIType::BagUI, true}, {"Scene002", UIType::None, false}};
    for (const auto& [scene, heldOver, comesBack] : cases) {
        CommonServices::curSceneName() = scene;
        UI().Show(UIType::BagUI).Forget();
        ASSERT_TRUE(Shows(UIType::BagUI));
        auto story = Story("DG1");
        story.heldOver = heldOver;
        UI().ShowNext(dialogue, story).Forget();
        ASSERT_TRUE(Reads("DT1"));
        EXPECT_FALSE(UI().CheckIsShowing(UIType::BagUI));
        UI().Close(dialogue);
        Step();
        EXPECT_EQ(UI().CheckIsShowing(UIType::BagUI), comesBack) << scene;
    }
}

TEST_F(DialogueUITest, OneAnswerGoesToTheServer) {
    Talk({.arg = "DS1"});
    ASSERT_TRUE(StepUntil([] { return Scenes::Find("Box") && Scenes::Find("Box")->IsActive(); }));
    Rest();
    // Empties the list of requests, so that what is found later was sent after this point.
    server.TakeRequests();
    const auto& option = *UI().GetUI(dialogue)->Object().FindDeep("Content")->Children().back();
    Finger finger;
    finger.Tap(option);
    // The second tap comes before the screen has closed, and it must not send the click again. The
    // event's store_main,3 arrives as SClick(store_main, 3).
    finger.Tap(option);
    EXPECT_TRUE(Closes());
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SClick(store_main, 3)").Times(1));
    EXPECT_EQ(ends, 0) << "the server goes on";
}

TEST_F(DialogueUITest, AMenuThatFollowsAReplyAtOnceStays) {
    Talk(Menu("first"));
    ASSERT_TRUE(StepUntil([] { return Scenes::Find("Box") && Scenes::Find("Box")->IsActive(); }));
    Rest();
    Finger().Tap(*UI().GetUI(dialogue)->Object().FindDeep("Content")->Children().back());
    std::vector<std::string> sent;
    ASSERT_TRUE(StepUntil([&] { return !(sent = server.TakeRequests()).empty(); }));
    EXPECT_THAT(sent, ElementsAre("SInput(reply first)"));
    // No step lies between Close and the next Talk, so the second menu arrives right on the heels
    // of the first one's closing. After a second it must still be up, with isDialogue set.
    UI().Close(dialogue);
    Talk(Menu("second"));
    Rest(1);
    EXPECT_TRUE(UI().CheckIsShowing(dialogue));
    EXPECT_TRUE(Const::Get().isDialogue);
}

TEST_F(DialogueUITest, AHintIsAnsweredOnceAndOnlyByATapOfItsOwn) {
    const DialoguePacket hint{.dialogueMode = DialoguePacket::NpcTipMode,
                              .npcTipPacket = {"DS1", "Come back tomorrow", "read", ""}};
    Talk(hint);
    ASSERT_TRUE(Reads("tomorrow"));
    Rest(1);
    // Closed by code and not by a tap, so the hint has no answer, and the tap that follows must
    // not give one in its place.
    UI().Close(dialogue);
    Finger finger;
    finger.Tap({5, 5});
    Rest(1);
    EXPECT_THAT(server.TakeRequests(), testing::Not(testing::Contains("SInput(reply read)")))
        << "something else has closed it";

    Talk(hint);
    ASSERT_TRUE(Reads("tomorrow"));
    Rest(1);
    finger.Tap({5, 5});
    finger.Tap({5, 5});
    EXPECT_TRUE(Closes());
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SInput(reply read)").Times(1));
}

TEST_F(DialogueUITest, WhatAStoryAddsGoesWithIt) {
    // Lets the made-up effect sparks load from the file of the wipe; other addresses go to PlaceOf
    // as they are.
    Assets::GetCatalog().RewritePaths([](const std::string& address) {
        return SmallWorld::PlaceOf(address == "DialogueVFX/sparks.json" ? "VFXAssets/TransitionEffectUI.json"
                                                                        : address);
    });
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    auto& screen = *UI().GetComponent<DialogueUI>(dialogue);
    const auto& effects = *screen.Object().FindDeep("Effects");
    // Two calls in a row, before the first has loaded, and a third once it is there: all of them
    // together must leave one child.
    for (int i = 0; i < 2; ++i) screen.AddVFX("sparks").Forget();
    ASSERT_TRUE(StepUntil([&] { return effects.ChildCount() > 0; }));
    Rest();
    screen.AddVFX("sparks").Forget();
    Rest();
    EXPECT_EQ(effects.ChildCount(), 1);
    screen.SetCurtain(DialogueUI::Black);
    UI().Close(dialogue);
    Step();
    EXPECT_EQ(effects.ChildCount(), 0);
    EXPECT_FALSE(screen.Object().FindDeep("CurtainBlack")->IsSwitchedOn());
}

TEST_F(DialogueUITest, PeopleMoveAsAStoryWantsAndStandInTheirPlacesInTheNext) {
    Talk(Story("DG1"));
    ASSERT_TRUE(Reads("DT1"));
    auto& stage = *UI().GetUI(dialogue)->Object().GetBelow<DialogueStage>(Among::All);
    const auto& body = stage.Object().FindDeep("Left")->Children().front()->GetTransform();
    const auto height = [&] { return body.LocalPosition().y; };
    // None of these may lift the body. It is looked at after two steps, so a movement that starts
    // a step late would show as well.
    for (const char* still : {"1", "1,0", "8,2"}) {
        stage.CharacterAni(0, still);
        Step(0.3);
        Step(0.3);
        EXPECT_EQ(height(), 0) << still;
    }
    stage.CharacterAni(0, "2,1");
    Step(0.3);
    Step(0.3);
    EXPECT_GT(height(), 50);
    // The jump has to be over before the walk begins.
    Rest(1.5);
    stage.CharacterMove(0, "4,3,0.5");
    const float start = body.Position().x;
    Rest(1);
    EXPECT_GT(body.Position().x, start);
    EXPECT_NEAR(body.Position().x, stage.Object().FindDeep("Right")->GetTransform().Position().x, 1);

    // Taken before the shaking starts, since closing must bring the stage back to exactly this
    // place.
    const auto place = stage.Rect().AnchoredPosition();
    stage.CameraShock("3,2");
    Rest(3.3);
    EXPECT_NE(stage.Rect().AnchoredPosition(), place) << "it goes on";
    UI().Close(dialogue);
    Rest();
    EXPECT_EQ(stage.Rect().AnchoredPosition(), place);
}

}  // namespace
}  // namespace client
