/*
 * Opens the screen for a conversation, runs the mode its packet asks for, and clears up
 * afterwards. OnShow resets everything through Stop and starts Play with a fresh cancel token; the
 * modes lead to EndEvent or ReleaseILMode, and both close through CloseDialogueUIWithFade. Closing
 * reaches OnClose, which calls Stop again. The conversation token ends the running coroutines,
 * while shows tells a late fade whether its own showing is still the current one.
 */
#include "story/dialogue/screens/dialogue_ui.h"

#include "app/const.h"
#include "core/subscriptions.h"
#include "data/tables/game_data_manager.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"

// The screen itself: how a conversation begins and ends.
namespace client {

REGISTER(DialogueUI)

void DialogueUI::InitOnceComponents() {
    characterRoot->CaptureAvgCharacterDefaultPositions();
    const std::vector<SceneObject*> others{&characterRoot->Object(), focusImage.Get(), curtainWhite.Get(),
                                           curtainBlack.Get(), vfxRoot.Get()};
    // What is left is the chrome that fades as one; the parts listed above are shown and hidden on
    // their own.
    for (auto* part : root->Children())
        if (std::ranges::count(others, part) == 0) chrome.push_back(&part->GetOrAdd<CanvasGroup>());
    // PlayAvgEntryMotion takes this as the sign of a first entry, and closing without a root in
    // sight skips the fade.
    root->SetActive(false);  // until there is something to see
}

void DialogueUI::OnShow(const Arg& argument) {
    auto& world = Const::Get();
    // Being shown while the flag is up clears it and closes the screen, and the new packet is not
    // played.
    if (std::exchange(world.isDialogue, false)) {  // one conversation at a time
        UI().Close(type);
        return Notify(NotifyKey::CheckShowUI, UI().GetMainHubUIType(), false);
    }
    const auto packet = argument.To<DialoguePacket>();
    UI().Close(UIType::TouchSelectCharacterUI);  // which ends what it calls a dialogue
    world.isDialogue = true;

    // Must come before the new mode and token are set, as it cancels the old conversation and
    // drops its endEvent.
    Stop();
    shows.Begin();
    // Left true by the last fade, it would make every later close return at once.
    isClosingWithFade = false;
    auto& group = Object().GetOrAdd<CanvasGroup>();
    // The last fade ended at alpha 0 with input off.
    group.SetAlpha(1);
    group.SetInteractable(true);
    Tell(&IMyCharacter::StopMePlayerMove, false);
    CloseOtherScreens(packet.heldOver);

    currentDialogueMode = packet.dialogueMode;
    Log::Info("[播放劇情 mode: {}]", int(currentDialogueMode));
    conversation = CancelSource({Token()});
    Play(packet, conversation.Token()).Forget();
}

/// The flat hub stays as it is behind a conversation; in the world nothing else is open.
void DialogueUI::CloseOtherScreens(UIType heldOver) {
    const auto hub = UI().GetMainHubUIType();
    if (hub == UIType::MainUI2D) return;
    UI().CloseAll({type, hub, UIType::MarqueeUI, UIType::PopupMsgUI, heldOver});
}

Task<> DialogueUI::Play(DialoguePacket packet, CancelToken talk) {
    // Modes look up rows, so they wait until the tables are ready.
    co_await Until([] { return Tables().DoneInitialize(); }, talk);
    try {
        switch (packet.dialogueMode) {
            case DialoguePacket::AvgMode:
                // Each mode returns from here and sees to its own end; only an error or an unknown
                // mode gets to the bottom.
                co_return co_await PlayAVGMode(packet, talk);
            case DialoguePacket::ILMode:
                co_return co_await PlayILMode(packet, talk);
            case DialoguePacket::ServerMode:
                co_return co_await PlayerServerMode(packet, talk);
            case DialoguePacket::NpcTipMode:
                co_return co_await PlayNpcTipMode(packet, talk);
        }
    } catch (const std::exception& error) {
        Log::Error("[DialogueUI] {}", error.what());
    }
    // A cancelled talk has been ended already, and EndEvent would hit the conversation that
    // follows it.
    if (!talk.IsCancelled()) EndEvent();  // nobody may stay behind an empty screen
}

void DialogueUI::Stop() {
    conversation.Cancel();
    // Dropped without being called; EndEvent takes it out beforehand when it is due.
    endEvent = nullptr;
    for (auto* motion : {&typing, &entry, &fading}) motion->Kill();
    characterRoot->Rest();
    characterRoot->StopShaking();
    characterRoot->ClearCharacter();
    ClearEffects();
    hearsBackKey = false;
    // An entry that was cut off may have left the chrome half faded.
    SetNonCharacterMotionAlpha(1);
    background->Show("");
    label->SetText("");
    message->SetText("");
    CreateEventBtns({});
    root->SetActive(false);
}

void DialogueUI::OnClose() {
    Log::Info("[DialogueUI] OnClose");
    shows.End();
    Stop();
    Const::Get().isDialogue = false;
    currentDialogueMode = DialoguePacket::ILMode;
}

// ---- the end

void DialogueUI::EndEvent() {
    Log::Info("[劇情己結束]");
    // No further line may start while the screen fades.
    conversation.Cancel();
    // Taken out of the field, so that it cannot be run a second time.
    CloseDialogueUIWithFade(std::exchange(endEvent, nullptr)).Forget();
}

void DialogueUI::ReleaseILMode() {
    // Keeps a second press on the background from getting through during the fade.
    backgroundMaskExit->SetInteractable(false);
    CloseDialogueUIWithFade(nullptr).Forget();
}

void DialogueUI::GoOn() {
    if (more->IsActive()) TryInvokeNormalBlockBlankClose();
}

Task<> DialogueUI::CloseDialogueUIWithFade(std::function<void()> afterClose) {
    constexpr float seconds = 0.2f;
    // The first caller wins; the afterClose of a later one is not called.
    if (std::exchange(isClosingWithFade, true)) co_return;
    const auto show = shows.Current();
    auto& group = Object().GetOrAdd<CanvasGroup>();
    group.SetInteractable(false);
    if (root->IsActive()) {
        fading = TweenAlpha(group, 0, seconds).SetEase(Ease::OutCubic).SetUnscaled();
        // Waits on the screen itself, because EndEvent has already cancelled the conversation's
        // token.
        co_await UnscaledDelay(seconds, this);
    }
    if (show) UI().Close(type);  // the next conversation may have begun meanwhile
    // Comes after the closing, so that what it opens is not closed along with this. It runs even
    // if another show has begun.
    if (afterClose) afterClose();
}

/// The back key does what the buttons do. For a hint it is a key like all others.
bool DialogueUI::TryConsumeUIManagerBack() {
    if (currentDialogueMode == DialoguePacket::AvgMode)
        EndEvent();
    else if (hearsBackKey)
        ReleaseILMode();
    // The key counts as used even when nothing was done, so it goes no further.
    return true;
}

bool DialogueUI::TryInvokeNormalBlockBlankClose() {
    if (!backgroundMaskExit->CanBeUsed()) return false;
    // Goes through the button, so that a tap elsewhere does just what a press on the background
    // does.
    backgroundMaskExit->Click();
    return true;
}

// ---- what can be pressed

void DialogueUI::SetButtons(bool canSkip, bool canLeave) {
    btnSkip->SetActive(canSkip);
    btnClose->SetActive(canLeave);
    // Leaving by the background is allowed exactly when the close button is there.
    backgroundMaskExit->SetInteractable(canLeave);
}

void DialogueUI::CreateEventBtns(const std::vector<Option>& list) {
    options.Fill(list, [](ButtonPlus& button, const Option& option) {
        button.Object().GetBelow<Label>(Among::All)->SetText(option.text);
        button.SetInteractable(true);
        Extensions::On(button, option.choose);
    });
    eventOptionScrollView->SetActive(!list.empty());
    // Outside stories, choices hide it, and then GoOn does nothing: the player has to choose. The
    // mode must therefore be set before this is called.
    more->SetActive(list.empty() || currentDialogueMode == DialoguePacket::AvgMode);
}

}  // namespace client
