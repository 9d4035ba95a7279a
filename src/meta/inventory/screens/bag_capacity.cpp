#include "meta/inventory/screens/bag_capacity.h"

#include "core/common_services.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

void CheckAddCapcity(BagData::Storage storage) {
    const auto& bag = *Player().bagData;
    const auto& args = Table<ArgsManager>();
    int current = 0, maximum = 0;
    switch (storage) {
        case BagData::Storage::Treasure:
            current = bag.treasureCapacity, maximum = args.MaxTreasureCapacity();
            break;
        case BagData::Storage::Item:
            current = bag.itemCapacity, maximum = args.MaxItemCapacity();
            break;
        case BagData::Storage::Pet:
            current = bag.petCapacity, maximum = args.MaxPetCapacity();
            break;
    }
    if (current >= maximum) return ShowPopupText(Text("400356"));

    const int cost = args.UpgradeBagCapacityCost();
    SpendMobi(cost, Text("PB000006", cost, args.UpgradeBagCapacityCount()), [storage] {
        enum { UpgradeBagCapacity = 5 };
        CommonServices::ServerManager().SSet.SendData(UpgradeBagCapacity, {int(storage)});
    });
}

}  // namespace client
