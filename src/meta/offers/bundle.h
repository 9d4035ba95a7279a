#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <memory>

#include "core/deadline.h"
#include "data/tables/rows/product_data.h"
#include "engine/base/ordered_map.h"
#include "meta/inventory/item_list.h"

namespace client {

/// An offer of three packs that ends soon.
struct Bundle {
    static constexpr size_t maxCount = 3;

    /// Raises an error for what cannot be read, or names a pack that the catalogue lacks.
    explicit Bundle(const boost::json::array& data);

    struct Option {
        TableRow<product_data> product;
        std::vector<Reward> rewards;
        int amount = 0;  ///< -1 when it is sold out

        std::string IconKey() const { return "NpcIcon/" + product->product_icon + ".png"; }
    };

    int number = 0;
    std::string name;  ///< a text id
    std::array<Option, maxCount> options;
    Deadline end;
    /// "01:02:05", without the days.
    static std::string TimeLeftText(int64_t seconds);
};

/// The offers that run now. Each new one is shown as soon as the player stands in the hub with nothing else open.
class Bundles {
 public:
    void CTimeBundle(int cmd, const boost::json::array& data);

    const OrderedMap<int, std::shared_ptr<Bundle>>& All() const { return bundles; }
    /// Seconds that are left of the one that ends first; 0 without any.
    int BundlesMinCountdown() const;

 private:
    void Add(const boost::json::array& data);
    static void ShowNew(int number);

    OrderedMap<int, std::shared_ptr<Bundle>> bundles;
};

}  // namespace client
