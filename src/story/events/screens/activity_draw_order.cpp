/*
 * Renumbers the canvases of a page from 1 without gaps, then puts the curtain and the list on the
 * next two numbers.
 */
#include "story/events/screens/activity_draw_order.h"

#include <set>

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace client {

void ActivityDrawOrder::Apply(const SceneObject& page, Canvas& curtain, Canvas& list) {
    const int base = Canvas::Of(page)->Order();
    auto canvases = page.GetAllBelow<Canvas>(Among::All);
    std::erase_if(canvases, [](const Canvas* canvas) { return !canvas->SortsItself(); });

    std::map<const Canvas*, Order> now;
    std::set<int> orders;
    for (const auto* canvas : canvases) {
        // An order that is still the one given last time was not touched by the page, so its
        // earlier wish stands. Wishes of 5 and 20 become 1 and 2; if a canvas with 3 joins later,
        // the result is still 3, 5, 20 and not 1, 2, 3.
        const int order = canvas->Order() - base;
        const auto before = known.find(canvas);
        const bool isAsApplied = before != known.end() && before->second.applied == order;
        now[canvas].wanted = isAsApplied ? before->second.wanted : order;
        orders.insert(now[canvas].wanted);
    }
    for (auto* canvas : canvases) {  // outer ones come first; those inside count from them
        auto& order = now[canvas];
        // Equal wishes share a rank.
        order.applied = 1 + int(std::distance(orders.begin(), orders.find(order.wanted)));
        canvas->SetOrder(order.applied - (Canvas::Of(*canvas->Object().Parent())->Order() - base));
    }
    known = std::move(now);

    // On a page without any, they lie in front by their place in the template.
    int inFront = int(orders.size());
    for (auto* canvas : {&curtain, &list}) {
        canvas->SetSortsItself(!orders.empty());
        canvas->SetOrder(++inFront);
    }
}

}  // namespace client
