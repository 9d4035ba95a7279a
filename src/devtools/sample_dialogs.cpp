/*
 * Opens one dialog for each sample class, filled with fixed data. A sample takes its function as a
 * template argument, calls it when it is created and then destroys its own object, so what is
 * opened hangs under the UI manager or is handed to it, not to the sample. The functions start
 * their tasks and don't wait for them. To add a sample, write a function without arguments or
 * result, and a class that names it.
 */
#include "core/popup_text.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "game/pets/pet.h"
#include "game/pets/screens/spirit_beast_star_level_up.h"
#include "meta/inventory/screens/comn_ui_use_item.h"
#include "story/dialogue/dialogue_packet.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/item_dialogs.h"
#include "ui/system/small_screens.h"
#include "ui/system/video_player_ui.h"
#include "ui/system/web_viewer_ui.h"
#include "world/control/touch_select_character_ui.h"

/// Opens the dialogs of the system with something in them: `./play --screen SampleConfirmMessage`.
namespace client {
namespace {

using namespace engine;

/// One sample for each dialog; it makes room for what it opens.
template <void (*open)()>
class SampleDialog : public Component {
 private:
    // The object goes right after the call, while the dialog may still be loading. That works
    // because the open functions are free functions and keep no reference to the component.
    void Created() override {
        open();
        Object().Destroy();
    }
};

void OpenMessage() {
    // IT00018 is among the items and in the bonus list as well, so one of the three is shown as a
    // bonus. The confirm action is there but does nothing.
    ShowConfirm({.title = "放生幻獸",
                 .isAlert = true,
                 .content = "放生後無法復原，確定要放生赤尾獸嗎？\nYou will get these things in return:",
                 .items = {Item("IT00002", 500), Item("IT00018", 3), Item("IT00700", 12)},
                 .activityBonusItemIds = {"IT00018"},
                 .confirm = [] {}});
}
void OpenLongMessage() {
    std::string text;
    // One sentence twelve times over, to see what the dialog does with more text than usual.
    for (int i = 0; i < 12; ++i) text += "伺服器將於今晚十二點進行維護，預計兩小時後完成。";
    ShowConfirm(ConfirmMessageArgs{.title = "維護公告", .content = text});
}
void OpenOptions() {
    // The answer is thrown away; only the look of the three options matters here.
    AskOptions(
        {.title = "訓練師", .content = "今天想做什麼呢？", .optionTexts = {"學習技能", "Ask about the island", "離開"}})
        .Forget();
}
void OpenSelectCharacter() {
    const std::vector<SelectCharacterType> all{{"阿月", [] {}}, {"Elder Solan", [] {}}, {"Toby", [] {}}};
    UI().Show(UIType::TouchSelectCharacterUI, all).Forget();
}
// Shared by the four conversation samples, which differ only in their packets. It takes an
// argument, so it can't be given to SampleDialog itself.
void OpenTalk(DialoguePacket packet) {
    UI().Show(UIType::DialogueUI, std::move(packet)).Forget();
}
void OpenStory() {
    OpenTalk({.dialogueMode = DialoguePacket::AvgMode, .arg = "DG100001"});
}
void OpenResident() {
    // Names no mode, so the packet's default one applies.
    OpenTalk({.arg = "DS00000601"});
}
void OpenServerMenu() {
    OpenTalk({.dialogueMode = DialoguePacket::ServerMode,
              .args = {"2", "a", "<CHAT1A>", "b", "不了，謝謝 No, thank you", "CHAT1"}});
}
void OpenNpcTip() {
    OpenTalk({.dialogueMode = DialoguePacket::NpcTipMode,
              .npcTipPacket = {"DS00001001", "今天的盃賽已經結束，<size=130%>明天再來！</size>", "read", "410002"}});
}

// Shows the case where the player can't pay: he has 30 and needs 50. The text says that 20 are
// missing; it is written out, so change it together with the amounts.
void OpenSpend() {
    ShowConfirm({.title = "加速孵化",
                 .itemId = "IT00001",
                 .amountOwned = 30,
                 .amountSpent = 50,
                 .content = "立即完成孵化？",
                 .contentDisable = "還差 20 顆寶石",
                 .confirmDisable = [] {}});
}

void OpenLinkHint() {
    UI().Show(UIType::LinkTextHint, "web_in_browser").Forget();
}

// Makes new items on each call. Others pick from the list by index, [4] being IT00018 and [9]
// IT00800, so put new ids at the end or adapt those places.
std::vector<std::shared_ptr<ItemBase>> SampleItems() {
    std::vector<std::shared_ptr<ItemBase>> items;
    for (const char* id :
         {"IT00001", "IT00002", "IT00003", "IT00015", "IT00018", "IT00301", "IT00500", "IT00700", "IT00701", "IT00800",
          "IT00900", "IT00910", "IT10001", "IT10002", "IT110000", "IT17000", "IT40007", "IT50004"})
        items.push_back(std::make_shared<ItemBase>(id));
    return items;
}
void OpenReward() {
    UI().Show(UIType::ComnUI_Reward, ComnUIRewardArgs{SampleItems(), {}}).Forget();
}
void OpenItemInfo() {
    UI().Show(UIType::ItemPopuplnfo, SampleItems()[9]).Forget();
}
void OpenTickets() {
    UI().Show(UIType::ComnUI_UseItem,
              ComnUI_UseItemData{.itemGuid = "IT00301",
                                 .totalCount = 15,
                                 .nowTimer = 20520,
                                 .cdTimer = 600,
                                 .content = "ITD00301",
                                 .Action = [](std::optional<int> tickets) { ShowPopupText(ToText(*tickets)); }})
        .Forget();
}
void OpenItemChoice() {
    ComnUI_ItemChooseArgs args{"選擇照顧道具", "選擇一個道具來照顧這顆蛋", SampleItems(), {}};
    UI().Show(UIType::ComnUI_ItemChoose, std::move(args)).Forget();
}
void OpenTextMessage() {
    ComnUITextMessageArgs args{.title = "背包已滿",
                               .content = "這些道具放不進背包，會寄到信箱。\nThey will wait for you there.",
                               .itemBases = {SampleItems()[4], SampleItems()[9]}};
    // Loads the message by its path and puts it under the UI manager's object, where the other
    // samples name a UIType.
    UI().LoadWithClone<ComnUITextMessage>("UI/ComnUITextMessage", &UI().Object(), args).Forget();
}
/// A hint fills the place that it is given.
void OpenHint(HintPrefType type, std::string text, float height) {
    // The place belongs to the UI manager's object, so it outlasts the sample that made it.
    auto& place = SceneObject::Make("Hint", &UI().Object());
    place.Rect().SetAnchoredPosition({0, height});
    place.Rect().SetSizeDelta({360, 88});
    HintPref::GetParsedHintPref(type, std::move(text), &place).Forget();
}
void OpenHints() {
    // At 80 and -80 the places are 160 apart, more than their height of 88, so the two hints don't
    // cover each other.
    OpenHint(HintPrefType::NORMAL, "長按可查看詳情 Hold to see more", 80);
    OpenHint(HintPrefType::BUBBLE, "點這裡孵化你的第一顆蛋！ Hatch your first egg here!", -80);
}
void OpenFreeze() {
    // Nothing here takes the cover away again.
    FreezeUI::Show("連線中，請稍候…").Forget();
}
void OpenWebPage() {
    UI().Show(UIType::WebViewerUI, WebViewerData{.url = "https://example.com/", .showHideTodayToggle = true}).Forget();
}
void OpenFilm() {
    UI().Show(UIType::VideoPlayerUI, VideoPlayerDefine{.VideoName = "OpeningAnimation", .isStopEndFrame = true})
        .Forget();
}
void OpenBeastDetail() {
    // The pet is made on the spot and needn't be one that the player owns.
    UI().Show(UIType::BeastDetailUI, Pet("PT00002", 3)).Forget();
}
void OpenStarLevelUp() {
    UI().Show(UIType::SpiritBeastStarLevelUp, SpiritBeastStarLevelUpArgs{5, {360, 48, 36, 30, 30, 42}}).Forget();
}
Task<> SendPopups() {
    // Both screens are awaited first, since the texts below are meant for them.
    co_await UI().ShowUI({UIType::PopupMsgUI, UIType::MarqueeUI}, true, false);
    for (const char* text :
         {"背包已滿", "Your pet has learned a new skill and will show it in its next fight, if it gets the chance to",
          "任務完成"})
        ShowPopupText(text);
    Notify(NotifyKey::AppendTextBgBuffer, std::string("歡迎來到幻獸島，今天的活動已經開始，快去看看吧！"));
    // Each string holds an id and an amount with a space between: 500 of IT00002, then one
    // PT00001.
    for (const char* got : {"IT00002 500", "PT00001 1"}) Notify(NotifyKey::AppendTextIconBuffer, std::string(got));
    Notify(NotifyKey::AddStandardMarquee, std::string("<color=red>恭喜</color> Ada hatched an SS pet!"));
}
// SampleDialog takes a function that returns nothing, and SendPopups returns a task, so this
// stands between them.
void OpenPopups() {
    SendPopups().Forget();
}

class SampleConfirmMessage : public SampleDialog<OpenMessage> {
    // Names Component as the base, as SampleDialog has no description of its own; the samples
    // below do the same.
    DESCRIBE(SampleConfirmMessage, Component)
};
REGISTER(SampleConfirmMessage)
class SampleLongMessage : public SampleDialog<OpenLongMessage> {
    DESCRIBE(SampleLongMessage, Component)
};
REGISTER(SampleLongMessage)
class SampleConfirmOptions : public SampleDialog<OpenOptions> {
    DESCRIBE(SampleConfirmOptions, Component)
};
REGISTER(SampleConfirmOptions)
class SampleSelectCharacter : public SampleDialog<OpenSelectCharacter> {
    DESCRIBE(SampleSelectCharacter, Component)
};
REGISTER(SampleSelectCharacter)
class SampleStory : public SampleDialog<OpenStory> {
    DESCRIBE(SampleStory, Component)
};
REGISTER(SampleStory)
class SampleResident : public SampleDialog<OpenResident> {
    DESCRIBE(SampleResident, Component)
};
REGISTER(SampleResident)
class SampleServerMenu : public SampleDialog<OpenServerMenu> {
    DESCRIBE(SampleServerMenu, Component)
};
REGISTER(SampleServerMenu)
class SampleNpcTip : public SampleDialog<OpenNpcTip> {
    DESCRIBE(SampleNpcTip, Component)
};
REGISTER(SampleNpcTip)
class SampleConfirmSpend : public SampleDialog<OpenSpend> {
    DESCRIBE(SampleConfirmSpend, Component)
};
REGISTER(SampleConfirmSpend)

class SampleReward : public SampleDialog<OpenReward> {
    DESCRIBE(SampleReward, Component)
};
REGISTER(SampleReward)
class SampleItemInfo : public SampleDialog<OpenItemInfo> {
    DESCRIBE(SampleItemInfo, Component)
};
REGISTER(SampleItemInfo)
class SampleTickets : public SampleDialog<OpenTickets> {
    DESCRIBE(SampleTickets, Component)
};
REGISTER(SampleTickets)
class SampleItemChoice : public SampleDialog<OpenItemChoice> {
    DESCRIBE(SampleItemChoice, Component)
};
REGISTER(SampleItemChoice)
class SampleTextMessage : public SampleDialog<OpenTextMessage> {
    DESCRIBE(SampleTextMessage, Component)
};
REGISTER(SampleTextMessage)
class SampleHints : public SampleDialog<OpenHints> {
    DESCRIBE(SampleHints, Component)
};
REGISTER(SampleHints)
class SampleFreeze : public SampleDialog<OpenFreeze> {
    DESCRIBE(SampleFreeze, Component)
};
REGISTER(SampleFreeze)
class SampleWebPage : public SampleDialog<OpenWebPage> {
    DESCRIBE(SampleWebPage, Component)
};
REGISTER(SampleWebPage)
class SampleLinkHint : public SampleDialog<OpenLinkHint> {
    DESCRIBE(SampleLinkHint, Component)
};
REGISTER(SampleLinkHint)
class SampleFilm : public SampleDialog<OpenFilm> {
    DESCRIBE(SampleFilm, Component)
};
REGISTER(SampleFilm)
class SampleBeastDetail : public SampleDialog<OpenBeastDetail> {
    DESCRIBE(SampleBeastDetail, Component)
};
REGISTER(SampleBeastDetail)
class SampleStarLevelUp : public SampleDialog<OpenStarLevelUp> {
    DESCRIBE(SampleStarLevelUp, Component)
};
REGISTER(SampleStarLevelUp)
class SamplePopups : public SampleDialog<OpenPopups> {
    DESCRIBE(SamplePopups, Component)
};
REGISTER(SamplePopups)

}  // namespace
}  // namespace client
