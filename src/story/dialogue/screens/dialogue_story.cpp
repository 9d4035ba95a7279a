/*
 * Plays a story line by line and waits for the player between lines. PlayAVGMode builds the
 * choices and loops over the script; PlaySangleScript sets the scene for a line, brings people in
 * and starts the typing without waiting for its end. WaitAvgLineAdvanceInput then decides whether
 * a tap completes the text or goes on. The typing tween is shared between them, and goesOnAtPress,
 * set by a line's transition, tells ClickInput whether a held press is enough.
 */
#include "core/control_bindings.h"
#include "core/heard_now.h"
#include "core/string_tool.h"
#include "data/tables/rows/dialogue_txt_data.h"
#include "data/tables/table.h"
#include "engine/device/input.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "story/dialogue/screens/dialogue_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/event_center.h"

// Stories: lines that are typed out, one after the other, as the player taps.
namespace client {

Task<> DialogueUI::PlayAVGMode(DialoguePacket packet, CancelToken talk) {
    endEvent = packet.action;
    SetButtons(true, false);
    const auto* row = Find<dialogue_data>(packet.arg);
    // Play catches this, logs it and ends the conversation.
    if (!row) throw std::invalid_argument("找不到 AVG 劇情。dgId:" + packet.arg);
    const DialogueData::ScriptList script(*row);

    std::vector<Option> choices;
    // The id is copied into the closure, which outlives this loop. One that is not a number does
    // nothing when chosen.
    for (const auto& event : script.eventDatas)
        choices.push_back({event.desc, [id = event.eventId] {
                               if (const auto number = ToNumber<int>(id))
                                   EventCenter::GetInstance().DirectCall(*number);
                           }});
    CreateEventBtns(choices);
    // A script that starts with choices shows them with nobody on stage and stays open: EndEvent
    // is not reached here.
    if (script.firstEvent && !choices.empty()) co_return co_await PlayAvgEntryMotion({}, talk);

    goesOnAtPress = false;
    // Begins at select and ends at the first empty id. With firstEvent set but no choices the loop
    // is skipped, and the conversation ends at once.
    for (size_t i = size_t(script.select); !script.firstEvent && !script.tex_id[i].empty(); ++i) {
        typing.Kill();
        characterRoot->Rest();
        co_await PlaySangleScript(script.tex_id[i], talk);
        co_await WaitAvgLineAdvanceInput(talk);
    }
    EndEvent();
}

Task<> DialogueUI::PlaySangleScript(std::string lineId, CancelToken talk) {
    const auto* row = Find<dialogue_txt_data>(lineId);
    if (!row) co_return;
    // Copied, so that nothing below hangs on the row of the table across the awaits.
    const dialogue_txt_data line = *row;
    // Comes back when the wipe is loaded, not when it is over, so the scene changes while the wipe
    // runs.
    co_await PlayTransitionEffect(line.transition_effect_args, talk);
    if (line.background.starts_with("bg_")) background->Show("Background/" + line.background);
    characterRoot->CameraShock(line.cam_effect);

    const std::string* speakers[] = {&line.speaker_args_0, &line.speaker_args_1, &line.speaker_args_2};
    Places changed, named, speaking;
    for (size_t place = 0; place < std::size(speakers); ++place) {
        DialogueData::CharacterArgument who(*speakers[place]);
        if (who.characterId.empty()) continue;
        named.push_back(place);
        // Being dark marks who is silent. It is noted before the flag is cleared: with places 0
        // and 2 named and 2 dark, named is {0, 2} and speaking is {0}.
        if (!who.isDark) speaking.push_back(place);
        who.isDark = false;  // in stories everyone is seen well
        if (co_await characterRoot->UpdateCharacter(place, who, talk)) changed.push_back(place);
    }
    for (const size_t place : characterRoot->Taken())  // who leaves stays until the others are there
        if (std::ranges::count(named, place) == 0) characterRoot->LetLeave(place);

    const std::string speaker = StringTool::IsCode(line.speaker_name) ? Text(line.speaker_name) : line.speaker_name;
    // Has to be compared before the label gets the new name.
    const bool isAnother = label->Text() != speaker;
    label->SetText(speaker);
    if (!changed.empty() || !root->IsActive()) {
        // Keeps the words of the last line from standing there while the new people enter.
        message->SetText("");
        co_await PlayAvgEntryMotion(changed, talk);
    } else if (isAnother && speaking.size() < named.size()) {
        // Reached when nobody came but the speaker changed, and only if someone named is silent;
        // where all speak, no nod is needed to tell who does.
        characterRoot->Nod(speaking);
    }
    std::string text = Text(line.content);
    if (!text.empty() && text.find_first_not_of("0123456789") == text.npos) text = Text(text);  // it names another one
    PlayTalk(text);
    PlayDialogueTextSizeJump(text, !changed.empty() ? changed : named);
}

void DialogueUI::PlayTalk(const std::string& text) {
    constexpr float talkSpeed = 100;  // characters a second
    message->SetText(text);
    // Hidden before the tween starts, or the whole line could flash up first.
    message->SetVisibleCharacters(0);
    // Counts characters of the layout rather than bytes of the string; 50 of them take half a
    // second.
    const auto length = float(message->Layout().Text().characters.size());
    typing = TweenValue<float>(message.Get(), 0, length, length / talkSpeed,
                               [this](float shown) { message->SetVisibleCharacters(int(shown)); })
                 .SetEase(Ease::Linear)
                 .OnEnded([this] { message->SetVisibleCharacters(-1); });
}

// ---- what the player does

/// Not what is meant for something that lies over it, nor while there is nothing to be seen.
bool DialogueUI::IsTapped() const {
    // A finger that is still down counts as well as a new press.
    return Object().IsActive() && !isInTheDark && !UI().TopPopupUI() &&
           (Input::IsAnythingDown() || Input::WasAnythingPressed());
}

/// A finger or a key that goes down, and up again, unless the press may be enough.
Task<> DialogueUI::ClickInput(CancelToken talk, bool mayStayDown) {
    co_await Until([this] { return IsTapped(); }, talk);
    co_await NextFrame(talk);
    // All three must hold: the caller allows it, the last transition asked for it, and no wipe is
    // under way. Otherwise the finger has to be lifted.
    const auto isPressEnough = [=, this] { return mayStayDown && goesOnAtPress && wipes.IsFree(); };
    co_await Until([&] { return !Input::IsAnythingDown() || isPressEnough(); }, talk);
    if (!Extensions::IsHeardNow()) Extensions::PlaySound("20010");  // a page that turns
}

/// The first tap may only bring the rest of the line.
Task<> DialogueUI::WaitAvgLineAdvanceInput(CancelToken talk) {
    constexpr double AvgInterruptedTalkAdvanceCooldown = 0.2;
    const auto tap = ClickInput(talk);
    // If the typing ends by itself, one tap goes on to the next line.
    co_await Until([&] { return !typing.IsRunning() || IsTapped(); }, talk);
    if (typing.IsRunning()) {
        typing.Kill();
        // The tap that cut the typing short is waited out here until it is lifted. Only after
        // another 0.2 seconds does a new one count, so a quick double tap does not skip the line
        // unread.
        co_await tap;
        co_await Delay(AvgInterruptedTalkAdvanceCooldown, talk);
        co_return co_await ClickInput(talk);
    }
    co_await tap;
}

}  // namespace client
