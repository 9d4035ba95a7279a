#pragma once

#include "engine/ui/generated/part_writer.h"

namespace engine {

/// Writes a whole screen from its class: a page with cards side by side, or a dialog over what was there before.
class ScreenWriter {
 public:
    ScreenWriter(const ComponentType& type, PanelHints hints) : parts(type, std::move(hints)) {}
    TemplateNode Write();

 private:
    using Parts = PartWriter::PartList;

    void WritePage(TemplateNode& root);
    void WriteDialog(TemplateNode& root);
    TemplateNode TitleBar(const std::string& at);
    TemplateNode Tabs(const std::string& at, float x, float y);
    void PlaceTitle(TemplateNode& title, const std::string& path);
    /// What fills the screen lies over the panel, hidden until code shows it.
    void AddOverlays(TemplateNode& root);
    void AddNodes(TemplateNode& root) const;

    /// What stands on each card, from left to right.
    std::vector<PanelItem> Cards() const;
    void FillCard(TemplateNode& card, const PanelItem& content, glm::vec2 size, const std::string& path);
    void FillList(TemplateNode& card, const Parts& list, float width, const std::string& path);
    static bool IsOfList(const ClassPart& part);
    bool HasList(const PanelItem& card) const;
    bool IsElsewhere(const std::string& name, const std::string& field) const;

    /// The buttons that stand nowhere else, the main one last.
    std::vector<std::string> Buttons() const;
    std::string Back() const;
    void AddButtons(TemplateNode& card, const std::vector<std::string>& buttons, float width, const std::string& path);

    PartWriter parts;
};

}  // namespace engine
