#pragma once

#include <optional>

#include "core/deadline.h"
#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// What makes something faster: a film, or tickets.
enum class UseItemType {
    mobiType = 0,
    adType = 1,
    SelectAmountItem = 2,  ///< as many as the player likes
    FixedAmountItem = 3,
};

/// Something that takes its time, and what the player has to make it faster. Whoever asks does the rest.
struct ComnUI_UseItemData {
    UseItemType type = UseItemType::SelectAmountItem;
    std::string itemGuid;                                    ///< the item that is the ticket
    int needValue = 0;                                       ///< where the player has no choice
    int totalCount = 0;                                      ///< that he owns
    int nowTimer = 0;                                        ///< seconds left
    int cdTimer = 0;                                         ///< seconds that one of them saves
    std::string content;                                     ///< a text id
    std::function<void(std::optional<int> tickets)> Action;  ///< without a number after a film
};

/// Lets the player save time by tickets, and shows how much. A film begins at once, without this dialog. Its argument
/// is a ComnUI_UseItemData.
class ComnUI_UseItem : public UIBase {
    DESCRIBE(ComnUI_UseItem, UIBase, FIELDS(itemIcon, TimeLeft, MinusTime, contentTxt, countAdjust, btn),
             OPERATIONS(UseTickets))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnAmounts();
    void Update() override;

    static void WatchFilm(const ComnUI_UseItemData& wanted);
    bool CanSelectAmount() const { return data.type == UseItemType::SelectAmountItem; }
    int CalculateMaxSelectableCount() const;
    void RefreshLimit();
    void RefreshPreviewTime();
    void UseTickets();

    Ref<ItemIcon> itemIcon;
    Ref<Label> TimeLeft, MinusTime, contentTxt;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> btn;

    ComnUI_UseItemData data;
    Deadline end;
    int shownSeconds = 0;
    Subscriptions subscriptions{this};
};

}  // namespace client
