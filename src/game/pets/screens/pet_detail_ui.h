/*
 * Declares the page for a single pet, built on DetailPage. The overrides answer for pets in
 * particular: which guid is owned, how the next one is prepared, which tag it bears, and which
 * packets ask for and confirm a tag. DESCRIBE names the fields and the operations, among them the
 * private handlers for buttons and page toggles. The drawing methods take the pet as an argument
 * or find it through ShownPet, so no pet is stored here.
 */
#pragma once

#include "core/subscriptions.h"
#include "game/pets/screens/detail_page.h"
#include "game/pets/widgets/pet_common_info.h"

namespace engine {
class CanvasGroup;
class ScrollBar;
}  // namespace engine

namespace client {

class ButtonPlus;
class NoticeItem;
class PetAbilityInfo;
class PetEditNameInfo;
class PetFeedInfo;
class PetIntimacyInfo;
class SkillInfo;

/// One of the player's pets in full. He marks, names, feeds, teaches and releases it here.
class PetDetailUI : public DetailPage {
    // The counts have to agree with the code: the three rightGroups match PetDetailRightGroup, and
    // the 15 rateTexts take the attribute values from index 6 on, up to index 20.
    DESCRIBE(PetDetailUI, DetailPage,
             FIELDS(petCommonInfo, abilityNameText, abilityLevelText, abilityDescriptionText, noticeItem,
                    upgradeAbilityButton, resetAbilityButton, petAbilityInfo, intimacyLevelText, intimacyExpText,
                    intimacyLvUpExpText, intimacyExpScrollbar, maxIntimacyLevelTip, COUNT(intimacyBonusTexts, 6),
                    petIntimacyInfo, petFeedInfo, feedButton, editNameButton, petEditNameInfo, COUNT(rateTexts, 15),
                    skillDetailInfos, COUNT(rightGroups, 3)),
             OPERATIONS(SwitchToPetSkillGroup, SwitchToStateDetailGroup, SwitchToFeedGroup, ShowAbilityPage,
                        CheckResetAbility, GoToSync, CheckRelease, ShowFeedPage, ShowIntimacyPage, ShowEditName,
                        OpenWebUrl))

 private:
    // The values serve as places in rightGroups: Skill is 0, StateDetail 1, Feed 2. A new order
    // here needs the same order there.
    enum PetDetailRightGroup { Skill, StateDetail, Feed };

    void InitOnceEvents() override;
    void OnShow(const Arg& shown) override;
    bool IsOwned(const std::string& other) const override;
    // The pet is drawn when the returned action is run, not when this task ends.
    Task<AsyncAction> Prepare(std::string next) override;
    int TagOf(const std::string& owned) const override;
    Question AskForTag(const std::string& owned, int tag) const override;
    Reply TagArrives() const override;
    Task<> Apply(const PetPortrait::Prepared& next);
    Task<> ShowPetSkills(const Pet& pet);

    void SwitchToPetSkillGroup(bool isOn) { SwitchTo(Skill, isOn); }
    void SwitchToStateDetailGroup(bool isOn) { SwitchTo(StateDetail, isOn); }
    void SwitchToFeedGroup(bool isOn) { SwitchTo(Feed, isOn); }
    void SwitchTo(PetDetailRightGroup group, bool isOn);

    // Does nothing when the shown pet is no longer owned, as packets may still arrive then.
    void Refresh();
    void ShowAbility(const Pet& pet);
    void ShowIntimacy(const Pet& pet);

    void ShowAbilityPage();
    void CheckResetAbility();
    void ShowFeedPage();
    void ShowIntimacyPage();
    void ShowEditName();
    void GoToSync();
    void OpenWebUrl();

    void CheckRelease();

    // Null when the player does not own the pet. Ask again after any wait instead of keeping the
    // pointer.
    const Pet* ShownPet() const;

    Ref<PetCommonInfo> petCommonInfo;
    Ref<SceneObject> maxIntimacyLevelTip;
    Ref<Label> abilityNameText, abilityLevelText, abilityDescriptionText;
    Ref<NoticeItem> noticeItem;
    Ref<ButtonPlus> upgradeAbilityButton, resetAbilityButton, feedButton, editNameButton;
    Ref<Label> intimacyLevelText, intimacyExpText, intimacyLvUpExpText;
    Ref<ScrollBar> intimacyExpScrollbar;
    std::vector<Ref<Label>> intimacyBonusTexts, rateTexts;
    Ref<PetAbilityInfo> petAbilityInfo;
    Ref<PetIntimacyInfo> petIntimacyInfo;
    Ref<PetFeedInfo> petFeedInfo;
    Ref<PetEditNameInfo> petEditNameInfo;
    std::vector<Ref<SkillInfo>> skillDetailInfos;
    std::vector<Ref<CanvasGroup>> rightGroups;  // by PetDetailRightGroup

    // Shared by the three page toggles, as each fade belongs to the same set of groups.
    Generation groupSwitches{this};
    CoveredRequest resetting{this};  ///< the ability
    Subscriptions subscriptions{this};
};

}  // namespace client
