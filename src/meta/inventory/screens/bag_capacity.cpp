#include "meta/inventory/screens/bag_capacity.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "core/subscriptions.h"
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

struct Enlargement : ProcessWide {
    void Ask(BagData::Storage of);
    void OnCapacity() {
        if (CapacityOf(storage) > before) request.Answer();
    }

    CoveredRequest request;
    BagData::Storage storage = BagData::Storage::Pet;
    int before = 0;
    Subscriptions subscriptions{this};
};

ProcessState<Enlargement> enlargement;

void Enlargement::Ask(BagData::Storage of) {
    storage = of;
    before = CapacityOf(of);
    subscriptions.Listen<&Enlargement::OnCapacity>(CommonServices::ClientManager().CPropShort);
    const auto ask = [of] {
        enum { UpgradeBagCapacity = 5 };
        CommonServices::ServerManager().SSet.SendData(UpgradeBagCapacity, {int(of)});
    };
    request.Pay("more room " + std::to_string(int(of)), ask).Forget();
}

}  // namespace

/// Until the server has answered, or will not answer any more, nobody is asked to pay again.
void CheckAddCapcity(BagData::Storage storage) {
    if (enlargement->request.IsPending()) return;
    const auto& args = Table<ArgsManager>();
    const int current = CapacityOf(storage);
    if (current >= MostFor(storage)) return ShowPopupText(Text("400356"));

    const int cost = args.UpgradeBagCapacityCost();
    SpendMobi(cost, Text("PB000006", cost, args.UpgradeBagCapacityCount()), [storage, current] {
        if (CapacityOf(storage) == current) enlargement->Ask(storage);  // else an answer was late
    });
}

}  // namespace client
