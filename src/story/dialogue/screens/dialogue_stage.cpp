/*
 * Keeps up to three figures on their places, loads and removes them, and moves them.
 * UpdateCharacter fills a slot of characters and notes where the person came from; PrepareEntry
 * and Enter turn that into a walk or a fade. Entries, hops and nods move the places and share
 * movement, so that Rest can end them and put everything back to homes. Shaking moves the whole
 * stage and is kept apart in shaking. CaptureAvgCharacterDefaultPositions has to run before any of
 * this.
 */
#include "story/dialogue/screens/dialogue_stage.h"

#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(DialogueStage)

namespace {

constexpr Color darkened{0.2f, 0.2f, 0.2f, 1};

/// "IL02_glad" is IL02 in another mood.
std::string_view PersonOf(std::string_view characterId) {
    // Without an underscore find gives npos, and the whole id is the person.
    return characterId.substr(0, characterId.find('_'));
}

}  // namespace

// Rest, Bob and StopShaking go back to what is stored here, so it must be read while nothing is
// moving.
void DialogueStage::CaptureAvgCharacterDefaultPositions() {
    for (size_t place = 0; place < characters.size(); ++place) homes[place] = characterList[place]->AnchoredPosition();
    home = Rect().AnchoredPosition();
}

// ---- who is there

Task<bool> DialogueStage::UpdateCharacter(size_t place, DialogueData::CharacterArgument who, CancelToken talk) {
    // The same id again only makes sure he can be seen. Nothing is loaded, isDark is not looked
    // at, and false spares him an entry.
    if (characters[place].object && characters[place].id == who.characterId) {
        GroupAt(place)->SetAlpha(1);
        co_return false;
    }
    if (who.characterId.empty()) {
        LetLeave(place);
        co_return false;
    }
    const auto object =
        co_await Assets::Instantiate("ILModels/" + who.characterId + ".prefab", &characterList[place]->Object(), talk);
    // The stage may have been cleared while this was loading, and a cancelled talk must not put
    // anyone on it.
    talk.ThrowIfCancelled();
    const auto isHe = [&](size_t at) { return PersonOf(characters[at].id) == PersonOf(who.characterId); };
    std::optional<size_t> from;
    // His own place wins over others: with IL02 on 0 and 1 and place 1 being filled, from becomes
    // 0, then 1, and stays 1 whatever stands on 2.
    for (const size_t taken : Taken())
        if (isHe(taken) && from != place) from = taken;
    // Another mood replaces the old picture at once, while a different person fades away. This
    // comes before the check of the load, so a failed one leaves the place empty.
    if (from == place)
        RemoveCharacter(place);
    else
        LetLeave(place);
    if (!object) {
        Log::Error("[DialogueUI] 立繪角色,characterIndex:{}, characterName: {}, 錯誤", place, who.characterId);
        co_return false;
    }
    if (who.isDark)
        for (auto* figure : object->GetAllBelow<SkeletonGraphic>(Among::All)) figure->SetColor(darkened);
    // If IL02 goes from place 0 to 2, from is 0, and PrepareEntry lets him start at homes[0].
    characters[place] = {object, who.characterId, from};
    const bool isInPlace = from == place;
    GroupAt(place)->SetAlpha(isInPlace ? 1 : 0);  // until he enters
    co_return !isInPlace;
}

void DialogueStage::RemoveCharacter(size_t place) {
    characterEmoji[place]->SwitchOn(false);
    const auto gone = std::exchange(characters[place], {}).object;
    if (!gone) return;
    // Hidden first, so that it does not matter when Destroy takes effect.
    gone->SetActive(false);
    gone->Destroy();
}

void DialogueStage::LetLeave(size_t place) {
    constexpr float seconds = 0.3f;
    // A copy, since the slot is emptied below while the object still has to fade.
    const auto leaving = characters[place];
    const auto isHe = [&](size_t other) {
        return other != place && PersonOf(characters[other].id) == PersonOf(leaving.id);
    };
    // Someone who already stands on another place would be seen twice during a fade, so here he
    // goes at once.
    if (!leaving.object || std::ranges::any_of(Taken(), isHe)) return RemoveCharacter(place);
    characterEmoji[place]->SwitchOn(false);
    // Fetched before the slot is emptied, because GroupAt gives null afterwards.
    auto& group = *GroupAt(place);
    characters[place] = {};
    // The next one moves his place, and stands before him.
    leaving.object->SetParent(&Object());
    leaving.object->SetIndex(characterList[place]->Object().Index());
    // The tween holds the object itself, as characters no longer knows it. It may be gone by the
    // end, hence the check.
    TweenAlpha(group, 0, seconds).SetUnscaled().OnEnded([object = leaving.object] {
        if (object) object->Destroy();
    });
}

void DialogueStage::ClearCharacter() {
    for (size_t place = 0; place < characters.size(); ++place) RemoveCharacter(place);
}

// In rising order, from left to right.
DialogueStage::Places DialogueStage::Taken() const {
    Places taken;
    for (size_t place = 0; place < characters.size(); ++place)
        if (characters[place].object) taken.push_back(place);
    return taken;
}

/// Null where nobody stands.
CanvasGroup* DialogueStage::GroupAt(size_t place) const {
    const auto& object = characters[place].object;
    return object ? &object->GetOrAdd<CanvasGroup>() : nullptr;
}

// ---- how they move

void DialogueStage::PrepareEntry(const Places& places) {
    constexpr glm::vec2 aside{100, 0};
    // Ends any movement under way, which would otherwise go on pulling at the places set below.
    Rest();
    for (const size_t place : places) {
        const auto& from = characters[place].from;
        // With homes[2] at (300, 0), a newcomer to place 2 starts at (400, 0); one who stood on 0
        // starts at homes[0] and stays visible.
        characterList[place]->SetAnchoredPosition(from ? homes[*from] : homes[place] + aside);
        if (auto* group = GroupAt(place)) group->SetAlpha(from ? 1 : 0);
    }
}

Tween DialogueStage::Enter(const Places& places) {
    constexpr float seconds = 0.3f;
    // Kept in movement as well as returned, so that Rest knows of it. Everything is inserted at 0,
    // so all move together.
    movement = Tween::Sequence(this);
    for (const size_t place : places) {
        movement.Insert(0, TweenAnchoredPosition(*characterList[place], homes[place], seconds).SetEase(Ease::OutCubic));
        if (auto* group = GroupAt(place)) movement.Insert(0, TweenAlpha(*group, 1, seconds).SetEase(Ease::OutCubic));
    }
    return movement;
}

// Two hops of 0.075 seconds up and as much down take 0.3 seconds.
void DialogueStage::PlayDialogueNpcJump(const Places& places) {
    constexpr int times = 2;
    constexpr float height = 50, half = 0.075f;
    Bob(places, height, half, times);
}

void DialogueStage::Nod(const Places& places) {
    constexpr int times = 1;
    // The negative height makes Bob go down first; one nod takes 0.3 seconds too.
    constexpr float depth = 14, half = 0.15f;
    Bob(places, -depth, half, times);
}

void DialogueStage::Bob(const Places& places, float height, float half, int times) {
    // Starts from homes, even if a hop is cut off in the middle by the next.
    Rest();
    movement = Tween::Sequence(this).SetLoops(times).SetUnscaled();
    for (const size_t place : places) {
        auto& spot = *characterList[place];
        const auto there = homes[place] + glm::vec2(0, height);
        movement.Insert(0, TweenAnchoredPosition(spot, there, half).SetEase(Ease::OutQuad));
        // Begins just when the way out ends, so one loop lasts twice half.
        movement.Insert(half, TweenAnchoredPosition(spot, homes[place], half).SetEase(Ease::InQuad));
    }
}

void DialogueStage::CameraShock(const std::string& argument) {
    enum Kind { None, UpAndDown, Sideways, BothWays };
    constexpr float strength = 20;
    const SplitReader parts(argument, ',');
    const int kind = parts.Number(0);
    // An argument that is not understood, an empty one too, leaves a running shake alone, since
    // StopShaking comes after this.
    if (parts.Size() != 2 || kind <= None || kind > BothWays) return;
    StopShaking();
    // Kind 1 gives (0, 20, 0), kind 2 gives (20, 0, 0), kind 3 gives (20, 20, 0).
    const glm::vec3 way(kind == UpAndDown ? 0 : strength, kind == Sideways ? 0 : strength, 0);
    const bool isEndless = parts.Number(1) == 2;
    shaking = TweenShake(Rect(), way, 1).SetLoops(isEndless ? -1 : 1);
}

// ---- what stories let them do

void DialogueStage::CharacterAni(size_t place, const std::string& argument) {
    // The numbers 1 to 7 come from the argument, so the order here must stay.
    enum Kind { SmallHop = 1, BigHop, FadeIn, FadeOut, SmallTremor, BigTremor, Shiver };
    constexpr float seconds = 1, height = 100;
    const SplitReader parts(argument, ',');
    const int repeat = parts.Number(1);
    if (parts.Size() != 2 || repeat <= 0 || !characters[place].object) return;
    // These motions work on the figure, not on his place, so they do not get in the way of
    // movement.
    auto& body = characters[place].object->GetTransform();
    const auto fade = [&](float from, float to) {
        return TweenValue<float>(GroupAt(place), from, to, seconds,
                                 [group = GroupAt(place)](float alpha) { group->SetAlpha(alpha); })
            .SetEase(Ease::InOutSine);
    };
    const auto move = [&]() -> Tween {
        switch (parts.Number(0)) {
            case SmallHop:
                return TweenHop(body, {0, 10, 0}, height, 1, seconds);
            case BigHop:
                return TweenHop(body, {0, 20, 0}, height, 1, seconds);
            case FadeIn:
                return fade(0, 1);
            case FadeOut:
                return fade(1, 0);
            case SmallTremor:
                return TweenShake(body, {10, 0, 0}, seconds);
            case BigTremor:
                return TweenShake(body, {20, 0, 0}, seconds);
            case Shiver:
                return TweenShake(body, {20, 20, 0}, seconds);
            default:
                return {};
        }
    };
    // An unknown kind gives an empty tween, which is not running. A repeat of 1, or above 2, plays
    // once.
    if (auto motion = move(); motion.IsRunning() && repeat == 2) motion.SetLoops(-1);
}

void DialogueStage::CharacterMove(size_t place, const std::string& argument) {
    const SplitReader parts(argument, ',');
    const auto from = parts.Number<size_t>(0), to = parts.Number<size_t>(1);
    // Checking the greater of the two numbers is enough to keep both within movePoint.
    if (parts.Size() != 3 || !characters[place].object || std::max(from, to) >= movePoint.size()) return;
    auto& body = characters[place].object->GetTransform();
    // He jumps to the first point and glides from there. It is the figure that moves; Rest puts
    // back only places and alpha.
    body.SetPosition(movePoint[from]->Position());
    TweenPosition(body, movePoint[to]->Position(), parts.Number<float>(2));
}

void DialogueStage::LoadEmoji(size_t place, const std::string& name) {
    if (name.size() < 2) return;
    auto& sticker = *characterEmoji[place];
    // Below the place, the sticker goes along when the place hops or nods.
    sticker.Object().SetParent(&characterList[place]->Object());
    sticker.Rect().SetLocalPosition({0, 2, 0});
    sticker.SwitchOn(true);
    sticker.Show("Emoji/" + name);
}

void DialogueStage::Rest() {
    // First of all, or the tween would overwrite the positions set here.
    movement.Kill();
    for (size_t place = 0; place < characters.size(); ++place) {
        characterList[place]->SetAnchoredPosition(homes[place]);
        if (auto* group = GroupAt(place)) group->SetAlpha(1);
    }
}

void DialogueStage::StopShaking() {
    shaking.Kill();
    // A shake can be stopped anywhere on its way, so the stage is put back by hand; otherwise the
    // next one would start off centre.
    Rect().SetAnchoredPosition(home);
}

}  // namespace client
