#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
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
class Material;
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

/// What a character rides.
enum class MountType {
    none,
    ridepet_000,
    ridepet_001,
    ridepet_002,
    ridepet_003,
    ridepet_004,
    ridepet_005,
    ridepet_006,
    ridepet_007,
    ridepet_008,
    ridepet_009,
    ridepet_010,
    ridepet_011,
};
ENUM_NAMES(MountType, none, ridepet_000, ridepet_001, ridepet_002, ridepet_003, ridepet_004, ridepet_005, ridepet_006,
           ridepet_007, ridepet_008, ridepet_009, ridepet_010, ridepet_011)

/// Whether a pet's aura is seen in the world, or on a screen that films the model.
enum class PetMedalFxDisplaySpace { World, RendererUI };

/// Shows a player, a resident or a creature, and moves it. In the world its skeleton follows an Animator; on a screen
/// it is a SkeletonGraphic, whose clips are set on its track 0.
///
/// The newest of several loads wins: those that it overtakes end with OperationCancelled, which callers take as "no
/// longer wanted". A load whose asset is missing ends with a std::runtime_error, and what showed before stays.
class SpineMD : public ModelBase, public IBeastModelView {
    DESCRIBE(SpineMD, ModelBase,
             FIELDS(OPTIONAL(facing), OPTIONAL(setupTransform), OPTIONAL(nameInfoPoint), OPTIONAL(mainAnimator),
                    OPTIONAL(skeletonGraphicUi), OPTIONAL(placardAnimator), OPTIONAL(placardMecanim),
                    OPTIONAL(lookupAnimator), OPTIONAL(lookupMecanim), OPTIONAL(mountType), OPTIONAL(mountBackAnimator),
                    OPTIONAL(mountBackMecanim), OPTIONAL(mountFrontAnimator), OPTIONAL(mountFrontMecanim),
                    OPTIONAL(mountInitFxPoint), OPTIONAL(mountFxPoint)))

 public:
    using IsCurrent = IBeastModelView::IsCurrent;
    using Callback = std::function<void()>;

    SetupTransform setupTransform;
    Ref<Transform> nameInfoPoint;          ///< where the name plate hangs
    Ref<SkeletonRenderer> placardMecanim;  ///< the sign that he holds up; null for creatures
    std::shared_ptr<Character> mainChar;   ///< whose look it shows; null for creatures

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

    /// Paints it in the world by another shader, "Skeleton/Fill" for one, until ClearCustomSlotMat.
    void SetShader(const std::string& name);
    void SetFloat(std::string_view property, float value);
    /// Back to the shader's own values.
    void ClearMatProperty();
    void ClearCustomSlotMat();

    // ---- on a screen

    Task<> SetSkeletonGraphic(std::shared_ptr<Character> character, ModelStart start = {});
    Task<> SetSkeletonGraphic(BeastPtr beast, ModelStart start = {}, IsCurrent isCurrent = {}) override;
    Task<PreparedPtr> PrepareSkeletonGraphic(BeastPtr beast, IsCurrent isCurrent = {}) override;
    Task<> ApplyPreparedSkeletonGraphic(PreparedPtr prepared, ModelStart start = {}, IsCurrent isCurrent = {}) override;
    /// By its alpha, together with its aura; false for a model in the world.
    bool SetSkeletonGraphicVisible(bool visible) override;
    /// A player's clip, by the name of the state that plays it in the world, as soon as he is there. Creatures' clips
    /// are set on the tracks of ScreenSkeleton().
    void SkeletonGraphicPlayAnim(std::string stateName, bool loop);
    /// A creature's clip; then it stands at ease.
    void SkeletonGraphicPlayOnce(std::string_view clip);
    /// What the clips of a screen's skeleton raise.
    Event<const SkeletonPlay&, const SkeletonEvent&> SkeletonGraphicEvent;

    // ---- movements in the world; callbacks stay until another movement replaces them

    void PlayIdle() { modelAnim->PlayIdle(); }
    void PlayWalk(bool isWalk, bool isBeast = true);
    /// Of a creature.
    bool CheckWalking() const;
    void PlayFightIdle() { modelAnim->PlayFightIdle(); }
    void PlayFightRun() { modelAnim->PlayFightRun(); }
    void PlayFightAttack1(Callback end, Callback slash, Callback hit) {
        modelAnim->PlayFightAttack1(std::move(end), std::move(slash), std::move(hit));
    }
    void PlayFightAttack2(Callback end, Callback cast, Callback shoot) {
        modelAnim->PlayFightAttack2(std::move(end), std::move(cast), std::move(shoot));
    }
    void PlayFightHit(Callback end) { modelAnim->PlayFightHit(std::move(end)); }
    void PlayFightDie(Callback end) { modelAnim->PlayFightDie(std::move(end)); }
    void PlayBeastHappy(Callback end) { modelAnim->PlayBeastHappy(std::move(end)); }
    void PlayBeastSad(Callback end) { modelAnim->PlayBeastSad(std::move(end)); }
    /// By the name of the state machine's parameter. "placard" and "lookup" also show what goes with them.
    void PlayTriggerAnim(const std::string& name, Callback hit, Callback end);
    void PlayBoolAnim(const std::string& name, bool value, Callback end);
    /// The callback is for the moment at which the firework of a movement goes up.
    void PlayFirework(Callback firework) { modelAnim->PlayFirework(std::move(firework)); }
    void ResetAnimator() { modelAnim->ResetAnimator(); }
    /// Whether he still plays what PlayTriggerAnim began, and has not walked since.
    bool IsEmotion() const { return isEmotion; }

    // ---- what a character rides

    Task<> SetMount(MountType type);
    MountType GetMountType() const { return mountType; }
    /// A flag of the mount's state machines: "ride_idle_001", "ride_walk_001". The rider has flags of the same names.
    void SetMountAni(const std::string& name, bool on);

    // ---- an aura around pets whose medals are complete

    Task<> SetOwnedPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space);
    /// By the server's code for it.
    Task<> SetServerPetMedalFx(const PetData* pet, int effect, PetMedalFxDisplaySpace space);
    /// Whatever medals there are.
    Task<> SetPreviewPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space);
    void SetPetMedalFxVisible(bool visible);

    // ---- where it is really drawn, in the space of its skeleton

    /// Finds the middle and the bounds of what shows during an animation; false, with a line in the log, when nothing
    /// does.
    Task<bool> TryRefreshVisualCenterAnchorAsync(std::string idleAnimationName, CancelToken token = {});
    void ClearVisualCenterAnchor();
    /// A place that moves along with the model; null until it was found.
    Transform* VisualCenterAnchor() const;
    /// Nothing until they were found.
    const std::optional<Rectangle>& IdleVisualBounds() const { return idleVisualBounds; }
    /// Whether something shows there now, or within an ellipse around it that these half-axes span.
    bool TryHitCurrentVisiblePixel(glm::vec2 point, glm::vec2 right = {0, 0}, glm::vec2 up = {0, 0}) const;

 private:
    void Created() override { Initialize(); }
    void Destroyed() override;

    // Looks and screens.
    SkeletonGraphic& ScreenSkeletonNow();
    Task<> SetAnimator(Generation::Run run, std::string controllerName);
    void Wear(std::shared_ptr<const SkeletonSkin> skin);
    /// Apart from how visible it is meant to be.
    void Reveal(bool isReady);
    void ShowModel(std::shared_ptr<const Template> model, std::string address);
    void PlaceLaunchPoints(const SkeletonRenderer& inWorld);
    void PlayWantedClip();

    // Movements.
    void InterruptActionAnimation();
    void PlayPlacardAnimation();
    void PlayLookupAnimation();

    // Mounts.
    Task<> LoadMount(Generation::Run run, Ref<SkeletonRenderer> part, std::string name);
    Task<> LoadMountFX(Generation::Run run, std::string name);
    Task<> LoadWithPlayInitFX(Generation::Run run);
    void CloseVFX();

    // What is really drawn, and auras.
    Task<> MeasureIdle(std::string animation, CancelToken token = {});
    Task<> SetPetMedalFx(int element, PetMedalFxDisplaySpace space);
    void PlaceBehindModel(SceneObject& effect);
    void UpdatePetMedalFxHeight();
    void ClearPetMedalFxVisual();

    static constexpr const char* idleAnimation = "MM_idle_001";  // of creatures

    Facing facing = Facing::Right;
    MountType mountType = MountType::none;
    Ref<SkeletonGraphic> skeletonGraphicUi;
    Ref<Animator> mainAnimator, placardAnimator, lookupAnimator, mountBackAnimator, mountFrontAnimator;
    Ref<SkeletonRenderer> lookupMecanim, mountBackMecanim, mountFrontMecanim;
    Ref<Transform> mountInitFxPoint, mountFxPoint;

    bool isInitialized = false;
    int flipSign = 1;
    Ref<Component> skeleton;
    std::shared_ptr<Material> shade;  // by which it is painted instead

    // The newest request of each kind, and what ends all that still loads.
    Generation requests{this}, looks{this}, rides{this}, auras{this};
    CancelSource lifetime;

    bool isDressed = false, isEmotion = false;
    std::string addressableName;     // of the model whose skeleton is on the screen
    std::string animControllerName;  // whose states name the clips on a screen; only players have one
    std::string wantedState;         // to play on the screen once that is known
    bool wantedLoops = false;
    float visibleAlpha = 1;  // of a skeleton on a screen, while it is hidden

    Ref<SceneObject> mountFxObj;
    Ref<SceneObject> aura;
    int auraElement = 0;
    PetMedalFxDisplaySpace auraSpace = PetMedalFxDisplaySpace::World;
    bool isAuraWanted = true;

    Ref<Transform> visualCenterAnchor;
    std::optional<Rectangle> idleVisualBounds;
};

}  // namespace client
