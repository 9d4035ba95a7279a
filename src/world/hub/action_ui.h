#pragma once

#include "app/move_hold.h"
#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "engine/ui/template_rows.h"
#include "meta/inventory/screens/item_use.h"

namespace engine {
class Image;
class Label;
class ScrollArea;
class Toggle;
}  // namespace engine

namespace DataPacket {
struct CAnimation;
}

namespace client {

class ButtonPlus;

/// An emote or a firework in the panel.
struct ActionItem : Component {
    Ref<ButtonPlus> btn;
    Ref<Image> icon;
    Ref<Label> countText, nameText;
    Ref<SceneObject> lockObj, redPoint;
    DESCRIBE(ActionItem, Component, FIELDS(btn, icon, countText, nameText, lockObj, redPoint))
};

/// The panel from which the player's character waves, laughs, shows signs and lights fireworks. It slides in from below
/// and keeps the character from walking while it is open.
class ActionUI : public Component {
    DESCRIBE(ActionUI, Component,
             FIELDS(popupPanel, COUNT(pages, 3), list, itemPrefab, actionNameText, close, popupSlideDuration))

 public:
    /// Once, by the screen that it is part of: the server's answers count while it is closed, too.
    void Init();
    void Open();
    void CloseSelf();
    /// Also while it slides.
    bool IsActive() const { return Object().IsSwitchedOn(); }

 private:
    /// As the table of interactions has them.
    enum Page { Normal = 1, Tool = 2, FireWork = 3 };
    struct Action {
        std::string itemId, name;
        int number = 0;  ///< the server's, from 1
        bool isOpen = false, isNew = false;
        int count = -1;  ///< of fireworks
    };

    void Disabled() override;
    void Destroyed() override;

    std::vector<Action> ActionsOf(Page shown) const;
    void SwitchTo(Page next);
    void ShowPage();
    void ShowActions();
    void Press(const Action& action);

    void OnAnimation(const DataPacket::CAnimation& packet);

    void SlideTo(float y);
    void EndSlide();
    /// Where this account on this server keeps what it last saw; empty without one.
    static std::string RecordKey();
    void Remember() const;

    Ref<RectTransform> popupPanel;
    std::vector<Ref<Toggle>> pages;
    Ref<ScrollArea> list;
    Ref<ActionItem> itemPrefab;
    Ref<Label> actionNameText;
    Ref<ButtonPlus> close;
    float popupSlideDuration = 0.3f;

    Page page = Normal;
    bool isOpen = false;  // or on its way
    Tween slide;
    MoveHold moveHold{this};
    TemplateRows<ActionItem> rows{itemPrefab};
    ItemUse fireworks{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
