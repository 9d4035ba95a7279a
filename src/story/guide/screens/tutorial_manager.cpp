/*
 * Turns a lesson's number into what the player gets to see and into a message to the server.
 * Lesson 1 has a path of its own; the other known numbers go through Give, which opens a help page
 * if the lesson has one, waits a frame, takes the mask away for some lessons and then reports.
 * Report only sends: it does not touch the flags in the player's data that IsDone reads.
 */
#include "story/guide/screens/tutorial_manager.h"

#include <algorithm>
#include <map>
#include <vector>

#include "app/settings/web_url.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "net/mud_server_mgr.h"
#include "story/guide/screens/first_lesson.h"
#include "story/guide/screens/help_page.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

// Besides the first one, which tries out the guide's own means, there are three kinds of lessons.
constexpr int recordedOnly[] = {2, 7, 10, 11, 27, 29, 31};
// For these, Give hides TutorialMaskUI one frame after the lesson began, if it is showing.
constexpr int closingMask[] = {3, 6, 8, 14, 15, 17, 18, 19, 20};

struct HelpPage {
    WebUrlType type;
    std::vector<const char*> guidedAt = {};  ///< at these steps of the story the guide shows a page of its own
};
// Keyed by lesson. The map is built at the first call and then stays, so Give can hold an iterator
// into it. Lessons may share a page, as 30 and 40 do.
const std::map<int, HelpPage>& HelpPages() {
    using enum WebUrlType;
    static const std::map<int, HelpPage> pages = {{4, {StageInfo}},
                                                  {5, {TeamEditor, {"PL10006"}}},
                                                  {9, {FarmIdleInCome, {"PL10007"}}},
                                                  {12, {Tower, {"PL10032"}}},
                                                  {13, {PetGet}},
                                                  {16, {Gacha}},
                                                  {21, {MiniMap}},
                                                  {22, {PetDetail}},
                                                  {23, {PetTransform, {"PL10016"}}},
                                                  {24, {TreasureGet, {"PL10029", "PL10031"}}},
                                                  {25, {TreasureDetail, {"PL10031"}}},
                                                  {26, {TreasureUpcycling, {"PL10029"}}},
                                                  {28, {Weather}},
                                                  {30, {Boss}},
                                                  {32, {Shuraba}},
                                                  {33, {Rainbow}},
                                                  {34, {Mail}},
                                                  {35, {FightUIHelp}},
                                                  {36, {BookBeast}},
                                                  {37, {BookTreasure}},
                                                  {38, {BookMedal}},
                                                  {39, {BookCloth}},
                                                  {40, {Boss}},
                                                  {41, {Rainbow}},
                                                  {42, {PetUp}}};
    return pages;
}

// Does not know lesson 1: DoTutorialFlow handles that before it asks, and DoTutorialFinish(1)
// sends nothing.
bool IsLesson(int id) {
    return std::ranges::count(recordedOnly, id) || std::ranges::count(closingMask, id) || HelpPages().contains(id);
}

// Shows nothing while the main story is at one of the page's guidedAt steps; lesson 24, for
// example, opens no page at PL10029 or PL10031. Give reports the lesson all the same.
void ShowPage(const HelpPage& page) {
    const auto isMainPlot = [](const char* step) { return Player().storylineGroup->IsMainPlot(step); };
    if (std::ranges::any_of(page.guidedAt, isMainPlot)) return;
    const int asLesson = page.type == WebUrlType::Gacha ? 0 : 1;
    ShowHelpPage(Config::WebUrl::GetEndpoint(page.type, asLesson)).Forget();
}

}  // namespace

// Lessons count from 1 and flags from 0, so lesson 24 is the flag at index 23. A lesson beyond the
// end is not done. Testing for > 0 first keeps 0 and negative numbers from becoming huge indexes.
bool TutorialManager::IsDone(int lesson) {
    const auto& flags = Player().lessons;
    return lesson > 0 && size_t(lesson) <= flags.size() && flags[size_t(lesson) - 1] == '1';
}

void TutorialManager::DoTutorialFlow(int lesson) {
    if (lesson == 1)
        TryOutTutorialMask().Forget();
    else if (IsLesson(lesson))
        Give(lesson).Forget();
}

void TutorialManager::DoTutorialFinish(int lesson) {
    if (IsLesson(lesson)) Report(lesson);
}

// The page is started but not awaited, so the report follows a frame later and not when the player
// closes the page. For a recordedOnly lesson, only the wait and the report remain.
Task<> TutorialManager::Give(int lesson) {
    const auto page = HelpPages().find(lesson);
    if (page != HelpPages().end()) ShowPage(page->second);
    co_await NextFrame();
    if (std::ranges::count(closingMask, lesson) && UI().CheckIsShowing(UIType::TutorialMaskUI))
        UI().Hide(UIType::TutorialMaskUI);
    Report(lesson);
}

// Takes numbers that IsLesson does not know, too; the TutorialMark values, from 51 on, depend on
// that.
void TutorialManager::Report(int lesson) {
    enum { LessonDone = 1 };
    Log::Info("向Server發送完成教學標記 : {}", lesson);
    CommonServices::ServerManager().SSet.SendData(LessonDone, {lesson});
}

}  // namespace client
