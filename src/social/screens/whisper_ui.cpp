/*
 * Shows either the page of all groups or that of one, and remembers in shown which it is, with an
 * empty id for all.
 */
#include "social/screens/whisper_ui.h"

#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "social/guild_data.h"
#include "social/screens/whisper_pages.h"

namespace client {

REGISTER(WhisperUI)

void WhisperUI::InitOnceEvents() {
    subscriptions.Listen<&WhisperUI::ShowOwn>(GuildData::guildChanged);
}

void WhisperUI::ShowOwn() {
    if (IsDisplayed()) SwitchPage(Player().guildData->curGuildId);
}

// With own group A and B on show, back leads to the list, then to A, and the next one returns
// false for the UI manager to handle.
bool WhisperUI::TryConsumeUIManagerBack() {
    const auto own = Player().guildData->curGuildId;
    if (shown == own) return false;
    SwitchPage(shown.empty() ? own : "");
    return true;
}

void WhisperUI::SwitchPage(const std::string& group) {
    shown = group;
    whisperMemberPage->Object().SetActive(!group.empty());
    whisperChatPage->Object().SetActive(group.empty());
    if (group.empty())
        whisperChatPage->OnShow();
    else
        whisperMemberPage->OnShow(group);
}

}  // namespace client
