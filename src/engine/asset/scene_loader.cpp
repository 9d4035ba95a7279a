#include "engine/asset/scene_loader.h"

#include "engine/asset/assets.h"
#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/scenes.h"
#include "engine/task/waits.h"

namespace engine {

Task<bool> LoadScene(std::string name, SceneLoad how, CancelToken token) {
    const auto content = co_await Assets::Load<Template>("Scenes/" + name);
    co_await NextFrame();
    if (!content) co_return false;
    const ScopeExit release([&content] { Assets::Release(content); });
    token.ThrowIfCancelled();
    const Ref<SceneObject> before = &Scenes::Current();
    // At once, so that what there may be only once does not meet its successor.
    if (how == SceneLoad::InPlace) Scenes::CloseNow(std::string(before->Name()));
    if (how == SceneLoad::Alone)
        for (const auto& open : Scenes::Names()) Scenes::CloseNow(open);
    auto& scene = Scenes::Open(name);
    // Its objects stand at the top of the scene, and none wakes before all are there.
    scene.SetActive(false);
    auto& all = content->Make(&scene);
    while (all.ChildCount() > 0) all.Child(0).SetParent(&scene, false);
    all.DestroyNow();
    scene.SetActive(true);
    if (how == SceneLoad::Added && before) Scenes::MakeCurrent(*before);
    co_return true;
}

Task<bool> LoadScene(int index, SceneLoad how) {
    const auto text = Assets::ReadNow("Scenes/scenes.json");
    const auto names = text ? ParseJson(*text) : std::nullopt;
    const auto* name = names ? FindPath(*names, std::to_string(index)) : nullptr;
    if (!name || !name->is_string()) {
        Log::Error("there is no scene number {}", index);
        co_return false;
    }
    co_return co_await LoadScene(std::string(name->get_string()), how);
}

}  // namespace engine
