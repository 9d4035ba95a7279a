#include "data/tables/game_data_manager.h"
#include "data/tables/look_tables.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"

namespace client {
namespace {

void ThrowUnless(bool isWanted) {
    if (!isWanted) throw OperationCancelled();
}

/// A creature's model that no view has taken over yet.
class PreparedBeast : public PreparedBeastSkeletonGraphic {
 public:
    using ModelPtr = std::shared_ptr<const Template>;

    PreparedBeast(IBeastModelView::BeastPtr of, ModelPtr loaded) : beast(std::move(of)), model(std::move(loaded)) {}
    ~PreparedBeast() override { Dispose(); }
    void Dispose() override { Assets::Release(Take()); }
    ModelPtr Take() { return std::exchange(model, nullptr); }
    bool IsReleased() const { return !model; }

    const IBeastModelView::BeastPtr beast;

 private:
    ModelPtr model;
};

}  // namespace

/// Gives back the model that was held.
void SpineMD::HoldModel(ModelPtr newModel, std::string address) {
    Assets::Release(std::exchange(model, std::move(newModel)));
    addressableName = std::move(address);
}

void SpineMD::ShowModel(ModelPtr newModel, std::string address) {
    const auto* inWorld = newModel->Pattern().GetBelow<SkeletonRenderer>(Among::All);
    skeletonGraphicUi->SetData(inWorld ? inWorld->Data() : nullptr);
    HoldModel(std::move(newModel), std::move(address));
}

Task<> SpineMD::SetSkeletonGraphic(std::shared_ptr<Character> character, bool isAutoPlayIdle, bool isActive) {
    if (!character) co_return;
    const auto run = requests.Begin();
    Initialize();
    if (!ScreenSkeleton()) throw std::runtime_error("[SpineMD] no screen skeleton: " + Place());
    if (!ScreenSkeleton()->Object().IsActive()) ScreenSkeleton()->SetColor(Color::white.WithAlpha(0));
    if (!model || addressableName != character->AddressableName) {
        const std::string address = character->AddressableName;
        auto loaded = co_await Assets::Load<Template>(address);
        if (!run) Assets::Release(loaded);
        ThrowUnless(bool(run));
        if (!loaded) throw std::runtime_error("[SpineMD] 角色模型載入失敗：" + address);
        ShowModel(std::move(loaded), address);
    }
    co_await SetAvatarRenderOrder(character, [run] { return bool(run); });
    ScreenSkeleton()->Object().SetActive(isActive);
    ScreenSkeleton()->SetColor(Color::white);
    if (isAutoPlayIdle) SkeletonGraphicPlayAnim("Idle", true);
}

Task<> SpineMD::SetSkeletonGraphic(BeastPtr beast, bool isAutoPlayIdle, bool isActive, IsCurrent isCurrent) {
    if (!beast) co_return;
    const auto run = requests.Begin();
    const auto isWanted = [run, isCurrent] { return run && (!isCurrent || isCurrent()); };
    const auto prepared = co_await PrepareSkeletonGraphic(beast, isWanted);
    ThrowUnless(isWanted());
    co_await ApplyPreparedSkeletonGraphic(prepared, isAutoPlayIdle, isActive, isCurrent);
}

Task<SpineMD::PreparedPtr> SpineMD::PrepareSkeletonGraphic(BeastPtr beast, IsCurrent isCurrent) {
    if (!beast) co_return nullptr;
    const auto token = lifetime.Token();
    const std::string address = beast->ModelKey();
    const auto loaded = co_await Assets::Load<Template>(address);
    const auto prepared = std::make_shared<PreparedBeast>(beast, loaded);
    ThrowUnless(!token.IsCancelled() && (!isCurrent || isCurrent()));
    if (!loaded) throw std::runtime_error("[SpineMD] 幻獸模型載入失敗：" + address);
    co_return prepared;
}

Task<> SpineMD::ApplyPreparedSkeletonGraphic(PreparedPtr given, bool isAutoPlayIdle, bool isActive,
                                             IsCurrent isCurrent) {
    const auto prepared = std::dynamic_pointer_cast<PreparedBeast>(given);
    if (!prepared) co_return;
    requests.Begin();
    ThrowUnless(!isCurrent || isCurrent());
    ThrowUnless(!prepared->IsReleased());
    Initialize();
    if (!skeletonGraphicUi) throw std::runtime_error("[SpineMD] no screen skeleton: " + Place());
    const std::string address = prepared->beast->ModelKey();
    if (!model || addressableName != address) ShowModel(prepared->Take(), address);
    prepared->Dispose();
    skeleton = skeletonGraphicUi.Get();
    Object().SetActive(isActive);
    if (isAutoPlayIdle) SkeletonGraphicPlayAnim("Idle", true);
}

bool SpineMD::SetSkeletonGraphicVisible(bool visible) {
    Initialize();
    auto* shown = ScreenSkeleton();
    if (!shown) {
        Log::Error("{} stands in the world: only a skeleton on a screen can be shown and hidden", Place());
        return false;
    }
    if (!visible && shown->Alpha() > 0) visibleAlpha = shown->Alpha();
    shown->SetAlpha(visible ? visibleAlpha : 0);
    if (visible) visibleAlpha = 1;
    return true;
}

/// A creature's clips are set by those who show it.
void SpineMD::SkeletonGraphicPlayAnim(const std::string& stateName, bool loop) {
    auto* shown = ScreenSkeleton();
    if (!shown || !shown->Tracks() || animControllerName.empty()) return;
    shown->Tracks()->Set(0, Tables().AnimStateClipMgr->GetClipName(animControllerName, stateName), loop);
}

}  // namespace client
