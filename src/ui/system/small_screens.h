#pragma once

#include "engine/ui/template_rows.h"
#include "meta/inventory/item.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

struct ComnUITextMessageArgs {
    std::string title, content;
    std::vector<std::shared_ptr<ItemBase>> itemBases = {};
    bool PopUpPos = false;  ///< stands where the screen's asset says, not in the middle
    bool isAlert = true;
    std::function<void()> confirmAction = {}, cancelAction = {};
    std::function<void()> closeAction = {};  ///< however it closes
};

/// A message with two buttons, which other screens put up themselves.
class ComnUITextMessage : public UIBase {
    DESCRIBE(ComnUITextMessage, UIBase,
             FIELDS(_title, _desc, _btnCancel, _btnConfirm, _warningIcon, itemIcon, popUpPos, rectPopUp))

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;

    Ref<Label> _title, _desc;
    Ref<ButtonPlus> _btnCancel, _btnConfirm;
    Ref<SceneObject> _warningIcon;
    Ref<ItemIcon> itemIcon;
    glm::vec2 popUpPos{0, 0};
    Ref<RectTransform> rectPopUp;
    TemplateRows<ItemIcon> items{itemIcon};
    std::function<void()> closeAction;
};

/// Takes all touches while something long runs, and says what, if it is given a text.
class FreezeUI : public UIBase {
    DESCRIBE(FreezeUI, UIBase)

 public:
    /// While it shows, only its text changes.
    static Task<> Show(std::string text);
    static void Close();
    void SetText(const std::string& text);

 private:
    void OnShow(const Arg& obj) override;
};

enum class HintPrefType { NORMAL = 1, BUBBLE = 2 };

/// A hint inside another screen, on a plate or in a bubble.
class HintPref : public UIBase {
    DESCRIBE(HintPref, UIBase)

 public:
    /// Null when there is no such asset.
    static Task<Ref<HintPref>> GetParsedHintPref(HintPrefType hintPrefType, std::string text, Ref<SceneObject> parent);
    void ParsingEquipHintPref(HintPrefType type, const std::string& text);
};

/// What a link in a text explains, by a text id.
class LinkTextHint : public UIBase {
    DESCRIBE(LinkTextHint, UIBase, FIELDS(detailText))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> detailText;
};

/// Tells that the player cannot pay, and leads to the shop.
class MoneyNotEnoughUI : public UIBase {
    DESCRIBE(MoneyNotEnoughUI, UIBase, OPERATIONS(OnGoToShop))

 private:
    void OnGoToShop();
};

}  // namespace client
