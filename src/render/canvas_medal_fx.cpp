/*
 * Shows a particle effect behind a pet on a canvas by filming it into a texture. Make sets up a
 * remote root with the aura and a camera below it, and a picture beside the pet that shows the
 * camera's target. From then on Update ties them together: aura and camera run just while picture
 * and pet can be seen, and the root destroys itself once the picture is gone.
 */
#include "render/canvas_medal_fx.h"

#include <glm/common.hpp>
#include <set>

#include "engine/anim/skeleton.h"
#include "engine/asset/sprite.h"
#include "engine/base/process_state.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "render/model_base.h"

namespace client {

REGISTER(CanvasPetMedalFxState)

namespace {

constexpr int textureSize = 768;  // in pixels, and in units of the canvas
constexpr float unitsPerWorldUnit = 100;

/// Places so far apart that no camera sees its neighbour's aura.
ProcessState<std::set<int>> slotsInUse;

// The lowest free number from 1: with 1 and 3 taken it gets 2. Destroyed gives it back.
int TakeRenderSlot() {
    int slot = 1;
    while (!slotsInUse->insert(slot).second) ++slot;
    return slot;
}

}  // namespace

CanvasPetMedalFxState& CanvasPetMedalFxState::Make(SkeletonGraphic& pet, SceneObject& aura) {
    auto& root = SceneObject::Make("PetMedalFxRenderRoot");
    Scenes::KeepOverLoads(root);
    auto& made = root.Add<CanvasPetMedalFxState>();
    made.slot = TakeRenderSlot();
    // Place 1 stands at x = 10100 and place 2 at 10200, much further apart than the 7.68 units
    // that a camera sees across.
    root.GetTransform().SetPosition({10000 + 100 * made.slot, 0, 0});
    made.pet = &pet;
    made.aura = &aura;
    aura.SetParent(&root, false);
    aura.GetTransform().SetLocalPosition({0, 0, 0});
    ModelBase::SetLayerRecursively(aura, "Particle");

    auto& camera = SceneObject::Make("PetMedalFxCamera", &root).Add<Camera>();
    camera.GetTransform().SetLocalPosition({0, 0, -10});
    camera.isOrthographic = true;
    // Half the height in world units: 768 / 100 / 2 = 3.84, so one world unit fills 100 pixels of
    // the picture.
    camera.size = textureSize / unitsPerWorldUnit / 2;
    camera.nearest = 0.1f;
    camera.farthest = 100;
    camera.backdrop = Backdrop::Color;
    camera.background = Color::clear;
    camera.layers = MaskOf({"Particle"});
    camera.target = std::make_shared<Texture>("PetMedalFxRT", textureSize, textureSize, Texture::TargetLook());
    made.camera = &camera;

    const auto& petRect = pet.Rect();
    // Made asleep and woken after its sprite is set, so that it doesn't show half set up.
    auto& picture = SceneObject::MakeAsleep("PetMedalFxCanvas", pet.Object().Parent(), true).Add<Image>();
    auto& rect = picture.Rect();
    rect.SetAnchors(petRect.AnchorMin(), petRect.AnchorMax());
    rect.SetSizeDelta({textureSize, textureSize});
    rect.SetAnchoredPosition(petRect.AnchoredPosition());
    rect.SetLocalRotation(petRect.LocalRotation());
    rect.SetLocalScale(petRect.LocalScale());
    // Taking the pet's index puts it before the pet among the siblings, and so behind it when
    // drawn.
    picture.Object().SetIndex(pet.Object().Index());
    picture.SetSprite(Sprite::Of(camera.target));
    picture.SetTarget(false);
    picture.Object().SetActive(true);
    made.picture = &picture;
    return made;
}

void CanvasPetMedalFxState::SetVisualCenterHeight(glm::vec3 visualCentre) {
    constexpr float above = 70, towardsCentre = 0.25f;
    if (!picture || !pet) return;
    auto& rect = picture->Rect();
    // Starts from the pet's height each time; from the picture's own, repeated calls would creep
    // towards the centre.
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, pet->Rect().AnchoredPosition().y + above});
    auto place = rect.LocalPosition();
    const auto* parent = picture->Object().Parent();
    const auto centre = parent ? parent->GetTransform().PointToLocal(visualCentre) : visualCentre;
    // A quarter of the way: from 100 towards 140 gives 110.
    place.y = glm::mix(place.y, centre.y, towardsCentre);
    rect.SetLocalPosition(place);
}

void CanvasPetMedalFxState::SetVisible(bool visible) {
    if (picture) picture->Object().SetActive(visible);
    // Brings aura and camera in line at once instead of at the next update.
    Update();
}

void CanvasPetMedalFxState::Update() {
    if (!picture) return Object().Destroy();  // the screen has gone
    const bool isSeen = picture->IsLive() && pet && pet->Object().IsActive();
    if (aura) aura->SetActive(isSeen);
    camera->SwitchOn(isSeen);
}

void CanvasPetMedalFxState::Destroyed() {
    slotsInUse->erase(slot);
    // The picture hangs under the pet's parent, not under this root, so it has to be destroyed
    // separately.
    if (picture) picture->Object().Destroy();
}

}  // namespace client
