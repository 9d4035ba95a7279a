/*
 * Builds the template tree of one screen from its class and hints. Write makes either a page or a
 * dialog; both take their contents from Cards and Buttons, fill them in with FillCard and hand the
 * buttons to AddButtons. The steps share the member parts, which keeps track of the class parts
 * already placed, so later steps take up only what is left. Paths are built alongside the nodes
 * and must repeat their names, as parts are placed by path.
 */
#include "engine/ui/generated/screen_writer.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "engine/base/split_reader.h"
#include "engine/ui/control.h"
#include "engine/ui/generated/captions.h"
#include "engine/ui/generated/drawn_widget.h"
#include "engine/ui/label.h"

namespace engine {

namespace json = boost::json;
using namespace panel_looks;
using Role = FieldNote::Role;

namespace {

constexpr float margin = 24, gap = 16, top = 100, bottom = 700;

}  // namespace

TemplateNode ScreenWriter::Write() {
    const std::string name(parts.type.name);
    TemplateNode root{.name = name, .rect = TemplateNode::Fill()};
    if (parts.hints.Flag("popup", false))
        WriteDialog(root);
    else
        WritePage(root);
    // The order matters from here on: overlays are picked from the parts not yet placed, WriteRest
    // gathers what is still left over, and the component of the class comes after everything that
    // places parts.
    AddOverlays(root);
    if (auto rest = parts.WriteRest(""); !rest.children.empty()) root.Add(std::move(rest));
    AddNodes(root);
    root.components.push_back(parts.Component());
    return root;
}

void ScreenWriter::WritePage(TemplateNode& root) {
    if (!parts.hints.Flag("overlay", false)) root.Add({.name = "Meadow", .from = DrawnWidget("Meadow").Address()});
    TemplateNode page{.name = "Page", .rect = TemplateNode::InMiddle(1280, 720)};
    const bool hasTabs = !parts.hints.Names("tabs").empty();
    // One that stands in another screen may do without a title.
    const bool hasBar = parts.hints.Words("title") != "" || !Back().empty();
    // A title that is not given differs from an empty one, so the bar is missing only if the title
    // is set to nothing and there is no way back.
    if (hasBar) page.Add(TitleBar(page.name));
    const float y = (hasBar ? top : margin) + (hasTabs ? 52 : 0);

    // A number is the width of all cards, a list their shares of it. What is filled in needs no more than its height.
    auto shares = parts.hints.Numbers("width");
    auto cards = Cards();
    const auto buttons = Buttons();
    // Buttons need a card to stand on, so a page that has nothing else gets an empty one.
    if (cards.empty() && !buttons.empty()) cards.emplace_back();
    const bool isForm = cards.size() == 1 && !HasList(cards[0]) && cards[0].items.size() <= 8 && buttons.size() <= 3;
    const float width = shares.size() == 1 ? shares[0] : isForm ? 800 : 1280 - 2 * margin;
    if (shares.size() != cards.size()) shares.assign(cards.size(), 1);
    // Shares 2 and 1 on 1232 units: 1216 remain after the gap, each is 405.33, and the cards
    // become 811 and 405 wide, at 24 and 851. A single number with a single card cancels out, as
    // it is both the width and the sum.
    const float each = (width - gap * float(cards.size() - 1)) / std::accumulate(shares.begin(), shares.end(), 0.0f);
    const float left = (1280 - width) / 2;
    float x = left;
    for (size_t i = 0; i < cards.size(); ++i) {
        const glm::vec2 size(std::round(each * shares[i]), bottom - y);
        TemplateNode card{.name = fmt::format("Card {}", i + 1),
                          .from = DrawnWidget(isForm ? "ScrollingDialog" : "ScrollingCard").Address(),
                          .rect = TemplateNode::At(x, y, size.x, size.y)};
        const std::string path = Below(page.name, card.name);
        if (isForm) card.Add({.name = "Head", .isActive = false});
        FillCard(card, cards[i], isForm ? glm::vec2(size.x, 0) : size, path);
        if (i + 1 == cards.size()) AddButtons(card, buttons, size.x, path);
        page.Add(std::move(card));
        x += size.x + gap;
    }
    // With bar and tabs the cards begin at 152 and the tabs at 96; being 60 high, they overlap the
    // cards by 4.
    if (hasTabs) page.Add(Tabs(page.name, left + 14, y - 56));
    root.Add(std::move(page));
}

void ScreenWriter::WriteDialog(TemplateNode& root) {
    const std::string back = Back();
    const auto width = parts.hints.Numbers("width");
    const float wide = width.size() == 1 ? width[0] : 640;
    // Negative insets let the dim reach 2000 units past the parent on each side.
    if (!parts.hints.Flag("overlay", false)) {
        // A tap beside the dialog closes it.
        TemplateNode dim{.name = "Comn_Black", .rect = TemplateNode::Fill(-2000, -2000, -2000, -2000)};
        dim.With("Image", {{"color", "#0F1E3899"}});
        if (!back.empty()) dim.With("Button", parts.CallsOf(back, "clicked"));
        root.Add(std::move(dim));
    }
    TemplateNode card{
        .name = "Card", .from = DrawnWidget("ScrollingDialog").Address(), .rect = TemplateNode::InMiddle(wide, 300)};
    // The reference points into the card's children, so it must be used before another child is
    // added there, which may move them.
    auto& head = card.Add({.name = "Head"});
    PlaceTitle(head.Add({.name = "Title"}), "Card/Head/Title");
    const auto cards = Cards();
    // Without a layout the cards melt into one column: of three cards with a list in the second,
    // the order becomes first, third, second.
    PanelItem all;
    if (parts.hints.Find("layout") && cards.size() > 1)
        all.items.push_back({{}, cards});  // side by side, as on a page
    else
        for (const bool isList : {false, true})  // what tells, then what lists
            for (const auto& one : cards)
                if (HasList(one) == isList) all.items.insert(all.items.end(), one.items.begin(), one.items.end());
    FillCard(card, all, {wide - 16, 0}, card.name);
    auto buttons = Buttons();
    // Back goes to the front because the last button counts as the main one.
    if (!back.empty()) buttons.insert(buttons.begin(), back);
    AddButtons(card, buttons, wide - 16, card.name);
    root.Add(std::move(card));
}

// ---- around the cards

void ScreenWriter::PlaceTitle(TemplateNode& title, const std::string& path) {
    std::string name(parts.type.name);
    if (name.ends_with("UI")) name.resize(name.size() - 2);
    title.With("Label", {{"text", parts.hints.Words("title").value_or(InWords(name))}});
    for (const auto& part : parts.parts)
        if (part.role == Role::Title) parts.Place(part, path);
}

TemplateNode ScreenWriter::TitleBar(const std::string& at) {
    TemplateNode bar{.name = "TitleBar", .from = DrawnWidget("TitleBar").Address()};
    const std::string path = Below(at, bar.name), back = Back();
    PlaceTitle(bar.Add({.name = "Title"}), Below(path, "Title"));
    auto& button = bar.Add({.name = "Back", .isActive = !back.empty()});
    if (!back.empty()) {
        button.With(DrawnWidget("BackButton").ClassOf(TypeOf<Button>()), parts.CallsOf(back, "clicked"));
        for (const auto* part : parts.Called(back)) parts.Place(*part, Below(path, button.name));
    }
    TemplateNode right{.name = "Tokens"};
    right.With("LineLayout", Row(12, "MiddleRight"));
    for (const auto& name : parts.hints.Names("top"))
        right.Add(parts.Write(PanelItem{name, {}}, PartWriter::Form::Entry, false, Below(path, right.name)));
    bar.Add(std::move(right));
    return bar;
}

/// They reach into the cards, the open one in front.
TemplateNode ScreenWriter::Tabs(const std::string& at, float x, float y) {
    TemplateNode row{.name = "Tabs", .rect = TemplateNode::At(x, y, 1280 - x, 60)};
    const std::string path = Below(at, row.name);
    row.With("LineLayout", Row(6, "LowerLeft"));
    row.With("ToggleGroup");
    std::vector<std::string> names;
    for (const auto& given : parts.hints.Names("tabs")) {
        for (const auto* part : parts.Called(given)) names.push_back(part->name);
        if (parts.Called(given).empty()) names.push_back(given);  // an operation
    }
    for (const auto& name : names) {
        // The first part called decides the kind of tab; an operation calls none and becomes a
        // toggle.
        const auto called = parts.Called(name);
        const bool isButton = !called.empty() && called[0]->Is<Button>();
        auto tab =
            isButton ? parts.WriteButton(name, "tab", {0, 60}, path) : parts.WriteToggle(name, "Tab", path, path);
        // Code that has buttons as tabs finds both looks in them.
        if (isButton && name == names[0]) tab.With("Image", {{"sprite", "Panel/tab_open"}});
        // A caption 120 wide makes a tab of 176; one of 60 is raised from 116 to 140, one of 230
        // cut from 286 to 260.
        const float width = std::clamp(WidthOf(parts.CaptionOf(name), 26) + 56, 140.0f, 260.0f);
        row.Add(std::move(tab.With("LayoutElement", Exactly({width, 60}))));
    }
    return row;
}

void ScreenWriter::AddOverlays(TemplateNode& root) {
    for (const auto& part : parts.parts)
        if (!parts.IsPlaced(part) && part.type && DrawnWidget(part.type->name).IsOverlay()) {
            auto overlay = parts.Write(part, PartWriter::Form::Card, false, "");
            overlay.isActive = false;
            root.Add(std::move(overlay));
        }
}

/// "Slot_{1..8}/Icon" stands for eight paths.
void ScreenWriter::AddNodes(TemplateNode& root) const {
    // The copy grows while the loop runs: a range appends its paths at the end, where they are
    // looked at in turn, so Row_{1..2}/Cell_{1..2} first gives two paths and then four.
    std::vector<std::string> paths(parts.type.nodes.begin(), parts.type.nodes.end());
    for (size_t i = 0; i < paths.size(); ++i) {
        const std::string path = paths[i];
        const auto open = path.find('{'), dots = path.find("..", open), close = path.find('}', open);
        if (open != std::string::npos && dots < close && close != std::string::npos) {
            // A bound that is no number counts as 0, and a range that runs backwards gives no
            // path.
            const int first = ToNumber<int>(path.substr(open + 1, dots - open - 1)).value_or(0);
            const int last = ToNumber<int>(path.substr(dots + 2, close - dots - 2)).value_or(0);
            for (int k = first; k <= last; ++k)
                paths.push_back(path.substr(0, open) + std::to_string(k) + path.substr(close + 1));
            continue;
        }
        // Nodes that are there already are found again by name, so listing them adds nothing.
        root.AddBelow(path);
    }
}

}  // namespace engine
