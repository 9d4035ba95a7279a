#pragma once

#include <boost/json/array.hpp>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace client {

class Pet;

/// Something that a wish brought.
struct WishingContent {
    std::string itemId;
    int amount = 0;
    std::shared_ptr<Pet> pet;  ///< null unless somebody made it
};

/// A wish of the past.
struct WishingRecord {
    int time = 0;                      ///< in Unix seconds
    int mobiType = 0, mobiAmount = 0;  ///< the kind of premium currency that it took, and how much
};

/// The player's wishes and what they brought. The gacha screens have their own model, GachaServerData.
class WishingPoolData {
 public:
    /// What the last wish brought.
    void CWishingPool(const boost::json::array& data);
    /// The history, or one wish of it.
    void CWishRecord(int cmd, const boost::json::array& data);

    std::vector<WishingContent> listWishingResult;  ///< of the last wish
    std::vector<WishingRecord> listRecord;
    std::vector<WishingContent> listRecordDetail;  ///< of the wish that is looked at
    int refreshToken = 0;                          ///< when that one was made; 0 for none

    /// Two kinds of tokens to wish with. Whoever listens is told each time, also of the same amount.
    int TokenAmount() const { return tokenAmount; }
    int TokenAmount_2() const { return tokenAmount_2; }
    void SetTokenAmount(int amount);
    void SetTokenAmount_2(int amount);

    std::function<void(int)> tokenAmountListener, tokenAmount_2_Listener;
    std::function<void()> CWishingPoolListener, CWishRecordListener;

 private:
    int tokenAmount = 0, tokenAmount_2 = 0;
};

/// A pool to wish at: what it looks like and what a wish costs.
struct WishingPoolBase {
    std::string EVENT_ID;
    int POOL_NAME = 0;
    std::string POOL_BG, POOL_PRODUCT, POOL_SELECT, WISH_GROUP, WISHING_TOKEN;
    int SHOP_GROUP = 0;
    std::string SHOP_BANNER;
    int FREE_MOBI_TOKEN = 0, VALUABLE_MOBI_TOKEN = 0, _1X_COST = 0, _10X_COST = 0;
};

/// Something that may come out of a pool.
struct WishingGroupBase {
    std::string wishNum, wishGroup;
    int wishType = 0;
    std::string wishVariable;
    float wishChance = 0;
    int wishAmount = 0, wishWeight = 0;
    std::vector<int> rewardFrame;
    int rewardLight = 0;
};

struct WishingGroupData {
    std::vector<WishingGroupBase> listWishingGroupBase;
    void Reset() { listWishingGroupBase.clear(); }
};

}  // namespace client
