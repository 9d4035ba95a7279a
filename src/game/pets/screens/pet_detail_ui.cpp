#include "game/pets/screens/pet_detail_ui.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/base/scope_exit.h"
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
#include "game/pets/screens/release_gate.h"
#include "game/pets/widgets/attribute_texts.h"
#include "game/pets/widgets/skill_list.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/events/remove_activity_reward_preview.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/ui_manager.h"
#include "ui/notices/notice_item.h"
#include "ui/router/system_ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/item_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "world/maps/scene_change_tag_manager.h"

namespace client {

REGISTER(PetDetailUI)

namespace {

constexpr float fadeSeconds = 0.1f;
constexpr const char* resetAbilityItemId = "IT50002";

}  // namespace

void PetDetailUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropByte.subHandlers[CObjPropByteType::PetAbilityLv]);
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropShort.subHandlers[CObjPropShortType::PetIntimacyLv]);
    subscriptions.Listen<&PetDetailUI::Refresh>(packets.CObjPropLong.subHandlers[CObjPropLongType::PetIntimacyExp]);
}

void PetDetailUI::OnShow(const Arg& shown) {
    const auto* pet = shown.As<Pet>();
    const auto* owned = pet ? Player().pets.Find(pet->guid) : nullptr;
    if (!owned) {
        Log::Error("[PetDetailUI] 沒有可顯示的幻獸");
        return Close();
    }
    pets = Player().filterPets;
    loadReadyGate.Reset("PetDetailUI");
    loadReadyGate.Track(TurnTo(*owned, true), "PetDetailUI 初始內容");
    loadReadyGate.CompleteWhenIdle();
}

const Pet* PetDetailUI::ShownPet() const {
    const auto* pet = Player().pets.Find(guid);
    return pet ? pet->get() : nullptr;
}

// ---- leafing

/// Through those that the player still has, and round at both ends.
void PetDetailUI::Leaf(int step) {
    std::erase_if(pets, [](const auto& pet) { return !Player().pets.Contains(pet->guid); });
    if (pets.empty()) return;
    const int count = int(pets.size());
    const auto shown = std::ranges::find(pets, guid, &Pet::guid);
    const int index = shown == pets.end() ? 0 : int(shown - pets.begin());
    TurnTo(*Player().pets.Find(pets[size_t((index + step + count) % count)]->guid), false).Forget();
}

/// The old pet fades out while the new one loads. Nothing can be touched meanwhile.
Task<> PetDetailUI::TurnTo(std::shared_ptr<Pet> next, bool isFirst) {
    const auto run = turns.Begin();
    CanvasGroupFadeTransition::Groups groups = rightGroups;
    groups.push_back(CanvasGroupFadeTransition::GetOrAddCanvasGroup(&petCommonInfo->Object()));
    touchBlocker->SetActive(true);
    const ScopeExit end([this, run, groups] {
        if (!run) return;
        CanvasGroupFadeTransition::SetAlpha(groups, 1);
        touchBlocker->SetActive(false);
    });
    if (isFirst) CanvasGroupFadeTransition::SetAlpha(groups, 0);
    co_await PreparedContentFadeTransition<PetPortrait::Prepared>::Run(
        {.current = isFirst ? CanvasGroupFadeTransition::Groups() : groups,
         .target = groups,
         .prepare = [this, next] { return petCommonInfo->Prepare(next); },
         .apply = [this](PetPortrait::Prepared prepared) { return Apply(std::move(prepared)); },
         .isActive = [run] { return bool(run); },
         .fadeOutSeconds = fadeSeconds,
         .fadeInSeconds = fadeSeconds});
}

Task<bool> PetDetailUI::Apply(PetPortrait::Prepared next) {
    guid = next.pet->guid;
    petCommonInfo->Apply(next);
    Refresh();
    noticeItem->DeregisterNotice();
    noticeItem->RegisterNotice({{NoticeId::NoticePetMedicine, next.pet}});
    co_await ShowPetSkills(*next.pet);
    co_return true;
}

Task<> PetDetailUI::ShowPetSkills(const Pet& pet) {
    const auto skills = SkillsOf(pet);
    std::vector<Task<>> pictures;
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
    if (!isOn) return;
    CanvasGroupFadeTransition::TurnToAsync(rightGroups, group, fadeSeconds, [run = groupSwitches.Begin()] {
        return bool(run);
    }).Forget();
}

void PetDetailUI::Refresh() {
    const Pet* pet = ShownPet();
    if (!pet) return;
    const auto values = pet->fightQuality.ToAttr21();
    ShowAttributes(rateTexts, std::span(values).subspan(6), AttributeForm::Rate);
    ShowAbility(*pet);
    ShowIntimacy(*pet);
}

void PetDetailUI::ShowAbility(const Pet& pet) {
    abilityNameText->SetText(Text(pet.data.AbilityName()));
    abilityLevelText->SetText(ToText(pet.abilityLevel));
    abilityDescriptionText->SetText(Text(pet.data.AbilityDescription()));
    resetAbilityButton->SetInteractable(pet.abilityLevel > PetData::minAbilityLevel);
    upgradeAbilityButton->SetInteractable(pet.abilityLevel < PetData::maxAbilityLevel);
}

void PetDetailUI::ShowIntimacy(const Pet& pet) {
    intimacyLevelText->SetText(ToText(pet.intimacyLv));
    const auto* level = Find<pet_intimacy>(pet.intimacyLv);
    if (!level) return Log::Error("[PetDetailUI] pet_intimacy 找不到親密度等級：{}", pet.intimacyLv);
    const bool isHighest = level->req_exp < 1;
    ShowAttributes(intimacyBonusTexts, AttributeValueProvider::GetIntimacyBonuses(*level), AttributeForm::Gain);
    feedButton->Object().SetActive(!isHighest);
    intimacyExpScrollbar->Object().SetActive(!isHighest);
    maxIntimacyLevelTip->SetActive(isHighest);
    editNameButton->Object().SetActive(level->named == 1);
    intimacyExpText->SetText(isHighest ? "0" : ToText(pet.intimacyExp));
    intimacyLvUpExpText->SetText(isHighest ? "0" : ToText(level->req_exp));
    if (!isHighest) intimacyExpScrollbar->SetSize(float(pet.intimacyExp) / float(level->req_exp));
    petIntimacyInfo->SetUp(pet);
}

// ---- what the player does with it

void PetDetailUI::ShowTagPage() {
    const Pet* pet = ShownPet();
    if (!pet) return;
    tagPage->SetActive(true);
    Extensions::SetOnly(tagToggles, pet->tag);
}

/// Of the toggles only the one that goes on counts.
void PetDetailUI::SetTag(bool isOn) {
    const Pet* pet = ShownPet();
    if (!isOn || !pet) return;
    const auto chosen = std::ranges::find_if(tagToggles, [](const auto& toggle) { return toggle->IsOn(); });
    const int tag = chosen == tagToggles.end() ? 0 : int(chosen - tagToggles.begin());
    if (tag == pet->tag) return;
    CommonServices::ServerManager().SPetTag.SendData(guid, tag);
    tagPage->SetActive(false);
}

void PetDetailUI::ShowAbilityPage() {
    if (const Pet* pet = ShownPet()) petAbilityInfo->Show(*pet);
}

void PetDetailUI::CheckResetAbility() {
    constexpr int amount = 1;
    const std::string name = Text(ItemData(resetAbilityItemId).Name());
    ShowConfirm(ConfirmSpendArgs{
        .title = Text("PU000015"),
        .itemId = resetAbilityItemId,
        .amountOwned = Player().GetMaterialAmount(resetAbilityItemId),
        .amountSpent = amount,
        .content = Text("pet_effect_10005", name, amount),
        .confirm = [guid = guid] { CommonServices::ServerManager().SPetAbilityReset.SendData(guid); }});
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
    const auto keepUnlockAnimations = [] { Player().unlockData->isShowUnlockAni = false; };
    auto* router = SystemUiManager::Instance();
    if (!router || router->TryStartPlayerNavigation("NC00001", keepUnlockAnimations)) return;
    const auto* place = SceneChangeTagManager::GetSceneTag("Sync");
    if (!place) return Log::Error("[PetDetailUI] 場景沒有 Sync 標記");
    keepUnlockAnimations();
    const SystemUiManager::Arguments goal{{"npc_name", place->npcID}};
    router->SetUiEvent("move_to_npc", &goal);
}

void PetDetailUI::OpenWebUrl() {
    EWebViewerUI::Emit(Config::WebUrl::GetEndpoint(WebUrlType::PetDetail, 0));
}

/// A page that lies over the others goes first.
bool PetDetailUI::TryConsumeUIManagerBack() {
    for (auto* page : {tagPage.Get(), &petAbilityInfo->Object(), &petIntimacyInfo->Object(), &petFeedInfo->Object(),
                       &petEditNameInfo->Object()}) {
        if (!page->IsActive()) continue;
        page->SetActive(false);
        return true;
    }
    return UIBase::TryConsumeUIManagerBack();
}

// ---- release

void PetDetailUI::CheckRelease() {
    const auto* found = Player().pets.Find(guid);
    if (!found || !CheckReleaseUnlocked()) return;
    const auto& pet = **found;
    const std::string title = Text("410012");
    if (pet.isMating) return ShowConfirm(ConfirmMessageArgs{.title = title, .content = Text("pet_bye04")});
    if (pet.tag != 0) return ShowConfirm(ConfirmMessageArgs{.title = title, .content = Text("pet_msg_04")});
    const bool isPrecious = pet.data.Rarity() > 3 || pet.abilityLevel > 1;
    const auto reward = RemoveActivityRewardPreview::BuildPets({*found});
    ShowConfirm({.title = title,
                 .isAlert = isPrecious,
                 .content = Text(isPrecious ? "pet_bye02" : "pet_bye01"),
                 .items = reward.Items,
                 .activityBonusItemIds = reward.BonusItemIds,
                 .confirm = [screen = Ref<PetDetailUI>(this), guid = guid] {
                     if (screen) screen->Release(guid).Forget();
                 }});
}

/// Leaves for the screen below, under a curtain that lifts on what the player gets. This goes on after the screen is
/// gone.
Task<> PetDetailUI::Release(std::string released) {
    if (!TryBeginUITransition("release", "pet:" + released)) co_return;
    const ScopeExit end([this] { EndUITransition(); });
    const auto reward = WaitRewardUIShow();
    co_await UI().BackWithUITransition(
        this, [released] { CommonServices::ServerManager().SPetDestroy.SendData(released); },
        [reward] { return reward; });
}

}  // namespace client
