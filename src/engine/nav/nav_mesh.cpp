/*
 * Answers questions about the ground that the enabled WalkableGrounds form together. Their corners
 * are gathered in world space and handed to BuildNavMesh on another thread, begun ahead in the
 * frame's Layout step. A question first goes through Ground::Prepare, which waits for that build
 * if need be and sets up the query, and then looks for the polygons near its points. Ground has no
 * lock, so parts and questions belong on one thread; only the futures reach across.
 */
#include "engine/nav/nav_mesh.h"

#include <recastnavigation/DetourNavMeshQuery.h>

#include <algorithm>
#include <cfloat>
#include <future>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/nav/nav_builder.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

/// The ground of one place, or what will be it: it is built beside the main thread.
struct BuiltGround {
    // In world space. They are also the key by which a place is found again.
    std::vector<glm::vec3> corners;
    std::shared_future<std::shared_ptr<const dtNavMesh>> mesh;  // null where nobody can stand
};

struct Ground {
    std::vector<const WalkableGround*> parts;
    std::vector<BuiltGround> places;  // the current one last: players go back and forth between a few
    // hasChanged is set when a part is enabled or disabled, not when it moves or gets other
    // corners. isReady tells whether mesh and query belong to the last of places.
    bool hasChanged = true, isReady = false;
    std::shared_ptr<const dtNavMesh> mesh;
    dtNavMeshQuery query;

    size_t PolygonCount() const { return size_t(mesh->getTile(0)->header->polyCount); }
    void BeginToBuild();
    void Prepare();
};
ProcessState<Ground> ground;

void Ground::BeginToBuild() {
    constexpr size_t most = 4;
    if (!std::exchange(hasChanged, false)) return;
    isReady = false;
    std::vector<glm::vec3> corners;
    for (const auto* part : parts)
        for (const auto& corner : part->corners) corners.push_back(part->GetTransform().PointToWorld(corner));
    // Compares every corner exactly, so a place is found again only if the same parts came in the
    // same order and position. With A, B, C, D kept and B wanted, the order becomes A, C, D, B,
    // which leaves the one unused for longest in front to be dropped.
    const auto known = std::ranges::find(places, corners, &BuiltGround::corners);
    if (known != places.end()) {
        std::rotate(known, known + 1, places.end());
    } else {
        // Dropping a place whose build still runs waits for its end, as the last future of a
        // std::async does.
        if (places.size() == most) places.erase(places.begin());
        // std::async takes its own copy of the corners before it returns, so they can be moved
        // into the place afterwards.
        auto built = std::async(std::launch::async, BuildNavMesh, corners);
        places.push_back({std::move(corners), std::move(built)});
    }
}

void Ground::Prepare() {
    BeginToBuild();
    if (std::exchange(isReady, true)) return;
    // There is always a last place, since hasChanged starts as true and even no parts at all make
    // one, with no corners and a null mesh. The get waits for the thread when the build is not
    // done.
    mesh = places.back().mesh.get();
    if (mesh)
        query.init(mesh.get(), int(std::clamp<size_t>(PolygonCount(), 64, 65535)));
    else if (!places.back().corners.empty())
        Log::Warning("nobody can stand on the ground of {}", parts.front()->Object().Name());
}

/// So that it is ready, or nearly so, when somebody first asks.
void BuildAhead() {
    if (!ground->parts.empty()) ground->BeginToBuild();
}
const Frame::Step buildAhead{Frame::Place::Layout, &BuildAhead};

// Passes polygons with any flag set and counts all areas at the same cost, so the chessboard
// fields of the builder do not bend a way.
const dtQueryFilter everywhere;

/// A place on the ground.
struct Foothold {
    dtPolyRef polygon = 0;
    glm::vec3 point{0, 0, 0};

    explicit operator bool() const { return polygon != 0; }
};

Foothold FootholdNear(glm::vec3 point, float radius) {
    ground->Prepare();
    if (!ground->mesh) return {};
    Foothold found;
    const glm::vec3 around(radius);
    ground->query.findNearestPoly(&point.x, &around.x, &everywhere, &found.polygon, &found.point.x);
    // Detour searches a box, whose corners lie farther off than the radius: with radius 1, a point
    // 0.9 away along both x and z is about 1.27 away and does not count.
    return found && glm::distance(found.point, point) <= radius ? found : Foothold();
}

// How far a way's ends may be from the ground.
constexpr float reach = 2;

}  // namespace

REGISTER(WalkableGround)

void WalkableGround::Enabled() {
    ground->parts.push_back(this);
    ground->hasChanged = true;
}

void WalkableGround::Disabled() {
    std::erase(ground->parts, this);
    ground->hasChanged = true;
}

float NavPath::Length() const {
    float length = 0;
    for (size_t i = 1; i < corners.size(); ++i) length += glm::distance(corners[i - 1], corners[i]);
    return length;
}

std::optional<glm::vec3> NavMesh::Nearest(glm::vec3 point, float radius) {
    const auto found = FootholdNear(point, radius);
    return found ? std::optional(found.point) : std::nullopt;
}

NavPath NavMesh::FindPath(glm::vec3 from, glm::vec3 to) {
    const auto start = FootholdNear(from, reach);
    auto end = FootholdNear(to, reach);
    if (!start || !end) return {};

    auto& query = ground->query;
    std::vector<dtPolyRef> polygons(ground->PolygonCount());
    int count = 0;
    // The sliced search is run in one go here, because findPath has no such option. Any angle lets
    // it cut straight across polygons rather than go from edge to edge.
    query.initSlicedFindPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &everywhere,
                             DT_FINDPATH_ANY_ANGLE);
    query.updateSlicedFindPath(std::numeric_limits<int>::max(), nullptr);
    query.finalizeSlicedFindPath(polygons.data(), &count, int(polygons.size()));
    if (count == 0) return {};
    const dtPolyRef last = polygons[size_t(count - 1)];
    NavPath path{{}, last == end.polygon};
    // The goal was out of reach and the search ended at the polygon nearest to it, so the end
    // moves there.
    if (!path.isWhole) query.closestPointOnPoly(last, &end.point.x, &end.point.x, nullptr);

    // count goes in as the number of polygons and comes back as the number of corners. Three
    // polygons give room for 8 corners; a straight way over them fills 2, and the rest is cut off
    // below.
    path.corners.resize(2 * size_t(count) + 2);
    query.findStraightPath(&start.point.x, &end.point.x, polygons.data(), count, &path.corners.front().x, nullptr,
                           nullptr, &count, int(path.corners.size()));
    path.corners.resize(size_t(count));
    return path;
}

std::optional<glm::vec3> NavMesh::Blocked(glm::vec3 from, glm::vec3 to) {
    const auto start = FootholdNear(from, reach);
    if (!start) return from;
    std::vector<dtPolyRef> polygons(ground->PolygonCount());
    float part = 0;
    glm::vec3 normal;
    int count = 0;
    ground->query.raycast(start.polygon, &start.point.x, &to.x, &everywhere, &part, &normal.x, polygons.data(), &count,
                          int(polygons.size()));
    // Detour sets part to the largest float when the ray arrives; otherwise it is the share of the
    // way up to the wall, such as 0.4 for 4 units out of 10.
    if (part > 1) return std::nullopt;
    auto blocked = start.point + (to - start.point) * part;
    // The ray ignores heights, so the point gets its height from the last polygon that the ray
    // crossed.
    if (count > 0) ground->query.closestPointOnPoly(polygons[size_t(count - 1)], &blocked.x, &blocked.x, nullptr);
    return blocked;
}

}  // namespace engine
