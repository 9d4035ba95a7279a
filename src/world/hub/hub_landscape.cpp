#include "world/hub/hub_landscape.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(HubLandscape)

void HubLandscape::Show(HubPlace place) {
    const auto stepsToLeft = float(int(HubPlace::Square) - int(place));
    ground->Object().Children().at(size_t(place))->SetActive(true);  // from now on: its picture takes time and room
    ground->SetAnchoredPosition({stepsToLeft * 1680, 0});
    nearHills->SetAnchoredPosition({stepsToLeft * 840, 0});
    farHills->SetAnchoredPosition({stepsToLeft * 420, 0});
}

}  // namespace client
