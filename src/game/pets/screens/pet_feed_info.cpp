#include "game/pets/screens/pet_feed_info.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/base/scope_exit.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/pet.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(FeedItemInfo)
REGISTER(PetFeedInfo)

void PetFeedInfo::Show(const Pet& pet) {
    EndIntimacyLevelUp();
    guid = pet.guid;
    chosenFood.clear();
    descriptionText->SetText("");
    countAdjust->updateHandler = [this] {
        addIntimacyExpText->SetText(Format("+{0}", Intimacy::GainOf(chosenFood) * countAdjust->Count()));
    };
    Object().SetActive(true);
    Refresh();
}

void PetFeedInfo::Enabled() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&PetFeedInfo::Refresh>(packets.CMaterialUpdate);
    subscriptions.Listen<&PetFeedInfo::Refresh>(packets.CObjPropLong.subHandlers[CObjPropLongType::PetIntimacyExp]);
    subscriptions.Listen<&PetFeedInfo::OnIntimacyLevel>(
        packets.CObjPropShort.subHandlers[CObjPropShortType::PetIntimacyLv]);
}

void PetFeedInfo::Disabled() {
    subscriptions.Clear();
    EndIntimacyLevelUp();
}

/// Null once it is no longer the player's.
const Pet* PetFeedInfo::ShownPet() const {
    const auto* pet = Player().pets.Find(guid);
    return pet ? pet->get() : nullptr;
}

Intimacy PetFeedInfo::Fondness() const {
    const auto* pet = ShownPet();
    return pet ? Intimacy{pet->intimacyLv, pet->intimacyExp} : Intimacy();
}

int PetFeedInfo::MostOf(const std::string& food) const {
    if (!ShownPet()) return 0;
    return std::min(ItemData::maxUsage, Fondness().MostFood(Player().GetMaterialAmount(food), Intimacy::GainOf(food)));
}

void PetFeedInfo::CheckFeedItem(const std::string& food) {
    chosenFood = food;
    descriptionText->SetText(Text(ItemData(food).Description()));
    ShowFoods();
    OfferCount();
}

void PetFeedInfo::Refresh() {
    const auto fondness = Fondness();
    intimacyLevelText->SetText(ToText(fondness.level));
    itemPage->SetActive(!fondness.IsHighest());
    intimacyExpText->SetText(ToText(fondness.IsHighest() ? 0 : fondness.exp));
    intimacyLvUpExpText->SetText(ToText(fondness.Needed()));
    intimacyExpScrollbar->SetSize(fondness.Progress());
    if (MostOf(chosenFood) == 0) chosenFood.clear();
    ShowFoods();
    OfferCount();
}

void PetFeedInfo::ShowFoods() {
    foods.Fill(Intimacy::Foods(), [this](FeedItemInfo& cell, const std::string& food) {
        auto& icon = *cell.itemIcon;
        icon.SetItem(Item(food, Player().GetMaterialAmount(food)), true);
        icon.Select(food == chosenFood);
        Extensions::On(*icon.button, [this, food] { CheckFeedItem(food); });
    });
}

void PetFeedInfo::OfferCount() {
    CancelCalls("no answer");
    const int most = MostOf(chosenFood);
    countAdjust->Object().SetActive(most > 0);
    feedButton->SetInteractable(most > 0);
    if (most > 0)
        countAdjust->SetCount(1, most, 1);
    else
        addIntimacyExpText->SetText("");
}

void PetFeedInfo::Feed() {
    constexpr double answerSeconds = 1;
    if (MostOf(chosenFood) == 0) return;
    CommonServices::ServerManager().SUse.SendData(chosenFood, countAdjust->Count(), {guid});
    // Until the answer is there, nobody knows how much is left to be fed.
    feedButton->SetInteractable(false);
    CallLater("no answer", answerSeconds, [this] { OfferCount(); });
}

void PetFeedInfo::OnIntimacyLevel(const DataPacket::CObjPropShort& packet) {
    Refresh();
    if (packet.guid == guid) PlayIntimacyLevelUp().Forget();
}

/// The pet jumps for joy.
Task<> PetFeedInfo::PlayIntimacyLevelUp() {
    const auto* pet = ShownPet();
    if (!pet) co_return;
    const auto run = joys.Begin();
    const Ref<SceneObject> stage = &animator->Object();
    const ScopeExit leave([run, stage] {
        if (run && stage) stage->SetActive(false);
    });
    const auto place = size_t(pet->data.Element()) - 1;
    elementBgImage->SwitchOn(place < elementBgSprites.size());
    if (place < elementBgSprites.size()) elementBgImage->SetSprite(elementBgSprites[place]);
    stage->SetActive(true);

    const std::function<bool()> isCurrent = [run] { return bool(run); };
    co_await spine->SetSkeletonGraphic(std::make_shared<const PetData>(pet->data), true, true, isCurrent);
    if (!run) co_return;
    spine->ScreenSkeleton()->Tracks()->Set(0, "MM_i_happy_001", true);
    animator->SetTrigger("Pet_Intimacy");
    co_await animator->Through("Pet_Intimacy", this);
}

void PetFeedInfo::EndIntimacyLevelUp() {
    joys.End();
    animator->Object().SetActive(false);
}

}  // namespace client
