#pragma once

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/tween/ease.h"
#include "engine/ui/template_rows.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Animator;
class Image;
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

using namespace engine;

class PetData;
class SpineMD;
class TrainingEventSpine;
struct SlotRoundInfo;

/// The stage on which a creature is trained: its head hops along ten stones, it acts out what each day brings, and
/// fights who challenges it. Beside meals and results, a stage without a creature tells how long that took, which books
/// went along, and shows a photo of its last day.
class TrainingEventStagePanel : public Component {
    DESCRIBE(TrainingEventStagePanel, Component,
             FIELDS(OPTIONAL(petImage), OPTIONAL(petImageFrame), OPTIONAL(petImageRoot), OPTIONAL(roundNodes),
                    OPTIONAL(stateAnimator), OPTIONAL(RoundCount), OPTIONAL(RoundCountText), OPTIONAL(goalIcon),
                    OPTIONAL(fableIcon), OPTIONAL(trainingEventSpine), OPTIONAL(bigEventSpine),
                    OPTIONAL(skillEventSpine), OPTIONAL(bigEventMask), OPTIONAL(effects), OPTIONAL(spineMDRoot),
                    OPTIONAL(meleeHitPoint), OPTIONAL(rangeHitPoint), OPTIONAL(buffPoint), OPTIONAL(firePoint),
                    OPTIONAL(spineMDRoot2), OPTIONAL(idlePos1), OPTIONAL(idlePos2), OPTIONAL(battlePos1),
                    OPTIONAL(battlePos2), OPTIONAL(hpbar1), OPTIONAL(hpbar2), OPTIONAL(lastRound)),
             OPERATIONS(OnShowFableDetail))

 public:
    // ---- who stands there

    /// Brings the creature of that box onto the stage, and its books. The one before stays until then.
    Task<> InitUI(std::shared_ptr<const HatchData> box);
    /// Null while there is none.
    SpineMD* Creature() const { return isReady ? spineMD.Get() : nullptr; }
    void ReleaseStageObjects();

    // ---- how far it is

    /// Moves on to the box's round and, unless it is only being opened, acts out what that has brought.
    void RefreshUI(const HatchData& box, bool isFirst);
    /// Shows a photo of what the last round has brought, if that is known. The player has just seen it play.
    void ShowLastRound(const HatchData& box);
    void SetRoundState(int round, int mostRounds);
    /// Forgets where it was, and ends all that plays.
    void ResetRoundState();

    // ---- what a round has brought

    bool IsSmallEventPlaying() const { return playing == Playing::Small; }
    bool IsBigEventPlaying() const { return playing == Playing::Big; }
    bool IsAnyEventPlaying() const { return playing != Playing::Nothing; }
    /// Ends when the creature shows how a small event went, or is kept from it; at once for all others.
    Task<> Outcome();
    /// Since the last one began, at any time scale.
    double SecondsOfEvent() const;
    /// Ends it at once.
    void ForceCompleteEventPlayback();
    /// From now on nothing is acted out.
    void SetFastForwardEnabled(bool isFast);

    // ---- duels

    /// Brings the challenger, and both to their places.
    Task<> BattleStart(std::string opponentPetId);
    bool IsBattleStarting() const { return duel == Duel::Starting; }
    void ShowBattleHpBars();
    Task<> PlayBattle(SlotRoundInfo blow);
    Task<> PlayWinLoseSpine(bool playerWins);
    /// Both walk back, and the challenger leaves.
    Task<> BattleEnd();

 private:
    enum class Playing { Nothing, Small, Big };
    enum class Duel { None, Starting, On };
    enum Trained { HP, ATK, DEF, MATK, MDEF, SPD };  // by small events
    enum Effect {
        ATK_F_Debuff,
        ATK_F_Explode,
        ATK_S_Hit,
        ATK_S_Upbuff,
        HP_F,
        HP_S,
        MATK_F_Attack,
        MATK_F_Debuff,
        MATK_F_Explode,
        MATK_S_Attack,
        MATK_S_Hit,
        MATK_S_Upbuff,
    };

    void Created() override;
    void Destroyed() override { ForceCompleteEventPlayback(); }

    Task<bool> ShowCreature(Ref<Transform> root, Ref<SpineMD> TrainingEventStagePanel::*place,
                            std::shared_ptr<const PetData> kind);
    void ShowFables(const std::vector<std::string>& uids);
    void OnShowFableDetail();
    Task<> MoveAlongTrack(int round, int mostRounds);

    void ApplyRoundResult(const TrainingRoundResult& round);
    Task<> PlaySmallEvent(AttrChange change);
    Task<> Strike(Generation::Run run, bool succeeds);
    Task<> Cast(Generation::Run run, bool succeeds);
    Task<> React(bool succeeds);
    Task<> PlayBigEvent(TrainingRoundResult round);
    Task<> PlayBigEventSpine(const TrainingRoundResult& round);
    Generation::Run BeginEvent(Playing kind);
    /// Back to how the stage is between events.
    void EndEvent();

    SceneObject* ShowEffect(Effect effect, const Ref<Transform>& at);
    void StandStill();
    Task<> Walk(Ref<Transform> root, Ref<Transform> to, float seconds, Ease ease);
    Task<> WalkBoth(Ref<Transform> to1, Ref<Transform> to2);
    void CancelDuel();

    Ref<Image> petImage, petImageFrame;
    Ref<SceneObject> petImageRoot;
    std::vector<Ref<Transform>> roundNodes;  // ten stones on two pages
    Ref<Animator> stateAnimator;             // turns the pages
    Ref<SceneObject> RoundCount;
    Ref<Label> RoundCountText;
    Ref<SceneObject> goalIcon;
    Ref<Image> fableIcon;
    Ref<TrainingEventSpine> trainingEventSpine, bigEventSpine, skillEventSpine;
    Ref<Image> bigEventMask;                   // darkens the stage
    std::vector<Ref<SceneObject>> effects;     // by Effect
    Ref<Transform> spineMDRoot, spineMDRoot2;  // what moves: the creature, and who challenges it
    Ref<Transform> meleeHitPoint, rangeHitPoint, buffPoint, firePoint;
    Ref<Transform> idlePos1, idlePos2, battlePos1, battlePos2;
    Ref<ScrollBar> hpbar1, hpbar2;
    Ref<SceneObject> lastRound;  // the photo of it

    TemplateRows<Image> fables{fableIcon};
    Ref<SpineMD> spineMD, spineMD2;
    bool isReady = false, isLoading = false, isFast = false;
    int shownRound = -1;
    Playing playing = Playing::Nothing;
    bool hasReacted = false;
    double eventBegan = 0;
    bool hasOwnMusic = false;  // the big event that plays
    Duel duel = Duel::None;
    std::vector<Ref<SceneObject>> shownEffects;
    Generation loads{this}, steps{this}, events{this}, duels{this};
};

}  // namespace client
