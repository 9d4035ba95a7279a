/*
 * Plays the celebration of a newly reached star level each time the screen is shown. OnShow checks
 * the argument, lights the stars and starts the skeleton animation; the gains are revealed only if
 * ApplyAwakeData could fill them in. They start out transparent, so when it could not, the stars
 * are celebrated without them. The reveal tween is killed on showing and on closing, so that an
 * old one never runs into a new celebration.
 */
#include "game/pets/screens/spirit_beast_star_level_up.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "engine/anim/skeleton.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/pets/pet_spirit.h"
#include "game/training/widgets/training_board.h"

namespace client {

REGISTER(SpiritBeastStarLevelUp)

void SpiritBeastStarLevelUp::OnShow(const Arg& obj) {
    reveal.Kill();
    awakeDataCanvasGroup->SetAlpha(0);
    const auto* args = obj.As<SpiritBeastStarLevelUpArgs>();
    if (!args || args->StarLevel < 1 || args->StarLevel > PetSpiritData::maxLevel) {
        Log::Error("[SpiritBeastStarLevelUp] 覺醒演出參數不正確：{}", args ? ToText(args->StarLevel) : "null");
        return Close();
    }
    ApplyStarLevel(args->StarLevel);
    PlayAwakeningAnimation();
    if (ApplyAwakeData(args->AttributeGains)) RevealAwakeData();
}

void SpiritBeastStarLevelUp::ApplyStarLevel(int level) {
    const auto lit = PetSpiritData::GetStarDisplayState(level);
    for (int i = 0; i < int(filledStars.size()); ++i) {
        const auto& star = filledStars[size_t(i)];
        // The sprite index counts from 1, hence the subtraction. All stars share one sprite, and
        // the count decides how many show: with 2, the first two are active and the third is
        // hidden.
        star->SetSprite(starTierSprites.at(size_t(lit.filledSpriteIndex) - 1));
        star->Object().SetActive(i < lit.filledStarCount);
    }
}

void SpiritBeastStarLevelUp::PlayAwakeningAnimation() {
    if (!awakeningSkeletonGraphic || !awakeningSkeletonGraphic->Tracks()) return;
    if (!awakeningSkeletonGraphic->Tracks()->Set(0, "animation", false))
        Log::Error("[SpiritBeastStarLevelUp] 無法播放覺醒 Spine animation。");
}

bool SpiritBeastStarLevelUp::ApplyAwakeData(const std::vector<int>& gains) {
    // Gains and items are paired by place, so their numbers must agree before the loop indexes
    // both.
    if (gains.size() != awakeDataItems.size()) {
        Log::Error("[SpiritBeastStarLevelUp] 無法顯示六圍增加量，預期6筆，收到{}筆，請檢查培訓封包 cmd 12",
                   gains.size());
        return false;
    }
    for (size_t i = 0; i < gains.size(); ++i) {
        awakeDataItems[i]->SetTitle(Text(Config::AttributeName::AttributeNameDic[i]));
        awakeDataItems[i]->SetValue(Format("(+{0})", gains[i]), TrainingUIModuleBoardBGTextColorMode::Positive);
    }
    return true;
}

/// The gains pop up once the stars have been seen.
void SpiritBeastStarLevelUp::RevealAwakeData() {
    constexpr float starsSeconds = 1, fadeSeconds = 0.5f, growSeconds = 0.4f, settleSeconds = 0.1f;
    constexpr glm::vec3 overshoot(1.08f), natural(1);
    auto& block = awakeDataCanvasGroup->GetTransform();
    block.SetLocalScale(glm::vec3(0));
    // Unscaled, so it keeps real time. The block fades in from 1 to 1.5 seconds; meanwhile it
    // grows to 1.08 by 1.4 seconds and settles to its natural size by 1.5, so both end together.
    reveal = Tween::Sequence(awakeDataCanvasGroup.Get()).SetUnscaled();
    reveal.Insert(starsSeconds, TweenAlpha(*awakeDataCanvasGroup, 1, fadeSeconds).SetEase(Ease::OutCubic));
    reveal.Insert(starsSeconds, TweenScale(block, overshoot, growSeconds).SetEase(Ease::InCubic));
    reveal.Insert(starsSeconds + growSeconds, TweenScale(block, natural, settleSeconds).SetEase(Ease::OutCubic));
}

}  // namespace client
