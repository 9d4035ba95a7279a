#include "ui/framework/covered_request.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "app/login_neighbour.h"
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

constexpr double secondsWithoutWord = 1;
constexpr double secondsAfterRefusal = 0.5;
/// The server may have spoken of something else; then the answer to a payment still comes.
constexpr double secondsOfDoubt = 3;

}  // namespace

struct CoveredRequest::Request {
    Order order;
    CancelToken owner;  ///< whoever has asked last
    double askedAt = 0;
    std::optional<double> refusedAt = {};
    bool isAsked = false, isAnswered = false;
    bool isOver = false;  ///< the cover may lift
    bool hasLifted = false;
    bool isGivenUp = false;

    void Refuse() {
        if (!isAnswered && !refusedAt) refusedAt = Clock::UnscaledTime();
    }
    void GiveUp() {
        if (!isAnswered) isOver = isGivenUp = true;
    }

    /// Who has paid and left may come back before the answer.
    bool OutlivesOwner() const { return order.isPaid && order.cover == Cover::None; }
    bool IsTimeUp() const {
        const double now = Clock::UnscaledTime(), patience = OutlivesOwner() ? secondsOfDoubt : secondsAfterRefusal;
        return now >= askedAt + order.seconds || (refusedAt && now >= *refusedAt + patience);
    }

    /// What has been paid for, until it is known what has become of it.
    static inline ProcessState<std::vector<std::shared_ptr<Request>>> unsettled;
};

namespace {

/// A word of the server in place of an answer. One that only comes with an answer has that right behind it.
bool IsRefusal(const DataPacket::CMsgUI& message) {
    using enum ProtocolFunc::CMsgUIType;
    const auto kind = ProtocolFunc::CMsgUIType(message.uiType);
    return kind == MSG_UI_POPUP || kind == MSG_UI_BASIC || kind == MSG_UI_SURE || kind == MSG_UI_TIP;
}

/// Something that he can only answer once he sees it.
bool IsPlayerAsked() {
    constexpr UIType questions[] = {UIType::ConfirmMessage, UIType::ConfirmOptions, UIType::ConfirmSpend};
    return std::ranges::any_of(questions, [](UIType type) { return UI().CheckIsShowing(type); });
}

/// What else the server tells in numbers are points and times.
constexpr CPropLongType currencies[] = {CPropLongType::Mobi,        CPropLongType::Coin,      CPropLongType::HatchCoin,
                                        CPropLongType::HeartCoin,   CPropLongType::ChallCoin, CPropLongType::MateCoin,
                                        CPropLongType::PunchTicket, CPropLongType::GuildCoin, CPropLongType::SeasonCoin,
                                        CPropLongType::MeleeCoin};

bool IsConnected() {
    return Network::Instance().IsConnected(GAME_SERVER_ID);
}

}  // namespace

bool CoveredRequest::IsPending() const {
    const bool isUncovered = last && last->order.cover == Cover::None && last->isOver;
    return last && !last->hasLifted && !isUncovered;
}

bool CoveredRequest::IsWaiting() const {
    return last && last->isAsked && !last->isAnswered && !last->isOver;
}

Task<bool> CoveredRequest::Send(Order order) {
    auto* screen = owner ? owner->As<UIBase>() : nullptr;
    const bool needsCurtain = order.cover == Cover::Curtain || order.cover == Cover::LoadingPicture;
    const bool isCurtainTaken = UI().IsSceneTransitionRunning() && !(screen && screen->IsBehindItsCurtain());
    if (IsPending() || (needsCurtain && isCurtainTaken)) {
        Log::Warning("[CoveredRequest] {} 轉場尚未完成，忽略重複操作。", order.name);
        return []() -> Task<bool> { co_return false; }();
    }
    const CancelToken asker = screen ? screen->DisplayToken() : CancelToken(owner);
    for (const auto& earlier : *Request::unsettled) {
        if (!order.isPaid || earlier->order.name != order.name || earlier->isAnswered || earlier->isGivenUp) continue;
        last = earlier;
        return AskAgain(last, std::move(order), asker);
    }
    last = std::make_shared<Request>(Request{std::move(order), asker});
    return Run(last);
}

Task<bool> CoveredRequest::Pay(std::string name, std::function<void()> ask, std::function<int()> owned) {
    return Send({.name = std::move(name),
                 .ask = std::move(ask),
                 .cover = Cover::None,
                 .isPaid = true,
                 .owned = std::move(owned)});
}

void CoveredRequest::Fetch(std::string name, std::function<void()> ask) {
    GiveUp();
    Send({.name = std::move(name), .ask = std::move(ask), .cover = Cover::None}).Forget();
}

/// Waits on for the first answer. A server that has not said a word for so long counts as lost.
Task<bool> CoveredRequest::AskAgain(std::shared_ptr<Request> request, Order order, CancelToken asker) {
    if (request->isOver) {
        if (!request->refusedAt && Clock::UnscaledTime() >= request->askedAt + longestSilence) {
            Tell(&ILogin::CountAsLost, GAME_SERVER_ID);
            co_return false;
        }
        request->order = std::move(order);
        request->order.seconds = longestSilence;
        request->owner = asker;
        request->isOver = request->hasLifted = false;
        co_return co_await Run(request);
    }
    if (request->owner.IsCancelled()) {
        request->owner = asker;
        TellPlayer(request).Forget();
    }
    co_await Until([request] { return request->isOver; });
    co_return request->isAnswered && !asker.IsCancelled();
}

Task<bool> CoveredRequest::Run(std::shared_ptr<Request> request) {
    const ScopeExit end([request] { request->hasLifted = true; });
    const CancelToken asker = request->owner;
    const AsyncAction work = [request] { return AskAndWait(request); };
    switch (request->order.cover) {
        case Cover::Curtain:
            co_await UI().PlayUIEnterTransition(work);
            break;
        case Cover::LoadingPicture:
            co_await UI().PlayUILoadingEnterTransition(work);
            break;
        case Cover::AlreadyDown:
            co_await work();
            break;
        case Cover::None:
            TellPlayer(request).Forget();
            co_await work();
            break;
    }
    co_return request->isAnswered && !asker.IsCancelled();
}

/// While nothing else shows that his wish is on its way.
Task<> CoveredRequest::TellPlayer(std::shared_ptr<Request> request) {
    const auto isOver = [request] { return request->isOver || request->refusedAt || request->owner.IsCancelled(); };
    if (co_await HoldsWithin(secondsWithoutWord, isOver, &Clock::UnscaledTime)) co_return;
    const Ref<UIManager> screens = &UI();
    screens->CountWaiting(1);
    co_await Until(isOver);
    if (screens) screens->CountWaiting(-1);
}

Task<> CoveredRequest::AskAndWait(std::shared_ptr<Request> request) {
    const ScopeExit end([request] { request->isOver = true; });
    const auto& order = request->order;
    const CancelToken game(&UI());  // a restart takes the screen manager away
    if (request->owner.IsCancelled() || game.IsCancelled()) co_return;
    const CancelSource life({request->OutlivesOwner() ? game : request->owner, game});
    const auto isOver = [&, wasConnected = IsConnected()] {
        const bool isLost = !order.leavesServer && IsConnected() != wasConnected;
        return request->isOver || (!request->isAnswered && (life.IsCancelled() || isLost));
    };
    if (request->refusedAt) {  // or so it seemed; nobody asks again before that is sure
        const auto isSure = [&] { return request->isAnswered || !std::ranges::count(*Request::unsettled, request); };
        co_await Until([&] { return isOver() || isSure(); });
        if (isOver()) co_return;
        request->refusedAt.reset();
        request->isAsked = request->isAnswered;
    }

    auto messages = Network::ClientManager().CMsgUI.handler.Add([&](const DataPacket::CMsgUI& message) {
        if (!order.leavesServer && IsRefusal(message)) request->Refuse();
    });
    const ScopeExit endListening([&messages] { messages.End(); });
    if (!std::exchange(request->isAsked, true)) {
        request->askedAt = Clock::UnscaledTime();
        order.ask();
        if (order.isPaid) Remember(request).Forget();
    }
    co_await Until([&] {
        if (isOver()) return true;
        if (order.cover != Cover::None && IsPlayerAsked()) request->Refuse();
        return request->IsTimeUp();
    });
    if (isOver() || request->refusedAt) co_return;
    if (request->owner.IsCancelled()) co_return request->GiveUp();  // he may have missed the answer
    Log::Error("[CoveredRequest] {} 等待逾時，seconds:{}", order.name, order.seconds);
    if (order.seconds > secondsWithoutWord && !order.leavesServer) TellOfSilence();
}

/// Until an answer, which may be late, or a new connection tells what has become of it.
Task<> CoveredRequest::Remember(std::shared_ptr<Request> request) {
    Request::unsettled->push_back(request);
    // While he is away nobody hears the answer, but the price is taken from him. Where that is not known, any amount
    // that changes has to do.
    const auto owned = request->order.owned;
    int had = owned ? owned() : 0;
    bool isTaken = false;
    const auto onAmount = [&, request](const auto&) {
        isTaken |= owned ? owned() < std::exchange(had, owned()) : request->owner.IsCancelled();
    };
    auto& packets = Network::ClientManager();
    std::vector amounts{packets.CItemUpdate.handler.Add(onAmount), packets.CMaterialUpdate.handler.Add(onAmount)};
    for (const auto currency : currencies) amounts.push_back(packets.CPropLong.subHandlers[currency].Add(onAmount));
    const ScopeExit forget([&] {
        std::ranges::for_each(amounts, &Subscription::End);
        std::erase(*Request::unsettled, request);
    });
    const auto isSettled = [&isTaken, request, wasConnected = IsConnected()] {
        const bool isRefused = request->refusedAt && Clock::UnscaledTime() >= *request->refusedAt + secondsOfDoubt;
        const bool isMissed = isTaken && request->owner.IsCancelled();
        return request->isAnswered || request->isGivenUp || isMissed || isRefused || IsConnected() != wasConnected;
    };
    co_await Until(isSettled, CancelToken(&UI()));
    if (isTaken) request->GiveUp();
}

bool CoveredRequest::Answer(const AsyncAction& open) {
    if (!last || !last->isAsked || last->isAnswered || last->isGivenUp) return IsPending() && last->isAnswered;
    last->isAnswered = true;
    if (!last->isOver && last->order.cover != Cover::None) {
        Open(last, open).Forget();
        return true;
    }
    last->isOver = true;
    const Ref<UIBase> screen = owner ? owner->As<UIBase>() : nullptr;
    const auto openInFront = [screen, open] {
        return screen && screen->IsDisplayed() && screen->IsLive() ? open() : Task<>();
    };
    if (open && screen && screen->IsDisplayed() && screen->IsLive()) UI().PlayUIEnterTransition(openInFront).Forget();
    return true;
}

bool CoveredRequest::Answer(UIType screen, Arg obj) {
    return Answer([=] { return WithoutResult(UI().ShowNextReadyForTransition(screen, obj)); });
}

Task<> CoveredRequest::Open(std::shared_ptr<Request> request, AsyncAction open) {
    const ScopeExit lift([request] { request->isOver = true; });
    if (open) co_await open();
}

void CoveredRequest::GiveUp() {
    if (last) last->GiveUp();
}

}  // namespace client
