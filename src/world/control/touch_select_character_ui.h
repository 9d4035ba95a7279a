#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;

/// One of several whom a tap may have meant.
struct SelectCharacterType {
    std::string name;
    std::function<void()> action;  ///< meets him
};

/// Lets the player choose whom he has tapped. Its argument is a list of SelectCharacterType.
class TouchSelectCharacterUI : public UIBase {
    DESCRIBE(TouchSelectCharacterUI, UIBase, FIELDS(ROW(dialogueEventBtn)))

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    Ref<ButtonPlus> dialogueEventBtn;
    TemplateRows<ButtonPlus> options{dialogueEventBtn};
};

}  // namespace client
