/*
 * Moves a figure about the hub's square and keeps the drawing order right. Stroll takes a spot
 * from PickPlace and calls MoveTo once a frame until it is reached; a Run that has ended stops it
 * at the next frame.
 */
#include "world/hub/hub_figure.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"

namespace client {

REGISTER(HubFigure)

glm::vec2 HubFigure::Place() const {
    return spine->GetTransform().LocalPosition();
}

// The index among the siblings is the number of figures standing higher. With others at y 50, 30
// and 10, a move to y 20 gives index 2, in front of the first two.
void HubFigure::MoveTo(glm::vec2 place) {
    spine->GetTransform().SetLocalPosition({place, 0});
    auto& figure = spine->Object();
    const auto standsHigher = [&](const SceneObject* other) {
        return other != &figure && other->GetTransform().LocalPosition().y > place.y;
    };
    const auto behind = int(std::ranges::count_if(figure.Parent()->Children(), standsHigher));
    if (figure.Index() != behind) figure.SetIndex(behind);
}

Rectangle HubFigure::WalkArea() const {
    return walkArea->BoundsIn(spine->Object().Parent()->GetTransform());
}

Task<> HubFigure::Wait(Run run, float seconds) {
    float waited = 0;
    do {
        co_await EndOfFrame(this);
        waited += Clock::Delta();
    } while (run && waited < seconds);
}

// After eight tries the last spot is taken even if it is near, so a tiny area can't cause an
// endless loop.
glm::vec2 HubFigure::PickPlace() const {
    constexpr float nearest = 20;
    const auto area = WalkArea();
    glm::vec2 place;
    for (int tries = 0; tries < 8; ++tries) {
        place = {Random::Range(area.x, area.Right()), Random::Range(area.y, area.Top())};
        if (glm::distance(place, Place()) >= nearest) break;
    }
    return place;
}

Task<> HubFigure::Stroll(Run run, std::string walkClip) {
    constexpr float speed = 80;
    const auto from = Place(), to = PickPlace();
    if (std::abs(to.x - from.x) > 0.01f) spine->SetFacing(to.x > from.x ? Facing::Right : Facing::Left);
    PlayScreenClip(*spine, walkClip, true);
    const float seconds = glm::distance(from, to) / speed;
    float walked = 0;
    do {
        co_await EndOfFrame(this);
        if (!run) co_return;
        walked += Clock::Delta();
        // The last step lands exactly on the goal; a walk of 200 units takes 200 / 80 = 2.5
        // seconds.
        MoveTo(walked < seconds ? glm::mix(from, to, walked / seconds) : to);
    } while (walked < seconds);
}

}  // namespace client
