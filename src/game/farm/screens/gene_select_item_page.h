#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "net/packet_fields.h"
#include "ui/framework/covered_request.h"

namespace engine {
class Label;
}

namespace client {

class ButtonPlus;
class ItemIcon;
struct item_data;

/// One way to get an egg sooner.
class GeneItem : public Component {
    DESCRIBE(GeneItem, Component, FIELDS(itemIcon, NAME(itemText), itemCostText, btnUse))

 public:
    void Show(const std::string& itemId, const std::string& text, const std::string& amount);

    Ref<ButtonPlus> btnUse;

 private:
    Ref<ItemIcon> itemIcon;
    Ref<Label> itemText, itemCostText;
};

/// All ways to get the egg of a pair sooner: at once for premium currency, or by items that take some time away.
class GeneSelectItemPage : public Component {
    DESCRIBE(GeneSelectItemPage, Component, FIELDS(ROW(geneItem)))

 public:
    /// Of the pair in that place, from 0.
    void Show(int of) { place = of; }

 private:
    void Created() override;
    void Enabled() override { Refresh(); }
    void Disabled() override { request.GiveUp(); }  // the egg has come by itself, and the server may say no more
    void Refresh();
    void ShowFinish(GeneItem& row);
    void ShowItem(GeneItem& row, const item_data& item);

    Task<> FinishNow();
    void ChooseAmount(const item_data& item);
    enum class Way { AtOnce = 2, ByItems = 5 };
    void Ask(Way way, const Values& data);

    Ref<GeneItem> geneItem;
    TemplateRows<GeneItem> rows{geneItem};

    int place = 0;
    CoveredRequest request{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
