#pragma once

#include "collection/fashion_base.h"
#include "engine/ui/template_rows.h"
#include "game/pets/widgets/icon_grid.h"
#include "meta/inventory/item.h"
#include "router/btn_goto.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class NoticeItem;

/// A piece of clothing to try on.
class FashionItem : public Component {
    DESCRIBE(FashionItem, Component, FIELDS(item, notice, lockObj, button))

 public:
    Task<> SetData(const FashionData& piece);
    void Select(bool isChosen) { item->Select(isChosen); }

    Ref<ButtonPlus> button;

 private:
    Ref<ItemIcon> item;
    Ref<NoticeItem> notice;    ///< while he has not looked at it
    Ref<SceneObject> lockObj;  ///< on what the player doesn't own
};

/// A part of the wardrobe. The key of a piece is its item's id.
class FashionGrid : public IconGrid<FashionItem, FashionData> {
    DESCRIBE(FashionGrid, VirtualList)

 private:
    std::string KeyOf(const FashionData& piece) const override { return piece.item->IT_ID; }
    Task<> ShowEntry(FashionItem& cell, const FashionData& piece) const override { return cell.SetData(piece); }
};

/// What is tried on, and where it can be had.
class FashionInfoPage : public Component {
    DESCRIBE(FashionInfoPage, Component, FIELDS(icon, titleSecond, resourceGroup, cloneObject))

 public:
    void OnShow(const ItemBase& item);
    void SetEmpty();

 private:
    Ref<ItemIcon> icon;
    Ref<Label> titleSecond;
    Ref<SceneObject> resourceGroup;
    Ref<BtnGoto> cloneObject;
    TemplateRows<BtnGoto> sources{cloneObject};
};

}  // namespace client
