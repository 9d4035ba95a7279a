/*
 * Each enabling drops the old subscription before it listens again, so one notification writes one
 * log line with the skill's player and name.
 */
#include "devtools/skill_ui.h"

#include "core/colorize.h"
#include "core/notify_key.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(SkillUI)

void SkillUI::Enabled() {
    subscriptions.Clear();
    subscriptions.Listen<&SkillUI::OnData>(NotifyKey::SET_SKILL_UI_DATA);
}

void SkillUI::OnData(const Arg& data) {
    const auto skill = data.To<SkillData>();
    LogIn(Colorize::Yellow, "[SkillUI] playerID:{}, Name:{}", skill.playerID, skill.name);
}

}  // namespace client
