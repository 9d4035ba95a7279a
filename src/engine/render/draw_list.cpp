/*
 * Turns rectangles, sprites, glyphs and meshes into one growing run of corners and indices, cut
 * into batches where the page or the material changes. A shape with a sprite goes through Place,
 * which brings its area to pixels, Use, which finds the texture's page, Start, which drops what is
 * out of sight and picks the batch, and then Grid or Ring, which append through Corner and
 * Triangle. Space, clip, alpha and material are state that later shapes take up. Begin has to come
 * first, since the rest counts on at least one batch and one clip.
 */
#include "engine/render/draw_list.h"

#include <numbers>

#include "engine/asset/sprite.h"
#include "engine/render/glyph_page.h"
#include "engine/render/texture_pages.h"

namespace engine {
namespace {

uint64_t lastRevision = 0;

int PagesRevision() {
    return TexturePages::Revision() + GlyphPage::Revision();
}

/// Rounds halves up, also those that arithmetic left a hair below: the glyphs of one line must not part.
float Whole(float value) {
    // 2.4995 becomes 3, where adding a plain 0.5 would give 2. Negative halves go up as well: -0.5
    // becomes 0.
    return std::floor(value + 0.501f);
}
glm::vec2 Whole(glm::vec2 point) {
    return {Whole(point.x), Whole(point.y)};
}

/// An edge between two rounded ends; whatever has a length stays visible.
float WholeEdge(float from, float length) {
    // Rounds the ends, not the length, so that neighbours still meet. Lengths of 1.2 from 0.4 and
    // from 1.6 become 0 to 2 and 2 to 3; with rounded lengths the first would end at 1 and leave a
    // gap.
    const float whole = Whole(from + length) - Whole(from);
    return whole == 0 && std::abs(length) > 0.01f ? std::copysign(1.f, length) : whole;
}

Color Mix(const CornerColors& colors, glm::vec2 at) {
    return (colors.lowerLeft * (1 - at.x) + colors.lowerRight * at.x) * (1 - at.y) +
           (colors.upperLeft * (1 - at.x) + colors.upperRight * at.x) * at.y;
}

int16_t Clamped(float pixels) {
    return int16_t(std::clamp(pixels, float(INT16_MIN), float(INT16_MAX)));
}

}  // namespace

void DrawList::Begin(float pixelsPerUnit, bool wholePixels) {
    vertices.clear();
    indices.clear();
    // One empty batch and one boundless clip are there from the start, because Start, Corner and
    // SetMaterial look at back() without asking.
    batches.assign(1, {});
    textures.clear();
    clips.assign(1, {});
    this->pixelsPerUnit = pixelsPerUnit;
    this->wholePixels = wholePixels;
    alpha = 1;
    SetSpace(glm::mat4(1));
    revision = ++lastRevision;
    // Noted before the first shape, so that pages which change while the list fills make it stale
    // too.
    pagesRevision = PagesRevision();
}

bool DrawList::IsStale() const {
    return pagesRevision != PagesRevision();
}

Rectangle DrawList::Area() const {
    return vertices.empty() ? Rectangle() : Rectangle::Between(lowest / pixelsPerUnit, highest / pixelsPerUnit);
}

void DrawList::SetSpace(const glm::mat4& toCanvas) {
    right = glm::vec2(toCanvas[0]) * pixelsPerUnit;
    up = glm::vec2(toCanvas[1]) * pixelsPerUnit;
    origin = glm::vec2(toCanvas[3]) * pixelsPerUnit;
}

DrawList DrawList::Beside() const {
    DrawList beside;
    beside.Begin(pixelsPerUnit, wholePixels);
    // These already hold pixels, so they are copied rather than sent through SetSpace, which would
    // scale them again. Clips, alpha and material are not handed on.
    beside.right = right;
    beside.up = up;
    beside.origin = origin;
    return beside;
}

void DrawList::SetMaterial(std::shared_ptr<const Material> material, const Rectangle& area) {
    const Rectangle box = material ? Place(area).Box() : Rectangle();
    if (batches.back().material == material && batches.back().area == box) return;
    // An unused batch gives way to the new one. This can leave none for a moment, so the push has
    // to follow at once.
    if (batches.back().indexCount == 0) batches.pop_back();
    batches.push_back({nullptr, std::move(material), box, {}, uint32_t(indices.size()), 0});
}

void DrawList::PushClip(const Rectangle& area) {
    const Rectangle box = Place(area).Box();
    const Clip& outer = clips.back();
    // The overlap with the clip outside, so inner clips can only narrow. Corners carry their clip
    // with them, which is why a new clip needs no new batch.
    clips.push_back({std::max(outer.left, Clamped(box.x)), std::max(outer.bottom, Clamped(box.y)),
                     std::min(outer.right, Clamped(box.Right())), std::min(outer.top, Clamped(box.Top()))});
}

void DrawList::PopClip() {
    if (clips.size() > 1) clips.pop_back();
}

void DrawList::Fill(const Rectangle& area, const CornerColors& colors) {
    const Frame frame = Place(area);
    if (!Start(frame.Box(), DrawVertex::Solid)) return;
    const Cut ends[] = {{0, 0}, {1, 0}};
    Grid(frame, ends, ends, colors);
}

void DrawList::Picture(const Sprite& sprite, const Rectangle& area, const CornerColors& colors) {
    Filled(sprite, area, {}, colors);
}

void DrawList::NineSlice(const Sprite& sprite, const Rectangle& area, const CornerColors& colors, float borderScale,
                         bool withMiddle) {
    const Frame frame = Place(area);
    const TexturePlace& place = Use(sprite.texture);
    if (!Start(frame.Box(), DrawVertex::Picture, &place)) return;
    const glm::vec2 lower = place.Uv(sprite.LowerLeft()), upper = place.Uv(sprite.UpperRight());
    const glm::vec2 length{glm::length(frame.right), glm::length(frame.up)};
    // Canvas pixels for each unit, along each edge by itself: an area 50 wide that covers 100
    // pixels gives 2, and a border of 10 then takes 20.
    const glm::vec2 scale = borderScale * length / glm::abs(area.Size());
    const Border& border = sprite.border;
    const auto columns =
        BorderCuts({border.left, border.right}, sprite.rectangle.width, {lower.x, upper.x}, length.x, scale.x);
    const auto rows =
        BorderCuts({border.bottom, border.top}, sprite.rectangle.height, {lower.y, upper.y}, length.y, scale.y);
    Grid(frame, columns, rows, colors, withMiddle);
}

void DrawList::Tiled(const Sprite& sprite, const Rectangle& area, const CornerColors& colors, float tileScale) {
    const Frame frame = Place(area);
    const TexturePlace& place = Use(sprite.texture);
    if (!Start(frame.Box(), DrawVertex::Picture, &place)) return;
    const glm::vec2 lower = place.Uv(sprite.LowerLeft()), upper = place.Uv(sprite.UpperRight());
    const glm::vec2 length{glm::length(frame.right), glm::length(frame.up)};
    const glm::vec2 tile = sprite.rectangle.Size() * tileScale / glm::abs(area.Size());  // as a fraction of the area
    constexpr float mostTiles = 4096;
    // Tiles of a 4096th of the area or less are stretched as one picture, as 100 by 100 of them
    // would be. Asked in the negative, so that a result that is not a number goes this way too.
    if (!(tile.x * tile.y > 1 / mostTiles)) return Picture(sprite, area, colors);
    const auto tiles = [this](float size, float edge, float from, float to) {
        std::vector<std::array<Cut, 2>> result;
        // Stops a hair before 1: three tiles of a third may add up to slightly less, and a sliver
        // of a fourth would follow.
        for (int i = 0; float(i) * size < 0.9999f; ++i) {
            const float start = float(i) * size, end = std::min(start + size, 1.f);
            // The last tile takes only its share of the sprite: at a size of 0.4 the third runs
            // from 0.8 to 1 and shows the first half.
            const Cut last{Snapped(end, edge), std::lerp(from, to, (end - start) / size)};
            result.push_back({{{Snapped(start, edge), from}, last}});
        }
        return result;
    };
    const auto columns = tiles(tile.x, length.x, lower.x, upper.x);
    for (const auto& row : tiles(tile.y, length.y, lower.y, upper.y))
        for (const auto& column : columns) Grid(frame, column, row, colors);
}

void DrawList::Filled(const Sprite& sprite, const Rectangle& area, const ImageFill& fill, const CornerColors& colors) {
    const Frame frame = Place(area);
    const TexturePlace& place = Use(sprite.texture);
    if (fill.amount <= 0 || !Start(frame.Box(), DrawVertex::Picture, &place)) return;
    const glm::vec2 lower = place.Uv(sprite.LowerLeft()), upper = place.Uv(sprite.UpperRight());
    if (fill.method == FillMethod::Radial && fill.amount < 1) return Ring(frame, fill, lower, upper, colors);

    glm::vec2 from{0, 0}, to{1, 1};
    const int axis = fill.method == FillMethod::Vertical ? 1 : 0;
    const float amount = Snapped(std::min(fill.amount, 1.f), glm::length(axis ? frame.up : frame.right));
    if (fill.origin == Side::Right || fill.origin == Side::Top)
        from[axis] = 1 - amount;
    else
        to[axis] = amount;
    const glm::vec2 sourceFrom = glm::mix(lower, upper, from), sourceTo = glm::mix(lower, upper, to);
    const Cut columns[] = {{from.x, sourceFrom.x}, {to.x, sourceTo.x}};
    const Cut rows[] = {{from.y, sourceFrom.y}, {to.y, sourceTo.y}};
    Grid(frame, columns, rows, colors);
}

/// A fan around the middle, from the side where the fill begins over the corners it has passed.
void DrawList::Ring(const Frame& frame, const ImageFill& fill, glm::vec2 lower, glm::vec2 upper,
                    const CornerColors& colors) {
    constexpr float quarter = std::numbers::pi_v<float> / 2;
    const float start = (float(fill.origin) - 1) * quarter;  // Side counts from the bottom, angles from the right
    const float sweep = fill.amount * 4 * quarter;
    const auto add = [&](glm::vec2 at) {
        return Corner(frame.At(at.x, at.y), glm::mix(lower, upper, at), Mix(colors, at));
    };
    const auto rim = [&](float turned) {
        const float angle = start + (fill.clockwise ? -turned : turned);
        // Divided by twice its larger part, a direction from the middle ends on the rim of the
        // unit square: 45 degrees reaches (1, 1), 0 degrees (1, 0.5). Working in fractions of the
        // frame makes this fit any proportion.
        const glm::vec2 way{std::cos(angle), std::sin(angle)};
        return add(glm::vec2(0.5f) + way / (2 * std::max(std::abs(way.x), std::abs(way.y))));
    };
    const uint32_t middle = add({0.5f, 0.5f});
    uint32_t last = rim(0);
    // The square's corners lie half a quarter turn from the starting side, then a quarter apart.
    // Half a ring passes two, at 45 and 135 degrees, and so has three triangles.
    for (float corner = quarter / 2; corner < sweep; corner += quarter) {
        const uint32_t next = rim(corner);
        Triangle(middle, last, next);
        last = next;
    }
    Triangle(middle, last, rim(sweep));
}

void DrawList::Glyph(const Rectangle& area, const Rectangle& source, const CornerColors& colors) {
    // Place is left aside, since its widths depend on where a glyph stands: 7.4 gives 7 from 0 but
    // 8 from 0.3. Here the size is rounded by itself, so equal glyphs look alike.
    Frame frame{origin + right * area.x + up * area.y, right * area.width, up * area.height};
    if (wholePixels && frame.right.y == 0 && frame.up.x == 0) {
        frame.corner = Whole(frame.corner);
        frame.right = Whole(frame.right);
        frame.up = Whole(frame.up);
    }
    if (!Start(frame.Box(), DrawVertex::Glyph)) return;
    const Cut columns[] = {{0, source.x}, {1, source.Right()}}, rows[] = {{0, source.y}, {1, source.Top()}};
    Grid(frame, columns, rows, colors);
}

void DrawList::Triangles(const std::shared_ptr<const Texture>& texture, std::span<const MeshVertex> corners,
                         std::span<const uint16_t> meshIndices) {
    if (corners.empty()) return;
    const TexturePlace* place = texture ? &Use(texture) : nullptr;
    glm::vec2 lower = corners[0].position, upper = lower;
    for (const MeshVertex& corner : corners) {
        lower = glm::min(lower, corner.position);
        upper = glm::max(upper, corner.position);
    }
    const Frame frame{origin + right * lower.x + up * lower.y, right * (upper.x - lower.x), up * (upper.y - lower.y)};
    if (!Start(frame.Box(), place ? DrawVertex::Picture : DrawVertex::Solid, place)) return;
    // The mesh's indices count from its own first corner and have to stay below corners.size().
    // They are moved behind the corners already in the list.
    const auto first = uint32_t(vertices.size());
    for (const MeshVertex& corner : corners)
        Corner(origin + right * corner.position.x + up * corner.position.y, place ? place->Uv(corner.uv) : glm::vec2(0),
               corner.color);
    for (size_t i = 0; i + 2 < meshIndices.size(); i += 3)
        Triangle(first + meshIndices[i], first + meshIndices[i + 1], first + meshIndices[i + 2]);
}

Rectangle DrawList::Frame::Box() const {
    // Edges may point left or down, so the lowest point is found part by part: corner (10, 0) with
    // right (0, 5) and up (-3, 0) gives a box at (7, 0), 3 wide and 5 high.
    const glm::vec2 lower = corner + glm::min(right, glm::vec2(0)) + glm::min(up, glm::vec2(0));
    return {lower.x, lower.y, std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
}

DrawList::Frame DrawList::Place(const Rectangle& area) const {
    Frame frame{origin + right * area.x + up * area.y, right * area.width, up * area.height};
    if (!wholePixels) return frame;
    const auto isFlat = [](float part) { return std::abs(part) < 0.01f; };  // what is left of a quarter turn's cosine
    const glm::vec2 corner = frame.corner;
    // Upright and quarter-turned frames can have their edges on whole pixels. Other angles stay as
    // they are, since rounding would bend them.
    if (isFlat(frame.right.y) && isFlat(frame.up.x)) {
        frame.right = {WholeEdge(corner.x, frame.right.x), 0};
        frame.up = {0, WholeEdge(corner.y, frame.up.y)};
    } else if (isFlat(frame.right.x) && isFlat(frame.up.y)) {
        frame.right = {0, WholeEdge(corner.y, frame.right.y)};
        frame.up = {WholeEdge(corner.x, frame.up.x), 0};
    } else {
        return frame;
    }
    frame.corner = Whole(corner);
    return frame;
}

const TexturePlace& DrawList::Use(const std::shared_ptr<const Texture>& texture) {
    if (textures.empty() || textures.back() != texture) textures.push_back(texture);
    return TexturePages::PlaceOf(*texture);
}

bool DrawList::Start(const Rectangle& box, DrawVertex::Source newSource, const TexturePlace* place) {
    const Clip& clip = clips.back();
    if (box.width <= 0 || box.height <= 0) return false;
    // Asked before the batches are touched, so that an unseen shape splits none. Merely touching
    // the clip counts as outside.
    if (box.x >= clip.right || box.Right() <= clip.left || box.y >= clip.top || box.Top() <= clip.bottom) return false;
    source = newSource;
    if (!place) return true;
    DrawBatch& last = batches.back();
    // Without a material the place on the page is left out, so that different pictures of one page
    // share a batch.
    const Rectangle picture = last.material ? place->Area() : Rectangle();
    // A batch without a page takes the first that comes, since the plain colours and glyphs in it
    // do not look at one.
    if (last.page && (last.page != place->page || last.picture != picture)) {
        batches.push_back({place->page, last.material, last.area, picture, uint32_t(indices.size()), 0});
    } else {
        last.page = place->page;
        last.picture = picture;
    }
    return true;
}

uint32_t DrawList::Corner(glm::vec2 position, glm::vec2 uv, Color color) {
    const Clip& clip = clips.back();
    // The first corner replaces the bounds of an earlier filling, so this has to come before
    // push_back.
    lowest = vertices.empty() ? position : glm::min(lowest, position);
    highest = vertices.empty() ? position : glm::max(highest, position);
    vertices.push_back(
        {position, uv, color.WithAlpha(color.a * alpha), {clip.left, clip.bottom, clip.right, clip.top}, source});
    return uint32_t(vertices.size() - 1);
}

void DrawList::Triangle(uint32_t a, uint32_t b, uint32_t c) {
    indices.insert(indices.end(), {a, b, c});
    // Counts for the last batch, so Start has to run before. As indices are only appended, a batch
    // stays one unbroken stretch.
    batches.back().indexCount += 3;
}

void DrawList::Grid(const Frame& frame, std::span<const Cut> columns, std::span<const Cut> rows,
                    const CornerColors& colors, bool withMiddle) {
    const auto first = uint32_t(vertices.size()), width = uint32_t(columns.size());
    for (const Cut& row : rows)
        for (const Cut& column : columns)
            Corner(frame.At(column.at, row.at), {column.source, row.source}, Mix(colors, {column.at, row.at}));
    for (uint32_t row = 0; row + 1 < rows.size(); ++row) {
        for (uint32_t column = 0; column + 1 < width; ++column) {
            const bool isMiddle = row == 1 && column == 1;
            if (isMiddle && !withMiddle) continue;
            const uint32_t corner = first + row * width + column;
            Triangle(corner, corner + 1, corner + width + 1);
            Triangle(corner, corner + width + 1, corner + width);
        }
    }
}

/// `border`: the sprite's first and last edge in its own pixels, `scale` of the canvas's each; `source`: its ends.
std::array<DrawList::Cut, 4> DrawList::BorderCuts(glm::vec2 border, float spriteLength, glm::vec2 source, float length,
                                                  float scale) const {
    // Borders of 10 and 10 at scale 2 need 40 pixels; in a length of 30 the scale drops to 1.5 and
    // each gets 15. The 0.001 keeps a sprite without borders from dividing by zero.
    const float shrunk = std::min(scale, length / std::max(border.x + border.y, 0.001f));
    const glm::vec2 inner = border / spriteLength * (source.y - source.x);
    const float first = Snapped(border.x * shrunk / length, length);
    // Both may round up: two borders of 5.5 in 11 pixels would take 6 each, so the last gets the 5
    // that remain.
    const float last = std::min(Snapped(border.y * shrunk / length, length), 1 - first);
    return {{{0, source.x}, {first, source.x + inner.x}, {1 - last, source.y - inner.y}, {1, source.y}}};
}

float DrawList::Snapped(float fraction, float length) const {
    return wholePixels ? Whole(fraction * length) / length : fraction;
}

}  // namespace engine
