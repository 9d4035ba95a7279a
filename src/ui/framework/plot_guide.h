#pragma once

#include "core/neighbour.h"
#include "core/ui_type.h"
#include "engine/base/describe.h"
#include "engine/task/task.h"

namespace engine {
class Camera;
class Control;
class RectTransform;
}  // namespace engine

namespace client {

using namespace engine;

/// What the guide can point at.
enum class PlotGuideTargetId {
    None,
    GoBeastVillage,
    EggFactory,
    TrainingPrepare,
    TrainRound,
    JoinTeam,
    Explore,
    Wish,
    GoEntrance,
    GoAdventure,
    Adventure,
    JienVillage,
    FarmIdleIncome,
    GoEntranceAdventure,
    PlayerCard,
    Cloth,
    PetUp,
    FirstExplorePlace,
    EggZoneSearch,
    EggZoneBack,
    ExploreMapBack,
    EggCare,
    BeastMaster,
    ResourceMap,
    ToggleSkip,
    PetUpOriginalSlot,
    PetUpOtherSlot,
    PetUpChoicePet,
    PetUpChoiceConfirm,
    PetUpAwakenConfirm,
    PetUpConfirmPageConfirm,
    Mall,
    Boss,
    FarmGene,
    StoreExcellentCrystalTab,
    StoreItemIT171005,
    Arena,
    EntryMenuFirstOption,
    EntryMenuThirdOption,
    TeamIdlePet,
    TeamEmptySlot,
    TeamUse,
    TeamBack,
    TeamFirstTreasureSlot,
    TeamAutoTeam,
    TeamPreferenceConfirm,
    ConfirmMessageConfirm,
    FarmIdleMobFirst,
    FarmIdleMobSecond,
    FarmIdleSave,
    FarmIdleGet,
    MobBag,
    BackpackRemove,
    TowerMap,
    TowerEp00501,
    PlayerCardEdit,
    PlayerCardTitleToggle,
    BackpackTreasureToggle,
    BackpackLastTreasure,
    BackpackConfirmRemove,
    BackpackFirstTreasure,
    BackpackTreasureInfo,
    TreasureDetailRefine,
    BattleAccept,
    PetUpBack,
    EggCareAction,
    SelectableItemUse,
    EggTransformBreeding,
    StageTeamEdit,
    QuestClear,
    PetUpAwakenResult,
    TeamCommanderSkill,
    TeamFirstCommanderSkill,
    PetUpOtherMaterialToggle,
    PetUpOtherMaterial
};
ENUM_NAMES(PlotGuideTargetId, None, GoBeastVillage, EggFactory, TrainingPrepare, TrainRound, JoinTeam, Explore, Wish,
           GoEntrance, GoAdventure, Adventure, JienVillage, FarmIdleIncome, GoEntranceAdventure, PlayerCard, Cloth,
           PetUp, FirstExplorePlace, EggZoneSearch, EggZoneBack, ExploreMapBack, EggCare, BeastMaster, ResourceMap,
           ToggleSkip, PetUpOriginalSlot, PetUpOtherSlot, PetUpChoicePet, PetUpChoiceConfirm, PetUpAwakenConfirm,
           PetUpConfirmPageConfirm, Mall, Boss, FarmGene, StoreExcellentCrystalTab, StoreItemIT171005, Arena,
           EntryMenuFirstOption, EntryMenuThirdOption, TeamIdlePet, TeamEmptySlot, TeamUse, TeamBack,
           TeamFirstTreasureSlot, TeamAutoTeam, TeamPreferenceConfirm, ConfirmMessageConfirm, FarmIdleMobFirst,
           FarmIdleMobSecond, FarmIdleSave, FarmIdleGet, MobBag, BackpackRemove, TowerMap, TowerEp00501, PlayerCardEdit,
           PlayerCardTitleToggle, BackpackTreasureToggle, BackpackLastTreasure, BackpackConfirmRemove,
           BackpackFirstTreasure, BackpackTreasureInfo, TreasureDetailRefine, BattleAccept, PetUpBack, EggCareAction,
           SelectableItemUse, EggTransformBreeding, StageTeamEdit, QuestClear, PetUpAwakenResult, TeamCommanderSkill,
           TeamFirstCommanderSkill, PetUpOtherMaterialToggle, PetUpOtherMaterial)

/// What some of its steps wait for.
enum class PlotGuideTrigger { OnAttach, BattleCheckShown };

/// What a screen may have to show for a guide to apply.
enum class PlotGuidePage { Any, Comparison, AdventureStage, WorldBossStage };

/// Leads the player through the screens by showing what to press next. A screen with something to point at tells it
/// when it comes and goes.
struct IPlotGuide : Neighbour<IPlotGuide> {
    virtual void OnHubShow(UIType hub) = 0;
    virtual void OnHubDisplay(UIType hub) = 0;
    virtual void OnHubHide(UIType hub) = 0;
    virtual void OnHubClose(UIType hub) = 0;
    /// Goes on when the steps that waited for it are through.
    virtual Task<> NotifyTrigger(UIType hub, PlotGuideTrigger trigger) = 0;
    virtual void OnStorylineChanged() = 0;
    /// Closes the screens that were to close with this one; false when there are none.
    virtual bool ConsumePendingCloseNormalUis() = 0;
};

/// A screen that the guide can point into.
struct IPlotGuideHub {
    /// Null for a screen without anything to point at.
    static IPlotGuideHub* At(UIType screen);
    /// Whether the player can be led on that screen now.
    static bool IsActive(UIType screen);

    virtual bool IsPlotGuideActive() const = 0;
    virtual bool ShowsPlotGuidePage(PlotGuidePage) const { return true; }
    /// The control whose press counts; null while it is not to be seen.
    virtual Control* PlotGuideControl(PlotGuideTargetId target) const = 0;
    /// The place to light up: that of the control, unless a screen knows a better one. Null while the target is not to
    /// be seen.
    virtual RectTransform* PlotGuideRect(PlotGuideTargetId target) const;
    /// For things that lie in the world; null for all others.
    virtual Camera* PlotGuideCamera(PlotGuideTargetId) const { return nullptr; }
    /// Lights up a target in its own way, or none; false when it leaves that to the guide.
    virtual bool LightUpPlotGuideTarget(PlotGuideTargetId) { return false; }

 protected:
    ~IPlotGuideHub() = default;
};

}  // namespace client
