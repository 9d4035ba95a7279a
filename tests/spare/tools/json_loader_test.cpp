/*
 * Checks that a JsonLoader reads several files at once and still reports that it is done when one
 * of them is broken.
 */
#include "spare/tools/json_loader.h"

#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

struct Row {
    int id = 0;
    std::string name;
    RECORD(Row, id, name)
};

TEST_F(EngineTest, FilesAreReadSideBySideAndABrokenOneHoldsNobodyUp) {
    auto& catalog = TestCatalog::Install();
    // Both rows have the id 1, and the first one read keeps the key.
    catalog.files["Tables/a.json"] = R"([{"id": 1, "name": "first"}, {"id": 1, "name": "second"}])";
    catalog.files["Tables/b.json"] = "[{";
    LogRecorder log;
    JsonLoader loader("Tables");
    bool isDone = false;
    std::map<int, Row> rows;
    loader.LoadJsonData<int, Row>(
        "a", [](const Row& row) { return row.id; }, [&](std::map<int, Row> read) { rows = std::move(read); });
    // The broken file must not reach its callback; it leaves one line in the error log instead.
    loader.LoadJsonFile<std::vector<Row>>("b", [](auto) { FAIL(); });
    loader.AddListener([&] { isDone = true; });
    EXPECT_FALSE(isDone);
    Step();
    EXPECT_TRUE(isDone);
    EXPECT_EQ(rows.at(1).name, "first");
    EXPECT_THAT(log.errors, testing::ElementsAre(testing::HasSubstr("Failed to deserialize Tables/b.json")));
    // The loader must let go of its files once they are read, the broken one included.
    EXPECT_THAT(Assets::Held(), testing::IsEmpty());
}

}  // namespace
}  // namespace client
