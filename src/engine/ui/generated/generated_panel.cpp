#include "engine/ui/generated/generated_panel.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/generated/panel_parts.h"
#include "engine/ui/image.h"

#include "engine/ui/virtual_list.h"

namespace engine {
namespace {

constexpr float margin = 24, top = 96, bodyHeight = 600, railWidth = 304, gap = 16, padding = 20, edge = 12,
                rowHeight = 72;

float WidthOf(const Label& label, float size) {
    TextStyle style = label.Style();
    style.size = size;
    style.wraps = false;
    return label.Layout().PreferredSize(style, 0).x;
}

bool Tells(PanelKind kind) {
    return kind == PanelKind::Text || kind == PanelKind::Picture || kind == PanelKind::Widget ||
           kind == PanelKind::Gauge || kind == PanelKind::Block;
}

bool IsPictured(PanelKind kind) {
    return kind == PanelKind::Picture || kind == PanelKind::Widget;
}

/// A thin line above a row, except the first.
void Rule(SceneObject& row, bool shows, float width) {
    auto* line = row.Find("Rule");
    if (!line) line = &PanelParts::Picture(row, "Rule", nullptr, PanelArt::line).Object();
    line->SetActive(shows);
    PanelParts::Put(*line, 0, 0, width, 1);
}

}  // namespace

REGISTER(GeneratedPanel)

void GeneratedPanel::Created() {
    Arrange();
    for (size_t i = 0; i < lists.size(); ++i)
        if (auto* tab = lists[i].tab ? lists[i].tab->Get<Button>() : nullptr)
            tab->clicked.Add([panel = Ref<GeneratedPanel>(this), i] {
                if (panel) panel->OpenTab(static_cast<int>(i));
            });
}

void GeneratedPanel::LateUpdate() {
    if (arrangedAt == Object().LastVisualChange()) return;
    Arrange();
    arrangedAt = Object().LastVisualChange();
}

void GeneratedPanel::OpenTab(int index) {
    openList = index;
    Arrange();
}

void GeneratedPanel::Arrange() {
    if (!frame) return;
    if (isPopup) return ArrangePopup();

    float titleX = margin;
    if (back) {
        PanelParts::Put(back->Object(), margin, 12, 72, 72);
        titleX += 72 + 20;
    }
    if (title) PanelParts::Put(title->Object(), titleX, 12, 1280 - margin - titleX, 66);

    std::vector<PanelField*> all, telling, changing;
    for (auto& field : fields) {
        all.push_back(&field);
        (Tells(field.kind) ? telling : changing).push_back(&field);
    }
    const bool isBeside = !buttons.empty() && !lists.empty() && !all.empty() && changing.empty() && all.size() <= 5 &&
                          buttons.size() <= 5;
    const float free = ArrangeButtons(isBeside);
    const float right = buttons.empty() ? 1280 - margin : 1280 - margin - railWidth - gap;
    const float width = right - margin, half = std::floor((width - gap) / 2);

    if (sideCard) sideCard->SetActive(isBeside);
    if (isBeside) {
        ArrangeFieldCard(all, *sideCard, 1280 - margin - railWidth, railWidth, free);
        all.clear();
    }
    if (listCard) listCard->SetActive(!lists.empty());
    if (fieldCard) fieldCard->SetActive(!all.empty());
    if (!lists.empty()) ArrangeLists(margin, all.empty() ? width : half);
    if (all.empty()) return;
    if (!lists.empty()) {
        ArrangeFieldCard(all, *fieldCard, margin + half + gap, width - half - gap, bodyHeight);
    } else if (all.size() > 8 && !telling.empty() && !changing.empty()) {
        // What tells on the left, what can be changed on the right.
        sideCard->SetActive(true);
        ArrangeFieldCard(telling, *sideCard, margin, half, bodyHeight);
        ArrangeFieldCard(changing, *fieldCard, margin + half + gap, width - half - gap, bodyHeight);
    } else {
        ArrangeFieldCard(all, *fieldCard, margin, width, bodyHeight);
    }
}

void GeneratedPanel::ArrangePopup() {
    constexpr float width = 640;
    std::vector<PanelField*> all;
    for (auto& field : fields) all.push_back(&field);
    auto& card = *fieldCard;
    const float fieldsHeight = all.empty() ? 0 : ArrangeFields(all, card, width - 24) + gap;
    const float height = 32 + 52 + 28 + fieldsHeight + 88 + 32;
    PanelParts::Put(card, (1280 - width) / 2, (720 - height) / 2, width, height);
    if (title) PanelParts::Put(title->Object(), 32, 32, width - 64, 52);
    if (auto* view = card.Find("View")) PanelParts::Put(*view, 12, 112, width - 24, std::max(fieldsHeight - gap, 0.0f));
    std::vector<Button*> row;
    for (const auto& button : buttons) row.push_back(button.button.Get());
    if (back) row.push_back(back.Get());
    const float each = row.empty() ? 0 : std::floor((width - 64 - float(row.size() - 1) * gap) / float(row.size()));
    for (size_t i = 0; i < row.size(); ++i)
        PanelParts::Put(row[i]->Object(), width - 32 - each - float(i) * (each + gap), height - 32 - 88, each, 88);
}

float GeneratedPanel::ArrangeButtons(bool isBesideCard) {
    if (buttons.empty()) return bodyHeight;
    const float x = 1280 - margin - railWidth, end = top + bodyHeight;
    const size_t others = buttons.size() - 1;
    const bool areTwo = others > 5 || isBesideCard;
    const float width = areTwo ? (railWidth - 12) / 2 : railWidth;
    const size_t rows = areTwo ? (others + 1) / 2 : others;
    const float total = float(rows) * 84, room = std::min(total, bodyHeight - 96), first = end - 96 - room;
    const auto show = [](const PanelButton& one, float atX, float atY, float itsWidth, float height, float size) {
        PanelParts::Put(one.button->Object(), atX, atY, itsWidth, height);
        if (auto* text = one.button->Object().FindDeep<Label>("Text"))
            PanelParts::SetWords(*text, text->Text(), itsWidth - 24, size);
    };
    show(buttons[0], x, end - 96, railWidth, 96, 28);
    // More than fit scroll above the main one, so that a row is visibly cut.
    PanelParts::Put(*buttonView, x - 4, first, railWidth + 8, total > room ? room - 34 : room);
    auto& content = *buttonView->Get<ScrollArea>()->Content();
    if (content.Size() != glm::vec2(railWidth + 8, total)) content.SetSizeDelta({railWidth + 8, total});
    for (size_t i = 0; i < others; ++i) {
        const bool isLast = areTwo && i == others - 1 && others % 2 == 1;
        const float column = areTwo ? float(i % 2) * (width + 12) : 0;
        show(buttons[i + 1], 4 + column, float(areTwo ? i / 2 : i) * 84, isLast ? railWidth : width, 72,
             areTwo && !isLast ? 22 : 28);
    }
    return first - gap - top;
}

void GeneratedPanel::ArrangeLists(float x, float width) {
    PanelParts::Put(*listCard, x, top, width, bodyHeight);
    const float tabWidth = width / float(lists.size());
    float size = 28;
    for (const auto& list : lists)
        if (WidthOf(*list.name, 28) > tabWidth - 2 * padding - WidthOf(*list.count, 22) - 32) size = 22;
    for (size_t i = 0; i < lists.size(); ++i) {
        auto& list = lists[i];
        const bool isOpen = static_cast<int>(i) == openList;
        int count = 0;
        for (const auto* child : list.content->Children()) count += child->IsSwitchedOn() && !child->IsDoomed();
        if (const auto* counted = list.view->Get<ItemCounter>()) count = counted->Count();
        list.count->SetText(std::to_string(count));
        const float pill = WidthOf(*list.count, 22) + 24;
        PanelParts::Put(*list.tab, float(i) * tabWidth, 0, tabWidth, rowHeight);
        PanelParts::Put(*list.countPill, tabWidth - padding - pill, 20, pill, 32);
        list.countPill->Get<Image>()->SetColor(isOpen ? PanelArt::chosen : PanelArt::well);
        list.count->SetColor(isOpen ? PanelArt::accent : PanelArt::soft);
        PanelParts::Put(list.name->Object(), padding, 0, tabWidth - 2 * padding - pill - 8, rowHeight);
        list.name->SetSize(size);
        list.name->SetColor(isOpen ? PanelArt::ink : PanelArt::soft);
        list.underline->SetActive(isOpen && lists.size() > 1);
        PanelParts::Put(*list.underline, padding, rowHeight - 5, tabWidth - 2 * padding, 6);
        list.view->SetActive(isOpen);
        PanelParts::Put(*list.view, 0, rowHeight + 1, width, bodyHeight - rowHeight - 1 - edge);

        auto& content = list.content->Rect();
        if (content.Width() != width) content.SetSizeDelta({width, content.Height()});
        if (auto* grid = list.content->Get<GridLayout>()) {
            const float inner = width - 2 * padding;
            const int columns = std::max(1, static_cast<int>((inner + 12) / (108 + 12)));
            const float cell = std::floor((inner - float(columns - 1) * 12) / float(columns));
            grid->SetCellSize({cell, cell});
            grid->SetFixedCount(columns);
        }
    }
    if (auto* head = listCard->Find("Head")) PanelParts::Put(*head, 3, 3, width - 6, rowHeight - 2);
}

bool GeneratedPanel::IsLongText(const PanelField& field, float width) {
    if (field.kind != PanelKind::Text) return false;
    const auto* text = field.control->Get<Label>();
    return text && WidthOf(*text, 28) > width - std::min(width / 2, WidthOf(*field.name, 28)) - 16;
}

void GeneratedPanel::ArrangeFieldCard(const std::vector<PanelField*>& shown, SceneObject& card, float x, float width,
                                      float height) {
    PanelParts::Put(card, x, top, width, height);
    if (auto* view = card.Find("View")) PanelParts::Put(*view, 0, edge, width, height - 2 * edge);
    ArrangeFields(shown, card, width);
}

float GeneratedPanel::ArrangeFields(const std::vector<PanelField*>& shown, SceneObject& card, float width) {
    auto& content = card.Find("View")->Get<ScrollArea>()->Content()->Object();
    const float inner = width - 2 * padding;
    std::vector<PanelField*> rest = shown;
    for (auto* field : shown)
        if (field->row->Parent() != &content) field->row->SetParent(&content, false);
    float y = 0;
    bool isFirst = true;
    const auto place = [&](const PanelField& field, float x, float rowWidth, float height, bool hasRule = true) {
        PanelParts::Put(*field.row, padding + x, y, rowWidth, height);
        Rule(*field.row, hasRule && !isFirst, inner);
        field.name->Object().SetActive(true);
        isFirst = false;
    };

    // The first picture, with the text that names the whole beside it, is the head.
    const auto picture = std::ranges::find_if(rest, [](const auto* field) { return IsPictured(field->kind); });
    if (picture != rest.end()) {
        auto& head = **picture;
        rest.erase(picture);
        place(head, 0, inner, 144);
        PanelParts::Put(*head.control, 0, 16, 112, 112);
        const auto title = std::ranges::find_if(rest, &PanelField::isName);
        auto* text = title == rest.end() ? head.name.Get() : (*title)->control->Get<Label>();
        head.name->Object().SetActive(title == rest.end());
        if (title != rest.end()) {
            PanelParts::Put(*(*title)->row, padding + 128, y, inner - 128, 144);
            Rule(*(*title)->row, false, inner);
            (*title)->name->Object().SetActive(false);
            PanelParts::Put(*(*title)->control, 0, 0, inner - 128, 144);
            rest.erase(title);
        } else {
            PanelParts::Put(head.name->Object(), 128, 0, inner - 128, 144);
        }
        TextStyle style = text->Style();
        style.align = TextAlign::Left;
        style.size = WidthOf(*text, 36) <= inner - 128 ? 36 : 28;
        style.wraps = style.size == 28;
        text->SetStyle(style);
        y += 144;
    }

    const bool areMany = shown.size() > 8;
    if (areMany)
        std::ranges::stable_sort(rest, {}, [&](const PanelField* field) {
            if (IsLongText(*field, inner)) return 0;
            return IsPictured(field->kind)           ? 1
                   : field->kind == PanelKind::Text  ? 2
                   : field->kind == PanelKind::Gauge ? 3
                                                     : 4;
        });
    for (size_t i = 0; i < rest.size();) {
        auto& field = *rest[i];
        if (field.kind == PanelKind::Block) {
            const float height = field.control->Rect().SizeDelta().y;
            place(field, 0, inner, height + 24);
            field.name->Object().SetActive(false);
            PanelParts::Put(*field.control, 0, 12, inner, height);
            y += height + 24;
            ++i;
            continue;
        }
        if (IsPictured(field.kind)) {
            const float each = (inner - 2 * gap) / 3;
            size_t column = 0;
            const bool hasRule = !isFirst;
            const float firstRow = y;
            for (; i < rest.size() && IsPictured(rest[i]->kind); ++i, ++column) {
                if (column == 3) column = 0, y += 144;
                auto& one = *rest[i];
                place(one, float(column) * (each + gap), each, 144, false);
                Rule(*one.row, hasRule && column == 0 && y == firstRow, inner);
                PanelParts::Put(*one.control, (each - 88) / 2, 12, 88, 88);
                PanelParts::Put(one.name->Object(), 0, 102, each, 32);
                TextStyle style = one.name->Style();
                style.size = 22;
                style.align = TextAlign::Center;
                one.name->SetStyle(style);
            }
            y += 144;
            continue;
        }
        auto* text = field.kind == PanelKind::Text ? field.control->Get<Label>() : nullptr;
        if (IsLongText(field, inner)) {
            TextStyle style = text->Style();
            style.size = 22;
            style.wraps = true;
            style.align = TextAlign::Left;
            style.anchor = TextAnchor::Top;
            style.overflow = TextOverflow::Visible;
            style.lineSpacing = 32 / (22 * Font::lineHeight);
            text->SetStyle(style);
            const float height = std::ceil(text->Layout().PreferredSize(style, inner).y) + 10;
            place(field, 0, inner, height + 32);
            field.name->Object().SetActive(false);
            PanelParts::Put(*field.control, 0, 21, inner, height);
            y += height + 32;
            ++i;
            continue;
        }
        const bool isPair = areMany && text && i + 1 < rest.size() && rest[i + 1]->kind == PanelKind::Text &&
                            !IsLongText(*rest[i + 1], inner);
        if (isPair) {
            const float each = (inner - gap) / 2;
            for (size_t k = 0; k < 2; ++k) {
                auto& one = *rest[i + k];
                place(one, float(k) * (each + gap), each, 88, k == 0);
                one.name->SetSize(22);
                PanelParts::Put(one.name->Object(), 0, 8, each, 30);
                auto* value = one.control->Get<Label>();
                TextStyle style = value->Style();
                style.size = 28;
                style.align = TextAlign::Left;
                value->SetStyle(style);
                PanelParts::Put(*one.control, 0, 37, each, 40);
            }
            y += 88;
            i += 2;
            continue;
        }
        place(field, 0, inner, rowHeight);
        if (text) {
            const float nameWidth = std::min(inner / 2, WidthOf(*field.name, 28) + 2);
            PanelParts::SetWords(*field.name, field.caption, nameWidth);
            PanelParts::Put(field.name->Object(), 0, 0, nameWidth, rowHeight);
            TextStyle style = text->Style();
            style.size = 28;
            style.wraps = false;
            style.align = TextAlign::Right;
            style.anchor = TextAnchor::Middle;
            text->SetStyle(style);
            PanelParts::Put(*field.control, nameWidth + gap, 0, inner - nameWidth - gap, rowHeight);
        } else {
            const float controlWidth = field.kind == PanelKind::Toggle ? 76 : std::round(inner * 0.48f);
            const float height = field.kind == PanelKind::Toggle   ? 42
                                 : field.kind == PanelKind::Gauge  ? 24
                                 : field.kind == PanelKind::Slider ? 40
                                                                   : 56;
            PanelParts::SetWords(*field.name, field.caption, inner - controlWidth - 12);
            PanelParts::Put(field.name->Object(), 0, 0, inner - controlWidth - 12, rowHeight);
            PanelParts::Put(*field.control, inner - controlWidth, (rowHeight - height) / 2, controlWidth, height);
        }
        y += rowHeight;
        ++i;
    }
    if (content.Rect().SizeDelta() != glm::vec2(width, y)) content.Rect().SetSizeDelta({width, y});
    return y;
}

}  // namespace engine
