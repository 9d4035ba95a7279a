#include "game/farm/screens/farm_main_ui.h"

#include "app/in_game_states.h"
#include "core/common_services.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FarmMainUI)
REGISTER(FarmDecUI)

void FarmMainUI::OnShow(const Arg&) {
    CommonServices::ServerManager().SClick.SendData("farm_main", "");
}

bool FarmMainUI::TryConsumeUIManagerBack() {
    auto& flow = CommonServices::MainFlowManager();
    if (!flow.GetFlow<FarmState>()) return UIBase::TryConsumeUIManagerBack();
    Log::Info("[牧場主介面返回廣場]");
    flow.Set<PlazaState>();
    return true;
}

void FarmMainUI::OnBonus() {
    Log::Info("[佈置]");
    UI().ShowNext(UIType::FarmDecUI).Forget();
}

}  // namespace client
