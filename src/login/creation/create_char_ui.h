#pragma once

#include "render/character.h"
#include "ui/framework/ui_base.h"

namespace engine {
class InputField;
}

namespace client {

class ButtonPlus;
class SpineMD;

/// Lets a new player choose between a girl and a boy, who stands on the page in what everybody begins with, and give
/// himself a name. CreateChar3dUI, which new players see, has both in the scene behind instead.
class CreateCharUI : public UIBase {
    DESCRIBE(CreateCharUI, UIBase,
             FIELDS(OPTIONAL(personSpine), btn_male, btn_female, selectMale, selectFemale, input_name, btn_finish))

 public:
    virtual void OnClickGender(GenderType gender);
    void OnClickFinishCreate();

 protected:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    /// Shows who was chosen.
    virtual void InitSpine();

    Ref<ButtonPlus> btn_male, btn_female, btn_finish;
    Ref<SceneObject> selectMale, selectFemale;
    Ref<InputField> input_name;
    GenderType genderType = GenderType::Female;

 private:
    void Create(const std::string& name) const;

    Ref<SpineMD> personSpine;
    std::shared_ptr<Character> mainChar;
};

/// Asks whether that is to be the new player's name, after telling what is wrong with it.
void ConfirmNewName(const std::string& name, const std::string& symbolsText, const std::string& wordsText,
                    std::function<void()> confirm);

}  // namespace client
