#pragma once

#include "engine/ui/slider.h"
#include "game/fight/fighter.h"
#include "ui/framework/panel.h"
#include "ui/widgets/icons/ability_info.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

/// One buff or debuff in words.
class BufferInfo : public Component {
    DESCRIBE(BufferInfo, Component, FIELDS(iconImage, nameText, countImage, countText, roundText, descriptionText))

 public:
    void SetUp(const FightBuffer& buffer, const std::string& iconKey, Color badge);

 private:
    Ref<Image> iconImage, countImage;
    Ref<Label> nameText, countText, roundText, descriptionText;
};

/// The head of whoever stands at one place of the field.
class LocationInfo : public Component {
    DESCRIBE(LocationInfo, Component, FIELDS(toggle, beastIcon, dead))

 public:
    /// Null for an empty place.
    void SetUp(const Fighter* fighter);

    Ref<Toggle> toggle;

 private:
    Ref<BeastIcon> beastIcon;
    Ref<SceneObject> dead;
};

/// Tells all about one fighter: how it stands, what works on it, and what it can do. The heads on the left choose whom.
class FighterBufferInfo : public Panel {
    DESCRIBE(FighterBufferInfo, Panel,
             FIELDS(nameText, beastIcon, hpScrollbar, hpText, maxHpText, shieldGroup, shieldScrollbar, shieldText,
                    maxShieldText, hitShieldLight, hitShieldGroup, hitShieldText, itemIcon, COUNT(locationInfos, 12),
                    COUNT(groups, 4), COUNT(buffTexts, 4), COUNT(debuffTexts, 4), COUNT(badgeColors, 2),
                    ROW(bufferTemplate), petAbilityInfo, treasureNameText, COUNT(treasureAbilityInfos, 2), skillInfos,
                    COUNT(emptyTips, 6)),
             OPERATIONS(Hide, ShowBeastDetail))

 public:
    /// With the one at that place, by where the player sees it; 0 for whoever comes first.
    void Show(int location);
    void Hide() { Close(); }

 private:
    void Created() override;
    void ChangeFighter(int location);
    void ShowBars();
    void ShowBuffers();
    void ShowAbilities();
    void ShowBeastDetail();

    Ref<Label> nameText, hpText, maxHpText, shieldText, maxShieldText, hitShieldText, treasureNameText;
    Ref<BeastIcon> beastIcon;
    Ref<ScrollBar> hpScrollbar, shieldScrollbar;
    Ref<SceneObject> shieldGroup, hitShieldLight, hitShieldGroup;
    Ref<ItemIcon> itemIcon;
    std::vector<Ref<LocationInfo>> locationInfos;
    std::vector<Ref<SceneObject>> groups, emptyTips;  ///< by source; then for ability and treasure
    std::vector<Ref<Label>> buffTexts, debuffTexts;
    std::vector<Color> badgeColors;  ///< of buffs, of debuffs
    Ref<BufferInfo> bufferTemplate;
    Ref<AbilityInfo> petAbilityInfo;
    std::vector<Ref<AbilityInfo>> treasureAbilityInfos;
    std::vector<Ref<SkillInfo>> skillInfos;

    std::shared_ptr<const Fighter> fighter;
    std::vector<Ref<SceneObject>> bufferInfos;
};

}  // namespace client
