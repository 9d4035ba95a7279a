#include "game/pets/widgets/tag_page.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(TagPage)

void TagPage::Show(int newTag) {
    tag = newTag;
    Extensions::SetOnly(tagToggles, size_t(tag));
    Object().SetActive(true);
}

/// Of the toggles only the one that goes on counts.
void TagPage::SetTag(bool isOn) {
    const auto now = Extensions::FirstOn(tagToggles);
    if (!isOn || !now || now == tag) return;
    Extensions::PlaySound(Extensions::SoundOf(ToggleClickSoundType::Common));
    Object().SetActive(false);
    if (chosen) chosen(*now);
}

}  // namespace client
