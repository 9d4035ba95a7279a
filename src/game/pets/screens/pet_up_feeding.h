#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "game/pets/screens/pet_up_part.h"
#include "ui/framework/covered_request.h"

namespace engine {
class Label;
}

namespace DataPacket {
struct CSoulBeast;
}

namespace client {

class ButtonPlus;
class CountAdjust;
class IntimacyBar;
class IntimacyJoy;
class ItemIcon;
class PetPortrait;

/// The page on which the player feeds the kind, which grows fond of him and stronger by that.
class PetUpFeeding : public PetUpPart {
    DESCRIBE(PetUpFeeding, PetUpPart,
             FIELDS(roleIntimacyBar, roleStateTitleText, COUNT(roleStateNumberTexts, 6), ROW(feedItemTemplate),
                    feedCountAdjust, feedButton, portrait, intimacyLevelUpAnimation))

 public:
    Task<> Show(std::shared_ptr<const PetUpKind> kind) override;
    void Leave() override;

    /// At each show of the screen: all that can be fed. Over when the pictures are there.
    Task<> ShowFoods();

 private:
    void Created() override;

    void Choose(const std::string& food);
    int MostFood() const;
    void OfferCount(int count);
    void ShowMeal();
    void Browse(int level);
    void ShowGains(int level);
    void Refresh();

    Task<> Feed();
    void OnSoulBeast(const DataPacket::CSoulBeast& packet);
    void OnAmounts();

    Ref<IntimacyBar> roleIntimacyBar;
    Ref<Label> roleStateTitleText;
    std::vector<Ref<Label>> roleStateNumberTexts;  // what that level of intimacy adds to the six values
    Ref<ItemIcon> feedItemTemplate;
    Ref<CountAdjust> feedCountAdjust;
    Ref<ButtonPlus> feedButton;
    Ref<PetPortrait> portrait;
    Ref<IntimacyJoy> intimacyLevelUpAnimation;

    TemplateRows<ItemIcon> foods{feedItemTemplate};
    std::shared_ptr<const PetUpKind> shown;  // null for none
    Intimacy fondness;
    std::string chosenFood;
    std::string fedKind;  // whose meal the server has not answered yet
    CoveredRequest feeding{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
