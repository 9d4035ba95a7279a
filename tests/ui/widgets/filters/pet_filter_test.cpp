/*
 * Opens the pet filter dialog, flips toggles as a player would and looks at what reaches the
 * filter info once the dialog closes. The dialog writes into the info given to Show, and the
 * info's action stands for the list that would refresh.
 */
#include "engine/scene/component_type.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"
#include "ui/widgets/filters/pet_filter_ui.h"

namespace client {
namespace {

struct PetFilterTest : EngineTest {
    /// The toggle of a row, as the player sees it.
    Toggle& ToggleOf(const std::string& row, int value) {
        // Values count from 0 and object names from 1: element 2 is "elementToggles3". The row
        // must exist, as the result is dereferenced.
        return *ui.Object().FindDeep<Toggle>(row + "Toggles" + std::to_string(value + 1));
    }
    void Open() { ui.Show(&info); }

    PetFilterInfo& info = MakeScreen<PetFilterInfo>();
    PetFilterUI& ui = MakeScreen<PetFilterUI>();
    int refreshes = 0;
};

TEST_F(PetFilterTest, ChoiceCountsWhenTheDialogCloses) {
    ui.Init();
    info.filterAction = [&] { ++refreshes; };
    Open();
    ui.Close();
    // Closing without a change must not refresh the list.
    EXPECT_EQ(refreshes, 0);

    Open();
    ToggleOf("element", 2).SetOn(true);
    // Choosing one element clears the choice that stood before.
    EXPECT_FALSE(ToggleOf("element", 0).IsOn());
    ToggleOf("generation", 3).SetOn(true);  // not offered by this list
    ui.Close();
    EXPECT_EQ(refreshes, 1);
    EXPECT_EQ(info.petFilter.element, 2);
    EXPECT_EQ(info.petFilter.generation, 0);
}

}  // namespace
}  // namespace client
