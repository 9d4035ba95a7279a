/*
 * Passes the player's taps in a fight to FightController and draws what that controller reports
 * back. InitOnceEvents wires the taps, and Begin puts the screen into its starting state for a
 * fight. Cards are found by a fighter's location on screen, while questions to the controller go
 * by data->location. The pointer commanded ties the choosing methods together: it decides whether
 * DisplayBottom wipes the chosen commands and whether SetCommand also updates the open menu.
 * Update runs the countdown, and LateUpdate moves the cards after the fighters.
 */
#include "game/fight/screens/fight_ui.h"

#include <algorithm>
#include <cmath>

#include "core/control_bindings.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "game/fight/fight_controller.h"
#include "ui/framework/neighbours.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(SkillCountIcon)
REGISTER(FightUI)

void FightUI::InitOnceEvents() {
    auto& fight = FightController::Get();
    Extensions::On(*quitButton, [&] { fight.CheckQuit(); });
    Extensions::On(*autoToggle, [&](bool isOn) { fight.ChangeAuto(isOn); });
    Extensions::On(*bufferInfoButton, [this] { fighterBufferInfo->Show(0); });
    // These three handlers read the stored effect at the moment of the tap, so they show whatever
    // SetStageEffects kept last.
    Extensions::On(*weatherButton, [this] { stageEffectInfo->Show(weather); });
    Extensions::On(*terrainButton, [this] { stageEffectInfo->Show(terrain); });
    Extensions::On(*specialButton, [this] { stageEffectInfo->Show(special); });

    // Icon 0 sends command 1 and icon 1 sends command 2, the same numbers that key
    // Fighter::skills. The slot is copied into the handler because i moves on with the loop.
    for (size_t i = 0; i < skillCountIcons.size(); ++i)
        Extensions::On(*skillCountIcons[i]->button, [&, slot = int(i) + 1] { fight.SetCommand(slot); });
    Extensions::On(*swapSkillCountIcon->button, [&] { fight.SetCommand(FightController::swapCommand); });
    Extensions::On(*commanderSkillCountIcon->button, [&] { fight.SwitchCommanderCommand(); });
    // The handlers hold the card itself, not its index, so they still reach the right fighter
    // after SwapFighters has reordered the list. They rely on SetUp switching off a card that has
    // no fighter.
    for (const Ref<FighterInfo> info : fighterInfos) {
        // A tap goes out with data->location, which the controller works with; the long press uses
        // location, the place as the player sees it, which FighterBufferInfo::Show expects.
        const auto tap = [&, info] { fight.CheckAction(info->GetFighter()->data->location); };
        const auto hold = [this, info] { fighterBufferInfo->Show(info->GetFighter()->location); };
        Extensions::On(*info->frontButton, tap, ButtonClickSoundType::Common, {.longPress = hold, .holdTime = 0.5f});
    }
}

void FightUI::OnShow(const Arg&) {
    // The screen has no content of its own without a running fight, so it closes at once.
    if (!IFight::IsOn()) Close();
}

/// What lies over the fight closes first.
bool FightUI::TryConsumeUIManagerBack() {
    FightController::Get().GoBack();
    return true;
}

void FightUI::LateUpdate() {
    const auto* camera = Camera::Main();
    const auto* field = IFightField::Current();
    if (!camera || !field) return;
    for (size_t i = 0; i < fighterInfos.size(); ++i) fighterInfos[i]->Follow(*camera, field->GetPosition(int(i) + 1));
}

// ---- the fight as a whole

void FightUI::Begin(bool isRealTime) {
    // Real-time fights run at a fixed speed with the button locked. SetSpeed does not save, so the
    // player's own setting survives such a fight.
    constexpr int speedOfDuels = 2;
    SetSpeed(isRealTime ? speedOfDuels : PlayerSetting::Fight::Speed());
    speedButton->SetInteractable(!isRealTime);
    SetAuto(FightController::Get().IsAutoPlay());

    for (const auto& info : fighterInfos) info->SetUp(nullptr, false);
    for (const Component* panel :
         std::initializer_list<Component*>{fighterBufferInfo.Get(), stageEffectInfo.Get(), fightResultInfo.Get()})
        panel->Object().SetActive(false);
    HideVersus();
    for (const auto& part : {center, skills, bossGroup, ultimateGroup}) part->SetActive(false);
    cutIn->Object().Parent()->SetActive(false);
    // Must be null before the calls below, because DisplayBottom(false) wipes the command icons on
    // the cards only then. HideCommands(true) also brings up the bottom buttons, which the last
    // call takes away again.
    commanded = nullptr;
    HideTargets();
    StopCountdown();
    HideCommands(true);
    DisplayBottom(false);
}

void FightUI::SetProgress(int wave, int round, int mostRounds) {
    // Keeps the total from falling below the current wave: wave 4 with a stored total of 3 shows 4
    // of 4.
    const int waves = std::max(wave, Player().fightData->totalWave);
    waveText->SetText(ToText(waves));
    nowWaveText->SetText(ToText(wave));
    centerText->SetText(waves > 1 ? Text("fight_wave") + " " + ToText(wave) : Text("fight_go"));
    nowRoundText->SetText(ToText(round));
    // Zero means no limit and shows the infinity sign; a negative limit is logged and the old text
    // stays.
    if (mostRounds < 0)
        Log::Error("Max round value ({}) is wrong.", mostRounds);
    else
        maxRoundText->SetText(mostRounds ? ToText(mostRounds) : "∞");
}

void FightUI::SetStageEffects(const Stage& stage) {
    // Stores the effect first, since the button's handler reads the stored copy; an empty effect
    // only hides its button.
    const auto show = [](StageEffectData& known, const StageEffectData& now, Image& icon, ButtonPlus& button) {
        known = now;
        button.Object().SetActive(bool(now));
        if (now) icon.Show(now.IconKey());
    };
    show(weather, stage.weather, *weatherImage, *weatherButton);
    show(terrain, stage.terrain, *terrainImage, *terrainButton);
    show(special, stage.special, *specialImage, *specialButton);
}

Task<> FightUI::ShowVersus(FightPlayerData own, FightPlayerData other) {
    return fightVersusInfo->Show({std::move(own), std::move(other)});
}

void FightUI::SetBoss(const Fighter* boss) {
    bossGroup->SetActive(boss);
    DisplayUlt(false);
    if (!boss) return;
    const auto name = Text(boss->name);
    // Elements count from 1 and colours from 0. The clamp keeps the index inside the list: with
    // four colours, element 0 takes the first and element 6 the last.
    const auto element = std::clamp(size_t(boss->data->Element()), size_t(1), bossTypeColor.size());
    bossNameText->SetText(name);
    bossNameText->SetColor(bossTypeColor[element - 1]);
    bossIcon->SetColor(bossTypeColor[element - 1]);
    ultText->SetText(Text(boss->data->ultSkillId + "_mob_skill", name));
    UpdateScore(0);
}

// ---- the countdown, which the speed of the fight does not change

void FightUI::StartCountdown(int seconds, std::function<void()> atEnd) {
    // Needs a positive number of seconds, since Update takes a timer at zero as stopped and
    // ShowCountdown divides by the full length.
    countdownTime = countdownTimer = float(seconds);
    atCountdownEnd = std::move(atEnd);
    countdownImage->SetColor(countdownColor[0]);
    countdown->SetActive(true);
    ShowCountdown();
}

void FightUI::StopCountdown() {
    countdownTimer = 0;
    atCountdownEnd = nullptr;
    countdown->SetActive(false);
}

// Shows the time left in whole seconds here and on the result panel, and as a share of the full
// length on the ring: 7.6 of 10 seconds gives "8" and 0.76.
void FightUI::ShowCountdown() {
    const auto text = ToText(int(std::nearbyint(countdownTimer)));
    for (const auto& label : {countdownText, fightResultInfo->countdownText}) label->SetText(text);
    countdownImage->SetFillAmount(countdownTimer / countdownTime);
}

void FightUI::Update() {
    if (countdownTimer <= 0) return;
    countdownTimer -= Clock::UnscaledDelta();
    if (countdownTimer > 0) return ShowCountdown();
    // Taken out before StopCountdown clears it, and called last so that a new countdown started
    // from inside it is not wiped.
    const auto atEnd = std::move(atCountdownEnd);
    StopCountdown();
    if (atEnd) atEnd();
}

// ---- each fighter

void FightUI::ShowFighter(const Fighter& fighter, bool hasRear) {
    InfoAt(fighter.location).SetUp(fighter.shared_from_this(), hasRear);
}

// Trades the two cards between their slots, so each keeps its fighter, icons and bars. Both cards
// must hold a fighter, as ChangeRow reads it. The front one counts as having somebody behind only
// while the rear one lives.
void FightUI::SwapFighters(const Fighter& front, const Fighter& rear) {
    std::swap(fighterInfos.at(size_t(front.location - 1)), fighterInfos.at(size_t(rear.location - 1)));
    InfoAt(front.location).ChangeRow(!rear.IsDead());
    InfoAt(rear.location).ChangeRow(false);
}

// ---- choosing

void FightUI::DisplayBottom(bool shows) {
    fightButton->Object().SetActive(shows);
    commanderSkillCountIcon->Object().SetActive(shows && hasCommanderSkill);
    // While a fighter's commands are open the bottom buttons go away too, but the commands already
    // chosen must stay visible on the cards.
    if (!shows && !commanded)
        for (const auto& info : fighterInfos) info->HideCommand();
}

// The description and the bottom buttons take turns: hiding the commands shows the buttons, and
// the other way round.
void FightUI::HideCommands(bool hides) {
    animator->SetBool("Close", hides);
    DisplayBottom(hides);
}

void FightUI::OpenCommands(const Fighter& fighter, float angle) {
    constexpr glm::vec3 belly{0, 60, 0};
    constexpr float lowest = -124;  // where the button below it still fits on the screen
    // Set before HideCommands(false) below, which would otherwise wipe the chosen commands from
    // the cards.
    commanded = &fighter;
    auto& own = InfoAt(fighter.location);
    skills->SetActive(true);
    auto& menu = skillMenu->Rect();
    // Placed at the fighter first and then corrected in anchored coordinates: a y of -150 is
    // lifted to -124, while -90 stays.
    menu.SetPosition(own.GetTransform().PointToWorld(belly));
    menu.SetAnchoredPosition({menu.AnchoredPosition().x, std::max(menu.AnchoredPosition().y, lowest)});
    skillMenu->OpenSkillMenu(angle);
    for (const auto& info : fighterInfos) info->ConfirmSource(info.Get() == &own);

    for (size_t i = 0; i < skillCountIcons.size(); ++i) {
        const auto& button = *skillCountIcons[i];
        const auto skill = fighter.skills.find(int(i) + 1);
        const bool isThere = skill != fighter.skills.end();
        button.bgImage->SetActive(isThere);
        // A fighter without this skill gets no icon, and skillLooks is read only for skills it
        // has.
        if (!isThere) continue;
        button.iconImage->SetSprite(fighter.skillLooks.at(i).icon);
        button.countText->SetText(ToText(skill->second.remainingCount));
        button.button->SetInteractable(skill->second.remainingCount > 0);
    }
    // Swapping needs somebody behind who is not dead. When the controller finds nobody there, the
    // card's own HasRear decides alone.
    const auto behind = FightController::Get().GetFighter(Fighter::OtherRow(fighter.data->location));
    swapSkillCountIcon->button->SetInteractable(own.HasRear() && !(behind && behind->IsDead()));
    HideCommands(false);
}

void FightUI::CloseCommands(const Fighter&) {
    commanded = nullptr;
    skillMenu->CloseSkillMenu();
    HideTargets();
    for (const auto& info : fighterInfos) info->ReleaseSource();
    HideCommands(true);
}

void FightUI::SetCommand(const Fighter& fighter) {
    const bool isSwap = fighter.command == FightController::swapCommand;
    const auto* skill = fighter.CurrentSkill();
    auto& info = InfoAt(fighter.location);
    if (isSwap) info.SetSwap();
    if (skill) info.SetCommand(skill->data.Id());
    // The card above is marked for whichever fighter chose; the menu's highlights and the
    // description belong only to the one whose commands are open.
    if (&fighter != commanded) return;

    for (size_t i = 0; i < skillCountIcons.size(); ++i)
        skillCountIcons[i]->select->SetActive(fighter.command == int(i) + 1);
    swapSkillCountIcon->select->SetActive(isSwap);
    if (isSwap) {
        skillInfo->Set("battle_ui_013", "switch_position");
        skillInfo->icon->Show(SkillData::SwapIconKey);
    }
    if (skill) skillInfo->Set(skill->data);
}

// The map goes from location to the value that picks the ring in FighterInfo::ShowTarget.
// Locations are remembered so that HideTargets clears just these.
void FightUI::ShowTargets(const std::map<int, int>& offered) {
    HideTargets();
    for (const auto& [location, value] : offered) {
        InfoAt(location).ShowTarget(value);
        targets.push_back(location);
    }
}

void FightUI::ConfirmTarget(int location) {
    // Comes first, because hiding the same card afterwards would also remove the confirmation,
    // which ends by its own timer.
    HideTargets();
    InfoAt(location).ConfirmTarget();
}

void FightUI::HideTargets() {
    for (const int location : std::exchange(targets, {})) InfoAt(location).HideTarget();
}

// ---- the commander

void FightUI::SetCommanderSkill(const CommanderSkill* skill) {
    // Only remembered here; the icon itself appears or goes with the next DisplayBottom.
    hasCommanderSkill = skill;
    if (skill) commanderSkillCountIcon->iconImage->Show(skill->data.IconKey());
    SetCommanderEnergy(0, false);
    SelectCommanderSkill(false);
}

void FightUI::SetCommanderEnergy(int energy, bool isEnough) {
    constexpr float full = 100, ringBegins = 0.07f, ringLength = 0.87f;
    commanderSkillCountIcon->countText->SetText(ToText(energy));
    commanderSkillCountIcon->button->SetInteractable(isEnough);
    // The visible part of the ring begins at 0.07 and spans 0.87, so energy 0 fills 0.07, 50 fills
    // 0.505 and 100 fills 0.94.
    commanderEnergyImage->SetFillAmount(float(energy) / full * ringLength + ringBegins);
}

void FightUI::ShowCommanderSkill(const std::string& skinName) {
    // The handler keeps its own reference to the layer, to switch it off when the animation
    // completes.
    const Ref<SceneObject> layer = cutIn->Object().Parent();
    layer->SetActive(true);
    cutIn->Pose()->SetSkin(cutIn->Data()->Skin(skinName));
    if (const auto play = cutIn->Tracks()->Set(0, "animation", false))
        play->completed.Add([layer] { layer->SetActive(false); });
}

// ---- buttons

void FightUI::Fight() {
    FightController::Get().Fight();
}

void FightUI::Help() {
    EWebViewerUI::Emit(WebUrlType::FightUIHelp);
}

void FightUI::SetSpeed(int newSpeed) {
    // There is one sprite per speed, so their number is also the top speed.
    speed = std::clamp(newSpeed, 1, int(speedSprites.size()));
    speedImage->SetSprite(speedSprites[size_t(speed - 1)]);
    Clock::SetScale(float(speed));
}

void FightUI::ChangeSpeed() {
    // With three sprites the speed goes 1, 2, 3 and back to 1, since 3 % 3 + 1 is 1. Saving
    // happens here and not in SetSpeed, so only the player's own choice is kept.
    SetSpeed(speed % int(speedSprites.size()) + 1);
    PlayerSetting::Fight::Speed.Set(speed);
    Log::Info("Change Speed to x{}", speed);
}

}  // namespace client
