/*
 * Splits the names of interactions into movement and variant, and sends up fireworks.
 * LightFirework hands the figure a callback, which starts Launch; that loads the template and
 * makes it at the figure's launch point. Each Firework counts itself in Player().FireWorkCount
 * until it is destroyed, and Launch reads that count.
 */
#include "world/actors/emotes.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/asset/borrow.h"
#include "engine/asset/template.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "render/spine_md.h"

namespace client {

REGISTER(Firework)

constexpr int mostFireworks = 5;

Emote Emote::Of(const std::string& interactId) {
    const auto end = interactId.rfind('_');
    const bool hasVariants = interactId.starts_with("placard") || interactId.starts_with("lookup");
    // "lookup_3" becomes "lookup" with 3, while a name of another kind keeps its underscore and
    // number.
    if (!hasVariants || end == std::string::npos) return {interactId};
    return {interactId.substr(0, end), ToNumber<int>(interactId.substr(end + 1)).value_or(0)};
}

void Firework::Created() {
    ++Player().FireWorkCount;
    // Another account may have begun meanwhile, with none.
    WhenDestroyed([] { Player().FireWorkCount = std::max(Player().FireWorkCount - 1, 0); });
}

namespace {

Task<> Launch(Ref<SpineMD> player, std::string firework, bool isOwn) {
    const auto light = co_await Borrow<Template>(firework);
    // Player and room are checked only after loading, for both may have changed meanwhile.
    auto* start = player ? player->setupTransform.GetLaunchTransByEnum(LaunchTransform::FIREWORK) : nullptr;
    const bool hasRoom = isOwn || Player().FireWorkCount < mostFireworks;
    if (light && start && hasRoom) light->Make(&start->Object());
}

}  // namespace

void LightFirework(const Ref<SpineMD>& player, const std::string& effect, bool isOwn) {
    if (!player || IsInvalid(effect)) return;
    player->PlayFirework(
        [player, address = "FX/" + effect + ".prefab", isOwn] { Launch(player, address, isOwn).Forget(); });
}

}  // namespace client
