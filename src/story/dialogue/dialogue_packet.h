#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/ui_type.h"

namespace client {

/// A conversation that the dialogue screen is to play: its argument.
struct DialoguePacket {
    enum DialogueMode {
        AvgMode = 0,     ///< a story, by the id of its script, "DG…"
        ILMode = 1,      ///< someone in the square, by the id of what he says, "DS…"
        ServerMode = 2,  ///< a menu, as lines from the server
        NpcTipMode = 3,  ///< someone's hint
    };
    /// What someone in the square says instead of his own words, and the reply.
    struct NpcTipPacket {
        std::string dialogueSquareId;  ///< who speaks
        std::string message;           ///< shown as it stands
        std::string command;           ///< sent with the reply
        std::string commandText;       ///< a text id
    };

    DialogueMode dialogueMode = ILMode;
    std::string arg;
    std::vector<std::string> args;
    NpcTipPacket npcTipPacket;
    std::vector<std::string> rewards;  ///< items and counts, in turns
    std::function<void()> action;      ///< after its end
    UIType heldOver = UIType::None;    ///< a screen that stays open in the world, too, where the others close
};

}  // namespace client
