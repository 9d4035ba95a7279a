#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/tables/rows/dialogue_data.h"

namespace client {

/// What the tables say of conversations, as the dialogue screen plays it.
struct DialogueData {
    /// How a line comes in; 0 for as it is.
    enum TransitionEffectType { FADE_IN = 1, FADE_OUT = 2, FADE_IN_AND_FADE_OUT = 3 };

    /// Where on the stage a character comes from or goes to.
    enum class MoveTypeName { None = 0, Left = 1, Center = 2, Right = 3, OutsideLeft = 4, OutsideRight = 5 };

    /// Something that the player may choose during a story.
    struct DialogueEventData {
        int index = 0;
        std::string desc;  ///< ready to be shown
        std::string eventId, eventUnlockCondition;
    };

    /// A story: its lines by place, "" where it ends, and its choices.
    struct ScriptList {
        explicit ScriptList(const dialogue_data& row);

        std::array<std::string, 100> tex_id;
        int select = 0;  ///< the line that comes first
        int count = 0;
        bool firstEvent = false;  ///< there are only choices, no lines
        std::vector<DialogueEventData> eventDatas;
    };

    /// Who stands on a place of the stage, "CH0001,0,1"; nobody for a text of another form.
    struct CharacterArgument {
        explicit CharacterArgument(const std::string& argument);

        std::string characterId;
        bool isDark = false;
    };

    /// Nothing where a table has no text.
    static std::string TextOf(const std::string& id);

    // The places of a line's three speakers.
    int characterLeft = 0, characterCenter = 1, characterRight = 2;
};

}  // namespace client
