/*
 * Turns taps on links within texts into actions. A tap is matched against the links of the label
 * beside the component. LinkHandler cuts the link's id into a kind and an argument and hands both
 * to LinkActiveFactory, which shows an item, requests a card, joins a guild or starts a trip,
 * while ClickUnderlineText passes the id on whole.
 */
#include "router/link_handler.h"

#include "app/settings/web_url.h"
#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "game/pets/pet_card_data.h"
#include "meta/inventory/item.h"
#include "net/mud_server_mgr.h"
#include "router/destination.h"
#include "router/system_ui_manager.h"
#include "social/guild_data.h"
#include "social/screens/change_guild.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

REGISTER(LinkHandler)
REGISTER(ClickUnderlineText)

const TextLink* LinkAt(const Component& component, glm::vec2 place) {
    const auto* label = component.Get<Label>();
    return label ? label->LinkAt(place) : nullptr;
}

bool LinkHandler::IsHit(glm::vec2 point) const {
    // With an Action set the whole area takes the touch; without one only the links do, so other
    // touches fall through. LinkAt wants a place on the screen, hence the conversion.
    return Action || LinkAt(*this, CanvasToScreen(Rect(), point));
}

void LinkHandler::OnPointerClick(PointerEvent& event) {
    const auto* link = LinkAt(*this, event.position);
    if (!link) {
        // Runs a copy, so the action may replace or clear Action while it is running.
        if (const auto action = Action) action();
        return;
    }
    // Only the first underscore cuts: "4_a_b_c" gives kind "4" and argument "a_b_c". An id without
    // an underscore does nothing.
    const size_t line = link->id.find('_');
    if (line != std::string::npos)
        LinkActiveFactory::CreateLinkActive(link->id.substr(0, line), link->id.substr(line + 1));
}

void ClickUnderlineText::OnPointerClick(PointerEvent& event) {
    const auto* link = LinkAt(*this, event.position);
    if (link && !link->id.empty()) eventList(link->id);
}

void LinkActiveFactory::CreateLinkActive(const std::string& active, const std::string& arg) {
    if (active == "1") {
        const auto item = ItemBase::Make(arg);
        if (item) return Notify(NotifyKey::ShowUI, UIType::LinkInfoPage, Arg(item));
        Log::Warning("a link names the unknown item {}", arg);
    } else if (active == "2") {
        PetCardData::Request(arg);
    } else if (active == "3") {
        PlayerCardData::Request(arg);
    } else if (active == "4" && IsValid(arg)) {
        GotoEvent(arg);
    } else if (active == "5") {
        UI().Show(UIType::LinkTextHint, arg).Forget();
    } else if (active == "7") {
        const auto join = [arg] {
            CommonServices::ServerManager().SGuild.SendData(int(GuildCommand::ApplyJoin), {arg});
        };
        const bool isOwn = arg == Player().guildData->curGuildId;  // nothing to leave: the server says so
        isOwn ? join() : ChangeGuild(join);
    } else if (active == "99") {
        if (const auto type = ToNumber<int>(arg)) EWebViewerUI::Emit(WebUrlType(*type));
    }
}

void LinkActiveFactory::GotoEvent(const std::string& srcStr) {
    const auto destination = Destination::Parse(srcStr);
    if (!destination) return Log::Error("任務行為資料格式錯誤!!");
    // Holds its own copy of the destination, since it runs only once the player has agreed. The
    // router is asked first; when it declines, the destination is entered directly.
    const auto go = [to = *destination] {
        auto* router = SystemUiManager::Instance();
        if (router && router->TryStartPlayerNavigation(to.actionKey)) return;
        to.Enter();
        Notify(NotifyKey::HideMainUIMenu);
    };
    ShowConfirm(ConfirmMessageArgs{.content = Text("SRC00100") + Text(destination->textId), .confirm = go});
}

}  // namespace client
