#pragma once

#include "game/pets/widgets/skill_list.h"
#include "ui/framework/ui_base.h"

namespace engine {
class ScrollBar;
}

namespace client {

class BeastInfo;
class FightQualityInfo;
struct FightQuality;

/// Shows any creature in full: a pet, what a player can get, an enemy, or one that fights.
class BeastDetailUI : public UIBase {
    DESCRIBE(BeastDetailUI, UIBase, FIELDS(beastInfo, hpText, maxHpText, hpScrollbar, ROW(skillInfo), fightQualityInfo))

 public:
    /// Opens it for a pet with a choice of what skills it lists.
    struct OpenArgs {
        std::shared_ptr<Pet> pet;
        /// Its own ones and then all that its kind can learn, without chances.
        bool showFixedAndSkillPoolWithoutChance = false;
    };

 protected:
    void OnShow(const Arg& creature) override;
    void ShowPet(Pet pet);

 private:
    void ShowFixedAndSkillPoolWithoutChance(Pet pet);
    void ShowQuality(const FightQuality& quality);

    Ref<BeastInfo> beastInfo;
    Ref<Label> hpText, maxHpText;
    Ref<ScrollBar> hpScrollbar;
    Ref<SkillInfo> skillInfo;
    Ref<FightQualityInfo> fightQualityInfo;

    TemplateRows<SkillInfo> skills{skillInfo};
};

}  // namespace client
