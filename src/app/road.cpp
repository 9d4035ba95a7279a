/*
 * Turns the steps of a text file into input, so that the program plays itself to a named point.
 * Road::To reads and checks the steps before anything moves; WalkSteps then runs them in order
 * through Take, which opens screens, posts pointer and text events, saves pictures or waits until
 * an object is in sight. Touches go by an object's name, and Reachable first confirms that the
 * object or a part of it is what gets hit at its middle.
 */
#include "app/road.h"

#include <fstream>

#include "app/command_line.h"
#include "app/program.h"
#include "engine/asset/picture_file.h"
#include "engine/device/input.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/task/combine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace client {
namespace {

using namespace engine;

// Take treats a name without a branch of its own as "wait", so one that is added here needs its
// branch there.
constexpr std::string_view actions[] = {"open", "press", "type", "wait", "picture"};

/// An object of that name which a finger would hit.
SceneObject* Reachable(const std::string& name) {
    // Begins at the graphics and climbs, so an object with nothing drawn in it is not found.
    for (const auto* graphic : Scenes::FindAll<Graphic>())
        for (auto* object = &graphic->Object(); object && object->RectOrNull(); object = object->Parent()) {
            if (object->Name() != name) continue;
            const auto hits = Canvas::HitsAt(CanvasToScreen(object->Rect(), object->Rect().Bounds().Center()));
            if (!hits.empty() && (&hits[0]->Object() == object || hits[0]->Object().IsBelow(*object))) return object;
        }
    return nullptr;
}

/// What is drawn must not lie below something else.
bool IsInSight(const std::string& name) {
    const auto* object = Scenes::Find(name);
    // What has no rect or no graphic cannot be covered and counts as soon as it exists.
    const bool isDrawn = object && object->RectOrNull() && object->GetBelow<Graphic>();
    return object && (!isDrawn || Reachable(name));
}

Task<> Press(std::string name) {
    co_await Until([name] { return Reachable(name) != nullptr; });
    const auto* object = Reachable(name);
    // Down and up share this place, even if the object moves in between.
    const glm::vec2 place = CanvasToScreen(object->Rect(), object->Rect().Bounds().Center());
    Input::Post({.kind = InputEvent::PointerDown, .position = place});
    co_await Delay(0.1);
    Input::Post({.kind = InputEvent::PointerUp, .position = place});
    co_await NextFrame();
}

Task<> Take(std::string action, std::string object) {
    if (action == "open") {
        OpenScreen(object);
    } else if (action == "press") {
        co_await Press(object);
    } else if (action == "type") {
        Input::Post({.kind = InputEvent::Text, .text = object});
        co_await NextFrame();
    } else if (action == "picture") {
        for (int i = 0; i < 2; ++i) co_await NextFrame();  // what has just come is drawn by then
        if (!SavePicture(*Renderer::ReadScreen(), object)) throw std::runtime_error("cannot write " + object);
    } else {
        co_await Until([object] { return IsInSight(object); });
    }
}

}  // namespace

Road Road::To(const std::string& point) {
    std::ifstream file("tests/roads/" + point + ".road");
    if (!file || point.find('/') != std::string::npos) throw BadOption("there is no point " + point);
    Road road;
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        if (line.empty() || line[0] == '#') continue;
        const auto blank = line.find(' ');
        // "type big fire" gives the action "type" and the object "big fire"; a line without a
        // blank gets an empty object.
        const Step step{line.substr(0, blank), blank == std::string::npos ? "" : line.substr(blank + 1), number};
        if (std::ranges::count(actions, step.action) == 0)
            throw BadOption(fmt::format("the road to {} has no such step: {}", point, line));
        road.steps.push_back(step);
    }
    return road;
}

// The steps come by value because the walk outlives the Road in a call such as
// Road::To(point).Walk().
Task<> Road::WalkSteps(std::vector<Step> steps) {
    for (const auto& step : steps) {
        try {
            // Only a timeout is reworded; other errors of a step pass through as they are.
            co_await Within(30, Take(step.action, step.object));
        } catch (const TimedOut&) {
            throw std::runtime_error(fmt::format("stuck at step {}: {} {}", step.line, step.action, step.object));
        }
    }
}

}  // namespace client
