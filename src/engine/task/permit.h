#pragma once

#include <deque>
#include <memory>

#include "engine/task/waits.h"

namespace engine {

/// Lets one flow through at a time, in order of arrival.
///
///     auto permit = co_await turnstile.Enter(this);     // given back when it goes out of scope
class Turnstile {
    struct State {
        std::deque<int> line;  // the first one is through
        int lastNumber = 0;
    };

 public:
    class Permit {
     public:
        Permit(std::shared_ptr<State> of, int own) : state(std::move(of)), number(own) {}
        Permit(Permit&&) = default;
        ~Permit() {
            if (state) std::erase(state->line, number);
        }

     private:
        std::shared_ptr<State> state;
        int number;
    };

    bool IsFree() const { return state->line.empty(); }
    Task<Permit> Enter(CancelToken token = {}) { return Queue(state, token); }

 private:
    static Task<Permit> Queue(std::shared_ptr<State> state, CancelToken token) {
        const int number = ++state->lastNumber;
        state->line.push_back(number);
        Permit permit(state, number);  // a cancelled wait leaves the line
        if (state->line.front() != number)
            co_await Until([state, number] { return state->line.front() == number; }, token);
        co_return permit;
    }

    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace engine
