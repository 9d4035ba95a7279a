#pragma once

#include <functional>

#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "game/pets/widgets/pet_portrait.h"
#include "router/btn_goto.h"
#include "ui/widgets/icons/skill_info.h"

namespace engine {
class Toggle;
}

namespace client {

class FightQualityInfo;
class NoticeItem;

/// What the collection book knows of a kind of pet, in sections that fold. Whoever swaps it behind a fade loads the
/// next one ahead:
///
///     const auto next = co_await info->Prepare(pet);     // while the old one fades out
///     info->Show(next);
class PetDetailInfo : public Component {
    DESCRIBE(PetDetailInfo, Component,
             FIELDS(portrait, petNoteNoticeItem, abilityNameText, abilityDescriptionText, fightQualityInfo,
                    ROW(skillInfo), source, ROW(gotoButton), sections),
             OPERATIONS(OpenBookNotePopup))

 public:
    /// The player wants to see what research on that kind brings.
    std::function<void(const std::string& petId)> notesWanted;

    Task<PetPortrait::Prepared> Prepare(std::shared_ptr<const Pet> pet) { return portrait->Prepare(std::move(pet)); }
    void Show(const PetPortrait::Prepared& next, bool hidesSources = false);
    /// Without a fade. A pet of the player's own opens in the screen where he can do all with it.
    Task<> Show(std::shared_ptr<Pet> pet);
    void Hide();

 private:
    Task<> ShowKind(std::shared_ptr<const Pet> pet);
    void OpenBookNotePopup();

    Ref<PetPortrait> portrait;
    Ref<NoticeItem> petNoteNoticeItem;
    Ref<Label> abilityNameText, abilityDescriptionText;
    Ref<FightQualityInfo> fightQualityInfo;
    Ref<SkillInfo> skillInfo;
    TemplateRows<SkillInfo> skills{skillInfo};
    Ref<SceneObject> source;
    Ref<BtnGoto> gotoButton;
    TemplateRows<BtnGoto> sources{gotoButton};
    std::vector<Ref<Toggle>> sections;  // their titles

    std::string petId;
    Generation displays{this};
};

}  // namespace client
