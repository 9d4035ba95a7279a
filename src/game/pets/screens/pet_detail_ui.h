#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/pets/widgets/pet_common_info.h"
#include "ui/framework/load_ready_gate.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
class ScrollBar;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;
class NoticeItem;
class PetAbilityInfo;
class PetEditNameInfo;
class PetFeedInfo;
class PetIntimacyInfo;
class SkillInfo;

/// One of the player's pets in full. He leafs through the list that the bag showed, and marks, names, feeds, teaches
/// and releases the pet here.
class PetDetailUI : public UIBase, public IUITransitionLoadReady {
    DESCRIBE(PetDetailUI, UIBase,
             FIELDS(petCommonInfo, tagPage, COUNT(tagToggles, 11), abilityNameText, abilityLevelText,
                    abilityDescriptionText, noticeItem, upgradeAbilityButton, resetAbilityButton, petAbilityInfo,
                    intimacyLevelText, intimacyExpText, intimacyLvUpExpText, intimacyExpScrollbar, maxIntimacyLevelTip,
                    COUNT(intimacyBonusTexts, 6), petIntimacyInfo, petFeedInfo, feedButton, editNameButton,
                    petEditNameInfo, COUNT(rateTexts, 15), skillDetailInfos, COUNT(rightGroups, 3), touchBlocker),
             OPERATIONS(Previous, Next, SwitchToPetSkillGroup, SwitchToStateDetailGroup, SwitchToFeedGroup, ShowTagPage,
                        SetTag, ShowAbilityPage, CheckResetAbility, GoToSync, CheckRelease, ShowFeedPage,
                        ShowIntimacyPage, ShowEditName, OpenWebUrl))

 public:
    Task<> WaitUITransitionReady(CancelToken token) override { return loadReadyGate.WaitAsync(std::move(token)); }
    std::string GetUITransitionReadyDebugText() const override { return loadReadyGate.GetDebugText(); }
    bool TryConsumeUIManagerBack() override;

 private:
    enum PetDetailRightGroup { Skill, StateDetail, Feed };

    void InitOnceEvents() override;
    void OnShow(const Arg& shown) override;
    bool UseDefaultBackTransition() const override { return true; }

    void Previous() { Leaf(-1); }
    void Next() { Leaf(1); }
    void Leaf(int step);
    Task<> TurnTo(std::shared_ptr<Pet> next, bool isFirst);
    Task<bool> Apply(PetPortrait::Prepared next);
    Task<> ShowPetSkills(const Pet& pet);

    void SwitchToPetSkillGroup(bool isOn) { SwitchTo(Skill, isOn); }
    void SwitchToStateDetailGroup(bool isOn) { SwitchTo(StateDetail, isOn); }
    void SwitchToFeedGroup(bool isOn) { SwitchTo(Feed, isOn); }
    void SwitchTo(PetDetailRightGroup group, bool isOn);

    void Refresh();
    void ShowAbility(const Pet& pet);
    void ShowIntimacy(const Pet& pet);

    void ShowTagPage();
    void SetTag(bool isOn);
    void ShowAbilityPage();
    void CheckResetAbility();
    void ShowFeedPage();
    void ShowIntimacyPage();
    void ShowEditName();
    void GoToSync();
    void OpenWebUrl();

    void CheckRelease();
    Task<> Release(std::string guid);

    const Pet* ShownPet() const;

    Ref<PetCommonInfo> petCommonInfo;
    Ref<SceneObject> tagPage, maxIntimacyLevelTip, touchBlocker;
    std::vector<Ref<Toggle>> tagToggles;  // by tag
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

    std::string guid;                        // of the pet that shows
    std::vector<std::shared_ptr<Pet>> pets;  // to leaf through
    Generation turns{this}, groupSwitches{this};
    UITransitionLoadReadyGate loadReadyGate;
    Subscriptions subscriptions{this};
};

}  // namespace client
