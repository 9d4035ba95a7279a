/*
 * Runs the screen of a player card, with the card on one side and the wardrobe on the other.
 * OnShow copies the card and works out isSelf, on which the edit buttons, the greeting and the
 * handlers of server news depend. TurnTo fades from one side to the other and ends in ShowPage,
 * which puts both pages into a settled state. The guide asks PlotGuideControl for the button to
 * point at.
 */
#include "collection/screens/player_card_ui.h"

#include "collection/player_card_data.h"
#include "collection/screens/frame_choice_popup.h"
#include "collection/screens/player_card_info.h"
#include "collection/screens/player_name_pop_ui.h"
#include "collection/screens/wardrobe.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "net/mud_client_mgr.h"
#include "notices/notice_item.h"
#include "render/screen_person.h"
#include "social/guild_data.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(PlayerCardUI)

namespace {

bool IsOpen(UIType screen) {
    const auto* ui = UI().GetUI(screen);
    // The screen may not exist at all, which counts as not open.
    return ui && ui->IsDisplayed();
}

}  // namespace

void PlayerCardUI::InitOnceEvents() {
    using enum CPropShortType;
    auto& packets = CommonServices::ClientManager();
    for (const auto look : {Picture, Frame, Title})
        subscriptions.Listen<&PlayerCardUI::OnLooksChanged>(packets.CPropShort.subHandlers[look]);
    // Putting on and taking off share a handler, because it reads the whole outfit from the player
    // instead of the packet.
    subscriptions.Listen<&PlayerCardUI::OnClothesChanged>(packets.CAvatarWear);
    subscriptions.Listen<&PlayerCardUI::OnClothesChanged>(packets.CAvatarUnload);
    subscriptions.Listen<&PlayerCardUI::OnRenamed>(NotifyKey::RefreshPlayerNameInfo);

    Extensions::On(*clothObj, [this] { TurnTo(PlayerAvatar).Forget(); });
    Extensions::On(*backToCard, [this] { TurnTo(PlayerCard).Forget(); });
    Extensions::On(*info->guildNameButton, [this] { OnClickGuildName(); });
    clothNotice->RegisterNotice({{NoticeId::NoticeFashion}});
    // Brings the edit button up to date when a renaming begins or ends, as AllowChanges reads its
    // pending state.
    playerNamePopUI->renaming.changed = [this] { AllowChanges(); };
}

void PlayerCardUI::OnShow(const Arg& obj) {
    // The screen is reused, so popups left from the last card are closed before anything else.
    playerNamePopUI->Close();
    frameChoicePopup->Close();
    const auto* shownCard = obj.As<PlayerCardData>();
    if (!shownCard) return Close();
    // A copy of its own, since the card is still read after this call, by Greet and by the
    // buttons.
    card = std::make_shared<const PlayerCardData>(*shownCard);
    // Must be known before the calls below, which all adapt to it.
    isSelf = card->Guid() == Player().Guid();
    info->Show(*card, isSelf);
    AllowChanges();
    ShowPage(PlayerCard);
    loading.Track(Greet(), "figure");

    constexpr int titles = 18;
    // The exchange is reached only on one's own card, so looking at others first doesn't use up
    // the single check.
    if (isSelf && !std::exchange(hasCheckedLesson, true)) CheckTutorialLesson::DoCheck(titles);
}

/// Whose card it is waves as soon as he is there.
Task<> PlayerCardUI::Greet() {
    // Taken before the wait, so that a figure which arrives after the display has ended doesn't
    // wave.
    const auto token = DisplayToken();
    playerCardAvatar->Act("idle", true);
    co_await playerCardAvatar->Dress(isSelf ? Player().GetOwnedAvatarData() : card->look);
    if (!token.IsCancelled()) playerCardAvatar->ActOnce("wave");
}

/// On the way through boards and duels the player only looks.
void PlayerCardUI::AllowChanges() {
    const bool canChange = isSelf && !IsOpen(UIType::RankingUI) && !IsOpen(UIType::ArenaUI);
    titleEditBtn->Object().SetActive(canChange);
    playerEditorBtn->Object().SetActive(canChange);
    playerEditorBtn->SetInteractable(!playerNamePopUI->renaming.IsPending());
    // These depend on isSelf alone and stay visible even where the edit buttons are hidden.
    for (const auto& own : {clothObj, outfitsBtn}) own->Object().SetActive(isSelf);
}

// ---- what the server says meanwhile

void PlayerCardUI::OnRenamed() {
    // The subscriptions also run while another player's card is open; without the check his card
    // would get the player's own name. The next two handlers need it for the same reason.
    if (isSelf) info->ShowName(Player().Name());
}

void PlayerCardUI::OnLooksChanged() {
    if (isSelf) info->ShowLooks(Player().picture, Player().frame, Player().title);
}

void PlayerCardUI::OnClothesChanged() {
    if (isSelf) playerCardAvatar->Dress(Player().GetOwnedAvatarData()).Forget();
}

// ---- its two sides

void PlayerCardUI::ShowPage(Page page) {
    // Makes a turn that is still fading stale, so it can't switch pages afterwards.
    turns.End();
    shown = page;
    // A turn leaves the old page transparent and deaf to pointers, also when it was broken off, so
    // both pages are restored before one is chosen.
    CanvasGroupFadeTransition::SetAlpha(pages, 1);
    for (const auto& one : pages) one->SetBlocksPointers(true);
    for (const auto side : {PlayerCard, PlayerAvatar}) pages[side]->Object().SetActive(side == page);
}

/// The other side lies below, and comes to sight as this one fades away.
Task<> PlayerCardUI::TurnTo(Page next) {
    // The target becomes the shown page as soon as the turn starts, so a second tap during the
    // fade does nothing.
    if (next == shown) co_return;
    constexpr float seconds = 0.3f;
    const auto old = pages[std::exchange(shown, next)], fresh = pages[next];
    const auto run = turns.Begin();
    old->SetBlocksPointers(false);
    // Takes the lower of both places: with the old page at 1 and the new one at 3, the new one
    // moves to 1 and lies beneath.
    fresh->Object().SetIndex(std::min(old->Object().Index(), fresh->Object().Index()));
    fresh->Object().SetActive(true);
    if (next == PlayerAvatar) wardrobe->Open().Forget();
    // The fade reports false when a newer turn or ShowPage took over, and the pages are then left
    // to that one.
    if (co_await CanvasGroupFadeTransition::FadeCheckedAsync({old}, 0, seconds, [run] { return bool(run); }))
        ShowPage(next);
}

// ---- what can be pressed

void PlayerCardUI::CopyGuid() {
    Device::SetClipboard(card->Guid());
    ShowPopupText(Text("settings00003"));
}

void PlayerCardUI::ShowPlayerNamePopUI() {
    // The visible edit button stands for the permission that AllowChanges gave, so opening the
    // popup needs no second rule.
    if (playerEditorBtn->Object().IsActive() && !playerNamePopUI->renaming.IsPending()) playerNamePopUI->Open();
}

void PlayerCardUI::ShowFrameChoicePopup() {
    if (!titleEditBtn->Object().IsActive()) return;
    frameChoicePopup->Open();
}

void PlayerCardUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::PlayerCardOutfit);
}

void PlayerCardUI::OnClickGuildName() {
    Tell(&IGuildViews::ShowGuildCardWithTransition, card->guildGuid);
}

// ---- guide

Control* PlayerCardUI::PlotGuideControl(PlotGuideTargetId target) const {
    // A null control means that there is nothing to point at, as on another player's card.
    const auto ifSeen = [this](const Ref<ButtonPlus>& button) -> Control* {
        return isSelf && button->Object().IsActive() ? button.Get() : nullptr;
    };
    const bool isChoosing = frameChoicePopup->Object().IsActive();
    switch (target) {
        case PlotGuideTargetId::Cloth:
            return ifSeen(clothObj);
        case PlotGuideTargetId::PlayerCardEdit:
            // The edit button and the title toggle take turns: while the popup is open only the
            // toggle is offered, and before that only the button.
            return isChoosing ? nullptr : ifSeen(titleEditBtn);
        case PlotGuideTargetId::PlayerCardTitleToggle:
            return isSelf && isChoosing ? frameChoicePopup->TitleToggle() : nullptr;
        default:
            return nullptr;
    }
}

}  // namespace client
