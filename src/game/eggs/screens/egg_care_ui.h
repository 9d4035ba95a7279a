#pragma once

#include <map>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace client {

class ButtonPlus;
struct HatchData;
struct HatchResult;
struct ItemBase;

/// One thing that an egg wants.
class CareItem : public Component {
    DESCRIBE(CareItem, Component, FIELDS(icon, name, value, noItem, button))

 public:
    void Show(const std::string& itemId, int wanted, int owned);

 private:
    Ref<Image> icon;
    Ref<Label> name, value;
    Ref<SceneObject> noItem;
    Ref<ButtonPlus> button;
};

/// Here the player gives an egg all that it wants, and it hatches. Its argument is the number of the box.
class EggCareUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(EggCareUI, UIBase, FIELDS(careBtn, careBtnText, eggAnimator, image_icon_eggs, ROW(careItem)),
             OPERATIONS(OnButtonCare))

 public:
    /// What is done with an item of care, as a text id.
    static std::string GetCareActionLocalizationKey(const std::string& itemId);

    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& box) override;
    void OnDisplay() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Refresh();
    void PlayIdle();
    void OnButtonCare();
    void Care();
    /// Packs in which the player can choose what is missing.
    static std::vector<std::shared_ptr<ItemBase>> OwnedPacks();
    void OpenPack(const std::shared_ptr<ItemBase>& pack);
    void OnHatched(const HatchData& box, bool isNew);
    static Task<> ShowResult(HatchResult result);

    Ref<ButtonPlus> careBtn;
    Ref<Label> careBtnText;
    Ref<Animator> eggAnimator;
    Ref<Image> image_icon_eggs;
    Ref<CareItem> careItem;
    TemplateRows<CareItem> careItems{careItem};

    int eggSlotIdx = 0;
    std::map<std::string, int> missingItems;
    CoveredRequest caring{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
