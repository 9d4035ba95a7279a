#pragma once

#include "net/packets/packet.h"

/// Requests to the game server: fights and the modes around them.
namespace DataPacket {

/// Starts a fight on a stage; the loading overlay shows until it begins.
struct SFight : ToGameServer<SFight, 7> {
    static constexpr std::string_view summary = "戰鬥類型輸入";

    std::string sid;
    Values data;
    RECORD(SFight, sid, data)

    /// Shows the loading overlay.
    engine::Event<> activeLoading;

    void SendData(const std::string& sid, const Values& data = {});
};

/// One command in a fight: who does what to whom.
struct SFightCmd : ToGameServer<SFightCmd, 8> {
    static constexpr std::string_view summary = "戰鬥指令輸入";

    uint8_t cmd = 0, source = 0, target = 0;
    RECORD(SFightCmd, cmd, source, target)

    void SendData(int cmd, int source, int target) {
        this->cmd = cmd;
        this->source = source;
        this->target = target;
        Send();
    }
};

/// The client has finished showing a fight's round or plot.
struct SFightDemo : ToGameServer<SFightDemo, 9> {
    static constexpr std::string_view summary = "通知戰鬥或劇情演示完畢";

    uint8_t cmd = 0;
    RECORD(SFightDemo, cmd)

    void SendData(int cmd) {
        this->cmd = cmd;
        Send();
    }
};

/// Looks for an opponent to duel with.
struct SShuraba : ToGameServer<SShuraba, 19> {
    static constexpr std::string_view summary = "要求修羅場決鬥配對";

    uint8_t extent = 0;
    RECORD(SShuraba, extent)

    void SendData(int extent) {
        this->extent = extent;
        Send();
    }
};

/// Does something in the season of the rainbow cup.
struct SRainbow : ToGameServer<SRainbow, 25> {
    static constexpr std::string_view summary = "彩虹盃季賽";

    uint8_t cmd = 0;
    Values data;
    RECORD(SRainbow, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Fights through the stages of a resource area again, or adds tries after an advert.
struct SResourceEpisode : ToGameServer<SResourceEpisode, 32> {
    static constexpr std::string_view summary = "資源章節掃蕩關卡或觀看廣告增加挑戰次數";

    std::string ep_id;
    uint8_t times = 0;
    RECORD(SResourceEpisode, ep_id, times)

    void SendData(const std::string& ep_id, int times) {
        this->ep_id = ep_id;
        this->times = times;
        Send();
    }
};

/// Does something on the island of the melee.
struct SMelee : ToGameServer<SMelee, 36> {
    static constexpr std::string_view summary = "亂鬥之島";

    uint8_t cmd = 0, arg = 0;
    RECORD(SMelee, cmd, arg)

    void SendData(int cmd, int arg) {
        this->cmd = cmd;
        this->arg = arg;
        Send();
    }
};

/// Sets up a team of pets.
struct SPetParty : ToGameServer<SPetParty, 15> {
    static constexpr std::string_view summary = "設定幻獸隊伍編成資料";

    uint8_t cmd = 0, pos = 0;
    Values data;
    RECORD(SPetParty, cmd, pos, data)

    void SendData(int cmd, int pos, const Values& data = {}) {
        this->cmd = cmd;
        this->pos = pos;
        this->data = data;
        Send();
    }
};

}  // namespace DataPacket
