/*
 * Shows a boss on his background and moves that background as if an eye came near, passed by and
 * stepped back. Show picks the picture and puts all at rest; ComeClose then sets the near view at
 * once, and PassBy and StepBack do something only while isClose holds. Flash has a tween of its
 * own and can run beside them. Rest ends both tweens and undoes what they changed.
 */
#include "game/stages/screens/boss_stage_picture.h"

#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(BossStagePicture)

namespace {

constexpr float closeness = 3;                          // how much larger all is from near by
constexpr float firstPlace = 0.25f, stepLength = 0.1f;  // in widths of the background
constexpr float stepSeconds = 0.1f, stepBackSeconds = 0.05f;
constexpr int stepCount = 5;
constexpr float flashAlpha = 150 / 255.0f, flashScale = 1.5f, flashSeconds = 0.3f;

}  // namespace

void BossStagePicture::Created() {
    // Read before anything moves, since Rest and the tweens all reckon from it.
    home = bossStageBackground->Rect().AnchoredPosition();
}

Task<> BossStagePicture::Show(BossStagePresentationType boss) {
    const bool isThere = boss != BossStagePresentationType::None && size_t(boss) <= visuals.size();
    Object().SetActive(isThere);
    Rest();
    if (!isThere) {
        if (boss != BossStagePresentationType::None) Log::Error("there is no picture of boss {}", int(boss));
        return {};
    }
    // Bosses count from 1, visuals from 0: with four visuals, boss 4 takes visuals[3], and 5 was
    // logged and hidden above.
    const auto& visual = visuals[size_t(boss) - 1];
    bossStageBoss->Rect().SetAnchoredPosition(visual.bossPosition);
    // The impact gets the boss's own picture, so what Flash enlarges and fades is a copy of him.
    return Image::ShowAll(
        {{bossStageBackground, visual.background}, {bossStageBoss, visual.boss}, {bossStageImpact, visual.boss}});
}

void BossStagePicture::ComeClose() {
    Rest();
    if (!IsLive()) return;
    auto& place = bossStageBackground->Rect();
    // A background 1000 wide starts 250 from home.
    place.SetAnchoredPosition(home + glm::vec2(firstPlace * place.Width(), 0));
    place.SetLocalScale(glm::vec3(closeness));
    // He stays a black shape until StepBack completes or Rest runs.
    bossStageBoss->SetColor(Color::black);
    isClose = true;
}

Task<> BossStagePicture::PassBy() {
    if (!isClose) return {};
    auto& place = bossStageBackground->Rect();
    eye.Kill();
    eye = Tween::Sequence(this).SetUnscaled();
    for (int step = 1; step <= stepCount; ++step) {
        // The offsets are 0.15, 0.05, -0.05, -0.15 and -0.25 widths, so the last step ends as far
        // beyond home as ComeClose began before it.
        const float x = (firstPlace - stepLength * float(step)) * place.Width();
        eye.Append(TweenAnchoredPosition(place, home + glm::vec2(x, 0), stepSeconds).SetEase(Ease::InSine));
    }
    return eye.Ended(this);
}

Task<> BossStagePicture::StepBack() {
    if (!isClose) return {};
    // Cleared at the start, so that neither PassBy nor a second StepBack can break into the move.
    isClose = false;
    auto& place = bossStageBackground->Rect();
    eye.Kill();
    eye = Tween::Sequence(this).SetUnscaled();
    eye.Append(TweenAnchoredPosition(place, home, stepBackSeconds).SetEase(Ease::OutSine));
    eye.Join(TweenScale(place, glm::vec3(1), stepBackSeconds).SetEase(Ease::OutSine));
    eye.OnComplete([this] { bossStageBoss->SetColor(Color::white); });
    return eye.Ended(this);
}

Task<> BossStagePicture::Flash() {
    if (!IsLive()) return {};
    flash.Kill();
    bossStageImpact->Object().SetActive(true);
    // An earlier flash may have stopped at any point, so alpha and scale start anew.
    bossStageImpact->SetColor(Color::white.WithAlpha(flashAlpha));
    bossStageImpact->Rect().SetLocalScale(glm::vec3(1));
    flash = Tween::Sequence(this);
    flash.Append(TweenAlpha(*bossStageImpact, 0, flashSeconds).SetEase(Ease::OutSine));
    flash.Join(TweenScale(bossStageImpact->Rect(), glm::vec3(flashScale), flashSeconds).SetEase(Ease::OutSine));
    flash.OnComplete([this] { bossStageImpact->Object().SetActive(false); });
    return flash.Ended(this);
}

void BossStagePicture::Rest() {
    // The tweens end first, or they would go on moving what is put back below.
    eye.Kill();
    flash.Kill();
    isClose = false;
    bossStageBackground->Rect().SetAnchoredPosition(home);
    bossStageBackground->Rect().SetLocalScale(glm::vec3(1));
    bossStageBoss->SetColor(Color::white);
    bossStageImpact->Object().SetActive(false);
}

}  // namespace client
