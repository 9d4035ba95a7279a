#pragma once

#include "engine/ui/template_rows.h"
#include "meta/shop/screens/mall_panel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

struct ProductBase;

/// A pack of premium currency.
class CoinMineItem : public Component {
    DESCRIBE(CoinMineItem, Component, FIELDS(nameText, icon))

 public:
    /// Over when its picture is there.
    Task<> SetItemAsync(const ProductBase& product);

 private:
    Ref<Label> nameText;
    Ref<Image> icon;
};

/// The packs of premium currency that there are. They are for money, so nothing can be bought here.
class CoinMinePanel : public MallPanel {
    DESCRIBE(CoinMinePanel, MallPanel, FIELDS(ROW(coinMineItem)))

 public:
    Task<> Refresh() override;

 private:
    Ref<CoinMineItem> coinMineItem;
    TemplateRows<CoinMineItem> coinMineItems{coinMineItem};
};

}  // namespace client
