/*
 * Leads a made-up pet screen through the plot guide and checks which taps get through, when the
 * mask shows and what isn't repeated. The fixture writes the screens as JSON into the small
 * world's catalog, asks for the director and opens the mask before a test begins. A test then sets
 * the story step, opens the screen, closes the web page that comes up first, and taps. The order
 * matters: the step is set before the screen opens, so that the guide finds it there.
 */
#include "core/service.h"
#include "engine/scene/register.h"
#include "story/dialogue/dialogue_packet.h"
#include "story/guide/screens/plot_guide_director.h"
#include "story/guide/screens/tutorial_mask_ui.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

/// Stands for any screen that the guide leads through: its targets are the controls of that name.
class GuidedScreen : public UIBase, public IPlotGuideHub {
    DESCRIBE(GuidedScreen, UIBase)

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    // Null for a target that is missing or switched off, so a test only has to switch a control
    // off to make it count as away.
    Control* PlotGuideControl(PlotGuideTargetId target) const override {
        const auto* found = Object().FindDeep(NameOf(target));
        return found && found->IsActive() ? found->Get<Control>() : nullptr;
    }
};
REGISTER(GuidedScreen)

/// A talk that ends when the test says so.
class ShortTalk : public UIBase {
    DESCRIBE(ShortTalk, UIBase)

 public:
    // The action is called here and nowhere else in the test: closing DialogueUI directly leaves
    // it uncalled, which is how a talk gets cut off.
    void End() {
        UI().Close(UIType::DialogueUI);
        talk.action();
    }
    DialoguePacket talk;

 private:
    void OnShow(const Arg& packet) override { talk = packet.To<DialoguePacket>(); }
};
REGISTER(ShortTalk)

class PlotGuideTest : public PlayerStateTest {
 protected:
    PlotGuideTest() {
        auto& catalog = SmallWorld::InstallWithTroubles();
        catalog.files["UI/DialogueUI.json"] =
            R"({"name": "DialogueUI", "rect": {}, "components": [{"type": "ShortTalk"}]})";
        // The doubled braces are fmt's way to write a single one. The placeholders are filled in
        // the order name, y, type, which isn't the order of the lambda's own parameters.
        const auto control = [](const char* name, const char* type, int y) {
            return fmt::format(R"({{"name": "{}", "rect": {{"offset": [0, {}], "sizeDelta": [200, 60]}},
                                    "components": [{{"type": "Image"}}, {{"type": "{}"}}]}})",
                               name, y, type);
        };
        // The four controls are 60 high and stand 100 apart, from -100 to 200, so a tap on one
        // can't land on its neighbour. Panel is switched off at first; a test switches it on to
        // cover the target.
        catalog.files["UI/PetUpUI.json"] = fmt::format(
            R"({{"name": "PetUpUI", "rect": {{}}, "components": [{{"type": "GuidedScreen"}}], "children": [{}, {}, {}, {},
                {{"name": "Panel", "active": false, "rect": {{"sizeDelta": [400, 400]}},
                  "components": [{{"type": "Image"}}]}}]}})",
            control("PetUpOriginalSlot", "Button", 0), control("PetUpChoicePet", "Button", 100),
            control("PetUpOtherMaterialToggle", "Toggle", 200), control("PetUpOtherMaterial", "Button", -100));
        ServiceInstance::Default().GetService<PlotGuideDirector>();
        UI().ShowUI({UIType::TutorialMaskUI}, false, false).Forget();
        // Waits for the mask to be loaded, not to be showing: without a target it needn't show, so
        // IsMasked would be the wrong question here.
        EXPECT_TRUE(StepUntil([] { return UI().GetUI(UIType::TutorialMaskUI) != nullptr; }));
    }

    // The count is held against a needed quantity of 1, so the default of 0 is an unfinished step.
    // The packet is received before the listeners are told, or they would look at the step before
    // it.
    void SetStep(const char* id, int count = 0) {
        DataPacket::CStoryline packet;
        packet.type = 1;
        packet.plotId = id;
        packet.ownedQty = count;
        packet.neededQty = 1;
        Receive(packet);
        Tell(&IPlotGuide::OnStorylineChanged);
    }
    void Open(UIType type) {
        UI().Show(type).Forget();
        ASSERT_TRUE(Shows(type));
    }
    // A failed ASSERT leaves just this helper, and the test goes on with its next line.
    static void ReadPage() {
        ASSERT_TRUE(Shows(UIType::WebViewerUI));
        UI().Close(UIType::WebViewerUI);
    }
    static bool IsMasked() { return UI().CheckIsShowing(UIType::TutorialMaskUI); }
    SceneObject& On(const char* name) { return *UI().GetUI(UIType::PetUpUI)->Object().FindDeep(name); }
    /// A tap on something of the screen, with whatever lies over it.
    void Tap(const char* name) {
        ASSERT_TRUE(StepUntil([] { return IsMasked(); }));
        Finger().Tap(On(name));
        // Two frames let the guide take in the tap and move to its next target before the test
        // goes on.
        Step();
        Step();
    }
    // The watcher keeps the bare pointer, so the name has to be a literal or something else that
    // outlives the watch.
    void Note(const char* name) {
        notes.push_back(On(name).Get<Button>()->clicked.Watch([this, name] { pressed.emplace_back(name); }));
    }

    std::vector<std::string> pressed;
    // Declared after the list that the watchers write to, and therefore destroyed before it.
    std::vector<Subscription> notes;
};

TEST_F(PlotGuideTest, AForcedClickReachesNothingButItsTarget) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    ReadPage();
    for (const char* name : {"PetUpOriginalSlot", "PetUpChoicePet", "PetUpOtherMaterial"}) Note(name);
    // Three taps, two presses: the first falls on the mask, since the guide wants
    // PetUpOriginalSlot. Once that is pressed, the same tap on PetUpChoicePet goes through.
    Tap("PetUpChoicePet");
    Tap("PetUpOriginalSlot");
    Tap("PetUpChoicePet");
    EXPECT_THAT(pressed, ElementsAre("PetUpOriginalSlot", "PetUpChoicePet"));
    Tap("PetUpOtherMaterialToggle");
    EXPECT_TRUE(On("PetUpOtherMaterialToggle").Get<Toggle>()->IsOn());
}

TEST_F(PlotGuideTest, NobodyIsLockedInWhileTheTargetIsAway) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    ReadPage();
    Note("PetUpOriginalSlot");
    ASSERT_TRUE(StepUntil([] { return IsMasked(); }));
    auto& target = On("PetUpOriginalSlot");
    // Three ways for a target to be out of reach: hidden, not interactable, or covered. Each is
    // undone before the next, so every round starts with the mask showing.
    for (const auto& leave : std::initializer_list<std::function<void(bool)>>{
             [&](bool away) { target.SetActive(!away); },
             [&](bool away) { target.Get<Button>()->SetInteractable(!away); },
             [&](bool away) { On("Panel").SetActive(away); }}) {
        leave(true);
        Step();
        EXPECT_FALSE(IsMasked());
        leave(false);
        Step();
        EXPECT_TRUE(IsMasked());
    }
    UI().Close(UIType::PetUpUI);
    // No frame is run in between: the mask has to go together with the screen.
    EXPECT_FALSE(IsMasked());
}

TEST_F(PlotGuideTest, OnAScreenThatOpensAnewNothingIsExplainedOrForcedTwice) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    ReadPage();
    Tap("PetUpOriginalSlot");
    UI().ShowNext(UIType::MailUI).Forget();
    ASSERT_TRUE(Shows(UIType::MailUI));
    EXPECT_FALSE(IsMasked());
    UI().Back();
    Note("PetUpChoicePet");
    // After the way back from MailUI the guide goes on at the second target, without the page and
    // without the first slot.
    Tap("PetUpChoicePet");
    EXPECT_THAT(pressed, ElementsAre("PetUpChoicePet"));
    UI().Back();
    Step();
    Open(UIType::PetUpUI);
    pressed.clear();
    notes.clear();
    Note("PetUpChoicePet");
    Tap("PetUpChoicePet");
    EXPECT_THAT(pressed, ElementsAre("PetUpChoicePet")) << "the first slot is only lit now";
    EXPECT_FALSE(UI().CheckIsShowing(UIType::WebViewerUI));
}

TEST_F(PlotGuideTest, WhatWasDoneBeforeIsPassedOver) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    ReadPage();
    ASSERT_TRUE(StepUntil([] { return IsMasked(); }));
    for (const char* name : {"PetUpOriginalSlot", "PetUpChoicePet"}) On(name).SetActive(false);
    On("PetUpOtherMaterialToggle").Get<Toggle>()->SetOn(true);
    Step();
    // With both slots hidden and the toggle already on, one frame later the mask is gone. Tap then
    // waits until it is back, this time over the last button.
    EXPECT_FALSE(IsMasked());
    Note("PetUpOtherMaterial");
    Tap("PetUpOtherMaterial");
    EXPECT_THAT(pressed, ElementsAre("PetUpOtherMaterial"));
}

TEST_F(PlotGuideTest, TouchesAreKeptAwayUntilTheGuideHasSpoken) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    Note("PetUpChoicePet");
    // Uses the finger directly, because Tap would first wait for the mask, and this touch has to
    // come before it.
    Finger().Tap(On("PetUpChoicePet"));
    ReadPage();
    EXPECT_THAT(pressed, ElementsAre());
}

TEST_F(PlotGuideTest, APageLeavesWithTheScreenThatItExplains) {
    SetStep("PL10002");
    Open(UIType::PetUpUI);
    ASSERT_TRUE(Shows(UIType::WebViewerUI));
    UI().Close(UIType::PetUpUI);
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::WebViewerUI); }));
}

TEST_F(PlotGuideTest, ATalkIsHeardOnceAndOneThatWasCutOffComesAgain) {
    SetStep("PL10001");
    auto& director = ServiceInstance::Default().GetService<PlotGuideDirector>();
    auto guide = std::make_shared<PlotGuideDef>(
        PlotGuideDef{"PL10001", UIType::PetUpUI, {{.kind = PlotGuideStep::Kind::PlayAvg, .avgId = "DG100001"}}});
    Open(UIType::PetUpUI);
    PlotGuideMarks marks;
    // Each call makes a new run, but all of them get the same marks, so a later run can pass over
    // what an earlier one has finished.
    const auto play = [&] { return std::make_shared<PlotGuideRun>(*guide, marks)->Play(PlotGuideTrigger::OnAttach); };
    const auto cutOff = play();
    ASSERT_TRUE(Shows(UIType::DialogueUI));
    UI().Close(UIType::DialogueUI);
    EXPECT_TRUE(StepUntil([&] { return cutOff.IsDone(); }));
    const auto heard = play();
    ASSERT_TRUE(Shows(UIType::DialogueUI));
    UI().GetComponent<ShortTalk>(UIType::DialogueUI)->End();
    EXPECT_TRUE(StepUntil([&] { return heard.IsDone(); }));
    const auto again = play();
    EXPECT_TRUE(StepUntil([&] { return again.IsDone(); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::DialogueUI));
    EXPECT_TRUE(director.NotifyTrigger(UIType::PetUpUI, PlotGuideTrigger::BattleCheckShown).IsDone())
        << "nobody waits for a guide that is not there";
}

}  // namespace
}  // namespace client
