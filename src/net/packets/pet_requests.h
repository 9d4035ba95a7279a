#pragma once

#include "net/packets/packet.h"

/// Requests to the game server: eggs, training, pets and their treasures.
namespace DataPacket {

/// Searches a zone for eggs.
struct SEggHunt : ToGameServer<SEggHunt, 11> {
    static constexpr std::string_view summary = "探險尋蛋";

    std::string zoneId;
    uint8_t element = 0;
    Values data;
    RECORD(SEggHunt, zoneId, element, data)

    void SendData(const std::string& zoneId, int element, const Values& data = {}) {
        this->zoneId = zoneId;
        this->element = element;
        this->data = data;
        Send();
    }
};

/// Does something with an egg box: hatch, care, feed, train.
struct SEggHatch : ToGameServer<SEggHatch, 12> {
    static constexpr std::string_view summary = "培訓屋";

    uint8_t cmd = 0, pos = 0;
    Values data;
    RECORD(SEggHatch, cmd, pos, data)

    void SendData(int cmd, int pos, const Values& data = {});
    static std::string_view SendCmdName(int cmd);
};

/// Lets a pet go.
struct SPetDestroy : ToGameServer<SPetDestroy, 16> {
    static constexpr std::string_view summary = "走私幻獸";

    std::string guid;
    RECORD(SPetDestroy, guid)

    void SendData(const std::string& guid) {
        this->guid = guid;
        Send();
    }
};

/// Makes an ability of a treasure stronger.
struct SPetGemRefine : ToGameServer<SPetGemRefine, 17> {
    static constexpr std::string_view summary = "幻獸祕寶強化";

    std::string guid, abilityId;
    uint8_t times = 0;
    RECORD(SPetGemRefine, guid, abilityId, times)

    void SendData(const std::string& guid, const std::string& abilityId, int times) {
        this->guid = guid;
        this->abilityId = abilityId;
        this->times = times;
        Send();
    }
};

/// Takes a treasure apart.
struct SPetGemDestroy : ToGameServer<SPetGemDestroy, 18> {
    static constexpr std::string_view summary = "幻獸祕寶分解";

    std::string guid;
    RECORD(SPetGemDestroy, guid)

    void SendData(const std::string& guid) {
        this->guid = guid;
        Send();
    }
};

/// Chooses the pet that follows the player.
struct SPetWalk : ToGameServer<SPetWalk, 21> {
    static constexpr std::string_view summary = "設定跟隨幻獸";

    std::string petGuid;
    RECORD(SPetWalk, petGuid)

    void SendData(const std::string& petGuid) {
        this->petGuid = petGuid;
        Send();
    }
};

/// Gives a pet a nickname.
struct SPetNickname : ToGameServer<SPetNickname, 22> {
    static constexpr std::string_view summary = "設定幻獸暱稱";

    std::string petGuid, nickname;
    RECORD(SPetNickname, petGuid, nickname)

    void SendData(const std::string& petGuid, const std::string& nickname) {
        this->petGuid = petGuid;
        this->nickname = nickname;
        Send();
    }
};

/// Does something at the farm's breeding places.
struct SPetGene : ToGameServer<SPetGene, 27> {
    static constexpr std::string_view summary = "幻獸基因培育所";

    uint8_t cmd = 0, pos = 0;
    Values data;
    RECORD(SPetGene, cmd, pos, data)

    void SendData(int cmd, int pos, const Values& data = {}) {
        this->cmd = cmd;
        this->pos = pos;
        this->data = data;
        Send();
    }
};

/// Raises the level of a pet's ability.
struct SPetAbilityLv : ToGameServer<SPetAbilityLv, 28> {
    static constexpr std::string_view summary = "升級寵物特性";

    std::string petGuid;
    RECORD(SPetAbilityLv, petGuid)

    void SendData(const std::string& petGuid) {
        this->petGuid = petGuid;
        Send();
    }
};

/// Takes a pet's ability back to its first level.
struct SPetAbilityReset : ToGameServer<SPetAbilityReset, 29> {
    static constexpr std::string_view summary = "重置寵物特性";

    std::string petGuid;
    RECORD(SPetAbilityReset, petGuid)

    void SendData(const std::string& petGuid) {
        this->petGuid = petGuid;
        Send();
    }
};

/// Does something with what the farm earns by itself.
struct SGarden : ToGameServer<SGarden, 30> {
    static constexpr std::string_view summary = "幻獸園地";

    uint8_t cmd = 0;
    Values data;
    RECORD(SGarden, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Marks a treasure.
struct SGemTag : ToGameServer<SGemTag, 45> {
    static constexpr std::string_view summary = "祕寶標記";

    std::string gemGuid;
    uint8_t tagIdx = 0;
    RECORD(SGemTag, gemGuid, tagIdx)

    void SendData(const std::string& gemGuid, int tagIdx) {
        this->gemGuid = gemGuid;
        this->tagIdx = tagIdx;
        Send();
    }
};

/// Does something as the beast master: fables, blessings, levels.
struct SBeastMaster : ToGameServer<SBeastMaster, 50> {
    static constexpr std::string_view summary = "幻獸師系統";

    uint8_t cmd = 0;
    Values data;
    RECORD(SBeastMaster, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Does something with a soul beast.
struct SSoulBeast : ToGameServer<SSoulBeast, 51> {
    static constexpr std::string_view summary = "靈獸";

    uint8_t cmd = 0;
    std::string beastId;
    Values data;
    RECORD(SSoulBeast, cmd, beastId, data)

    void SendData(int cmd, const std::string& beastId, const Values& data = {}) {
        this->cmd = cmd;
        this->beastId = beastId;
        this->data = data;
        Send();
    }
};

/// Does something with a pet's heart.
struct SPetLove : ToGameServer<SPetLove, 59> {
    static constexpr std::string_view summary = "幻獸愛心";

    uint8_t cmd = 0;
    std::string petId;
    RECORD(SPetLove, cmd, petId)

    void SendData(int cmd, const std::string& petId) {
        this->cmd = cmd;
        this->petId = petId;
        Send();
    }
};

/// Marks a pet.
struct SPetTag : ToGameServer<SPetTag, 60> {
    static constexpr std::string_view summary = "幻獸標記";

    std::string petGuid;
    uint8_t tagIdx = 0;
    RECORD(SPetTag, petGuid, tagIdx)

    void SendData(const std::string& petGuid, int tagIdx) {
        this->petGuid = petGuid;
        this->tagIdx = tagIdx;
        Send();
    }
};

}  // namespace DataPacket
