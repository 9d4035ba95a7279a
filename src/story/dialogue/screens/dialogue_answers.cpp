/*
 * Plays what someone says and sends what the player answers, for the square, the server's menus
 * and hints. The first two make their buttons and then wait for Say; a tapped button goes through
 * Choose to its answer, which sends a command and closes the dialogue. A hint has no buttons and
 * waits for a tap instead. The waits carry the token of the talk, except the one before a story's
 * action.
 */
#include "core/string_tool.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "story/dialogue/screens/dialogue_ui.h"
#include "story/dialogue/server_menu.h"
#include "ui/framework/ui_manager.h"

// What others say at once, and what the player answers.
namespace client {

namespace {

/// Tables write them with quotes or without.
std::vector<std::string> IdsOf(std::string list) {
    // Quotes go before the split, so that each id comes out bare and can be found in the table.
    std::erase(list, '"');
    return Split(list, ',');
}

void Reply(const std::string& command) {
    CommonServices::ServerManager().SInput.SendData("reply " + command);
}

/// "key" or "key,argument" of what is to open; the server takes the player there.
void SendClick(const std::string& eventFunc) {
    const SplitReader parts(eventFunc, ',');
    // Text with more than two parts is of no known form, and nothing is sent for it.
    if (parts.Size() <= 2) CommonServices::ServerManager().SClick.SendData(parts.Text(0), parts.Text(1));
}

}  // namespace

Task<> DialogueUI::Say(std::string dialogueSquareId, std::string name, std::string text, CancelToken talk) {
    const auto* speaker = Find<dialogue_square>(dialogueSquareId);
    // An unknown speaker gives an empty argument and thus nobody on the stage; name and text are
    // shown all the same.
    const DialogueData::CharacterArgument who(speaker ? speaker->speaker_args_0 : "");
    co_await characterRoot->UpdateCharacter(0, who, talk);
    label->SetText(name);
    message->SetText(text);
    // Asked after the update, so that the motion and the text go by who stands there now.
    const Places places = characterRoot->Taken();
    co_await PlayAvgEntryMotion(places, talk);
    PlayDialogueTextSizeJump(text, places);
}

Task<> DialogueUI::Choose(std::function<void()> answer, CancelToken talk) {
    // All buttons go deaf before the wait, so a second tap within the 0.1 seconds cannot send
    // another answer.
    for (size_t i = 0; i < options.Size(); ++i) options[i].SetInteractable(false);
    co_await Delay(0.1, talk);
    answer();
}

// ---- someone in the square

Task<> DialogueUI::PlayILMode(DialoguePacket packet, CancelToken talk) {
    const auto* row = Find<dialogue_square>(packet.arg);
    if (!row) throw std::invalid_argument("there is no dialogue " + packet.arg);
    // A copy lives in the coroutine, so the waits below do not depend on the table keeping its
    // row.
    const dialogue_square square = *row;
    SetButtons(false, true);
    // Such a row has nothing to say here: the mode is released first, and the action, if there is
    // one, follows 0.2 seconds later. Neither text nor buttons are made.
    if (square.autorun_first_event != 0) {
        ReleaseILMode();
        co_await Delay(0.2, this);
        if (packet.action) packet.action();
        co_return;
    }

    std::vector<Option> answers;
    for (const auto& id : IdsOf(square.event_options))
        if (const auto* event = Find<dialogue_event_data>(id)) {
            // The button is tapped long after this loop, so it holds its own copy of the text, not
            // the pointer to the event.
            const auto answer = [this, eventFunc = event->event_func] {
                SendClick(eventFunc);
                ReleaseILMode();
            };
            // A button's callback cannot wait for a task, so Choose is left to run by itself.
            answers.push_back({Text(event->event_desc), [=, this] { Choose(answer, talk).Forget(); }});
        }
    CreateEventBtns(answers);
    co_await Say(packet.arg, DialogueData::TextOf(square.speaker_name), DialogueData::TextOf(square.content), talk);
    co_await Delay(0.5, talk);
    hearsBackKey = true;
}

// ---- the server

Task<> DialogueUI::PlayerServerMode(DialoguePacket packet, CancelToken talk) {
    const ServerMenu menu(packet.args);
    SetButtons(false, true);
    std::vector<Option> answers;
    for (const auto& option : menu.options) {
        const auto answer = [this, command = option.command] {
            // This comes before EndEvent, so that it is already in force when the dialogue closes.
            UI().SuppressNextMainUiBackward();
            Reply(command);
            EndEvent();
        };
        answers.push_back({option.label, [=, this] { Choose(answer, talk).Forget(); }});
    }
    CreateEventBtns(answers);
    co_await Say(menu.speakerId, menu.speakerName, menu.text, talk);
    hearsBackKey = true;
}

/// Any tap is the reply.
Task<> DialogueUI::PlayNpcTipMode(DialoguePacket packet, CancelToken talk) {
    const auto& tip = packet.npcTipPacket;
    SetButtons(false, false);
    const auto* speaker = Find<dialogue_square>(tip.dialogueSquareId);
    // Unlike in PlayILMode, an unknown speaker is no reason to stop: the message comes with the
    // packet and is shown without a name.
    if (!speaker) Log::Error("[DialogueUI.NpcTipMode] 找不到 dialogue_square:{}", tip.dialogueSquareId);
    co_await Say(tip.dialogueSquareId, speaker ? DialogueData::TextOf(speaker->speaker_name) : "", tip.message, talk);
    co_await Delay(0.2, talk);
    constexpr bool mayStayDown = true;
    co_await ClickInput(talk, mayStayDown);
    if (tip.command.empty())
        Log::Error("[DialogueUI.NpcTipMode] 缺少回覆按鈕資料");
    else
        Reply(tip.command);
    // Reached with or without a command, so a hint that lacks its reply still closes after the
    // tap.
    EndEvent();
}

}  // namespace client
