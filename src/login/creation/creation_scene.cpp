/*
 * Stages character creation: two figures to choose from on a pier, then a trip into the game.
 * InitSpine places the figures, and a tap or the page's own choice ends in OnSelect, which plays
 * the figures' and the camera's animations. OnAction darkens the first stage, BlackScreenCallBack
 * swaps it for the second, and ActionCallBack tells the page that the trip is over. genderType is
 * carried through, so the traveller is the one who was chosen.
 */
#include "login/creation/creation_scene.h"

#include "core/click_tool.h"
#include "engine/anim/animator.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/physics/collider_pointer.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/task/combine.h"
#include "render/spine_md.h"

namespace client {

REGISTER(AnimatorCtrl)
REGISTER(CreateCharEvent)

namespace {

constexpr int human = 1;

/// Makes one of the two on the pier a thing that can be tapped.
class Choosable : public ColliderPointer {
    DESCRIBE(Choosable, ColliderPointer)

 public:
    void SetUp(AnimatorCtrl& scene, GenderType of) {
        controller = &scene;
        gender = of;
    }

 private:
    void OnDown() override {
        // A tap on the page must not also choose the figure that stands behind it.
        if (controller && !ClickTool::IsPointerOverUIObject()) controller->OnTapped(gender);
    }

    Ref<AnimatorCtrl> controller;
    GenderType gender = GenderType::None;
};
REGISTER(Choosable)

/// Someone in the clothes that everybody begins with; null where no figure can be had.
Task<Ref<SpineMD>> MakeFigure(GenderType gender, Ref<Transform> root) {
    const auto figure = co_await Assets::Instantiate("Character/Person", root ? &root->Object() : nullptr);
    auto* model = figure ? figure->Get<SpineMD>() : nullptr;
    // Covers both a failed load and an object without a SpineMD.
    if (!model) co_return nullptr;
    const auto character = std::make_shared<Character>("", "", human, int(gender));
    character->UpdateModelInfo();
    // The figure may be destroyed during the wait below; the Ref notices that, where the plain
    // pointer would dangle.
    const Ref<SpineMD> dressed = model;
    co_await model->SetAvatarRenderOrder(character);
    co_return dressed;
}

}  // namespace

void AnimatorCtrl::Created() {
    Camera01_Root->Object().SetActive(true);
    GameStart_Root->Object().SetActive(false);
}

// ---- on the pier

Task<> AnimatorCtrl::InitSpine() {
    // Only the first call makes the figures. Later calls get the same task, so they wait for the
    // same pair instead of adding a second one.
    if (!std::exchange(isPeopled, true)) standing = All({Stand(GenderType::Male), Stand(GenderType::Female)});
    return standing;
}

Task<> AnimatorCtrl::Stand(GenderType gender) {
    const Ref<AnimatorCtrl> self = this;
    const bool isMale = gender == GenderType::Male;
    const auto figure = co_await MakeFigure(gender, isMale ? AvatarMaleRoot : AvatarFemaleRoot);
    // The scene may have gone during the wait, so self is tested before any member is touched.
    // Without a figure the Ref stays empty, which Play allows for.
    if (!self || !figure) co_return;
    figure->Object().SetName(isMale ? "Male" : "Female");
    figure->Object().Add<Choosable>().SetUp(*this, gender);
    (isMale ? spineMDMale : spineMDFemale) = figure;
}

void AnimatorCtrl::OnTapped(GenderType gender) {
    // hasSelected keeps further taps out until ClickCallBack, so a second choice cannot cut into
    // the camera's move.
    if (hasSelected || gender == genderType) return;
    hasSelected = true;
    Log::Info("{}", gender == GenderType::Male ? "選到男性角色" : "選到女性角色");
    if (onClickGender) onClickGender(gender);
    // The page's handler has usually called OnSelect already; this call then finds the gender
    // unchanged and does nothing. Without a handler it is the one that takes effect.
    OnSelect(gender);
}

void AnimatorCtrl::OnSelect(GenderType gender) {
    const auto before = std::exchange(genderType, gender);
    if (gender == before || gender == GenderType::None) return;
    const bool isMale = gender == GenderType::Male;
    // Only a change of mind has something to undo. From Male to Female, the man plays
    // \"choose_end\" and the camera gets \"01_ZooomOut\", then the woman plays \"choose\" and it
    // gets \"02_Zoomin\". A first choice gets the second half alone.
    if (before != GenderType::None) {
        Play(isMale ? spineMDFemale : spineMDMale, "choose_end");
        Camera01_Root->SetTrigger(isMale ? "02_ZoomOut" : "01_ZooomOut");
    }
    Play(isMale ? spineMDMale : spineMDFemale, "choose");
    Camera01_Root->SetTrigger(isMale ? "01_Zoomin" : "02_Zoomin");
}

void AnimatorCtrl::Play(const Ref<SpineMD>& figure, const char* trigger) {
    if (figure) figure->PlayTriggerAnim(trigger, {}, {});
}

void AnimatorCtrl::ClickCallBack() {
    hasSelected = false;
    if (clickEvent) clickEvent();
}

// ---- the trip

void AnimatorCtrl::OnAction() {
    // Shuts out taps for the rest of the scene, since the choice is now final.
    hasSelected = true;
    AvatarMaleRoot->Object().SetActive(false);
    AvatarFemaleRoot->Object().SetActive(false);
    if (genderType == GenderType::None) return;
    Camera01_Root->SetTrigger(genderType == GenderType::Male ? "BlackScreen_on_01" : "BlackScreen_on_02");
}

void AnimatorCtrl::BlackScreenCallBack() {
    Camera01_Root->Object().SetActive(false);
    GameStart_Root->Object().SetActive(true);
    // The traveller is made twice, once under each root. Neither is waited for, so the animation
    // starts even if a figure is still loading.
    MakeFigure(genderType, Sence2SpineRoot).Forget();
    MakeFigure(genderType, Sence2SpineBoatRoot).Forget();
    GameStart_Root->SetTrigger("Action");
}

void AnimatorCtrl::ActionCallBack() {
    if (action) action();
}

}  // namespace client
