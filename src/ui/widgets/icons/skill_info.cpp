/*
 * Fills a panel with one skill's texts, tags, pictures and chance. ShowSkill and ShowPetRandomTask
 * open a run with display.Begin, write the texts, wait for the pictures and activate the panel
 * only if their run still counts. The Set overloads and Hide end such a run instead and do not
 * activate the panel. Write puts the texts and tags in for all of them, while AsDrawn remembers
 * the colours that later calls give back.
 */
#include "ui/widgets/icons/skill_info.h"

#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/skill_icon.h"

namespace client {

REGISTER(SkillInfo)

namespace {

constexpr const char* randomSkillIcon = "SkillIcon/icon_sk_o_9999.png";
constexpr double smallChance = 5;  // per cent

/// Null for a tag without a colour of its own.
const Color* ColorOfTag(const std::string& tag) {
    // Static, so that the returned pointers stay valid after the call.
    static constexpr Color buff = Color::Hex(0x4C9A48), debuff = Color::Hex(0x654C76), dispel = Color::Hex(0x4498A4);
    if (tag == "ST000007") return &buff;
    if (tag == "ST000008") return &debuff;
    if (tag == "ST000013") return &dispel;
    return nullptr;
}

}  // namespace

// Reads the look once and keeps it; later calls return the same copy, whatever colours have been
// set since.
const SkillInfo::Look& SkillInfo::AsDrawn() {
    if (drawn) return *drawn;
    drawn.emplace();
    const auto* rare = icon->Object().Find("Rare");
    if (!rare) rare = Object().Find("Icon/Rare");
    if (rare) drawn->rare = rare->Get<Image>();
    for (const auto& tag : tagTexts) {
        const auto* background = BackgroundOf(tag);
        // White fills the place of a tag without a background, so that tags[i] here belongs to
        // tagTexts[i] in Write.
        drawn->tags.push_back(background ? background->GetColor() : Color::white);
    }
    drawn->chance = probabilityTagText->GetColor();
    if (const auto* background = skillBg ? skillBg->Get<Image>() : nullptr) drawn->background = background->GetColor();
    return *drawn;
}

// The image sits on the label's parent, the same object that Write switches on and off. Null if
// the parent has no image.
Image* SkillInfo::BackgroundOf(const Ref<Label>& tag) const {
    return tag->Object().Parent()->Get<Image>();
}

// ---- what it shows

Task<> SkillInfo::ShowSkill(SkillData skill, bool hasIcon, bool isPetDetail) {
    const auto run = display.Begin();
    id = skill.Id();
    HideChances();
    // Without hasIcon both the count and the icon stay as they are.
    if (hasIcon) WriteCount(std::to_string(skill.Count()));
    Write(skill.Name(), skill.Description(), skill.Tags(), isPetDetail);
    const auto rarity = isPetDetail ? SkillIcon::RarityKey(skill.Rarity()) : std::string();
    if (isPetDetail && rarity.empty())
        Log::Warning("[SkillInfo] 技能稀有度超出範圍，skillId={}, rarity={}", id, skill.Rarity());
    // Both tasks are made before the icon is awaited, and the panel appears only after all three
    // have ended.
    const auto typeIcons = ShowTypeIcons(skill);
    const auto corner = Image::ShowAll({{AsDrawn().rare, rarity}});
    if (hasIcon) co_await icon->ShowAsync(skill.IconKey());
    co_await typeIcons;
    co_await corner;
    // While this waited, another call may have begun its own run or ended this one, as Hide does;
    // then the panel is left alone.
    if (run) Object().SetActive(true);
}

Task<> SkillInfo::ShowPetRandomTask() {
    const auto run = display.Begin();
    id.clear();
    HideChances();
    WriteCount("");
    Write("random_skill_01", "random_skill_02");
    SetTypeIconsActive(false);
    co_await Image::ShowAll({{AsDrawn().rare, ""}, {icon, randomSkillIcon}});
    if (run) Object().SetActive(true);
}

void SkillInfo::Set(const SkillData& skill) {
    display.End();
    icon->Show(skill.IconKey());
    WriteCount(std::to_string(skill.Count()));
    Write(skill.Name(), skill.Description(), skill.Tags());
}

void SkillInfo::Set(const CommanderSkill& skill, bool hasIcon) {
    // Write gets no tags here, so it switches all tag slots off.
    display.End();
    Object().SetActive(false);
    if (hasIcon) icon->Show(skill.data.IconKey());
    Write(skill.data.Name(), skill.data.Description());
}

void SkillInfo::Set(const std::string& newId) {
    display.End();
    id = newId;
    const SkillData skill(newId);
    Write(skill.Name(), skill.Description());
    ShowTypeIcons(skill).Forget();
}

void SkillInfo::Set(const std::string& name, const std::string& description) {
    display.End();
    id.clear();
    Image::ShowAll({{icon, ""}, {AsDrawn().rare, ""}}).Forget();
    WriteCount("");
    Write(name, description);
    SetTypeIconsActive(false);
}

// ---- its parts

void SkillInfo::Write(const std::string& name, const std::string& description, const std::vector<std::string>& tags,
                      bool areColored) {
    textSkillTitle->SetText(Text(name));
    textDetail->SetText(Text(description));
    // Goes by the labels, not the tags: with three labels and two tags the third slot is switched
    // off, and a fourth tag would not show.
    for (size_t i = 0; i < tagTexts.size(); ++i) {
        const bool isUsed = i < tags.size();
        tagTexts[i]->Object().Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        tagTexts[i]->SetText(Text(tags[i]));
        // Only ShowSkill asks for colours, and its HideChances has called AsDrawn by then, so the
        // drawn colours are known before a tag is tinted. A tag without a colour gets its drawn
        // one back, as the skill before may have tinted it.
        const auto* color = areColored ? ColorOfTag(tags[i]) : nullptr;
        if (auto* background = BackgroundOf(tagTexts[i])) background->SetColor(color ? *color : AsDrawn().tags[i]);
    }
}

void SkillInfo::WriteCount(const std::string& count) {
    if (textCount) textCount->SetText(count);
}

// Takes the skill by value, so the coroutine has its own copy while it is suspended.
Task<> SkillInfo::ShowTypeIcons(SkillData skill) {
    SetTypeIconsActive(true);
    co_await Image::ShowAll({{elementImage, skill.ElementKey()},
                             {methodImage, skill.MethodKey()},
                             {typeImage, skill.TypeKey()},
                             {rangeImage, skill.RangeKey()}});
}

void SkillInfo::SetTypeIconsActive(bool isActive) {
    for (const auto& image : {elementImage, methodImage, typeImage, rangeImage}) image->Object().SetActive(isActive);
}

void SkillInfo::HideChances() {
    probabilityTag->SetActive(false);
    fixedTag->SetActive(false);
    probabilityTagText->SetColor(AsDrawn().chance);
}

// Only switches a tag on. HideChances, run by ShowSkill and ShowPetRandomTask, switches both off,
// so this belongs after them.
void SkillInfo::SetSkillPoolTag(double chance) {
    if (chance <= 0) {
        fixedTag->SetActive(true);
        fixedTagText->SetText(Text("pet_skill_type01"));
        return;
    }
    probabilityTag->SetActive(true);
    probabilityTagText->SetText(Text("pet_skill_type02", ToText(chance, "F2")));
    // Read before the colour changes, since a first call of AsDrawn takes whatever colour the
    // label has then.
    const Color own = AsDrawn().chance;
    // The limit itself counts as small: 5 is red, 5.01 keeps the label's own colour.
    probabilityTagText->SetColor(chance <= smallChance ? Color(1, 0, 0) : own);
}

void SkillInfo::Select(bool isOn) {
    isSelect = isOn;
    for (const auto& mark : {selectFrame, selectIcon, selectName}) mark->SetActive(isOn);
    if (skillBg) {
        // The background is on in both states; only its colour tells them apart.
        skillBg->SetActive(true);
        if (auto* background = skillBg->Get<Image>())
            background->SetColor(isOn ? AsDrawn().background : Color::Hex(0xDFB799));
    }
    textSkillTitle->SetColor(isOn ? Color::white : Color::Hex(0xE7C9B6));
    nameBg->SetColor(isOn ? Color::Hex(0xFF783C) : Color::Hex(0x6B5642));
}

void SkillInfo::SetLevelUpIconActive(bool isActive) {
    if (levelUpIcon) levelUpIcon->SetActive(isActive);
}

void SkillInfo::Hide() {
    display.End();
    Object().SetActive(false);
}

}  // namespace client
