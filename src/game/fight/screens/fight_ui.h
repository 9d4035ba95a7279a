/*
 * Declares the fight screen as a UIBase that also implements IFightOverlay. The overrides are
 * private, so the fight reaches them through the interface. Locations count from 1 and are turned
 * into a card by InfoAt, which most calls about a single fighter simply forward to. The state kept
 * here is small: copies of the stage effects, the countdown, the speed, and whose commands and
 * which targets are on show.
 */
#pragma once

#include "engine/anim/skeleton.h"
#include "engine/render/camera_rig.h"
#include "engine/ui/label.h"
#include "game/fight/screens/fight_result_info.h"
#include "game/fight/screens/fight_versus_info.h"
#include "game/fight/screens/fighter_buffer_info.h"
#include "game/fight/screens/fighter_info.h"
#include "game/fight/screens/skill_count_icon.h"
#include "game/fight/skill_option_controller.h"
#include "game/stages/screens/stage_effect_info.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace client {

/// The screen over a fight: what stands over each fighter, the player's commands, and all that is said about the fight
/// as a whole. It decides nothing: FightController tells it what to show and hears of each tap.
class FightUI : public UIBase, public IFightOverlay {
    // The counts given here are what the code builds on: twelve cards for locations 1 to 12, two
    // skill icons for commands 1 and 2, three sprites for speeds 1 to 3, and two countdown
    // colours.
    DESCRIBE(FightUI, UIBase,
             FIELDS(COUNT(countdownColor, 2), center, centerText, animator, waveText, nowWaveText, nowRoundText,
                    maxRoundText, countdown, countdownImage, countdownText, weatherImage, terrainImage, specialImage,
                    quitButton, weatherButton, terrainButton, specialButton, autoToggle, speedButton, speedImage,
                    COUNT(speedSprites, 3), bufferInfoButton, skills, COUNT(skillCountIcons, 2),
                    commanderSkillCountIcon, swapSkillCountIcon, skillMenu, skillInfo, commanderEnergyImage, cutIn,
                    COUNT(fighterInfos, 12), stageEffectInfo, fighterBufferInfo, fightResultInfo, fightVersusInfo,
                    bossGroup, bossNameText, scoreText, bossIcon, COUNT(bossTypeColor, 4), ultimateGroup, ultText,
                    fightButton),
             OPERATIONS(ChangeSpeed, Help, Fight))

 public:
    static constexpr int lateOrder = VirtualCamera::lateOrder + 1;  ///< fighters are followed as they are pictured

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    bool TryConsumeUIManagerBack() override;
    // Only the countdown lives here; it stands still while countdownTimer is not above zero.
    void Update() override;
    void LateUpdate() override;

    // ---- the fight as a whole
    void Begin(bool isRealTime) override;
    // Set silently, so that showing the controller's state does not come back to it as a tap
    // through ChangeAuto.
    void SetAuto(bool isOn) override { autoToggle->SetOnSilently(isOn); }
    void SetProgress(int wave, int round, int mostRounds) override;
    void SetStageEffects(const Stage& stage) override;
    void DisplayCenter(bool shows) override { center->SetActive(shows); }
    Task<> ShowVersus(FightPlayerData own, FightPlayerData other) override;
    void HideVersus() override { fightVersusInfo->Hide(); }
    void SetBoss(const Fighter* boss) override;
    void UpdateScore(int score) override { scoreText->SetText(Text("BP_01", score)); }
    void DisplayUlt(bool shows) override { ultimateGroup->SetActive(shows); }
    void StartCountdown(int seconds, std::function<void()> atEnd) override;
    void StopCountdown() override;
    void ShowCountdown();
    // The second colour stays until StartCountdown sets the first one again.
    void MarkCountdown() override { countdownImage->SetColor(countdownColor[1]); }
    FightResultInfo& Result() override { return *fightResultInfo; }

    // ---- each fighter
    void ShowFighter(const Fighter& fighter, bool hasRear) override;
    // A null fighter makes the card drop its buff icons and target marks and switch itself off.
    void HideFighter(int location) override { InfoAt(location).SetUp(nullptr, false); }
    void SwapFighters(const Fighter& front, const Fighter& rear) override;
    void ShowNumber(int location, int value, int style, int advantage) override {
        InfoAt(location).ShowNumber(value, style, advantage);
    }
    void ShowStatus(int location, FightStatusType status) override { InfoAt(location).ShowStatus(status); }
    // Changes during the fight glide to the new value, whereas FighterInfo::SetUp sets the bars at
    // once.
    void SetHp(int location, int value, int most) override { InfoAt(location).SetHp(value, most, true); }
    void SetShield(int location, int value, int most) override {
        // Without a maximum there is no shield to measure against, so the call is dropped and the
        // bar stays as it is.
        if (most > 0) InfoAt(location).SetShield(value, most, true);
    }
    void SetHitShield(int location, int value) override { InfoAt(location).SetHitShield(value); }
    void SetDead(int location, bool isDead) override { InfoAt(location).SetDead(isDead); }
    void ShowBuffer(int location, const std::string& iconKey, const std::string& textKey) override {
        InfoAt(location).ShowBuffer(iconKey, textKey);
    }
    void RemoveBuffer(int location, const std::string& iconKey) override { InfoAt(location).RemoveBuffer(iconKey); }
    void ClearBuffers(int location) override { InfoAt(location).ClearBuffers(); }
    // Location 1 is index 0. Location 0 wraps round to a huge index, so at() throws for it just as
    // it does for 13.
    FighterInfo& InfoAt(int location) const { return *fighterInfos.at(size_t(location - 1)); }

    // ---- choosing
    void ActiveSource(int location, bool canChoose) override { InfoAt(location).ActiveSource(canChoose); }
    void DisplayBottom(bool shows) override;
    void OpenCommands(const Fighter& fighter, float angle) override;
    void CloseCommands(const Fighter& fighter) override;
    // Moves the description and the bottom buttons together; true closes the description and shows
    // the buttons.
    void HideCommands(bool hides);
    void SetCommand(const Fighter& fighter) override;
    void ShowTargets(const std::map<int, int>& targets) override;
    void ConfirmTarget(int location) override;
    // Clears only the locations listed in targets, then leaves that list empty, so calling it
    // twice does no harm.
    void HideTargets();
    void SetCommanderSkill(const CommanderSkill* skill) override;
    void SetCommanderEnergy(int energy, bool isEnough) override;
    void SelectCommanderSkill(bool isSelected) override { commanderSkillCountIcon->select->SetActive(isSelected); }
    void ShowCommanderSkill(const std::string& skinName) override;

    // ---- buttons
    void Fight();
    void Help();
    void ChangeSpeed();
    // Limits the value, then sets the sprite and the clock's scale, but saves nothing; ChangeSpeed
    // does the saving.
    void SetSpeed(int newSpeed);

    // Begin switches all of these off except countdown, which it leaves to StopCountdown.
    Ref<SceneObject> center, countdown, skills, bossGroup, ultimateGroup;
    Ref<Animator> animator;  ///< of the description that rises with the commands
    Ref<Label> centerText, waveText, nowWaveText, nowRoundText, maxRoundText, countdownText, bossNameText, scoreText,
        ultText;
    Ref<Image> countdownImage, weatherImage, terrainImage, specialImage, speedImage, commanderEnergyImage, bossIcon;
    Ref<ButtonPlus> quitButton, weatherButton, terrainButton, specialButton, speedButton, bufferInfoButton, fightButton;
    Ref<Toggle> autoToggle;
    // Index is speed minus one, and the size is the highest speed.
    std::vector<std::shared_ptr<const Sprite>> speedSprites;
    std::vector<Color> countdownColor;  ///< while the player chooses, and once his commands are on their way
    std::vector<Color> bossTypeColor;   ///< by element
    // Index i stands for command i + 1.
    std::vector<Ref<SkillCountIcon>> skillCountIcons;
    Ref<SkillCountIcon> commanderSkillCountIcon, swapSkillCountIcon;
    Ref<SkillOptionController> skillMenu;
    Ref<SkillInfo> skillInfo;
    // Index is location minus one. SwapFighters reorders the list, so no index may be kept across
    // a swap.
    std::vector<Ref<FighterInfo>> fighterInfos;  ///< by where the player sees them
    // Its parent is the layer that gets switched on and off, not the graphic itself.
    Ref<SkeletonGraphic> cutIn;                  ///< of a commander's skill, on a layer of its own
    Ref<StageEffectInfo> stageEffectInfo;
    Ref<FighterBufferInfo> fighterBufferInfo;
    Ref<FightResultInfo> fightResultInfo;
    Ref<FightVersusInfo> fightVersusInfo;

    // Copies of what was last reported, read by the button handlers when tapped.
    StageEffectData weather, terrain, special;
    // The full length and what is left of it; the second above zero means that the countdown runs.
    float countdownTime = 0, countdownTimer = 0;
    // Runs once when time is up, and is dropped unused by StopCountdown.
    std::function<void()> atCountdownEnd;
    int speed = 1;
    // Not owned, and compared by address in SetCommand. CloseCommands and Begin set it back to
    // null.
    const Fighter* commanded = nullptr;  // whose commands are open
    std::vector<int> targets;            // that are marked for it
    // Decides in DisplayBottom whether the commander's icon comes up with the fight button.
    bool hasCommanderSkill = false;
};

}  // namespace client
