#include "game/pets/screens/pet_up_result.h"

#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/image.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(PetUpResult)

namespace {

constexpr int levelUp = 1;  // what is asked of a soul beast, and told of it

/// The star is the first one of a higher class.
bool IsClassUp(int star) {
    return star > 1 && PetSpiritData::GetStarDisplayState(star).filledStarCount == 1;
}

std::string TriggerOf(int star) {
    return IsClassUp(star) ? "Class_up"
                           : Format("Star_{0:00}", PetSpiritData::GetStarDisplayState(star).filledStarCount);
}

}  // namespace

void PetUpResult::Created() {
    Extensions::On(*awakeningLevelUpCloseButton, [this] { EndCelebration(); });
}

void PetUpResult::Leave() {
    awakenings.End();
    EndCelebration();
}

void PetUpResult::EndCelebration() {
    awakeningLevelUpAnimation->Object().SetActive(false);
}

// ---- the request

Task<> PetUpResult::Awaken(std::shared_ptr<const PetUpKind> kind, std::vector<std::string> materials) {
    const auto rewards = Player().packetData->BeginRewardDisplayHold();
    const auto run = awakenings.Begin();
    isBusy = true;
    const ScopeExit end([this] { isBusy = false; });
    const auto creature = LoadCreature(kind->pet);
    shade->SetActive(true);
    if (co_await Ask(kind, std::move(materials), run)) co_await Celebrate(kind->star + 1, creature, run);
    // A player who has left meanwhile sees them, too.
    if (shade) shade->SetActive(false);
    co_await rewards->Release();
}

/// Whether the server gives the next star, and in time.
Task<bool> PetUpResult::Ask(std::shared_ptr<const PetUpKind> kind, std::vector<std::string> materials, Run run) {
    constexpr double patience = 1;
    const std::string id = kind->spirit.Id();
    const auto isAwake = [](const std::string& kind, const DataPacket::CSoulBeast& packet) {
        return packet.cmd == levelUp && packet.beastId == kind;
    };
    const auto answer =
        request.Pay("awakening of " + id, {CommonServices::ServerManager().SSoulBeast, levelUp, id, Values(materials)},
                    {CommonServices::ClientManager().CSoulBeast, isAwake, id}, CoveredRequest::Cover::None, patience);
    co_await Until([answer, run] { return answer.IsDone() || !run; });
    if (!run || !answer.Result()) co_return false;
    const auto* spirit = Player().petSpirits.Find(id);
    const int star = spirit ? (*spirit)->level : -1;
    if (star != kind->star + 1)
        Log::Error("[PetUpUI] 覺醒回包星級與送包快照不同：petId={}, previous={}, current={}", id, kind->star, star);
    co_return star == kind->star + 1;
}

// ---- the celebration

/// Unseen, while the server decides. False when the creature cannot be had.
Task<bool> PetUpResult::LoadCreature(std::shared_ptr<const Pet> pet) {
    const auto run = awakenings.Current();
    try {
        auto& spine = *awakeningLevelUpSpine;
        co_await spine.SetSkeletonGraphic({pet, &pet->data});
        if (co_await spine.TryRefreshVisualCenterAnchorAsync("MM_idle_001", this) && run) FitCreature();
        co_return true;
    } catch (const std::exception& error) {
        if (run) Log::Error("[PetUpUI] 覺醒演出模型載入失敗：petId={}, error={}", pet->data.Id(), error.what());
        co_return false;
    }
}

/// Its middle stands in the middle of its place. One that is too large shrinks.
void PetUpResult::FitCreature() {
    auto& creature = awakeningLevelUpSpine->GetTransform();
    const auto bounds = *awakeningLevelUpSpine->IdleVisualBounds();
    const glm::vec2 middle = awakeningLevelUpSpine->VisualCenterAnchor()->LocalPosition();
    const glm::vec2 reach = glm::max(middle - bounds.LowerLeft(), bounds.UpperRight() - middle);
    const auto place = awakeningLevelUpMobVisualArea->Bounds();
    const glm::vec2 fitting = place.Size() / (2.0f * glm::max(reach, glm::vec2(1)));
    const float scale = std::min({1.0f, fitting.x, fitting.y});
    creature.SetLocalScale({scale, scale, 1});
    creature.SetLocalPosition({place.Center() - middle * scale, 0});
}

/// Over when the player has closed it or left the screen. Nothing is celebrated without the creature.
Task<> PetUpResult::Celebrate(int star, Task<bool> creature, Run run) {
    co_await Until([creature, run] { return creature.IsDone() || !run; });
    if (!run || !creature.Result()) co_return;
    ShowStars(star);
    ShowEffects(star);
    const auto animation = awakeningLevelUpAnimation;
    animation->Object().SetActive(true);
    animation->SetTrigger(TriggerOf(star));
    animation->Advance(0);
    co_await Until([animation, run] { return !run || !animation->Object().IsActive(); });
}

/// In the class's colour. The first star of a class stands beside two empty ones, in frames of the class before.
void PetUpResult::ShowStars(int star) {
    const auto lit = PetSpiritData::GetStarDisplayState(star);
    const auto& sprites = awakeningStarSprites;
    const auto& shine = sprites.at(size_t(lit.filledSpriteIndex));
    for (size_t i = 0; i < 3; ++i) {
        awakeningLevelUpStars[i]->SetSprite(shine);
        awakeningLevelUpStars[i]->Object().SetActive(int(i) < lit.filledStarCount);
        awakeningLevelUpStarFrames[i]->SetSprite(sprites[0]);
        if (!IsClassUp(star)) continue;
        awakeningClassUpStars[i]->SetSprite(i == 0 ? shine : sprites[0]);
        awakeningClassUpStarFrames[i]->SetSprite(sprites.at(size_t(lit.filledSpriteIndex) - 1));
    }
}

void PetUpResult::ShowEffects(int star) {
    constexpr int colours = 5;
    const auto lit = PetSpiritData::GetStarDisplayState(star);
    for (int i = 0; i < int(awakeningLevelUpVfx.size()); ++i)
        awakeningLevelUpVfx[size_t(i)]->SetActive(!IsClassUp(star) && i % colours == lit.filledSpriteIndex - 1 &&
                                                  i / colours < lit.filledStarCount);
    for (int i = 0; i < int(awakeningClassUpVfx.size()); ++i)
        awakeningClassUpVfx[size_t(i)]->SetActive(IsClassUp(star) && i == lit.filledSpriteIndex - 2);
}

}  // namespace client
