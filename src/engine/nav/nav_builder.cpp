/*
 * Turns triangles into a Detour navigation mesh by the steps of Recast. The triangles are cast
 * into a grid of solid layers, places where nobody can stand are filtered out, and the remaining
 * floors are shrunk, split into regions, outlined and cut into polygons with finer heights. Each
 * step reads what an earlier one wrote, so their order matters, and a step that reports failure
 * ends it all with null. Nothing is kept between calls, so a build can run beside the main thread.
 */
#include "engine/nav/nav_builder.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace engine {
namespace {

// Whoever walks has these measures.
constexpr float radius = 0.5f, height = 2, highestStep = 0.5f, steepestSlope = 45;

// The ground is cut into squares and layers. They grow with it, so that any ground is ready in a moment.
constexpr float finestSquare = 0.25f, finestLayer = 0.05f;
constexpr float mostSquares = 500, mostLayers = 8000;

// Recast's objects need its own free functions, and holding them so gives them back on each early
// return too.
template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

// One area for each triangle, in the same order, as the rasterizer expects. One or two corners
// left over at the end are ignored, and too few for a triangle give an empty list.
std::vector<unsigned char> Areas(const std::vector<glm::vec3>& corners) {
    const float least = std::cos(glm::radians(steepestSlope));
    std::vector<unsigned char> areas;
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        const auto upright = glm::cross(corners[i + 1] - corners[i], corners[i + 2] - corners[i]);
        // Compares the cosine of the slope without dividing by the length, so a triangle without
        // any area gives 0 > 0 and cannot be walked on. The absolute value makes the winding of
        // the corners irrelevant.
        const bool isFlat = std::abs(upright.y) > least * glm::length(upright);
        areas.push_back(isFlat ? RC_WALKABLE_AREA : RC_NULL_AREA);
    }
    return areas;
}

/// Splits the floors like a chessboard into areas that no polygon crosses: only small ones can follow every hill.
void MarkFields(rcCompactHeightfield& floors) {
    constexpr int field = 48;  // squares along a side
    for (int z = 0; z < floors.height; ++z)
        for (int x = 0; x < floors.width; ++x) {
            const auto& cell = floors.cells[x + z * floors.width];
            // At x = 50, z = 10 the sum is 1 + 0, a dark field; at x = 50, z = 50 it is 1 + 1, a
            // light one.
            const bool isDark = (x / field + z / field) % 2;
            for (unsigned i = cell.index; i < cell.index + cell.count; ++i)
                if (isDark && floors.areas[i] != RC_NULL_AREA) floors.areas[i] = RC_WALKABLE_AREA - 1;
        }
}

std::shared_ptr<const dtNavMesh> ForQuestions(const rcPolyMesh& mesh, const rcPolyMeshDetail& detail) {
    dtNavMeshCreateParams parts{};
    parts.verts = mesh.verts;
    parts.vertCount = mesh.nverts;
    parts.polys = mesh.polys;
    parts.polyFlags = mesh.flags;
    parts.polyAreas = mesh.areas;
    parts.polyCount = mesh.npolys;
    parts.nvp = mesh.nvp;
    parts.detailMeshes = detail.meshes;
    parts.detailVerts = detail.verts;
    parts.detailVertsCount = detail.nverts;
    parts.detailTris = detail.tris;
    parts.detailTriCount = detail.ntris;
    std::copy_n(mesh.bmin, 3, parts.bmin);
    std::copy_n(mesh.bmax, 3, parts.bmax);
    parts.walkableHeight = height;
    parts.walkableRadius = radius;
    parts.walkableClimb = 0;  // more would make ground below a point seem nearer than it is
    parts.cs = mesh.cs;
    parts.ch = mesh.ch;
    parts.buildBvTree = true;

    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&parts, &data, &size)) return nullptr;
    const std::shared_ptr<dtNavMesh> ready(dtAllocNavMesh(), dtFreeNavMesh);
    // With this flag the mesh takes over data and frees it at its own end, so data must not be
    // freed here after success.
    if (dtStatusFailed(ready->init(data, size, DT_TILE_FREE_DATA))) return nullptr;
    return ready;
}

}  // namespace

std::shared_ptr<const dtNavMesh> BuildNavMesh(const std::vector<glm::vec3>& corners) {
    auto areas = Areas(corners);
    if (areas.empty()) return nullptr;

    glm::vec3 low, high;
    rcCalcBounds(&corners.front().x, int(corners.size()), &low.x, &high.x);
    // Ground 100 units long keeps the finest square of 0.25, as 100 / 500 is only 0.2; at 200
    // units the square grows to 0.4.
    const float square = std::max(finestSquare, std::max(high.x - low.x, high.z - low.z) / mostSquares);
    const float layer = std::max(finestLayer, (high.y - low.y) / mostLayers);
    // Without this margin, ground narrower than half a square would round to a grid of no width.
    const glm::vec3 edge(square, 0, square);
    low -= edge;
    high += edge;
    int width = 0, depth = 0;
    rcCalcGridSize(&low.x, &high.x, square, &width, &depth);
    // Headroom is rounded up and the step down, so neither is more generous than the measures:
    // layers of 0.06 give 34 and 8. The step is at least one square high, because a slope of 45
    // degrees rises that much from one square to the next.
    const int room = int(std::ceil(height / layer)), step = int(std::max(highestStep, square) / layer);

    rcContext context(false);
    const Owned<rcHeightfield> solids(rcAllocHeightfield(), rcFreeHeightField);
    if (!rcCreateHeightfield(&context, *solids, width, depth, &low.x, &high.x, square, layer) ||
        !rcRasterizeTriangles(&context, &corners.front().x, areas.data(), int(areas.size()), *solids, step))
        return nullptr;
    // The order counts: first low obstacles within a step of walkable ground become walkable, then
    // ledges and places without headroom are taken away, also among those just added.
    rcFilterLowHangingWalkableObstacles(&context, step, *solids);
    rcFilterLedgeSpans(&context, room, step, *solids);
    rcFilterWalkableLowHeightSpans(&context, room, *solids);

    constexpr int leastIsland = 8, leastRegion = 20;  // squares along a side
    constexpr float roundedCorner = 1.3f;             // squares that an outline may be off
    const Owned<rcCompactHeightfield> floors(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    const Owned<rcContourSet> outlines(rcAllocContourSet(), rcFreeContourSet);
    const Owned<rcPolyMesh> mesh(rcAllocPolyMesh(), rcFreePolyMesh);
    const Owned<rcPolyMeshDetail> detail(rcAllocPolyMeshDetail(), rcFreePolyMeshDetail);
    if (!rcBuildCompactHeightfield(&context, room, step, *solids, *floors) ||
        !rcErodeWalkableArea(&context, int(std::ceil(radius / square)), *floors))
        return nullptr;
    // Has to come before the distance field and the regions, since both take a change of area for
    // a border.
    MarkFields(*floors);
    if (!rcBuildDistanceField(&context, *floors) ||
        !rcBuildRegions(&context, *floors, 0, leastIsland * leastIsland, leastRegion * leastRegion) ||
        !rcBuildContours(&context, *floors, roundedCorner, 0, *outlines) ||
        !rcBuildPolyMesh(&context, *outlines, DT_VERTS_PER_POLYGON, *mesh) || mesh->npolys == 0 ||
        !rcBuildPolyMeshDetail(&context, *mesh, *floors, 6 * square, finestLayer, *detail))
        return nullptr;
    // A dtQueryFilter passes only polygons that share a flag with it, so with flags of 0 no
    // question would find any ground.
    std::fill_n(mesh->flags, mesh->npolys, 1);  // open to everyone
    return ForQuestions(*mesh, *detail);
}

}  // namespace engine
