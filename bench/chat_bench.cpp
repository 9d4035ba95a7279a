#include <benchmark/benchmark.h>

#include "social/channels.h"

namespace client {
namespace {

/// What was said while the player was away, in one packet.
void ManyLinesAtOnce(benchmark::State& state) {
    boost::json::array rows;
    for (int i = 0; i < state.range(0); ++i)
        rows.push_back(boost::json::array{i + 1, 1700000000 + 60 * i, "guid", "Has anyone seen a fox?", "Lin", 1, 1});
    for ([[maybe_unused]] auto _ : state) {
        Channel channel(ChannelType::CHANNEL_WORLD);
        channel.AddHistory(rows);
    }
}
BENCHMARK(ManyLinesAtOnce)->Arg(100)->Arg(10000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace client
