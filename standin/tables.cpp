/*
 * Finds, reads and keeps the game's JSON tables, and answers lookups in two of them. Table asks
 * KeptTable for its slot and calls ReadTable only while that is empty.
 */
#include "standin/tables.h"

#include <fstream>
#include <iterator>

#include "data/tables/numbered_fields.h"
#include "data/tables/rows/args.h"
#include "data/tables/rows/reward_data.h"

namespace standin {

namespace {

std::function<std::string(const std::string&)> place;
std::map<std::type_index, std::shared_ptr<void>> tables;

}  // namespace

void ReadTablesFrom(std::function<std::string(const std::string& address)> placeOf) {
    place = std::move(placeOf);
    // What was read from the old place must not be served for the new one. Rows and references
    // from Table are invalid after this.
    tables.clear();
}

std::shared_ptr<void>& KeptTable(std::type_index row) {
    // A row type not seen before gets an empty slot, which tells Table to read the file.
    return tables[row];
}

std::string ReadTable(std::string_view name) {
    if (name == "EVENT_mating") name = "event_mating";  // the only file that is called otherwise
    const std::string address = fmt::format("GameData/{}.json", name);
    std::ifstream file(place ? place(address) : "catalog/" + address, std::ios::binary);
    if (!file) throw std::runtime_error("the game has no table " + std::string(name));
    return std::string(std::istreambuf_iterator<char>(file), {});
}

std::vector<std::pair<std::string, int>> RewardOf(const std::string& rewardId) {
    const auto* reward = Find(&client::reward_data::reward_id, rewardId);
    if (!reward) return {};
    const auto items = client::NumberedFields<std::string>(*reward, "item_id_");
    const auto amounts = client::NumberedFields<int>(*reward, "item_amount_");
    std::vector<std::pair<std::string, int>> things;
    // Stops at the first empty item, so the fields "a", "b", "", "c" give two things.
    for (size_t i = 0; i < items.size() && !items[i].empty(); ++i) things.emplace_back(items[i], amounts[i]);
    return things;
}

int Arg(const std::string& name) {
    const auto* row = Find(&client::args::args_id, name);
    if (!row) throw std::runtime_error("the game has no argument " + name);
    return row->args_value;
}

}  // namespace standin
