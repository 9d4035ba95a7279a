#include "game/feeding/show_traning_animation.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(ShowTraningAnimation)

void ShowTraningAnimation::OnShow(const Arg&) {}

}  // namespace client
