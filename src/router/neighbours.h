#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/neighbour.h"
#include "engine/base/arg.h"
#include "engine/task/task.h"
#include "ui/framework/scene_transition.h"

namespace client {

using namespace engine;

// What SystemUiManager asks of the hub, the mall, the people of a scene, the cameras and the stage screen.

/// The hub MainUI2D, with those who stand in it.
struct IHubEntries : Neighbour<IHubEntries> {
    /// What one of them offers, as the server's lines tell.
    virtual void ShowFloatMenu(const std::vector<std::string>& lines, const std::string& npcId) = 0;
    virtual void ShowResourceMap() = 0;
};

enum class MallType;

/// The mall, while it is open.
struct IMallPanels : Neighbour<IMallPanels> {
    /// The tab is that of the gift park.
    virtual void SwitchPanel(MallType type, int giftParkTab) = 0;
};

/// How the stage screen comes at its next show, which puts this back.
enum class StageEntrance { Plain, Boss, BossCinematic };
StageEntrance& NextStageEntrance();

/// The stage screen's own steps while the curtain lifts from a boss.
struct IBossStageEntrance : Neighbour<IBossStageEntrance> {
    virtual void PrepareBossStageEnterTransitionBeforeFadeOut() = 0;
    virtual Task<> PlayBossStageEnterTransitionDuringFadeOutAsync() = 0;
    virtual Task<> PlayBossStageEnterTransitionAfterFadeOutAsync(float slideSeconds) = 0;
    /// Leaves it as at its end, whatever came between.
    virtual void CompleteBossStageEnterTransitionImmediately() = 0;
};

// ---- in the scene

/// Those who stand in the scene: put there with it, or sent by the server.
struct INpcCtrl : Neighbour<INpcCtrl> {
    virtual bool HasNpc(const std::string& npcId) const = 0;
    /// Whether the player is near enough to talk.
    virtual bool IsInTalkRange(const std::string& npcId) const = 0;
    /// Where the player can talk to him, on the way from where he is; nothing for someone unknown.
    virtual std::optional<glm::vec3> GetApproachPos(const std::string& npcId) const = 0;
    /// The player and he, or that boss, turn towards each other.
    virtual void FaceToFace(const std::string& npcId) = 0;
};

/// What moves the player.
struct ITouchCtrl : Neighbour<ITouchCtrl> {
    /// Walks to the place nearest to it that can be reached. False when there is none.
    virtual bool NavigationMove(const glm::vec3& target) = 0;
};

// ---- the camera's way to a boss before his stage screen opens

struct BossStageCameraConfig {
    std::string LogPrefix = "[BOSS運鏡]", TempObjectPrefix = "BossCamera";
    glm::vec2 TargetFixedRatioViewport{0.8f, 0.2f};  ///< where he is to stand in the 16 : 9 picture
    float ViewportTolerance = 0.01f, MoveDuration = 0.5f, ZoomOutDuration = 0.3f;
    int SolveIterations = 16;
    float MaxStepWorldShift = 0.75f, MaxTotalWorldShift = 6, TargetZoom = 0, WaitUiSeconds = 5;
    bool HideOtherSceneCharacters = true;
};

struct IBossStageCamera : Neighbour<IBossStageCamera> {
    struct Session {
        virtual ~Session() = default;
        /// Shows the boss while `openStageUI` does its work; false, with everything put back, when no screen comes.
        virtual Task<bool> PlayStageUIEnterAsync(std::function<void()> openStageUI) = 0;
        /// Puts camera and player back at once.
        virtual void RestoreImmediately() = 0;
    };

    /// Whether the player stands at the right of that boss; nothing when he is not in the scene.
    virtual std::optional<bool> IsPlayerOnRight(const std::string& bossNpcId) const = 0;
    /// Null when the camera cannot show him.
    virtual std::shared_ptr<Session> TryCreate(const std::string& bossNpcId, const BossStageCameraConfig& config) = 0;
};

/// A boss of the season whom the player has addressed; what the server answers decides what comes of it.
struct ISeasonBossStageCinematic : Neighbour<ISeasonBossStageCinematic> {
    virtual void ClearPendingStageUIContext(const std::string& reason) = 0;
    /// Who is to say what the server answered; empty when nobody was addressed. He is forgotten then.
    virtual std::string TryConsumePendingNpcDialogueContext(const std::string& reason) = 0;
    /// True when it opens the stage screen itself.
    virtual bool TryPlayPendingStageUI(const std::string& stageId) = 0;
};

/// The same for a boss of an event, whom the player has addressed or is being taken to.
struct IEventBossStageCinematic : Neighbour<IEventBossStageCinematic> {
    struct Entrance {
        Arg args;
        AsyncAction play;  ///< once the curtain is up; empty when the boss belongs to another stage
    };

    virtual void ClearPendingStageUIContext(const std::string& reason) = 0;
    virtual bool TryPlayPendingStageUI(const std::string& stageId) = 0;

    virtual void ClearPendingLoadedStageUIContext(const std::string& reason) = 0;
    /// Nothing when the player is not being taken to one.
    virtual std::optional<Entrance> TryCreatePendingLoadedStageUIEnterAction(const std::string& stageId) = 0;
};

}  // namespace client
