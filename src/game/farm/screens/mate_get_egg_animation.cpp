/*
 * Plays the entrance of an egg by the element of its pet, then opens a card with the generation
 * and the gains. Play waits for removeTime and calls AniEnd, which a press of back can also do
 * earlier. An egg without a movement skips the entrance. Either way ends in GiveWayToCard, which
 * shows the card before it closes this page.
 */
#include "game/farm/screens/mate_get_egg_animation.h"

#include "core/string_tool.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "game/eggs/screens/comn_egg.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/pets/beast_data.h"
#include "game/pets/widgets/attribute_texts.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(MateGetEggAnimation)
REGISTER(FarmUI_EggLevelUp)

namespace {

/// Empty for an element without a colour of its own.
std::string MovementOf(const std::string& petId) {
    constexpr const char* movements[] = {"Blue_Egg", "Red_Egg", "Green_Egg"};
    const int element = int(PetData(petId).Element());
    // Elements count from 1 and the array from 0, so element 2 gives Red_Egg. Anything outside 1
    // to 3 is logged and gets no movement.
    if (element >= 1 && element <= 3) return movements[element - 1];
    Log::Info("[MateGetEggAnimation] 獲得蛋動畫: {}, 起出範圍:水火風 三色值", element);
    return {};
}

}  // namespace

void MateGetEggAnimation::OnShow(const Arg& egg) {
    shown = egg.To<PetGeneGetEggData>();
    Log::Info("[顯示 獲得蛋動畫] id: {}", shown.EggItemID);
    if (shown.EggItemID.empty()) return Close();
    Play(MovementOf(shown.PetID)).Forget();
}

Task<> MateGetEggAnimation::Play(std::string movement) {
    if (movement.empty()) {
        co_await GiveWayToCard();
        // The card is up and this page may have closed by now; begun is static, so it can still be
        // raised.
        co_return begun();
    }
    animator->SetTrigger(movement);
    begun();
    co_await Delay(removeTime, DisplayToken());
    AniEnd();
}

/// Who does not want to see it to its end goes on, and misses nothing.
bool MateGetEggAnimation::TryConsumeUIManagerBack() {
    AniEnd();
    return true;
}

void MateGetEggAnimation::AniEnd() {
    // The timer and the back press can both lead here, so the rest runs only if the transition can
    // begin.
    if (!TryBeginUITransition("mate-get-egg-animation-exit")) return;
    Log::Info("[MateGetEggAnimation] 領蛋動畫結束: 重刷基因所");
    const Ref<MateGetEggAnimation> self = this;
    // The page may be gone when the transition calls this, and then there is nothing left to do.
    UI().PlayUIExitTransition([self] { return self ? self->GiveWayToCard() : Task<>(); }).Forget();
}

Task<> MateGetEggAnimation::GiveWayToCard() {
    const Ref<MateGetEggAnimation> self = this;
    CommonServices::ServerManager().SClick.SendData("ui_gene_main", "");
    co_await UI().ShowNext(UIType::FarmUI_EggLevelUp, shown);
    // The page can disappear while the card opens, so it is closed only if it still exists.
    if (self) self->Close();
}

void FarmUI_EggLevelUp::OnShow(const Arg& egg) {
    const auto shown = egg.To<PetGeneGetEggData>();
    comnEgg->SetData(ItemBase::Make(shown.EggItemID).get(), true);
    GenarationTxt->SetText(Text("pet_generation01", shown.Generation));
    ShowAttributes(valueTxt, shown.Stats, AttributeForm::Gain);
}

void FarmUI_EggLevelUp::ToHatch() {
    Close();
    HatcheryActions::GoToHatchery();
}

}  // namespace client
