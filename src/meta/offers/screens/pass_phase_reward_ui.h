#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/template_rows.h"
#include "meta/offers/battle_pass_data.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class ItemIcon;

struct PassPhaseRewardArgs {
    std::string title, content;
    std::vector<BattlePassData::Reward> rewards = {};
    std::function<void()> confirm = {};  ///< without it there is no button
    std::string confirmText = {};
};
/// All that these levels bring to those who have bought the pass.
PassPhaseRewardArgs BuildPassPhaseRewardArgs(const std::vector<battle_pass>& levels);

/// Tells what a pass brings.
class PassPhaseRewardUI : public UIBase {
    DESCRIBE(PassPhaseRewardUI, UIBase,
             FIELDS(TITLE(titleText), contentText, itemPanel, ROW(itemPrefab), confirmButton, confirmText))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleText, contentText, confirmText;
    Ref<SceneObject> itemPanel;
    Ref<ItemIcon> itemPrefab;
    Ref<ButtonPlus> confirmButton;
    TemplateRows<ItemIcon> items{itemPrefab};
};

}  // namespace client
