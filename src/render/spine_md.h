#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/rectangle.h"
#include "engine/task/cancellation.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "render/character.h"
#include "render/model_base.h"
#include "ui/framework/spine_graphic_transition.h"

namespace engine {
class Animator;
class SkeletonGraphic;
class SkeletonRenderer;
class SkeletonView;
class Template;
struct SkeletonEvent;
struct SkeletonPlay;
}  // namespace engine

namespace client {

class PetData;

/// Where effects and hits begin or land on a model, in the order of its list.
enum class LaunchTransform { ROOT, CENTER, ATK, MOVE, HEAD, FOOT, SLASH_01, FOCUS_01, FOCUS_02, FAIRY, FIREWORK };

struct SetupTransform {
    std::vector<Ref<Transform>> launchList;
    RECORD(SetupTransform, launchList)

    /// Null when there is none of that name: "ROOT", "CENTER", "ATK", "FOOT".
    Transform* GetLaunchTransByName(std::string_view name) const;
    /// The first one, with a line in the log, for one that the model lacks; null when it has none at all.
    Transform* GetLaunchTransByEnum(LaunchTransform which) const;
};

/// Whether a pet's aura is seen in the world, or on a screen that films the model.
enum class PetMedalFxDisplaySpace { World, RendererUI };

/// Shows a player, a resident or a creature, and moves it. In the world its skeleton follows an Animator; on a screen
/// it is a SkeletonGraphic, whose clips are set on its track 0.
///
/// The newest of several loads wins: those that it overtakes end with OperationCancelled, which callers take as "no
/// longer wanted". A load whose asset is missing ends with a std::runtime_error, and what showed before stays.
class SpineMD : public ModelBase, public IBeastModelView {
    DESCRIBE(SpineMD, ModelBase,
             FIELDS(OPTIONAL(facing), OPTIONAL(setupTransform), OPTIONAL(nameInfoPoint), OPTIONAL(skeletonGraphicUi),
                    OPTIONAL(mainAnimator)))

 public:
    using IsCurrent = IBeastModelView::IsCurrent;
    using Callback = std::function<void()>;

    SetupTransform setupTransform;
    Ref<Transform> nameInfoPoint;         ///< where the name plate hangs
    std::shared_ptr<Character> mainChar;  ///< whose look it shows; null for creatures

    /// Runs once, by itself when the object awakes. Who uses a model that is still asleep calls it first.
    void Initialize();
    /// Shows nothing any more. What still loads is dropped.
    void ResetData();
    /// Drops what still loads, and keeps what shows.
    void CancelPendingSkeletonGraphic();

    /// Null before there is a skeleton of that kind.
    SkeletonView* SkeletonComponent() const;
    SkeletonRenderer* WorldSkeleton() const;
    SkeletonGraphic* ScreenSkeleton() const;

    // ---- place

    void SetFacing(Facing newFacing);
    /// 1 to the right, -1 to the left.
    int FlipSign() const { return flipSign; }
    /// Looks to where it is about to go.
    void FlipByTargetForMoving(glm::vec3 target);
    void SetScale(float scale);

    // ---- how it looks

    /// Dresses it: the body, then all that is worn.
    Task<> SetAvatarRenderOrder(std::shared_ptr<Character> character, IsCurrent isCurrent = {});
    /// One of the skeleton's own looks, by name.
    void SetAvatarRenderOrder(const std::string& skinName);

    // ---- on a screen

    Task<> SetSkeletonGraphic(std::shared_ptr<Character> character, bool isAutoPlayIdle, bool isActive);
    Task<> SetSkeletonGraphic(BeastPtr beast, bool isAutoPlayIdle, bool isActive, IsCurrent isCurrent = {}) override;
    Task<PreparedPtr> PrepareSkeletonGraphic(BeastPtr beast, IsCurrent isCurrent = {}) override;
    Task<> ApplyPreparedSkeletonGraphic(PreparedPtr prepared, bool isAutoPlayIdle, bool isActive,
                                        IsCurrent isCurrent = {}) override;
    /// By its alpha, together with its aura; false for a model in the world.
    bool SetSkeletonGraphicVisible(bool visible) override;
    /// A player's clip, by the name of the state that plays it in the world.
    void SkeletonGraphicPlayAnim(const std::string& stateName, bool loop);
    /// What the clips of a screen's skeleton raise.
    Event<const SkeletonPlay&, const SkeletonEvent&> SkeletonGraphicEvent;

    // ---- an aura around pets whose medals are complete

    Task<> SetOwnedPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space);
    /// By the server's code for it.
    Task<> SetServerPetMedalFx(const PetData* pet, int effect, PetMedalFxDisplaySpace space);
    /// Whatever medals there are.
    Task<> SetPreviewPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space);
    void SetPetMedalFxVisible(bool visible);

    // ---- movements in the world; callbacks stay until another movement replaces them

    void PlayIdle();
    void PlayWalk(bool isWalk, bool isBeast);
    bool CheckWalking() const;
    void PlayFightIdle();
    void PlayFightRun();
    void PlayFightAttack1(Callback end, Callback slash, Callback hit);
    void PlayFightAttack2(Callback end, Callback cast, Callback shoot);
    void PlayFightHit(Callback end);
    void PlayFightDie(Callback end);
    void PlayBeastHappy(Callback end);
    void PlayBeastSad(Callback end);
    void PlayTriggerAnim(const std::string& name, Callback hit, Callback end);
    void PlayBoolAnim(const std::string& name, bool value, Callback end);
    void ResetAnimator();

 private:
    using ModelPtr = std::shared_ptr<const Template>;

    void Created() override { Initialize(); }
    void Destroyed() override;

    Task<> SetAnimator(std::string controllerName, IsCurrent isCurrent);
    void Wear(std::shared_ptr<const SkeletonSkin> skin);
    static SkeletonPose& PoseOf(SkeletonView& view);
    void ShowModel(ModelPtr newModel, std::string address);
    void HoldModel(ModelPtr newModel, std::string address);

    Facing facing = Facing::Right;
    Ref<SkeletonGraphic> skeletonGraphicUi;
    Ref<Animator> mainAnimator;

    bool isInitialized = false, isDressed = false;
    int flipSign = 1;
    Ref<Component> skeleton;

    // The newest request for a model on the screen, and for clothes; and what ends all that still loads.
    Generation requests{this}, looks{this};
    CancelSource lifetime;

    ModelPtr model;                  // whose skeleton is on the screen
    std::string addressableName;     // of that model
    std::string animControllerName;  // whose states name the clips on a screen; only players have one
    float visibleAlpha = 1;          // of a skeleton on a screen, while it is hidden
};

}  // namespace client
