#pragma once

#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class Pal_NewRace;
class Pal_SetName;

/// A new character in two steps: how it looks, then its name. Unlike CreateChar3dUI it sends what was tried on.
class NewCharUI : public UIBase {
    DESCRIBE(NewCharUI, UIBase, FIELDS(pal_NewRace, pal_SetName, buttonsContent, btn_prevStep, btn_nextStep))

 private:
    void Created() override;
    void ShowLooks();
    void ShowName();
    void Finish();
    void Create(const std::string& name) const;

    Ref<Pal_NewRace> pal_NewRace;
    Ref<Pal_SetName> pal_SetName;
    Ref<SceneObject> buttonsContent;
    Ref<ButtonPlus> btn_prevStep, btn_nextStep;
};

}  // namespace client
