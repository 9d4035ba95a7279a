/*
 * Carries out what the player can do with the boxes of the hatchery: it reads prices and progress,
 * asks where a choice costs something, and sends numbered commands to the server. Commands share
 * one helper that takes the box and any extra values. Ways to other facilities share another,
 * which hands the closing of screens to the router as a callback. The price text and the unlock
 * dialog rest on the same test of the coins owned, so they name the same way to pay.
 */
#include "game/eggs/screens/hatchery_actions.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/incubate_slot.h"
#include "data/tables/table.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/training/beast_master_data.h"
#include "net/mud_server_mgr.h"
#include "router/system_ui_manager.h"
#include "story/quests/story_gate.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"

namespace client::HatcheryActions {

namespace {

constexpr const char *exploration = "NC00009", *pairingHouse = "NC00005";

// These go to the server as plain numbers, so they have to agree with what it expects under
// SEggHatch.
enum Command { HatchEgg = 1, UnlockBox = 5, EmptyBox = 6, BeginTraining = 9 };

void Send(Command command, int box, const Values& data = {}) {
    CommonServices::ServerManager().SEggHatch.SendData(command, box, data);
}

/// How much of a price the player owns; red when it is too little.
std::string Share(int owned, int price) {
    // Owning 30 of 50 gives a red 30 followed by "/50"; owning exactly 50 stays uncoloured.
    const auto has = ToText(owned);
    return (owned < price ? StringTool::Color(has, "red") : has) + "/" + ToText(price);
}

void GoTo(const std::string& facility, std::function<void()> before = {}) {
    if (auto* router = SystemUiManager::Instance())
        router->TryStartFacilityEntryTransition(facility, [before = std::move(before)] {
            // Runs ahead of CloseNormalAll, so the caller's step comes before the general closing.
            // Without a router neither happens.
            if (before) before();
            UI().CloseNormalAll();
        });
}

void KeepUnlockAnimations() {
    Player().unlockData->isShowUnlockAni = false;
}

}  // namespace

// Owning exactly the price is enough. False can also mean that the table has no such box, which is
// why PriceOf and AskToUnlock look up the row themselves.
bool HasCoinsFor(int box) {
    const auto* price = Find<Incubate_slot>(box);
    return price && Player().GetValue(price->hatch_coin) >= price->unlock_hatch_coin;
}

std::string PriceOf(int box) {
    const auto* price = Find<Incubate_slot>(box);
    if (!price) return {};
    if (HasCoinsFor(box)) return Text("410505", price->unlock_hatch_coin);
    // Too few coins: both prices show as owned/needed, the premium currency first.
    return Text("egg_slot_01", Share(Player().mobi, price->unlock_mobi),
                Share(Player().GetValue(price->hatch_coin), price->unlock_hatch_coin));
}

void AskToUnlock(int box) {
    // Travels as the extra value of UnlockBox and tells the server which currency was chosen.
    enum Payment { ByMobi = 1, ByHatchCoin = 2 };
    const auto* price = Find<Incubate_slot>(box);
    if (!price) return Log::Error("[孵育所] Incubate_slot 找不到孵化位 {}", box);
    // The currency is settled before the dialog opens, and each callback carries its own payment
    // value. Nothing is sent until the player confirms.
    if (!HasCoinsFor(box))
        return SpendMobi(price->unlock_mobi, Text("mobi_check_013", price->unlock_mobi),
                         [box] { Send(UnlockBox, box, {ByMobi}); });
    ShowConfirm(ConfirmSpendArgs{.title = Text("PB000005"),
                                 .itemId = price->hatch_coin,
                                 .amountOwned = Player().GetValue(price->hatch_coin),
                                 .amountSpent = price->unlock_hatch_coin,
                                 .content = Text("410505", price->unlock_hatch_coin),
                                 .confirm = [box] { Send(UnlockBox, box, {ByHatchCoin}); }});
}

// The unlock check comes before the question, so a caller gets the same false for a closed feature
// as for a player who declines.
Task<bool> AskToRelease(bool isEgg) {
    if (!CheckReleaseUnlocked()) co_return false;
    if (isEgg)
        co_return co_await AskConfirm(
            {.title = Text("PB000005"), .content = InLanguage("確定要捨棄這顆蛋嗎？", "Throw this egg away?")});
    co_return co_await AskConfirm({.title = Text("TEAM000006"), .content = Text("Incubate_10007")});
}

void Hatch(int box) {
    Send(HatchEgg, box, {""});
}

void Release(int box) {
    Send(EmptyBox, box);
}

void TrainWithoutBooks(int box) {
    // Empties the selection first, so that books from an earlier choice don't linger when the
    // training begins.
    Player().beastMasterData->SelectFables = {};
    Send(BeginTraining, box);
}

bool CanChooseBooks() {
    return !Player().beastMasterData->GetUnlockProphecyList().empty() && IsStoryBeyond("PL10001");
}

bool CheckEmptyBox() {
    if (Player().mobEggFactoryData->HasEmptySlot()) return true;
    // The message shows either way, but while the guide is leading to the hatchery its confirm
    // button gets no action of its own.
    ShowConfirm(ConfirmMessageArgs{.content = Text("EGZO000005"),
                                   .confirm = IsGuidedToHatchery() ? nullptr : GoToHatchery,
                                   .confirmText = Text("EGZO000026")});
    return false;
}

bool IsGuidedToHatchery() {
    return Player().storylineGroup->IsMainPlot("PL10003");
}

bool IsExplorationOpen() {
    return Player().unlockData->IsOpen(exploration);
}

bool IsPairingHouseOpen() {
    return Player().unlockData->IsOpen(pairingHouse);
}

void GoToExploration() {
    GoTo(exploration);
}

void GoToPairingHouse() {
    GoTo(pairingHouse, KeepUnlockAnimations);
}

void GoToHatchery() {
    // The callback closes the egg and map screens by type, then marks the newest egg's box as the
    // one to show; GoTo closes the remaining normal screens after it.
    GoTo("NC00002", [] {
        for (const auto type : {UIType::ComnUI_GetEgg, UIType::EggFound_Animation, UIType::EggZoneUI,
                                UIType::ExploreMap, UIType::BigMapUI})
            UI().Close(type);
        Player().mobEggFactoryData->boxToShow = Player().mobEggFactoryData->newestEgg;
        KeepUnlockAnimations();
    });
}

}  // namespace client::HatcheryActions
