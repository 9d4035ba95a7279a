#pragma once

#include "data/tables/rows/item_data.h"
#include "engine/base/color.h"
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
struct new_char_hair;

/// One thing to choose: a piece of clothing, hair, or a colour for it.
class NewCharItem : public Component {
    DESCRIBE(NewCharItem, Component, FIELDS(select, picture))

 public:
    void Show(const std::string& address, bool isChosen, std::function<void()> tapped);
    void Show(Color color, bool isChosen, std::function<void()> tapped);

 private:
    void Choose(bool isChosen, std::function<void()> tapped);

    Ref<Image> select, picture;
};

/// What a new character may begin in, and the character beside it: a tap puts a piece on, or takes it off again.
class StarterShelf : public Component {
    DESCRIBE(StarterShelf, Component, FIELDS(personSpine, itemObj, EmptyPage, toggleBtnAll, avatarNameInfo),
             OPERATIONS(SortAvatar, SortAllAvatar))

 public:
    /// For that one from now on.
    void Show(std::shared_ptr<Character> character);
    /// As he looks by now.
    void UpdateAvatar();
    /// Only one category of pieces.
    void SortAvatar(int category);
    void SortAllAvatar();

 private:
    void Wear(const item_data& item);
    void Refresh();

    Ref<SpineMD> personSpine;
    Ref<NewCharItem> itemObj;
    Ref<SceneObject> EmptyPage;
    Ref<Toggle> toggleBtnAll;
    Ref<Label> avatarNameInfo;
    TemplateRows<NewCharItem> cells{itemObj};
    std::shared_ptr<Character> mainChar;
    int category = 0;  // 0 for all
};

/// A girl or a boy.
class Pal_NewRace : public Component {
    DESCRIBE(Pal_NewRace, Component, FIELDS(personSpine, selectMale, selectFemale, shelf),
             OPERATIONS(OnClickGender, OnClickHair, OnClickNextStep))

 public:
    /// With a girl in what everybody wears.
    void Initialize();
    void OnClickGender(int gender);

    std::shared_ptr<Character> mainChar;
    std::function<void()> hairStep, nextStep;

 private:
    void OnClickHair() { hairStep(); }
    void OnClickNextStep() { nextStep(); }
    void Begin(GenderType gender);

    Ref<SpineMD> personSpine;
    Ref<Image> selectMale, selectFemale;
    Ref<StarterShelf> shelf;
};

/// The hair that grows on the new character's head: its style, and its colour.
class Pal_Hair : public Component {
    DESCRIBE(Pal_Hair, Component, FIELDS(personSpine, ROW(style), ROW(color)))

 public:
    /// Chance proposes some to whoever has none yet.
    void Show(std::shared_ptr<Character> character);

 private:
    void Choose(int newStyle, int newColor);

    Ref<SpineMD> personSpine;
    Ref<NewCharItem> style, color;
    TemplateRows<NewCharItem> styles{style}, colors{color};

    std::shared_ptr<Character> mainChar;
    std::vector<const new_char_hair*> new_char_datas;
    int hairStyleIndex = 0, hairColorIndex = 0;
};

/// All that it wears, which chance may choose.
class Pal_SetAvatar : public Component {
    DESCRIBE(Pal_SetAvatar, Component, FIELDS(shelf), OPERATIONS(RandomAvatar, OnUnload))

 public:
    void Show(std::shared_ptr<Character> character);
    /// Nothing but the hair stays.
    void OnUnload();

 private:
    void RandomAvatar();

    Ref<StarterShelf> shelf;
    std::shared_ptr<Character> mainChar;
};

/// The name, which chance may propose.
class Pal_SetName : public Component {
    DESCRIBE(Pal_SetName, Component, FIELDS(personSpine, btnRandomName, input_name))

 public:
    void Initialize();
    void Show(std::shared_ptr<const Character> character);
    std::string Name() const;
    /// In the player's language.
    static std::string GetRandomName();

 private:
    Task<> Present(std::shared_ptr<Character> character);

    Ref<SpineMD> personSpine;
    Ref<ButtonPlus> btnRandomName;
    Ref<InputField> input_name;
    Generation shows{this};
};

}  // namespace client
