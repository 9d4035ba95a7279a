#include "ui/framework/plot_guide.h"

#include "engine/ui/control.h"

namespace client {

RectTransform* IPlotGuideHub::PlotGuideRect(PlotGuideTargetId target) const {
    const auto* control = PlotGuideControl(target);
    return control ? &control->Object().Rect() : nullptr;
}

}  // namespace client
