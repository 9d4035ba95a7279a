/*
 * Sells more room in one of the storages. CheckAddCapcity stops at the table's limit, then offers
 * the price; once the player agrees, Enlarge sends the request, which is over when the capacity
 * has grown. A storage that is neither Treasure nor Item is treated as the pets'.
 */
#include "meta/inventory/screens/bag_capacity.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/base/process_state.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/covered_request.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

int CapacityOf(BagData::Storage storage) {
    const auto& bag = *Player().bagData;
    return storage == BagData::Storage::Treasure ? bag.treasureCapacity
           : storage == BagData::Storage::Item   ? bag.itemCapacity
                                                 : bag.petCapacity;
}

int MostFor(BagData::Storage storage) {
    const auto& args = Table<ArgsManager>();
    return storage == BagData::Storage::Treasure ? args.MaxTreasureCapacity()
           : storage == BagData::Storage::Item   ? args.MaxItemCapacity()
                                                 : args.MaxPetCapacity();
}

// One request for the whole process, so while room for pets is pending, none for treasures can be
// bought either.
ProcessState<CoveredRequest> enlargement;

void Enlarge(BagData::Storage storage) {
    constexpr int upgradeBagCapacity = 5;
    // The capacity from before the request is kept for comparison: with 50 before, a packet that
    // leaves it at 50 does not count, one that makes it 55 does.
    const auto isLarger = [](BagData::Storage which, int before) { return CapacityOf(which) > before; };
    enlargement
        ->Pay("more room " + std::to_string(int(storage)),
              {CommonServices::ServerManager().SSet, upgradeBagCapacity, Values{int(storage)}},
              {CommonServices::ClientManager().CPropShort, isLarger, storage, CapacityOf(storage)})
        .Forget();
}

}  // namespace

/// Until the server has answered, or will not answer any more, nobody is asked to pay again.
void CheckAddCapcity(BagData::Storage storage) {
    if (enlargement->IsPending()) return;
    const auto& args = Table<ArgsManager>();
    const int current = CapacityOf(storage);
    if (current >= MostFor(storage)) return ShowPopupText(Text("400356"));

    const int cost = args.UpgradeBagCapacityCost();
    // The capacity is compared again on agreement: if it was 50 at the offer and is 55 by now,
    // nothing is sent.
    SpendMobi(cost, Text("PB000006", cost, args.UpgradeBagCapacityCount()), [storage, current] {
        if (CapacityOf(storage) == current) Enlarge(storage);  // else an answer was late
    });
}

}  // namespace client
