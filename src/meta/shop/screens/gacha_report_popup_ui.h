#pragma once

#include "engine/ui/template_rows.h"
#include "engine/ui/virtual_list.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/screens/gacha_widgets.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CGacha;
}

namespace client {

class ScrollFocusController;

/// What one draw brought, and when.
class GachaReportItem : public Component {
    DESCRIBE(GachaReportItem, Component, FIELDS(gachaName, time, ROW(icon)))

 public:
    void SetData(const std::vector<GachaLog>& draw, const std::string& poolName);

 private:
    Ref<Label> gachaName, time;
    Ref<GachaIcon> icon;
    TemplateRows<GachaIcon> icons{icon};
};

/// What the player drew from a pool so far, the latest first. Its argument is the pool's event.
class GachaReportPopupUI : public UIBase {
    DESCRIBE(GachaReportPopupUI, UIBase, FIELDS(scroll, scrollFocus, emptyText))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& eventId) override;
    void UpdateData(const DataPacket::CGacha& packet);

    Ref<VirtualList> scroll;
    Ref<ScrollFocusController> scrollFocus;
    Ref<SceneObject> emptyText;
    const wishing_pool_data* pool = nullptr;
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
