/*
 * Opens features for residents along two paths: Open looks a kind up in a fixed table, while
 * SendAction follows the id of a dialogue square through two data tables to an event name. Both
 * lead to OpenByName, which answers a few names itself and hands the rest to the current
 * IUiEvents. The dialogue path goes on as a task that waits a little for a window and then checks
 * for unlock animations; Open answers at once.
 */
#include "world/control/npc_features.h"

#include <boost/algorithm/string/trim.hpp>

#include "app/config.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/unlock_data.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "meta/inventory/packet_data.h"
#include "net/mud_server_mgr.h"
#include "net/protocol_func.h"
#include "story/dialogue/dialogue_packet.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(NpcFeatures)

namespace {

using Kind = NpcEventType::ObjType;

/// What a kind of resident opens, by its name in dialogues; or what he says, as long as he has nothing to open.
struct Feature {
    Kind kind;
    const char *eventFunc, *message = "";
};
// A row fills either the event name or the message, and Open tells them apart by the empty name:
// Gene leads to OpenByName with "mating", Museum to a popup with its text. A kind without a row
// makes Open return false.
constexpr Feature features[] = {
    {Kind::Sync, "sync"},
    {Kind::IncubateHouse, "egg_hatch_main"},
    {Kind::Vendor, "store_main"},
    {Kind::Adventure, "level"},
    {Kind::Gene, "mating"},
    {Kind::Museum, "", "點擊 NPC0006: 博物館"},
    {Kind::ScriptNPC, "", "點擊 NPC0007: 劇情 NPC"},
    {Kind::Library, "", "點擊 NPC0008: 圖書館 NPC"},
    {Kind::Explore, "egg_map"},
    {Kind::IdleInCome, "idleincome"},
    {Kind::RainbowPrincess, "", "點擊 NPC0011: 彩虹公主 "},
    {Kind::Tournament, "season_pve_main"},
    {Kind::FamilyPortal, "family_create"},
    {Kind::PvP, "", "點擊 NPC0014: PVP NPC"},
    {Kind::OtherStage, "ResourceMap"},
    {Kind::ChallengeTower, "challenge_tower_main"},
    {Kind::Boss, "", "點擊 NPC0017: Boss NPC"},
};

void EnterSeason() {
    UI().CloseNormalAll();
    UI().ClosePopupAll();
    // Within a season scene closing the windows is all that happens; the request goes out from any
    // other scene.
    if (!Config::SceneName::IsSeasonScene(CommonServices::curSceneName()))
        AskFor("season", [] { CommonServices::ServerManager().SClick.SendData("enter_area", "2"); });
}

/// What is won there are treasures, so the bag needs room for them.
bool HasRoomForTreasures() {
    // With a capacity of 50, a bag of 49 has room and one of 50 has none.
    return int(Player().treasures.Size()) < Player().bagData->treasureCapacity;
}

void TellThatBagIsFull() {
    UI().ShowNext(UIType::DialogueUI, DialoguePacket{.dialogueMode = DialoguePacket::AvgMode, .arg = "DG000018"})
        .Forget();
}

/// False for a name that stands for nothing.
bool OpenByName(const std::string& eventFunc) {
    Log::Info("Npc 呼叫事件介面: {}", eventFunc);
    if (eventFunc == "enter_area") return true;  // the server leads there
    if (eventFunc == "season_pve_main") return EnterSeason(), true;
    // A full bag still counts as true: the name is known, and the player has been told why nothing
    // opened.
    if (eventFunc == "ResourceMap" && !HasRoomForTreasures()) return TellThatBagIsFull(), true;
    auto* events = IUiEvents::Current();
    return events && events->SetUiEvent(eventFunc);
}

}  // namespace

void NpcFeatures::Started() {
    subscriptions.Listen<&NpcFeatures::SendAction>(NotifyKey::NpcActionEvent);
}

bool NpcFeatures::Open(Kind kind) {
    const auto* feature = std::ranges::find(features, kind, &Feature::kind);
    if (feature == std::end(features)) return false;
    if (*feature->eventFunc) return OpenByName(feature->eventFunc);
    if (auto* events = IUiEvents::Current())
        events->CMsgUI(int(ProtocolFunc::CMsgUIType::MSG_UI_POPUP), feature->message, nullptr);
    return true;
}

void NpcFeatures::SendAction(const std::string& dsID) {
    const auto* square = Find<dialogue_square>(dsID);
    // Quotes are cut from both ends, so "abc" with its quotes is looked up as abc. An unknown
    // square leaves the option empty instead of dereferencing null, and the check below covers
    // both lookups.
    const auto option = square ? boost::trim_copy_if(square->event_options, boost::is_any_of("\"")) : std::string();
    const auto* event = Find<dialogue_event_data>(option);
    if (!event) return Log::Error("Npc 呼叫事件介面 - DSxxxx:{}, eventOptions: {} 找不到事件", dsID, option);
    OpenAndUnlock(event->event_func).Forget();
}

/// What has become open with it is shown once the feature is there.
Task<> NpcFeatures::OpenAndUnlock(std::string eventFunc) {
    constexpr double mostSeconds = 2;
    // The wait has a limit because some names, such as enter_area, count as opened without a
    // window being shown here. The unlock check follows in either case.
    if (OpenByName(eventFunc)) co_await HoldsWithin(mostSeconds, [] { return UI().HasAnyUI(); });
    Player().unlockData->CheckUnlockAni();
}

}  // namespace client
