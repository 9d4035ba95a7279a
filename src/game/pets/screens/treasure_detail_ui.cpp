/*
 * Shows the player's treasures one at a time and lets him tag, refine and dismantle them. OnShow
 * gives Open the guids to choose from and the one to begin with; Prepare then loads a treasure and
 * returns the step that draws it. The member guid names the treasure in view, and the handlers
 * look it up again because it may be gone by then. A refining result passes through OnRefined to
 * the card that plays it and then to the summary, while dismantling goes through its checks and a
 * question before anything is sent.
 */
#include "game/pets/screens/treasure_detail_ui.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "game/pets/screens/treasure_ability_info.h"
#include "game/pets/treasure.h"
#include "game/pets/widgets/tag_page.h"
#include "game/pets/widgets/treasure_common_info.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/events/remove_activity_reward_preview.h"
#include "story/quests/story_gate.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(TreasureDetailUI)

void TreasureDetailUI::InitOnceEvents() {
    subscriptions.Listen<&TreasureDetailUI::OnRefined>(CommonServices::ClientManager().CPetGemRefine);
    subscriptions.Listen<&TreasureDetailUI::OnRemoved>(CommonServices::ClientManager().CPetGemDestroy);
}

void TreasureDetailUI::OnShow(const Arg& shown) {
    materialTokenInfo->SetData(TreasureData::materialId);
    coinTokenInfo->SetData(Config::GameValues::coinGid);
    const auto* treasure = shown.As<Treasure>();
    std::vector<std::string> all;
    // Only the guids are copied, so later changes to filterTreasures do not alter the list handed
    // to Open.
    for (const auto& one : Player().filterTreasures) all.push_back(one->guid);
    Open(treasure ? treasure->guid : "", std::move(all));
}

bool TreasureDetailUI::IsOwned(const std::string& other) const {
    return Player().treasures.Contains(other);
}

Task<AsyncAction> TreasureDetailUI::Prepare(std::string next) {
    // The treasure must be owned, since what Find returns is used directly.
    const auto prepared = co_await treasureCommonInfo->Prepare(**Player().treasures.Find(next));
    co_return [this, prepared] {
        treasureCommonInfo->Apply(*prepared);
        // Waiting is over before this step, so the common part and the cards change together. The
        // cards take the member guid as it is when the step runs, so it must name the new treasure
        // by then.
        for (size_t i = 0; i < treasureAbilityInfos.size(); ++i) treasureAbilityInfos[i]->SetUp(guid, int(i));
        return Task<>();
    };
}

// ---- what the player does with it

int TreasureDetailUI::TagOf(const std::string& owned) const {
    return (*Player().treasures.Find(owned))->tag;
}

Question TreasureDetailUI::AskForTag(const std::string& owned, int tag) const {
    return {CommonServices::ServerManager().SGemTag, owned, tag};
}

Reply TreasureDetailUI::TagArrives() const {
    return CommonServices::ClientManager().CGemTag;
}

void TreasureDetailUI::OnRefined(const DataPacket::CPetGemRefine& result) {
    const auto* treasure = Player().treasures.Find(guid);
    if (!treasure || result.guid != guid) return;
    const auto& abilities = (*treasure)->data.abilities;
    const auto refined = std::ranges::find(abilities, result.abilityId, &TreasureData::Ability::Id);
    const auto place = size_t(refined - abilities.begin());
    // An unknown ability or one without a card is ignored. The third ability has place 2 and
    // belongs to the third card.
    if (refined == abilities.end() || place >= treasureAbilityInfos.size()) return;
    treasureRefineInfo->SetUp(*refined, result);
    // Going from level 3 to 5 in ten attempts counts as a success with a summary; a single attempt
    // that stays at 3 is a failure without one.
    ShowRefined(treasureAbilityInfos[place], result.newLevel > result.oldLevel, result.times > 1).Forget();
}

/// The card flashes or shakes; then several attempts are summed up.
Task<> TreasureDetailUI::ShowRefined(Ref<TreasureAbilityInfo> ability, bool isSuccess, bool hasSummary) {
    const auto run = refinements.Begin();
    const std::string shown = guid;
    co_await ability->PlayResult(isSuccess);
    // A newer result or a change of treasure during the animation leaves the summary to others.
    // After a single attempt this also hides one still open from before.
    if (run && shown == guid) treasureRefineInfo->Object().SetActive(hasSummary);
}

void TreasureDetailUI::CheckDismantle() {
    const auto* found = Player().treasures.Find(guid);
    // CheckReleaseUnlocked tells the player itself, so nothing more is said here.
    if (!found || !CheckReleaseUnlocked()) return;
    const Treasure& treasure = **found;
    // A tagged treasure gets a message without a confirm action, so it cannot be dismantled from
    // here.
    if (treasure.tag != 0) return ShowConfirm(ConfirmMessageArgs{.content = Text("equip_msg_01")});
    // Rarity 4 and up is precious, and so is anything refined: rarity 2 with refining gets the
    // alert, rarity 3 without it does not.
    const bool isPrecious = treasure.data.Rarity() > 3 || treasure.IsRefined();
    const auto reward = RemoveActivityRewardPreview::BuildTreasures({*found});
    ShowConfirm({.title = Text("equip_break01"),
                 .isAlert = isPrecious,
                 .content = Text(isPrecious ? "eqrk00106" : "eqrk00105"),
                 .items = reward.Items,
                 .activityBonusItemIds = reward.BonusItemIds,
                 .confirm = [screen = Ref<TreasureDetailUI>(this), guid = guid] {
                     // The guid is copied, so the treasure asked about is the one dismantled even
                     // if another is shown by then. The screen is held by a Ref and tested, as it
                     // may be gone when the player answers.
                     const auto ask = [guid] { CommonServices::ServerManager().SPetGemDestroy.SendData(guid); };
                     if (screen) screen->LeaveForReward("dismantle", ask).Forget();
                 }});
}

// ---- the guide shows how to refine

Control* TreasureDetailUI::PlotGuideControl(PlotGuideTargetId target) const {
    if (target != PlotGuideTargetId::TreasureDetailRefine) return nullptr;
    // A card hides its button when its ability is missing or at the highest level, so this finds
    // the first ability that can still be refined.
    const auto shown = std::ranges::find_if(treasureAbilityInfos,
                                            [](const auto& ability) { return ability->button->Object().IsActive(); });
    return shown == treasureAbilityInfos.end() ? nullptr : (*shown)->button.Get();
}

}  // namespace client
