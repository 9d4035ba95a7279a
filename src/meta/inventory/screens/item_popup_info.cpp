/*
 * Copies one item's picture, words and amount into the popup, and closes it when the argument is
 * no ItemBase. The rank decides both the background and the frame.
 */
#include "meta/inventory/screens/item_popup_info.h"

#include "app/assets/atlas_mgr.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"

namespace client {

REGISTER(ItemPopuplnfo)

void ItemPopuplnfo::OnShow(const Arg& obj) {
    const auto* item = obj.As<ItemBase>();
    if (!item) return Close();
    const auto show = [](Image& image, const std::string& name) {
        // An empty name shows an empty picture and is not looked up in the atlas.
        image.Show(name.empty() ? "" : AtlasMgr::GetSpritePath(eAtlasType::Item, name));
    };
    show(*icon, item->cid);
    show(*bottomFrame, AtlasTypePicTool::GetItemRankBackByRankType(item->rank));
    show(*frame, AtlasTypePicTool::GetRankFrameIconByRankType(item->rank));
    nameText->SetText(item->name);
    aount->SetText(ToText(item->amount));
    categoryDesc->SetText(item->categoryDesc);
    desc->SetText(item->desc);
}

}  // namespace client
