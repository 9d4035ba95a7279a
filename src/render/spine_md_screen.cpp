/*
 * Shows players and creatures on a screen, with skeletons taken from models made for the world.
 * Either way, ShowModel hands over the skeleton when the model differs from the one that shows. A
 * player is then dressed by SetAvatarRenderOrder; a creature is loaded by PrepareSkeletonGraphic
 * and shown by ApplyPreparedSkeletonGraphic, which also sets its aura. Runs of `requests` decide
 * which load is the newest. A player's clip waits in wantedState until the controller that names
 * it is known.
 */
#include <boost/algorithm/string/replace.hpp>

#include "data/tables/look_tables.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/scene/transform.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"

namespace client {
namespace {

void ThrowUnless(bool isWanted) {
    if (!isWanted) throw OperationCancelled();
}

struct PreparedBeast : PreparedBeastSkeletonGraphic {
    // A later ApplyPreparedSkeletonGraphic finds no model and ends with OperationCancelled.
    void Dispose() override { model = nullptr; }

    std::shared_ptr<const BeastData> beast;
    std::shared_ptr<const Template> model;  // null once a view has taken it over
};

}  // namespace

/// Shows the skeleton of a model that was made for the world, and holds the model for as long.
void SpineMD::ShowModel(std::shared_ptr<const Template> model, std::string address) {
    const auto* inWorld = model->Pattern().GetBelow<SkeletonRenderer>(Among::All);
    // Checked before anything is replaced, so the old skeleton still shows after a throw.
    if (!inWorld || !inWorld->Data()) throw std::runtime_error("[SpineMD] no skeleton in " + address);
    const auto* data = inWorld->Data().get();
    PlaceLaunchPoints(*inWorld);
    // The data belongs to the template, so both go in together and the template lives as long as
    // the data is used. `data` and the launch points are read beforehand, because `model` is empty
    // after the move.
    skeletonGraphicUi->SetData({std::move(model), data});
    skeletonGraphicUi->Tracks()->raised.Add(
        [this](const SkeletonPlay& play, const SkeletonEvent& event) { SkeletonGraphicEvent(play, event); });
    // Comes last, so that a throw above leaves the address of what still shows.
    addressableName = std::move(address);
}

/// Effects begin and land where they do in the world, a unit of which is a hundred pixels.
void SpineMD::PlaceLaunchPoints(const SkeletonRenderer& inWorld) {
    const auto* model = inWorld.Get<SpineMD>();
    if (!model) return;
    // Points are matched by the names of their objects, and one without a counterpart stays where
    // it is. A point at (0, 1.2, 0) in the world comes to (0, 120, 0) here.
    for (const auto& point : setupTransform.launchList)
        if (const auto* there = model->setupTransform.GetLaunchTransByName(point->Object().Name()))
            point->SetLocalPosition(there->LocalPosition() * 100.0f);
}

/// Where nobody has drawn a skeleton for it, a screen's model gets one.
SkeletonGraphic& SpineMD::ScreenSkeletonNow() {
    Initialize();
    if (!skeletonGraphicUi) skeletonGraphicUi = &Object().Add<SkeletonGraphic>();
    skeleton = skeletonGraphicUi.Get();
    return *skeletonGraphicUi;
}

Task<> SpineMD::SetSkeletonGraphic(std::shared_ptr<Character> character, ModelStart start) {
    if (!character) co_return;
    const auto run = requests.Begin();
    // Else SetAnimator would play a clip that was meant for the previous model.
    wantedState.clear();
    const Ref<SkeletonGraphic> shown = &ScreenSkeletonNow();
    const std::string address = character->AddressableName;
    if (addressableName != address) {
        const auto model = co_await Borrow<Template>(address);
        // Asked before the null check, so that an overtaken load ends as cancelled and not as a
        // missing asset.
        ThrowUnless(bool(run));
        if (!model) throw std::runtime_error("[SpineMD] 角色模型載入失敗：" + address);
        ShowModel(model, address);
        // Makes SetAvatarRenderOrder hide the new skeleton until its clothes are there. With an
        // unchanged address he stays visible in the old ones.
        isDressed = false;
    }
    // Either a newer model or a newer dressing of this one can cancel this step. After the latter,
    // the activation and the idle clip below are still due.
    try {
        co_await SetAvatarRenderOrder(character, [run] { return bool(run); });
    } catch (const OperationCancelled&) {
        if (!run) throw;  // else he is just putting on something newer
    }
    shown->Object().SetActive(start.isActive);
    shown->SetColor(Color::white);
    if (start.isAutoPlayIdle) SkeletonGraphicPlayAnim("Idle", true);
}

Task<> SpineMD::SetSkeletonGraphic(BeastPtr beast, ModelStart start, IsCurrent isCurrent) {
    if (!beast) co_return;
    const auto run = requests.Begin();
    // PrepareSkeletonGraphic begins no run of its own, so this condition is what lets a newer
    // request stop it.
    const auto prepared =
        co_await PrepareSkeletonGraphic(beast, [run, isCurrent] { return run && (!isCurrent || isCurrent()); });
    // Gets isCurrent alone: it begins a run itself, which overtakes `run`, and a condition that
    // included `run` would cancel it at once.
    co_await ApplyPreparedSkeletonGraphic(prepared, start, isCurrent);
}

Task<SpineMD::PreparedPtr> SpineMD::PrepareSkeletonGraphic(BeastPtr beast, IsCurrent isCurrent) {
    if (!beast) co_return nullptr;
    // Taken before the wait, after which no member is touched, since the view may be gone by then.
    const auto end = lifetime.Token();
    const auto prepared = std::make_shared<PreparedBeast>();
    prepared->beast = beast;
    prepared->model = co_await Borrow<Template>(beast->ModelKey());
    ThrowUnless(!end.IsCancelled() && (!isCurrent || isCurrent()));
    if (!prepared->model) throw std::runtime_error("[SpineMD] 幻獸模型載入失敗：" + beast->ModelKey());
    co_return prepared;
}

Task<> SpineMD::ApplyPreparedSkeletonGraphic(PreparedPtr given, ModelStart start, IsCurrent isCurrent) {
    const auto prepared = std::dynamic_pointer_cast<PreparedBeast>(given);
    if (!prepared) co_return;
    const auto run = requests.Begin();
    // Takes the template out, so what was prepared can be applied only once.
    const auto model = std::exchange(prepared->model, nullptr);
    ThrowUnless(model && (!isCurrent || isCurrent()));
    auto& shown = ScreenSkeletonNow();
    // Without a controller's name PlayWantedClip does nothing, which keeps players' clips off a
    // creature.
    animControllerName.clear();
    wantedState.clear();
    const std::string address = prepared->beast->ModelKey();
    if (addressableName != address) ShowModel(model, address);
    // A player's dressing that was cut short may have left the skeleton hidden.
    Reveal(true);
    Object().SetActive(start.isActive);
    if (start.isAutoPlayIdle) shown.Tracks()->Set(0, idleAnimation, true);
    isAuraWanted = true;
    // Null for a creature that is no pet, which removes the aura of the one before.
    const auto* pet = dynamic_cast<const PetData*>(prepared->beast.get());
    co_await SetOwnedPetMedalFx(pet, PetMedalFxDisplaySpace::RendererUI);
    // The creature already shows by now; this tells the caller that something newer came while the
    // aura loaded.
    ThrowUnless(run && (!isCurrent || isCurrent()));
}

void SpineMD::SkeletonGraphicPlayAnim(std::string stateName, bool loop) {
    wantedState = std::move(stateName);
    wantedLoops = loop;
    PlayWantedClip();
}

void SpineMD::SkeletonGraphicPlayOnce(std::string_view clip) {
    const auto* shown = ScreenSkeleton();
    if (!shown || !shown->Tracks()) return;
    shown->Tracks()->Set(0, clip, false);
    shown->Tracks()->Add(0, idleAnimation, true);
}

void SpineMD::PlayWantedClip() {
    const auto* shown = ScreenSkeleton();
    // Called both when a clip is asked for and when the controller becomes known; whichever comes
    // second gets past this line.
    if (wantedState.empty() || animControllerName.empty() || !shown || !shown->Tracks()) return;
    // Emptying the wish keeps a later SetAnimator from starting the clip again. "F_Idle" is looked
    // up as "Fight_Idle", and "Idle" as it is.
    const auto state = boost::replace_all_copy(std::exchange(wantedState, {}), "F_", "Fight_");
    shown->Tracks()->Set(0, Table<animStateClipMgr>().GetClipName(animControllerName, state), wantedLoops);
}

bool SpineMD::SetSkeletonGraphicVisible(bool visible) {
    Initialize();
    // Comes before the check, so the aura of a model in the world follows too, although the answer
    // is false.
    SetPetMedalFxVisible(visible);
    auto* shown = ScreenSkeleton();
    if (!shown) {
        Log::Error("{} stands in the world: only a skeleton on a screen can be shown and hidden", Place());
        return false;
    }
    // Hiding twice must not store 0. From 0.6, the first call stores 0.6, the second stores
    // nothing, and showing brings 0.6 back.
    if (!visible && shown->Alpha() > 0) visibleAlpha = shown->Alpha();
    shown->SetAlpha(visible ? std::exchange(visibleAlpha, 1) : 0);
    return true;
}

}  // namespace client
