/*
 * Turns a JSON document that holds one table by columns into a static list of row structs. Load
 * matches the document's type to a list, and ReadColumns fills that list member by member. Input
 * that does not fit surfaces as an exception.
 */
#include "spare/tables/game_data_table.h"

#include <stdexcept>

#include "engine/base/record.h"

namespace client {
namespace {

template <class Row>
void ReadColumns(const boost::json::value& fields, std::vector<Row>& rows) {
    // Cleared first, so a load replaces rows rather than merging, and a column that raises later
    // does not bring the old rows back.
    rows.clear();
    engine::Access::AllFields<Row>([&](std::string_view name, auto member) {
        const auto* values = engine::FindPath(fields, std::string(name) + ".Values");
        if (!values || !values->is_array()) throw std::invalid_argument("no column " + std::string(name));
        const auto& column = values->get_array();
        // The longest column sets the row count: with 3 and then 5 values there are 5 rows, and
        // the last two keep their defaults in the shorter column.
        if (rows.size() < column.size()) rows.resize(column.size());
        for (size_t i = 0; i < column.size(); ++i)
            if (!column[i].is_null() && !engine::ReadValue(column[i], rows[i].*member))
                throw std::invalid_argument("a value of column " + std::string(name) + " does not fit");
    });
}

}  // namespace

void GameData::Table::Load(std::string_view data) {
    // Empty input leaves the lists as they are.
    if (data.empty()) return;
    const auto document = engine::ParseJson(data);
    const auto *type = document ? engine::FindPath(*document, "Type") : nullptr,
               *fields = document ? engine::FindPath(*document, "Fields") : nullptr;
    if (!type || !type->is_string() || !fields) throw std::invalid_argument("this is no table in columns");

    bool isKnown = false;
    const auto readAs = [&](std::string_view name, auto& rows) {
        if (type->get_string() != name) return;
        ReadColumns(*fields, rows);
        isKnown = true;
    };
    readAs("boss_base", boss_base);
    readAs("item_data", item_data);
    readAs("mob_base", mob_base);
    readAs("npc_data", npc_data);
    readAs("pet_base", pet_base);
    readAs("GameData.Pre_QQ", Pre_QQ);
    readAs("qq_data", qq_data);
    if (!isKnown) throw std::invalid_argument("no table of type " + std::string(type->get_string()));
}

}  // namespace client
