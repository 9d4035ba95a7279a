/*
 * Shows how much the player owns of one currency or material and links it to a page about it.
 * SetData chooses the thing and starts to listen for changed amounts; from then on RefreshUI
 * renews the count with each change.
 */
#include "meta/inventory/screens/token_info.h"

#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"
#include "meta/inventory/owned_amounts.h"
#include "router/ui_arguments.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TokenInfo)

void TokenInfo::SetData(const std::string& id, bool showPlusButton, std::function<void()> counted) {
    onCounted = std::move(counted);
    // For the same id the image and the tap are left as they are; only the plus, the callback and
    // the count are renewed.
    const bool isNew = std::exchange(currentTokenGid, id) != id;
    subscriptions.Listen<&TokenInfo::RefreshUI>(amountsChanged);
    PlusButton->Object().SetActive(showPlusButton && id == PlayerData::mobiId);
    Extensions::On(*PlusButton, &TokenInfo::GoToMobiMine);
    if (isNew) {
        TokenImage->Show(ItemData(id).SmallIconKey(), 0.2f);
        Extensions::On(*TokenButton,
                       [id] { UI().Show(UIType::LinkInfoPage, std::make_shared<ItemBase>(id)).Forget(); });
    }
    RefreshUI();
}

void TokenInfo::RefreshUI() {
    SetCountText(UnitConverter::NumUnitToString(StoreTool::GetCurrencyCount(currentTokenGid)));
    // Called after the text is set, so that an owner may put a count of its own in its place.
    if (onCounted) onCounted();
}

void TokenInfo::SetCountText(const std::string& text) {
    CountText->SetText(text);
}

void TokenInfo::SetMaxCountText(const std::string& text) {
    MaxCountText->SetText(text);
    MaxCountText->Object().SetActive(!text.empty());
    SignText->Object().SetActive(!text.empty());
}

void TokenInfo::GoToMobiMine() {
    if (CheckShopUnlocked()) UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{MallType::CoinMine}).Forget();
}

}  // namespace client
