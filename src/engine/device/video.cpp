#include "engine/device/video.h"

#include "engine/base/log.h"

namespace engine {

void Video::Prepare(const std::string& file) {
    Log::Warning("Video {}: not available yet", file);
    if (onFailed) onFailed("not available yet");
}

}  // namespace engine
