#include "engine/base/format.h"
#include "net/packets/fight_messages.h"
#include "net/packets/world_messages.h"

namespace DataPacket {
namespace {

/// A number that may have come as text; the servers send both.
int ToInt(const boost::json::value& value) {
    if (const auto* text = value.if_string()) {
        if (const auto number = engine::ToNumber<int>(*text)) return *number;
        throw std::invalid_argument(fmt::format("\"{}\" is no number", std::string_view(*text)));
    }
    return value.to_number<int>();
}

int NumberAt(const boost::json::array& data, size_t index) {
    return index < data.size() ? ToInt(data[index]) : 0;
}

}  // namespace

int CFightReward::Key() const {
    return ToInt(data.at(0));
}

boost::json::array CCharShow::PetList() const {
    return boost::json::array(data.begin(), data.begin() + std::min<size_t>(data.size(), 4));
}

int CCharShow::Picture() const {
    return NumberAt(data, 4);
}

int CCharShow::Frame() const {
    return NumberAt(data, 5);
}

}  // namespace DataPacket
