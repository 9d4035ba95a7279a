/*
 * Declares the page for choosing a new pet's skills. The marks live in the rows themselves, and
 * MarkedSkills reads them from there, so no second list has to be kept in step.
 */
#pragma once

#include "engine/ui/template_rows.h"
#include "meta/inventory/item.h"
#include "meta/inventory/screens/item_use.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

class BeastInfo;
class ButtonPlus;
class PetData;
class PetLevelStar;

/// Uses an item that brings the player a new pet, with skills of his choice.
class PetSkillSelectionUI : public UIBase {
    DESCRIBE(PetSkillSelectionUI, UIBase,
             FIELDS(beastInfo, countText, maxCountText, confirmButton, petGroupLevelStar, ROW(skillInfo)))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& itemId) override;
    std::vector<std::string> GetDisplaySkills(const PetData& kind) const;
    std::vector<std::string> MarkedSkills() const;
    void SetCount();
    void Confirm();

    Ref<BeastInfo> beastInfo;
    Ref<Label> countText, maxCountText;
    Ref<ButtonPlus> confirmButton;
    Ref<PetLevelStar> petGroupLevelStar;
    Ref<SkillInfo> skillInfo;

    ItemData itemData;
    // The exact number of skills to mark, not just an upper limit; read anew from the item at each
    // show.
    int maxCount = 0;
    ItemUse use{this};
    TemplateRows<SkillInfo> skillInfos{skillInfo};
};

}  // namespace client
