/*
 * Decides frame by frame how much of the walking screen is seen, and offers a button for whoever
 * is near. Update first looks for the touch that ends hiding, then RefreshDisplay turns isHidden,
 * walking and the emote panel into transparency, input and the blocker. The blocker also holds
 * back the keyboard, through IsBlockingGameKeyboardInput. The button for the nearest one follows a
 * notification and is set once more on enabling, and the gathering bar runs on state shared
 * through Const.
 */
#include "world/hub/main_ui_3d.h"

#include <algorithm>

#include "app/config.h"
#include "app/const.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/device/input.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "notices/notice_item.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/actors/character_info_manager.h"
#include "world/actors/neighbours.h"
#include "world/hub/action_ui.h"
#include "world/hub/hub_features.h"
#include "world/maps/mini_radar_ui.h"
#include "world/maps/neighbours.h"

namespace client {

REGISTER(MainUI3D)

void MainUI3D::InitOnceComponents() {
    MainUI::InitOnceComponents();
    actionUI->Init();
    using enum NoticeId;
    actionNotice->RegisterNotice({{NoticeNewAction}});
    miniMapNotice->RegisterNotice({{NoticeMiniMap},
                                   {NoticeResourceMap},
                                   {NoticeBeastMaster},
                                   {NoticeMiniMapShuraba},
                                   {NoticeMiniMapArena},
                                   {NoticeMiniMapWorldBoss1},
                                   {NoticeMiniMapWorldBoss2}});
}

void MainUI3D::InitOnceEvents() {
    MainUI::InitOnceEvents();
    meetings.Listen<&MainUI3D::ShowSceneNPCButton>(NotifyKey::ShowSceneNPCButton);
}

void MainUI3D::Enabled() {
    MainUI::Enabled();
    // Sets the button from what the player stands near now, without waiting for the next
    // notification.
    ShowSceneNPCButton();
    UI().Preload(UIType::MiniMapUI).Forget();
}

void MainUI3D::RefreshMainTopBar() {
    MainUI::RefreshMainTopBar();
    if (!IFight::IsOn()) miniRadar->RefreshAreaDisplay();
    actionBtn->SetActive(CommonServices::curSceneName() != Config::SceneName::MidAutumnFestival);
}

// ---- emotes

void MainUI3D::ShowAction() {
    actionUI->IsActive() ? actionUI->CloseSelf() : actionUI->Open();
}

bool MainUI3D::TryHandleActionEscape() {
    const bool isOpen = actionUI->IsActive();
    if (isOpen) actionUI->CloseSelf();
    return isOpen;
}

// ---- what shows of it

bool MainUI3D::IsBlockingGameKeyboardInput() const {
    return actionUIMoveBlocker->IsSwitchedOn() || MainUI::IsBlockingGameKeyboardInput();
}

void MainUI3D::Update() {
    MainUI::Update();
    // Comes before RefreshDisplay, so that the display is back in the very frame of the release.
    ShowAgainWhenTouched();
    RefreshDisplay();
    ShowGathering();
}

void MainUI3D::RefreshDisplay() {
    // IsWalking stands before the setting because it records the place at each call; so it keeps
    // up even with fading turned off. While hidden it is not asked.
    const bool isFaded = !isHidden && IsWalking() && PlayerSetting::Display::HideUIWhenMoving();
    displayUi->SetAlpha(isHidden || isFaded ? 0 : 1);
    displayUi->SetInteractable(!isHidden && !isFaded);
    // Faded, the display lets taps through to what lies behind; hidden, it goes on blocking them.
    displayUi->SetBlocksPointers(!isFaded);
    if (auto* plates = CharacterInfoManager::Instance())
        plates->KeepClearOf(isHidden || isFaded ? std::vector<Ref<RectTransform>>() : panels);
    hideBtn->SetActive(!isHidden);
    showSign->SetActive(isHidden);
    // The last condition keeps the blocker up for the frames just after hiding ends.
    actionUIMoveBlocker->SetActive(isHidden || actionUI->IsActive() || Clock::Frame() <= blockedUntil);
}

/// A tap, or a key that moves the player, counts once it is released; he does not walk for it.
void MainUI3D::ShowAgainWhenTouched() {
    constexpr std::array keys{Key::W, Key::A, Key::S, Key::D, Key::F};
    const auto isDown = [](Key key) { return Input::IsDown(key); };
    const auto wasPressed = [](Key key) { return Input::WasPressed(key); };
    if (!isHidden) return void(wasTouched = false);
    // Remembered across frames, since the press and its release mostly fall into different ones.
    wasTouched = wasTouched || Input::WasPressed(leftMouse) || std::ranges::any_of(keys, wasPressed);
    if (!wasTouched || Input::IsDown(leftMouse) || std::ranges::any_of(keys, isDown)) return;
    isHidden = false;
    // Released in frame 106, this gives 107: the blocker stays through 106 and 107 and goes in
    // 108, so the same touch does not reach the game.
    blockedUntil = Clock::Frame() + 1;
}

/// Also for a moment after he stopped.
bool MainUI3D::IsWalking() {
    constexpr float least = 0.01f;
    constexpr double pause = 0.1;
    const auto* people = ICharacterCtrl::Current();
    const auto place = people ? people->GetMePlayerPos() : std::nullopt;
    // The place is replaced even when there is none, so after a gap the first one found is not
    // compared with an old one.
    const auto last = std::exchange(lastPlace, place);
    // Measured across the ground from call to call; a change of height alone is not walking.
    if (place && last && std::hypot(place->x - last->x, place->z - last->z) > least) walkedAt = Clock::Time();
    // After a last step at 10.0 he counts as walking until 10.1, which keeps the display from
    // flickering between steps. Below zero means he has not walked yet.
    return place && walkedAt >= 0 && Clock::Time() < walkedAt + pause;
}

void MainUI3D::HandleKeys() {
    MainUI::HandleKeys();
    if (Input::WasPressed(Key::F) && nearNpcBtn->Object().IsActive()) nearNpcBtn->Click();
    if (Input::WasPressed(Key::M)) Features().ShowMiniMap();
}

// ---- whom the player meets

void MainUI3D::ShowSceneNPCButton() {
    using Finger = PlayerSetting::NpcButton::Type;
    auto& hint = PlayerSetting::NpcButton::hideFinger;
    const auto& near = Player().sceneNpcButton;
    // The first one ever is pointed at, until the player leaves him.
    if (near.empty() && hint() == int(Finger::Show)) hint.Set(int(Finger::Hide));
    fingerRoot->SetActive(hint() != int(Finger::Hide));

    // Only the first entry gets the button. It needs a table row, a type other than None and a
    // valid icon.
    const auto* row = near.empty() ? nullptr : Find<npc_data>(near[0].npcID);
    const bool hasButton = row && near[0].npcType != NpcType::None && IsValid(row->npc_icon_id);
    nearNpcBtn->Object().SetActive(hasButton);
    if (!hasButton) return;
    // The entry is copied, as the player's list may have changed by the time of the click.
    Extensions::On(*nearNpcBtn, [this, who = near[0]] {
        nearNpcBtn->Object().SetActive(false);
        auto* meetings = IMeetings::Current();
        // The button returns only if the meeting was refused; with no one to handle meetings it
        // stays away.
        if (meetings && !meetings->Meet(who)) nearNpcBtn->Object().SetActive(true);
    });
}

void MainUI3D::ShowGathering() {
    constexpr float seconds = 2;  // for a whole bar
    auto& world = Const::Get();
    gathering->Object().SetActive(world.isCollection);
    if (!world.isCollection) return void(world.collectionCDTime = 0);
    // Counts in parts of a bar: 0.5 seconds add 0.25. Past 1 it starts from zero and drops the
    // excess, so 1.1 becomes 0, not 0.1.
    world.collectionCDTime += Clock::Delta() / seconds;
    if (world.collectionCDTime > 1) world.collectionCDTime = 0;
    gathering->SetSize(world.collectionCDTime);
}

}  // namespace client
