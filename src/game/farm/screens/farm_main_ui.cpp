#include "game/farm/screens/farm_main_ui.h"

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

void FarmMainUI::OnBonus() {
    Log::Info("[佈置]");
    UI().ShowNext(UIType::FarmDecUI).Forget();
}

}  // namespace client
