#pragma once

#include <string>

#include "core/service.h"
#include "data/state/neighbours.h"

namespace client {

/// What the server remembers as having happened once, beside the lessons.
enum class TutorialMark { Opening = 51, NormalTen, FirstGetSPet, FirstGiftsShown, FilmSeen };

/// The lessons of the game: each explains something when the player first comes to it. The server keeps which are
/// done, and one counts as done only when the server says so.
class TutorialManager final : public ServiceBase, public ITutorial {
 public:
    bool IsDoTutorial(int lesson) const override { return IsDone(lesson); }
    void DoTutorialFlow(int lesson) override;
    void DoTutorialFinish(int lesson) override;
    void DoTutorialEndActive(int) override {}

    /// Tells the server that a lesson is done.
    static void Report(int lesson);
    static void Report(TutorialMark mark) { Report(int(mark)); }
    /// Whether the server has it among the lessons that are done.
    static bool IsDone(int lesson);
    static bool IsDone(TutorialMark mark) { return IsDone(int(mark)); }

 private:
    Task<> Give(int lesson);
};

}  // namespace client
