#pragma once

#include <vector>

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "meta/offers/bundle.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
class Toggle;
}  // namespace engine

namespace client {

class ItemIcon;

/// One offer in the list of all.
class BundleOptionInfo : public Component {
    DESCRIBE(BundleOptionInfo, Component, FIELDS(nameText, nameSelectedText, countdownText, toggle))

 public:
    void SetUp(const Bundle& bundle);

    Ref<Toggle> toggle;

 private:
    Ref<Label> nameText, nameSelectedText, countdownText;
};

/// Offers that end soon, each of three packs. Opened with an offer's number it shows that one until it ends; else all
/// of them, as long as there are any.
class LimitedTimeBundleUI : public UIBase {
    DESCRIBE(LimitedTimeBundleUI, UIBase,
             FIELDS(TITLE(titleText), toggleGroup, ROW(bundleOptionInfoPrefab), toggles, tagTexts, npcImage,
                    ROW(itemIconPrefab), countdownText, soldOut))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& bundleNumber) override;
    void Refresh();
    void ShowList();
    void ShowOffer();
    void SetContents(const Bundle::Option& option);

    Ref<Label> titleText;
    Ref<SceneObject> toggleGroup;  // holds the list
    Ref<BundleOptionInfo> bundleOptionInfoPrefab;
    std::vector<Ref<Toggle>> toggles;
    std::vector<Ref<Label>> tagTexts;  // each on a tag of its own
    Ref<Image> npcImage;
    Ref<ItemIcon> itemIconPrefab;
    Ref<Label> countdownText;
    Ref<SceneObject> soldOut;

    bool isListMode = false;
    int number = 0;    // of the offer that shows
    size_t index = 0;  // of its pack
    TemplateRows<BundleOptionInfo> entries{bundleOptionInfoPrefab};
    TemplateRows<ItemIcon> itemIcons{itemIconPrefab};
    Subscriptions subscriptions{this};
};

}  // namespace client
