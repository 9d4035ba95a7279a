#pragma once

#include <string>

namespace client {

enum class CQueryResultCmd;
enum class FightType;

/// What there is to know of a board besides its rows. What a board lacks is empty.
struct BoardKind {
    std::string title;              ///< ready to be shown
    std::string request, argument;  ///< the click that asks the server for it
    CQueryResultCmd answer = {};
    std::string rewardId;    ///< of its prizes
    std::string activityId;  ///< whose end is also that of the board

    /// A training competition has prizes and an activity of its own, which it brings along.
    static BoardKind Of(FightType type);
};

}  // namespace client
