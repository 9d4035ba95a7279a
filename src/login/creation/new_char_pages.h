#pragma once

#include "data/tables/rows/item_data.h"
#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "render/character.h"

namespace engine {
class Image;
class InputField;
class Label;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;
class SpineMD;

/// A piece of clothing to try on.
class NewCharItem : public Component {
    DESCRIBE(NewCharItem, Component, FIELDS(select))

 public:
    void Show(const item_data& item, bool isWorn, std::function<void()> tapped);

 private:
    Ref<Image> select;
};

/// A girl or a boy, and what both may begin in: a tap puts a piece on, or takes it off again.
class Pal_NewRace : public Component {
    DESCRIBE(Pal_NewRace, Component,
             FIELDS(personSpine, btn_male, btn_female, selectMale, selectFemale, itemObj, EmptyPage, toggleBtnAll,
                    avatarNameInfo),
             OPERATIONS(OnClickGender, SortAvatar, SortAllAvatar, OnClickNextStep))

 public:
    /// With a girl in what everybody wears.
    void Initialize();
    void OnClickGender(int gender);
    /// Only one category of pieces.
    void SortAvatar(int category);
    void SortAllAvatar();

    std::shared_ptr<Character> mainChar;
    std::function<void()> nextStep;

 private:
    void OnClickNextStep() { nextStep(); }
    void Begin(GenderType gender);
    void Wear(const item_data& item);
    void Refresh();

    Ref<SpineMD> personSpine;
    Ref<ButtonPlus> btn_male, btn_female;
    Ref<Image> selectMale, selectFemale;
    Ref<NewCharItem> itemObj;
    Ref<SceneObject> EmptyPage;
    Ref<Toggle> toggleBtnAll;
    Ref<Label> avatarNameInfo;
    TemplateRows<NewCharItem> cells{itemObj};
    int category = 0;  // 0 for all
};

/// The name, which chance may propose.
class Pal_SetName : public Component {
    DESCRIBE(Pal_SetName, Component, FIELDS(personSpine, btnRandomName, input_name))

 public:
    void Initialize();
    void Show(std::shared_ptr<const Character> character);
    std::string Name() const;
    static std::string GetRandomName();

 private:
    Task<> Present(std::shared_ptr<Character> character);

    Ref<SpineMD> personSpine;
    Ref<ButtonPlus> btnRandomName;
    Ref<InputField> input_name;
    Generation shows{this};
};

}  // namespace client
