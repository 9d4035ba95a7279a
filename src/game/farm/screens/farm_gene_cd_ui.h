#pragma once

#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// Which pair is to have its egg sooner, and by which item.
struct FarmGeneCdType {
    int bottlesIndex = 0;  ///< the pair's place, from 1
    std::string itemGuid;
    int totalCount = 0;    ///< owned
    int64_t nowTimer = 0;  ///< seconds that are left
    std::function<void()> onConfirm = {}, onCancel = {};
};

/// The player chooses how many tickets he spends, and sees how much time they take away.
class GeneTicketsPage : public Component {
    DESCRIBE(GeneTicketsPage, Component, FIELDS(itemIcon, TimeLeft, MinusTime, countAdjust, btn))

 public:
    void Show(const FarmGeneCdType& data);

    CoveredRequest request{this};

 private:
    void Created() override;
    void RefreshMinusTime();
    void Use();

    Ref<ItemIcon> itemIcon;
    Ref<Label> TimeLeft, MinusTime;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> btn;

    FarmGeneCdType shown;
    int baseTime = 0;  // seconds that one of them takes away
};

/// A dialog around that page. Its argument is a FarmGeneCdType.
class FarmGeneCdUI : public UIBase {
    DESCRIBE(FarmGeneCdUI, UIBase, FIELDS(geneTicketsPage))

 private:
    void OnShow(const Arg& data) override;
    void OnClose() override;

    Ref<GeneTicketsPage> geneTicketsPage;
    std::function<void()> cancel;  // until it has done its work
};

}  // namespace client
