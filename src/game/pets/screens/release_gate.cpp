/*
 * Asks the main storyline whether a configured step is unlocked, and names that same step in the
 * popup when it is not.
 */
#include "game/pets/screens/release_gate.h"

#include "core/popup_text.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "story/quests/storyline_group.h"

namespace client {

bool CheckReleaseUnlocked() {
    const auto* gate = Find<args>("releasebtn_plot");
    // A value of 120 gives "PL120"; without the row, "PL" alone is asked for.
    const std::string step = gate ? "PL" + ToText(gate->args_value) : "PL";
    if (Player().storylineGroup->CheckIsUnlock(int(StorylineType::Main), step)) return true;
    ShowPopupText(Text("NotUnlockedYet", Text(step)));
    return false;
}

}  // namespace client
