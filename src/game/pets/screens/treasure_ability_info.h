#pragma once

#include "core/subscriptions.h"
#include "game/pets/treasure.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/panel.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

namespace DataPacket {
struct CGemUpdate;
struct CPetGemRefine;
}  // namespace DataPacket

namespace client {

class AbilityInfo;
class ButtonPlus;
class CountAdjust;

/// One ability of a treasure that the player owns, and what it costs to refine it so many times. An attempt may fail.
class TreasureAbilityInfo : public Component {
    DESCRIBE(TreasureAbilityInfo, Component,
             FIELDS(NAME(nameText), levelText, maxLevelText, descriptionText, itemAmountText, itemAmountSpentText,
                    coinAmountText, coinAmountSpentText, itemGroup, countGroup, countAdjust, button, animator),
             OPERATIONS(Refine))

 public:
    /// Hidden when the treasure has no ability of that number, from 0.
    void SetUp(const std::string& newGuid, int newIndex);
    /// Shows how the attempts ended, for as long as that takes.
    Task<> PlayResult(bool isSuccess);

    Ref<ButtonPlus> button;

 private:
    void Created() override;
    void OnTreasure(const DataPacket::CGemUpdate& packet);
    void Refresh();
    void OfferTimes();
    void CheckAmounts();
    void Refine();

    Ref<Label> nameText, levelText, maxLevelText, descriptionText;
    Ref<Label> itemAmountText, itemAmountSpentText, coinAmountText, coinAmountSpentText;
    Ref<SceneObject> itemGroup, countGroup;
    Ref<CountAdjust> countAdjust;
    Ref<Animator> animator;

    std::string guid;  // of the treasure
    int index = 0;
    AbilityUpgrade price;
    CoveredRequest refining{this};
    Subscriptions subscriptions{this};
};

/// What came of several attempts at once.
class TreasureRefineInfo : public Panel {
    DESCRIBE(TreasureRefineInfo, Panel,
             FIELDS(oldAbilityInfo, newAbilityInfo, timesText, itemAmountSpentText, coinAmountSpentText))

 public:
    void SetUp(const TreasureData::Ability& ability, const DataPacket::CPetGemRefine& result);

 private:
    Ref<AbilityInfo> oldAbilityInfo, newAbilityInfo;
    Ref<Label> timesText, itemAmountSpentText, coinAmountSpentText;
};

}  // namespace client
