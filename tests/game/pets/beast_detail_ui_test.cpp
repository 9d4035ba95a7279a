/*
 * Opens the detail screen for a creature and reads back the skills, health bar and rates that it
 * shows. The same screen is shown again and again within a test, so these tests also catch what a
 * former creature leaves behind.
 */
#include "game/pets/screens/beast_detail_ui.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/enemy.h"
#include "game/pets/pet.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BeastDetailTest : public PlayerStateTest {
 protected:
    // Looks through the rows that are switched off too and keeps the ids of those switched on,
    // because a hidden row may still carry an id.
    static std::vector<std::string> SkillsShownFor(const Arg& creature) {
        UI().Show(UIType::BeastDetailUI, creature).Forget();
        EXPECT_TRUE(Shows(UIType::BeastDetailUI));
        std::vector<std::string> ids;
        for (const auto* row : Screen().GetAllBelow<SkillInfo>(Among::All))
            if (row->Object().IsSwitchedOn()) ids.push_back(row->id);
        return ids;
    }
    static SceneObject& Screen() { return UI().GetUI(UIType::BeastDetailUI)->Object(); }
};

TEST_F(BeastDetailTest, ListsTheSkillsThatItHasOrCouldHave) {
    AddPet("mine", "PT00001", 1200);
    const auto mine = *Player().pets.Find("mine");
    EXPECT_THAT(SkillsShownFor(mine), ElementsAre("SK100001"));
    EXPECT_THAT(SkillsShownFor(mine), ElementsAre("SK100001")) << "nothing stays of what showed before";

    // This is the pet in the player's state, so what is cleared here is missing the next time the
    // screen opens.
    mine->skills.clear();
    EXPECT_THAT(SkillsShownFor(mine), IsEmpty());
    const auto all = SkillsShownFor(BeastDetailUI::OpenArgs{mine, true});
    EXPECT_THAT(all, testing::Not(IsEmpty())) << "what its kind can learn";
    mine->guid.clear();
    EXPECT_EQ(SkillsShownFor(mine), all) << "a kind whose skills are left to chance";
}

TEST_F(BeastDetailTest, ShowsHowHealthyItIs) {
    Pet pet("PT00001", 1);
    pet.fightQuality.Hp = 300;
    pet.fightQuality.MaxHp = 1200;
    // Rates count in tenths of a percent, so 125 reads as 12.5%.
    pet.fightQuality.CriticalRate = 125;
    SkillsShownFor(pet);
    EXPECT_EQ(Screen().GetBelow<ScrollBar>()->Size(), 0.25f);
    EXPECT_EQ(Screen().FindDeep<Label>("criticalRateText")->Text(), "12.5%");
    // With no maximum there is no ratio to take, and the bar has to be empty.
    pet.fightQuality.MaxHp = 0;
    SkillsShownFor(pet);
    EXPECT_EQ(Screen().GetBelow<ScrollBar>()->Size(), 0);
}

}  // namespace
}  // namespace client
