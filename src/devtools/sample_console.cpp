#include <mutex>

#include "data/state/data_center.h"
#include "devtools/gm_tools.h"
#include "devtools/over_scenes.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/scroll_area.h"
#include "game/pets/pet.h"

namespace client {
namespace {

/// The console over a running game, with all that the log says from now on: `./play --until console`.
class SampleConsole : public GMTools {
    DESCRIBE(SampleConsole, GMTools, FIELDS(log))

 private:
    void OnAwake() override {
        if (Instance() != this) return;  // there is one already
        if (const auto pets = Player().pets.Values(); !pets.empty()) petGuid = pets.front()->guid;
        // Other threads write, too; what a row itself says comes with the next frame.
        const auto listener = Log::AddListener([lines = lines](LogLevel, const std::string& text) {
            const std::lock_guard lock(lines->mutex);
            lines->waiting.push_back(text);
        });
        WhenDestroyed([listener] { Log::RemoveListener(listener); });
    }
    void Started() override { StayOverScenes(Object()); }
    void Update() override {
        const auto arrived = [this] {
            const std::lock_guard lock(lines->mutex);
            return std::exchange(lines->waiting, {});
        }();
        if (arrived.empty()) return;
        const bool isAtEnd = log->Position().y < 0.01f;
        const size_t first = arrived.size() - std::min(arrived.size(), msgMaxCount);
        for (size_t i = first; i < arrived.size(); ++i) HandleLog(arrived[i]);
        if (isAtEnd) CallLater("follow", 0, [this] { log->SetPosition({0, 0}); });
    }

    Ref<ScrollArea> log;

    struct Lines {
        std::mutex mutex;
        std::vector<std::string> waiting;
    };
    const std::shared_ptr<Lines> lines = std::make_shared<Lines>();
};
REGISTER(SampleConsole)

}  // namespace
}  // namespace client
