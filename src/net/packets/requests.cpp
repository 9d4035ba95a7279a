/*
 * Holds the sending steps of requests that mostly do more than copy arguments: a fixed field, a
 * skipped send, a log line, or a notice to other parts of the client. Send() takes no arguments,
 * so each SendData fills the packet's fields first. Side effects sit deliberately before or after
 * that call.
 */
#include <boost/json/serialize.hpp>

#include "core/common_services.h"
#include "engine/base/log.h"
#include "net/packets/fight_requests.h"
#include "net/packets/pet_requests.h"
#include "net/packets/world_requests.h"

namespace DataPacket {
namespace {

/// The values as logs show them: texts without quotes.
std::string Joined(const Values& values) {
    std::string text;
    // Values that hold no JSON array give an empty text.
    if (const auto* list = values.Json().if_array())
        for (const auto& value : *list) {
            // Comparing addresses finds the first element, so equal values still get their commas:
            // ["a", 5, 5] becomes a,5,5.
            if (&value != list->data()) text += ',';
            text += value.is_string() ? std::string(value.get_string()) : boost::json::serialize(value);
        }
    return text;
}

}  // namespace

void SLogin::SendData(const std::string& guid, const std::string& ticket) {
    this->guid = guid;
    this->ticket = ticket;
    platform = "mobile";
    Send();
}

void SInput::SendData(const std::string& arg) {
    if (arg.empty()) return;
    this->arg = arg;
    Send();
}

void SClick::SendData(const std::string& uiId, const std::string& args) {
    this->uiId = uiId;
    this->args = args;
    // Marked before sending, so the request is already on record when any reply comes.
    if (uiId == "enter_area") client::CommonServices::MarkEnterAreaRequested();
    Send();
}

void SMapInfo::SendData(const std::string& areaId, float x, float y, float z, int walkable) {
    this->areaId = areaId;
    // The cast drops the fraction towards zero: 3.9 becomes 3 and -3.9 becomes -3.
    this->x = static_cast<int>(x);
    this->y = static_cast<int>(y);
    this->z = static_cast<int>(z);
    this->walkable = walkable;
    Send();
}

void SGuild::SendData(int cmd, const Values& data) {
    this->cmd = cmd;
    this->data = data;
    Send();
    // Raised after Send(), with the command as stored in its byte field.
    groupActionRequested(this->cmd);
}

void SFight::SendData(const std::string& sid, const Values& data) {
    this->sid = sid;
    this->data = data;
    activeLoading();
    Send();
}

void SEggHatch::SendData(int cmd, int pos, const Values& data) {
    this->cmd = cmd;
    this->pos = pos;
    this->data = data;
    engine::Log::Info("<color=#39C5BB>[幻獸培訓封包][送出] cmd={}({}) pos={} data=[{}]</color>", cmd, SendCmdName(cmd),
                      pos, Joined(data));
    Send();
}

std::string_view SEggHatch::SendCmdName(int cmd) {
    static constexpr std::array<std::string_view, 11> names{
        "孵化成幻獸寵", "照顧幻獸蛋",   "餵食幻獸", "放棄餵食幻獸",     "解鎖新格子",   "送養幻獸",
        "解決餵食事件", "放棄餵食事件", "攜帶寓言", "進行新的培訓回合", "決定培訓選項",
    };
    // Commands count from 1: 1 reads names[0], 11 reads names[10], while 0 and 12 get the
    // fallback.
    return cmd >= 1 && cmd <= static_cast<int>(names.size()) ? names[cmd - 1] : "未知";
}

}  // namespace DataPacket
