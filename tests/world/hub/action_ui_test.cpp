/*
 * Checks the panel of actions: which cells send a request, which explain what is lacking, and when
 * the player may walk again. The fixture writes the table rows first, then loads the panel's
 * template, opens the panel under a hub object and clears the requests sent so far. Tests press
 * cells by their index and compare what the server got.
 */
#include "world/hub/action_ui.h"

#include "app/move_hold.h"
#include "data/tables/rows/interaction.h"
#include "engine/asset/borrow.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The panel with a wave that the player can do, a laugh that he cannot, and a firework.
struct ActionUITest : PlayerStateTest {
    ActionUITest() {
        Table<interaction>().Alter({.interact_num = 1, .interact_ID = "wave_001", .interact_type = 1});
        Table<interaction>().Alter({.interact_num = 2, .interact_ID = "happy_001", .interact_type = 1});
        Table<interaction>().Alter({.interact_num = 9, .interact_ID = "firework_001", .interact_type = 3});
        // The attribute holds the number of the action that the item belongs to: "2" is the laugh,
        // "1" the wave and "9" the firework.
        Table<item_data>().Alter({.IT_ID = "IT_LAUGH", .IT_CATEGORY = 1400, .IT_ATTR01 = "2"});
        Table<item_data>().Alter({.IT_ID = "IT_WAVE", .IT_CATEGORY = 1400, .IT_ATTR01 = "1"});
        Table<item_data>().Alter({.IT_ID = "IT_ROCKET", .IT_CATEGORY = 1500, .IT_ATTR01 = "9"});
        Player().animationList = "8";  // the first one
        const auto loading = Borrow<Template>("UI/Widgets/ActionUI");
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        panel = loading.Result()->Make(&hub).Get<ActionUI>();
        panel->Init();
        panel->Open();
        Step(1);
        server.TakeRequests();
    }

    void Press(size_t cell) {
        // Collected at each press, so the index counts the cells that are there at that moment.
        std::vector<ActionItem*> cells = panel->Object().GetAllBelow<ActionItem>();
        ASSERT_LT(cell, cells.size());
        finger.Tap(cells[cell]->Object());
    }
    std::vector<std::string> Requests() {
        Pass(0.05);
        return server.TakeRequests();
    }

    SceneObject& hub = SceneObject::Make("hub", &TestCanvas());
    Ref<ActionUI> panel;
    Finger finger;
};

TEST_F(ActionUITest, WhatThePlayerLacksIsExplainedInsteadOfPlayed) {
    Press(0);
    EXPECT_THAT(Requests(), ElementsAre("SAnimation(1)"));
    Press(1);
    EXPECT_THAT(Requests(), IsEmpty());
    EXPECT_TRUE(Shows(UIType::ActionInfoPopupUI));
    UI().ClosePopupAll();
    Step();

    // Turns to the fireworks, so cell 0 is now the rocket and no longer the wave.
    finger.Tap("Action3");
    Press(0);
    EXPECT_THAT(Requests(), IsEmpty()) << "he has no rocket";
    EXPECT_TRUE(Shows(UIType::ActionInfoPopupUI));
}

TEST_F(ActionUITest, AFireworkIsLitOnce) {
    const auto own = [this](int rockets) {
        DataPacket::CMaterialUpdate update;
        update.guid = "IT_ROCKET";
        update.amount = rockets;
        Receive(update);
    };
    own(2);
    finger.Tap("Action3");
    Press(0);
    // He owns two rockets, but the second press comes before the server has confirmed the first,
    // and it must not use up another.
    Press(0);
    EXPECT_THAT(Requests(), ElementsAre("SUse(IT_ROCKET, 1, [])"));
    // The new amount is the server's answer; after it a press lights the next one.
    own(1);
    Press(0);
    EXPECT_THAT(Requests(), ElementsAre("SUse(IT_ROCKET, 1, [])"));
}

TEST_F(ActionUITest, APanelThatClosesWhileItsScreenGoesLetsThePlayerWalk) {
    UI().Show(UIType::MailUI).Forget();
    ASSERT_TRUE(Shows(UIType::MailUI));
    UI().Close(UIType::MailUI);
    EXPECT_FALSE(CanMove()) << "a screen has come and gone, but the panel is still open";
    panel->CloseSelf();
    Step(0.1);
    EXPECT_TRUE(panel->IsActive()) << "it slides out";
    // The hub goes dark in the middle of the slide, so the slide cannot end in the usual way. The
    // panel must still close fully, or the player would stay held.
    hub.SetActive(false);
    EXPECT_FALSE(panel->IsActive());
    EXPECT_TRUE(CanMove());
}

}  // namespace
}  // namespace client
