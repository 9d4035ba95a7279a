/*
 * Checks the panel that describes one stage: who may fight there, how it is won, and whether it
 * shows at all. The fixture alters the SG101001 row in the stage table, shows a Stage made from it
 * and reads the labels back by node name. Each check thus depends on the last restriction shown.
 */
#include "game/stages/screens/stage_detail_info.h"

#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "tests/support/player_state.h"
#include "tests/support/screens.h"

namespace client {
namespace {

using testing::HasSubstr;

class StageDetailInfoTest : public PlayerStateTest {
 protected:
    StageDetailInfo& panel = MakeScreen<StageDetailInfo>();

    std::string TextOf(const char* name) const {
        return panel.Object().FindDeep(name)->GetBelow<Label>(Among::All)->PlainText();
    }
    void ShowRestricted(const char* type, const char* variable) {
        auto row = *Find<stage_data>("SG101001");
        row.stage_res_type = type;
        row.stage_res_variable = variable;
        Table<stage_data>().Alter(row);
        panel.Show(std::make_shared<Stage>("SG101001"), 21);
    }
};

TEST_F(StageDetailInfoTest, TellsWhoMayFightAndHowItIsWon) {
    ShowRestricted("", "");
    const auto open = TextOf("stageResDesc");
    ShowRestricted("111", "2");
    EXPECT_THAT(TextOf("stageResDesc"), testing::AllOf(testing::Ne(open), HasSubstr(Text("410495"))));
    ShowRestricted("110", "PT00001");
    EXPECT_THAT(TextOf("stageResDesc"), HasSubstr(Text(PetData("PT00001", 1).Name())));
    // An id that names no pet must empty the text, not leave the name from the call before.
    ShowRestricted("110", "nobody");
    EXPECT_EQ(TextOf("stageResDesc"), "");
    EXPECT_THAT(TextOf("winCondDesc"), HasSubstr("30"));
}

TEST_F(StageDetailInfoTest, HidesWhatThePlayerDoesNotKnow) {
    panel.Show("SG999999", 1);
    EXPECT_FALSE(panel.Object().IsActive());
    // A panel hidden for SG999999 has to come back with the next stage that is known.
    ShowRestricted("", "");
    EXPECT_TRUE(panel.Object().IsActive());
}

}  // namespace
}  // namespace client
