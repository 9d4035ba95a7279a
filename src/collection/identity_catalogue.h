#pragma once

#include <functional>
#include <string>

#include "engine/task/task.h"

namespace client {

using namespace engine;

// The portraits, frames and titles that the tables know, as lists show them. Names are ready to be shown.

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
struct TitleBase {
    int id = 0, type = 0;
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
};

struct CharacterTitleSystem {
    static void LoopDBData(const std::function<void(const TitleBase&)>& action);
    /// The tables give all titles the same one.
    static int GetTitleKind(int id);
    static std::string GetTitleName(int id);
    static std::string GetTitlePicture(int id);
};

}  // namespace client
