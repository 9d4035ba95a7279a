/*
 * Shows two pets on the screen, presses the second and then the mark button, and checks that the
 * request names that pet. The screen must stay open until the server's answer has been received,
 * and close after it.
 */
#include "devtools/sample01_ui.h"

#include "engine/ui/virtual_list.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using testing::ElementsAre;

TEST_F(PlayerStateTest, ThePetThatWasPressedGetsTheNextMark) {
    for (const char* guid : {"a", "b"}) AddPet(guid, "PT00001", 100);
    UI().Show(UIType::Sample01UI).Forget();
    ASSERT_TRUE(Shows(UIType::Sample01UI));
    Step();
    const auto& screen = UI().GetUI(UIType::Sample01UI)->Object();
    const auto pets = screen.GetBelow<VirtualList>()->CellsInSight();
    ASSERT_EQ(pets.size(), 2u);
    Finger().Tap(*pets[1]);
    Finger().Tap("mark");
    // Both pets share one kind, so only the guid "b" proves which was pressed.
    ASSERT_TRUE(StepUntil([&] { return server.TakeRequests() == std::vector<std::string>{"SPetTag(b, 1)"}; }));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::Sample01UI)) << "it waits for the server";
    DataPacket::CPetTag marked;
    marked.petGuid = "b";
    marked.tagIdx = 1;
    Receive(marked);
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::Sample01UI); }));
}

}  // namespace
}  // namespace client
