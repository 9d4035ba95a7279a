/*
 * Feeds world chat packets to the folded chat of the hub and measures how much of the newest line
 * is cut off. Say() delivers one packet and steps once, Unfold() taps the strip and lets half a
 * second pass, and Hidden() then compares the last cell of the list with the viewport.
 */
#include "social/screens/chat_group.h"

#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"
#include "social/channels.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

/// The chat in the corner of the hub.
struct ChatGroupTest : PlayerStateTest {
    ChatGroupTest() {
        UI().Show(UIType::MainUI2D).Forget();
        EXPECT_TRUE(Shows(UIType::MainUI2D));
        group = Scenes::FindAll<ChatGroup>().at(0);
        list = group->Object().GetBelow<VirtualList>();
        Step();
    }
    void Say(const std::string& words) {
        DataPacket::CChannel packet;
        packet.channel = uint8_t(ChannelType::CHANNEL_WORLD);
        packet.msgId = ++lines;
        packet.msg = words;
        Receive(packet);
        Step();
    }
    void Unfold(bool on) {
        finger.Tap("Strip");
        EXPECT_EQ(group->IsShow(), on);
        Pass(0.5);
    }
    /// How much of the newest line lies above what the player sees, and how much below.
    std::pair<float, float> Hidden() const {
        // A newest line without a cell counts as 1000 hidden on both sides, which neither matcher
        // of the test accepts.
        const auto* newest = list->CellOf(list->Count() - 1);
        if (!newest) return {1000, 1000};
        const auto& view = list->Get<ScrollArea>()->Viewport();
        // Both rectangles are in the space of the view, with y growing upwards. A line from -30 to
        // 20 in a view from 0 to 20 gives {0, 30}: its beginning shows and 30 of its end is cut
        // off.
        const auto line = newest->Rect().BoundsIn(view), seen = view.Bounds();
        return {std::max(line.Top() - seen.Top(), 0.0f), std::max(seen.y - line.y, 0.0f)};
    }

    Ref<ChatGroup> group;
    Ref<VirtualList> list;
    Finger finger;
    int lines = 0;
};

TEST_F(ChatGroupTest, TheNewestLineShowsFromItsBeginning) {
    std::string longer;
    // Ten times 15 characters make 150, enough to need more height than the folded view has.
    for (int i = 0; i < 10; ++i) longer += "a good morning ";
    const auto isWhole = testing::Pair(testing::FloatNear(0, 0.1f), testing::FloatNear(0, 0.1f));
    const auto beginsInSight = testing::Pair(testing::FloatNear(0, 0.1f), testing::Gt(1));
    for (int i = 0; i < 20; ++i) Say("Hello");
    EXPECT_THAT(Hidden(), isWhole);
    Say(longer);
    EXPECT_THAT(Hidden(), beginsInSight);
    Unfold(true);
    EXPECT_THAT(Hidden(), isWhole);
    Unfold(false);
    EXPECT_THAT(Hidden(), beginsInSight);
    Say("Hello");
    EXPECT_THAT(Hidden(), isWhole);
    Unfold(true);
    Unfold(false);
    EXPECT_THAT(Hidden(), isWhole);
}

}  // namespace
}  // namespace client
