/*
 * Answers whether a feature is open by comparing a step's id with the progress of the main
 * storyline. The shop and release checks build that id from table values and pass it to
 * CheckStoryBeyond, which adds the popup to the silent test in IsStoryBeyond.
 */
#include "story/quests/story_gate.h"

#include "core/popup_text.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/args.h"
#include "data/tables/table.h"
#include "data/tables/world_tables.h"
#include "story/quests/storyline_group.h"

namespace client {

std::string StoryStep(int number) {
    return "PL" + ToText(number);
}

bool IsStoryBeyond(const std::string& step) {
    return Player().storylineGroup->CheckIsUnlock(int(StorylineType::Main), step);
}

bool CheckStoryBeyond(const std::string& step) {
    if (IsStoryBeyond(step)) return true;
    ShowPopupText(Text("NotUnlockedYet", Text(step)));
    return false;
}

bool CheckShopUnlocked() {
    return CheckStoryBeyond(StoryStep(Table<ArgsManager>().ShopUnlockMissionId()));
}

bool CheckReleaseUnlocked() {
    const auto* gate = Find<args>("releasebtn_plot");
    return CheckStoryBeyond(gate ? StoryStep(gate->args_value) : "PL");
}

}  // namespace client
