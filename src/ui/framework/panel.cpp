/*
 * Closes the one open panel that lies in front, judged by canvas order first.
 */
#include "ui/framework/panel.h"

#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(Panel)

bool IPanel::CloseForemost(const SceneObject& top) {
    IPanel* foremost = nullptr;
    int most = 0;
    for (auto* panel : top.GetAllBelow<IPanel>()) {  // on one canvas, what comes later lies in front
        const auto* canvas = Canvas::Of(dynamic_cast<const Component*>(panel)->Object());
        const int order = canvas ? canvas->Order() : 0;
        // Equal order does not skip, so of open panels with orders 0, 5 and 5 the third wins.
        if (!panel->IsOpen() || (foremost && order < most)) continue;
        foremost = panel;
        most = order;
    }
    if (foremost) foremost->Close();
    return foremost != nullptr;
}

}  // namespace client
