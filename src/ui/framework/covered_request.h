#pragma once

#include <memory>

#include "core/ui_type.h"
#include "engine/base/arg.h"
#include "engine/task/cancellation.h"
#include "ui/framework/question.h"
#include "ui/framework/scene_transition.h"

namespace client {

/// Asks the server for something, once, and hears the answer. A member of the screen:
///
///     CoveredRequest hunting{this};
///
///     hunting.changed = [this] { RefreshButton(); };   // grey while IsPending()
///     hunting.answered = [this] { Close(); };          // also when the answer comes late
///
/// What costs something is asked for by `Pay`. The order says what the player gets, what is sent, and what answers it:
///
///     hunting.Pay("egg hunt", {server.SEggHunt, zone, bait}, packets.CEggHunt).Forget();
///
/// Only the server settles it, whether or not the player is still looking. Whoever asks again before, even from a
/// screen that was opened anew, waits for the first answer and pays nothing; if he wants something else by now, he has
/// to ask for that once more. The server counts as having refused when it says something else instead, and as having
/// dropped what it does not answer within a minute.
///
/// `Ask` does the same for what costs nothing, and `Fetch` for what is to show. `Send` is for anything else, mostly
/// under a curtain that lifts when the answer has opened what it opens, when the time is up, and when no answer will
/// come, because the server refused, the connection broke, a dialog wants to know something first, or whoever asked is
/// gone.
///
///     care.Send({.name = "egg care",
///                .ask = AskForBoxes,
///                .answer = MobEggFactoryData::boxesArrived,
///                .opens = {UIType::EggCareUI, slot}}).Forget();
///
/// Where no message alone is the answer, pass it on to `Answer`, whether or not this still waits. `GiveUp` drops a wish
/// that the player has given up.
class CoveredRequest {
 public:
    enum class Cover {
        Curtain,
        LoadingPicture,  ///< for what takes longer
        AlreadyDown,     ///< by a transition that waits for this, or by the picture that says "please wait"
        None,            ///< the player can go on, or leave; after a second a word says that the server is being asked
    };
    static constexpr double longestSilence = 15;

    /// What an answer leads to: anything that a function does, or a screen in the place of the one that shows.
    struct Opening : AsyncAction {
        using AsyncAction::AsyncAction;
        Opening(const AsyncAction& action) : AsyncAction(action) {}
        Opening(UIType screen, engine::Arg obj = {});
    };
    struct Order {
        std::string name;                   ///< for the log
        std::function<void()> before = {};  ///< done first, under the cover
        Question ask = {};
        std::optional<Reply> answer = {};  ///< else `Answer` says that it is there
        Opening opens = {};                ///< under the cover; late, only while the screen is in front
        double seconds = longestSilence;   ///< until the player can go on without an answer
        Cover cover = Cover::Curtain;
        bool leavesServer = false;  ///< then neither a lost connection nor a message of the server ends it
    };

    /// The owner, mostly `this`, is a screen that has to stay open, or any other component that has to exist.
    explicit CoveredRequest(engine::Component* of) : owner(of) {}
    CoveredRequest() = default;

    std::function<void()> changed;   ///< at the tap, and when the player can go on
    std::function<void()> answered;  ///< the player has got what he asked for last

    // Both go on when the cover has lifted; true when the answer came in time and the owner is still there. Refused
    // while this request is pending, and while another curtain is down: the player has tapped twice. A screen that asks
    // as it opens waits for its own curtain.
    engine::Task<bool> Send(Order order) { return Begin(std::move(order), false); }
    /// The name says what is paid for; how many, and what else can be chosen, is in the question.
    engine::Task<bool> Pay(std::string name, Question ask, Reply answer, Cover cover = Cover::None,
                           double seconds = longestSilence);
    /// For what costs nothing: without a cover, and once, however often the player taps.
    engine::Task<bool> Ask(std::string name, Question ask, Reply answer, double seconds = longestSilence);
    /// Without a cover, in place of what was asked for before.
    void Fetch(std::string name, Question ask, std::optional<Reply> answer = {});
    /// From the tap until the cover has lifted; without one, until the answer.
    bool IsPending() const;

    /// From the question until the answer, or until none is expected any more.
    bool IsWaiting() const;
    /// The answer is there. False when it was not asked for; the second of two answers opens nothing.
    bool Answer(const Opening& opens = {});
    /// For an answer that leads nowhere, and for a wish that is none any more.
    void GiveUp();

 private:
    struct Wish;
    struct Request;
    engine::Task<bool> Begin(Order order, bool isPaid);

    engine::Component* owner = nullptr;  // this is a member of it
    std::shared_ptr<Request> last;
};

}  // namespace client
