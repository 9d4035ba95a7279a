#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <string>
#include <vector>

#include "data/tables/rows/gacha_bonus.h"
#include "data/tables/rows/wishing_pool_data.h"
#include "meta/inventory/item_list.h"

namespace client {

class Pet;

/// Something drawn: a pet or an item.
struct GachaResult {
    std::string itemId;
    int amount = 0;
};
struct GachaLog : GachaResult {
    int timer = 0;  ///< of the draw, in Unix seconds
};
/// How far the draws of a pool have come towards its extra rewards, and up to where these were taken. -1 before the
/// server told.
struct GachaBonusLog {
    int total = -1, count = -1;
};

/// What the server rolled, by pool; a pool is named by its event.
class GachaServerData {
 public:
    void CGacha(const std::string& eventId, int cmd, const boost::json::array& data);

    /// Of the last draw.
    const std::vector<GachaResult>& GachaResults(const std::string& eventId) const;
    std::vector<GachaLog> GachaLogs(const std::string& eventId, size_t max) const;
    GachaBonusLog GachaBonusLogs(const std::string& eventId) const;

    /// The rewards come again and again; this is how far the present round is.
    static int GetBonusDisplayProgress(int total, int count, int cycleMax);
    /// Whether an extra reward waits to be taken.
    bool CheckBonusHaveGet(const std::string& eventId, const std::string& groupId) const;

 private:
    std::map<std::string, std::vector<GachaResult>> gachaResults;
    std::map<std::string, std::vector<GachaLog>> gachaLogs;
    std::map<std::string, GachaBonusLog> gachaBonusLogs;
};

/// The extra rewards of a group, in the order of the table.
std::vector<const gacha_bonus*> GetGachaBonusList(const std::string& bonusGroup);
/// How many draws their round takes; -1 for a pool without such rewards.
int BonusTotalNunber(const std::string& bonusGroup);

/// A result as it is revealed.
struct GachaResultData {
    std::shared_ptr<Pet> pet;        ///< null for an item
    std::shared_ptr<ItemBase> item;  ///< null for a pet
    bool isNew = false;
    std::string pool_indemnify;  ///< what fashion that the player has already turned into

    int Rare() const;
    bool IsRare() const { return Rare() >= 4; }
    /// The trigger of its animation.
    std::string Anim2_2() const;
};

/// What the last draw from a pool brought, as the player will see it. What is new to him counts now: the things
/// themselves come right after the news of them.
std::vector<GachaResultData> RevealDraw(const wishing_pool_data& pool);

}  // namespace client
