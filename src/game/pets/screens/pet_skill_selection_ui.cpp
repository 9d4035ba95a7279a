/*
 * Opens from an item id, shows the pet that the item brings and lets the player mark skills for
 * it. OnShow reads the pet and the required number of skills from the item's attributes and fills
 * a row for each skill on offer. Clicks on a row flip its mark and lead to SetCount, which enables
 * the confirm button when the number is exactly right. Confirm uses the item with the marked
 * skills, and the answer closes the page.
 */
#include "game/pets/screens/pet_skill_selection_ui.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/beast_info.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"

namespace client {

REGISTER(PetSkillSelectionUI)

namespace {

constexpr Color tooFew(0, 1, 0), enough(254 / 255.0f, 246 / 255.0f, 223 / 255.0f), tooMany(1, 0, 0);

}  // namespace

void PetSkillSelectionUI::InitOnceEvents() {
    use.answered = [this] { Close(); };
    // Runs SetCount again when the request changes, as the button must stay off while one is
    // pending.
    use.changed = [this] { SetCount(); };
    Extensions::On(
        *confirmButton, [this] { Confirm(); }, ButtonClickSoundType::Confirm);
}

void PetSkillSelectionUI::OnShow(const Arg& itemId) {
    const auto* id = itemId.As<std::string>();
    itemData = id ? ItemData(*id) : ItemData();
    if (!itemData) {
        Log::Error("PetSkillSelectionUI.OnShow 參數不是 itemId 字串，無法開啟介面。");
        return Close();
    }
    const auto attributes = itemData.Attributes();
    const Pet pet(attributes[0], PetData::defaultAbilityLevel);
    // Must be set before GetDisplaySkills, which reads it to decide which skills to offer. Text
    // that is not a number counts as 0.
    maxCount = ToNumber<int>(attributes[1]).value_or(0);
    const auto skills = GetDisplaySkills(pet.data);
    if (skills.empty()) {
        Log::Error("PetSkillSelectionUI 找不到可選技能：petId={} itemId={}", attributes[0], *id);
        return Close();
    }
    beastInfo->SetUp(pet, false);
    petGroupLevelStar->SetSpiritLevel(pet);
    maxCountText->SetText(ToText(maxCount));
    skillInfos.Fill(skills, [this](SkillInfo& row, const std::string& skill) {
        row.ShowPetDetail(skill, true);
        row.Select(false);
        row.SetLevelUpIconActive(false);
        Extensions::On(row.Object().GetOrAdd<ButtonPlus>(), [this, &row] {
            row.Select(!row.isSelect);
            SetCount();
        });
    });
    SetCount();
}

/// Who may choose several can also take what the kind is born with.
std::vector<std::string> PetSkillSelectionUI::GetDisplaySkills(const PetData& kind) const {
    if (maxCount <= 1) return kind.GetOptionalSkills();
    std::vector<std::string> skills;
    // Born skills come first, and an id found in both lists is taken once: a, b and then b, c give
    // a, b, c.
    for (const auto& from : {kind.DefaultSkills(), kind.GetOptionalSkills()})
        for (const auto& id : from)
            if (IsValid(id) && std::ranges::count(skills, id) == 0) skills.push_back(id);
    return skills;
}

std::vector<std::string> PetSkillSelectionUI::MarkedSkills() const {
    // The result follows the order of the rows, not that of the clicks.
    std::vector<std::string> marked;
    for (size_t i = 0; i < skillInfos.Size(); ++i)
        if (skillInfos[i].isSelect) marked.push_back(skillInfos[i].id);
    return marked;
}

void PetSkillSelectionUI::SetCount() {
    const int count = int(MarkedSkills().size());
    countText->SetText(ToText(count));
    // With maxCount at 2, one mark is too few, two are enough and three too many. Marking too many
    // is allowed, but blocks confirming.
    countText->SetColor(count < maxCount ? tooFew : count == maxCount ? enough : tooMany);
    confirmButton->SetInteractable(count == maxCount && !use.IsPending());
}

void PetSkillSelectionUI::Confirm() {
    const auto skills = MarkedSkills();
    use.Use(itemData.Id(), 1, boost::json::array(skills.begin(), skills.end()));
}

}  // namespace client
