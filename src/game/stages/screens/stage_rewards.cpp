/*
 * Lists what a stage can still give. Show() gathers prizes group by group, from drops or the first
 * reward and from missions not yet done, then fills one row per prize and returns a task for all
 * the pictures. Add() sorts within a group, so the groups themselves stay in the order in which
 * they were added.
 */
#include "game/stages/screens/stage_rewards.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/fight/screens/fight_result_info.h"
#include "game/stages/episode.h"
#include "meta/inventory/item_list.h"
#include "story/events/activity_data.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_bosses.h"

namespace client {

REGISTER(StageRewards)

namespace {

struct Prize {
    Item item;
    bool hasBonus;
};

/// The six stages of each resource site bring more while that festival lasts.
bool IsRuinsManiaBonusActive(const std::string& stageId) {
    // "SG152004" passes: digit 2 for the site, "00", then stage 4. "SG152007" fails on its last
    // digit. The size test comes first because the index and substr() calls after it rely on eight
    // characters.
    const bool isSite = stageId.size() == 8 && stageId.starts_with("SG15") && stageId[4] >= '0' && stageId[4] <= '3' &&
                        stageId.substr(5, 2) == "00" && stageId[7] >= '1' && stageId[7] <= '6';
    return isSite && Player().activityData->IsActive("EVENT028");
}

void Add(std::vector<Prize>& prizes, std::vector<Item> items, bool hasBonus) {
    std::ranges::sort(items, {}, [](const Item& item) {
        // Bag type and id sort upwards; the minus puts higher rarity first, so rarity 5 (-5) comes
        // before rarity 3 (-3).
        return std::tuple(item.data.BagType(), -item.data.Rarity(), item.data.Id());
    });
    for (auto& item : items) prizes.push_back({std::move(item), hasBonus});
}

}  // namespace

Task<> StageRewards::Show(const Stage& stage) {
    const bool hasBonus = IsRuinsManiaBonusActive(stage.data.Id());
    const bool isWorldBoss = FindWorldBoss(stage.EpisodeId()) != nullptr;
    std::vector<Prize> prizes;
    const auto addDrops = [&] {
        for (const auto& id : stage.data.RepeatRewards())
            if (IsValid(id)) Add(prizes, DroppedItem(id).items, hasBonus);
    };
    if (stage.clear)
        addDrops();
    else if (IsValid(stage.data->first_reward_id))
        Add(prizes, Reward(stage.data->first_reward_id).items, hasBonus);

    const auto missionRewards = stage.data.MissionRewards();
    for (const auto& mission : stage.missions) {
        // The mission's column, not its position in the loop, picks the reward.
        const auto& id = missionRewards[size_t(mission.column)];
        // Mission rewards carry the bonus mark whether or not the festival is on.
        if (!stage.IsDone(mission) && IsValid(id)) Add(prizes, Reward(id).items, true);
    }
    if (isWorldBoss) addDrops();
    rewardText->SetText(Text(stage.clear || isWorldBoss ? "210007" : "210010"));

    std::vector<Task<>> pictures;
    rewards.Fill(prizes, [&](RewardInfo& row, const Prize& prize) {
        pictures.push_back(row.itemIcon->SetItemAsync(prize.item));
        row.bonus->SetActive(prize.hasBonus);
        // Copies the id alone, since prizes ends with this call and a tap comes later.
        Extensions::On(*row.itemIcon->button, [id = prize.item.data.Id()] {
            UI().Show(UIType::LinkInfoPage, std::make_shared<ItemBase>(id)).Forget();
        });
    });
    return All(std::move(pictures));
}

}  // namespace client
