/*
 * Sorts the product table into lists by kind, using the numbers at the end of the product ids.
 * ProductBase reads these numbers, Catalogue files and orders the products, and ProductsOf hands
 * out a list. A product keeps a pointer to its table row, so the row has to outlive it.
 */
#include "meta/shop/product_data.h"

#include "core/string_tool.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

std::string PeriodText(int period, const char* none) {
    switch (ProductPeriod(period)) {
        case ProductPeriod::NONE:
            return none;
        case ProductPeriod::DAY:
            return "410097";
        case ProductPeriod::WEEK:
            return "410098";
        case ProductPeriod::MONTH:
            return "410099";
    }
    // Reached by a number outside the enum, which gives an empty code.
    return {};
}

struct Catalogue {
    Catalogue();
    std::map<MallDataType, std::vector<ProductBase>> products;
};

Catalogue::Catalogue() {
    for (const auto* row : Rows<product_data>()) {
        const ProductBase product(*row);
        // The front of the gift store takes its products whatever kind their id names; the others
        // go under their own kind.
        if (product.listing == ProductBase::GiftStoreFront)
            products[MallDataType::GiftStore].push_back(product);
        else if (product.listing == ProductBase::Listed && product.mallType != MallDataType::None)
            products[product.mallType].push_back(product);
    }
    // Products with the same index stay in the order of the table.
    for (auto& [type, list] : products) std::ranges::stable_sort(list, {}, &ProductBase::productIndex);
}

ProcessState<Catalogue> catalogue;

}  // namespace

ProductBase::ProductBase(const product_data& of)
    : row(&of), giftReward(Split(of.gift_reward, ',')), productEffect(Split(of.product_effect, ',')) {
    // Reads what follows the last dot, or the whole id if there is none. "com.game.2_3_01" gives
    // listing 2, kind 3, MoonCard, and index 1.
    const auto dot = of.product_id.rfind('.');
    const SplitReader numbers(std::string_view(of.product_id).substr(dot == std::string::npos ? 0 : dot + 1), '_');
    if (numbers.Size() != 3) {
        Log::Error("product {} is not listed: its id lacks the numbers", of.product_id);
        // Leaves listing at 0, so the catalogue passes the product over.
        return;
    }
    listing = numbers.Number(0);
    mallType = MallDataType(numbers.Number(1));
    // A number without a name in the enum becomes None, which keeps a Listed product out of the
    // catalogue.
    if (NameOf(mallType).empty()) mallType = MallDataType::None;
    productIndex = numbers.Number(2);
}

std::string ProductBase::BuyTypeDesc() const {
    return StringTool::GetStrByCode(PeriodText(row->buy_type, "400201"));
}

std::string ProductBase::ReceiveTypeDesc() const {
    return StringTool::GetStrByCode(PeriodText(row->receive_type, ""));
}

const std::vector<ProductBase>& ProductsOf(MallDataType type) {
    // A kind without products gets an empty list here, so there is always something to refer to.
    return catalogue->products[type];
}

}  // namespace client
