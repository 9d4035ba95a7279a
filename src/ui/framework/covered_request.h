#pragma once

#include <memory>

#include "core/ui_type.h"
#include "engine/base/arg.h"
#include "engine/task/cancellation.h"
#include "ui/framework/scene_transition.h"

namespace client {

/// Asks the server for something, once, and keeps the screen covered until that is there.
///
///     CoveredRequest care{this};                                               // a member of the screen
///
///     care.Send({.name = "egg care", .ask = AskForBoxes}).Forget();            // at the tap
///     care.Answer(UIType::EggCareUI, slot);                                    // once the model knows the answer
///
/// The cover lifts in any case: when the answer has opened what it opens, when the time is up, and when no answer will
/// come, because the server refused, the connection broke, a dialog wants to know something first, or whoever asked is
/// gone.
///
/// What needs no curtain takes `Cover::None`: the screen stays usable, its button grey, and after a second a word says
/// that the server is being asked.
///
///     marking.Send({.name = "mark", .ask = Mark, .seconds = 1, .cover = CoveredRequest::Cover::None}).Forget();
///
/// An answer that comes late still counts: pass on every one that is about what this has asked for, whether or not it
/// still waits. `GiveUp` drops a wish that the player has given up.
///
/// What costs something is asked for by `Pay`, or with `isPaid`. Nobody pays twice because the server is slow: whoever
/// asks again, even from a screen that was opened anew, waits for the first answer; and when there has been none, he
/// has to connect anew, after which he sees what has become of it.
class CoveredRequest {
 public:
    enum class Cover {
        Curtain,
        LoadingPicture,  ///< for what takes longer
        AlreadyDown,     ///< by a transition that waits for this, or by the picture that says "please wait"
        None,            ///< the player can go on, or leave
    };
    static constexpr double longestSilence = 15;
    struct Order {
        std::string name;  ///< for the log, and to know what has been paid for
        std::function<void()> ask;
        double seconds = longestSilence;  ///< until the player can go on without an answer
        Cover cover = Cover::Curtain;
        bool isPaid = false;
        std::function<int()> owned = {};  ///< how much the player has of what it costs, where that is known
        bool leavesServer = false;        ///< then neither a lost connection nor a message of the server ends it
    };

    /// The owner, mostly `this`, is a screen that has to stay open, or any other component that has to exist.
    explicit CoveredRequest(engine::Component* of) : owner(of) {}
    CoveredRequest() = default;

    /// Goes on when the cover has lifted; true when the answer came in time and the owner is still there. Refused while
    /// this request is pending, and while another curtain is down: the player has tapped twice. A screen that asks as
    /// it opens waits for its own curtain.
    engine::Task<bool> Send(Order order);
    /// Asks for what costs something, without a cover. The name says what exactly is paid for; for `owned` see Order.
    engine::Task<bool> Pay(std::string name, std::function<void()> ask, std::function<int()> owned = {});
    /// Asks for what is to show, without a cover, in place of what was asked for before.
    void Fetch(std::string name, std::function<void()> ask);
    /// From the tap until the cover has lifted; without one, until the answer.
    bool IsPending() const;

    /// From the question until the answer, or until none is expected any more.
    bool IsWaiting() const;
    /// Opens what the answer leads to, under the cover, or behind a curtain of its own. One that comes late opens it
    /// only while the screen is in front. False when it was not asked for; the second of two answers opens nothing.
    bool Answer(const AsyncAction& open = {});
    bool Answer(UIType screen, engine::Arg obj = {});
    /// For an answer that leads nowhere, and for a wish that is none any more.
    void GiveUp();

 private:
    struct Request;
    static engine::Task<bool> Run(std::shared_ptr<Request> request);
    static engine::Task<bool> AskAgain(std::shared_ptr<Request> request, Order order, engine::CancelToken asker);
    static engine::Task<> AskAndWait(std::shared_ptr<Request> request);
    static engine::Task<> Remember(std::shared_ptr<Request> request);
    static engine::Task<> TellPlayer(std::shared_ptr<Request> request);
    static engine::Task<> Open(std::shared_ptr<Request> request, AsyncAction open);

    engine::Component* owner = nullptr;  // this is a member of it
    std::shared_ptr<Request> last;
};

}  // namespace client
