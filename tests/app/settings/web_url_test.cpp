/*
 * Checks how GetEndpoint builds the address of a page from the config in the catalog and adds who
 * asks, with signs such as @, / and the space percent-encoded.
 */
#include "app/settings/web_url.h"

#include "core/settings/player_setting.h"
#include "tests/support/engine_test.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

class WebUrlTest : public EngineTest {
 protected:
    // The account and guid outlive the test, so they are emptied for the next one.
    ~WebUrlTest() override { PlayerSetting::Login::account = PlayerSetting::Login::guid = ""; }
};

TEST_F(WebUrlTest, PagesLearnWhoAsksAndWhatFor) {
    using Config::WebUrl::GetEndpoint;
    TestCatalog::Install().files["Resources/ConfigSetting.json"] =
        R"({"webUrls": {"None": "https://a.test/?none", "Mail": "https://a.test/?mail"}})";
    PlayerSetting::Login::account = "me@a.test";
    PlayerSetting::Login::guid = "g/1 2";
    EXPECT_EQ(GetEndpoint(WebUrlType::Mail, 1), "https://a.test/?mail&account=me%40a.test&guid=g%2F1%202&lesson=1");
    EXPECT_EQ(GetEndpoint(WebUrlType::Mail, "v7", 0),
              "https://a.test/?mail&gid=v7&account=me%40a.test&guid=g%2F1%202&lesson=0");
    // Gacha has no entry, so the address under None is returned, with nothing added.
    EXPECT_EQ(GetEndpoint(WebUrlType::Gacha, 1), "https://a.test/?none");
}

}  // namespace
}  // namespace client
