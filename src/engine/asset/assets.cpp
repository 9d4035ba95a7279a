/*
 * Loads assets by kind and address, shares them, and counts how often each was loaded until
 * Release has been called as often. LoadAny takes an asset already held, joins a load that is
 * running, or starts LoadFresh; in each case the caller goes on only when HandOverFinished resumes
 * the waiting loads in its place of the frame. The counts belong to the asset itself, while newest
 * leads from a key to the asset that new callers get. Instantiate ties one load to the life of the
 * object it makes.
 */
#include "engine/asset/assets.h"

#include <algorithm>
#include <chrono>
#include <deque>
#include <limits>
#include <map>
#include <unordered_map>

#include "engine/asset/slow_loads.h"
#include "engine/asset/template.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/scene/frame.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

// Serves until Install is called: nothing exists and every request ends at once.
class EmptyCatalog : public Catalog {
 public:
    Task<std::optional<std::string>> Read(std::string) override { co_return std::nullopt; }
    std::optional<std::string> ReadNow(const std::string&) override { return {}; }
    bool Has(const std::string&) const override { return false; }
    std::optional<int64_t> MissingBytes(const std::string&) override { return {}; }
    Task<bool> Download(std::string, std::function<void(DownloadProgress)>) override { co_return false; }
    Task<> CleanCache() override { co_return; }
    Task<> ClearCache() override { co_return; }
    Task<std::vector<std::string>> FindUpdates() override { co_return {}; }
    Task<bool> ApplyUpdates(std::vector<std::string>) override { co_return false; }
};

using Key = std::pair<std::string, std::string>;  // kind and address

struct Holding {
    Key key;
    AnyAsset asset;
    // One for each caller who got it, also when several shared one load.
    int loads = 0;
};

struct State {
    std::unique_ptr<Catalog> catalog = std::make_unique<EmptyCatalog>();
    std::map<Key, Task<AnyAsset>> loading;  // one load serves all who ask meanwhile
    std::unordered_map<const void*, Holding> held;
    std::map<Key, AnyAsset> newest;  // of those held: one address may have been loaded anew meanwhile
    int edition = 0;
    std::unordered_map<Ref<SceneObject>, AnyAsset> instances;
    // Not owned: these lie in the coroutines that wait, and are gone once those go on.
    std::deque<struct HandOver*> finished;

    ~State();
};
ProcessState<State> state;

std::map<std::string_view, AssetLoader::Load>& Loaders() {
    // Made at first use, as AssetLoaders in several files register before main in no certain
    // order. It is never deleted, so it also outlasts them.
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
    // Those still waiting are resumed to throw OperationCancelled, so that their coroutines unwind
    // and do not hang for good.
    for (auto* load : std::exchange(finished, {})) {
        load->isOver = true;
        load->waiter.resume();
    }
}

// What loads may take of a frame's time: a hundred small tables do not take a hundred frames. Where frames are long, on
// a busy device, they bring as much as many short ones.
double share = 0.25;

void HandOverFinished() {
    using std::chrono::steady_clock;
    const auto start = steady_clock::now();
    // At 60 frames a second this is about 4 ms, and 50 ms when a frame takes 0.2 seconds.
    const std::chrono::duration<double> most(share * std::clamp(Clock::UnscaledDelta(), 1 / 60.0f, 1.0f));
    // With a share of 0 the rounds follow from the frame's length instead: 2 for one of 1/30
    // second. The 0.5 taken off below keeps rounding from adding another.
    const double least = share == 0 ? 60 * Clock::UnscaledDelta() : 0;
    auto& finished = state->finished;
    int steps = 0;
    do {
        // Only those here when the round begins; loads that finish because of them wait for the
        // next one. A round is not cut short, and the first runs whatever time there is.
        for (size_t left = finished.size(); left > 0; --left) {
            auto* next = finished.front();
            // Taken out before it is resumed, since resuming ends the HandOver and may add others
            // to the queue.
            finished.pop_front();
            next->waiter.resume();
        }
        ++steps;
    } while (!finished.empty() && (steps < least - 0.5 || steady_clock::now() - start < most));
}
const Frame::Step handOver{Frame::Place::Assets, &HandOverFinished};

// The texts are taken by value, because the coroutine outlives the call that began it. A load that
// fails is reported and gives null.
Task<AnyAsset> LoadFresh(std::string kind, std::string address) {
    const auto loader = Loaders().find(kind);
    AnyAsset asset;
    if (loader == Loaders().end())
        Log::Error("no loader for the kind {} of {}", kind, address);
    else
        try {
            asset = co_await loader->second(address);
        } catch (const OperationCancelled&) {
            throw;
        } catch (...) {
            ReportUnhandledError(kind + " " + address, std::current_exception());
        }
    co_await HandOver();
    // Only now, after the wait, so that whoever asks in the meantime still joins this load.
    state->loading.erase({kind, address});
    co_return asset;
}

Task<AnyAsset> LoadText(std::string address) {
    // The address is used as it stands, with no ending added.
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
    // The key is only a view, so the text of the kind must last as long as the program. A second
    // loader for a kind replaces the first.
    Loaders()[kind] = load;
}

Catalog& Assets::GetCatalog() {
    return *state->catalog;
}

void Assets::Install(std::unique_ptr<Catalog> catalog) {
    state->catalog = std::move(catalog);
}

void Assets::ReadAnew() {
    // What is held stays held and can still be released; only the way to it by its key is gone, so
    // the next request loads afresh.
    state->newest.clear();
    ++state->edition;
}

int Assets::Edition() {
    return state->edition;
}

void Assets::HandOverWithoutHaste() {
    share = std::numeric_limits<double>::infinity();
}

void HandOverSlowly() {
    share = 0;
}

Task<AnyAsset> Assets::LoadAny(std::string kind, std::string address) {
    const Key key{kind, address};
    AnyAsset asset;
    if (const auto known = state->newest.find(key); known != state->newest.end()) {
        asset = known->second;
        // Even a known asset comes at the usual place of the frame. The copy above keeps it should
        // it be released during the wait.
        co_await HandOver();
    } else if (const auto running = state->loading.find(key); running != state->loading.end()) {
        asset = co_await running->second;
    } else {
        const auto loading = LoadFresh(kind, address);
        // LoadFresh removes this entry itself. It cannot do so too early, as HandOver always
        // suspends it first.
        state->loading[key] = loading;
        asset = co_await loading;
    }
    if (!asset) co_return nullptr;
    // After the wait, as the last holder may have released the asset meanwhile; then it is entered
    // anew.
    auto& holding = state->held[asset.get()];
    holding.key = key;
    holding.asset = asset;
    ++holding.loads;
    state->newest[key] = asset;
    co_return asset;
}

AnyAsset Assets::LoadAnyHeld(const std::string& kind, const std::string& address) {
    const auto known = state->newest.find({kind, address});
    if (known == state->newest.end()) return nullptr;
    // Everything in newest is also in held, because Release removes both together, so at() finds
    // it.
    ++state->held.at(known->second.get()).loads;
    return known->second;
}

// Returns false for an asset that is not held, and true also when other loads remain.
bool Assets::Release(const AnyAsset& asset) {
    const auto known = state->held.find(asset.get());
    if (known == state->held.end()) return false;
    if (--known->second.loads > 0) return true;
    const auto last = std::move(known->second);  // its end may release others
    state->held.erase(known);
    const auto newest = state->newest.find(last.key);
    // After ReadAnew the key may lead to a newer asset, which must stay.
    if (newest != state->newest.end() && newest->second == last.asset) state->newest.erase(newest);
    return true;
}

Task<Ref<SceneObject>> Assets::Instantiate(std::string address, Ref<SceneObject> parent, CancelToken token) {
    const auto pattern = co_await Load<Template>(address);
    if (!pattern) co_return nullptr;
    // Either may have happened during the load; then its count has to be given back.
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
        // Whoever extracts the entry releases the load, this callback or ReleaseInstance, so it
        // happens once.
        const auto held = state->instances.extract(instance);
        if (!held.empty()) Release(held.mapped());
    });
    co_return instance;
}

bool Assets::ReleaseInstance(const Ref<SceneObject>& object) {
    if (!object) return false;
    // Taken out before Destroy, so that the callback set in Instantiate finds nothing more to
    // release.
    const auto known = state->instances.extract(object);
    if (known.empty()) return false;
    object->Destroy();
    return Release(known.mapped());
}

std::vector<std::string> Assets::Held() {
    std::vector<std::string> held;
    for (const auto& [asset, holding] : state->held)
        held.push_back(fmt::format("{} {} x{}", holding.key.first, holding.key.second, holding.loads));
    // The map has no order of its own; sorted, lines such as "StateMachine Animation/Door x2" can
    // be compared.
    std::ranges::sort(held);
    return held;
}

}  // namespace engine
