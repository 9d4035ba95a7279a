#pragma once

#include <string>

namespace client {

struct ItemBase;

struct StoreTool {
    /// How much the player owns of what a shop takes.
    static int GetCurrencyCount(const std::string& itemGid);
};

struct ItemTool {
    /// How much the player owns of an item; -1 for what is not counted.
    static int MyOwenCount(const ItemBase& itemBase);
};

}  // namespace client
