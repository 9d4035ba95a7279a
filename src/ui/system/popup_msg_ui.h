#pragma once

#include <deque>

#include "core/subscriptions.h"
#include "core/timer.h"
#include "meta/inventory/item.h"
#include "ui/framework/ui_base.h"
#include "ui/system/node_pool.h"

namespace client {

class BeastIcon;
class ItemIcon;

/// The picture in a popup that tells what the player got.
class PopupMsgIcon : public Component {
    DESCRIBE(PopupMsgIcon, Component, FIELDS(itemIcon, beastIcon))

 public:
    void SetItemIcon(const ItemBase& item);
    void SetBeastIcon(const std::string& petId);
    void SetEmpty();

 private:
    Ref<ItemIcon> itemIcon;
    Ref<BeastIcon> beastIcon;
};

/// Shows short messages that float up and fade. Whoever has one sends it over the event bus, mostly by ShowPopupText.
/// Messages of one kind come one after another, the newest at the bottom.
class PopupMsgUI : public UIBase {
 public:
    /// The messages of one kind.
    struct PopupMsg {
        Ref<NodePool> pool;        ///< of rows, which fade by themselves
        int spacing = 10;          ///< between rows
        int maxDisplayCount = 10;  ///< rows above the newest one
        float flushTime = 0.15f;   ///< seconds from one row to the next
        int heightOffset = 80;     ///< how much higher than its text a plate is
        int breakCount = 15;       ///< characters on a line of a plate
        RECORD(PopupMsg, pool, spacing, maxDisplayCount, flushTime, heightOffset, breakCount)

        Ref<SceneObject> container = {};
        std::optional<float> usualHeight = {};  // of the container
        std::deque<std::string> buffer = {};
        std::vector<Ref<SceneObject>> rows = {};  // the newest one last
        DeltaTimer timer{true};
    };

 private:
    DESCRIBE(PopupMsgUI, UIBase,
             FIELDS(popupMsgTextBg, popupMsgText, popupMsgTextIcon, popupMsgQuest, popupMsgGem, popupMsgPetSkill))

    void InitOnceEvents() override;
    void Enabled() override;
    void Update() override;
    void OnClose() override;

    void AppendTextBg(const std::string& msg) { Append(popupMsgTextBg, msg); }
    void AppendText(const std::string& msg) { Append(popupMsgText, msg); }
    void AppendTextIcon(const std::string& msg) { Append(popupMsgTextIcon, msg); }
    void AppendTextQuest(const std::string& msg) { Append(popupMsgQuest, msg); }
    void AppendTextGem(const std::string& msg) { Append(popupMsgGem, msg); }
    void AppendTextPetSkill(const std::string& msg, const std::string& result, const ItemBase& itemData);
    void Append(PopupMsg& kind, const std::string& msg);

    /// Each writes a message into a row, and tells how much room the row needs; nothing when there is nothing to show.
    using Fill = std::optional<float> (*)(const PopupMsg& kind, SceneObject& row, const std::string& msg);
    static std::optional<float> FillText(const PopupMsg&, SceneObject& row, const std::string& msg);
    static std::optional<float> FillPlate(const PopupMsg& kind, SceneObject& row, const std::string& msg);
    static std::optional<float> FillIcon(const PopupMsg&, SceneObject& row, const std::string& msg);
    static void Flush(PopupMsg& kind, Fill fill);
    static void Show(PopupMsg& kind, Fill fill, const std::string& msg);
    /// Messages mostly speak of a field or of the control that was used last: they begin where neither is.
    static void KeepClearOfControls(PopupMsg& kind, float width);

    PopupMsg popupMsgTextBg{.maxDisplayCount = 1}, popupMsgText, popupMsgTextIcon, popupMsgQuest, popupMsgGem,
        popupMsgPetSkill;
    Subscriptions subscriptions{this};
};

}  // namespace client
