#pragma once

#include <boost/json/object.hpp>
#include <map>
#include <memory>
#include <string>

#include "engine/base/record.h"

namespace client {

struct ItemBase;

/// What something that is opened by name was given; empty when that is missing, or something else.
template <class T = std::string>
T ArgumentOf(const boost::json::object& args, std::string_view name) {
    T value{};
    if (const auto* given = args.if_contains(name)) engine::ReadValue(*given, value);
    return value;
}

// What screens are shown with when they are opened by name.

enum class MapType { Adventure = 1, Tower = 2, Resource = 3, Explore = 4 };

struct MapArgs {
    MapType type = MapType::Adventure;
    bool isAuto = false;
};

/// The panels of the mall; of the gift park, the tab that is open.
enum class MallType { CoinMine = 0, GiftPark = 1, MoonCard = 2, SpecialGift = 3 };

struct MallArgs {
    MallType type = MallType::CoinMine;
    int GiftParkOpenToggleIndex = 0;
};

/// The tabs of the backpack.
enum class BackpackKind { Pet = 0, Treasure = 1 };

/// The pages of the beast master.
enum class FairytaleType { Prophecy = 0, Bless = 1, Season = 2 };

/// The quests of an offer, and its activity.
struct FirstRechargeArgs {
    int questType = 0;
    std::string eventId;
};

/// An item whose use needs a choice, and what the player would like to find in it.
struct SelectableItemUIArgs {
    std::shared_ptr<ItemBase> item;
    std::map<std::string, int> missingItems;
};

}  // namespace client
