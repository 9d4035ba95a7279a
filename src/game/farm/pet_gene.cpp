/*
 * Holds the farm's pairs and the state of its places as the server reports them. CPetGene takes
 * each message apart, stores pairs through SetMateData and lock states through LockInfo, and then
 * notifies, so listeners can read the new data at once. Previews and finished eggs are not stored
 * but travel with the notification. The server counts places from 1, everything kept here from 0.
 */
#include "game/farm/pet_gene.h"

#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/ui_type.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/pets/pet.h"
#include "net/packets/pet_messages.h"

namespace client {

int PetGene::PetGeneMateData::GetRemainingTime() const {
    // A wait of 600 noted at 1000 leaves 400 at 1200. After the end the result goes below zero.
    return int(matingWaitTime) + clientTime - TimeHelper::GetUnixTimestamp();
}

int PetGene::MatingTime(const Pet& left, const Pet& right, bool isPerfectHarmony) {
    const auto timeOf = [](const Pet& pet) { return pet.data.GetMatingTimeSeconds(pet.generation - 1); };
    const int time = timeOf(left) + timeOf(right);
    // Multiplied first, since 3 / 2 alone would be 1 in integers: 1001 seconds become 3003 / 2 =
    // 1501.
    return isPerfectHarmony ? time * 3 / 2 : time;
}

const PetGene::PetGeneMateData* PetGene::PairAt(int place) const {
    const auto found = fullMateingInfo.find(place);
    // Points into the map, so it must not be kept: it ends when the place is erased or a new full
    // list clears the map.
    return found == fullMateingInfo.end() ? nullptr : &found->second;
}

void PetGene::CPetGene(int cmd, const boost::json::array& data) {
    Log::Info("[幻獸基因培育所] cmd: {}, data: {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    switch (CPetGeneCmd(cmd)) {
        case CPetGeneCmd::FullMateInfo:
            // Places that the full list does not name must end up without a pair.
            fullMateingInfo.clear();
            ForEachRow("[CPetGene-完整配種資料]", data, [this](const ArrayReader& pair) { SetMateData(pair.Json()); });
            Notify(NotifyKey::UpdateGeneFullInfo);
            break;
        case CPetGeneCmd::UpdateMateInfo:
            // The record is stored while the argument is worked out, before Notify runs, so
            // listeners already find the new state of that place.
            Notify(NotifyKey::UpdateGeneMateInfo, SetMateData(data));
            break;
        case CPetGeneCmd::LockInfo:
            LockInfo(data);
            Notify(NotifyKey::UpdateGeneUnLock);
            break;
        case CPetGeneCmd::Preview: {
            std::vector<GenePreviewData> previews;
            ForEachRow("[CPetGene]", data, [&](const ArrayReader& entry) {
                GenePreviewData preview;
                auto& stats = preview.PetStats;
                entry.ReadInto(preview.PetGuid, stats[0], stats[1], stats[2], stats[3], stats[4], stats[5]);
                previews.push_back(preview);
            });
            Notify(NotifyKey::UpdateGenePreview, std::move(previews));
            break;
        }
        case CPetGeneCmd::CultivateFinish: {
            PetGeneGetEggData egg;
            row.ReadInto(egg.EggItemID, egg.Generation);
            const auto stats = row.Array(2);
            for (size_t i = 0; i < egg.Stats.size(); ++i) egg.Stats[i] = stats.Get<int>(i);
            egg.item = ItemData(egg.EggItemID);
            egg.PetID = egg.item.Attributes()[0];
            Notify(NotifyKey::UpdateGeneFullInfo);
            Notify(NotifyKey::ShowUI, UIType::MateGetEggAnimation, std::move(egg));
            break;
        }
        default:
            throw std::invalid_argument(Format("CPetGene has no command {0}", cmd));
    }
}

int PetGene::SetMateData(const boost::json::array& record) {
    const ArrayReader row(record);
    const int number = row.Get<int>(0);
    if (number < 1 || number > slotCount) throw std::out_of_range(Format("no place {0}", number));
    const int place = number - 1;
    // A record this short carries no pair and empties the place, which is also reported to
    // listeners by its number.
    if (row.Size() <= 2) {
        fullMateingInfo.erase(place);
        return place;
    }
    PetGeneMateData pair{.clientTime = TimeHelper::GetUnixTimestamp()};
    row.ReadInto(pair.bottlesIndex, pair.guid01, pair.guid02, pair.matingWaitTime, pair.resonanceType);
    fullMateingInfo[place] = std::move(pair);
    return place;
}

void PetGene::LockInfo(const boost::json::array& data) {
    const ArrayReader row(data);
    std::array<int, slotCount> states;
    // Places the message does not mention stay NotOffered: states 1 and 0 give 1, 0, -1, -1.
    // unLockCount is then 2, as it counts the states received, locked ones included.
    states.fill(NotOffered);
    const auto known = std::min(states.size(), row.Size());
    for (size_t i = 0; i < known; ++i) states[i] = row.Get<int>(i);
    unlock = states;
    unLockCount = int(known);
}

}  // namespace client
