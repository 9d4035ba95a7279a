#include "engine/ui/layout.h"

#include <algorithm>

#include "engine/scene/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/graphic.h"

namespace engine {
namespace {

template <class T>
void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    VisualChanges::Note();
}

glm::vec2 Known(glm::vec2 said, glm::vec2 otherwise) {
    return {said.x >= 0 ? said.x : otherwise.x, said.y >= 0 ? said.y : otherwise.y};
}

}  // namespace

REGISTER(LayoutElement)
REGISTER(LayoutGroup)
REGISTER(LineLayout)
REGISTER(GridLayout)
REGISTER(SizeFitter)

void LayoutElement::SetPreferred(glm::vec2 size) {
    Set(preferred, size);
}
void LayoutElement::SetLeast(glm::vec2 size) {
    Set(least, size);
}
void LayoutElement::SetFlexible(glm::vec2 share) {
    Set(flexible, share);
}
void LayoutElement::SetIgnored(bool ignored) {
    Set(isIgnored, ignored);
}

LayoutWish LayoutElement::WishOf(const SceneObject& object) {
    LayoutWish wish;
    if (const auto* group = object.Get<LayoutGroup>())
        wish = group->Wish();
    else if (const auto* graphic = object.Get<Graphic>())
        wish.preferred = graphic->PreferredSize();
    if (const auto* element = object.Get<LayoutElement>())
        wish = {Known(element->least, wish.least), Known(element->preferred, wish.preferred),
                Known(element->flexible, wish.flexible)};
    wish.preferred = glm::max(wish.preferred, wish.least);
    return wish;
}

void LayoutGroup::SetPadding(glm::vec4 edges) {
    Set(padding, edges);
}

void LayoutGroup::SetAlign(LayoutAlign to) {
    Set(align, to);
}

std::vector<SceneObject*> LayoutGroup::Members() const {
    std::vector<SceneObject*> members;
    for (auto* child : Object().Children()) {
        const auto* element = child->Get<LayoutElement>();
        if (child->IsSwitchedOn() && !child->IsDoomed() && child->RectOrNull() && !(element && element->IsIgnored()))
            members.push_back(child);
    }
    return members;
}

glm::vec2 LayoutGroup::StartOf(glm::vec2 size) const {
    const auto place = static_cast<int>(align);
    const glm::vec2 part(float(place % 3) / 2, float(place / 3) / 2);
    const glm::vec2 room = Rect().Size() - glm::vec2(padding.x + padding.y, padding.z + padding.w);
    return glm::vec2(padding.x, padding.z) + (room - size) * part;
}

void LayoutGroup::Place(SceneObject& member, glm::vec2 fromCorner, glm::vec2 size) const {
    auto& rect = member.Rect();
    // Hung on the upper left corner, so that it stays there when the group grows.
    if (rect.AnchorMin() != glm::vec2(0, 1) || rect.AnchorMax() != glm::vec2(0, 1)) {
        const glm::vec2 before = rect.Size();
        rect.SetAnchors({0, 1}, {0, 1});
        rect.SetSizeDelta(before);
    }
    const glm::vec2 own = rect.Size();
    const glm::vec2 now(size.x >= 0 ? size.x : own.x, size.y >= 0 ? size.y : own.y);
    const glm::vec2 place(fromCorner.x + now.x * rect.Pivot().x, -fromCorner.y - now.y * (1 - rect.Pivot().y));
    if (own != now) rect.SetSizeDelta(now);
    if (rect.AnchoredPosition() != place) rect.SetAnchoredPosition(place);
}

void LineLayout::SetSpacing(float distance) {
    Set(spacing, distance);
}

LayoutWish LineLayout::Wish() const {
    const int along = isColumn, across = 1 - along;
    LayoutWish wish;
    const auto members = Members();
    for (const auto* member : members) {
        const auto own = LayoutElement::WishOf(*member);
        const glm::vec2 size = member->Rect().Size();
        const glm::vec2 preferred(controlsWidth ? own.preferred.x : size.x, controlsHeight ? own.preferred.y : size.y);
        wish.preferred[along] += preferred[along];
        wish.preferred[across] = std::max(wish.preferred[across], preferred[across]);
    }
    if (!members.empty()) wish.preferred[along] += spacing * float(members.size() - 1);
    wish.preferred += glm::vec2(padding.x + padding.y, padding.z + padding.w);
    return wish;
}

void LineLayout::Arrange() {
    const int along = isColumn, across = 1 - along;
    const bool controls[] = {controlsWidth, controlsHeight}, expands[] = {expandsWidth, expandsHeight};
    const auto members = Members();
    const glm::vec2 inner = Rect().Size() - glm::vec2(padding.x + padding.y, padding.z + padding.w);

    std::vector<glm::vec2> sizes;
    glm::vec2 total{0, 0};
    float flexible = 0;
    for (const auto* member : members) {
        const auto wish = LayoutElement::WishOf(*member);
        const glm::vec2 now = member->Rect().Size();
        sizes.emplace_back(controlsWidth ? wish.preferred.x : now.x, controlsHeight ? wish.preferred.y : now.y);
        if (controls[across] && (expands[across] || wish.flexible[across] > 0)) sizes.back()[across] = inner[across];
        total[along] += sizes.back()[along] + spacing;
        total[across] = std::max(total[across], sizes.back()[across]);
        flexible += wish.flexible[along];
    }
    if (!members.empty()) total[along] -= spacing;

    const float spare = inner[along] - total[along];
    const float shares = expands[along] ? float(members.size()) : flexible;
    const bool isShared = spare > 0 && shares > 0;
    if (isShared) total[along] = inner[along];
    glm::vec2 place = StartOf(total);
    for (size_t i = 0; i < members.size(); ++i) {
        const float own = expands[along] ? 1 : LayoutElement::WishOf(*members[i]).flexible[along];
        const float extra = isShared ? spare * own / shares : 0;
        if (controls[along]) sizes[i][along] += extra;
        glm::vec2 corner = place;
        corner[across] = StartOf(sizes[i])[across];
        Place(*members[i], corner, {controlsWidth ? sizes[i].x : -1, controlsHeight ? sizes[i].y : -1});
        place[along] += sizes[i][along] + spacing + (controls[along] ? 0 : extra);
    }
}

void GridLayout::SetCellSize(glm::vec2 size) {
    Set(cellSize, size);
}
void GridLayout::SetSpacing(glm::vec2 distance) {
    Set(spacing, distance);
}
void GridLayout::SetFixedCount(int count) {
    Set(fixedCount, count);
}

int GridLayout::PerLine(int count) const {
    if (fixedCount > 0) return fixedCount;
    const int along = isByColumns;
    const glm::vec2 inner = Rect().Size() - glm::vec2(padding.x + padding.y, padding.z + padding.w);
    const float step = cellSize[along] + spacing[along];
    const int fitting = step > 0 ? static_cast<int>((inner[along] + spacing[along] + 0.001f) / step) : count;
    return std::max(1, fitting);
}

LayoutWish GridLayout::Wish() const {
    const int count = static_cast<int>(Members().size());
    const int perLine = std::min(PerLine(count), std::max(count, 1));
    const int lines = (count + perLine - 1) / perLine;
    glm::vec2 cells(isByColumns ? lines : perLine, isByColumns ? perLine : lines);
    LayoutWish wish;
    wish.preferred = cells * cellSize + glm::max(cells - 1.0f, glm::vec2(0)) * spacing +
                     glm::vec2(padding.x + padding.y, padding.z + padding.w);
    return wish;
}

void GridLayout::Arrange() {
    const auto members = Members();
    const int count = static_cast<int>(members.size());
    const int perLine = PerLine(count);
    const glm::vec2 start = StartOf(Wish().preferred - glm::vec2(padding.x + padding.y, padding.z + padding.w));
    for (int i = 0; i < count; ++i) {
        const glm::vec2 cell(isByColumns ? i / perLine : i % perLine, isByColumns ? i % perLine : i / perLine);
        Place(*members[size_t(i)], start + cell * (cellSize + spacing), cellSize);
    }
}

void SizeFitter::Fit() {
    const auto wish = LayoutElement::WishOf(Object()).preferred;
    const glm::vec2 now = Rect().Size();
    const glm::vec2 size(fitsWidth ? wish.x : now.x, fitsHeight ? wish.y : now.y);
    if (size != now) Rect().SetSize(size);
}

void LayoutNow(SceneObject& object) {
    // Sizes come from the inside, places from the outside.
    for (auto* child : std::vector(object.Children()))
        if (!child->IsDoomed()) LayoutNow(*child);
    if (auto* fitter = object.Get<SizeFitter>(); fitter && fitter->IsSwitchedOn()) fitter->Fit();
    if (auto* group = object.Get<LayoutGroup>(); group && group->IsSwitchedOn()) group->Arrange();
}

namespace {

void LayoutChanged() {
    static uint64_t laidOut = 0;
    // What one pass moves may matter to the next one; more than a few mean that two layouts fight.
    for (int pass = 0; pass < 4 && laidOut != VisualChanges::Count(); ++pass) {
        laidOut = VisualChanges::Count();
        for (const auto* top : Scenes::Tops())
            for (auto* child : std::vector(top->Children()))
                if (child->IsActive() && child->RectOrNull()) LayoutNow(*child);
    }
}
const Frame::Step layout{Frame::Place::Layout, &LayoutChanged};

}  // namespace
}  // namespace engine
