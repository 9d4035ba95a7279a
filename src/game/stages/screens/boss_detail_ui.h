/*
 * Declares the screen of a world boss, with the widgets it fills and the state it keeps between
 * calls. OnShow is where that state begins: it sets the ids which the drawing methods and the
 * player's operations read later. The model, the fight and the subscriptions are each held by a
 * helper that is tied to this screen.
 */
#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/pets/widgets/skill_list.h"
#include "game/stages/screens/stage_battle.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

class BeastInfo;
class Boss;
class FightQualityInfo;
class SpineMD;
class StageData;
class StageDetailInfo;
class StageEffects;

/// A world boss in full, as strong as he is in his fight, and the way into it. Its argument is the id of his episode.
class BossDetailUI : public UIBase {
    DESCRIBE(BossDetailUI, UIBase,
             FIELDS(backGroundImage, spine, beastInfo, fightQualityInfo, ROW(skillInfo), scoreText, leftTime, effects,
                    ROW(itemIcon), stageNormalInfo),
             OPERATIONS(EditTeam, OnBattle, OnShowStageNormalInfo, OpenWebUrl))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& episode) override;
    bool TryConsumeUIManagerBack() override;

    void SetBossInfo(const Boss& boss);
    Task<> ShowModel(std::string bossId);
    void SetStageInfo(const StageData& stage);
    void ShowTries();

    void EditTeam();
    void OnBattle();
    void OnShowStageNormalInfo();
    void OpenWebUrl();

    Ref<Image> backGroundImage;
    Ref<SpineMD> spine;
    Ref<BeastInfo> beastInfo;
    Ref<FightQualityInfo> fightQualityInfo;
    Ref<SkillInfo> skillInfo;
    Ref<Label> scoreText, leftTime;
    Ref<StageEffects> effects;
    Ref<ItemIcon> itemIcon;
    Ref<StageDetailInfo> stageNormalInfo;

    // The episode itself isn't kept: ShowTries and OnBattle look it up by epId each time, so they
    // see the tries as they are now.
    std::string epId, stageId;
    // Built from the templates above, so these must be declared after them.
    TemplateRows<SkillInfo> skills{skillInfo};
    TemplateRows<ItemIcon> drops{itemIcon};
    Generation models{this};
    StageBattle battle{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
