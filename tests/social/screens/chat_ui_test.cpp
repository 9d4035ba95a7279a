#include "social/screens/chat_ui.h"

#include "engine/base/clock.h"
#include "engine/base/split_reader.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/virtual_list.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ChatUITest : public StandinTest {
 protected:
    ChatUITest() : StandinTest(UIType::ChatUI) {
        game.Welcome(account);
        for (const char* channel : {"ui_world_channel", "ui_club_channel", "ui_system_channel"})
            CommonServices::ServerManager().SClick.SendData(channel, "0");
        EXPECT_TRUE(PlayUntil([] { return !Player().chSystem->ChannelChatDatas().empty(); }));
        UI().Show(UIType::ChatUI).Forget();
        EXPECT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ChatUI); }));
        Play(0.1);
    }
    static SceneObject& Find(const char* name) { return *UI().GetUI(UIType::ChatUI)->Object().FindDeep(name); }
    static size_t Lines() { return Player().chWorld->ChannelChatDatas().size(); }
    // Goes through the input field and the button, so the checks of the screen apply. The second
    // played afterwards lets an answer arrive before the caller counts lines.
    void Write(const std::string& text) {
        Find("Input").Get<InputField>()->SetText(text);
        Finger().Tap(Find("Send"));
        Play(1);
    }
    // The text of each line is its own number, from 1 for the oldest to count for the newest. A
    // test can thus tell from a label which line it is looking at.
    static boost::json::array Talk(int count) {
        boost::json::array lines;
        for (int i = 1; i <= count; ++i)
            lines.push_back(boost::json::array{i, 1'700'000'000 + i, "user-2", std::to_string(i), "Momo", 1, 1});
        return lines;
    }
    /// Pulls the list down past its first line, and lets go.
    void PullDown() {
        auto& area = *Find("Talk").Get<ScrollArea>();
        // The list is put at its top first. Otherwise the drag would only scroll through the talk
        // instead of pulling past its beginning.
        area.SetPosition({0, 1});
        const auto from = Finger::PlaceOf(area.Object());
        Finger().Drag(from, from - glm::vec2(0, 450), 10);
    }
};

TEST_F(ChatUITest, OnlyWhatMayBeSaidGoesOut) {
    const auto before = Lines();
    const std::string longest(50, 'a');
    // One character over the limit of 50, a reserved name, and tags with no words between them.
    // With the 50 characters accepted further down, the limit is pinned from both sides.
    for (const auto& refused : {longest + "a", std::string("GM"), std::string("<b></b>")}) Write(refused);
    EXPECT_EQ(Lines(), before);
    Write(longest);
    Write("too soon");
    EXPECT_EQ(Find("Input").Get<InputField>()->Text(), "too soon") << "it is kept for later";
    // Indices start at 0, so the old count is the index of the first line added since. Had a
    // refused text slipped in, it would stand here instead.
    EXPECT_EQ(Player().chWorld->ChannelChatDatas()[before]->msg, longest);
}

TEST_F(ChatUITest, OlderLinesComeOncePulledDown) {
    const auto before = Lines();
    PullDown();
    // Answers now take longer, so the second pull is still unanswered when the tab changes.
    lateness = 1;
    ASSERT_TRUE(PlayUntil([&] { return Lines() > before; }, 100));
    PullDown();
    Finger().Tap(Find("System"));  // does not wait for it
    Play(2);
    Finger().Tap(Find("World"));
    Play(0.1);
    // Counted only after the abandoned request has had two seconds to end. Lines it may still have
    // brought are then not mistaken for the answer to the third pull.
    const auto then = Lines();
    PullDown();
    EXPECT_TRUE(PlayUntil([&] { return Lines() > then; }, 100)) << "and can ask again";
}

TEST_F(ChatUITest, WhatComesAtOnceIsMeasuredAsItIsReadBack) {
    const auto& list = *Find("Talk").Get<VirtualList>();
    const int before = list.Count(), most = 100;
    Player().chWorld->AddHistory(Talk(9000));
    // Of the 9000 lines only 100 enter the list at once; the other 8900 have to wait until
    // somebody reads back to them.
    EXPECT_EQ(list.Count(), before + most);
    EXPECT_FALSE(Find("Down").IsActive());
}

TEST_F(ChatUITest, ALongTalkIsReadBackToItsBeginningWithoutAJump) {
    constexpr int talk = 130;
    const auto lines = Talk(talk);
    // The talk is added while the screen is closed, so that the screen opens on all 130 lines
    // instead of receiving them while it shows.
    UI().Close(UIType::ChatUI);
    Player().chWorld->AddHistory(lines);
    UI().Show(UIType::ChatUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ChatUI); }));
    Play(0.1);

    auto& list = *Find("Talk").Get<VirtualList>();
    // Gives the number of the topmost line in sight. Words that are no number come from outside
    // the talk and count as 131, just after its newest line.
    const auto topLine = [&list] {
        const auto* words = list.CellsInSight().front()->FindDeep("Bubble")->GetBelow<Label>();
        return ToNumber<int>(words->Text()).value_or(talk + 1);  // what was said in the village is newer
    };
    const auto from = Finger::PlaceOf(list.Object());
    int last = topLine(), drags = 0;
    EXPECT_GT(last, talk - 20);
    // The limit of 130 drags ends the loop if the list gets stuck, and the check after it then
    // fails.
    for (; last > 1 && drags < talk; ++drags) {
        Finger().Drag(from, from - glm::vec2(0, 200), 5);
        const int now = topLine();
        // One drag may move the top back by at most nine lines and never forward. After 120,
        // anything from 111 to 120 passes, while 110 or 121 is a jump.
        EXPECT_TRUE(now <= last && now > last - 10) << now << " after " << last;
        last = now;
    }
    EXPECT_EQ(last, 1);
}

TEST_F(ChatUITest, RedDotsTellOfWhatNobodyHasRead) {
    EXPECT_TRUE(Find("Guild").FindDeep("Notice")->IsActive());
    Finger().Tap(Find("Guild"));
    Play(0.1);
    EXPECT_FALSE(Player().chGuild->isNew);
    Write("Hello");
    Play(3);
    // The new line arrives while the guild tab is open, so it counts as read at once and must not
    // light the dot again.
    EXPECT_FALSE(Player().chGuild->isNew) << "he has seen the answer, too";
}

TEST_F(ChatUITest, WhoSeesTheNewestLineNeedsNoWayDown) {
    DataPacket::CChannel sticker;  // higher than other lines
    sticker.msgId = 1'000'000;
    sticker.msg = "<sprite name=ST00001>";
    Player().chWorld->Add(sticker);
    // Every frame is checked, because a button that flashes up only while the list catches up with
    // the high line would escape a single look at the end.
    for (int frame = 0; frame < 30; ++frame) {
        Play(0.01);
        EXPECT_FALSE(Find("Down").IsActive()) << frame;
    }
}

TEST_F(ChatUITest, OpensAtTheTabThatWasUsedLast) {
    Finger().Tap(Find("System"));
    UI().Close(UIType::ChatUI);
    Play(0.1);
    UI().Show(UIType::ChatUI).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::ChatUI); }));
    EXPECT_TRUE(Find("Quiet").IsActive()) << "where he can only read";
}

TEST_F(ChatUITest, AnotherGuildHasAnotherChat) {
    Finger().Tap(Find("Guild"));
    Play(0.1);
    EXPECT_TRUE(Find("Talk").IsActive());
    // The guild changes while its tab is open, so the screen has to swap Talk for NoGuild without
    // being opened anew.
    account.Send<DataPacket::CPropStr>(CPropStrType::Guild, "");
    Play(0.1);
    EXPECT_TRUE(Find("NoGuild").IsActive());
    EXPECT_FALSE(Find("Talk").IsActive());
}

}  // namespace
}  // namespace client
