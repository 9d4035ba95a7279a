#pragma once

#include <map>
#include <string>

#include "engine/base/describe.h"

namespace client {

/// A state of an animation: its clip, and how many events of each name the clip holds.
struct animStateClip {
    std::string stateName, clipName;
    std::map<std::string, int> eventAmount;

    RECORD(animStateClip, stateName, clipName, eventAmount)
};

}  // namespace client
