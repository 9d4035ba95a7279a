/*
 * Shows how many sweeps were chosen and, when the animation ends or is skipped, sends the request
 * for them and closes.
 */
#include "world/maps/stage_raids_animation.h"

#include "core/common_services.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/link_info_use_page.h"
#include "net/mud_server_mgr.h"

namespace client {

REGISTER(StageRaidsAnimation)

void StageRaidsAnimation::OnShow(const Arg& argument) {
    const auto* sweep = argument.As<StageRaidsAnimationData>();
    if (!sweep) return Close();
    epId = sweep->epId;
    count = sweep->count;
    countText->SetText(Format("× {0}", count));
}

void StageRaidsAnimation::Finish() {
    // Skipping and the end event can both arrive; the exchange empties epId, so the second call
    // sends nothing and merely closes.
    if (const auto id = std::exchange(epId, ""); !id.empty())
        CommonServices::ServerManager().SResourceEpisode.SendData(id, count);
    Close();
}

}  // namespace client
