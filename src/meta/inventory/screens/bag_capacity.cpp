#include "meta/inventory/screens/bag_capacity.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/base/process_state.h"
#include "engine/base/scope_exit.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/covered_request.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

namespace {

ProcessState<CoveredRequest> enlargement;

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

Task<> Enlarge(BagData::Storage storage) {
    const auto onCapacity = [storage, before = CapacityOf(storage)](const DataPacket::CPropShort&) {
        if (CapacityOf(storage) > before) enlargement->Answer();
    };
    auto answers = CommonServices::ClientManager().CPropShort.handler.Add(onCapacity);
    const ScopeExit end([&answers] { answers.End(); });
    const auto ask = [storage] {
        enum { UpgradeBagCapacity = 5 };
        CommonServices::ServerManager().SSet.SendData(UpgradeBagCapacity, {int(storage)});
    };
    co_await enlargement->Pay("more room " + std::to_string(int(storage)), ask);
}

}  // namespace

/// Until the server has answered, or will not answer any more, nobody is asked to pay again.
void CheckAddCapcity(BagData::Storage storage) {
    if (enlargement->IsPending()) return;
    const auto& args = Table<ArgsManager>();
    const int current = CapacityOf(storage);
    if (current >= MostFor(storage)) return ShowPopupText(Text("400356"));

    const int cost = args.UpgradeBagCapacityCost();
    SpendMobi(cost, Text("PB000006", cost, args.UpgradeBagCapacityCount()), [storage, current] {
        if (CapacityOf(storage) == current) Enlarge(storage).Forget();  // else an answer was late
    });
}

}  // namespace client
