#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>
#include <glm/glm.hpp>

#include "app/main_flow.h"
#include "data/state/data_center.h"
#include "data/tables/game_data_manager.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/scene_loader.h"
#include "engine/base/process_state.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "game/pets/list_filters.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "standin/game.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"

/// What a very rich player's login costs, against parsing the lists in its packets without keeping anything.
namespace {

using namespace client;

std::vector<Bytes> Frames(const char* login = "user-rich") {
    standin::Game game;
    return game.LoginStream(login);
}

/// Every list in the packets; they travel as text that a zero ends.
std::vector<std::string> Lists(const std::vector<Bytes>& frames) {
    std::vector<std::string> lists;
    for (const auto& frame : frames) {
        // A bracket may also be a byte of a number or of another text, so each one is only tried.
        // If the text up to the next zero doesn't parse, the search goes on one byte later; if it
        // does, the search goes on behind it, so that inner lists aren't counted again. In the
        // bytes [ 5 [ 1 ] 0, where 5 is a raw byte, the first try fails and the second finds [1].
        for (auto at = std::find(frame.begin(), frame.end(), '['); at != frame.end();) {
            const auto end = std::find(at, frame.end(), 0);
            const std::string text(at, end);
            boost::system::error_code error;
            boost::json::parse(text, error);
            if (!error) lists.push_back(text);
            at = std::find(error ? at + 1 : end, frame.end(), '[');
        }
    }
    return lists;
}

void ParsingOnly(benchmark::State& state) {
    const auto lists = Lists(Frames());
    for ([[maybe_unused]] auto _ : state)
        for (const auto& text : lists) benchmark::DoNotOptimize(boost::json::parse(text));
    state.counters["lists"] = double(lists.size());
}
BENCHMARK(ParsingOnly)->Name("rich login, parsed only")->Unit(benchmark::kMillisecond);

// Asks before the first frame, so a condition that holds already costs none. There is no limit:
// one that never holds keeps the program here.
template <class Condition>
void StepUntil(Condition condition) {
    while (!condition()) engine::Frame::Run(1 / 60.0);
}

/// A fresh program with all its tables that waits for a server's first message.
void Connect() {
    engine::ProcessStateBase::DropAll();
    engine::Assets::Install(std::make_unique<engine::DiskCatalog>("catalog"));
    // Nobody awaits this task; the next line watches for its outcome instead, the login screen
    // without the loading screen over it.
    engine::LoadScene("Init").Forget();
    StepUntil([] { return UI().CheckIsShowing(UIType::LoginUI) && !LoadingUI::Showing(); });
    const auto reading = Tables().ReadData({});
    StepUntil([&] { return reading.IsDone(); });
    Player().InitData();
    Network::ServerManager().FirstPacketLPCTalkVersion(GAME_SERVER_ID, {});
    Network::ClientManager().ResetFirstReceive(GAME_SERVER_ID, {});
}

/// Up to "that was all".
void Play(const Bytes& bytes) {
    auto& client = Network::ClientManager();
    constexpr size_t tag = 64;  // opens the connection, and comes whole
    for (size_t at = 0; at < bytes.size();) {
        // A stream of 5000 bytes goes in as pieces of 64, 2000, 2000 and 936. The cuts ignore
        // where messages end, so the client has to put split ones together.
        const size_t size = std::min(bytes.size() - at, at == 0 ? tag : size_t(2000));
        client.ResolvePacket(GAME_SERVER_ID, ByteView(bytes).subspan(at, size));
        client.ReadNetProtocol(GAME_SERVER_ID);
        at += size;
    }
    // One read for each piece may leave messages waiting, so reading goes on until the flag is
    // set. The limit keeps a stream that never sets it from holding the benchmark forever.
    for (int i = 0; i < 1000 && !DataCenter::isFinishUserQuest; ++i) client.ReadNetProtocol(GAME_SERVER_ID);
}

Bytes Stream(const char* login = "user-rich") {
    Bytes all;
    for (const auto& frame : Frames(login)) all.insert(all.end(), frame.begin(), frame.end());
    // Enciphered in one pass after joining, so the bytes must be played from the start and in
    // order.
    return standin::ClientLink().Encipher(all);
}

double UsedMemory() {
    const auto used = mallinfo2();
    // The first number counts the blocks in use on the heap. Large blocks that malloc maps on
    // their own are only in the second, so both are needed.
    return double(used.uordblks + used.hblkhd);
}

void Playing(benchmark::State& state) {
    const Bytes bytes = Stream();
    double kept = 0;
    for ([[maybe_unused]] auto _ : state) {
        state.PauseTiming();
        Connect();
        const double before = UsedMemory();
        state.ResumeTiming();
        Play(bytes);
        state.PauseTiming();
        // Taken while the clock stands and before the next round drops the state. The value of the
        // last round is the one reported.
        kept = UsedMemory() - before;
        // Tells a stream that was played to its end from one that stopped early and only looks
        // fast.
        if (Player().pets.Size() != 2000) state.SkipWithError("pets are missing");
        state.ResumeTiming();
    }
    state.counters["kept/stream"] = kept / double(bytes.size());
    engine::ProcessStateBase::DropAll();
}
// The count is fixed because the library would choose it by the timed part alone, and each round
// also has a whole Connect outside of it.
BENCHMARK(Playing)->Name("rich login, played")->Unit(benchmark::kMillisecond)->Iterations(60);

void SortingPets(benchmark::State& state) {
    Connect();
    Play(Stream());
    PetFilter filter;
    filter.generation = 1;
    for ([[maybe_unused]] auto _ : state) {
        // Gathered afresh in each iteration. Sorting the same vector again would measure a list
        // that is in order already.
        std::vector<std::shared_ptr<Pet>> pets;
        for (const auto& [guid, pet] : Player().pets) pets.push_back(pet);
        Pet::OrderPets(pets, PetOrder(state.range(0)), Order::Descending);
        benchmark::DoNotOptimize(std::ranges::count_if(pets, [&](const auto& pet) { return filter.Fits(*pet); }));
    }
    engine::ProcessStateBase::DropAll();
}
// Runs once for each order from Power to Speed, both included; the number reaches the function as
// the range.
BENCHMARK(SortingPets)
    ->Name("2,000 pets, sorted and filtered")
    ->DenseRange(int(PetOrder::Power), int(PetOrder::Speed))
    ->Unit(benchmark::kMillisecond);

/// From the tap until the screen is ready, all its kinds sorted and those in sight drawn.
void OpeningPets(benchmark::State& state, const char* login) {
    Connect();
    Play(Stream(login));
    for ([[maybe_unused]] auto _ : state) {
        const auto shown = UI().Show(UIType::PetUpUI, {}, false);
        StepUntil([&] { return shown.IsDone(); });
        for (auto* canvas : engine::Canvas::OnScreen()) benchmark::DoNotOptimize(&canvas->Picture());
        // Closing, and the frame after it, stay outside the timing, but they are needed for the
        // next round to open the screen anew.
        state.PauseTiming();
        UI().Close(UIType::PetUpUI);
        engine::Frame::Run(1 / 60.0);
        state.ResumeTiming();
    }
    engine::ProcessStateBase::DropAll();
}
BENCHMARK_CAPTURE(OpeningPets, Few, "user-settled")
    ->Name("6 pets, opened to be awakened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpeningPets, Many, "user-rich")
    ->Name("2,000 pets, opened to be awakened")
    ->Unit(benchmark::kMillisecond);

}  // namespace
