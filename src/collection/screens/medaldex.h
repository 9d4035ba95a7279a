#pragma once

#include <functional>
#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Graphic;
class Image;
class Label;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class Comn_MedalIcon;
class PetFilterInfo;
class ScrollFocusController;
struct book_pet;

/// A kind of creature with its medals.
class MedaldexItem : public Component {
    DESCRIBE(MedaldexItem, Component,
             FIELDS(icon, bg, rarityImage, NAME(NameTxt), Quantity, Quantity_Max, button, ROW(medalPrefab), ClearIcon))

 public:
    void SetData(const book_pet& row);

    Ref<ButtonPlus> button;

 private:
    Ref<Image> icon, rarityImage;
    Ref<Graphic> bg;
    Ref<Label> NameTxt, Quantity, Quantity_Max;
    Ref<Comn_MedalIcon> medalPrefab;
    TemplateRows<Comn_MedalIcon> medals{medalPrefab};
    Ref<SceneObject> ClearIcon;  ///< once it has all of them
};

/// A page of the collection book: the kinds of creatures that the player has met, and the medals that his own earned.
class Medaldex : public Component {
    DESCRIBE(Medaldex, Component,
             FIELDS(scroll, Quantity, Quantity_Max, ArrowImg, petFilterInfo, filterResultEmptyPage, scrollFocus),
             OPERATIONS(ShowFilter, SwitchSort))

 public:
    std::function<void(const std::string& petId)> tapped;

    /// Without a filter, and most medals first.
    void Show();

 private:
    void Created() override;
    void Enabled() override;
    void Disabled() override { subscriptions.Clear(); }

    void FilterList();
    void RefreshRows();
    void ShowFilter();
    void SwitchSort();
    void Choose(const book_pet* row);

    Ref<VirtualList> scroll;
    Ref<Label> Quantity, Quantity_Max;
    Ref<SceneObject> ArrowImg, filterResultEmptyPage;
    Ref<PetFilterInfo> petFilterInfo;
    Ref<ScrollFocusController> scrollFocus;

    bool sortDescending = true;
    std::vector<const book_pet*> sortList;
    Subscriptions subscriptions{this};
};

}  // namespace client
