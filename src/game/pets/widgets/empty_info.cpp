/*
 * Shows the sign and tip for an empty list, switching off the other signs.
 */
#include "game/pets/widgets/empty_info.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(EmptyInfo)

void EmptyInfo::Show(const Ref<SceneObject>& sign, const char* tip) {
    // The commander's sign is optional, hence the test before use.
    for (const auto& one : {pet, treasure, commanderSkill})
        if (one) one->SetActive(one == sign);
    tipText->SetText(Text(tip));
    Object().SetActive(true);
}

void EmptyInfo::Hide() {
    Object().SetActive(false);
}

}  // namespace client
