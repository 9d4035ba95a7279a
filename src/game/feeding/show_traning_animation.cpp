/*
 * Plays one meal: the food flies, the creature swallows it, and text and rank bar tell what it
 * brought. OnShow resets what an earlier meal left, then starts Eat, which waits for the swallow,
 * and ShowRank, which moves the bar on its own clock. The box already contains the meal, so the
 * state before it is found by taking the effect's changes off again. Text, clip and rank all draw
 * on the same filtered list of changes.
 */
#include "game/feeding/show_traning_animation.h"

#include <algorithm>

#include "core/audio_ctrl.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/asset/sprite.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "meta/inventory/item.h"
#include "render/spine_md.h"

namespace client {

REGISTER(ShowTraningAnimation)

namespace {

/// Which attributes changed, from 1, and how.
std::vector<AttrChange> ChangesOf(const FeedEffect& effect) {
    // The order counts: rewards come first, then the increase, then the decrease, and TriggerFor
    // judges by the first that remains. Unused entries, with an id below 1 or a value of 0, are
    // dropped at the end.
    std::vector<AttrChange> changes = effect.rewards;
    changes.push_back({effect.increased, effect.increase});
    changes.push_back({effect.decreased, effect.decrease});
    std::erase_if(changes, [](const AttrChange& change) { return change.AttrId < 1 || change.AttrValue == 0; });
    return changes;
}

/// Food writes each change into a line of its own, an answered wish two of them.
std::string TextOf(const FeedEffect& effect, const std::string& creature) {
    std::string text;
    if (effect.isSuperSuccess && effect.trainingValue > 0) text = Text("pet_event07", creature);
    // Extra feeds come second and so replace the line for a super success if both apply.
    if (effect.extraFeeds > 0) text = Text("pet_event06", creature);
    const size_t perLine = effect.isEvent ? 2 : 1;
    size_t written = 0;
    for (const auto& change : ChangesOf(effect)) {
        const int attribute = change.AttrId - 1 + firstAttribute;
        // The break goes in front of a change, never after the last. For a wish with a heading,
        // the first change starts a new line, the second follows after two spaces, and the third
        // starts a line again. Without a heading the first has nothing before it.
        if (written > 0 || !text.empty()) text += written % perLine == 0 ? "\n" : "  ";
        text += AttributeName(attribute) + " " + AttributeChange(attribute, change.AttrValue);
        ++written;
    }
    return text;
}

/// What was gained has a movement of its own; all losses share one.
std::string TriggerFor(const FeedEffect& effect) {
    enum { ExtraFeeds = 8 };
    constexpr int clips[] = {0, 1, 2, 4, 3, 5, 6};  // by attribute
    const auto changes = ChangesOf(effect);
    const bool isGain = !changes.empty() && changes.front().AttrValue > 0;
    // Extra feeds win over any change and give "EggTraining_08". A first change that raises
    // attribute 4 gives "EggTraining_03", and a loss or no change gives "EggTraining_00". Gains
    // index the table by their id, which must lie between 1 and 6.
    const int clip = effect.extraFeeds > 0 ? ExtraFeeds : isGain ? clips[changes.front().AttrId] : 0;
    return Format("EggTraining_{0:00}", clip);
}

constexpr float secondsToEat = 0.7f;  // so long the clips of Animation/FeedEgg let the food fly

}  // namespace

void ShowTraningAnimation::OnShow(const Arg& data) {
    const auto* meal = data.As<ShowTraningAnimationData>();
    box = meal ? Player().mobEggFactoryData->GetHatchData(meal->SlotIndex) : nullptr;
    if (!box) return Close();
    // Bar movements of an earlier meal have this component as their target and would otherwise go
    // on writing to the bars that ShowRank sets below.
    Tween::KillTarget(*this);
    contentTxt->Object().SetActive(false);
    successEffect->SetActive(false);
    const auto element = size_t(CreatureOf(*box).Element());
    // Elements count from 1 and sprites from 0. Element 0 is raised to 1 and gets the first
    // sprite, and one beyond the list gets the last.
    bgImg->SetSprite(bgSprite[std::clamp<size_t>(element, 1, bgSprite.size()) - 1]);
    foodImg->Show(meal->food.empty() ? "" : ItemData(meal->food).IconKey());
    Eat(meal->CharMotion, meal->effect).Forget();
    ShowRank(meal->effect);
}

/// Tells what it brought once it is swallowed.
Task<> ShowTraningAnimation::Eat(std::string motion, FeedEffect effect) {
    // Motion and effect are taken by value because this runs on after OnShow has returned. If
    // another meal begins during the wait, this run is no longer current and leaves before it
    // plays or writes anything.
    const auto run = meals.Begin();
    animator->Play("Idle");
    animator->SetTrigger(TriggerFor(effect));
    SpineGraphicTransition::ApplyPreparedBeastAsync(personSpine, std::make_shared<const PetData>(CreatureOf(*box)),
                                                    nullptr, "ShowTraningAnimation")
        .Forget();
    co_await Delay(secondsToEat, this);
    if (!run) co_return;
    personSpine->SkeletonGraphicPlayOnce(motion);
    AudioCtrl::GetInstance().Play("30200");
    ShowContent(effect);
}

void ShowTraningAnimation::ShowContent(const FeedEffect& effect) {
    const auto text = TextOf(effect, CreatureName(*box));
    // With nothing to tell, label and success effect stay hidden, as OnShow left them.
    if (text.empty()) return;
    auto& place = contentTxt->GetTransform();
    contentTxt->SetText(text);
    contentTxt->Object().SetActive(true);
    place.SetLocalScale(glm::vec3(0.3f));
    TweenScale(place, glm::vec3(1), 0.3f).SetEase(Ease::OutBack);
    successEffect->SetActive(effect.isSuperSuccess);
}

// ---- the rank

void ShowTraningAnimation::ShowRank(const FeedEffect& effect) {
    using namespace TrainingPowerDisplayHelper;
    AttributeValueProvider::Six undone{};
    // Each change is taken off at its id less 1, so +5 on attribute 2 puts -5 at index 1. Changes
    // to the same attribute add up.
    for (const auto& change : ChangesOf(effect)) undone.at(size_t(change.AttrId - 1)) -= change.AttrValue;
    const auto before = BuildRankDisplayData(*box, AttributeValueProvider::BuildTotalQuality(*box, undone));
    const auto after = BuildRankDisplayData(*box);
    trainingRankIcon->SetRankIcon(before.Rank);
    // Only a higher rank gets the filling animation. After a fall in rank the bar keeps the scale
    // of the old rank and sinks to its start.
    if (before.Rank < after.Rank)
        PlayRankUpAnimation(before, after);
    else
        PlayNormalRankAnimation(before, after.TrainingPower);
}

/// On the way between the ranks where it was; a loss takes it back.
void ShowTraningAnimation::PlayNormalRankAnimation(const TrainingPowerRankState& before, int powerAfter) {
    constexpr float secondsBefore = 1, seconds = 1;
    const auto way = float(before.NextThreshold - before.PreviousThreshold);
    const auto gone = float(powerAfter - before.PreviousThreshold);
    // With thresholds 100 and 300, a power that goes from 150 to 200 moves the bar from 0.25 to
    // 0.5, and a fall to 80 is held at 0. Without a distance between the thresholds the bar is
    // either empty or full.
    const float after = way > 0 ? std::clamp(gone / way, 0.0f, 1.0f) : gone < 0 ? 0 : 1;
    greenBar->SetSize(before.Progress);
    // Orange stands at the goal at once, and green follows after a second, so the gap shows the
    // gain.
    orangeBar->SetSize(after);
    FillGreen(before.Progress, after, seconds).SetDelay(secondsBefore);
}

/// Fills the bar once for each rank, whose letter is stamped down as it is full.
void ShowTraningAnimation::PlayRankUpAnimation(const TrainingPowerRankState& before,
                                               const TrainingPowerRankState& after) {
    constexpr float wholeSeconds = 2, secondsToStamp = 0.3f;
    const float end = after.IsMaxRank ? 0 : after.Progress;
    // Counts how many whole bars green has to travel. From rank 2 at 0.5 to rank 4 at 0.25 that is
    // 2 - 0.5 + 0.25 = 1.75, so a full bar takes about 1.14 seconds. The lower limit below keeps
    // the division away from zero.
    const float fills = float(after.Rank - before.Rank) - before.Progress + end;
    const float secondsPerFill = wholeSeconds / std::max(fills, 0.01f);

    greenBar->SetSize(before.Progress);
    orangeBar->SetSize(1);
    auto growth = Tween::Sequence(this);
    growth.AppendInterval(secondsToEat);
    float from = before.Progress;
    for (int rank = before.Rank + 1; rank <= after.Rank; ++rank) {
        // A fill never takes less time than the stamp, or the callback below would fall before the
        // fill has begun. A bar that starts at 0.9 with 1.14 seconds per fill would need only 0.11
        // and gets 0.3.
        const float seconds = std::max(secondsPerFill * (1 - from), secondsToStamp);
        // The length has to be read before the fill is appended; only then does this sum give the
        // moment when the bar is full.
        const float full = growth.Length() + seconds;
        growth.Append(FillGreen(from, 1, seconds));
        growth.InsertCallback(full - secondsToStamp,
                              [this, rank] { trainingRankIcon->SetTargetRankAndTriggerRankUp(rank); });
        from = 0;
    }
    // At the highest rank the bar stays full, as there is no next rank to move towards.
    if (after.IsMaxRank) return;
    // Both bars change scale in the same step: green starts empty, and orange marks the place
    // within the new rank.
    growth.AppendCallback([this, end] {
        greenBar->SetSize(0);
        orangeBar->SetSize(end);
    });
    growth.Append(FillGreen(0, end, secondsPerFill * end));
}

// The tween belongs to this component, which is what lets OnShow stop it by target.
Tween ShowTraningAnimation::FillGreen(float from, float to, float seconds) {
    return TweenValue<float>(this, from, to, seconds, [this](float size) { greenBar->SetSize(size); });
}

}  // namespace client
