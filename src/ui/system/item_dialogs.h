#pragma once

#include "engine/ui/template_rows.h"
#include "meta/inventory/packet_data.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class InfoPage;

/// Shows what the player has just received; a tap tells more. Its argument is a ComnUIRewardArgs, or a bare list of
/// items.
class ComnUIReward : public UIBase {
    DESCRIBE(ComnUIReward, UIBase, FIELDS(TITLE(title), ROW(cloneObj), infoPage, OPTIONAL(infoItemHaveGroup)))

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    Ref<Label> title;
    Ref<ItemIcon> cloneObj;
    TemplateRows<ItemIcon> items{cloneObj};
    Ref<InfoPage> infoPage;
    Ref<SceneObject> infoItemHaveGroup;  // on that page, hidden for eggs: no two of them are alike
};

struct ComnUI_ItemChooseArgs {
    std::string title, description;
    std::vector<std::shared_ptr<ItemBase>> items;
    std::function<void(const std::shared_ptr<ItemBase>& chosen)> onConfirm;
};

/// For a curtain that lifts on a reward: goes on once that is in sight, or after eight seconds. Begin it before the
/// server is asked.
Task<> WaitRewardUIShow();

/// Lets the player pick one item out of a list.
class ComnUI_ItemChoose : public UIBase {
    DESCRIBE(ComnUI_ItemChoose, UIBase, FIELDS(TITLE(Title), Description, ROW(itemIcon)), OPERATIONS(OnClickConfirm))

 private:
    void OnShow(const Arg& obj) override;
    void OnItemSelected(size_t place);
    void OnClickConfirm();

    Ref<Label> Title, Description;
    Ref<ItemIcon> itemIcon;
    TemplateRows<ItemIcon> itemIcons{itemIcon};
    ComnUI_ItemChooseArgs itemChooseArgs;
    std::shared_ptr<ItemBase> selectedItemBase;
};

}  // namespace client
