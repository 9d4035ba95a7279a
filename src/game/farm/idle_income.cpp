/*
 * Turns the server's garden messages into the income, lineup and reward data that this object
 * holds, and sends the claim and preview requests. CGarden stores what arrives and then notifies,
 * while a preview goes straight out through previewArrived together with the lineup that
 * RequestPreview kept. The static helpers work out elapsed time, drops and the next episode from
 * player data and tables.
 */
#include "game/farm/idle_income.h"

#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/tables/rows/drop_data.h"
#include "data/tables/rows/idle_income_data.h"
#include "data/tables/rows/idle_income_type.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"

namespace client {

void IdleInCome::CGarden(int cmd, const boost::json::array& data) {
    enum { IdleInfo = 1, GardenInfo, IdleItem, PreviewIdleInfo, UnclaimedRewardList };
    Log::Info("[幻獸園地] cmd: {}, data: {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    switch (cmd) {
        case IdleInfo:
            if (row.Size() < 2) return;
            row.ReadInto(coinUnit, masterExpUnit);
            // A message of only two fields keeps the adCount known so far. The player data gets
            // the same number, so the two stay equal here.
            adCount = Player().adIdleIncomeCount = row.Get(2, adCount);
            break;
        case GardenInfo:
            petGuids = row.All<std::string>();
            lineupArrived();
            break;
        case IdleItem:
            idleItems = row.All<std::string>();
            break;
        case PreviewIdleInfo:
            if (row.Size() >= 2) previewArrived(previewed, row.Get<std::string>(0), row.Get<std::string>(1));
            // Returns instead of breaking, because a preview changes none of the data that
            // RefreshIdleInCome stands for.
            return;
        case UnclaimedRewardList:
            // Cleared before the size check, so a message with fewer than two fields empties the
            // list and is still announced.
            unclaimedRewards.clear();
            if (row.Size() < 2) break;
            for (const auto& [id, amount] : ReadRewardPairs(data)) unclaimedRewards.push_back({id, amount});
            break;
        default:
            throw std::invalid_argument(Format("CGarden has no command {0}", cmd));
    }
    Notify(NotifyKey::RefreshIdleInCome);
}

void IdleInCome::Claim() {
    enum { TakeAll = 1 };
    CommonServices::ServerManager().SGarden.SendData(TakeAll, {0});
}

void IdleInCome::RequestPreview(Lineup lineup) {
    enum { Preview = 4 };
    // Kept because the answer does not name its lineup. After the move lineup no longer holds it,
    // so previewed is what must be sent.
    previewed = std::move(lineup);
    CommonServices::ServerManager().SGarden.SendData(Preview, previewed);
}

std::optional<int> IdleInCome::ElapsedSeconds() {
    const auto& player = Player();
    if (player.idleTime == -1) return std::nullopt;
    // With idleTime 120 noted at 1000, the result at 1030 is 120 + 1030 - 1000 = 150.
    return player.idleTime + TimeHelper::GetUnixTimestamp() - player.idleClientUpdateTime;
}

std::vector<IdleInCome::DropWeight> IdleInCome::DropWeightsOf(const Pet& pet) {
    const auto key = Format("{0}{1}", int(pet.data.Strategy()), pet.data.Rarity());
    const auto* row = Find<idle_income_type>(key);
    if (!row) return {};
    std::vector<DropWeight> weights;
    const SplitReader fields(row->drop_item_weight, ',');
    if (fields.Size() % 3) Log::Error("idle_income_type {} is malformed: {}", key, row->drop_item_weight);
    // Three fields make one entry. Of four fields the first three are read and the odd one is left
    // out.
    for (size_t i = 0; i + 2 < fields.Size(); i += 3)
        weights.push_back({fields.Text(i), fields.Number(i + 1), fields.Number(i + 2)});
    return weights;
}

std::vector<std::string> IdleInCome::DropItemsOf(const std::string& episodeId) {
    const auto& incomes = Rows<idle_income_data>();
    const auto* income = Find<idle_income_data>(episodeId);
    // An episode without a row of its own uses the first row, so the result is empty only if that
    // has no drops or the table no rows.
    if (!income && !incomes.empty()) income = incomes.front();
    std::vector<std::string> items;
    if (!income) return items;
    for (const auto* drop : Rows<drop_data>())
        if (drop->drop_group_id == income->drop_id && !drop->drop_item_id.empty()) items.push_back(drop->drop_item_id);
    return items;
}

std::string IdleInCome::NextEpisode(const std::string& episodeId) {
    const auto& incomes = Rows<idle_income_data>();
    if (incomes.empty()) return {};
    // With episodes 1, 2 and 3, 2 leads to 3, while 3 and an unknown one both lead to 1.
    auto next = std::ranges::find(incomes, episodeId, &idle_income_data::episode_id);
    if (next != incomes.end()) ++next;
    return (next == incomes.end() ? incomes.front() : *next)->episode_id;
}

}  // namespace client
