#include <benchmark/benchmark.h>

#include <boost/json/serialize.hpp>
#include <thread>

#include "data/tables/game_data_manager.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/texture.h"
#include "engine/base/process_state.h"
#include "engine/render/viewpoint.h"
#include "engine/scene/frame.h"
#include "engine/scene/scenes.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"

/// Players and creatures as they are in the game. Run it from the project's root.
namespace client {
namespace {

template <class Condition>
void StepUntil(Condition condition) {
    while (!condition()) Frame::Run(1 / 60.0);
}

void OpenCatalog() {
    ProcessStateBase::DropAll();
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    const auto loading = Tables().ReadData([](int, int) {});
    StepUntil([&] { return loading.IsDone(); });
}

const AvatarIds outfit = {"AT21001", "AT22001", "AT23001", "AT24001", "AT25001", "0", "AT27001", "0", "0", "0"};

Task<Ref<SpineMD>> MakePlayer(int number) {
    const auto look = std::make_shared<Character>();
    look->UpdateModeAvatar(1 + number % 3, 1 + number % 2, outfit);
    look->UpdateModelInfo();
    const auto object = co_await Assets::Instantiate(look->AddressableName, nullptr);
    const Ref<SpineMD> player = object->Get<SpineMD>();
    co_await player->SetAvatarRenderOrder(look);
    player->PlayWalk(true, false);
    co_return player;
}

/// As many dressed players as the argument says, each with a pet, all walking; and the pictures that a camera gets.
void Players(benchmark::State& state) {
    OpenCatalog();
    std::vector<Task<Ref<SpineMD>>> players;
    std::vector<Task<Ref<SceneObject>>> pets;
    for (int i = 0; i < int(state.range(0)); ++i) {
        players.push_back(MakePlayer(i));
        pets.push_back(Assets::Instantiate(fmt::format("BeastModel/CH_m{:05}.prefab", 1 + i % 12), nullptr));
    }
    StepUntil([&] {
        return std::ranges::all_of(players, &Task<Ref<SpineMD>>::IsDone) &&
               std::ranges::all_of(pets, &Task<Ref<SceneObject>>::IsDone);
    });
    for (const auto& pet : pets) pet.Result()->Get<SpineMD>()->PlayWalk(true, true);
    const auto figures = Scenes::FindAll<SkeletonRenderer>();
    for ([[maybe_unused]] auto _ : state) {
        Frame::Run(1 / 60.0);
        for (auto* figure : figures) benchmark::DoNotOptimize(figure->PictureFrom({}));
    }
    state.counters["figures"] = double(figures.size());
}
BENCHMARK(Players)->Arg(50)->Unit(benchmark::kMicrosecond);

/// Frames at the pace of a game, until the work is done. Tells how long the program held them up, in all and at most.
class Held {
 public:
    explicit Held(benchmark::State& of) : state(of) {}
    ~Held() { state.counters["longest frame, ms"] = longest * 1000; }

    void Finish(
        const Task<>& work, const std::function<void()>& use = [] {}) {
        using Clock = std::chrono::steady_clock;
        double all = 0;
        while (!work.IsDone()) {
            std::this_thread::sleep_for(std::chrono::milliseconds(12));
            const auto before = Clock::now();
            Frame::Run(1 / 60.0);
            if (work.IsDone()) use();
            const double frame = std::chrono::duration<double>(Clock::now() - before).count();
            all += frame;
            longest = std::max(longest, frame);
        }
        state.SetIterationTime(all);
    }

 private:
    benchmark::State& state;
    double longest = 0;
};

/// From the wish to see a creature on a screen until it is there.
void CreatureOnScreen(benchmark::State& state) {
    OpenCatalog();
    auto& view = SceneObject::MakeAsleep("view", nullptr, true).Add<SpineMD>();
    view.Object().SetActive(true);
    const auto pet = std::make_shared<const PetData>(Rows<pet_base>().front()->pt_ID);
    Held frames(state);
    for ([[maybe_unused]] auto _ : state) {
        frames.Finish(view.SetSkeletonGraphic(pet), [&] {
            for (const auto& texture : view.SkeletonComponent()->Data()->textures) texture->Pixels();  // to draw it
        });
        view.ResetData();
        Frame::Run(1 / 60.0);
    }
}
BENCHMARK(CreatureOnScreen)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Other clothes for a player who is there already.
void NewClothes(benchmark::State& state) {
    OpenCatalog();
    const auto making = MakePlayer(0);
    StepUntil([&] { return making.IsDone(); });
    const auto player = making.Result();
    Held frames(state);
    for ([[maybe_unused]] auto _ : state) frames.Finish(player->SetAvatarRenderOrder(player->mainChar));
}
BENCHMARK(NewClothes)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client
