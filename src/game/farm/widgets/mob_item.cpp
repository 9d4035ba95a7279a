/*
 * Dresses a cell by the type of its item: three signs belong to one type each, and the picture to
 * TypeUse.
 */
#include "game/farm/widgets/mob_item.h"

#include <boost/algorithm/string/replace.hpp>

#include "app/assets/atlas_mgr.h"
#include "core/time_tools.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(MobItem)

void MobItem::SetItem(const MobItemType& item) {
    using enum ItemType;
    const auto type = item.itemType;
    // All three are set on every call, so a cell that changes its type loses the old sign.
    plusIcon->SetActive(type == TypePlug);
    cdTime->SetActive(type == TypeCD);
    itemLock->SetActive(type == TypeLock);
    // A model and its picture share a number: CH_m01101 looks like icon_m01101.
    const auto picture = boost::replace_all_copy(item.itemName, "CH", "icon");
    // Other types get an empty path in place of the picture from before.
    itemIcon->Show(type == TypeUse ? AtlasMgr::GetSpritePath(eAtlasType::Mob, picture) : "");
    const auto now = TimeUtility::GetCurrentTimeOffset(false).Split();
    cdTimeText->SetText(Format("{0}:{1}", now.day, now.hour));
}

}  // namespace client
