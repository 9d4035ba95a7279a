#pragma once

#include "data/tables/rows/gacha_bonus.h"
#include "engine/asset/sprite.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/screens/gacha_widgets.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CGacha;
}

namespace client {

/// An extra reward, and after how many draws it comes.
class GachaRewardBonusItem : public Component {
    DESCRIBE(GachaRewardBonusItem, Component,
             FIELDS(phaseText, itemIcon, nowImage, getGroup, buttonPlus, ImageRewardBg, bg))

 public:
    enum class State { Ahead, Reached, Claimed };
    void SetData(const gacha_bonus& row, State state);

    Ref<ButtonPlus> buttonPlus;

 private:
    Ref<Label> phaseText;
    Ref<ItemIcon> itemIcon;
    Ref<SceneObject> nowImage, getGroup;
    std::vector<std::shared_ptr<const Sprite>> ImageRewardBg;
    Ref<Image> bg;
};

/// The extra rewards for drawing from a pool again and again. Its argument is the pool's event.
class GachaRewardBonusPopupUI : public UIBase {
    DESCRIBE(GachaRewardBonusPopupUI, UIBase, FIELDS(ROW(bonusObj), detail, progress))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& eventId) override;
    void UpdateData(const DataPacket::CGacha& packet);
    void RefreshUi();
    void Claim();

    Ref<GachaRewardBonusItem> bonusObj;
    TemplateRows<GachaRewardBonusItem> bonuses{bonusObj};
    Ref<Label> detail;
    Ref<GachaProgress> progress;
    const wishing_pool_data* pool = nullptr;
    CoveredRequest claim{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
