/*
 * Walks through the creation page with taps and typed text, and checks that the figure follows the
 * chosen gender and that the request leaves only after the player has confirmed his name.
 */
#include "login/creation/create_char_ui.h"

#include "render/spine_md.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST_F(PlayerStateTest, WhoStandsOnThePageIsMadeOnceHeHasAName) {
    FakeServer login(LOGIN_SERVER_ID);
    UI().Show(UIType::CreateCharUI).Forget();
    ASSERT_TRUE(Shows(UIType::CreateCharUI));
    const auto* person = UI().GetUI(UIType::CreateCharUI)->Object().GetBelow<SpineMD>();
    const auto stands = [person](GenderType gender) {
        // The figure can be missing for a while or be replaced after a tap, so it is read anew,
        // with its null check, at each step.
        return StepUntil([=] { return person->mainChar && person->mainChar->gender == int(gender); });
    };
    EXPECT_TRUE(stands(GenderType::Female));
    Finger().Tap("Male");
    EXPECT_TRUE(stands(GenderType::Male));

    Finger().Tap("Go");
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "he has no name";
    Finger().Tap("Field");
    Finger::Type("Lin");
    Finger().Tap("Go");
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    EXPECT_THAT(login.TakeRequests(), IsEmpty()) << "he may still say no";
    Finger().Tap("Confirm");
    EXPECT_THAT(login.TakeRequests(), ElementsAre("MT_LNewChar(Lin, 1, 2, , , , , , , , , , )"));
}

}  // namespace
}  // namespace client
