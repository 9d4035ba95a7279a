/*
 * Tests the preview of what the stars bring, which is first prepared for one creature and star and
 * then shown for that creature. Show opens nothing unless PrepareAsync has finished for the same
 * id, so the helper runs frames until it is done.
 */
#include "game/pets/screens/pet_up_preview_ui.h"

#include "data/tables/rows/pet_upgrade.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"

namespace client {
namespace {

class PreviewTest : public PlayerStateTest {
 protected:
    PreviewTest() {
        auto row = *Find<pet_upgrade>("AW0014");
        // The value stands after the comma: 360 appears as +360 once the preview is leafed on to
        // star 4.
        row.point_1 = "2,360";
        Table<pet_upgrade>().Alter(row);
        preview.Close();
    }
    void Prepare(int star) {
        const auto preparing = preview.PrepareAsync("PT00001", star);
        EXPECT_TRUE(StepUntil([&] { return preparing.IsDone(); }));
    }
    std::string Read(const char* label) { return preview.Object().FindDeep<Label>(label)->Text(); }

    PetUpPreviewUI& preview = MakeScreen<PetUpPreviewUI>();
};

TEST_F(PreviewTest, LeafsThroughTheStarsAndComesBackToTheReachedOne) {
    Prepare(3);
    preview.Show("PT00001");
    EXPECT_EQ(Read("starNowText"), "3");
    EXPECT_EQ(Read("abilityLevelText"), "1");
    Finger().Tap("rightArrowButton");
    EXPECT_EQ(Read("starNowText"), "4");
    EXPECT_EQ(Read("abilityLevelText"), "2");
    EXPECT_EQ(Read("stateValueTexts1"), "+360");
    EXPECT_EQ(Read("stateValueTexts2"), "+16");
    Finger().Tap("closeButton");
    preview.Show("PT00001");
    EXPECT_EQ(Read("starNowText"), "3");
    // Star 15 is the last, so there is nothing to leaf on to and the right arrow goes.
    Prepare(15);
    EXPECT_FALSE(preview.Object().IsActive()) << "it closes with the creature that it showed";
    preview.Show("PT00001");
    EXPECT_FALSE(preview.Object().FindDeep("rightArrowButton")->IsActive());
}

TEST_F(PreviewTest, OpensOnlyForTheCreatureThatIsReady) {
    preview.Show("PT00001");
    Prepare(3);
    preview.Show("PT00002");
    EXPECT_FALSE(preview.Object().IsActive());
}

}  // namespace
}  // namespace client
