#pragma once

#include "engine/base/color.h"
#include "engine/task/generation.h"
#include "engine/ui/image.h"
#include "game/pets/skill.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Describes one skill in full. The texts change at once; a hidden panel appears when its pictures are there, or known
/// to be missing. Whatever is asked for last is what shows in the end.
class SkillInfo : public Component {
    DESCRIBE(SkillInfo, Component,
             FIELDS(icon, OPTIONAL(textCount), textSkillTitle, tagTexts, textDetail, probabilityTag, probabilityTagText,
                    fixedTag, fixedTagText, selectFrame, selectIcon, selectName, OPTIONAL(skillBg),
                    OPTIONAL(levelUpIcon), nameBg, elementImage, methodImage, typeImage, rangeImage))

 public:
    /// With the skill's rarity, and its tags in their colours.
    Task<> ShowPetDetailTask(SkillData skill, bool hasIcon) { return ShowSkill(std::move(skill), hasIcon, true); }
    void ShowPetDetail(const std::string& newId, bool hasIcon) {
        ShowPetDetailTask(SkillData(newId), hasIcon).Forget();
    }
    void SetPetDetail(const SkillData& skill) { ShowPetDetailTask(skill, true).Forget(); }
    void Show(const std::string& newId, bool hasIcon) { ShowSkill(SkillData(newId), hasIcon, false).Forget(); }
    /// Stands for a skill that chance will give.
    Task<> ShowPetRandomTask();
    void ShowPetRandom() { ShowPetRandomTask().Forget(); }
    void ShowRandom() { ShowPetRandom(); }

    // These leave it to the screen to show the panel.
    void Set(const SkillData& skill);
    void Set(const CommanderSkill& skill, bool hasIcon);
    /// Its texts, and the icons of what kind of skill it is.
    void Set(const std::string& newId);
    /// Two text ids.
    void Set(const std::string& name, const std::string& description);

    /// In per cent; what has no chance is fixed.
    void SetSkillPoolTag(double chance);
    void Select(bool isOn);
    void SetLevelUpIconActive(bool isActive);
    void Hide();

    /// What is under way shows nothing any more, and what shows stays.
    void CancelPendingDisplay() { display.End(); }

    std::string id;  ///< empty for what is no skill
    bool isSelect = false;
    Ref<Image> icon;

 private:
    struct Look {
        std::vector<Color> tags;
        Color chance, background;
        Ref<Image> rare;
    };
    /// Taken before the first change, which may come before the panel was ever active.
    const Look& AsDrawn();
    void Write(const std::string& name, const std::string& description, const std::vector<std::string>& tags = {},
               bool areColored = false);
    void WriteCount(const std::string& count);
    void HideChances();
    Task<> ShowSkill(SkillData skill, bool hasIcon, bool isPetDetail);
    Task<> ShowTypeIcons(SkillData skill);
    void SetTypeIconsActive(bool isActive);
    Image* BackgroundOf(const Ref<Label>& tag) const;

    Ref<Label> textCount, textSkillTitle, textDetail, probabilityTagText, fixedTagText;
    std::vector<Ref<Label>> tagTexts;
    Ref<SceneObject> probabilityTag, fixedTag, selectFrame, selectIcon, selectName, skillBg, levelUpIcon;
    Ref<Image> nameBg, elementImage, methodImage, typeImage, rangeImage;

    std::optional<Look> drawn;
    Generation display{this};
};

}  // namespace client
