/*
 * Times frames of the plaza with one or sixty walking players among the residents from the tables.
 * EnterPlaza loads the tables, the player's data and the scene, in that order. Then the benchmark
 * plays the server: it gives finished packets straight to the manager's handlers, with no bytes or
 * cipher between, and runs frames until the people are there. In the timed loop the players are
 * sent to and fro, and each frame ends with the pictures of the canvases on screen.
 */
#include <benchmark/benchmark.h>

#include <boost/json/serialize.hpp>

#include "app/config.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/tables/game_data_manager.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/scene_loader.h"
#include "engine/base/process_state.h"
#include "engine/base/split_reader.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "net/mud_client_mgr.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/npc_ctrl.h"

/// People in the plaza. Run it from the project's root.
namespace client {
namespace {

// Has no limit, so whatever is awaited here must really come.
template <class Condition>
void StepUntil(Condition condition) {
    while (!condition()) Frame::Run(1 / 60.0);
}

void EnterPlaza() {
    ProcessStateBase::DropAll();
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    const auto tables = Tables().ReadData([](int, int) {});
    StepUntil([&] { return tables.IsDone(); });
    Player().InitData();
    // Set before the scene loads, so that code which runs during the loading already finds the new
    // name.
    CommonServices::curSceneName() = Config::SceneName::Plaza;
    const auto scene = LoadScene(Config::SceneName::Plaza);
    StepUntil([&] { return scene.IsDone(); });
    Frame::Run(1 / 60.0);
}

/// Residents and creatures, as the server shows them.
void ShowResidents() {
    for (const auto* row : Rows<npc_data>()) {
        // The position is a text with commas: from "12,0,30" the packet gets an x of 12 and a z of
        // 30, and the middle part isn't used.
        const SplitReader place(row->npc_position, ',');
        DataPacket::CCharShowNPC packet;
        packet.guid = packet.oid = packet.npcId = row->npc_id;
        packet.x = int16_t(place.Number(0));
        packet.z = int16_t(place.Number(2));
        packet.npcType = SceneActor::OfTheStory;
        // Only residents of area 1 are shown; for the other rows the packet is filled and dropped.
        if (row->area_id == "1") CommonServices::ClientManager().CCharShowNPC.handler(packet);
    }
}

/// As many players as the argument says, all of them in sight and walking to and fro, each with a creature behind.
void PeopleInSight(benchmark::State& state) {
    EnterPlaza();
    auto& packets = CommonServices::ClientManager();
    const int count = int(state.range(0));
    const auto nameOf = [](int i) { return "player-" + std::to_string(i); };
    for (int i = 0; i < count; ++i) {
        DataPacket::CCharShow packet;
        packet.guid = packet.gid = nameOf(i);
        // Rows of twelve, 2 apart, with 4 between the rows: player 59 stands at 52 + 22 = 74 and
        // 30 + 16 = 46. Race and gender go round in steps of three and two, so six players in a
        // row differ in look.
        packet.x = int16_t(52 + i % 12 * 2);
        packet.z = int16_t(30 + i / 12 * 4);
        packet.race = uint8_t(1 + i % 3);
        packet.gender = uint8_t(1 + i % 2);
        packet.data = {"0", "PT00001"};
        packets.CCharShow.handler(packet);
    }
    const auto isThere = [](const CharacterBase* one) { return one->IsReady(); };
    const auto& people = *CharacterCtrl::Instance();
    StepUntil([&] {
        const auto all = people.GetPlayerBasesSnapshot(true);
        // The count must be compared as well: all_of is true for an empty list, and the wait would
        // end before anyone came.
        return int(all.size()) == count && std::ranges::all_of(all, isThere);
    });

    ShowResidents();
    // One resident stands for all of them. It must be in area 1 of the table, or this wait has no
    // end.
    StepUntil([] { return NpcCtrl::Instance()->HasNpc("NC00016"); });

    int frame = 0;
    for ([[maybe_unused]] auto _ : state) {
        // New targets go out in frames 0, 60, 120 and so on, inside the timing, so those frames
        // cost more than the rest.
        if (frame++ % 60 == 0)
            for (int i = 0; i < count; ++i) {
                DataPacket::CCharMove move;
                move.guid = nameOf(i);
                // The counter is already one further here. At 1 the target is the player's own
                // place, at 61 it is 5 to the right, and at 121 it is the old place again.
                move.x = int16_t(52 + i % 12 * 2 + (frame / 60 % 2 ? 5 : 0));
                move.z = int16_t(30 + i / 12 * 4);
                packets.CCharMove.handler(move);
            }
        Frame::Run(1 / 60.0);
        for (auto* canvas : Canvas::OnScreen()) benchmark::DoNotOptimize(&canvas->Picture());
    }
}
BENCHMARK(PeopleInSight)->Arg(1)->Arg(60)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client
