/*
 * Carries one request from the tap to the answer. Begin turns away a second tap and makes a
 * Request, whose Run goes through AskUnderCover to AskAndWait; there a Wish sends the question and
 * hears answers and refusals. The two are apart because a paid Wish outlives the tap: it stays in
 * unsettled, where a later Request, even of another screen, finds it and waits for it. The answer
 * returns through heard to OnAnswer, which opens what it leads to, under the cover or late.
 */
#include "ui/framework/covered_request.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/scope_exit.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "net/mud_client_mgr.h"
#include "net/network.h"
#include "ui/framework/silence.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

// Also the limit for complaints: an order that waits no longer than this ends without
// TellOfSilence.
constexpr double secondsWithoutWord = 1;
constexpr double secondsAfterRefusal = 0.5;
/// The server may have spoken of something else; then the answer still comes.
constexpr double secondsOfDoubt = 3;
/// A dead connection is closed before. So the server has the question, and has dropped it.
constexpr double longestLateness = 60;

/// A word of the server in place of an answer. One that only comes with an answer has that right behind it.
bool IsRefusal(const DataPacket::CMsgUI& message) {
    using enum ProtocolFunc::CMsgUIType;
    const auto kind = ProtocolFunc::CMsgUIType(message.uiType);
    return kind == MSG_UI_POPUP || kind == MSG_UI_BASIC || kind == MSG_UI_SURE || kind == MSG_UI_TIP;
}

bool IsConnected() {
    return Network::Instance().IsConnected(GAME_SERVER_ID);
}

}  // namespace

/// What the server has been asked. It hears the answer as long as anybody may want to know.
struct CoveredRequest::Wish : ProcessWide, std::enable_shared_from_this<Wish> {
    explicit Wish(const Order& order) : name(order.name), question(order.ask) {
        // Listens from construction on, before AskAndWait sends the question, so that even an
        // immediate answer is heard.
        if (order.answer) ears = order.answer->Listen([this] { Hear(); });
        if (order.leavesServer) return;
        subscriptions.Listen(Network::ClientManager().CMsgUI.handler, [this](const DataPacket::CMsgUI& message) {
            if (IsRefusal(message)) Refuse();
        });
    }

    void Hear() {
        // Marked before heard fires, because OnAnswer asks for it; a second answer fires nothing.
        if (!std::exchange(isAnswered, true)) heard();
    }
    void Refuse() {
        // Only the first refusal sets the time. If later messages moved it, a talkative server
        // could keep the wait from ending.
        if (!isAnswered && !refusedAt) refusedAt = Clock::UnscaledTime();
    }
    bool IsRefusedFor(double seconds) const { return refusedAt && Clock::UnscaledTime() >= *refusedAt + seconds; }
    bool IsSettled() const {
        // Asked at 100 and refused at 110, it is settled at 113; without a word, at 160.
        return isAnswered || IsRefusedFor(secondsOfDoubt) || Clock::UnscaledTime() >= askedAt + longestLateness;
    }
    Task<> Remember();

    const std::string name;
    const Question question;
    const double askedAt = Clock::UnscaledTime();
    std::optional<double> refusedAt;
    bool isAnswered = false;
    Event<> heard;  ///< by then it is answered
    Reply::Ears ears;
    Subscriptions subscriptions{this};

    /// What has been paid for, until it is known what has become of it.
    static inline ProcessState<std::vector<std::shared_ptr<Wish>>> unsettled;
};

/// Until an answer, which may be late, or a new connection tells what has become of it.
Task<> CoveredRequest::Wish::Remember() {
    // The list keeps the wish alive while this runs, even when the Request that made it is gone.
    unsettled->push_back(shared_from_this());
    const ScopeExit forget([this] { std::erase(*unsettled, shared_from_this()); });
    const bool wasConnected = IsConnected();
    // Compared with the state at the start, so a wish made offline is also forgotten, once a
    // connection comes.
    co_await Until([&] { return IsSettled() || IsConnected() != wasConnected; }, CancelToken(&UI()));
}

/// One tap of the player.
struct CoveredRequest::Request : std::enable_shared_from_this<Request> {
    // Copies what it needs, because the CoveredRequest is a member of a screen that may be gone
    // before the answer comes.
    Request(const Order& order, bool isPaid, CancelToken owner, const CoveredRequest& of)
        : order(order),
          isPaid(isPaid),
          owner(std::move(owner)),
          screen(of.owner ? of.owner->As<UIBase>() : nullptr),
          changed(of.changed),
          answered(of.answered),
          opens(order.opens) {}

    Task<bool> Run();
    bool IsAnswered() const { return wish && wish->isAnswered; }

    const Order order;
    const bool isPaid;
    const CancelToken owner;
    const Ref<UIBase> screen;  ///< null when somebody else has asked
    const std::function<void()> changed, answered;
    std::shared_ptr<Wish> wish;  ///< once the server has been asked
    bool isOther = false;        ///< the wish is an earlier one, for something else
    Opening opens;
    bool isOver = false;  ///< the cover may lift
    bool hasLifted = false;
    bool isGivenUp = false;

 private:
    Task<> AskUnderCover();
    Task<> AskAndWait();
    Task<> TellPlayer();
    void WaitFor(std::shared_ptr<Wish> asked);
    void OnAnswer();
    Task<> OpenUnderCover();
    Task<> OpenLate();
    void TellOfChange() const {
        if (changed && !owner.IsCancelled()) changed();
    }
    bool IsFulfilled() const { return IsAnswered() && !isOther && !owner.IsCancelled(); }
};

Task<bool> CoveredRequest::Request::Run() {
    TellOfChange();
    co_await AskUnderCover();
    // Without a cover, OnAnswer has already told of an answer; here that would be a second time.
    if (!IsAnswered() || order.cover != Cover::None) TellOfChange();
    co_return IsFulfilled();
}

Task<> CoveredRequest::Request::AskUnderCover() {
    // Comes later than isOver: that ends the work under the cover, this the whole transition, and
    // a covered request is pending until then.
    const ScopeExit end([this] { hasLifted = true; });
    const AsyncAction work = [self = shared_from_this()] { return self->AskAndWait(); };
    switch (order.cover) {
        case Cover::Curtain:
            co_return co_await UI().PlayUIEnterTransition(work);
        case Cover::LoadingPicture:
            co_return co_await UI().PlayUILoadingEnterTransition(work);
        case Cover::None:
            TellPlayer().Forget();
            [[fallthrough]];
        case Cover::AlreadyDown:
            co_return co_await work();
    }
}

/// While nothing else shows that his wish is on its way.
Task<> CoveredRequest::Request::TellPlayer() {
    // A refusal ends the notice too, although the request itself still waits a little for an
    // answer.
    const auto isDone = [this] { return isOver || owner.IsCancelled() || (wish && wish->refusedAt); };
    if (co_await HoldsWithin(secondsWithoutWord, isDone, &Clock::UnscaledTime)) co_return;
    const Ref<UIManager> screens = &UI();
    screens->CountWaiting(1);
    co_await Until(isDone);
    // Takes back the one added above; if the screen manager is gone, its count went with it.
    if (screens) screens->CountWaiting(-1);
}

Task<> CoveredRequest::Request::AskAndWait() {
    const ScopeExit end([this] { isOver = true; });
    const CancelSource life({owner, CancelToken(&UI())});  // a restart takes the screen manager away
    if (life.IsCancelled()) co_return;
    const auto isDone = [&, wasConnected = IsConnected()] {
        const bool isLost = !order.leavesServer && IsConnected() != wasConnected;
        // Once the answer is there, only isOver ends the wait. A lost connection or a vanished
        // owner must not lift the cover while OpenUnderCover is still at work.
        return isOver || (!IsAnswered() && (life.IsCancelled() || isLost));
    };
    const auto untilAnswered = [&](auto isVain) {
        // The deadline, too, counts only until the answer; what it opens may take longer.
        return Until([&, isVain] { return isDone() || (!IsAnswered() && isVain()); });
    };
    const auto tellOfSilence = [&] {
        Log::Error("[CoveredRequest] {} 等待逾時，seconds:{}", order.name, order.seconds);
        if (order.seconds > secondsWithoutWord && !order.leavesServer) TellOfSilence();
    };

    // The name alone decides whether something paid for is still open; whether it was the same
    // question is looked at below.
    const auto earlier = std::ranges::find_if(*Wish::unsettled, [this](const auto& paid) {
        return isPaid && paid->name == order.name && !paid->IsSettled();
    });
    if (earlier != Wish::unsettled->end()) {
        WaitFor(*earlier);
        // Say the first tap paid for 1 and this one wants 5: the answer to the first ends this
        // request, Run returns false, and nothing is sent for the 5.
        isOther = wish->question != order.ask;
        const double latest = Clock::UnscaledTime() + longestSilence;
        co_await untilAnswered([&] { return wish->IsSettled() || Clock::UnscaledTime() >= latest; });
        if (isDone()) co_return;
        // The time is up, but the first question may still be answered; asking again now could pay
        // twice.
        if (!wish->IsSettled()) co_return tellOfSilence();
        // The earlier wish was refused or is a minute old, so this order is sent after all.
        isOther = false;
    }

    WaitFor(std::make_shared<Wish>(order));
    if (order.before) order.before();
    order.ask();
    // From here on a later tap finds the wish, even if this request ends first.
    if (isPaid) wish->Remember().Forget();
    const bool isCovered = order.cover != Cover::None;
    // Refused at 10, a payment without a cover waits until 13, the moment at which its wish is
    // settled and a new tap may send again. Everything else ends at 10.5, as a cover should not
    // hold the player up for a doubt.
    const double latest = wish->askedAt + order.seconds,
                 patience = isPaid && !isCovered ? secondsOfDoubt : secondsAfterRefusal;
    co_await untilAnswered([&] {
        // A dialog that asks the player something counts as a refusal, so the cover lifts half a
        // second later and not when the time is up.
        if (isCovered && UI().IsPlayerAsked()) wish->Refuse();
        return wish->IsRefusedFor(patience) || Clock::UnscaledTime() >= latest;
    });
    // Even now a late answer gets through, since the wish still listens and OnAnswer does not mind
    // isOver.
    if (!isDone() && !wish->refusedAt) tellOfSilence();
}

void CoveredRequest::Request::WaitFor(std::shared_ptr<Wish> asked) {
    wish = std::move(asked);
    // Weak, because the request holds the wish: a strong pointer back would keep both alive for
    // good.
    wish->heard.Add([waiting = weak_from_this()] {
        if (const auto self = waiting.lock()) self->OnAnswer();
    });
}

/// It may be late, or have been to an earlier wish.
void CoveredRequest::Request::OnAnswer() {
    if (isGivenUp || !IsAnswered()) return;
    const bool wasOver = isOver, leadsOn = opens && !owner.IsCancelled();
    // Under a cover that still waits, isOver stays false until OpenUnderCover is through, so that
    // the player does not see the screen being built. In all other cases the answer itself ends
    // the wait.
    isOver = wasOver || !leadsOn || order.cover == Cover::None;
    if (leadsOn) (isOver ? OpenLate() : OpenUnderCover()).Forget();
    if (!wasOver && order.cover == Cover::None) TellOfChange();  // in the same frame as all else that it brings
    if (answered && IsFulfilled()) answered();
}

Task<> CoveredRequest::Request::OpenUnderCover() {
    // Runs even if the opening throws, or the cover would stay down.
    const ScopeExit lift([this] { isOver = true; });
    co_await opens();
}

/// Behind a curtain of its own, if the player is still there.
Task<> CoveredRequest::Request::OpenLate() {
    const auto isInFront = [on = screen] { return on && on->IsDisplayed() && on->IsLive(); };
    if (!isInFront()) return {};
    // Asks again under the curtain, since the player may have left while it fell. The copies are
    // needed because this function has returned by then.
    return UI().PlayUIEnterTransition([=, open = opens] { return isInFront() ? open() : Task<>(); });
}

// ---- what the screen sees

bool CoveredRequest::IsPending() const {
    // OnAnswer calls changed before hasLifted is set, and Run does not call it again after that.
    // So isOver has to be enough without a cover, or a button would stay grey.
    const bool isUncovered = last && last->order.cover == Cover::None && last->isOver;
    return last && !last->hasLifted && !isUncovered;
}

bool CoveredRequest::IsWaiting() const {
    // False while the curtain still falls: the request is pending by then, but nothing has been
    // asked yet.
    return last && last->wish && !last->IsAnswered() && !last->isOver;
}

Task<bool> CoveredRequest::Pay(std::string name, Question ask, Reply answer, Cover cover, double seconds) {
    return Begin({.name = std::move(name),
                  .ask = std::move(ask),
                  .answer = std::move(answer),
                  .seconds = seconds,
                  .cover = cover},
                 true);
}

Task<bool> CoveredRequest::Ask(std::string name, Question ask, Reply answer, double seconds) {
    return Send({.name = std::move(name),
                 .ask = std::move(ask),
                 .answer = std::move(answer),
                 .seconds = seconds,
                 .cover = Cover::None});
}

void CoveredRequest::Fetch(std::string name, Question ask, std::optional<Reply> answer) {
    // Has to come first, or Begin would take the earlier fetch for a pending one and ignore this.
    GiveUp();
    Send({.name = std::move(name), .ask = std::move(ask), .answer = std::move(answer), .cover = Cover::None}).Forget();
}

Task<bool> CoveredRequest::Begin(Order order, bool isPaid) {
    auto* screen = owner ? owner->As<UIBase>() : nullptr;
    const bool needsCurtain = order.cover == Cover::Curtain || order.cover == Cover::LoadingPicture;
    const bool isCurtainTaken = UI().IsSceneTransitionRunning() && !(screen && screen->IsBehindItsCurtain());
    if (IsPending() || (needsCurtain && isCurtainTaken)) {
        Log::Warning("[CoveredRequest] {} 轉場尚未完成，忽略重複操作。", order.name);
        // The lambda must not capture anything, as it is gone before its coroutine is.
        return []() -> Task<bool> { co_return false; }();
    }
    // Its answer then opens nothing, but a paid wish stays in unsettled and is still waited for.
    if (last) last->isGivenUp = true;  // only the last wish counts
    const CancelToken asker = screen ? screen->DisplayToken() : CancelToken(owner);
    last = std::make_shared<Request>(std::move(order), isPaid, asker, *this);
    return last->Run();
}

CoveredRequest::Opening::Opening(UIType screen, Arg obj)
    : AsyncAction([=] { return WithoutResult(UI().ShowNextReadyForTransition(screen, obj)); }) {}

bool CoveredRequest::Answer(const Opening& opens) {
    if (!last || !last->wish || last->isGivenUp) return false;
    if (last->IsAnswered()) return IsPending();
    // Set before Hear, which leads to OnAnswer, where it is read. An empty one leaves what the
    // order opens.
    if (opens) last->opens = opens;
    last->wish->Hear();
    return true;
}

void CoveredRequest::GiveUp() {
    // An answered request is left alone, as it may just be opening its screen under the cover.
    if (last && !last->IsAnswered()) last->isOver = last->isGivenUp = true;
}

}  // namespace client
