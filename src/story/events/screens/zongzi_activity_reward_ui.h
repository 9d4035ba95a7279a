#pragma once

#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"

namespace client {

class InfoPage;
class ItemIcon;

struct ZongziActivityRewardArgs {
    std::string NorthRewardId, SouthRewardId;
};

/// What the winners of the dumpling contest get: beside each other for those of the north and of the south.
class ZongziActivityRewardUI : public UIBase {
    DESCRIBE(ZongziActivityRewardUI, UIBase, FIELDS(leftRewardTemplate, rightRewardTemplate, infoPage))

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;
    Task<> ShowRewards(TemplateRows<ItemIcon>& icons, const std::string& rewardId);

    Ref<ItemIcon> leftRewardTemplate, rightRewardTemplate;
    TemplateRows<ItemIcon> north{leftRewardTemplate}, south{rightRewardTemplate};
    Ref<InfoPage> infoPage;
};

}  // namespace client
