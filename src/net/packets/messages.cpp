/*
 * Picks single values out of the JSON lists that some messages carry.
 */
#include "core/value_extensions.h"
#include "net/packets/fight_messages.h"
#include "net/packets/world_messages.h"

namespace DataPacket {
namespace {

// A list that is too short gives 0: with five entries, Picture reads index 4 and Frame gets 0.
int NumberAt(const boost::json::array& data, size_t index) {
    return index < data.size() ? client::Extensions::ToInt(data[index]) : 0;
}

}  // namespace

int CFightReward::Key() const {
    // Throws on an empty list.
    return client::Extensions::ToInt(data.at(0));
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
