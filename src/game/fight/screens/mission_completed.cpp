/*
 * Builds the heading from the episode name that it is shown with, giving InLanguage a Chinese and
 * an English wording.
 */
#include "game/fight/screens/mission_completed.h"

#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(MissionCompleted)

void MissionCompleted::OnShow(const Arg& episodeName) {
    const auto name = episodeName.To<std::string>();
    heading->SetText(InLanguage("通過「" + name + "」！", name + " cleared!"));
}

}  // namespace client
