/*
 * Turns effect ids into a row of icons that share one popup. Show() first hides the popup, which
 * may still explain an effect from the list before.
 */
#include "game/stages/screens/stage_effects.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "game/stages/screens/stage_effect_info.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(StageEffects)

Task<> StageEffects::Show(const std::vector<std::string>& effectIds) {
    weatherPopuplnfo->Hide();
    std::vector<StageEffectData> effects;
    for (const auto& id : effectIds) effects.emplace_back(id);
    std::erase_if(effects, [](const auto& effect) { return !effect; });

    std::vector<Image::Request> pictures;
    icons.Fill(effects, [&](ButtonPlus& icon, const StageEffectData& effect) {
        pictures.push_back({icon.Get<Image>(), effect.IconKey()});
        // The effect is copied into the handler, because the local list is gone by the time of a
        // tap.
        Extensions::On(icon, [this, effect] { weatherPopuplnfo->Show(effect); });
    });
    return Image::ShowAll(std::move(pictures));
}

}  // namespace client
