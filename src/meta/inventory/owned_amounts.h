#pragma once

#include <string>

#include "engine/base/event.h"

namespace client {

struct ItemBase;

/// The server has changed how much the player owns of anything: an item, a material or a currency. All models know it.
inline engine::Event<> amountsChanged;

struct StoreTool {
    /// How much the player owns of what a shop takes.
    static int GetCurrencyCount(const std::string& itemGid);
};

struct ItemTool {
    /// How much the player owns of an item; -1 for what is not counted.
    static int MyOwenCount(const ItemBase& itemBase);
};

}  // namespace client
