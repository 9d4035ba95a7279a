#pragma once

#include "data/tables/rows/chain_pack.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/screens/purchase.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

class ButtonPlus;
class ItemIcon;

/// A pack of the chain. Only the one that the player has reached can be had, for premium currency or for a film.
class GiftItem : public Component {
    DESCRIBE(GiftItem, Component, FIELDS(ROW(itemPrefab), arrow, adIcon, priceText, soldOutObj, lockObj, buyButton))

 public:
    /// The place is that of the pack that can be bought now; 0 when all are sold. Over when the pictures are there.
    Task<> RefreshUIAsync(const chain_pack& pack, int place);
    /// It can be had now.
    bool IsNext() const { return isNext; }

 private:
    void Created() override;
    Task<> ShowContents(bool isSoldOut);
    void RefreshButton();
    void Buy();

    Ref<ItemIcon> itemPrefab;
    TemplateRows<ItemIcon> contents{itemPrefab};
    Ref<SceneObject> arrow;  // to the next pack
    Ref<Image> adIcon;       // of what it costs
    Ref<Label> priceText;
    Ref<SceneObject> soldOutObj, lockObj;
    Ref<ButtonPlus> buyButton;

    BuyItemData buyData;
    bool isNext = false;
    Purchase purchase{this};
};

}  // namespace client
