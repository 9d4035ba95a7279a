#include "meta/inventory/screens/token_info.h"

#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/number_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "meta/inventory/item.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "router/ui_arguments.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TokenInfo)

void TokenInfo::SetData(const std::string& id, bool showPlusButton, std::function<void()> countChanged) {
    subscriptions.Clear();
    onCountChanged = std::move(countChanged);
    const bool isNew = std::exchange(currentTokenGid, id) != id;
    if (const auto* currency = FindCurrency(id)) {
        subscriptions.Listen<&TokenInfo::RefreshUI>(currency->changed);
    } else {
        auto& packets = CommonServices::ClientManager();
        subscriptions.Listen<&TokenInfo::OnMaterial>(packets.CMaterial);
        subscriptions.Listen<&TokenInfo::OnMaterialUpdate>(packets.CMaterialUpdate);
    }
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
    if (onCountChanged) onCountChanged();
}

void TokenInfo::SetCountText(const std::string& text) {
    CountText->SetText(text);
}

void TokenInfo::SetMaxCountText(const std::string& text) {
    MaxCountText->SetText(text);
    MaxCountText->Object().SetActive(!text.empty());
    SignText->Object().SetActive(!text.empty());
}

void TokenInfo::OnMaterial(const DataPacket::CMaterial& packet) {
    for (const auto& entry : packet.data) {
        const auto* row = entry.if_array();
        if (!row || row->empty() || !(*row)[0].is_string() || (*row)[0].get_string() != currentTokenGid) continue;
        return RefreshUI();
    }
}

void TokenInfo::OnMaterialUpdate(const DataPacket::CMaterialUpdate& packet) {
    if (packet.guid == currentTokenGid) RefreshUI();
}

void TokenInfo::GoToMobiMine() {
    if (CheckShopUnlocked()) UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{MallType::CoinMine}).Forget();
}

}  // namespace client
