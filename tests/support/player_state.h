#pragma once

#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "data/tables/game_data_manager.h"
#include "engine/scene/scenes.h"
#include "standin/rows.h"
#include "tests/support/engine_test.h"
#include "tests/support/fake_server.h"
#include "tests/support/log_recorder.h"
#include "tests/support/small_world.h"
#include "ui/framework/ui_manager.h"

namespace client {

using standin::Rows;

/// The player's state with all tables and texts, no screen, and a server that a test plays.
///
///     Receive<DataPacket::CMail>(6, {1});
class PlayerStateTest : public EngineTest {
 protected:
    /// With the small tables, or with those of the game.
    explicit PlayerStateTest(std::string (*placeOf)(const std::string& address) = &SmallWorld::PlaceOf) {
        SmallWorld::Install();
        Assets::GetCatalog().RewritePaths(placeOf);
        PlayerSetting::Login::account = "lin";
        PlayerSetting::Login::serverId = 1;
        auto& texts = SceneObject::Make("texts").Add<StringManager>();
        auto loading = texts.LoadQQData();
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        loading = Tables().ReadData({});
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        Player().InitData();
    }

    /// Frames until the screen shows; false when it doesn't.
    static bool Shows(UIType type) {
        return StepUntil([type] { return UI().CheckIsShowing(type); });
    }
    /// From now on the catalog lacks that file.
    static void Lose(std::string file) {
        Assets::GetCatalog().RewritePaths(
            [file](const std::string& address) { return address == file ? "missing" : SmallWorld::PlaceOf(address); });
    }

    template <class Packet>
    void Receive(const Packet& packet) {
        server.Send(packet);
    }
    /// A packet of a command and its data.
    template <class Packet>
    void Receive(int cmd, boost::json::array data) {
        Packet packet;
        packet.cmd = uint8_t(cmd);
        packet.data = std::move(data);
        server.Send(packet);
    }

    /// The player gets a pet whose values are all that high.
    void AddPet(const std::string& guid, const std::string& kind, int power, int generation = 1) {
        DataPacket::CPetAdd packet;
        packet.guid = guid;
        packet.gid = kind;
        packet.abilityLv = 1;
        boost::json::array attributes(21, 0);
        for (size_t i = 0; i < 6; ++i) attributes[i] = power;
        packet.data = {attributes, boost::json::array{"SK100001"}, 1, "", 1, 0, generation};
        Receive(packet);
    }

    FakeServer server;
    LogRecorder log;
};

}  // namespace client
