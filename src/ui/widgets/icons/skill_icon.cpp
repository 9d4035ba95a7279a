/*
 * Shows a skill, a commander's skill, the swap command or nothing. Creature skills go through
 * ShowSkill, the rest through ShowOnlyPicture, and both take away the selection and the superior
 * mark, so these are set after the content. Many parts are optional in the scene, hence the checks
 * before they are used.
 */
#include "ui/widgets/icons/skill_icon.h"

#include "core/color_tool.h"
#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "ui/widgets/icons/icon_addresses.h"
#include "ui/widgets/localized_components.h"

namespace client {

REGISTER(SkillIcon)

namespace {

void Show(const Ref<Label>& label, bool isShown, const std::string& text = {}) {
    if (!label) return;
    label->Object().SetActive(isShown);
    if (isShown) label->SetText(text);
}

}  // namespace

std::string SkillIcon::RarityKey(int rarity) {
    constexpr int best = 4;  // S
    // Rarity 5 has a frame in IconAddresses but gets none here; below 1, RarityFrame itself
    // returns an empty address.
    return rarity > best ? std::string() : IconAddresses::RarityFrame(rarity);
}

void SkillIcon::SetSkill(const std::string& newId, bool showName, bool setNameMaterial) {
    ShowSkill(SkillData(newId), showName, setNameMaterial);
}

void SkillIcon::ShowSkill(const SkillData& skill, bool showName, bool setNameMaterial) {
    // Nothing of the skill is stored in this case: SetEmpty clears id, while skillData keeps its
    // last value.
    if (skill.Id().empty()) return SetEmpty();  // unknown
    id = skill.Id();
    skillData = skill;
    if (select) select->SetActive(false);
    MarkAsSuperior(false);
    Image::ShowAll({{icon, skill.IconKey()}, {rarityImage, RarityKey(skill.Rarity())}}).Forget();
    Show(usageCountText, true, std::to_string(skill.Count()));
    Show(nameText, showName, Text(skill.Name()));
    // Without the flag the name keeps the outline it has.
    if (setNameMaterial) SetNameTextMaterial(skill.Element());
}

// The strings are taken by value, since a coroutine can outlive the arguments of its caller. id
// tells what is shown; skillData is not written here.
Task<> SkillIcon::ShowOnlyPicture(std::string newId, std::string address) {
    id = std::move(newId);
    if (select) select->SetActive(false);
    MarkAsSuperior(false);
    if (rarityImage) rarityImage->Show({});
    Show(usageCountText, false);
    Show(nameText, false);
    co_await icon->ShowAsync(std::move(address));
}

Task<> SkillIcon::SetCommanderSkillAsync(const CommanderSkill& skill) {
    return ShowOnlyPicture(skill.data.Id(), skill.data.IconKey());
}

void SkillIcon::SetSwap() {
    ShowOnlyPicture("swap", SkillData::SwapIconKey).Forget();
}

void SkillIcon::SetEmpty() {
    ShowOnlyPicture({}, {}).Forget();
}

void SkillIcon::Select(bool value) {
    if (select) select->SetActive(value);
    if (toggle) toggle->SetOn(value);
}

void SkillIcon::SetGrayscale(bool grayscale) {
    const auto material = grayscale ? ColorTool::ColorManager().GrayScaleMaterial : nullptr;
    for (const auto& image : {icon, rarityImage})
        if (image) image->SetMaterial(material);
}

void SkillIcon::MarkAsSuperior(bool isSuperior) {
    if (superiorSkillIcon) superiorSkillIcon->SetActive(isSuperior);
}

void SkillIcon::SetNameTextMaterial(int element) {
    if (!nameText) return Log::Warning("[SkillIcon] nameText 未綁定，無法設定材質");
    const auto name = "NotoSansCJKtc-Bold SDF_t_0" + std::to_string(element + 1);
    // Elements 1 to 4 map to the endings 02 to 05, so element 2 looks for the one ending in _t_03.
    // For others, or a material not found, the old outline stays.
    const auto outline = element < 1 || element > 4 ? std::nullopt : FontMaterials::GetTmpMaterial(name);
    if (!outline) return Log::Warning("[SkillIcon] 找不到對應 TMP 材質, Tag={}", element);
    nameText->SetOutline(*outline);
}

void SkillIcon::SetSkillPoolTag(double chance) {
    // No other method here touches chanceText, so the chance stays in sight when the skill
    // changes.
    Show(chanceText, true, ToText(chance, "F2"));
}

}  // namespace client
