#include "standin/accounts.h"

#include "engine/base/split_reader.h"

namespace standin {

Beginning BeginningOf(const std::string& login) {
    using enum Player::Start;
    static const std::map<std::string, Beginning> accounts{{"user-new", {.name = ""}},
                                                           {"user-settled", {Settled, 8}},
                                                           {"user-keeper", {Settled, 9}},
                                                           {"user-rich", {Rich, 40}},
                                                           {"user-bare", {Bare, 16}}};
    if (const auto known = accounts.find(login); known != accounts.end()) return known->second;
    // Named after a step of the story, such as PL10004.
    constexpr std::string_view step = "user-PL1";
    return {.step = login.starts_with(step) ? engine::ToNumber<int>(login.substr(step.size())).value_or(1) : 1};
}

}  // namespace standin
