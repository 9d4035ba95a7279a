/*
 * Shows the past draws of one pool, a row for each. OnShow empties the list and asks the server;
 * the answer comes as a CGacha packet, for which UpdateData listens. UpdateData uses the packet
 * only as a sign and reads the logs themselves from the player's data.
 */
#include "meta/shop/screens/gacha_report_popup_ui.h"

#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/shop/gacha_contents.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(GachaReportItem)
REGISTER(GachaReportPopupUI)

namespace {

enum { Logs = 2 };  // what is asked of a pool, and told of it

}  // namespace

void GachaReportItem::SetData(const std::vector<GachaLog>& draw, const std::string& poolName) {
    gachaName->SetText(poolName);
    // The first entry gives the time for the whole draw, so a draw must not be empty.
    time->SetText(DateTool::TimeStampToTaipeiDateTime(draw.front().timer).Format("yyyy-MM-dd HH:mm"));
    icons.Fill(draw, [](GachaIcon& each, const GachaLog& drawn) { each.Show(drawn.itemId, drawn.amount); });
}

void GachaReportPopupUI::InitOnceEvents() {
    subscriptions.Listen<&GachaReportPopupUI::UpdateData>(CommonServices::ClientManager().CGacha);
}

void GachaReportPopupUI::OnShow(const Arg& eventId) {
    pool = Find<wishing_pool_data>(eventId.To<std::string>());
    if (!pool) return Close();
    // Rows of a pool shown earlier must not stay while the answer is on its way. The text for an
    // empty list is hidden too, as nothing is known yet.
    scroll->Show<GachaReportItem>(std::vector<int>(), [](GachaReportItem&, int) {});
    emptyText->SetActive(false);
    const auto isIt = [](const std::string& id, const DataPacket::CGacha& packet) {
        return packet.cmd == Logs && packet.event_id == id;
    };
    asking.Fetch("record of wishes", {CommonServices::ServerManager().SGacha, pool->EVENT_id, int(Logs), Values{""}},
                 Reply(CommonServices::ClientManager().CGacha, isIt, pool->EVENT_id));
}

void GachaReportPopupUI::UpdateData(const DataPacket::CGacha& packet) {
    constexpr size_t mostLogs = 100;
    // Packets of this type also answer other commands and concern other pools, and one may come
    // before OnShow has found a pool.
    if (!pool || packet.cmd != Logs || packet.event_id != pool->EVENT_id) return;
    // The limit is handed over before GachaDraws groups the entries into draws, so it counts
    // entries and not rows.
    const auto draws = GachaDraws(Player().gachaServerData->GachaLogs(pool->EVENT_id, mostLogs), pool->wish_group);
    emptyText->SetActive(draws.empty());
    scroll->Show<GachaReportItem>(draws, [this](GachaReportItem& row, const std::vector<GachaLog>& draw) {
        row.SetData(draw, Text(pool->pool_name));
        row.Get<ScrollFocusRow>()->Bind(*scrollFocus);
    });
}

}  // namespace client
