#pragma once

#include <functional>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Animator;
class Image;
class Label;
class Mask;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class PetData;
class SpineMD;
class TrainingEventSpine;
enum class TrainingSpineType;
struct SlotRoundInfo;

/// The stage on which a creature is trained: its head hops along ten stones, it acts out what each day brings, and
/// fights who challenges it. Feeding and results show their creatures on stages, too, most of them without a track.
class TrainingEventStagePanel : public Component {
    DESCRIBE(TrainingEventStagePanel, Component,
             FIELDS(OPTIONAL(petImage), OPTIONAL(petImageFrame), OPTIONAL(petImageRoot), OPTIONAL(roundNodes),
                    OPTIONAL(stateAnimator), OPTIONAL(RoundCount), OPTIONAL(RoundCountText), OPTIONAL(goalIcon),
                    OPTIONAL(fableIcon), OPTIONAL(trainingEventSpine), OPTIONAL(bigEventSpine),
                    OPTIONAL(skillEventSpine), OPTIONAL(bigEventMask), OPTIONAL(effects), spineMDRoot,
                    OPTIONAL(meleeHitPoint), OPTIONAL(rangeHitPoint), OPTIONAL(buffPoint), OPTIONAL(firePoint),
                    OPTIONAL(spineMDRoot2), idlePos1, OPTIONAL(idlePos2), OPTIONAL(battlePos1), OPTIONAL(battlePos2),
                    OPTIONAL(hpbar1), OPTIONAL(hpbar2)),
             OPERATIONS(OnShowFableDetail))

 public:
    // ---- who stands there

    /// Brings the creature of that box onto the stage, and its books. The one before stays until then.
    Task<> InitUI(std::shared_ptr<const HatchData> box);
    /// Whether the last one came.
    bool IsStageModelReady() const { return isReady; }
    /// Null until it is there.
    SpineMD* Creature() const { return isReady ? spineMD.Get() : nullptr; }
    void ReleaseStageObjects();

    // ---- how far it is

    /// Moves on to the box's round and, unless it is only being opened, plays what that has brought.
    void RefreshUI(const HatchData& box, bool isFirst);
    void SetRoundState(int round, int mostRounds);
    /// Forgets where it was, and ends all that plays.
    void ResetRoundState();
    void SetProgressActive(bool isActive);

    // ---- what a round has brought

    bool IsSmallEventPlaying() const { return playing == Playing::Small; }
    bool IsBigEventPlaying() const { return playing == Playing::Big; }
    /// Ends it at once.
    void ForceCompleteEventPlayback();
    /// From now on nothing is acted out.
    void SetFastForwardEnabled(bool isFast);

    // ---- duels

    /// Brings the other creature, and both to their places.
    Task<> BattleStart(std::string opponentPetId);
    bool IsBattleStarting() const { return duel == Duel::Starting; }
    void ShowBattleHpBars();
    Task<> PlayBattle(SlotRoundInfo blow);
    Task<> PlayWinLoseSpine(bool playerWins);
    /// Both walk back, and the other one leaves. Nothing without a duel.
    Task<> BattleEnd();

 private:
    enum class Playing { Nothing, Small, Big };
    enum class Duel { None, Starting, On };

    void Created() override;
    void Destroyed() override;
    void OnShowFableDetail();

    Ref<Image> petImage, petImageFrame;
    Ref<SceneObject> petImageRoot;
    std::vector<Ref<Transform>> roundNodes;  // ten stones on two pages
    Ref<Animator> stateAnimator;             // turns the pages
    Ref<SceneObject> RoundCount;
    Ref<Label> RoundCountText;
    Ref<SceneObject> goalIcon;
    Ref<Image> fableIcon;
    Ref<TrainingEventSpine> trainingEventSpine, bigEventSpine, skillEventSpine;
    Ref<Image> bigEventMask;
    std::vector<Ref<SceneObject>> effects;
    Ref<Transform> spineMDRoot, spineMDRoot2;  // what moves on the stage: the creature, and who challenges it
    Ref<Transform> meleeHitPoint, rangeHitPoint, buffPoint, firePoint;
    Ref<Transform> idlePos1, idlePos2, battlePos1, battlePos2;
    Ref<ScrollBar> hpbar1, hpbar2;

    Ref<SpineMD> spineMD, spineMD2;
    bool isReady = false;
    Playing playing = Playing::Nothing;
    Duel duel = Duel::None;
};

}  // namespace client
