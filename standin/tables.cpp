#include "standin/tables.h"

#include <fstream>
#include <iterator>

#include "data/tables/rows/args.h"

namespace standin {

namespace {

std::function<std::string(const std::string&)> place;
std::map<std::type_index, std::shared_ptr<void>> tables;

}  // namespace

void ReadTablesFrom(std::function<std::string(const std::string& address)> placeOf) {
    place = std::move(placeOf);
    tables.clear();
}

std::shared_ptr<void>& KeptTable(std::type_index row) {
    return tables[row];
}

std::string ReadTable(std::string_view name) {
    const std::string address = fmt::format("GameData/{}.json", name);
    std::ifstream file(place ? place(address) : "catalog/" + address, std::ios::binary);
    if (!file) throw std::runtime_error("the game has no table " + std::string(name));
    return std::string(std::istreambuf_iterator<char>(file), {});
}

int Arg(const std::string& name) {
    const auto* row = Find(&client::args::args_id, name);
    if (!row) throw std::runtime_error("the game has no argument " + name);
    return row->args_value;
}

}  // namespace standin
