#pragma once

#include <array>
#include <functional>
#include <string>

#include "engine/task/task.h"

namespace client {

using namespace engine;

// The portraits, frames, titles and labels that the tables know, as lists show them. Names are ready to be shown.

/// Ids of seven signs and more carry the type, the place among those of that type, and for whom it is. A shorter one is
/// the place itself.
struct FrameBase {
    std::string id, type;
    int index = 0;
    std::string name;
};
struct PictureBase : FrameBase {
    std::string raceAndGender;
};
struct ChatFrameBase {
    std::string id;
    int index = 0;
    std::string name;
};
struct TitleBase {
    int id = 0, type = 0;
    std::string name;
};
struct CharacterLabelBase {
    int id = 0;
    std::string name;
};

struct PictureAndFrameSystem {
    static constexpr const char* characterType = "01";

    /// One after the other, each when `action` is done with the one before.
    static Task<> LoopPictureData(std::function<Task<>(PictureBase)> action);
    static Task<> LoopFrameData(std::function<Task<>(FrameBase)> action);
    /// The last one when there is none of that type.
    static PictureBase GetFirstPicture(const std::string& type);
    static FrameBase GetFirstFrame(const std::string& type);
    static int GetIndexById(const std::string& id);

    static Task<> LoopChatFrameData(std::function<Task<>(ChatFrameBase)> action);
    /// The one that everybody has.
    static ChatFrameBase GetFirstChatFrame();
};

struct CharacterTitleSystem {
    /// The names of the kinds, as text ids; 0 is all of them.
    static constexpr std::array titleGroupStr{"240088", "240089", "240090", "240091", "240092"};

    static void LoopDBData(const std::function<void(const TitleBase&)>& action);
    // 0 and empty for a title that the tables don't know.
    static int GetTitleKind(int id);
    static std::string GetTitleName(int id);
    static std::string GetTitlePicture(int id);
    static std::string GetTitleFrame(int id);
    static std::string GetStringColor(int id);
};

/// Words by which players describe themselves.
struct CharacterLabelSystem {
    static Task<> LoopData(std::function<Task<>(CharacterLabelBase)> action);
    static std::string GetLabelName(int id);
};

}  // namespace client
