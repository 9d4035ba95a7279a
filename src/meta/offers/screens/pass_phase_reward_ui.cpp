/*
 * Fills a screen with a title, a text, a row of rewards and an optional button, all from the
 * PassPhaseRewardArgs it is opened with; BuildPassPhaseRewardArgs makes such arguments, without a
 * button, from levels of a pass.
 */
#include "meta/offers/screens/pass_phase_reward_ui.h"

#include "core/control_bindings.h"
#include "core/value_extensions.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(PassPhaseRewardUI)

PassPhaseRewardArgs BuildPassPhaseRewardArgs(const std::vector<battle_pass>& levels) {
    return {.title = Text("activity_10024"),
            .content = Text("activity_10025"),
            .rewards = BattlePassData::RewardsOf(levels, false, true)};
}

void PassPhaseRewardUI::OnShow(const Arg& obj) {
    const auto args = obj.To<PassPhaseRewardArgs>();
    titleText->SetText(args.title);
    contentText->SetText(args.content);
    contentText->Object().SetActive(IsValid(args.content));
    itemPanel->SetActive(!args.rewards.empty());
    std::vector<Task<>> pictures;
    items.Fill(args.rewards, [&](ItemIcon& icon, const BattlePassData::Reward& reward) {
        pictures.push_back(icon.SetItemAsync(reward.id, reward.amount, {.showInfoUI = true}));
    });
    loading.Track(All(std::move(pictures)), "rewards");

    // Calling an empty std::function throws, so without a callback the button must not be there to
    // tap.
    confirmButton->Object().SetActive(bool(args.confirm));
    if (!args.confirmText.empty()) confirmText->SetText(args.confirmText);
    Extensions::On(*confirmButton, [this, confirm = args.confirm] {
        // Close may destroy this handler along with its captures, so the callback is copied to the
        // stack first and called last.
        const auto next = confirm;  // this button goes with its screen
        Close();
        next();
    });
}

}  // namespace client
