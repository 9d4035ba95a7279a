#pragma once

#include <functional>

#include "collection/book_list_data.h"
#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Graphic;
class Label;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
class FashionBuffPopup;
class ItemIcon;
class ScrollFocusController;

/// Clothes that belong together; those that the player lacks are grey.
class FashiondexItem : public Component {
    DESCRIBE(FashiondexItem, Component, FIELDS(NAME(NameTxt), ROW(slot), bg, button, ClearIcon))

 public:
    /// A tap on a piece chooses it; one beside them the first that he owns, or the first of all.
    void SetData(const BookAvatarData& set, const std::function<void(const std::string& itemId)>& tapped);

 private:
    Ref<Label> NameTxt;
    Ref<ItemIcon> slot;
    TemplateRows<ItemIcon> pieces{slot};
    Ref<Graphic> bg;
    Ref<ButtonPlus> button;
    Ref<SceneObject> ClearIcon;  ///< once he has all of them
};

/// A page of the collection book: sets of clothes, and what the player has of them.
class Fashiondex : public Component {
    DESCRIBE(Fashiondex, Component, FIELDS(Quantity, Quantity_Max, scroll, ArrowImg, FashionBuffPopup, scrollFocus),
             OPERATIONS(SwitchSort, OnFashionBuffPopupBtnClick))

 public:
    std::function<void(const BookAvatarData& set, const std::string& itemId)> tapped;

    /// The sets of which he has most come first.
    void Show();
    /// As if the player had tapped that piece.
    void Choose(const std::string& itemId);

 private:
    void Enabled() override;
    void Disabled() override { subscriptions.Clear(); }

    void FillList();
    void SwitchSort();
    void OnFashionBuffPopupBtnClick();

    Ref<Label> Quantity, Quantity_Max;
    Ref<VirtualList> scroll;
    Ref<SceneObject> ArrowImg;
    Ref<client::FashionBuffPopup> FashionBuffPopup;
    Ref<ScrollFocusController> scrollFocus;

    bool sortDescending = true;
    std::vector<BookAvatarData> sortList;
    Subscriptions subscriptions{this};
};

}  // namespace client
