#pragma once

#include "meta/inventory/item.h"
#include "meta/inventory/screens/item_use.h"
#include "ui/framework/panel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// Asks how many of an item the player wants to use, tells what that brings, and uses it.
class InfoUsePage : public Panel {
    DESCRIBE(InfoUsePage, Panel,
             FIELDS(titleItem, titleSecond, itemIcon, detailContent, buffContentTop, gainGroup, detailIcon,
                    buffContentBottom, countAdjust, useButton),
             OPERATIONS(OnUse))

 public:
    void OnShow(const ItemBase& item);

 private:
    /// What so many of the item bring.
    struct Gain {
        const char* heading;
        std::string picture;
        std::function<std::string(int count)> words;
    };

    void Created() override;
    /// Follows what is left of the item, and closes when nothing is.
    void Refresh();
    std::optional<Gain> GainOf(const ItemBase& item) const;
    std::optional<Gain> IncomeOf(const ItemBase& item) const;
    Gain BuffOf(const ItemBase& item) const;
    /// One of the item's values; 0, with a line in the log, for one that is no number.
    int NumberOf(const ItemBase& item, size_t attribute) const;
    void RefreshPreviewContent();
    void OnUse();

    Ref<Label> titleItem, titleSecond, detailContent, buffContentTop, buffContentBottom;
    Ref<ItemIcon> itemIcon;
    Ref<Image> detailIcon;
    Ref<SceneObject> gainGroup;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> useButton;

    std::string itemGid;
    std::optional<Gain> gain;
    ItemUse use{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
