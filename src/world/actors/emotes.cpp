#include "world/actors/emotes.h"

#include "core/string_tool.h"
#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/base/format.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"

namespace client {

Emote Emote::Of(const std::string& interactId) {
    const auto end = interactId.rfind('_');
    const bool hasVariants = interactId.starts_with("placard") || interactId.starts_with("lookup");
    if (!hasVariants || end == std::string::npos) return {interactId};
    return {interactId.substr(0, end), ToNumber<int>(interactId.substr(end + 1)).value_or(0)};
}

void LightFirework(const Ref<SpineMD>& player, const std::string& effect) {
    if (!player || IsInvalid(effect)) return;
    player->PlayFirework([player, address = "FX/" + effect + ".prefab"] {
        [](Ref<SpineMD> below, std::string firework) -> Task<> {
            const auto light = co_await Borrow<Template>(firework);
            auto* start = below ? below->setupTransform.GetLaunchTransByEnum(LaunchTransform::FIREWORK) : nullptr;
            if (light && start) light->Make(&start->Object());
        }(player, address)
                                                            .Forget();
    });
}

}  // namespace client
