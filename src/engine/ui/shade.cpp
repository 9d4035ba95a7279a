/*
 * Fills the object's rectangle with a vertical gradient, both colours first multiplied by Shown().
 */
#include "engine/ui/shade.h"

#include "engine/render/draw_list.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"

namespace engine {

REGISTER(Shade)

void Shade::Draw(DrawList& list) {
    list.Fill(Rect().Bounds(), CornerColors::Upright(top * Shown(), bottom * Shown()));
}

}  // namespace engine
