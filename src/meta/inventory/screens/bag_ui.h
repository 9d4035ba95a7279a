#pragma once

#include "core/subscriptions.h"
#include "game/pets/widgets/icon_grid.h"
#include "meta/inventory/item.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class InfoUsePage;
class ItemInfoPage;
class NoticeItem;
class ScrollFocusController;
class TokenInfo;
class TurningContent;

/// A grid of things of the bag. The key of one is its item's id.
class BagGrid : public IconGrid<ItemIcon, std::shared_ptr<ItemBase>> {
    DESCRIBE(BagGrid, VirtualList)

 private:
    std::string KeyOf(const std::shared_ptr<ItemBase>& item) const override { return item->gid; }
    Task<> ShowEntry(ItemIcon& icon, const std::shared_ptr<ItemBase>& item) const override;
};

/// The player's bag: what he can use on one tab, materials on the other. He looks at a thing, and uses it.
class BagUI : public UIBase {
    DESCRIBE(BagUI, UIBase,
             FIELDS(coinInfo, mobiInfo, itemCountText, btnAddCapacity, itemTab, materialTab, itemTabNotice,
                    materialTabNotice, page, scroll, scrollFocus, emptyPage, emptyText, rightInfo, itemInfoPage,
                    chooseText, btnUseRight, infoUsePage),
             OPERATIONS(OnClickUseSelected))

 public:
    /// Those of the open tab, in order.
    const std::vector<std::shared_ptr<ItemBase>>& Items() const { return scroll->Entries(); }
    /// Tells what it is.
    void OnSelectItem(const std::shared_ptr<ItemBase>& item);
    static bool CanBeUsed(const ItemBase& item);
    /// Asks what is still to be said before it is used.
    void Use(const std::shared_ptr<ItemBase>& item);

 private:
    enum Tab { ItemTab, MaterialTab };

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    void OnAmounts() { isStale = IsDisplayed(); }
    void Update() override;
    static std::vector<std::shared_ptr<ItemBase>> ItemsOf(int tab);
    Task<> ShowItems(int tab);
    /// As the server has them; what is in sight stays there.
    void Refresh(int tab);
    /// After its item, with a red dot while that is new.
    static void NameCell(ItemIcon& cell, const std::shared_ptr<ItemBase>& item);
    void RefreshRoom();

    /// What the player has chosen; null for nothing, and once it is used up.
    std::shared_ptr<ItemBase> Selected() const;
    void Select(const std::string& gid);
    void ShowSelected();
    void InviteToChoose();
    void OnClickUseSelected();

    Ref<TokenInfo> coinInfo, mobiInfo;
    Ref<Label> itemCountText, emptyText;
    Ref<ButtonPlus> btnAddCapacity, btnUseRight;
    Ref<Toggle> itemTab, materialTab;
    Ref<NoticeItem> itemTabNotice, materialTabNotice;
    Ref<TurningContent> page;  ///< of the open tab
    Ref<BagGrid> scroll;
    Ref<ScrollFocusController> scrollFocus;
    Ref<SceneObject> emptyPage;
    Ref<TurningContent> rightInfo;
    Ref<ItemInfoPage> itemInfoPage;
    Ref<Label> chooseText;  ///< while none is chosen
    Ref<InfoUsePage> infoUsePage;

    std::string selectedGid;
    bool isStale = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
