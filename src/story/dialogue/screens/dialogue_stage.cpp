#include "story/dialogue/screens/dialogue_stage.h"

#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER(DialogueStage)

namespace {

constexpr Color darkened{0.2f, 0.2f, 0.2f, 1};

}  // namespace

void DialogueStage::CaptureAvgCharacterDefaultPositions() {
    for (size_t place = 0; place < characters.size(); ++place) homes[place] = characterList[place]->AnchoredPosition();
    home = Rect().AnchoredPosition();
}

// ---- who is there

Task<bool> DialogueStage::UpdateCharacter(size_t place, DialogueData::CharacterArgument who, CancelToken talk) {
    if (characters[place].object && characters[place].id == who.characterId) {
        GroupAt(place)->SetAlpha(1);
        co_return false;
    }
    RemoveCharacter(place);
    if (who.characterId.empty()) co_return false;
    const auto object =
        co_await Assets::Instantiate("ILModels/" + who.characterId + ".prefab", &characterList[place]->Object(), talk);
    talk.ThrowIfCancelled();
    if (!object) {
        Log::Error("[DialogueUI] 立繪角色,characterIndex:{}, characterName: {}, 錯誤", place, who.characterId);
        co_return false;
    }
    if (who.isDark)
        for (auto* figure : object->GetAllBelow<SkeletonGraphic>(Among::All)) figure->SetColor(darkened);
    characters[place] = {object, who.characterId};
    co_return true;
}

void DialogueStage::RemoveCharacter(size_t place) {
    const auto gone = std::exchange(characters[place], {}).object;
    if (!gone) return;
    gone->SetActive(false);
    gone->Destroy();
}

void DialogueStage::ClearCharacter() {
    for (size_t place = 0; place < characters.size(); ++place) RemoveCharacter(place);
}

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
    Rest();
    for (const size_t place : places) {
        characterList[place]->SetAnchoredPosition(homes[place] + aside);
        if (auto* group = GroupAt(place)) group->SetAlpha(0);
    }
}

Tween DialogueStage::Enter(const Places& places) {
    constexpr float seconds = 0.3f;
    movement = Tween::Sequence(this);
    for (const size_t place : places) {
        movement.Insert(0, TweenAnchoredPosition(*characterList[place], homes[place], seconds).SetEase(Ease::OutCubic));
        if (auto* group = GroupAt(place)) movement.Insert(0, TweenAlpha(*group, 1, seconds).SetEase(Ease::OutCubic));
    }
    return movement;
}

void DialogueStage::PlayDialogueNpcJump(const Places& places) {
    constexpr float half = 0.075f;
    constexpr glm::vec2 height{0, 50};
    Rest();
    movement = Tween::Sequence(this).SetLoops(2).SetUnscaled();
    for (const size_t place : places) {
        auto& spot = *characterList[place];
        movement.Insert(0, TweenAnchoredPosition(spot, homes[place] + height, half).SetEase(Ease::OutQuad));
        movement.Insert(half, TweenAnchoredPosition(spot, homes[place], half).SetEase(Ease::InQuad));
    }
}

void DialogueStage::CameraShock(const std::string& argument) {
    enum Kind { None, UpAndDown, Sideways, BothWays };
    constexpr float strength = 20;
    const SplitReader parts(argument, ',');
    const int kind = parts.Number(0);
    if (parts.Size() != 2 || kind <= None || kind > BothWays) return;
    StopShaking();
    const glm::vec3 way(kind == UpAndDown ? 0 : strength, kind == Sideways ? 0 : strength, 0);
    const bool isEndless = parts.Number(1) == 2;
    shaking = TweenShake(Rect(), way, 1).SetLoops(isEndless ? -1 : 1);
}

void DialogueStage::Rest() {
    movement.Kill();
    for (size_t place = 0; place < characters.size(); ++place) {
        characterList[place]->SetAnchoredPosition(homes[place]);
        if (auto* group = GroupAt(place)) group->SetAlpha(1);
    }
}

void DialogueStage::StopShaking() {
    shaking.Kill();
    Rect().SetAnchoredPosition(home);
}

}  // namespace client
