/*
 * Fills the three text pages that tell of a nightmare activity, and the skills and pets that
 * belong to the last of them. Show keeps the activity's coefficient, builds the rows of the secret
 * and opens the first page; from then on the toggles call Open, which only changes texts and
 * visibility. Bind has to be called once before, or the toggles do nothing.
 */
#include "story/events/screens/nightmare_story.h"

#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/tables/rows/pet_option_event.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "story/events/event_definitions.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

REGISTER(NightmareStory)

namespace {

/// Where the activity's coefficient names what is told.
enum Place : size_t { Story = 1, Content, Secret, HasSkills = 10, SecretEvent = 11 };

// The order must match that of the toggles in Bind, because the position there is the index here.
// The third toggle, index 2, takes its text from coefficient[3].
constexpr struct {
    const char* title;
    Place text;
} pages[] = {{"NM00010", Story}, {"NM00011", Content}, {"NM00012", Secret}};

}  // namespace

void NightmareStory::Bind() {
    const Ref<Toggle> toggles[] = {storyToggle, contentToggle, secretToggle};
    for (size_t page = 0; page < std::size(toggles); ++page)
        Extensions::On(*toggles[page], [this, page](bool isOn) {
            if (isOn) Open(page);
        });
}

Task<> NightmareStory::Show(const NightmareStageActivityDefinition& definition) {
    // Stored first, since ShowSecret and Open read it. Entries up to index 11 are read without a
    // bounds test, so the definition must bring at least twelve.
    coefficient = definition.Coefficient;
    skillTitleText->SetText(Text("NM00006"));
    beastTitleText->SetText(Text("NM00007"));
    auto pictures = ShowSecret(coefficient[SecretEvent]);
    Extensions::SetOnly({storyToggle, contentToggle, secretToggle}, 0);
    Open(0);
    return All(std::move(pictures));
}

void NightmareStory::Open(size_t page) {
    // A toggle may report before the first Show, when there is nothing to index yet.
    if (coefficient.empty()) return;
    const auto& [title, text] = pages[page];
    descriptionTitleText->SetText(Text(title));
    activityDescriptionText->SetText(Text(coefficient[text]));
    const bool isSecret = text == Secret;
    // A secret without skills or without pets hides that group with its title, rather than leaving
    // a title over nothing.
    skillGroup->SetActive(isSecret && skills.Size() > 0);
    beastGroup->SetActive(isSecret && beasts.Size() > 0);
}

/// First the skills, then the kinds of pets that can learn them.
std::vector<Task<>> NightmareStory::ShowSecret(const std::string& eventId) {
    const auto* secret = IsValid(eventId) ? Find<pet_option_event>(eventId) : nullptr;
    const bool hasSkills = IsValid(coefficient[HasSkills]);
    if (!secret && (hasSkills || IsValid(eventId)))
        Log::Error("[NightMareActivityUI] activity_coefficient 設定錯誤，找不到 pet_option_event：{}", eventId);
    const auto all = secret ? Split(secret->type_value, ',') : std::vector<std::string>();
    // The list is cut at the first id that doesn't begin with SK. Of "SK1,SK2,P7" the first two
    // are skills and P7 is a pet; a skill after P7 would be treated as a pet. Without pets the cut
    // is at the end.
    const auto firstPet = std::ranges::find_if(all, [](const auto& id) { return !id.starts_with("SK"); });
    std::vector<std::string> petIds;
    // A pet whose data fails its check is logged and left out, and the others still get their
    // rows.
    std::copy_if(firstPet, all.end(), std::back_inserter(petIds), [](const auto& id) {
        if (PetData(id, PetData::maxAbilityLevel).Check()) return true;
        Log::Error("[NightMareActivityUI] 找不到可學習幻獸：petId={}", id);
        return false;
    });

    std::vector<Task<>> pictures;
    // Unless the coefficient says that there are skills, their rows stay empty even if the list
    // begins with some. The pets are the same in both cases.
    const auto end = hasSkills ? firstPet : all.begin();
    skills.Fill(std::vector(all.begin(), end), [&](SkillInfo& info, const std::string& id) {
        pictures.push_back(info.ShowPetDetailTask(SkillData(id), true));
    });
    beasts.Fill(petIds, [&](BeastIcon& icon, const std::string& id) {
        const PetData kind(id, PetData::maxAbilityLevel);
        pictures.push_back(icon.SetBeastAsync(kind.BeastId()));
        icon.valueText->SetText(Text(kind.Name()));
        icon.valueText->Object().SetActive(true);
    });
    return pictures;
}

}  // namespace client
