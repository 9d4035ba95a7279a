/*
 * Turns the server's interface messages into dialogues, confirmations, menus, popups and rewards.
 * CMsgUI picks a handler by the message's type and fills its text where needed, with values that
 * have gone through Harmless. Most handlers cut the text into lines, check their number and close
 * the system screens before opening their own; the player's choice goes back through SendReply.
 * Handlers for tips, options and confirmations also settle what becomes of a boss addressed
 * earlier, whose state lies with the two cinematic neighbours.
 */
#include "app/const.h"
#include "app/settings/web_url.h"
#include "core/string_tool.h"
#include "data/tables/rows/dialogue_square.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "story/dialogue/dialogue_packet.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/event_center.h"
#include "ui/system/web_viewer_ui.h"

// Messages of several parts have one on each line.
namespace client {

REGISTER(SystemUiManager)

namespace {

constexpr const char* arena = "ui_arena_main";
// A tip whose message contains this id opens the page of rules instead of a confirmation.
constexpr const char* rainbowRule = "SPVE_10014";

void SendReply(const std::string& command) {
    CommonServices::ServerManager().SInput.SendData("reply " + command);
}

/// Names and notices that players chose fill a place in a text and do nothing else there: tags would change its look,
/// and a line of their own what a button replies. Text ids stay.
SystemUiManager::Arguments Harmless(SystemUiManager::Arguments values) {
    for (auto& [key, value] : values) {
        auto* text = value.if_string();
        if (!text) continue;
        // Handlers find commands by their line number. A name such as "a\nb" would push the lines
        // after it down by one, and a button would reply with the wrong one.
        std::replace_if(
            text->begin(), text->end(), [](char letter) { return letter == '\n' || letter == '\r'; }, ' ');
        const std::string filled(*text);
        // A value whose only '<' is its first letter is kept if ReplaceSystemTag changes it.
        // Otherwise every '<' goes, so that no tag can begin: "<i>Bob", when nothing replaces it,
        // becomes "i>Bob".
        const bool isOneTag = filled.starts_with('<') && filled.find('<', 1) == filled.npos;
        if (isOneTag && StringTool::ReplaceSystemTag(filled) != filled) continue;
        text->erase(std::remove(text->begin(), text->end(), '<'), text->end());
    }
    return values;
}

/// These have no background of their own: what is open stays in sight.
void ShowDialogue(DialoguePacket packet) {
    UI().Show(UIType::DialogueUI, std::move(packet)).Forget();
}

// ---- a boss whom the player has addressed: this is no stage of his, so he is done with it

void ForgetBoss(const char* reason) {
    Tell(&ISeasonBossStageCinematic::ClearPendingStageUIContext, reason);
    Tell(&IEventBossStageCinematic::ClearPendingStageUIContext, reason);
}

/// He says a hint himself. False when there is no such boss.
bool TryShowSeasonBossNpcTipDialogue(const SplitReader& lines) {
    static const std::map<std::string, const char*> SeasonBossDialogueSquareIds{{"NC10001", "DS00100001"},
                                                                                {"NC10002", "DS00100002"},
                                                                                {"NC10003", "DS00100003"},
                                                                                {"NC10004", "DS00100004"},
                                                                                {"NC10005", "DS00100005"}};
    auto* boss = ISeasonBossStageCinematic::Current();
    // The boss is forgotten by this call. When the table below has no entry for him, ProcessTipMsg
    // goes on and shows the tip as an ordinary confirmation.
    const auto npcId = boss ? boss->TryConsumePendingNpcDialogueContext("收到 UI_TIP") : std::string();
    if (npcId.empty()) return false;
    const auto square = SeasonBossDialogueSquareIds.find(npcId);
    if (square == SeasonBossDialogueSquareIds.end()) {
        Log::Error("[彩虹盃 NPC 對話] 找不到 NPC 對應 DialogueSquare，npcID:{}", npcId);
        return false;
    }
    SystemUiManager::CloseSystemUI();
    ShowDialogue({.dialogueMode = DialoguePacket::NpcTipMode,
                  .npcTipPacket = {square->second, lines.Text(1), lines.Text(0), "410002"}});
    return true;
}

void ShowRainbowRule() {
    constexpr int asLesson = 1, lesson = 33;
    EWebViewerUI::Emit(Config::WebUrl::GetEndpoint(WebUrlType::Rainbow, asLesson));
    // Opening the page is what completes the lesson, so it is reported here, unless it is done
    // already.
    if (auto* tutorial = ITutorial::Current(); tutorial && !tutorial->IsDoTutorial(lesson))
        tutorial->DoTutorialFinish(lesson);
}

/// A story may come with rewards: item ids and amounts in turns. Pairs of which nothing can be made are left out.
std::vector<std::string> RewardTexts(const boost::json::object& args) {
    const auto* list = args.if_contains("CReward");
    // With an odd number of entries some item lacks its amount, so the whole list is dropped:
    // three entries give nothing, not one pair.
    if (!list || !list->is_array() || list->get_array().size() < 2 || list->get_array().size() % 2) return {};
    std::vector<std::string> texts;
    // Each value gets its place before it is read, which keeps ids and amounts paired even if one
    // cannot be read.
    for (const auto& value : list->get_array()) ReadText(value, texts.emplace_back());
    return texts;
}

std::vector<std::shared_ptr<ItemBase>> RewardItems(const std::vector<std::string>& texts) {
    std::vector<std::shared_ptr<ItemBase>> items;
    // Comparing i + 1 with the size keeps the loop within bounds for an empty or odd list. From
    // "A", "2", "B", "x" only A can come out, since "x" is no amount.
    for (size_t i = 0; i + 1 < texts.size(); i += 2) {
        const auto amount = ToNumber<int>(texts[i + 1]);
        const auto item = amount ? MakeReward(texts[i], *amount) : nullptr;
        if (item) items.push_back(item);
    }
    return items;
}

Task<> ShowStoryRewards(std::vector<std::shared_ptr<ItemBase>> items) {
    // Puts the rewards one frame after the dialogue's action that starts this, not into the midst
    // of it.
    co_await NextFrame();
    if (!items.empty()) ShowRewards({.rewardData = items, .title = "410015"});
}

}  // namespace

void SystemUiManager::OnAwake() {
    // Only the instance in use listens; a second one would handle the same notices again.
    if (Instance() != this) return;
    subscriptions.Listen<&SystemUiManager::InitSystemUi>(NotifyKey::InitSystemUi);
    subscriptions.Listen<&SystemUiManager::ShowPetCard>(NotifyKey::OnUpDataPetCardInfo);
    RegisterActionEvent();
}

void SystemUiManager::InitSystemUi() {
    UI().ShowUI(PreloadUIs, false, false).Forget();
    UI().ShowUI(ShowUIs, true, false).Forget();
}

void SystemUiManager::CMsgUI(int type, const std::string& msg, const Arguments* args) {
    using enum CMsgUIType;
    const auto kind = CMsgUIType(type);
    Log::Info("【CMsgUI】CMsgUIType : {}, Msg : {}, JObject : {}", type, msg, args ? serialize(*args) : "");
    // Filled in only where it is asked for, since MSG_UI_NPC and MSG_UI_HINT pass the message on
    // as it came.
    const auto text = [&] {
        const auto values = args ? Harmless(*args) : Arguments();
        return StringTool::ReplaceSystemTag(msg, &values);
    };
    // Any other type counts as the answer to a waiting request, including those that show nothing.
    if (kind != MSG_UI_MARQUEE) awaiting.Answer();  // that one is for everybody
    switch (kind) {
        case MSG_UI_NPC:
            return ProcessNpcMsg(msg, args, false);
        case MSG_UI_POPUP:
            Notify(NotifyKey::AppendTextBuffer, text());
            // A popup opens no dialogue, so one that is still waiting for the server has to accept
            // touches again.
            return UI().TryUnlockDialogueTouchAfterNonDialogueResponse("CMsgUI popup:" + text());
        case MSG_UI_ICON:
            return Notify(NotifyKey::AppendTextIconBuffer, text());
        case MSG_UI_BASIC:
            return ProcessOptionMsg(text());
        case MSG_UI_SURE:
            return ProcessDoubleCheckMsg(text());
        case MSG_UI_TIP:
            // The id is looked for in the message as it came, because the filled text may have the
            // id's words in its place.
            return ProcessTipMsg(text(), msg.find(rainbowRule) != std::string::npos);
        case MSG_UI_MARQUEE:
            return Notify(NotifyKey::AddStandardMarquee, text());
        case MSG_UI_HINT:
            ForgetBoss("收到 UI_HINT");
            return Notify(NotifyKey::UiHint, msg, true);
        case MSG_UI_DAILOG:
            // Unlike MSG_UI_NPC, this type has its tags replaced first and closes the screens in
            // MutexUIs.
            return ProcessNpcMsg(text(), args, true);
        case MSG_UI_FLOAT:
            return ProcessFloatMsg(text());
        case MSG_BG:
            return Notify(NotifyKey::AppendTextBgBuffer, text());
        default:
            return;  // the others show nothing
    }
}

/// After a fight the arena stays open and refreshes by itself.
bool SystemUiManager::ShouldReuseDisplayedFightArenaUI(const std::string& msg) {
    return msg == arena && IFight::IsOn() && UI().CheckIsShowing(UIType::ArenaUI);
}

void SystemUiManager::CloseSystemUI() {
    // Has to come before the loop, as it concerns what closing these screens would set off.
    UI().SuppressNextMainUiBackward();
    for (const auto type :
         {UIType::DialogueUI, UIType::ConfirmMessage, UIType::ArenaUI, UIType::ShurabaUI, UIType::RankingUI})
        UI().Close(type);
}

void SystemUiManager::ProcessNpcMsg(const std::string& msg, const Arguments* args, bool isMutex) {
    if (isMutex)
        for (const auto type : MutexUIs)
            if (type != UIType::ArenaUI || !ShouldReuseDisplayedFightArenaUI(msg)) UI().Close(type);
    // A message that SetUiEvent has dealt with needs no dialogue, so an open one is closed and
    // nothing more follows. While isDialogue is set the old one also makes way for a message that
    // is not dealt with.
    const bool isDone = SetUiEvent(msg, args);
    if (isDone || Const::Get().isDialogue) Notify(NotifyKey::CloseUI, UIType::DialogueUI);
    if (isDone || !args) return;

    // DS names a row of dialogue_square and needs somebody to speak it; DG names a story that may
    // bring rewards. Other messages open nothing here.
    if (msg.starts_with("DS")) {
        if (IsInvalid(ArgumentOf(*args, "npc"))) return;
        const auto runEvent = [msg] { Notify(NotifyKey::NpcActionEvent, msg); };
        const auto* row = Find<dialogue_square>(msg);
        // With autorun_first_event at 1 the event runs without a dialogue. A missing row does not
        // stop the dialogue from being shown.
        if (row && row->autorun_first_event == 1) return runEvent();
        ShowNpcDialogue({.dialogueMode = DialoguePacket::ILMode, .arg = msg, .action = runEvent}, *args);
    } else if (msg.starts_with("DG")) {
        // The dialogue gets the plain pairs, while the items made from them wait in its action and
        // are shown when that runs.
        const auto rewards = RewardTexts(*args);
        ShowNpcDialogue({.dialogueMode = DialoguePacket::AvgMode,
                         .arg = msg,
                         .rewards = rewards,
                         .action = [items = RewardItems(rewards)] { ShowStoryRewards(items).Forget(); }},
                        *args);
    }
}

void SystemUiManager::CReward(const std::vector<std::string>& rewards) {
    // An odd list is dropped whole, as in RewardTexts.
    const auto items = rewards.size() % 2 ? std::vector<std::shared_ptr<ItemBase>>() : RewardItems(rewards);
    if (!items.empty()) ShowRewards({.rewardData = items});
}

void SystemUiManager::ProcessOptionMsg(const std::string& msg) {
    // The boss is forgotten even if the message then proves too short to show.
    ForgetBoss("收到 UI_BASIC");
    const auto lines = Split(msg, '\n');
    if (lines.size() < 4) return;
    CloseSystemUI();
    ShowDialogue({.dialogueMode = DialoguePacket::ServerMode, .args = lines});
}

void SystemUiManager::ProcessFloatMsg(const std::string& msg) {
    const SplitReader lines(msg, '\n');
    const int count = lines.Number(0, -1);
    if (count < 0 || lines.Size() < 2 * size_t(count) + 2)
        return Log::Error("a floating menu with {} options has {} lines", lines.Text(0), lines.Size());
    const std::string& npcId = lines.Text(2 * size_t(count) + 1);
    // Asked before the hub, so a menu that the rainbow entry answers by itself does not appear.
    if (TryReplyRainbowEntry(lines.Parts(), count, npcId)) return;
    if (auto* hub = IHubEntries::Current())
        hub->ShowFloatMenu(lines.Parts(), npcId);
    else
        Log::Warning("the floating menu of {} is not available here", npcId);
}

void SystemUiManager::ProcessDoubleCheckMsg(const std::string& msg) {
    ForgetBoss("收到 UI_SURE");
    const SplitReader lines(msg, '\n');
    if (lines.Size() < 3) return;
    // Three lines are the first command, the second command and the text, with standard labels on
    // the buttons. Five are the first command and its label, the second command and its label,
    // then the text. Four are read like three.
    const bool hasLabels = lines.Size() >= 5;
    CloseSystemUI();
    EventCenter::GetInstance()
        .GetEvent<EventRegister::EDoubleCheckUI>(EventCenter::EDoubleCheckUI)
        ->Emit(
            Text("410012"), lines.Text(hasLabels ? 4 : 2), [command = lines.Text(0)] { SendReply(command); },
            [command = lines.Text(hasLabels ? 2 : 1)] { SendReply(command); },
            hasLabels ? lines.Text(1) : Text("410002"), hasLabels ? lines.Text(3) : Text("410004"));
}

void SystemUiManager::ProcessTipMsg(const std::string& msg, bool isRainbowRule) {
    const SplitReader lines(msg, '\n');
    const bool isComplete = lines.Size() >= 2;
    // The boss is asked before ForgetBoss, which would take away what he needs to speak. Rules and
    // incomplete tips do not go to him.
    if (isComplete && !isRainbowRule && TryShowSeasonBossNpcTipDialogue(lines)) return;
    ForgetBoss("收到 UI_TIP");
    if (!isComplete) return;
    CloseSystemUI();
    if (isRainbowRule) {
        ShowRainbowRule();
    } else {
        // The first line is the command sent on cancelling, the second the text shown.
        ShowConfirm(
            ConfirmMessageArgs{.content = lines.Text(1), .cancel = [command = lines.Text(0)] { SendReply(command); }});
    }
}

void SystemUiManager::PlayServerVideo(const std::string& title) {
    // The server hears the title when the page is closed, not when it opens.
    const WebViewerData page{.url = Config::WebUrl::GetEndpoint(WebUrlType::WebEmbedVideo, title, 0),
                             .closeCallBack = [title] { CommonServices::ServerManager().SPlayVideo.SendData(title); }};
    UI().Show(UIType::WebViewerUI, page).Forget();
}

}  // namespace client
