/*
 * Draws the triangles of a posed skeleton onto a grid to find where its visible pixels lie. For a
 * layout, the first frame gives a centre weighted by alpha, and samples along the animation give
 * the bounds. That result is stored in skeleton pixels and moved into the space of each view on
 * every call. The hit test bypasses the store: it draws the current pose, and only the block of
 * cells around the point.
 */
#include "render/visual_centre.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <stdexcept>

#include "core/string_tool.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/texture.h"
#include "engine/base/process_state.h"

namespace client {
namespace {

using namespace engine;
using Picture = std::vector<SkeletonPose::Triangles>;

/// From pixels of the skeleton to the space of what shows it.
float UnitsPerPixel(const SkeletonView& view) {
    // Under a SkeletonRenderer 250 pixels make 2.5 units; other views count in pixels.
    return dynamic_cast<const SkeletonRenderer*>(&view) ? 0.01f : 1.0f;
}

/// Grows to hold a picture, too.
struct Bounds {
    // Inside out at first, so the first corner sets both ends; an empty picture leaves them so,
    // which Mask refuses.
    glm::vec2 lowest{INFINITY}, highest{-INFINITY};

    void Add(const Picture& picture) {
        for (const auto& part : picture)
            for (const auto corner : part.corners) {
                lowest = glm::min(lowest, corner);
                highest = glm::max(highest, corner);
            }
    }
    /// With a little room around, so that no edge is cut off.
    Rectangle Padded() const {
        // One hundredth on each side, but at least 0.1: a width of 300 gains 3 at each end, a
        // width of 5 gains 0.1.
        const auto padding = glm::max((highest - lowest) * 0.01f, glm::vec2(0.1f));
        return Rectangle::Between(lowest - padding, highest + padding);
    }
};

/// A grid over a picture, that tells how much of each of its pixels is covered.
class Mask {
 public:
    explicit Mask(const Picture& of) : picture(of) {
        constexpr float longSide = 512, leastSide = 4;
        Bounds around;
        around.Add(picture);
        // Written as a negation so that NaN fails too. A flat picture is refused as well as an
        // empty one.
        if (!(around.highest.x > around.lowest.x && around.highest.y > around.lowest.y))
            throw std::runtime_error("骨架沒有可繪製的 Spine Attachment");
        bounds = around.Padded();
        // The longer side gets about 512 cells: 256 by 64 becomes 512 by 128. A side that would
        // get 2 cells is raised to 4.
        const float scale = longSide / std::max(bounds.width, bounds.height);
        size = glm::max(glm::ceil(bounds.Size() * scale), glm::vec2(leastSide));
    }

    glm::vec2 PlaceOf(glm::ivec2 pixel) const {
        // The half leads to the middle of the cell instead of its corner.
        return bounds.LowerLeft() + (glm::vec2(pixel) + 0.5f) / glm::vec2(size) * bounds.Size();
    }
    glm::ivec2 PixelAt(glm::vec2 place) const {
        const auto part = (place - bounds.LowerLeft()) / bounds.Size();
        // A place on the upper edge would give an index equal to the size, one too many, hence the
        // clamp.
        return glm::clamp(glm::ivec2(glm::floor(part * glm::vec2(size))), glm::ivec2(0), size - 1);
    }

    /// Calls `visit(pixel, coverage)` for what is covered within that block, a pixel of several parts several times.
    template <class Visit>
    void Cover(glm::ivec2 first, glm::ivec2 last, Visit visit) const {
        for (const auto& part : picture)
            for (size_t corner = 0; corner + 2 < part.corners.size(); corner += 3)
                Cover(*part.texture, &part.corners[corner], &part.uvs[corner], first, last, visit);
    }

    Rectangle bounds;
    glm::ivec2 size{0, 0};

 private:
    template <class Visit>
    void Cover(const Texture& texture, const glm::vec2* corners, const glm::vec2* uvs, glm::ivec2 first,
               glm::ivec2 last, Visit visit) const {
        const glm::vec2 a = corners[0], ab = corners[1] - a, ac = corners[2] - a;
        const float area = ab.x * ac.y - ab.y * ac.x;
        // The area divides below. Its sign does not matter, as it cancels out in s and t, so
        // triangles of either winding are drawn.
        if (area == 0) return;
        // Only the triangle's box within the block is walked. When they do not meet, first passes
        // last and the loops do nothing.
        first = glm::max(first, PixelAt(glm::min(a, glm::min(corners[1], corners[2]))));
        last = glm::min(last, PixelAt(glm::max(a, glm::max(corners[1], corners[2]))));
        const glm::vec2 whole(texture.Width(), texture.Height());
        for (int y = first.y; y <= last.y; ++y)
            for (int x = first.x; x <= last.x; ++x) {
                const auto way = PlaceOf({x, y}) - a;
                // The weights of the second and third corner. With a at the origin, ab (4, 0) and
                // ac (0, 2), the area is 8; the place (1, 1) gives s = 0.25 and t = 0.5, whose sum
                // stays below 1, so it is inside.
                const float s = (way.x * ac.y - way.y * ac.x) / area, t = (ab.x * way.y - ab.y * way.x) / area;
                if (s < 0 || t < 0 || s + t > 1) continue;
                const auto uv = (uvs[0] + (uvs[1] - uvs[0]) * s + (uvs[2] - uvs[0]) * t) * whole;
                if (const auto alpha = texture.Pixel(int(uv.x), int(uv.y)).a) visit(glm::ivec2(x, y), alpha);
            }
    }

    // Only a reference: the picture must live as long as the mask.
    const Picture& picture;
};

glm::vec2 CentreOfMass(const Picture& picture) {
    const Mask mask(picture);
    std::vector<uint8_t> covered(size_t(mask.size.x) * size_t(mask.size.y));
    mask.Cover({0, 0}, mask.size - 1, [&](glm::ivec2 pixel, uint8_t alpha) {
        auto& known = covered[size_t(pixel.y) * size_t(mask.size.x) + size_t(pixel.x)];
        // The strongest alpha counts, not the sum, so overlapping parts do not pull the centre
        // towards them.
        known = std::max(known, alpha);
    });
    double mass = 0;
    glm::dvec2 sum(0);
    for (int y = 0, i = 0; y < mask.size.y; ++y)
        for (int x = 0; x < mask.size.x; ++x, ++i) {
            mass += covered[size_t(i)];
            // Alpha is the weight: 255 in cell 0 and 85 in cell 1 put the centre at (0.5 * 255 +
            // 1.5 * 85) / 340 = 0.75 cells.
            sum += glm::dvec2(x + 0.5, y + 0.5) * double(covered[size_t(i)]);
        }
    // Triangles may exist and yet be fully transparent; the division below needs some mass.
    if (mass <= 0) throw std::runtime_error("待機首幀遮罩沒有可見像素");
    return mask.bounds.LowerLeft() + glm::vec2(sum / mass / glm::dvec2(mask.size)) * mask.bounds.Size();
}

using VisualLayout = SpineVisualCenterSampler::VisualLayout;

/// In pixels, of a skeleton that stands as it was drawn.
VisualLayout Measure(const std::shared_ptr<const SkeletonData>& data, const SkeletonData::SkinPtr& skin,
                     const SkeletonAnimation& animation) {
    constexpr float samplesPerSecond = 30;
    constexpr int mostSamples = 121;
    // The new pose takes the skin but not the position or scale of the view, so one result serves
    // views of different places and sizes.
    SkeletonPose idle(data);
    idle.SetSkin(skin);
    idle.Apply(animation, 0);
    const auto centre = CentreOfMass(idle.Picture());
    Bounds moved;
    // One second gives 31 samples, 1/30 s apart. Ten seconds would need 301, so 121 are spread
    // over the whole length, 1/12 s apart. The last frame is included either way.
    const int samples = std::min(mostSamples, int(std::ceil(animation.length * samplesPerSecond)) + 1);
    for (int i = 0; i < samples; ++i) {
        idle.Apply(animation, samples > 1 ? animation.length * float(i) / float(samples - 1) : 0);
        moved.Add(idle.Picture());
    }
    return {centre, moved.Padded()};
}

/// Creatures of one kind look alike, and many of them come at once.
struct Measured {
    // Weak, so that the store keeps neither data nor skin alive.
    std::weak_ptr<const SkeletonData> data;
    std::weak_ptr<const SkeletonSkin> skin;
    std::string animation;
    VisualLayout layout;
};
// One entry for each skeleton data: another skin or animation of the same data replaces it.
ProcessState<std::map<const SkeletonData*, Measured>> measured;

bool IsMeasured(const SkeletonView& view, const std::string& animation) {
    // An address can be used again after its data is freed. The lock then gives null, and the old
    // entry does not match.
    const auto known = measured->find(view.Data().get());
    return known != measured->end() && known->second.data.lock() == view.Data() &&
           known->second.skin.lock() == view.Pose()->Skin() && known->second.animation == animation;
}

}  // namespace

bool SpineVisualCenterSampler::NeedsPixels(const SkeletonView& view, const std::string& idleAnimationName) {
    // False without a pose, so nobody waits for pixels; the layout call is what raises the error.
    return view.Pose() && !IsMeasured(view, idleAnimationName);
}

VisualLayout SpineVisualCenterSampler::TryCalculateIdleVisualLayout(const SkeletonView& view,
                                                                    const std::string& idleAnimationName) {
    if (!view.Pose()) throw std::runtime_error("Spine 骨架尚未初始化");
    if (IsInvalid(idleAnimationName)) throw std::runtime_error("未提供待機動畫片段名稱");
    const auto animation = view.Data()->Animation(idleAnimationName);
    if (!animation) throw std::runtime_error("找不到 Spine 動畫片段 " + idleAnimationName);

    const auto& pose = *view.Pose();
    if (!IsMeasured(view, idleAnimationName)) {
        // Measured before the entry is touched, so a failure leaves the earlier one as it was.
        const auto layout = Measure(view.Data(), pose.Skin(), *animation);
        (*measured)[view.Data().get()] = {view.Data(), pose.Skin(), idleAnimationName, layout};
    }
    const auto& known = (*measured)[view.Data().get()];
    const auto place = [&](glm::vec2 pixel) { return (pose.position + pose.scale * pixel) * UnitsPerPixel(view); };
    const auto corner = place(known.layout.bounds.LowerLeft()), opposite = place(known.layout.bounds.UpperRight());
    // A negative scale swaps the corners: at scale -1 the range -20 to 30 becomes 20 and -30, and
    // is put in order again.
    return {place(known.layout.centre), Rectangle::Between(glm::min(corner, opposite), glm::max(corner, opposite))};
}

bool SpineVisualCenterSampler::TryHitCurrentPosePixel(const SkeletonView& view, glm::vec2 point, glm::vec2 right,
                                                      glm::vec2 up) {
    if (!view.Pose()) return false;
    const auto picture = view.Pose()->Picture();
    if (picture.empty()) return false;
    const Mask mask(picture);
    point /= UnitsPerPixel(view);
    right /= UnitsPerPixel(view);
    up /= UnitsPerPixel(view);

    const float area = right.x * up.y - right.y * up.x;
    // Half the size of the box around the ellipse: half-axes (3, 4) and (-4, 3) reach 5 each way.
    // Axes that span no area leave just the point.
    const auto reach = area == 0 ? glm::vec2(0) : glm::sqrt(right * right + up * up);
    const auto lowest = glm::max(point - reach, mask.bounds.LowerLeft());
    const auto highest = glm::min(point + reach, mask.bounds.UpperRight());
    if (lowest.x > highest.x || lowest.y > highest.y) return false;

    bool isHit = false;
    mask.Cover(mask.PixelAt(lowest), mask.PixelAt(highest), [&](glm::ivec2 pixel, uint8_t alpha) {
        // Cover cannot be broken off, so after a hit the remaining pixels are passed over. An
        // alpha of 1 still counts as unseen.
        if (isHit || alpha <= 1) return;
        const auto way = mask.PlaceOf(pixel) - point;
        // The way in terms of the half-axes, times the area, which saves a division. With (3, 0)
        // and (0, 2) the area is 6; a way of (1.5, 1) gives (3, 3), and 18 is within 36, a hit.
        const glm::vec2 parts(up.y * way.x - up.x * way.y, right.x * way.y - right.y * way.x);
        isHit = area == 0 || glm::dot(parts, parts) <= area * area;
    });
    return isHit;
}

}  // namespace client
