/*
 * Tints a set of pictures at once or by a fade, which starts from `shown`, the tint last painted,
 * so a new state in the middle of a fade brings no jump.
 */
#include "ui/widgets/buttons/button_tints.h"

#include "engine/asset/sprite.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(MultiImageTargetGraphics)
REGISTER(ButtonPlusExtraColorTint)

void ButtonPlusExtraColorTint::Show(Color tint, bool isInstant) {
    // Otherwise the old fade would go on painting over the new tint.
    fade.Kill();
    if (isInstant || colors.fade <= 0) return Paint(tint);
    fade = TweenValue<Color>(this, shown, tint, colors.fade, [this](Color now) { Paint(now); }).SetUnscaled();
}

void ButtonPlusExtraColorTint::Paint(Color tint) {
    shown = tint;
    for (const auto& graphic : targetGraphics)
        if (graphic) graphic->SetTint(tint);
}

}  // namespace client
