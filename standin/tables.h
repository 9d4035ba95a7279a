#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/base/record_list.h"

namespace standin {

/// Where a file of the catalog lies, such as GameData/args.json; for tests that play with tables of their own. Without
/// a function it is in the game's catalog again.
void ReadTablesFrom(std::function<std::string(const std::string& address)> placeOf);

/// What was read of a table, or is to be filled; it stays until tables come from somewhere else.
std::shared_ptr<void>& KeptTable(std::type_index row);
std::string ReadTable(std::string_view name);

/// The rows of one of the game's tables, in their order. It is read once; the classes are in src/data/tables/rows/.
template <class Row>
const std::vector<Row>& Table() {
    auto& kept = KeptTable(typeid(Row));
    if (!kept) {
        const auto rows = std::make_shared<std::vector<Row>>();
        engine::ReadRecords<Row>(ReadTable(engine::Access::Name<Row>()), [&](Row&& row, std::string_view wrong) {
            if (!wrong.empty()) throw std::runtime_error(std::string(engine::Access::Name<Row>()) + " has a bad row");
            rows->push_back(std::move(row));
        });
        kept = rows;
    }
    return *static_cast<const std::vector<Row>*>(kept.get());
}

/// The first row with that value in that field, `Find(&item_data::IT_ID, id)`; null when there is none.
template <class Row, class Field>
const Row* Find(Field Row::*field, const std::type_identity_t<Field>& value) {
    for (const Row& row : Table<Row>())
        if (row.*field == value) return &row;
    return nullptr;
}

/// The things in a reward, with their amounts; none for an unknown one.
std::vector<std::pair<std::string, int>> RewardOf(const std::string& rewardId);

/// One of the numbers that tune the game, by its name in `args`; raises for an unknown one.
int Arg(const std::string& name);

}  // namespace standin
