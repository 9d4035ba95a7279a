/*
 * Closes a page by deactivating its object, which stays in existence.
 */
#include "ui/widgets/layout/side_page.h"

#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"

namespace client {

REGISTER(SidePage)

void SidePage::Hide() {
    Object().SetActive(false);
}

}  // namespace client
