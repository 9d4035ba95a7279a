/*
 * Fills the book's description of one kind of pet from a portrait prepared ahead. Callers either
 * prepare and show it themselves, or pass a pet and let ShowKind do both. Hide ends a load that is
 * still under way.
 */
#include "collection/screens/pet_detail_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/fight_quality_info.h"
#include "game/pets/widgets/skill_list.h"
#include "notices/notice_item.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(PetDetailInfo)

void PetDetailInfo::Show(const PetPortrait::Prepared& next, bool hidesSources) {
    Pet pet = *next.pet;
    petId = pet.data.Id();
    portrait->Apply(next);
    abilityNameText->SetText(Text(pet.data.AbilityName()));
    abilityDescriptionText->SetText(Text(pet.data.AbilityDescription()));
    fightQualityInfo->SetUp(pet.fightQuality);
    ShowSkills(skills, PossibleSkillsOf(pet));

    ShowSources(source, sources, hidesSources ? "" : pet.data.SourceStr());

    // The component is reused, so the notice of the former pet has to go before this one's is
    // registered.
    petNoteNoticeItem->DeregisterNotice();
    petNoteNoticeItem->RegisterNotice({{NoticeId::NoticePetNotes, petId}});
    for (const auto& title : sections) title->SetOnSilently(false);
    Object().SetActive(true);
}

Task<> PetDetailInfo::Show(std::shared_ptr<Pet> pet) {
    // A valid guid marks a pet that opens in its own screen, and this one stays as it was.
    if (IsValid(pet->guid)) return WithoutResult(UI().Show(UIType::PetDetailUI, pet));
    return ShowKind(std::move(pet));
}

Task<> PetDetailInfo::ShowKind(std::shared_ptr<const Pet> pet) {
    const auto run = displays.Begin();
    const auto next = co_await Prepare(pet);
    // False if Hide or a newer ShowKind came during the load; the result is then dropped instead
    // of bringing the old pet back.
    if (run) Show(next);
}

void PetDetailInfo::Hide() {
    displays.End();
    Object().SetActive(false);
}

void PetDetailInfo::OpenBookNotePopup() {
    if (notesWanted) notesWanted(petId);
}

}  // namespace client
