/*
 * Shows one level of a pass with its two rewards. SetDataAsync compares the player's points and
 * claims with the level's row and switches marks and buttons to match; the buttons, tied once in
 * Created, send a claim that names no level.
 */
#include "meta/offers/widgets/battle_pass_item.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BattlePassItem)

void BattlePassItem::Created() {
    for (const auto& button : {normalRewardButton, premiumRewardButton})
        Extensions::On(*button, [button] {
            // The button is captured by value, because the list that the loop runs over is gone
            // once Created returns.
            ButtonExtension::Clear(button, 1000).Forget();
            Player().battlePassData->SendReward();
        });
}

Task<> BattlePassItem::SetDataAsync(const battle_pass& level, const BattlePassData::PassState& pass) {
    const bool isReached = pass.exp >= level.bp_point;
    const bool isNormalClear = pass.IsClaimed(false, level.num), isPremiumClear = pass.IsClaimed(true, level.num);
    // A claimed reward counts as reached even if the points are below the level's.
    isNormalReached = isReached || isNormalClear;

    Object().SetName("Level" + ToText(level.num));
    PhaseQuantity->SetText(ToText(level.bp_point));
    PhaseLock->SetActive(!isReached);
    BlockGroup->SetActive(!isReached);
    NormalClearGroup->SetActive(isNormalClear);
    PremiumClearGroup->SetActive(isPremiumClear);
    PremiumLockGroup->SetActive(!pass.isBuyBattlePass);
    normalRewardButton->Object().SetActive(isReached && !isNormalClear);
    // With 250 points, a level at 200 offers this button only if the pass is bought and the reward
    // not yet claimed.
    premiumRewardButton->Object().SetActive(isReached && pass.isBuyBattlePass && !isPremiumClear);
    return All({NormalItemIcon->SetItemAsync(level.bp_item, level.bp_item_amount, {.showInfoUI = true}),
                PremiumItemIcon->SetItemAsync(level.sbp_item, level.sbp_item_amount, {.showInfoUI = true})});
}

}  // namespace client
