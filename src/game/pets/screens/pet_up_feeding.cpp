/*
 * Feeds the shown kind and previews where a meal would take its intimacy. The chosen food and the
 * count lead to ShowMeal, which draws the preview and sets the button. Feed notes the kind in
 * fedKind and sends the request; OnSoulBeast takes the answer, clears fedKind, rereads the
 * intimacy and plays the outcome. While fedKind is set, ShowMeal keeps the button off and
 * OnAmounts does nothing.
 */
#include "game/pets/screens/pet_up_feeding.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/pet_intimacy.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/pets/pet.h"
#include "game/pets/widgets/attribute_texts.h"
#include "game/pets/widgets/intimacy_bar.h"
#include "game/pets/widgets/intimacy_joy.h"
#include "game/pets/widgets/pet_portrait.h"
#include "meta/inventory/owned_amounts.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(PetUpFeeding)

namespace {

constexpr int increaseIntimacy = 2;  // what is asked of a soul beast, and told of it

}  // namespace

void PetUpFeeding::Created() {
    Intimacy::CheckTable();
    subscriptions.Listen<&PetUpFeeding::OnSoulBeast>(CommonServices::ClientManager().CSoulBeast);
    subscriptions.Listen<&PetUpFeeding::OnAmounts>(amountsChanged);
    roleIntimacyBar->browsed = [this](int level) { Browse(level); };
    feedCountAdjust->updateHandler = [this] { ShowMeal(); };
    Extensions::On(*feedButton, [this] { Feed().Forget(); });
}

Task<> PetUpFeeding::Show(std::shared_ptr<const PetUpKind> kind) {
    shown = std::move(kind);
    fondness = shown ? shown->intimacy : Intimacy();
    roleIntimacyBar->Object().SetActive(shown != nullptr);
    roleStateTitleText->SetText(shown ? Text("intimacy02", shown->pet->Nickname()) : "");
    // Keeps the count from before, cut down to what the new kind can take.
    OfferCount(feedCountAdjust->Count());
    return {};
}

void PetUpFeeding::Leave() {
    // Cleared before ShowMeal, which would otherwise leave the button off.
    fedKind.clear();
    ShowMeal();  // what is left on the table can be given once the player is back
    intimacyLevelUpAnimation->Hide();
}

// ---- what is on the table

Task<> PetUpFeeding::ShowFoods() {
    // The pictures load side by side, and the returned task covers them all.
    std::vector<Task<>> pictures;
    foods.Fill(Intimacy::Foods(), [&](ItemIcon& icon, const std::string& food) {
        pictures.push_back(icon.SetItemAsync(Item(food, Player().GetMaterialAmount(food)), true));
        icon.Select(food == chosenFood);
        const auto tellMore = [food] { UI().Show(UIType::LinkInfoPage, food).Forget(); };
        // A click chooses a food the player has and opens the details of one he lacks; holding for
        // half a second opens the details in both cases.
        Extensions::On(*icon.button,
                       [this, food, tellMore] { Player().GetMaterialAmount(food) > 0 ? Choose(food) : tellMore(); },
                       ButtonClickSoundType::Common, {.longPress = tellMore, .holdTime = 0.5f});
    });
    return All(std::move(pictures));
}

void PetUpFeeding::Choose(const std::string& food) {
    chosenFood = food;
    ShowFoods().Forget();
    OfferCount(0);
}

int PetUpFeeding::MostFood() const {
    if (!shown) return 0;
    return fondness.MostFood(Player().GetMaterialAmount(chosenFood), Intimacy::GainOf(chosenFood));
}

void PetUpFeeding::OfferCount(int count) {
    // A count of 8 with room for 5 becomes 5, and with no kind shown it becomes 0.
    const int most = MostFood();
    feedCountAdjust->SetCount(std::min(count, most), most, 0);
}

/// Where it would lead to give all that.
void PetUpFeeding::ShowMeal() {
    const int count = feedCountAdjust->Count();
    // Widened before the multiplication, so that a large count times the gain cannot overflow an
    // int.
    const auto then = fondness.After(int64_t(count) * Intimacy::GainOf(chosenFood));
    if (count > 0)
        roleIntimacyBar->ShowMeal(fondness, then);
    else
        roleIntimacyBar->Show(fondness);
    ShowGains(then.level);
    feedButton->SetInteractable(count > 0 && fedKind.empty());
}

/// A look at another level; nothing is on offer meanwhile.
void PetUpFeeding::Browse(int level) {
    // Has to come before the other level is drawn, because a redraw through the counter's handler
    // would put the kind's own level back.
    Choose("");
    if (level != fondness.level) roleIntimacyBar->ShowOtherLevel(level);
    ShowGains(level);
}

void PetUpFeeding::ShowGains(int level) {
    const auto* row = Find<pet_intimacy>(level);
    if (!row) return Log::Error("[PetUpUI] pet_intimacy 缺少親密等級：level={}", level);
    ShowAttributes(roleStateNumberTexts, AttributeValueProvider::GetIntimacyBonuses(*row), AttributeForm::Gain);
}

/// What it has grown to, and what is left on the table.
void PetUpFeeding::Refresh() {
    const auto* spirit = shown ? Player().petSpirits.Find(shown->spirit.Id()) : nullptr;
    // If the spirit is not found, the last known intimacy stays.
    if (spirit) fondness = {(*spirit)->intimacyLv, (*spirit)->intimacyExp};
    ShowFoods().Forget();
    OfferCount(feedCountAdjust->Count());
}

// ---- the meal

Task<> PetUpFeeding::Feed() {
    const int count = feedCountAdjust->Count();
    // Without a shown kind MostFood is 0, so a count of one or more already fails here and shown
    // can be used below.
    if (feeding.IsPending() || count < 1 || count > MostFood()) co_return;
    fedKind = shown->spirit.Id();
    feedButton->SetInteractable(false);
    // Takes the preview off the bar while the answer is awaited.
    roleIntimacyBar->Show(fondness);
    // Other packets of the same type pass by here, so the command and the kind must both match.
    const auto isFed = [](const std::string& kind, const DataPacket::CSoulBeast& packet) {
        return packet.cmd == increaseIntimacy && packet.beastId == kind;
    };
    const CancelToken life(this);
    constexpr double patience = 1;
    co_await feeding.Pay(
        "treats for " + fedKind,
        {CommonServices::ServerManager().SSoulBeast, increaseIntimacy, fedKind, Values{chosenFood, count}},
        {CommonServices::ClientManager().CSoulBeast, isFed, fedKind}, CoveredRequest::Cover::None, patience);
    // The token is tested before the members are read. An empty fedKind means that OnSoulBeast or
    // Leave has already dealt with the meal; otherwise the wait ended without an answer, and the
    // page is opened for another try.
    if (life.IsCancelled() || feeding.IsPending() || fedKind.empty()) co_return;
    fedKind.clear();
    Refresh();
}

void PetUpFeeding::OnSoulBeast(const DataPacket::CSoulBeast& packet) {
    if (packet.cmd != increaseIntimacy) return;
    // These and the old intimacy are taken now, because fedKind is cleared and Refresh overwrites
    // fondness further down.
    const bool isFed = packet.beastId == fedKind, isShown = shown && packet.beastId == shown->spirit.Id();
    const auto before = fondness;
    if (isFed) {
        fedKind.clear();
        // Clears the table first, since Refresh would otherwise offer the old count again.
        OfferCount(0);
    }
    Refresh();
    if (!isShown) return;
    if (fondness.level > before.level) {
        // The bar fills from the start of the new level: on reaching level 3 with 40 points it
        // runs from 0 to 40 of level 3. This happens for any rise of the shown kind, fed from here
        // or not.
        roleIntimacyBar->FillUp({fondness.level, 0}, fondness);
        intimacyLevelUpAnimation->Play(shown->pet).Forget();
    } else if (isFed) {
        roleIntimacyBar->FillUp(before, fondness);
        portrait->PlayOnce("MM_i_happy_001");
    }
}

/// The answer to a meal shows them anyway.
void PetUpFeeding::OnAmounts() {
    if (fedKind.empty()) Refresh();
}

}  // namespace client
