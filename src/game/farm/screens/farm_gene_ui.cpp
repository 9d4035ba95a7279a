/*
 * Runs the farm screen on which pets are paired, place by place. Refresh is the centre:
 * notifications, taps and timers lead to it, and it draws the open place from PetGene, either as a
 * running pair through ShowPair or as a choice through ShowChoice. The choices live in chosen, a
 * pair of guids for each place, and are rid of unusable pets before they are drawn. StartMating,
 * Unlock and BtnGeneGetEgg send requests and leave the stored pairs alone; changes to those arrive
 * through PetGene's notifications.
 */
#include "game/farm/screens/farm_gene_ui.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/rows/mating_slot.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "game/eggs/screens/hatchery_box.h"
#include "game/farm/offspring.h"
#include "game/farm/screens/farm_gene_preview_group.h"
#include "game/farm/screens/gene_parent.h"
#include "game/farm/screens/gene_select_item_page.h"
#include "game/farm/screens/gene_time.h"
#include "game/farm/screens/mate_get_egg_animation.h"
#include "game/farm/screens/perfect_harmony_option.h"
#include "game/pets/pet.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(FarmGeneUI)

namespace {

constexpr const char* resonanceKey = Config::GameValues::resonanceKeyGid;

enum Command { BeginPair = 1, UnlockPlace = 3, TakeEgg = 4, BeginInHarmony = 6 };

Question Ask(Command command, int number, const Values& data) {
    return {CommonServices::ServerManager().SPetGene, int(command), number, data};
}

/// Null for nobody, and for one that the player no longer has.
std::shared_ptr<Pet> PetOf(const std::string& guid) {
    const auto* pet = Player().pets.Find(guid);
    return pet ? *pet : nullptr;
}

}  // namespace

void FarmGeneUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    for (int i = 0; i < PetGene::slotCount; ++i)
        Extensions::On(*bottlesToggles[size_t(i)], [this, i](bool isOn) {
            // The handler also hears when a toggle goes off, which must not count as a tap.
            if (isOn) TapPlace(i);
        });
    geneSelectMobPage->tapped = [this](const std::string& guid) { Choose(guid); };
    perfectHarmony->changed = time->ended = [this] { Refresh(); };

    subscriptions.Listen<&FarmGeneUI::OnFullInfo>(NotifyKey::UpdateGeneFullInfo);
    subscriptions.Listen<&FarmGeneUI::Refresh>(NotifyKey::UpdateGeneMateInfo);
    subscriptions.Listen<&FarmGeneUI::Refresh>(NotifyKey::UpdateGeneUnLock);
    subscriptions.Listen<&FarmGeneUI::RefreshLater>(NotifyKey::CActivityCtl);
    subscriptions.Listen<&FarmGeneUI::RefreshLater>(packets.CPetAdd);
    subscriptions.Listen<&FarmGeneUI::RefreshLater>(packets.CPetDel);
    subscriptions.Listen<&FarmGeneUI::RefreshLater>(packets.CObjPropByte.subHandlers[CObjPropByteType::PetStatus]);
    subscriptions.Listen<&FarmGeneUI::RefreshEggSlotCountTexts>(MobEggFactoryData::boxesArrived);
    subscriptions.Listen<&FarmGeneUI::RefreshEggSlotCountTexts>(MobEggFactoryData::boxChanged);
    subscriptions.Listen<&FarmGeneUI::RefreshEggSlotCountTexts>(MobEggFactoryData::unlocksChanged);
}

/// What is known since the login shows at once; the curtain waits for the news.
void FarmGeneUI::OnShow(const Arg&) {
    // Has to come before OpenPlace, whose Refresh already tracks the loading of the parents.
    loading.Reset("FarmGeneUI");
    CommonServices::ServerManager().SClick.SendData("ui_gene_main", "");
    mobiInfo->SetData(PlayerData::mobiId, true);
    resonanceKeyInfo->SetData(resonanceKey);
    RefreshEggSlotCountTexts();
    OpenPlace(0);
}

void FarmGeneUI::OnFullInfo() {
    // Refreshed first, so that the parents of the new data are tracked before the loading may
    // complete.
    Refresh();
    loading.CompleteWhenIdle();
}

void FarmGeneUI::Update() {
    // Refresh takes the mark away again, so several changes marked before one update cost a single
    // redraw.
    if (isStale) Refresh();
}

void FarmGeneUI::Refresh() {
    isStale = false;
    if (!IsDisplayed()) return;
    // Comes before the drawing, because ShowChoice takes the contents of chosen as they are.
    ForgetWhoIsBusy();
    ShowPlaces();
    const auto* pair = Player().petGene->PairAt(place);
    const bool isReady = pair && pair->GetRemainingTime() < 1, isInHarmony = pair && pair->IsInHarmony();
    geneSelectMobPage->Object().SetActive(!pair);
    geneSelectItemPage->Object().SetActive(pair && !isReady);
    getGroup->SetActive(isReady);
    matingBackground->SetSprite(isInHarmony ? perfectHarmonyBackgroundSprite : normalMatingBackgroundSprite);
    matingEgg->SetActive(pair && !isInHarmony);
    perfectHarmonyEgg->SetActive(isInHarmony);
    pair ? ShowPair(*pair) : ShowChoice();
}

// ---- the places

void FarmGeneUI::ShowPlaces() {
    constexpr const char* nextIsReady = "next";
    // Each refresh sets these calls anew; without cancelling, the old ones would pile up.
    CancelCalls(nextIsReady);
    for (int i = 0; i < PetGene::slotCount; ++i) {
        // Until the first lock message the array holds zeros, so the places count as Locked.
        const int state = Player().petGene->unlock[size_t(i)];
        const auto* pair = Player().petGene->PairAt(i);
        const int seconds = pair ? pair->GetRemainingTime() : 0;
        auto& toggle = bottlesToggles[size_t(i)]->Object();
        toggle.SetActive(state != PetGene::NotOffered);
        toggle.FindDeep("Lock")->SetActive(state == PetGene::Locked);
        toggle.FindDeep("Free")->SetActive(!pair);
        toggle.FindDeep("Busy")->SetActive(seconds > 0);
        toggle.FindDeep("Ready")->SetActive(pair && seconds <= 0);
        // A pair with 90 seconds left asks for a refresh in 90 seconds, which then moves its place
        // from Busy to Ready without any message from the server.
        if (seconds > 0) CallLater(nextIsReady, seconds, [this] { RefreshLater(); });
    }
}

void FarmGeneUI::TapPlace(int tapped) {
    const int state = Player().petGene->unlock[size_t(tapped)];
    if (state == PetGene::Open) return OpenPlace(tapped);
    // The tapped place does not become the current one, so the mark goes back to the place that is
    // still open.
    Extensions::SetOnly(bottlesToggles, size_t(place));
    if (state == PetGene::Locked) OfferPlace();
}

/// A pet that is still on its way does not come any more.
void FarmGeneUI::OpenPlace(int opened) {
    for (size_t side = 0; side < parents.size(); ++side)
        if (!parents[side]->IsThere()) chosen[size_t(place)][side].clear();
    // Only now, since the clearing above is meant for the place that is being left. What follows
    // works on the new one.
    place = opened;
    Extensions::SetOnly(bottlesToggles, size_t(place));
    geneSelectItemPage->Show(place);
    Refresh();
}

void FarmGeneUI::OfferPlace() {
    if (unlocking.IsPending()) return;
    const auto* price = Find<mating_slot>(2);
    // Without the row the price is 1 key or 1000 mobi.
    const int keys = price ? price->mat_unlock_ticket : 1, mobi = price ? price->mat_unlock_mobi : 1000;
    const int owned = Player().GetValue(resonanceKey);
    // The dialog may outlive this screen.
    const auto ifOpen = [display = DisplayToken()](std::function<void()> action) {
        return [=] {
            if (!display.IsCancelled()) action();
        };
    };
    const auto cancel = ifOpen([this] { OpenPlace(0); });
    // An answer that was late may open the place meanwhile.
    const auto unlock = [&](Payment by) {
        // The lock states are copied as they are when the offer is made. If 1, 0, -1, -1 has
        // become 1, 1, -1, -1 by the time the player agrees, nothing is paid.
        return ifOpen([this, by, states = Player().petGene->unlock] {
            if (Player().petGene->unlock == states) Unlock(by);
        });
    };
    // Keys go before mobi: who has enough of both is offered only the keys, and who has too little
    // of both gets just a message.
    if (owned >= keys)
        return ShowConfirm(ConfirmSpendArgs{.title = Text("mating00011"),
                                            .itemId = resonanceKey,
                                            .amountOwned = owned,
                                            .amountSpent = keys,
                                            .content = Text("mating00038", keys),
                                            .confirm = unlock(Payment::Keys),
                                            .cancel = cancel});
    if (Player().mobi >= mobi) return SpendMobi(mobi, Text("mobi_check_035", mobi), unlock(Payment::Mobi), cancel);
    ShowConfirm(ConfirmMessageArgs{.title = Text("mating00009"), .content = Text("mating00010")});
}

/// The server opens the next one, whichever was tapped.
void FarmGeneUI::Unlock(Payment by) {
    unlocking.Pay("another place for a pair", Ask(UnlockPlace, place, {int(by)}), NotifyKey::UpdateGeneUnLock).Forget();
}

// ---- who has an egg

void FarmGeneUI::ShowPair(const PetGene::PetGeneMateData& pair) {
    ShowParents({pair.guid01, pair.guid02});
    time->Show(pair);
    // The pair has already begun, so the option is no longer on offer.
    perfectHarmony->Withdraw();
    choiceHint->SetActive(false);
    btnStart->SetActive(false);
    previewGroup->Object().SetActive(false);
}

void FarmGeneUI::ShowChoice() {
    const auto& pair = chosen[size_t(place)];
    const auto left = PetOf(pair[0]), right = PetOf(pair[1]);
    const bool isComplete = left && right;
    ShowParents(pair);
    // Offered before the time is worked out, as IsChosen below must speak of these two pets and
    // not of those shown before.
    perfectHarmony->OfferTo(left.get(), right.get());
    if (isComplete)
        time->ShowAhead(PetGene::MatingTime(*left, *right, perfectHarmony->IsChosen()));
    else
        time->Clear();
    choiceHint->SetActive(!isComplete);
    btnStart->SetActive(isComplete);
    previewGroup->Object().SetActive(isComplete);
    if (isComplete) previewGroup->Show(Offspring::Of(*left, *right));

    std::set<std::string> elsewhere;
    // Compared by address, not by content: two places may hold equal pairs, for example when both
    // are empty. With A and B chosen in another place, both end up in elsewhere for the page that
    // offers the pets.
    for (const auto& other : chosen)
        if (&other != &pair) elsewhere.insert(other.begin(), other.end());
    geneSelectMobPage->Show(pair, std::move(elsewhere));
}

void FarmGeneUI::ShowParents(const Pair& pair) {
    for (size_t side = 0; side < parents.size(); ++side)
        loading.Track(parents[side]->Show(PetOf(pair[side])), "parent");
}

/// The first one stands on the left. A third one takes the place of the second, and whoever is tapped again leaves.
void FarmGeneUI::Choose(const std::string& guid) {
    auto& pair = chosen[size_t(place)];
    // From A and B, tapping C gives A and C. Tapping A instead leaves the left side empty and B on
    // the right, and the next pet then goes to the left.
    if (const auto known = std::ranges::find(pair, guid); known != pair.end())
        known->clear();
    else
        pair[pair[0].empty() ? 0 : 1] = guid;
    Refresh();
}

void FarmGeneUI::Drop(int side) {
    chosen[size_t(place)][size_t(side)].clear();
    Refresh();
}

void FarmGeneUI::ForgetWhoIsBusy() {
    // A choice goes when its pet is gone or is mating, or when its place has a pair. The last case
    // empties the choice once a pairing has begun, so the place starts afresh after its egg is
    // taken.
    for (int i = 0; i < PetGene::slotCount; ++i)
        for (auto& guid : chosen[size_t(i)])
            if (const auto pet = PetOf(guid); !pet || pet->isMating || Player().petGene->PairAt(i)) guid.clear();
}

Task<> FarmGeneUI::StartMating() {
    // Taken before the first question, because the screen may close while the player is thinking.
    // After the questions nothing is sent unless this same display still stands.
    const auto display = DisplayToken();
    const bool isInHarmony = perfectHarmony->IsChosen(), isLast = previewGroup->Shown().IsBeyondLastGeneration();
    if (isLast && !co_await AskConfirm({.content = Text("mating00020")})) co_return;
    if (isInHarmony && !co_await AskConfirm({.content = Text("activity_10099"), .confirmText = Text("410002")}))
        co_return;
    if (display.IsCancelled()) co_return;
    if (isInHarmony && !perfectHarmony->IsChosen()) co_return Refresh();  // its event has just ended
    // Read only after the questions and as copies: a refresh in the meantime may have cleared one
    // of the two, and then nothing is sent.
    const auto [left, right] = chosen[size_t(place)];
    if (left.empty() || right.empty()) co_return;
    // The request names the place from 1, the awaited notification from 0, as SetMateData returns
    // it. An update for another place is therefore not the number asked for here.
    co_await pairing.Send({.name = "mating",
                           .ask = Ask(isInHarmony ? BeginInHarmony : BeginPair, place + 1, {left, right}),
                           .answer = Reply(NotifyKey::UpdateGeneMateInfo, place)});
}

// ---- where the eggs go

void FarmGeneUI::RefreshEggSlotCountTexts() {
    int open = 0, filled = 0;
    for (int number = 1; number <= HatcheryBox::count; ++number) {
        const auto state = HatcheryBox(number).state;
        // Relies on the order of the states: one that reaches Egg has also reached Empty and
        // counts in both numbers. One box with an egg and one empty box give 2 open and 1 filled.
        open += state >= HatcheryBox::Empty;
        filled += state >= HatcheryBox::Egg;
    }
    eggSlotMaxCountText->SetText(ToText(open));
    eggSlotHasMobCountText->SetText(ToText(filled));
}

void FarmGeneUI::BtnGeneGetEgg() {
    // An egg needs a free box to go to, so without one no request is sent.
    if (!HatcheryActions::CheckEmptyBox()) return;
    // Waits for the start of the egg animation, which PetGene asks for when the finished egg
    // arrives, and not for a change of the pair.
    collecting.Send({.name = "get-egg", .ask = Ask(TakeEgg, place + 1, {""}), .answer = MateGetEggAnimation::begun})
        .Forget();
}

}  // namespace client
