#pragma once

#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class Pal_Hair;
class Pal_NewRace;
class Pal_SetAvatar;
class Pal_SetName;

/// A new character step by step: a girl or a boy, and if the player likes also hair and an outfit; then its name.
/// Unlike CreateChar3dUI it sends what was tried on.
class NewCharUI : public UIBase {
    DESCRIBE(NewCharUI, UIBase,
             FIELDS(pal_NewRace, pal_Hair, pal_SetAvatar, pal_SetName, person, shelf, buttonsContent, btn_prevStep,
                    btn_nextStep, txt_btnFinish))

 private:
    void Created() override;
    void ShowLooks();
    void ShowHair();
    void ShowOutfit();
    void ShowName();
    /// Opens that page and closes the others.
    void TurnTo(const Component& page);
    /// What the buttons below the page do.
    void SetSteps(std::function<void()> previous, std::function<void()> next, const std::string& nextText);
    void Finish();
    void Create(const std::string& name) const;

    Ref<Pal_NewRace> pal_NewRace;
    Ref<Pal_Hair> pal_Hair;
    Ref<Pal_SetAvatar> pal_SetAvatar;
    Ref<Pal_SetName> pal_SetName;
    Ref<SceneObject> person, shelf;  // the character and what it may wear, on several pages
    Ref<SceneObject> buttonsContent;
    Ref<ButtonPlus> btn_prevStep, btn_nextStep;
    Ref<Label> txt_btnFinish;
};

}  // namespace client
