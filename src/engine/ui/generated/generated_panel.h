#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

class Button;
class ComponentType;
class Image;
class Label;
class ScrollArea;

enum class PanelKind { Text, Picture, Widget, Gauge, Toggle, Slider, Input, Dropdown, Block };
ENUM_NAMES(PanelKind, Text, Picture, Widget, Gauge, Toggle, Slider, Input, Dropdown, Block)

/// One field of a generated panel: a row with its name and its control.
struct PanelField {
    PanelKind kind = PanelKind::Text;
    std::string caption;
    bool isName = false;  ///< stands beside the first picture
    Ref<SceneObject> row;
    Ref<SceneObject> control;
    Ref<Label> name;
    RECORD(PanelField, kind, caption, isName, row, control, name)
};

struct PanelList {
    std::string caption;
    bool isGrid = false;
    Ref<SceneObject> tab, view, content, countPill, underline;
    Ref<Label> name, count;
    RECORD(PanelList, caption, isGrid, tab, view, content, countPill, underline, name, count)
};

struct PanelButton {
    std::string caption;
    Ref<Button> button;
    RECORD(PanelButton, caption, button)
};

/// Lays out a screen that nobody has drawn: lists on the left choose, fields in the middle tell, buttons under the
/// right thumb act. It follows what the fields show, so a text that grows gets its room.
class GeneratedPanel : public Component {
    DESCRIBE(GeneratedPanel, Component,
             FIELDS(isPopup, fields, lists, buttons, back, title, frame, listCard, fieldCard, sideCard, buttonView,
                    openList),
             OPERATIONS(OpenTab))

 public:
    bool isPopup = false;
    std::vector<PanelField> fields;
    std::vector<PanelList> lists;
    std::vector<PanelButton> buttons;  ///< the main one first
    Ref<Button> back;
    Ref<Label> title;
    Ref<SceneObject> frame;  ///< 1280 × 720, in the middle of the screen
    Ref<SceneObject> listCard, fieldCard, sideCard, buttonView;

    void Arrange();

 private:
    void Created() override;
    void LateUpdate() override;
    void OpenTab(int index);

    void ArrangePopup();
    /// Returns how much room the buttons leave above them.
    float ArrangeButtons(bool isBesideCard);
    void ArrangeLists(float x, float width);
    /// The height that the fields take; places them on a card of that width.
    float ArrangeFields(const std::vector<PanelField*>& shown, SceneObject& card, float width);
    void ArrangeFieldCard(const std::vector<PanelField*>& shown, SceneObject& card, float x, float width, float height);
    static bool IsLongText(const PanelField& field, float width);

    int openList = 0;
    uint64_t arrangedAt = 0;
};

/// Makes a screen or widget from its class's description: a child of the right kind for every field, a button for every
/// operation that only assets call. Hints are what a template file without nodes holds (see docs/assets.md). The result
/// lies on the shelf, as templates do.
SceneObject& MakeGenerated(const ComponentType& type, const boost::json::object& hints = {});

/// Which class makes the template of a name; by default the one of that very name.
void SetPanelClasses(std::function<std::string(const std::string& name)> classOf);

/// How captions of hints become texts: by default the second of two languages, and a text id as it stands.
void SetPanelTexts(std::function<std::string(const boost::json::value& caption)> translate);

}  // namespace engine
