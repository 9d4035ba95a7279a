/*
 * Reward and item choice dialogs are opened from the real catalog, and the tests count their icons
 * and press their parts. A listener component writes down what is announced over the event bus, so
 * the order of showing and closing can be compared as one string. Some tests open a dialog
 * directly, while others go through the queue of rewards or wait for a reward screen to appear.
 */
#include "ui/system/item_dialogs.h"

#include "core/subscriptions.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// Notes what the dialogs tell over the event bus.
class Listener : public Component {
    DESCRIBE(Listener, Component)

 public:
    std::string heard;

 private:
    void Created() override {
        subscriptions.Listen<&Listener::Shown>(NotifyKey::OnRewardUIShow);
        subscriptions.Listen<&Listener::Closed>(NotifyKey::OnRewardUIClose);
        subscriptions.Listen<&Listener::Popup>(NotifyKey::AppendTextBuffer);
    }
    void Shown() { heard += "shown "; }
    void Closed() { heard += "closed "; }
    void Popup(const std::string&) { heard += "popup "; }
    Subscriptions subscriptions{this};
};
REGISTER(Listener)

class ItemDialogsTest : public EngineTest {
 protected:
    ItemDialogsTest() {
        Assets::Install(std::make_unique<DiskCatalog>("catalog"));
        // The three things differ only in their id, which is enough to tell later which one was
        // chosen.
        for (const char* id : {"IT1", "IT2", "IT3"}) {
            things.push_back(std::make_shared<ItemBase>());
            things.back()->gid = id;
        }
    }
    SceneObject& Open(UIType type, const Arg& args) {
        const auto shown = UI().Show(type, args);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        Step();
        return UI().GetUI(type)->Object();
    }
    static std::vector<ItemIcon*> Icons(const SceneObject& dialog) { return dialog.GetAllBelow<ItemIcon>(); }

    std::vector<std::shared_ptr<ItemBase>> things;
    Listener& listener = SceneObject::Make("Listener").Add<Listener>();
};

TEST_F(ItemDialogsTest, EachShowListsItsOwnRewards) {
    auto& dialog = Open(UIType::ComnUI_Reward, ComnUIRewardArgs{things, "TITLE"});
    EXPECT_EQ(Icons(dialog).size(), 3u);
    EXPECT_EQ(dialog.FindDeep<Label>("Title")->Text(), "*TITLE");
    Finger().Tap("Close");
    Step();
    // The trailing space belongs to the expected text, since each note ends with one.
    EXPECT_EQ(listener.heard, "shown closed ");
    things.pop_back();
    // The bare list is passed here without a title, so the title from the first show must give way
    // to the default one. Two icons, not five, prove that the old rows are gone.
    EXPECT_EQ(Icons(Open(UIType::ComnUI_Reward, things)).size(), 2u);
    EXPECT_EQ(dialog.FindDeep<Label>("Title")->Text(), "*410015");
}

TEST_F(ItemDialogsTest, TheBackKeyClosesFirstWhatTellsOfOneReward) {
    auto& dialog = Open(UIType::ComnUI_Reward, things);
    Finger().Tap(Icons(dialog)[0]->Object());
    ASSERT_TRUE(dialog.Find("Info")->IsActive());
    // The first press closes only the info panel within the dialog; the second closes the dialog
    // itself.
    UI().TryHandleEscape();
    EXPECT_FALSE(dialog.Find("Info")->IsActive());
    EXPECT_TRUE(UI().CheckIsShowing(UIType::ComnUI_Reward));
    UI().TryHandleEscape();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ComnUI_Reward));
}

TEST_F(ItemDialogsTest, WhatComesMeanwhileShowsAfterwards) {
    const auto shown = [] { return UI().GetUI(UIType::ComnUI_Reward)->Object().GetAllBelow<ItemIcon>().size(); };
    const auto isOpen = [] { return UI().CheckIsShowing(UIType::ComnUI_Reward); };
    ShowRewards({things, {}});
    // This comes while the first batch is still pending, and must neither join it nor replace it:
    // three icons show first, then one.
    ShowRewards({{things[0]}, {}});
    ASSERT_TRUE(StepUntil(isOpen));
    Step(1);
    EXPECT_EQ(shown(), 3u);
    UI().Close(UIType::ComnUI_Reward);
    // The dialog was just closed, so being open again means that the second batch has had its
    // turn.
    ASSERT_TRUE(StepUntil(isOpen));
    EXPECT_EQ(shown(), 1u);
}

TEST_F(ItemDialogsTest, ACurtainWaitsForRewardsButNotForEver) {
    auto wait = WaitRewardUIShow();
    Step(7);
    // After 7 seconds and one more frame the wait is still on, and it ends when rewards show.
    Step();
    EXPECT_FALSE(wait.IsDone());
    Open(UIType::ComnUI_Reward, things);
    EXPECT_TRUE(StepUntil([&] { return wait.IsDone(); }));
    UI().Close(UIType::ComnUI_Reward);
    wait = WaitRewardUIShow();
    // With no rewards in sight the wait gives up by itself, at the latest after 8 seconds and a
    // frame.
    Step(8);
    Step();
    EXPECT_TRUE(wait.IsDone());
}

TEST_F(ItemDialogsTest, NothingIsChosenForThePlayer) {
    std::string chosen;
    const ComnUI_ItemChooseArgs args{"A", "B", things, [&](const auto& item) { chosen = item->gid; }};
    auto& dialog = Open(UIType::ComnUI_ItemChoose, args);
    Finger().Tap("Confirm");
    // Confirming without a choice brings a popup and leaves the dialog open.
    EXPECT_EQ(listener.heard, "popup ");
    EXPECT_TRUE(UI().CheckIsShowing(UIType::ComnUI_ItemChoose));
    Finger().Tap(Icons(dialog)[2]->Object());
    Finger().Tap(Icons(dialog)[1]->Object());
    // The second tap moves the mark, so only one item stays chosen.
    EXPECT_FALSE(Icons(dialog)[2]->select->IsActive());
    Finger().Tap("Confirm");
    EXPECT_EQ(chosen, "IT2");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ComnUI_ItemChoose));
}

}  // namespace
}  // namespace client
