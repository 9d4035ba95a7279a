#pragma once

#include <functional>

#include "engine/ui/template_rows.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
struct Destination;

/// Shows where an item can be had, and takes the player there after a question.
class BtnGoto : public Component {
    DESCRIBE(BtnGoto, Component, FIELDS(image, btn, nameTxt))

 public:
    /// An entry of an item's sources: a picture, a text id and where to go, with underscores between; "0" for nowhere.
    void SetData(const std::string& entry, std::function<void()> clicked = {});

 private:
    static void Ask(const Destination& to, const std::function<void()>& clicked);

    Ref<Image> image;
    Ref<ButtonPlus> btn;
    Ref<Label> nameTxt;
};

/// A button for each of the sources that an item or a creature names, in a section that is hidden when there are none.
void ShowSources(const Ref<SceneObject>& section, TemplateRows<BtnGoto>& buttons, const std::string& sources,
                 const std::function<void()>& clicked = {});

}  // namespace client
