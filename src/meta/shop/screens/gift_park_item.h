#pragma once

#include "engine/ui/template_rows.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/screens/purchase.h"

namespace engine {
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

class ButtonPlus;
class ItemIcon;

/// A package that the mall sells for premium currency, or gives away. It hides when its time is over.
class GiftParkItem : public Component {
    DESCRIBE(GiftParkItem, Component,
             FIELDS(itemNameText, priceText, tokenIcon, buyButton, conditionText, soldOutGroup, discountGroup,
                    discountText, discountSprites, itemBigIcon, contentItemIconRoot, ROW(itemIcon), notice,
                    timeLimitGroup, timeLimitText),
             OPERATIONS(PlayAd))

 public:
    /// Over when its pictures are there.
    Task<> SetItem(MallData::Pack newPack);

 private:
    void Created() override;
    void ShowLimit();
    void ShowBadge();
    void ShowEnd();
    Task<> ShowContents();
    void RefreshButton();
    void Buy();
    /// Gives it for a film.
    void PlayAd() { purchase.BuyForFilm(goods); }

    Ref<Label> itemNameText, priceText, conditionText, discountText, timeLimitText;
    Ref<Image> tokenIcon, discountGroup;
    std::vector<std::shared_ptr<const Sprite>> discountSprites;  // for a lower price, and for a word such as "New"
    Ref<ButtonPlus> buyButton;
    Ref<SceneObject> soldOutGroup, contentItemIconRoot, notice, timeLimitGroup;
    Ref<ItemIcon> itemBigIcon, itemIcon;
    TemplateRows<ItemIcon> contents{itemIcon};

    MallData::Pack pack;
    BuyItemData goods;  ///< the same, as it is bought
    bool isSoldOut = false;
    Purchase purchase{this};
};

}  // namespace client
