#pragma once

#include "net/packets/packet.h"

/// Requests to the game server: items, rewards, shops, quests and activities.
namespace DataPacket {

/// Claims the reward of a built-in event.
struct SReward : ToGameServer<SReward, 6> {
    static constexpr std::string_view summary = "領取系統玩法和各式儲值獎勵(以內建事件編號為依據)";

    int16_t eventId = 0;
    Values data;
    RECORD(SReward, eventId, data)

    void SendData(int eventId, const Values& data = {}) {
        this->eventId = eventId;
        this->data = data;
        Send();
    }
};

/// Uses items.
struct SUse : ToGameServer<SUse, 14> {
    static constexpr std::string_view summary = "使用物品";

    std::string guid;
    int16_t amount = 0;
    Values data;
    RECORD(SUse, guid, amount, data)

    void SendData(const std::string& guid, int amount, const Values& data = {}) {
        this->guid = guid;
        this->amount = amount;
        this->data = data;
        Send();
    }
};

/// Buys points for a pass.
struct SBuyBpExp : ToGameServer<SBuyBpExp, 35> {
    static constexpr std::string_view summary = "購買通行證點數";

    std::string event_id;
    int16_t amount = 0;
    RECORD(SBuyBpExp, event_id, amount)

    void SendData(const std::string& event_id, int amount) {
        this->event_id = event_id;
        this->amount = amount;
        Send();
    }
};

/// Does something in the storylines.
struct SStoryline : ToGameServer<SStoryline, 37> {
    static constexpr std::string_view summary = "劇情任務";

    uint8_t cmd = 0;
    Values data;
    RECORD(SStoryline, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Does something with quests.
struct SQuest : ToGameServer<SQuest, 38> {
    static constexpr std::string_view summary = "任務";

    uint8_t cmd = 0;
    Values data;
    RECORD(SQuest, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Draws from a gacha pool, or asks about it.
struct SGacha : ToGameServer<SGacha, 39> {
    static constexpr std::string_view summary = "轉蛋系統 c to s";

    std::string event_id;
    uint8_t cmd = 0;
    Values data;
    RECORD(SGacha, event_id, cmd, data)

    void SendData(const std::string& event_id, int cmd, const Values& data = {}) {
        this->event_id = event_id;
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Asks about an activity or claims its reward.
struct SEvent : ToGameServer<SEvent, 41> {
    static constexpr std::string_view summary = "查詢人物參與活動資訊或領取活動獎勵(以活動事件編號為依據)";

    std::string event_id;
    int16_t n = 0;
    RECORD(SEvent, event_id, n)

    void SendData(const std::string& event_id, int n) {
        this->event_id = event_id;
        this->n = n;
        Send();
    }
};

/// Does something with the orders of a character of the game.
struct SOrder : ToGameServer<SOrder, 48> {
    static constexpr std::string_view summary = "訂單系統";

    uint8_t cmd = 0;
    std::string npcId;
    int16_t sno = 0;
    RECORD(SOrder, cmd, npcId, sno)

    void SendData(int cmd, const std::string& npcId, int sno) {
        this->cmd = cmd;
        this->npcId = npcId;
        this->sno = sno;
        Send();
    }
};

/// Takes a pack of a chain.
struct SChainPack : ToGameServer<SChainPack, 53> {
    uint8_t package_sno = 0;
    RECORD(SChainPack, package_sno)

    void SendData(int package_sno) {
        this->package_sno = package_sno;
        Send();
    }
};

/// Buys packs in the mall.
struct SMall : ToGameServer<SMall, 54> {
    static constexpr std::string_view summary = "禮包商城";

    int16_t package_sno = 0;
    uint8_t quantity = 0;
    RECORD(SMall, package_sno, quantity)

    void SendData(int package_sno, int quantity) {
        this->package_sno = package_sno;
        this->quantity = quantity;
        Send();
    }
};

/// Buys in a store, or renews its goods.
struct SStore : ToGameServer<SStore, 56> {
    static constexpr std::string_view summary = "NPC商店系統";

    uint8_t cmd = 0;
    Values data;
    RECORD(SStore, cmd, data)

    void SendData(int cmd, const Values& data = {}) {
        this->cmd = cmd;
        this->data = data;
        Send();
    }
};

/// Redeems the code of a gift.
struct SGiftCard : ToGameServer<SGiftCard, 57> {
    static constexpr std::string_view summary = "使用禮物卡或活動領獎序號兌換物品";

    std::string giftId;
    RECORD(SGiftCard, giftId)

    void SendData(const std::string& giftId) {
        this->giftId = giftId;
        Send();
    }
};

/// Signs in for a day.
struct SPunchIn : ToGameServer<SPunchIn, 58> {
    static constexpr std::string_view summary = "每日簽到";

    uint8_t type = 0;
    std::string date;
    RECORD(SPunchIn, type, date)

    void SendData(int type, const std::string& date) {
        this->type = type;
        this->date = date;
        Send();
    }
};

}  // namespace DataPacket
