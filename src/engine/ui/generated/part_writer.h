#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/ui/generated/class_parts.h"
#include "engine/ui/generated/panel_hints.h"
#include "engine/ui/generated/panel_looks.h"
#include "engine/ui/generated/template_node.h"

namespace engine {

/// Writes the parts of one class as nodes of a template, and the component that refers to them. How they look is the
/// business of the catalog's shared widgets.
class PartWriter {
 public:
    /// `place` is the path of the node that has the component; `around` writes what that stands in.
    PartWriter(const ComponentType& type, PanelHints hints, std::string place = {}, const PartWriter* around = nullptr);

    const ComponentType& type;
    const PanelHints hints;
    const std::vector<ClassPart> parts;
    using PartList = std::vector<const ClassPart*>;

    /// On a card, parts have captions and share its width; in an entry they stand close together.
    enum class Form { Card, Entry };
    // Each of these writes a node that will stand in the one at that path.
    /// A row keeps its members' widths, a column gives them its own.
    TemplateNode Write(const PanelItem& item, Form form, bool isInColumn, const std::string& at);
    TemplateNode Write(const ClassPart& part, Form form, bool isInColumn, const std::string& at);
    /// For a field or an operation of that name.
    TemplateNode WriteButton(const std::string& name, std::string look, glm::vec2 size, const std::string& at);
    /// One choice of several. The widget is Choice or Tab; `group`, if any, the path of what lets only one be on.
    TemplateNode WriteToggle(const std::string& name, std::string_view widget, const std::string& group,
                             const std::string& at);
    /// What code copies for each entry of a list.
    TemplateNode WritePattern(const ClassPart& row, Form form, const std::string& at);
    /// All of them that do not stand anywhere yet.
    void AddItems(TemplateNode& node, const std::vector<PanelItem>& items, Form form, bool areInColumn,
                  const std::string& path);

    /// The class's own node as an entry of a list or a block on a card; the frame is a shared widget.
    TemplateNode WriteEntry(const std::string& name, std::string_view frame);
    /// Holds, out of sight, what stands nowhere else: the class's code needs all its parts.
    TemplateNode WriteRest(const std::string& at);
    /// The event of a control with what it calls by itself, besides what code binds to it.
    boost::json::object CallsOf(const std::string& name, std::string_view event) const;
    /// Refers to the parts, where they stand by then.
    boost::json::object Component() const;

    /// The parts of that name, or of the list of that name.
    PartList Called(const std::string& name) const;
    std::string CaptionOf(const std::string& name) const;
    /// Something else has made that part.
    void Place(const ClassPart& part, std::string path) { placed[part.name] = std::move(path); }
    bool IsPlaced(const ClassPart& part) const { return placed.contains(part.name) || !OwnerOf(part).empty(); }

 private:
    // part_writer.cpp
    TemplateNode WriteGroup(const PanelItem& item, Form form, bool isInColumn, const std::string& at);
    TemplateNode WriteSeveral(const std::string& name, const PartList& several, Form form, const std::string& at);
    TemplateNode WriteList(const ClassPart& part, Form form, const std::string& at);
    TemplateNode WriteNested(const ClassPart& part, Form form, const std::string& at);
    std::vector<PanelItem> EntryItems() const;
    /// The first text of an entry is the large one, unless another is its name.
    const ClassPart* MainText() const;
    /// A caption, and beside it what `write` makes for the path that it is given.
    using WriteValue = std::function<TemplateNode(const std::string& at)>;
    TemplateNode Captioned(const std::string& name, const std::string& at, const WriteValue& write);
    /// The parts that a hint puts onto that one.
    PartList LyingOn(const std::string& name) const;
    void AddLyingOn(TemplateNode& node, const std::string& name, const std::string& path);
    /// The component around this one that a part means, as when a row refers to its screen.
    std::string OwnerOf(const ClassPart& part) const;

    // part_looks.cpp
    TemplateNode WriteText(const ClassPart& part, Form form, const std::string& at);
    TemplateNode Fraction(const ClassPart& part, const ClassPart& whole, const std::string& at);
    TemplateNode WritePicture(const ClassPart& part, Form form, const std::string& at);
    TemplateNode WriteObject(const ClassPart& part, Form form, const std::string& at);
    TemplateNode WriteControl(const ClassPart& part, Form form, const std::string& at);
    TemplateNode WriteChoices(const std::string& name, const std::vector<std::string>& choices, Form form,
                              const std::string& at);

    const bool isDialog;
    const bool isCell;  // a small card among others
    const std::string place;
    const PartWriter* const around;
    std::map<std::string, std::string> placed;  // the path of each part
    int groups = 0;
};

}  // namespace engine
