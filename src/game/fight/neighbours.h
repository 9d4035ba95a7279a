#pragma once

#include <array>
#include <functional>
#include <glm/vec3.hpp>
#include <map>
#include <string>

#include "core/neighbour.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

class Fighter;
class FightResultInfo;
class Stage;
struct CommanderSkill;
struct FightPlayerData;

// What FightController asks of the field and of the screen over it. Locations are those where the player sees someone:
// 1 to 3 his front, 4 to 6 the others', then the rows behind; 13 to 15 lie between the fronts.

/// The place where a fight happens, and the camera that shows it.
struct IFightField : Neighbour<IFightField> {
    /// Below which the fighters stand.
    virtual SceneObject& Fighters() = 0;
    virtual glm::vec3 GetPosition(int location) const = 0;
    /// To the right, as the camera sees it.
    virtual glm::vec3 Right() const = 0;

    // The camera keeps these in its picture.
    virtual void AddMember(const Fighter& fighter) = 0;
    virtual void RemoveMember(const Fighter& fighter) = 0;
    virtual void ClearMembers() = 0;
    /// Back to where it shows everything.
    virtual void ResetCameraPosition() = 0;
    /// The light of a fight.
    virtual void ActiveVolume(bool on) = 0;
};

/// Marks that appear over a fighter.
enum class FightStatusType {
    Immobile = 1,
    Immune = 2,
    Void = 3,
    Resist = 4,
    Invalid = 5,
    Miss = 6,
    Dodge = 7,
    Flinch = 8,
    Disperse = 9,
};

/// The screen over a fight. Its buttons call FightController.
struct IFightOverlay : Neighbour<IFightOverlay> {
    // ---- the fight as a whole

    /// Before anyone is there: no commands, no fighters, and the speed that the player has set. Fights that others wait
    /// for have a speed of their own.
    virtual void Begin(bool isRealTime) = 0;
    virtual void SetAuto(bool isOn) = 0;
    /// Without a limit `mostRounds` is 0.
    virtual void SetProgress(int wave, int round, int mostRounds) = 0;
    /// Weather, terrain and special rule.
    virtual void SetStageEffects(const Stage& stage) = 0;
    virtual void DisplayCenter(bool shows) = 0;
    /// Both players facing each other, the player himself first; until HideVersus. Over once they are seen.
    virtual Task<> ShowVersus(FightPlayerData own, FightPlayerData other) = 0;
    virtual void HideVersus() = 0;
    /// Null for a fight without one.
    virtual void SetBoss(const Fighter* boss) = 0;
    virtual void UpdateScore(int score) = 0;
    /// The boss is about to use its strongest skill.
    virtual void DisplayUlt(bool shows) = 0;
    /// In seconds of the wall clock; replaces one that runs.
    virtual void StartCountdown(int seconds, std::function<void()> atEnd) = 0;
    virtual void StopCountdown() = 0;
    /// The player's commands are on their way.
    virtual void MarkCountdown() = 0;
    virtual FightResultInfo& Result() = 0;

    // ---- the panel of each fighter

    /// As it stands now, and whether someone stands behind.
    virtual void ShowFighter(const Fighter& fighter, bool hasRear) = 0;
    virtual void HideFighter(int location) = 0;
    /// The one in front and the one behind have changed places.
    virtual void SwapFighters(const Fighter& front, const Fighter& rear) = 0;
    virtual void ShowNumber(int location, int value, int style, int advantage) = 0;
    virtual void ShowStatus(int location, FightStatusType status) = 0;
    // These glide to the new value.
    virtual void SetHp(int location, int value, int most) = 0;
    virtual void SetShield(int location, int value, int most) = 0;
    virtual void SetHitShield(int location, int value) = 0;
    virtual void SetDead(int location, bool isDead) = 0;
    virtual void ShowBuffer(int location, const std::string& iconKey, const std::string& textKey) = 0;
    virtual void RemoveBuffer(int location, const std::string& iconKey) = 0;
    virtual void ClearBuffers(int location) = 0;

    // ---- choosing

    /// Whom the player may command, and the button that ends his time.
    virtual void ActiveSource(int location, bool canChoose) = 0;
    virtual void DisplayBottom(bool shows) = 0;
    /// The menu around a fighter; `angle` is that of its first button.
    virtual void OpenCommands(const Fighter& fighter, float angle) = 0;
    virtual void CloseCommands(const Fighter& fighter) = 0;
    /// What it is about to do, on its panel and in its menu while that is open.
    virtual void SetCommand(const Fighter& fighter) = 0;
    /// By location how well it would work, from 0 to 2; 3 for one's own side.
    virtual void ShowTargets(const std::map<int, int>& targets) = 0;
    virtual void ConfirmTarget(int location) = 0;

    /// Null for a player without one.
    virtual void SetCommanderSkill(const CommanderSkill* skill) = 0;
    virtual void SetCommanderEnergy(int energy, bool isEnough) = 0;
    virtual void SelectCommanderSkill(bool isSelected) = 0;
    /// The commander appears and uses it.
    virtual void ShowCommanderSkill(const std::string& skinName) = 0;
};

/// The stage screen, to which a fight may lead back.
struct IStageScreen : Neighbour<IStageScreen> {
    /// Begins the battle of the stage that it shows, if the player can.
    virtual void CheckBattle() = 0;
};

/// The map below the stage screen.
struct IStageMap : Neighbour<IStageMap> {
    /// It stays as near as it is at the next close of the stage screen.
    virtual void PrepareStageUiCloseForBattleReturn() = 0;
};

}  // namespace client
