/*
 * Turns live cameras and the things before them into the views of a frame. Components enter the
 * shared state when enabled and leave it when disabled. For each camera ViewOf collects what its
 * layers and view let through, sorted for drawing, along with background and light. AddViews does
 * this for the whole frame, overlays after their camera, and at the end tells components whose
 * visibility has changed. Film builds one view outside that order and sends it to the renderer
 * directly.
 */
#include "engine/render/camera.h"

#include "engine/asset/texture.h"
#include "engine/base/process_state.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/renderer.h"
#include "engine/render/sorting_group.h"
#include "engine/render/subject.h"
#include "engine/render/surroundings.h"
#include "engine/render/view.h"
#include "engine/scene/component_life.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(Camera)
REGISTER(SortingGroup)

namespace {

// One thing that cameras may show, with pointers that own nothing. `isVisible` gathers the answer
// of all cameras in a frame; `wasVisible` is what the components were last told.
struct Seen {
    Component* component;
    Subject* subject;     // null for a mesh
    MeshRenderer* solid;  // null for a flat picture
    bool isVisible = false, wasVisible = false;
};

struct State {
    std::vector<Camera*> cameras;
    std::vector<Seen> subjects;
    Surroundings surroundings;
};
ProcessState<State> state;

/// Whether some of what lies between the corners is within the view.
bool IsInView(std::span<const glm::vec3> corners, const glm::mat4& toClip) {
    // Something is dropped only if all its corners lie beyond the same side. A wide picture with
    // corners far to the left and far to the right stays, as it may cover the whole view; now and
    // then something just outside stays too.
    bool beyond[6] = {true, true, true, true, true, true};
    for (const glm::vec3 corner : corners) {
        const glm::vec4 at = toClip * glm::vec4(corner, 1);
        for (int axis = 0; axis < 3; ++axis) {
            // Comparing with w instead of dividing by it avoids a division by zero for corners
            // level with the camera.
            beyond[axis] &= at[axis] < -at.w;
            beyond[axis + 3] &= at[axis] > at.w;
        }
    }
    return std::none_of(std::begin(beyond), std::end(beyond), [](bool isBeyond) { return isBeyond; });
}

std::array<glm::vec3, 4> CornersOf(const Rectangle& area) {
    return {{{area.x, area.y, 0}, {area.x, area.Top(), 0}, {area.Right(), area.Top(), 0}, {area.Right(), area.y, 0}}};
}

/// Where something lies among its neighbours, the last one in front. What came later lies over its equals.
struct Turn {
    int layer = 0, order = 0;
    float distance = 0;
    int64_t number = 0;

    // The distance is negated so that farther things come first: at equal layer and order, 10 is
    // drawn before 4, and the nearer one covers it.
    friend bool operator<(const Turn& a, const Turn& b) {
        return std::tuple(a.layer, a.order, -a.distance, a.number) <
               std::tuple(b.layer, b.order, -b.distance, b.number);
    }
};

/// The turns of all groups around a picture, from the outermost one in, and last its own.
using Turns = std::array<Turn, 4>;

// Collects from the picture outwards and then reverses, so the comparison starts with the
// outermost collected group. Pictures of one group share that entry and thus stay together against
// everything else. There is room for the picture itself and its three nearest live groups; entries
// left over keep their defaults.
Turns TurnsOf(const SceneObject& shown, const Subject& subject, float distance, const Viewpoint& from) {
    Turns inwards;
    size_t count = 0;
    inwards[count++] = {subject.sortingLayer, subject.sortingOrder, distance, shown.Number()};
    // Starts at the picture's own object, so a group on that same object counts as well.
    for (const auto* object = &shown; object && count < inwards.size(); object = object->Parent()) {
        const auto* group = object->Get<SortingGroup>();
        if (!group || !group->IsLive()) continue;
        const float far = from.ToViewport(object->GetTransform().Position()).z;
        inwards[count++] = {group->sortingLayer, group->sortingOrder, far, object->Number()};
    }
    std::reverse(inwards.begin(), inwards.begin() + ptrdiff_t(count));
    return inwards;
}

std::vector<View::Canvas> CanvasesFor(const Camera& camera, const Viewpoint& from) {
    struct Found {
        View::Canvas canvas;
        Turns turns;
    };
    std::vector<Found> found;
    const glm::mat4 toClip = from.ToClip();
    for (Seen& seen : state->subjects) {
        if (!seen.subject || !camera.layers.Has(seen.component->Object().Layer())) continue;
        const DrawList* picture = seen.subject->PictureFrom(from);
        if (!picture) continue;
        const glm::mat4 toWorld = seen.subject->PictureToWorld();
        if (!IsInView(CornersOf(picture->Area()), toClip * toWorld)) continue;
        seen.isVisible = true;
        // The last column of the matrix is the picture's origin, so its depth is measured there
        // and not at its nearest corner.
        const float distance = from.ToViewport(glm::vec3(toWorld[3])).z;
        found.push_back({{picture, toWorld}, TurnsOf(seen.component->Object(), *seen.subject, distance, from)});
    }
    std::ranges::stable_sort(found, std::less(), &Found::turns);
    std::vector<View::Canvas> canvases;
    for (const Found& one : found) canvases.push_back(one.canvas);
    return canvases;
}

/// What meshes wear for want of anything better.
std::shared_ptr<const Material> PlainLook() {
    // Made on the first call and shared by all later ones.
    static const auto look = Material::Make("World/Lit");
    return look;
}

std::vector<View::Solid> SolidsFor(const Camera& camera, const Viewpoint& from) {
    std::vector<View::Solid> solids;
    const glm::mat4 toClip = from.ToClip();
    for (Seen& seen : state->subjects) {
        if (!seen.solid || !seen.solid->mesh || !camera.layers.Has(seen.component->Object().Layer())) continue;
        const glm::mat4 toWorld = seen.component->GetTransform().ToWorld();
        if (!IsInView(seen.solid->Box(), toClip * toWorld)) continue;
        seen.isVisible = true;
        const auto& materials = seen.solid->materials;
        for (size_t part = 0; part < seen.solid->mesh->parts.size(); ++part) {
            // A part without a material, or with one whose shader is not for meshes, gets the
            // plain look instead of vanishing.
            const bool isDressed =
                part < materials.size() && materials[part] && materials[part]->GetShader().isForMeshes;
            solids.push_back({seen.solid->mesh.get(), part, isDressed ? materials[part] : PlainLook(), toWorld});
        }
    }
    const auto order = [&](const View::Solid& solid) {
        const float distance = from.ToViewport(glm::vec3(solid.toWorld[3])).z;
        // Within a queue, opaque parts go from near to far, so that the near ones hide what
        // follows, and see-through parts from far to near, as blending needs. Depths 3 and 8 sort
        // as 3, 8 when opaque and as -8, -3 when see-through.
        return std::pair(solid.material->renderQueue, solid.material->IsSeeThrough() ? -distance : distance);
    };
    std::ranges::stable_sort(solids, {}, order);
    return solids;
}

Daylight LightNow() {
    const auto part = [](Color color, float strength = 1) { return glm::vec3(color.r, color.g, color.b) * strength; };
    const Surroundings& around = Surroundings::Now();
    Daylight light{.ambient = part(around.ambientLight), .fog = part(around.fogColor)};
    // Without fog, and below without a sun, the light keeps its own defaults for these fields.
    if (around.hasFog) {
        light.fogStart = around.fogStart;
        light.fogEnd = around.fogEnd;
    }
    if (const SunLight* sun = SunLight::Now()) {
        light.sun = part(sun->color, sun->intensity);
        // The sun shines along its forward axis, so the way towards it is the opposite.
        light.toSun = -sun->GetTransform().Forward();
    }
    return light;
}

View ViewOf(const Camera& camera, const std::shared_ptr<const Texture>& target) {
    View view{.from = camera.View(), .target = target, .isOverlay = camera.isOverlay};
    // An overlay gets neither background nor sky, which would cover the picture that it is laid
    // over.
    if (!camera.isOverlay && camera.backdrop != Backdrop::Nothing) view.background = camera.background;
    if (!camera.isOverlay && camera.backdrop == Backdrop::Sky) view.sky = Surroundings::Now().sky;
    view.solids = SolidsFor(camera, view.from);
    // The light is worked out only when there are meshes to use it.
    if (!view.solids.empty()) view.light = LightNow();
    view.canvases = CanvasesFor(camera, view.from);
    return view;
}

void TellWhoIsSeen() {
    for (size_t i = 0; i < state->subjects.size(); ++i) {  // the hooks may add or remove some
        Seen& seen = state->subjects[i];
        const bool hasChanged = seen.isVisible != seen.wasVisible;
        // Everything needed from `seen` is taken before the first hook runs: a hook that adds a
        // subject may make the vector move its entries, and the reference would then point
        // nowhere.
        seen.wasVisible = seen.isVisible;
        if (!hasChanged) continue;
        const bool isVisible = seen.isVisible;
        for (auto* component : std::vector(seen.component->Object().Components()))
            if (!component->IsDestroyed()) ComponentLife::TellVisible(*component, isVisible);
    }
}

// Removes the entry without telling anyone that it went out of view. When the component comes
// back, its entry starts as not visible, so being seen again counts as a change.
void Forget(const Component& component) {
    std::erase_if(state->subjects, [&](const Seen& seen) { return seen.component == &component; });
}

}  // namespace

Camera* Camera::Main() {
    for (Camera* camera : state->cameras)
        if (camera->Object().Name() == "Main Camera") return camera;
    return nullptr;
}

void Camera::AddViews(ScreenPicture& picture) {
    // Also wipes the marks that Film has left since the last frame, so only the frame's own views
    // decide who is seen.
    for (Seen& seen : state->subjects) seen.isVisible = false;
    // Sorting a copy leaves the list in the order of enabling, by which Main picks the first of
    // several cameras with that name.
    auto cameras = state->cameras;
    std::stable_sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) {
        return std::pair(!a->target, a->depth) < std::pair(!b->target, b->depth);  // films first: others may show them
    });
    for (const Camera* camera : cameras) {
        // Overlays get no view of their own here; they are added below, right after the camera
        // that lists them and into its target. One listed by two cameras is drawn for both.
        if (camera->isOverlay) continue;
        picture.views.push_back(ViewOf(*camera, camera->target));
        for (const Ref<Camera>& overlay : camera->overlays)
            if (overlay && overlay->IsLive() && overlay->isOverlay)
                picture.views.push_back(ViewOf(*overlay, camera->target));
    }
    // Comes after all the views, so something that moves from one camera's view into another's
    // within a frame is not reported as gone.
    TellWhoIsSeen();
}

void Camera::Film() const {
    if (target && Window::IsOpen()) Renderer::Film(ViewOf(*this, target));
}

Viewpoint Camera::View() const {
    // The picture's size follows the target if there is one, so a film's proportions do not depend
    // on the screen.
    const glm::vec2 picture =
        target ? glm::vec2(target->Width(), target->Height()) : glm::vec2(Screen::Width(), Screen::Height());
    return {.position = GetTransform().Position(),
            .rotation = GetTransform().Rotation(),
            .lens = {isOrthographic, fieldOfView, size, nearest, farthest, viewport},
            .picture = picture};
}

void Camera::Enabled() {
    state->cameras.push_back(this);
}
void Camera::Disabled() {
    std::erase(state->cameras, this);
}

void Subject::EnterView(Component& component) {
    state->subjects.push_back({&component, this, nullptr});
}
void Subject::LeaveView(Component& component) {
    Forget(component);
}

void MeshRenderer::Enabled() {
    state->subjects.push_back({this, nullptr, this});
}
void MeshRenderer::Disabled() {
    Forget(*this);
}

Surroundings& Surroundings::Now() {
    return state->surroundings;
}

}  // namespace engine
