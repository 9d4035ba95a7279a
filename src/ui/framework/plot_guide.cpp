/*
 * Finds what the guide can point at on a screen, and whether it may do so now.
 */
#include "ui/framework/plot_guide.h"

#include "engine/ui/control.h"
#include "ui/framework/ui_manager.h"

namespace client {

IPlotGuideHub* IPlotGuideHub::At(UIType screen) {
    auto* ui = UI().GetUI(screen);
    return ui ? ui->As<IPlotGuideHub>() : nullptr;
}

bool IPlotGuideHub::IsActive(UIType screen) {
    const auto* hub = At(screen);
    // A hub decides for itself; a screen without one counts while it shows.
    return hub ? hub->IsPlotGuideActive() : UI().CheckIsShowing(screen);
}

RectTransform* IPlotGuideHub::PlotGuideRect(PlotGuideTargetId target) const {
    const auto* control = PlotGuideControl(target);
    return control ? &control->Object().Rect() : nullptr;
}

}  // namespace client
