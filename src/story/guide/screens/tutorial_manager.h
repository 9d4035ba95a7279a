#pragma once

#include <string>

#include "core/service.h"
#include "data/state/neighbours.h"

namespace client {

/// What the server remembers as having happened once, beside the lessons.
enum class TutorialMark { Opening = 51, NormalTen = 52, FirstGetSPet = 53 };

/// The lessons of the game: each explains something when the player first comes to it. The server keeps which are
/// done, and one counts as done only when the server says so.
class TutorialManager final : public ServiceBase, public ITutorial {
 public:
    void UpdateTutorialLessonState(const std::string& flags) override;
    bool IsDoTutorial(int lesson) const override;
    void DoTutorialFlow(int lesson) override;
    void DoTutorialFinish(int lesson) override;
    void DoTutorialEndActive(int) override {}

    /// Tells the server that a lesson is done, or that a mark has been reached.
    static void Report(int lesson);

 private:
    Task<> Give(int lesson);

    std::string progress;  // a "0" or "1" for each lesson, from the first one on
};

}  // namespace client
