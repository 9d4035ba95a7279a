/*
 * Two lists show the same bubbles, one with the height that each text needs, the other with cells
 * of equal height. A text is first laid out in a spare bubble, and its size is stored beside it,
 * because the first list asks for lengths by index. New bubbles go to the end of dialogData and
 * older ones to its front, and both lists read it through callbacks. Add then refreshes them and
 * glides to the end where the reader was already near it. The stickers write tags into the input
 * field.
 */
#include "core/control_bindings.h"
#include "devtools/older_entries.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/template_rows.h"
#include "engine/ui/virtual_list.h"
#include "social/emoji_list.h"

namespace client {
namespace {

// The size is the one that the bubble prefers with this text, measured once when the entry is
// made.
struct MyDialogData {
    std::string name, data;
    glm::vec2 size;
};

class TestChatBubble : public Component {
    DESCRIBE(TestChatBubble, Component, FIELDS(name, text))

 public:
    void SetDialog(const std::string& speaker, const std::string& words) {
        name->SetText(speaker);
        text->SetText(words);
    }

 private:
    Ref<Label> name, text;
};
REGISTER(TestChatBubble)

/// Bubbles of all heights in a list that follows the newest one and loads older ones; the key P adds one:
/// `./play --screen TestChat`.
class TestChat : public Component {
    DESCRIBE(TestChat, Component, FIELDS(scroll, smallScroll, temp, emoji, emojiPanel, inputText, scrollPanel, loading),
             OPERATIONS(OnSend, OnShowEmojiList, OnShowChatList))

 private:
    // Limits the key P alone; sent and older bubbles count towards it but aren't held back.
    static constexpr int max = 200;

    void Started() override {
        const auto fill = [this](SceneObject& cell, int index) {
            const auto& bubble = dialogData[size_t(index)];
            cell.Get<TestChatBubble>()->SetDialog(bubble.name, bubble.data);
        };
        const auto count = [this] { return int(dialogData.size()); };
        // The gap belongs to the row below it, so the first has none: a bubble 60 high takes 60 at
        // index 0 and 70 further down.
        const auto gap = [](int index) { return index == 0 ? 0.0f : 10.0f; };
        scroll->SetSource({.count = count, .fill = fill, .length = [this, gap](int index) {
                               return dialogData[size_t(index)].size.y + gap(index);
                           }});
        smallScroll->SetSource({.count = count, .fill = fill, .length = [this, gap](int index) {
                                    return smallScroll->CellSize().y + gap(index);
                                }});
        LoadOlderWhenPulled(*scroll, *loading, [this] { return AddOlder(); });
        ShowStickers().Forget();
    }
    void Update() override {
        // While the field has the focus, P is a letter being typed.
        if (Input::WasPressed(Key::P) && !inputText->IsFocused() && count < max) Add(SampleText()).Forget();
    }

    Task<> ShowStickers() {
        // The tags below name emoji by index, so these are loaded before a label shows them.
        co_await EmojiList::Load(Token());
        std::vector<int> stickers(16);
        for (int i = 0; i < 16; ++i) stickers[size_t(i)] = i;
        emojis.Fill(stickers, [this](Button& button, int i) {
            const auto tag = fmt::format("<sprite index={}>", i);
            button.Object().GetBelow<Label>(Among::All)->SetText(tag);
            Extensions::On(button, [this, i, tag] {
                Log::Info("press : {}", i);
                // Appended at the end: "hi" and sticker 3 give "hi<sprite index=3>".
                inputText->SetText(inputText->Text() + tag);
                Log::Info("inputText : {}", inputText->Text());
                emojiPanel->SetActive(false);
            });
        });
    }

    static std::string SampleText() {
        static const char* const dialogList[] = {"testtesttesttest",
                                                 "testtesttesttesttesttesttesttesttesttest",
                                                 "123131313131",
                                                 "testtes\nttesttest\ntest\ntest\ntesttesttesttest",
                                                 "testtesttest\n12313123",
                                                 "測試測試測試測試測試測試測試",
                                                 "測試測試測試測試測試測試測試\n123123123\n文字"};
        return dialogList[Random::Range(0, int(std::size(dialogList)))];
    }
    MyDialogData Measured(int number, const std::string& text) const {
        const auto name = "Name_" + ToText(number);
        temp->SetDialog(name, text);
        // Laid out at once, or the size read next could still be that of the text before.
        LayoutNow(temp->Object());
        return {name, text, LayoutElement::PreferredSizeOf(temp->Object())};
    }

    /// Whoever reads the end of a list stays there.
    Task<> Add(std::string text) {
        dialogData.push_back(Measured(count, text));
        // The end is at position 0, and the tolerance is about one row's share of the way: 11
        // bubbles give 0.1. With a single bubble it stays 0.
        if (++count >= 2) offsetY = 1.0f / float(count - 1);
        const auto alive = Token();
        for (auto* list : {scroll.Get(), smallScroll.Get()}) {
            auto& area = *list->Get<ScrollArea>();
            // Asked before the refresh, since the added row changes what the position means.
            const bool follows = area.Position().y <= offsetY;
            list->RefreshLater();
            if (!follows) continue;
            // Gives the refresh a frame to take in the new row; the glide then starts from the
            // position that results.
            co_await NextFrame(alive);
            TweenValue<float>(&area, area.Position().y, 0, 0.2f, [&area](float y) { area.SetPosition({0, y}); });
        }
    }

    void OnSend() {
        if (!inputText->Text().empty()) Add(inputText->Text()).Forget();
    }
    void OnShowEmojiList() { emojiPanel->SetActive(!emojiPanel->IsSwitchedOn()); }
    void OnShowChatList() { scrollPanel->SetActive(!scrollPanel->IsSwitchedOn()); }

    // Returns by how much the first list grew at its front. The gap counts because the former
    // first row, now at index 1, gains one: a bubble 60 high adds 70.
    float AddOlder() {
        constexpr float gap = 10;
        // Numbers go on in the order of making, so an older bubble still gets the next higher one.
        dialogData.insert(dialogData.begin(), Measured(count++, SampleText()));
        return dialogData.front().size.y + gap;
    }

    Ref<VirtualList> scroll, smallScroll;  // over the same bubbles
    Ref<TestChatBubble> temp;              // measures them
    Ref<Button> emoji;
    Ref<SceneObject> emojiPanel;
    Ref<InputField> inputText;
    Ref<SceneObject> scrollPanel;
    Ref<Label> loading;
    // Has to be declared after emoji, from which it is made, as members are initialised in this
    // order.
    TemplateRows<Button> emojis{emoji};

    std::vector<MyDialogData> dialogData;  // the oldest first
    int count = 0;                         // so many were made
    float offsetY = 0;                     // how far from the end still counts as its end
};
REGISTER(TestChat)

}  // namespace
}  // namespace client
