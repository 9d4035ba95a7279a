/*
 * Shows the MobiMine products of the catalogue, one row for each, with name and picture. Refresh
 * fills the rows and collects their picture tasks, so that its own task stands for all of them
 * together.
 */
#include "meta/shop/screens/coin_mine_panel.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/shop/product_data.h"

namespace client {

REGISTER(CoinMineItem)
REGISTER(CoinMinePanel)

Task<> CoinMineItem::SetItemAsync(const ProductBase& product) {
    nameText->SetText(Text(product.row->product_name));
    return WithoutResult(icon->ShowAsync("Image/" + product.row->product_icon + ".png"));
}

Task<> CoinMinePanel::Refresh() {
    std::vector<Task<>> pictures;
    coinMineItems.Fill(ProductsOf(MallDataType::MobiMine), [&](CoinMineItem& item, const ProductBase& product) {
        pictures.push_back(item.SetItemAsync(product));
    });
    return All(std::move(pictures));
}

}  // namespace client
