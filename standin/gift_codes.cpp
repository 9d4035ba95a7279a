/*
 * Builds finished frames for the messages behind gift codes, and for the reply to what was
 * pressed. No player is passed in, so a code changes nothing, and even the reward is just a packet
 * that shows things. An unknown code gets a popup.
 */
#include "standin/gift_codes.h"

#include <map>

#include "net/mud_client_mgr.h"
#include "net/protocol_func.h"
#include "standin/client_link.h"

namespace standin {

using namespace DataPacket;
using client::Bytes;
using enum client::ProtocolFunc::CMsgUIType;

namespace {

Bytes Message(client::ProtocolFunc::CMsgUIType type, const std::string& text) {
    CMsgUI message;
    message.uiType = uint8_t(type);
    message.msg = text;
    return ClientLink::FrameOf(message);
}

}  // namespace

std::vector<Bytes> AnswerGiftCode(const std::string& code) {
    if (code == "REWARD") {
        CReward reward;
        // Ids and amounts take turns in one flat list, as in Player::Reward.
        reward.data = {"IT00002", 500, "IT00700", 3, "IT00900", 1};
        return {ClientLink::FrameOf(reward)};
    }
    // Encoded once, on the first call that gets here; later calls copy the finished frames.
    static const std::map<std::string, std::vector<Bytes>> messages{
        {"POPUP", {Message(MSG_UI_POPUP, "背包已滿 Your bag is full")}},
        {"ICON", {Message(MSG_UI_ICON, "IT00002 500"), Message(MSG_UI_ICON, "PT00002 1")}},
        {"MARQUEE", {Message(MSG_UI_MARQUEE, "<color=red>恭喜</color> Ada hatched an SS pet!")}},
        // What the client replies, and the texts, one on each line.
        {"TIP", {Message(MSG_UI_TIP, "read\n伺服器將於十分鐘後維護。The server will rest in ten minutes.")}},
        {"SURE", {Message(MSG_UI_SURE, "go\n出發 Go\nstay\n留下 Stay\n要前往島嶼嗎？ Sail to the island?")}}};
    const auto known = messages.find(code);
    if (known != messages.end()) return known->second;
    return {Message(MSG_UI_POPUP, "<GIFT_UNKNOWN>")};
}

Bytes AnswerReply(const std::string& pressed) {
    return Message(MSG_UI_POPUP, "The server heard: " + pressed);
}

}  // namespace standin
