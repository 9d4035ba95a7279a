/*
 * Answers questions about looks and names: clip names by controller and state, slot names, random
 * names, hair and guild icons. The clip file is a list of maps told apart by position, so
 * animStateClipMgr registers and parses it by itself, while the other classes query rows that
 * DataManager has filled. Until their table is read, lookups find nothing or raise.
 */
#include "data/tables/look_tables.h"

#include <boost/json/parse.hpp>

#include "engine/base/random.h"

namespace client {
namespace {

template <class Row>
const Row& AnyOf(const std::vector<const Row*>& rows) {
    // at() makes an empty list raise, as both GetRandomName methods promise.
    return *rows.at(static_cast<size_t>(Random::Range(0, static_cast<int>(rows.size()))));
}

}  // namespace

animStateClipMgr::animStateClipMgr(IDataManagerListener* listener) {
    current = this;
    listener->RegisterReadTask([this, listener] {
        return listener->LoadAddressableData(IDataManagerListener::GetTotalAddressableName("animStateClip"),
                                             [this](std::string_view json) { Fill(json); });
    });
}

void animStateClipMgr::Fill(std::string_view json) {
    const auto parsed = boost::json::parse(json);
    const auto& controllersClips = parsed.as_array();
    for (size_t i = 0; i < controllersClips.size(); ++i) {
        // An entry belongs to the controller at its position: 0 to HB_Controller, 1 to
        // HG_Controller. A third raises and leaves the first two in place.
        if (i >= controllers.size()) throw std::out_of_range("more animation maps than controllers");
        if (!ReadValue(controllersClips[i], clips[std::string(controllers[i])]))
            Log::Error("animStateClip - {} left out", controllers[i]);
    }
}

std::string animStateClipMgr::GetClipName(const std::string& controllerName, const std::string& stateName) const {
    const auto states = clips.find(controllerName);
    if (states == clips.end()) return {};
    const auto clip = states->second.find(stateName);
    return clip == states->second.end() ? std::string() : clip->second.clipName;
}

const std::vector<std::string>& avatar_define_dataMgr::GetSlotsName(int slot_id) const {
    const auto* row = Find(slot_id);
    if (!row) throw std::out_of_range(fmt::format("avatar_define_data has no slot {}", slot_id));
    return row->slot_name;
}

const std::string& firstname_dataMgr::GetRandomName() const {
    return AnyOf(Rows()).FN_WORD;
}

const std::string& lastname_dataMgr::GetRandomName(int nameLen) const {
    return AnyOf(Rows([nameLen](const lastname_data& row) { return row.LN_WORD_COUNT == nameLen; })).LN_WORD;
}

std::vector<const new_char_hair*> new_char_dataMgr::GetHairByRaceAndGender(int race, int genderType) const {
    return Rows([=](const new_char_hair& row) { return row.race == race && row.gender == genderType; });
}

bool guild_icon_dataMgr::TryGetData(int id, GuildIconEntryType entryType, const guild_icon_data*& data) const {
    // An id of 0 or less is not looked up, and a row of another type counts as absent: a Frame's
    // id asked for as Icon gives null and false.
    const auto* row = id > 0 ? Find(id) : nullptr;
    data = row && row->type == static_cast<int>(entryType) ? row : nullptr;
    return data;
}

std::vector<const guild_icon_data*> guild_icon_dataMgr::GetListByType(GuildIconEntryType entryType) const {
    return Rows([entryType](const guild_icon_data& row) { return row.type == static_cast<int>(entryType); });
}

}  // namespace client
