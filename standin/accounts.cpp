#include "standin/accounts.h"

#include "engine/base/split_reader.h"

namespace standin {

Beginning BeginningOf(const std::string& login) {
    using enum Player::Start;
    // A second creature of a kind is there to be compared with the first.
    const std::map<std::string, int> twin{{"PT00003", 1}},
        toOpen{{"PT00003", 1}, {"IT90005", 2}, {"IT00920", 3}, {"IT20001", 2}, {"IT20101", 2}};
    // All but the first stand at steps that nobody guides through.
    const std::map<std::string, Beginning> accounts{{"user-new", {.name = ""}},
                                                    {"user-settled", {Settled, 11, "Lin", true, twin}},
                                                    {"user-keeper", {Settled, 13, "Momo", true, toOpen}},
                                                    {"user-rich", {Rich, 40, "Rex", true}},
                                                    {"user-bare", {Bare, 17, "Bea", true}}};
    if (const auto known = accounts.find(login); known != accounts.end()) return known->second;
    // Named after a step of the story, such as PL10004.
    constexpr std::string_view step = "user-PL1";
    if (!login.starts_with(step)) return {.isTaught = login.starts_with("user-")};
    return {.step = engine::ToNumber<int>(login.substr(step.size())).value_or(1), .isTaught = true};
}

}  // namespace standin
