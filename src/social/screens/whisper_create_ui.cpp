/*
 * Lets the player name a new group and pick one of two kinds, then pays for it on the server.
 * CreateChat checks the trimmed name and hands the rest to ChangeGuild as a continuation, which
 * runs Create. While the request is pending the button is locked, and its answer closes the
 * screen. The chosen kind lives in chatType, which also tells which proposed name the field was
 * last offered.
 */
#include "social/screens/whisper_create_ui.h"

#include <boost/algorithm/string/trim.hpp>

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "social/guild_data.h"
#include "social/screens/change_guild.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(WhisperCreateUI)

namespace {

// Indexed by ChatType, so the order has to follow that enum.
constexpr const char* proposals[] = {"framechat00013", "framechat00014"};  // names for each kind

}  // namespace

void WhisperCreateUI::InitOnceEvents() {
    creating.changed = [this] { createBtn->SetInteractable(!creating.IsPending()); };
    creating.answered = [this] { Close(); };  // whatever lies over it by now
    for (const auto type : {FreeChat, GameGuide})
        Extensions::On(*chatTypeToggles[type], [this, type](bool isOn) {
            if (isOn) Choose(type);
        });
    costText->SetText(ToText(Table<ArgsManager>().GuildCost()));
}

void WhisperCreateUI::OnShow(const Arg&) {
    chatType = FreeChat;
    whisperText->SetText(Text(proposals[FreeChat]));
    Extensions::SetOnly(chatTypeToggles, FreeChat);
}

/// A name of his own stays.
void WhisperCreateUI::Choose(ChatType type) {
    // Compared with the proposal of the former kind, so this must run before chatType changes.
    // Afterwards an untouched proposal would look like a typed name.
    if (whisperText->Text() == Text(proposals[chatType])) whisperText->SetText(Text(proposals[type]));
    chatType = type;
}

void WhisperCreateUI::CreateChat() {
    const auto name = boost::trim_copy(whisperText->Text());
    if (IsInvalid(name)) return ShowPopupText(Text("framechat00008"));
    // The continuation may run after the screen is gone, so it holds a Ref to test and its own
    // copy of the name.
    ChangeGuild([self = Ref<WhisperCreateUI>(this), name] {
        if (self) self->Create(name);
    });
}

void WhisperCreateUI::Create(const std::string& name) {
    constexpr int fromLevel = 0;
    const auto joining = chatType == FreeChat ? GuildJoinType::Free : GuildJoinType::Close;
    const Values group{name, uint8_t(Player().picture), uint8_t(Player().frame), fromLevel, int(joining)};
    creating
        .Pay("a new group", {CommonServices::ServerManager().SGuild, int(GuildCommand::Create), group},
             {GuildData::guildChanged, [] { return Player().guildData->HasGuild(); }})
        .Forget();
}

}  // namespace client
