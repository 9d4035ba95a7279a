/*
 * Checks that observed values return to their initial state in a common reset, and that the
 * server's time runs on from the moment it was told.
 */
#include "data/state/data_observer.h"

#include "data/state/server_data.h"
#include "tests/support/engine_test.h"
#include "tests/support/stepped_time.h"

namespace client {
namespace {

TEST(DataObserver, ResetsTogetherWithTheOthersThatTakePart) {
    std::vector<int> heard;
    // The first returns to 7 on a reset; the second opts out through its flag and keeps its value.
    DataObserver<int> one([] { return 7; }), alone({}, false);
    one.updateCallback = alone.updateCallback = [&](int value) { heard.push_back(value); };
    one.SetData(1), alone.SetData(2);
    one.Notify(3);
    EXPECT_EQ(one.GetData(), 1) << "telling is not keeping";
    { const DataObserver<int> gone; }
    // Reset() hands back a function that does the work. The observer destroyed just before must no
    // longer be called by it.
    DataReset::Reset()();
    EXPECT_EQ(one.GetData(), 7);
    EXPECT_EQ(alone.GetData(), 2);
    one.SetData(4);
    EXPECT_EQ(heard, std::vector({1, 2, 3})) << "nobody listens after a reset";
}

class ServerTimeTest : public EngineTest {};

TEST_F(ServerTimeTest, GoesOnWhileTheGameRests) {
    SteppedTime time;
    time.Install();
    const ServerTimeData told{DateTime::Of(2025, 8, 15, 14)};
    time.Pass(5);
    EXPECT_EQ(told.CurrentServerTime(), DateTime::Of(2025, 8, 15, 14, 0, 5));
}

}  // namespace
}  // namespace client
