#pragma once

#include "engine/task/task.h"
#include "meta/shop/store_data.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
}

namespace client {

/// Something for sale in a store. Its price buys it; a longer press there tells more.
class StoreItem : public Component {
    DESCRIBE(StoreItem, Component,
             FIELDS(icon, tokenIcon, countTxt, costTxt, nameTxt, buyBtn, QuantityGroup, SoldOutGroup, getItemVisual,
                    soldOutVisual, discountGroup, discountTxt, rareImg))

 public:
    using Entry = std::shared_ptr<const StoreItemData>;

    /// Clothes are no goods for those who can't wear them.
    static bool IsForPlayer(const StoreItemData& entry);

    /// Over when its pictures are there.
    Task<> InitAsync(Entry entry);
    const std::string& ItemGid() const { return entry->itemGid; }
    Control* BuyButton() const { return buyBtn.Get(); }

 private:
    void BuyItem();
    void ShowDetail();

    Ref<Image> icon, tokenIcon, rareImg;
    Ref<Label> countTxt, costTxt, nameTxt, discountTxt;
    Ref<ButtonPlus> buyBtn;
    Ref<SceneObject> QuantityGroup, SoldOutGroup, getItemVisual, soldOutVisual, discountGroup;

    Entry entry;
};

}  // namespace client
