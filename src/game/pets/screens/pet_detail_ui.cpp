/*
 * Shows one owned pet in full and sends what the player decides about it. OnShow opens the page by
 * guid; Prepare loads the portrait first and hands back an action, and that action draws the pet
 * through Apply. Packets about ability and intimacy lead to Refresh, which looks the pet up again
 * by guid. The buttons open sub-pages for the shown pet, or ask for confirmation before a reset or
 * a release is sent.
 */
#include "game/pets/screens/pet_detail_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_ability_info.h"
#include "game/pets/screens/pet_edit_name_info.h"
#include "game/pets/screens/pet_feed_info.h"
#include "game/pets/screens/pet_intimacy_info.h"
#include "game/pets/widgets/attribute_texts.h"
#include "game/pets/widgets/skill_list.h"
#include "game/pets/widgets/tag_page.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "notices/notice_item.h"
#include "router/system_ui_manager.h"
#include "story/events/remove_activity_reward_preview.h"
#include "story/quests/story_gate.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/scene_change_tag_manager.h"

namespace client {

REGISTER(PetDetailUI)

namespace {

constexpr float fadeSeconds = 0.1f;
constexpr const char* resetAbilityItemId = "IT50002";

}  // namespace

void PetDetailUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    // Refresh takes no argument, so these three packets redraw the shown pet, whichever pet they
    // name.
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropByte.subHandlers[CObjPropByteType::PetAbilityLv]);
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropShort.subHandlers[CObjPropShortType::PetIntimacyLv]);
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropLong.subHandlers[CObjPropLongType::PetIntimacyExp]);
    subscriptions.Listen<&PetDetailUI::OnRemoved>(packets.CPetDel);
}

void PetDetailUI::OnShow(const Arg& shown) {
    // Without a pet in the argument, Open gets an empty guid. The list beside it follows
    // filterPets, not all of the player's pets.
    const auto* pet = shown.As<Pet>();
    std::vector<std::string> all;
    for (const auto& one : Player().filterPets) all.push_back(one->guid);
    Open(pet ? pet->guid : "", std::move(all));
}

bool PetDetailUI::IsOwned(const std::string& other) const {
    return Player().pets.Contains(other);
}

const Pet* PetDetailUI::ShownPet() const {
    const auto* pet = Player().pets.Find(guid);
    // Find points at the stored smart pointer, not at the pet, hence the second step. The result
    // is null once the guid has left the player's pets, and callers test for that.
    return pet ? pet->get() : nullptr;
}

Task<AsyncAction> PetDetailUI::Prepare(std::string next) {
    // next has to be a pet the player owns, since the result of Find is dereferenced directly.
    const auto prepared = co_await petCommonInfo->Prepare(*Player().pets.Find(next));
    // Nothing is drawn yet. The loaded portrait waits inside the action, so the old pet stays
    // complete on screen until the action runs.
    co_return [this, prepared] { return Apply(prepared); };
}

Task<> PetDetailUI::Apply(const PetPortrait::Prepared& next) {
    petCommonInfo->Apply(next);
    Refresh();
    // The registration for the previous pet goes first, so that the notice speaks for the new one.
    noticeItem->DeregisterNotice();
    noticeItem->RegisterNotice({{NoticeId::NoticePetMedicine, next.pet}});
    return ShowPetSkills(*next.pet);
}

Task<> PetDetailUI::ShowPetSkills(const Pet& pet) {
    const auto skills = SkillsOf(pet);
    std::vector<Task<>> pictures;
    // Goes by panels, not by skills: with 4 panels and 2 skills, panels 0 and 1 are filled and 2
    // and 3 hidden. Skills beyond the last panel are not shown.
    for (size_t i = 0; i < skillDetailInfos.size(); ++i) {
        auto& panel = *skillDetailInfos[i];
        panel.SetLevelUpIconActive(false);
        if (i < skills.size())
            pictures.push_back(panel.ShowPetDetailTask(SkillData(skills[i].id), true));
        else
            panel.Hide();
    }
    return All(std::move(pictures));
}

// ---- pages on the right

void PetDetailUI::SwitchTo(PetDetailRightGroup group, bool isOn) {
    // A toggle also reports being switched off; just the one switched on picks the page.
    if (isOn) CanvasGroupFadeTransition::TurnTo(rightGroups, group, fadeSeconds, groupSwitches);
}

void PetDetailUI::Refresh() {
    const Pet* pet = ShownPet();
    if (!pet) return;
    const auto values = pet->fightQuality.ToAttr21();
    // The first six values are left out, so rateTexts[0] shows values[6].
    ShowAttributes(rateTexts, std::span(values).subspan(6), AttributeForm::Rate);
    ShowAbility(*pet);
    ShowIntimacy(*pet);
}

void PetDetailUI::ShowAbility(const Pet& pet) {
    abilityNameText->SetText(Text(pet.data.AbilityName()));
    abilityLevelText->SetText(ToText(pet.abilityLevel));
    abilityDescriptionText->SetText(Text(pet.data.AbilityDescription()));
    // At the lowest level there is nothing to reset, at the highest nothing to upgrade; in between
    // both buttons work.
    resetAbilityButton->SetInteractable(pet.abilityLevel > PetData::minAbilityLevel);
    upgradeAbilityButton->SetInteractable(pet.abilityLevel < PetData::maxAbilityLevel);
}

void PetDetailUI::ShowIntimacy(const Pet& pet) {
    intimacyLevelText->SetText(ToText(pet.intimacyLv));
    const auto* level = Find<pet_intimacy>(pet.intimacyLv);
    // The level number is already updated here; the other intimacy parts keep what they showed
    // before.
    if (!level) return Log::Error("[PetDetailUI] pet_intimacy 找不到親密度等級：{}", pet.intimacyLv);
    // A row that requires less than 1 experience marks the last level. The test also keeps a zero
    // out of the division below.
    const bool isHighest = level->req_exp < 1;
    ShowAttributes(intimacyBonusTexts, AttributeValueProvider::GetIntimacyBonuses(*level), AttributeForm::Gain);
    feedButton->Object().SetActive(!isHighest);
    intimacyExpScrollbar->Object().SetActive(!isHighest);
    maxIntimacyLevelTip->SetActive(isHighest);
    editNameButton->Object().SetActive(level->named == 1);
    intimacyExpText->SetText(isHighest ? "0" : ToText(pet.intimacyExp));
    intimacyLvUpExpText->SetText(isHighest ? "0" : ToText(level->req_exp));
    // Both sides are made float first, as whole numbers would give 0 until the level is full: 30
    // of 120 fills 0.25.
    if (!isHighest) intimacyExpScrollbar->SetSize(float(pet.intimacyExp) / float(level->req_exp));
    petIntimacyInfo->SetUp(pet);
}

// ---- what the player does with it

int PetDetailUI::TagOf(const std::string& owned) const {
    return (*Player().pets.Find(owned))->tag;
}

Question PetDetailUI::AskForTag(const std::string& owned, int tag) const {
    return {CommonServices::ServerManager().SPetTag, owned, tag};
}

Reply PetDetailUI::TagArrives() const {
    return CommonServices::ClientManager().CPetTag;
}

void PetDetailUI::ShowAbilityPage() {
    if (const Pet* pet = ShownPet()) petAbilityInfo->Show(*pet);
}

void PetDetailUI::CheckResetAbility() {
    constexpr int amount = 1;
    const std::string name = Text(ItemData(resetAbilityItemId).Name());
    // The dialog may be answered after this screen is gone or has moved to another pet. So the
    // guid is copied, and the screen is held by a Ref that is tested before use.
    const auto reset = [screen = Ref<PetDetailUI>(this), guid = guid] {
        auto& levels = CommonServices::ClientManager().CObjPropByte.subHandlers[CObjPropByteType::PetAbilityLv];
        // Level packets for other pets arrive through the same handler; the guid tells which one
        // answers this request.
        const auto isHis = [](const std::string& pet, const DataPacket::CObjPropByte& packet) {
            return packet.guid == pet;
        };
        if (!screen) return;
        screen->resetting
            .Pay("first ability of " + guid, {CommonServices::ServerManager().SPetAbilityReset, guid},
                 {levels, isHis, guid})
            .Forget();
    };
    ShowConfirm(ConfirmSpendArgs{.title = Text("PU000015"),
                                 .itemId = resetAbilityItemId,
                                 .amountOwned = Player().GetMaterialAmount(resetAbilityItemId),
                                 .amountSpent = amount,
                                 .content = Text("pet_effect_10005", name, amount),
                                 .confirm = reset});
}

void PetDetailUI::ShowFeedPage() {
    if (const Pet* pet = ShownPet()) petFeedInfo->Show(*pet);
}

void PetDetailUI::ShowIntimacyPage() {
    petIntimacyInfo->Object().SetActive(true);
}

void PetDetailUI::ShowEditName() {
    if (const Pet* pet = ShownPet()) petEditNameInfo->Show(*pet);
}

void PetDetailUI::GoToSync() {
    // Runs on either way to the goal: the router gets it as a callback, and the fallback below
    // calls it itself.
    const auto keepUnlockAnimations = [] { Player().unlockData->isShowUnlockAni = false; };
    auto* router = SystemUiManager::Instance();
    // True means the router has taken the player on his way. Otherwise the scene's Sync tag
    // supplies the npc to walk to.
    if (!router || router->TryStartPlayerNavigation("NC00001", keepUnlockAnimations)) return;
    const auto* place = SceneChangeTagManager::GetSceneTag("Sync");
    if (!place) return Log::Error("[PetDetailUI] 場景沒有 Sync 標記");
    keepUnlockAnimations();
    const SystemUiManager::Arguments goal{{"npc_name", place->npcID}};
    router->SetUiEvent("move_to_npc", &goal);
}

void PetDetailUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::PetDetail);
}

// ---- release

void PetDetailUI::CheckRelease() {
    const auto* found = Player().pets.Find(guid);
    if (!found || !CheckReleaseUnlocked()) return;
    const auto& pet = **found;
    const std::string title = Text("410012");
    // Tested before the tag, so a marked pet that is mating gets the message about mating. Both
    // refusals end here, without a confirm action.
    if (pet.isMating) return ShowConfirm(ConfirmMessageArgs{.title = title, .content = Text("pet_bye04")});
    if (pet.tag != 0) return ShowConfirm(ConfirmMessageArgs{.title = title, .content = Text("pet_msg_04")});
    // Either condition is enough for the alert: rarity 4 at ability level 1 raises it, rarity 3 at
    // level 1 does not.
    const bool isPrecious = pet.data.Rarity() > 3 || pet.abilityLevel > 1;
    const auto reward = RemoveActivityRewardPreview::BuildPets({*found});
    ShowConfirm({.title = title,
                 .isAlert = isPrecious,
                 .content = Text(isPrecious ? "pet_bye02" : "pet_bye01"),
                 .items = reward.Items,
                 .activityBonusItemIds = reward.BonusItemIds,
                 .confirm = [screen = Ref<PetDetailUI>(this), guid = guid] {
                     // Not sent at once but handed to LeaveForReward as a function. It holds its
                     // own copy of the guid, so it names the pet the player was asked about.
                     const auto release = [guid] { CommonServices::ServerManager().SPetDestroy.SendData(guid); };
                     if (screen) screen->LeaveForReward("release", release).Forget();
                 }});
}

}  // namespace client
