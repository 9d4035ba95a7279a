#pragma once

#include "data/tables/rows/wishing_pool_data.h"
#include "engine/task/task.h"

namespace client {

enum class GachaponType { ONE, TEN };

/// What a draw takes: tickets, and premium currency for each one that is missing.
struct GachaPrice {
    GachaPrice(const wishing_pool_data& pool, GachaponType type);

    int tickets = 0;  ///< that it costs
    int owned = 0;    ///< of them
    int mobi = 0;
};

/// Costs nothing, and lets the player draw until he likes what he would get.
inline bool OffersFirst(const wishing_pool_data& pool) {
    return pool.cost_10x == 0;
}

/// Before a draw, asks the player whatever he should know: that a storage is full, that premium currency will be spent,
/// or that it does not suffice. True when he draws.
engine::Task<bool> AgreesToDraw(wishing_pool_data pool, GachaponType type);

}  // namespace client
