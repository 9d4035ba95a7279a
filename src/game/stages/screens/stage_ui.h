#pragma once

#include "core/subscriptions.h"
#include "game/fight/neighbours.h"
#include "game/stages/episode.h"
#include "game/stages/screens/boss_cinematic_panel.h"
#include "game/stages/screens/stage_battle.h"
#include "router/neighbours.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"
#include "world/maps/map_side_panel.h"

namespace client {

class BossStagePicture;
class ButtonPlus;
class StageDetailInfo;
class StageEffects;
class StageEnemies;
class StageRewards;
class StageTeamPanel;

/// A stage before its battle: who waits there, what can be won, and who fights for the player. The panel lies at the
/// left, so that the place stays in sight. Its argument is the id of a stage, or StageUIOpenArgs.
///
/// Another screen can hold one as a part: it calls Init() once, and Show() for each stage.
class StageUI : public UIBase,
                public IMapTransitionBoundaryPanel,
                public IBossStageEntrance,
                public IStageScreen,
                public IPlotGuideHub {
    DESCRIBE(StageUI, UIBase,
             FIELDS(TITLE(stageText), Popup, enemies, team, effects, rewards, bossPicture, place,
                    stageBlankTouchCatcher, stageVisualBlackMask, stageTransitionInputBlocker, stageNormalInfo,
                    restrictionText, editButton, battleButton, autoButton, autoMark, webButton, scoreGroup, textScore,
                    textTries, ticketGroup, imageTicket, textTickets),
             OPERATIONS(OnExit, CheckBattle, Formation, SwitchAutoEnterBattle, OnStat, OnShowStageNormalInfo,
                        OpenWebUrl))

 public:
    /// What its way out does while it is a part of another screen.
    std::function<void()> exitOfHolder;

    void CheckBattle() override;

    Task<> PlayMapEnterTransitionAsync(float seconds) override { return panel.SlideIn(seconds); }
    Task<> PlayMapExitTransitionAsync(float seconds) override { return panel.SlideOut(seconds); }
    float MapTransitionPanelRightFixedRatioX() const override { return panel.RightEdge(); }

    // ---- the way in to a boss

    void PrepareBossStageEnterTransitionBeforeFadeOut() override;
    Task<> PlayBossStageEnterTransitionDuringFadeOutAsync() override;
    Task<> PlayBossStageEnterTransitionAfterFadeOutAsync(float slideSeconds) override;
    void CompleteBossStageEnterTransitionImmediately() override;

    /// For a camera that goes to the boss in his scene.
    BossCinematicPanel cinematic{this, Popup, stageTransitionInputBlocker};
    /// The camera cannot show him: his picture does, and the panel is there at once.
    void ShowWithoutCinematic();

    bool IsPlotGuideActive() const override { return Object().IsActive() && IsPlotGuideHub(); }
    bool ShowsPlotGuidePage(PlotGuidePage page) const override;
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& arg) override;
    void OnDisplay() override;
    void OnHide() override;
    void OnClose() override;
    bool TryConsumeUIManagerBack() override;

    // ---- what shows
    bool TryApplyOpenArgs(const Arg& arg);
    void SetUp();
    void ShowSurroundings();
    void ShowTeam();
    void ShowEffects();
    void ShowTries();
    void ShowAuto();

    bool IsPart() const { return type != UIType::StageUI; }
    bool IsWorldBoss() const;
    /// The player himself does not stand between his boss and the camera.
    void HidePlayer();
    void ShowPlayer();
    bool IsAdventure() const;
    bool IsPlotGuideHub() const;

    // ---- the battle
    bool IsTeamAllowed() const;
    /// False when the player has no tries left, which he is told.
    bool CheckStageTypeInfo() const;

    void Formation();
    void SwitchAutoEnterBattle();
    void OnStat();
    void OnShowStageNormalInfo();
    void OpenWebUrl();

    // ---- the way back
    void OnExit();
    /// Null unless the player came from it.
    IZoomingMap* MapBelow() const;

    Ref<Label> stageText, restrictionText, textScore, textTries, textTickets;
    Ref<RectTransform> Popup;
    Ref<StageEnemies> enemies;
    Ref<StageTeamPanel> team;
    Ref<StageEffects> effects;
    Ref<StageRewards> rewards;
    Ref<BossStagePicture> bossPicture;
    Ref<StageDetailInfo> stageNormalInfo;
    Ref<Image> place;  ///< where nothing else shows it
    Ref<SceneObject> stageBlankTouchCatcher, stageVisualBlackMask, stageTransitionInputBlocker;
    Ref<ButtonPlus> editButton, battleButton, autoButton, webButton;
    Ref<SceneObject> autoMark, scoreGroup, ticketGroup;
    Ref<Image> imageTicket;

    std::shared_ptr<Stage> stage;
    TeamUse teamUse = TeamUse::None;
    BossStagePresentationType bossStagePresentationType = BossStagePresentationType::None;

    Ref<SceneObject> hiddenPlayer;

    MapSidePanel panel{this, Popup};
    StageBattle battle{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
