#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/pets/beast_data.h"

namespace client {

/// A thing or a pet of a store, a package of the mall, or a link of the chain of gifts.
enum class BuyType { Item = 0, Pet = 1, Gift = 2, ChainPack = 3 };

/// Something that can be bought for a currency of the game. The screen ComnUI_BuyItem asks how many, and buys it;
/// StoreUI_BeastDetail does so for pets.
struct BuyItemData {
    BuyType buyType = BuyType::Item;
    std::string moneyGid;          ///< what is paid
    std::string name;              ///< as it is shown
    std::string description = {};  ///< shown for a single thing
    int price = 0;                 ///< of one
    int stockAmount = 0;           ///< 0 without a limit, below 0 when sold out
    int storeType = 0;
    int sid = 0;  ///< the server's number for it
    std::optional<PetData> petData = {};
    // What one purchase brings. A single thing may come without its amount.
    std::vector<std::string> ItemIds = {};
    std::vector<int> ItemAmounts = {};
    /// From a row's columns, of which some may be empty.
    void SetContents(const std::vector<std::string>& ids, const std::vector<int>& amounts);

    /// How many the player can buy at once: what is left, and what he can pay.
    int MostToBuy() const;
    bool CanBuy(int quantity) const { return quantity >= 1 && quantity <= MostToBuy(); }
    /// Not once the server sells something else in its place, or for another price.
    bool IsStillSold() const;
    /// What the player reads of the price: each currency has words of its own.
    std::string CostText(int quantity) const;
};

}  // namespace client
