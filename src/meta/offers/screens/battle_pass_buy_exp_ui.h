#pragma once

#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "meta/offers/battle_pass_data.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

class ButtonPlus;
class CountAdjust;
class ItemIcon;

/// Sells points of the pass that was looked at last, and tells what the levels bring that they reach. Its argument is
/// the number of the pass's levels.
class BattlePassBuyEXPUI : public UIBase {
    DESCRIBE(BattlePassBuyEXPUI, UIBase,
             FIELDS(passEXPImage, curEXPText, maxEXPText, ROW(itemIconPrefab), textNone, countAdjust, confirmBtn,
                    confirmBtnTxt))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& passGroup) override;

    int Cost() const;
    void SetLimit();
    void Refresh();
    void ShowCost();
    void ShowRewards();
    void Confirm();
    void Buy(int quantity);

    Ref<Image> passEXPImage;
    Ref<Label> curEXPText, maxEXPText, confirmBtnTxt;
    Ref<ItemIcon> itemIconPrefab;
    Ref<SceneObject> textNone;
    Ref<CountAdjust> countAdjust;
    Ref<ButtonPlus> confirmBtn;

    std::vector<battle_pass> levels;
    TemplateRows<ItemIcon> rewards{itemIconPrefab};
    CoveredRequest buying{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
