#include "collection/screens/pet_detail_info.h"

#include "core/string_tool.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/fight_quality_info.h"
#include "game/pets/widgets/skill_list.h"
#include "ui/notices/notice_item.h"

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

    const bool hasSources = !hidesSources && IsValid(pet.data.SourceStr());
    source->SetActive(hasSources);
    sources.Fill(hasSources ? Split(pet.data.SourceStr(), ',') : std::vector<std::string>(),
                 [](BtnGoto& button, const std::string& way) { button.SetData(way); });

    petNoteNoticeItem->DeregisterNotice();
    petNoteNoticeItem->RegisterNotice({{NoticeId::NoticePetNotes, petId}});
    for (const auto& title : sections) title->SetOnSilently(false);
    Object().SetActive(true);
}

void PetDetailInfo::OpenBookNotePopup() {
    if (notesWanted) notesWanted(petId);
}

}  // namespace client
