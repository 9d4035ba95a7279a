#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/template_rows.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;

struct MainGameUIEntryMenuOption : Component {
    Ref<ButtonPlus> button;
    Ref<Label> label;
    DESCRIBE(MainGameUIEntryMenuOption, Component, FIELDS(button, label))
};

/// What can be done at one of the hub's houses; it floats beside the house.
class MainGameUIEntryMenu : public Component {
    DESCRIBE(MainGameUIEntryMenu, Component, FIELDS(panel, optionTemplate, outsideCloser))

 public:
    struct Option {
        std::string command, text;
    };
    using Picked = std::function<void(const std::string& command)>;

    void Show(const ButtonPlus& house, const std::vector<Option>& offered, const Picked& picked,
              std::function<void()> pressedOutside);
    /// Null while there is none in sight.
    ButtonPlus* OptionButton(size_t index) const;

 private:
    void PlaceAt(const ButtonPlus& house);

    Ref<RectTransform> panel;
    Ref<MainGameUIEntryMenuOption> optionTemplate;
    Ref<ButtonPlus> outsideCloser;
    TemplateRows<MainGameUIEntryMenuOption> options{optionTemplate};
};

}  // namespace client
