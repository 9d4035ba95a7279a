#pragma once

#include "core/subscriptions.h"
#include "data/state/player_data.h"
#include "meta/shop/screens/mall_panel.h"
#include "ui/framework/covered_request.h"
#include "ui/widgets/turning_content.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;
class NoticeItem;
struct ProductBase;

/// What a card pays at once and every day; its owner takes the day's share here.
class MoonCardItem : public Component {
    DESCRIBE(MoonCardItem, Component,
             FIELDS(FristGetMobiText, DailyGetMobiText, timeText, receiveButton, receiveButtonText, receiveNotice,
                    ToggleNotice))

 public:
    /// Once. The catalogue may lack its product.
    void SetUp(PaidCardType newType, const ProductBase* product);

 private:
    void Refresh();
    void Claim();

    Ref<Label> FristGetMobiText, DailyGetMobiText, timeText, receiveButtonText;
    Ref<ButtonPlus> receiveButton;
    Ref<NoticeItem> receiveNotice, ToggleNotice;

    PaidCardType type = PaidCardType::MonthlyCard;
    CoveredRequest claiming{this};
    Subscriptions subscriptions{this};
};

/// The cards, each on a page of its own.
class MoonCardPanel : public MallPanel {
    DESCRIBE(MoonCardPanel, MallPanel, FIELDS(cards, COUNT(moonCardItems, 2), COUNT(moonCardToggles, 2)))

 private:
    void Created() override;
    Task<> ShowCard(size_t card);

    Ref<TurningContent> cards;
    std::vector<Ref<MoonCardItem>> moonCardItems;  ///< by PaidCardType
    std::vector<Ref<Toggle>> moonCardToggles;
};

}  // namespace client
