/*
 * Chooses, loads and places the aura around a pet. The public setters reduce their input to an
 * element number, and SetPetMedalFx does the rest: it measures the idle animation, loads the
 * effect unless the one that shows already fits, then sets its height and visibility. With a
 * screen skeleton the aura is a CanvasPetMedalFxState made from the effect; otherwise it is a
 * child of the model, sorted behind it. Each request takes a number from `auras`, and one that was
 * overtaken during a wait withdraws.
 */
#include <algorithm>
#include <array>
#include <glm/common.hpp>

#include "app/assets/object_loader.h"
#include "collection/book_list_data.h"
#include "data/state/data_center.h"
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/render/particles.h"
#include "engine/scene/transform.h"
#include "game/pets/beast_data.h"
#include "render/canvas_medal_fx.h"
#include "render/spine_md.h"
#include "render/visual_centre.h"

namespace client {
namespace {

int ElementOf(const PetData* pet) {
    return pet ? int(pet->Element()) : 0;
}

/// Empty for no aura.
std::string AuraOf(int element) {
    constexpr std::array<std::string_view, 4> names = {"", "water", "fire", "wind"};
    // The server's codes arrive here unchecked. Anything outside 1 to 3 gives an empty address,
    // while 1 gives "MobFX/Mob_FX_water.prefab".
    if (element < 1 || element >= std::ssize(names)) return {};
    return fmt::format("MobFX/Mob_FX_{}.prefab", names[size_t(element)]);
}

}  // namespace

Task<> SpineMD::SetOwnedPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space) {
    // A pet without all its medals still goes on, with element 0, so that the aura of the pet
    // before it is taken away.
    const bool isComplete = pet && Player().BookListData->FullMedalPetIds.contains(pet->Id());
    return SetPetMedalFx(isComplete ? ElementOf(pet) : 0, space);
}

Task<> SpineMD::SetServerPetMedalFx(const PetData* pet, int effect, PetMedalFxDisplaySpace space) {
    return SetPetMedalFx(pet ? effect : 0, space);
}

Task<> SpineMD::SetPreviewPetMedalFx(const PetData* pet, PetMedalFxDisplaySpace space) {
    return SetPetMedalFx(ElementOf(pet), space);
}

void SpineMD::SetPetMedalFxVisible(bool visible) {
    // Kept even without an aura: one that is still loading takes up this wish at the end of
    // SetPetMedalFx.
    isAuraWanted = visible;
    if (!aura) return;
    if (auto* film = aura->Get<CanvasPetMedalFxState>())
        film->SetVisible(visible);
    else
        aura->SetActive(visible);
}

Task<> SpineMD::SetPetMedalFx(int element, PetMedalFxDisplaySpace space) {
    // Begins before the empty address is handled, so that a request for no aura also overtakes a
    // load under way.
    const auto run = auras.Begin();
    Initialize();
    const auto address = AuraOf(element);
    if (address.empty()) co_return ClearPetMedalFxVisual();
    co_await MeasureIdle(idleAnimation);
    if (!run) co_return;
    // An aura of the same element and space is kept, and only its height and visibility are
    // renewed.
    if (!aura || auraElement != element || auraSpace != space) {
        ClearPetMedalFxVisual();
        const Ref<SceneObject> parent = skeletonGraphicUi ? nullptr : &Object();
        const auto effect = co_await GameObjectLoader::Load(address, parent, this);
        if (!effect) co_return;
        // No field holds the effect yet, so an overtaken request has to destroy it itself.
        if (!run) co_return effect->Destroy();
        // Both are set before PlaceBehindModel, which reads them.
        auraElement = element;
        auraSpace = space;
        aura = effect;
        if (skeletonGraphicUi)
            aura = &CanvasPetMedalFxState::Make(*skeletonGraphicUi, *effect).Object();
        else
            PlaceBehindModel(*effect);
    }
    UpdatePetMedalFxHeight();
    SetPetMedalFxVisible(isAuraWanted);
}

/// One step behind the model. Of fire, some parts lie before others.
void SpineMD::PlaceBehindModel(SceneObject& effect) {
    constexpr int fire = 2;
    if (auraSpace == PetMedalFxDisplaySpace::RendererUI) SetLayerRecursively(effect, "UI");
    const auto* model = WorldSkeleton();
    const auto parts = effect.GetAllBelow<ParticleSystem>(Among::All);
    if (!model || parts.empty()) return;
    const int front = (*std::ranges::max_element(parts, {}, &ParticleSystem::sortingOrder))->sortingOrder;
    for (auto* part : parts) {
        part->sortingLayer = model->sortingLayer;
        // With the model at 10, parts of fire at 0, 1 and 3 land at 6, 7 and 9; those of another
        // element all land at 9.
        part->sortingOrder = model->sortingOrder - 1 + (auraElement == fire ? part->sortingOrder - front : 0);
    }
}

/// A quarter of the way from its usual height to the middle of what is drawn of the pet.
void SpineMD::UpdatePetMedalFxHeight() {
    constexpr float heightOnScreens = 0.7f, towardsCentre = 0.25f;
    try {
        if (!SkeletonComponent()) throw std::runtime_error("no skeleton");
        const auto layout = SpineVisualCenterSampler::TryCalculateIdleVisualLayout(*SkeletonComponent(), idleAnimation);
        const auto centre = skeleton->GetTransform().PointToWorld({layout.centre, 0});
        if (auto* film = aura->Get<CanvasPetMedalFxState>()) return film->SetVisualCenterHeight(centre);
        float height = heightOnScreens;
        if (auraSpace == PetMedalFxDisplaySpace::World) {
            const auto* middle = setupTransform.GetLaunchTransByName("CENTER");
            if (!middle) throw std::runtime_error("世界幻獸缺少 SetupTransform/CENTER");
            height = middle->LocalPosition().y / 2;
        }
        // The centre went through world space because it was measured in the skeleton's space,
        // while the aura hangs from the model. With CENTER at 2 the usual height is 1, and a
        // centre at 1.8 lifts it to 1.2.
        height = glm::mix(height, GetTransform().PointToLocal(centre).y, towardsCentre);
        aura->GetTransform().SetLocalPosition({0, height, 0});
    } catch (const std::runtime_error& error) {
        Log::Error("[SpineMD] 獎章特效視覺中心計算失敗：model:{}, error:{}", Object().Name(), error.what());
        // Without a height the aura is removed altogether; SetPetMedalFxVisible then finds none
        // and only notes the wish.
        ClearPetMedalFxVisual();
    }
}

void SpineMD::ClearPetMedalFxVisual() {
    if (aura) aura->Destroy();
    aura = nullptr;
}

}  // namespace client
