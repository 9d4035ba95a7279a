/*
 * Declares the feeding panel and the cell it repeats for the foods. The panel stores just the
 * pet's guid and the chosen food, and works out level, points and limits afresh from the player's
 * data, so a pet that disappears leaves no dangling pointer behind.
 */
#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "game/pets/intimacy.h"
#include "meta/inventory/screens/item_use.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
class ScrollBar;
}  // namespace engine

namespace DataPacket {
struct CObjPropShort;
}  // namespace DataPacket

namespace client {

class ButtonPlus;
class CountAdjust;
class IntimacyJoy;
class ItemIcon;
class Pet;

/// One food, and how much of it the player has.
class FeedItemInfo : public Component {
    DESCRIBE(FeedItemInfo, Component, FIELDS(itemIcon))

 public:
    Ref<ItemIcon> itemIcon;
};

/// Feeds one of the player's pets, which grows fond of him.
class PetFeedInfo : public Panel {
    DESCRIBE(PetFeedInfo, Panel,
             FIELDS(ROW(feedItemInfo), descriptionText, countAdjust, feedButton, itemPage, addIntimacyExpText,
                    intimacyLevelText, intimacyExpText, intimacyLvUpExpText, intimacyExpScrollbar, joy),
             OPERATIONS(Hide, Feed))

 public:
    void Show(const Pet& pet);
    void Hide() { Close(); }

 private:
    void Created() override;
    void Disabled() override;

    const Pet* ShownPet() const;
    // Gives a default Intimacy when the pet is gone, so callers need no null check.
    Intimacy Fondness() const;
    // The most that one feeding may use: zero when the pet is gone, and not above
    // ItemData::maxUsage.
    int MostOf(const std::string& food) const;
    void CheckFeedItem(const std::string& food);
    void Refresh();
    void ShowFoods();
    void BeginCount();
    void OfferCount();
    void Feed();
    void OnIntimacyLevel(const DataPacket::CObjPropShort& packet);

    Ref<FeedItemInfo> feedItemInfo;
    Ref<Label> descriptionText, addIntimacyExpText, intimacyLevelText, intimacyExpText, intimacyLvUpExpText;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> feedButton;
    Ref<SceneObject> itemPage;
    Ref<ScrollBar> intimacyExpScrollbar;
    Ref<IntimacyJoy> joy;  // after each new level

    std::string guid;  // of the pet
    // Empty while nothing is chosen, as after Show or once Refresh finds that none of it can be
    // fed.
    std::string chosenFood;
    ItemUse feeding{this};
    // Declared after feedItemInfo, since members are initialised in order of declaration and this
    // one takes it as its argument.
    TemplateRows<FeedItemInfo> foods{feedItemInfo};
    Subscriptions subscriptions{this};
};

}  // namespace client
