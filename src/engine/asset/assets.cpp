#include "engine/asset/assets.h"

#include <chrono>
#include <deque>
#include <map>
#include <unordered_map>

#include "engine/asset/template.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/frame.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

class EmptyCatalog : public Catalog {
 public:
    Task<std::optional<std::string>> Read(std::string) override { co_return std::nullopt; }
    std::optional<std::string> ReadNow(const std::string&) override { return {}; }
    bool Has(const std::string&) const override { return false; }
    std::optional<int64_t> MissingBytes(const std::string&) override { return {}; }
    Task<bool> Download(std::string, std::function<void(DownloadProgress)>) override { co_return false; }
    Task<> ClearCache() override { co_return; }
    Task<std::vector<std::string>> FindUpdates() override { co_return {}; }
    Task<bool> ApplyUpdates(std::vector<std::string>) override { co_return false; }
};

using Key = std::pair<std::string, std::string>;  // kind and address

struct Entry {
    Task<AnyAsset> loading;
    AnyAsset asset;
    int held = 0;
};

struct State {
    std::unique_ptr<Catalog> catalog = std::make_unique<EmptyCatalog>();
    std::map<Key, Entry> entries;
    std::unordered_map<const void*, Key> keys;
    std::unordered_map<Ref<SceneObject>, AnyAsset> instances;
    std::deque<struct HandOver*> finished;

    ~State();
};
ProcessState<State> state;

std::map<std::string_view, AssetLoader::Load>& Loaders() {
    static auto* loaders = new std::map<std::string_view, AssetLoader::Load>;
    return *loaders;
}

/// Waits for the place of the frame at which finished loads are handed over.
struct HandOver {
    std::coroutine_handle<> waiter;
    bool isOver = false;  // the program, or a test

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> coroutine) {
        waiter = coroutine;
        state->finished.push_back(this);
    }
    void await_resume() const {
        if (isOver) throw OperationCancelled();
    }
};

State::~State() {
    for (auto* load : std::exchange(finished, {})) {
        load->isOver = true;
        load->waiter.resume();
    }
}

void HandOverFinished() {
    using namespace std::chrono;
    const auto end = steady_clock::now() + milliseconds(4);  // a hundred small tables do not take a hundred frames
    auto& finished = state->finished;
    do {
        for (size_t left = finished.size(); left > 0; --left) {
            auto* next = finished.front();
            finished.pop_front();
            next->waiter.resume();
        }
    } while (!finished.empty() && steady_clock::now() < end);
}
const Frame::Step handOver{Frame::Place::Assets, &HandOverFinished};

Task<AnyAsset> LoadFresh(std::string kind, std::string address) {
    const auto loader = Loaders().find(kind);
    AnyAsset asset;
    if (loader == Loaders().end())
        Log::Error("no loader for the kind {} of {}", kind, address);
    else
        asset = co_await loader->second(address);
    co_await HandOver();
    state->entries[{kind, address}].loading = {};
    co_return asset;
}

Task<AnyAsset> LoadText(std::string address) {
    auto text = co_await Assets::GetCatalog().Read(address);
    if (!text) {
        Log::Warning("there is no text {}", address);
        co_return nullptr;
    }
    co_return std::make_shared<const TextAsset>(TextAsset{address, std::move(*text)});
}
const AssetLoader texts{assetKind<TextAsset>, &LoadText};

}  // namespace

AssetLoader::AssetLoader(std::string_view kind, Load load) {
    Loaders()[kind] = load;
}

Catalog& Assets::GetCatalog() {
    return *state->catalog;
}

void Assets::Install(std::unique_ptr<Catalog> catalog) {
    state->catalog = std::move(catalog);
}

Task<AnyAsset> Assets::LoadAny(std::string kind, std::string address) {
    const Key key{kind, address};
    AnyAsset asset;
    if (const auto known = state->entries.find(key); known != state->entries.end() && known->second.asset) {
        asset = known->second.asset;
        co_await HandOver();
    } else {
        auto loading = state->entries[key].loading;  // one load serves all who ask meanwhile
        if (loading.IsDone()) {
            loading = LoadFresh(kind, address);
            state->entries[key].loading = loading;
        }
        asset = co_await loading;
    }
    auto& entry = state->entries[key];
    if (!asset) {
        if (entry.held == 0 && entry.loading.IsDone()) state->entries.erase(key);
        co_return nullptr;
    }
    entry.asset = asset;
    ++entry.held;
    state->keys[asset.get()] = key;
    co_return asset;
}

bool Assets::Release(const AnyAsset& asset) {
    const auto key = state->keys.find(asset.get());
    if (!asset || key == state->keys.end()) return false;
    const auto entry = state->entries.find(key->second);
    if (--entry->second.held > 0) return true;
    const auto last = std::move(entry->second.asset);  // its end may release others
    state->keys.erase(key);
    state->entries.erase(entry);
    return true;
}

Task<Ref<SceneObject>> Assets::Instantiate(std::string address, Ref<SceneObject> parent, CancelToken token) {
    const auto pattern = co_await Load<Template>(address);
    if (!pattern) co_return nullptr;
    if (parent.WasDestroyed() || token.IsCancelled()) {
        Release(pattern);
        co_return nullptr;
    }
    auto& object = pattern->Make(parent.Get());
    const Ref<SceneObject> instance = &object;
    if (!instance) {  // it destroyed itself while it woke
        Release(pattern);
        co_return nullptr;
    }
    state->instances[instance] = pattern;
    object.GetTransform().WhenDestroyed([instance] {
        const auto held = state->instances.extract(instance);
        if (!held.empty()) Release(held.mapped());
    });
    co_return instance;
}

bool Assets::ReleaseInstance(const Ref<SceneObject>& object) {
    if (!object || !state->instances.contains(object)) return false;
    object->Destroy();
    return true;
}

std::vector<std::string> Assets::Held() {
    std::vector<std::string> held;
    for (const auto& [key, entry] : state->entries)
        if (entry.held > 0) held.push_back(fmt::format("{} {} x{}", key.first, key.second, entry.held));
    return held;
}

}  // namespace engine
