#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/tables/rows/product_data.h"

namespace client {

/// The kinds of offers for money.
enum class MallDataType {
    None = 0,
    MobiMine = 2,
    MoonCard = 3,
    LevelBible = 4,
    CourseBible = 5,
    SpecialGift = 6,
    CatHouse = 7,
    GiftStore = 8,
    BattlePass = 9,
    LimitGift = 10,
};
ENUM_NAMES(MallDataType, None, MobiMine, MoonCard, LevelBible, CourseBible, SpecialGift, CatHouse, GiftStore,
           BattlePass, LimitGift)

/// How often something can be bought or received.
enum class ProductPeriod { NONE = 0, DAY = 1, WEEK = 2, MONTH = 3 };

/// A product. Its id ends in three numbers that say where it is listed: "com.game.2_3_01" is the first of the cards.
struct ProductBase {
    explicit ProductBase(const product_data& of);

    const product_data* row;
    enum { Listed = 2, GiftStoreFront = 3 };
    int listing = 0;  ///< any other number: not listed
    MallDataType mallType = MallDataType::None;
    int productIndex = 0;
    std::vector<std::string> giftReward, productEffect;

    std::string BuyTypeDesc() const;
    std::string ReceiveTypeDesc() const;
};

/// The products of each kind in their order; built when first asked for.
const std::vector<ProductBase>& ProductsOf(MallDataType type);

}  // namespace client
