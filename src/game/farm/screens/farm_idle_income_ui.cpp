/*
 * Lets the player choose which pets work at the farm, see what they bring in, and collect it.
 * Three lineups carry the state: taps change lineup, the server's answers set saved in OnLineup,
 * and Save notes in sent what it asked for. Refresh redraws places, pages and buttons from them,
 * at once or, after pet packets, in the next Update. While lineup and saved differ, the rates are
 * those of the choice on screen and Save shows instead of Get; once they agree, the saved rates
 * and Get come back.
 */
#include "game/farm/screens/farm_idle_income_ui.h"

#include <algorithm>

#include "app/settings/web_url.h"
#include "core/number_tools.h"
#include "core/popup_text.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/farm/screens/idle_income_select_item_page.h"
#include "game/farm/screens/idle_income_select_mob_page.h"
#include "game/farm/screens/income_place.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/system/advertisement_ui.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(FarmIdleInComeUI)

namespace {

enum Command { SaveLineup = 2, OpenPlace = 3, TakeFilmBonus = 5 };

Question AskFor(Command command, const Values& data) {
    return {CommonServices::ServerManager().SGarden, int(command), data};
}

/// Null for nobody.
std::shared_ptr<Pet> PetOf(const std::string& guid) {
    const auto* pet = Player().pets.Find(guid);
    return pet ? *pet : nullptr;
}

// Blanks the guid but keeps its entry, because the size of a lineup is the number of open places.
void ForgetWhoIsGone(IdleInCome::Lineup& lineup) {
    for (auto& guid : lineup)
        if (!PetOf(guid)) guid.clear();
}

IdleInCome::Lineup SavedLineup() {
    auto lineup = Player().idleInCome->petGuids;
    ForgetWhoIsGone(lineup);
    return lineup;
}

/// What another place costs the owner of that many.
int PriceAfter(size_t places) {
    // With 2 places open this looks up the price of the third; without such a row it is 100 << 2,
    // so 400, and doubles with each further place.
    const auto* price = Find<args>(Format("unlock_idle_income_slot_{0:00}", places + 1));
    return price ? price->args_value : 100 << places;
}

bool IsEmpty(const IdleInCome::Lineup& lineup) {
    return std::ranges::all_of(lineup, &std::string::empty);
}

// {a, ""} is the beginning of {a, "", ""}, but not of {b, "", ""}. The sizes are compared first
// because a span must not be cut longer than it is.
bool BeginsWith(const IdleInCome::Lineup& lineup, const IdleInCome::Lineup& start) {
    return lineup.size() >= start.size() && std::ranges::equal(start, std::span(lineup).first(start.size()));
}

}  // namespace

void FarmIdleInComeUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    for (auto* request : {&saving, &claiming, &unlocking, &filming}) request->changed = [this] { Refresh(); };
    saving.answered = [this] {
        if (saved == sent) ShowPopupText(Text("idle_income_00014"));
    };
    claiming.answered = [this] { idleInComeSelectItemPage->ForgetUnclaimedRewards(); };
    idleInComeSelectMobPage->tapped = [this](const std::string& guid) { ClickPet(guid); };
    for (size_t i = 0; i < inComeMobList.size(); ++i) {
        inComeMobList[i]->tapped = [this, i] { ClickDropDownPet(i); };
        inComeMobList[i]->wanted = [this] { BtnUnLock(); };
    }
    subscriptions.Listen<&FarmIdleInComeUI::OnIncome>(NotifyKey::RefreshIdleInCome);
    subscriptions.Listen<&FarmIdleInComeUI::OnTime>(NotifyKey::RefreshIdleTime);
    subscriptions.Listen<&FarmIdleInComeUI::OnLineup>(IdleInCome::lineupArrived);
    subscriptions.Listen<&FarmIdleInComeUI::OnPreview>(IdleInCome::previewArrived);
    subscriptions.Listen<&FarmIdleInComeUI::ShowLevelUp>(NotifyKey::OnRewardUIClose);
    subscriptions.Listen<&FarmIdleInComeUI::RefreshLater>(packets.CPetAdd);
    subscriptions.Listen<&FarmIdleInComeUI::RefreshLater>(packets.CPetDel);
    subscriptions.Listen<&FarmIdleInComeUI::RefreshLater>(
        packets.CObjPropByte.subHandlers[CObjPropByteType::PetStatus]);
}

/// What is known already shows at once; the curtain waits for the news.
void FarmIdleInComeUI::OnShow(const Arg&) {
    loading.Reset("FarmIdleInComeUI");
    CommonServices::ServerManager().SClick.SendData("idleincome", "0");
    lineup = saved = SavedLineup();
    idleInComeSelectItemPage->Open();
    Refresh();
    ShowSavedRates();
}

void FarmIdleInComeUI::OnIncome() {
    if (!IsDisplayed()) return;
    Refresh();
    if (lineup == saved) ShowSavedRates();
    loading.CompleteWhenIdle();
}

void FarmIdleInComeUI::OpenWebUrl() {
    EWebViewerUI::Emit(WebUrlType::FarmIdleInCome);
}

// ---- how long they have worked

void FarmIdleInComeUI::Update() {
    if (isStale) Refresh();
    const int most = Table<ArgsManager>().IdleRewardMaxTime();
    // No running time counts as 0, and beyond the most the clock and the bar stand still: with a
    // most of 100, 130 seconds show as 100.
    const int seconds = std::min(IdleInCome::ElapsedSeconds().value_or(0), most);
    inComeTimeValue->SetText(TimeHelper::FormatTime(float(seconds), false));
    inComeTimeBar->SetSize(TimeHelper::CalculateProgress(float(seconds), float(most)));
    btnGet->SetInteractable(seconds > IdleInCome::leastSeconds && !claiming.IsPending());
}

void FarmIdleInComeUI::OnTime() {
    if (lineup == saved) ShowSavedRates();
}

void FarmIdleInComeUI::BtnGet() {
    // Without a running time the optional is empty, and an empty one compares false here, so
    // nothing is claimed.
    if (IdleInCome::ElapsedSeconds() >= IdleInCome::leastSeconds)
        claiming.Ask("claim", &IdleInCome::Claim, NotifyKey::RefreshIdleTime).Forget();
}

/// A new level shows once the player has seen his rewards, or has left.
void FarmIdleInComeUI::ShowLevelUp() {
    // Both the closing of the rewards and that of this screen lead here; the exchange sets the
    // points to 0, so a level is announced once.
    if (const int points = std::exchange(levelUpPoints, 0)) Announce(UIType::MasterLevelUp, points);
}

// ---- who is to work there

void FarmIdleInComeUI::Refresh() {
    isStale = false;
    // Both lists lose a vanished pet alike, or its loss would look like a change by the player and
    // bring up Save.
    for (auto* each : {&lineup, &saved}) ForgetWhoIsGone(*each);
    IdleInComeSelectItemPage::Arrows arrows;
    for (size_t i = 0; i < inComeMobList.size(); ++i) {
        auto& place = *inComeMobList[i];
        // With 2 open places, 0 and 1 show their pets, 2 is offered at its price and 3 is hidden.
        if (i > lineup.size()) {
            place.Hide();
        } else if (i == lineup.size()) {
            place.Offer(PriceAfter(i));
        } else {
            const auto pet = PetOf(lineup[i]);
            loading.Track(place.Show(pet), "helper");
            if (pet)
                for (const auto& drop : IdleInCome::DropWeightsOf(*pet)) arrows[drop.itemId] = drop.arrow;
        }
    }
    idleInComeSelectMobPage->Show(lineup);
    idleInComeSelectItemPage->Refresh(std::move(arrows));
    btnSave->Object().SetActive(lineup != saved);
    btnSave->SetInteractable(!saving.IsPending());
    btnGet->Object().SetActive(lineup == saved);
}

/// Whoever is tapped again leaves.
void FarmIdleInComeUI::ClickPet(const std::string& guid) {
    // From {a, ""}, tapping b gives {a, b}; tapping a then gives {"", b}, and c would take that
    // first gap. With no gap left there is a popup and nothing changes.
    auto place = std::ranges::find(lineup, guid);
    const bool isLeaving = place != lineup.end();
    if (!isLeaving) place = std::ranges::find(lineup, "");
    if (place == lineup.end()) return ShowPopupText(Text("idle_income_00007"));
    *place = isLeaving ? "" : guid;
    OnChosen();
}

void FarmIdleInComeUI::ClickDropDownPet(size_t place) {
    if (place >= lineup.size() || lineup[place].empty()) return;
    lineup[place].clear();
    OnChosen();
}

void FarmIdleInComeUI::OnChosen() {
    Refresh();
    if (IsEmpty(lineup))
        ShowRates("0", "0");
    else
        Player().idleInCome->RequestPreview(lineup);
}

void FarmIdleInComeUI::OnPreview(const Lineup& previewed, const std::string& coins, const std::string& experience) {
    // After quick taps an answer for {a, ""} may come when lineup is {a, b} already; it is
    // dropped.
    if (previewed == lineup) ShowRates(coins, experience);
}

void FarmIdleInComeUI::ShowSavedRates() {
    const auto& income = *Player().idleInCome;
    const bool isRunning = IdleInCome::ElapsedSeconds().has_value();
    ShowRates(ToText(isRunning ? income.coinUnit : 0), ToText(isRunning ? income.masterExpUnit : 0));
}

void FarmIdleInComeUI::ShowRates(const std::string& coins, const std::string& experience) {
    coinUnit->SetText(Text("idle_income_00018", coins));
    masterExpUnit->SetText(Text("idle_income_00019", experience));
}

/// What the player has changed since stays, unless the server has chosen otherwise.
void FarmIdleInComeUI::OnLineup() {
    const auto now = SavedLineup();
    // Expected are the lineup last sent, or the old one with places added. With saved {a} and the
    // player's choice {b}, an arriving {a, ""} turns the choice into {b, ""}; an arriving {c} that
    // was not sent replaces it.
    const bool isExpected = now == sent || BeginsWith(now, saved);
    if (!isExpected || lineup == saved) lineup = now;
    // A new place comes in empty. Equal sizes also let lineup == saved become true again.
    lineup.resize(now.size());
    saved = now;
}

// ---- what he asks for

Task<> FarmIdleInComeUI::Save() {
    const auto display = DisplayToken();
    // A copy, so that what is asked about, sent and compared is one lineup even if the choice
    // changes while the dialog is open.
    const auto wanted = lineup;
    if (IsEmpty(wanted) && !co_await AskConfirm({.content = Text("idle_income_00022")})) co_return;
    if (display.IsCancelled() || saving.IsPending()) co_return;
    sent = wanted;
    // The answer is matched by the number of places alone; whether it holds the same pets is
    // checked in saving.answered.
    const auto isAsLong = [](size_t places) { return Player().idleInCome->petGuids.size() == places; };
    saving.Ask("save the farm", AskFor(SaveLineup, wanted), {IdleInCome::lineupArrived, isAsLong, wanted.size()})
        .Forget();
}

bool FarmIdleInComeUI::TryConsumeUIManagerBack() {
    if (lineup == saved) return UIBase::TryConsumeUIManagerBack();
    AskToSave().Forget();
    return true;
}

/// Without that, everybody is where he was.
Task<> FarmIdleInComeUI::AskToSave() {
    const auto display = DisplayToken();
    // Neither answer closes the screen. A refusal makes lineup equal to saved, so the next back
    // goes through to UIBase; a yes to an empty lineup brings Save's own question too.
    const bool isToSave = co_await AskConfirm({.content = Text("idle_income_00015")});
    if (display.IsCancelled()) co_return;
    if (isToSave) co_return co_await Save();
    lineup = saved;
    Refresh();
    ShowSavedRates();
}

void FarmIdleInComeUI::BtnUnLock() {
    if (lineup.size() >= inComeMobList.size() || unlocking.IsPending()) return;
    const int price = PriceAfter(lineup.size());
    // The next place costs more, and an answer that was late may have brought this one.
    const auto unlock = [this, display = DisplayToken(), places = lineup.size()] {
        // The answer is there once the list is longer than before, as 3 places after 2.
        const auto isThere = [](size_t before) { return Player().idleInCome->petGuids.size() > before; };
        if (!display.IsCancelled() && lineup.size() == places)
            unlocking
                .Pay("another place for helpers", AskFor(OpenPlace, {0}), {IdleInCome::lineupArrived, isThere, places})
                .Forget();
    };
    SpendMobi(price, Text("idle_income_00008", UnitConverter::NumUnitToString(price)), unlock);
}

void FarmIdleInComeUI::BtnPlayAd() {
    if (Player().idleInCome->adCount <= 0) return ShowPopupText(Text("advertise00002"));
    if (filming.IsPending()) return;
    // He has earned it, even if he has left meanwhile.
    const auto take = [this, display = DisplayToken(), ask = AskFor(TakeFilmBonus, {})] {
        // Without the screen the question goes out by itself; with it, filming holds further films
        // back until the answer.
        display.IsCancelled() ? ask() : filming.Ask("film", ask, NotifyKey::RefreshIdleInCome).Forget();
    };
    WatchAdvertisement(AdvertisementRewardEnum::NONE, {.onRewarded = take}).Forget();
}

// ---- the guide

Control* FarmIdleInComeUI::PlotGuideControl(PlotGuideTargetId target) const {
    using enum PlotGuideTargetId;
    Control* control = nullptr;
    if (target == FarmIdleMobFirst) control = idleInComeSelectMobPage->IdleButtonAt(0);
    if (target == FarmIdleMobSecond) control = idleInComeSelectMobPage->IdleButtonAt(1);
    if (target == FarmIdleSave) control = btnSave.Get();
    if (target == FarmIdleGet) control = btnGet.Get();
    // A hidden control is no target: Save and Get take turns, so one of them gives null.
    return control && control->Object().IsActive() ? control : nullptr;
}

}  // namespace client
