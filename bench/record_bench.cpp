/*
 * Measures what it costs to turn parsed JSON rows into pet_base records. Table makes one text for
 * each layout of members, and Rows either parses it only or also reads its rows, so the gap
 * between the two timings of a layout is the cost of reading. The text is made before the timed
 * loop and does not count.
 */
#include <benchmark/benchmark.h>

#include <boost/json/monotonic_resource.hpp>
#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

#include "data/tables/rows/pet_base.h"
#include "engine/base/record.h"

/// Reading a table's rows, against parsing their text without reading any row.
namespace {

using client::pet_base;

enum Members { All, FewerThanFields, Backwards };

/// A thousand rows of 46 fields.
std::string Table(Members members) {
    pet_base row;
    int number = 0;
    // Values differ from field to field: a string in first place gets "PT10001", a number there
    // 37, and a number in second place 74.
    engine::Access::AllFields<pet_base>([&](std::string_view, auto field) {
        if constexpr (std::is_same_v<decltype(row.*field), std::string&>)
            row.*field = "PT" + std::to_string(10'000 + ++number);
        else
            row.*field = ++number * 37;
    });
    const auto whole = engine::ToJson(row).as_object();
    boost::json::object json;
    // FewerThanFields leaves out members 0, 4, 8 and so on, which is 12 of 46. Backwards starts
    // from the last one; a Boost.JSON object keeps the order of insertion, so the text has it too.
    for (size_t i = 0; i < whole.size(); ++i) {
        if (members == FewerThanFields && i % 4 == 0) continue;
        const auto& [name, value] = whole.begin()[members == Backwards ? whole.size() - 1 - i : i];
        json[name] = value;
    }
    return boost::json::serialize(boost::json::array(1000, json));
}

template <Members members, bool isRead>
void Rows(benchmark::State& state) {
    const std::string text = Table(members);
    for (auto _ : state) {
        // Declared before the rows, which live in it and so must be destroyed first.
        boost::json::monotonic_resource memory;
        const auto rows = boost::json::parse(text, &memory);
        for (const auto& json : rows.get_array()) {
            if (!isRead) break;
            pet_base row;
            engine::ReadRecord(json.get_object(), row);
            benchmark::DoNotOptimize(row);
        }
    }
    state.SetBytesProcessed(state.iterations() * int64_t(text.size()));
}

BENCHMARK(Rows<All, false>)->Name("all members, parsed only");
BENCHMARK(Rows<All, true>)->Name("all members, read");
BENCHMARK(Rows<FewerThanFields, false>)->Name("some missing, parsed only");
BENCHMARK(Rows<FewerThanFields, true>)->Name("some missing, read");
BENCHMARK(Rows<Backwards, false>)->Name("another order, parsed only");
BENCHMARK(Rows<Backwards, true>)->Name("another order, read");

}  // namespace
