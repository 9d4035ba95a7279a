#pragma once

#include "login/login_manager.h"
#include "render/character.h"
#include "ui/framework/ui_base.h"

namespace engine {
class InputField;
}

namespace client {

class AnimatorCtrl;
class ButtonPlus;

/// Lets a new player choose between a girl and a boy, and give himself a name. The two stand in the scene behind; both
/// wear what everybody begins with.
class CreateChar3dUI : public UIBase, public ICharacterCreation {
    DESCRIBE(CreateChar3dUI, UIBase,
             FIELDS(btn_male, btn_female, selectMale, selectFemale, input_name, btn_finish, btnGo, nameBox))

 public:
    void OnClickGender(GenderType gender);
    void OnClickFinishCreate();
    /// The server has taken the new character: off to the island.
    void OnAction() override;
    bool IsOnTrip() const override { return isOnTrip; }
    /// There is nothing to go back to.
    bool TryConsumeUIManagerBack() override { return true; }

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    Task<> OnPreLoad(Arg obj, CancelToken token) override;
    void OnShow(const Arg& obj) override;

    void RefreshGo();
    void SetBtnEnable(bool isEnabled);
    void Create(const std::string& name) const;
    Task<> EnterGame();

    Ref<ButtonPlus> btn_male, btn_female, btn_finish;
    Ref<SceneObject> selectMale, selectFemale, btnGo, nameBox;
    Ref<InputField> input_name;
    Ref<AnimatorCtrl> animatorCtrl;
    GenderType genderType = GenderType::None;
    bool isOnTrip = false;
};

/// Asks whether that is to be the new player's name, after telling what is wrong with it.
void ConfirmNewName(const std::string& name, const std::string& symbolsText, const std::string& wordsText,
                    std::function<void()> confirm);

}  // namespace client
