#pragma once

#include "engine/ui/image.h"
#include "game/pets/skill.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// Stands for one skill of a creature or a commander, or for the command to swap creatures. Whatever is asked for last
/// is what shows in the end; a picture that stays the same stays in sight.
class SkillIcon : public Component {
    DESCRIBE(SkillIcon, Component,
             FIELDS(icon, OPTIONAL(select), button, OPTIONAL(toggle), OPTIONAL(rarityImage), OPTIONAL(usageCountText),
                    OPTIONAL(nameText), OPTIONAL(chanceText), OPTIONAL(superiorSkillIcon)))

 public:
    /// The frame for a rarity from 1 to 4; empty for others.
    static std::string RarityKey(int rarity);

    /// The name may have a line in the colour of the skill's element around it.
    void SetSkill(const std::string& newId, bool showName = false, bool setNameMaterial = false);
    void SetSkill(const Skill& skill, bool showName = false) { ShowSkill(skill.data, showName, false); }
    Task<> SetCommanderSkillAsync(const CommanderSkill& skill);
    void SetCommanderSkill(const CommanderSkill& skill) { SetCommanderSkillAsync(skill).Forget(); }
    void SetSwap();
    void SetEmpty();

    /// With its toggle, if it has one.
    void Select(bool value);
    void SetGrayscale(bool grayscale);
    /// It would take the place of a lesser one that the creature has. The next skill begins without the mark.
    void MarkAsSuperior(bool isSuperior);
    void SetNameTextMaterial(int element);
    /// In per cent.
    void SetSkillPoolTag(double chance);

    std::string id;  ///< "swap" for that command
    SkillData skillData;

    Ref<Image> icon, rarityImage;
    Ref<SceneObject> select, superiorSkillIcon;
    Ref<ButtonPlus> button;
    Ref<Toggle> toggle;
    Ref<Label> usageCountText, nameText, chanceText;

 private:
    void ShowSkill(const SkillData& skill, bool showName, bool setNameMaterial);
    Task<> ShowOnlyPicture(std::string newId, std::string address);
};

}  // namespace client
