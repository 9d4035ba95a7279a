/*
 * Turns a name sent by a server, table or page into an opened screen. RegisterActionEvent fills
 * dicActionEvent with a handler for each name, built mostly from the small factories at the top.
 * SetUiEvent resolves a name through the dialogue event table, looks up the handler and runs it,
 * at once or after the scene change. Handlers for daily and paid offers that find nothing to show
 * send CheckUiQueueFlag instead, so that a queue started by OpenInQueue does not stop at them.
 * Names of activities share one handler, which learns from the arguments which of them was meant.
 */
#include "app/config.h"
#include "app/settings/web_url.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/task/waits.h"
#include "game/farm/screens/farm_main_ui.h"
#include "game/stages/fight_type.h"
#include "meta/offers/first_recharge_data.h"
#include "net/mud_server_mgr.h"
#include "router/neighbours.h"
#include "router/system_ui_manager.h"
#include "router/ui_arguments.h"
#include "router/ui_queue_manager.h"
#include "social/guild_data.h"
#include "story/events/activity_data.h"
#include "story/events/daily_base.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"

namespace client {

namespace {

using Arguments = SystemUiManager::Arguments;
using Handler = std::function<void(const Arguments& args)>;

// ---- the ways to open a screen

Handler Next(UIType type, Arg arg = {}) {
    // The handler stays in the table long after this call, so type and argument are captured by
    // copy. What the caller of the event passed is ignored.
    return [=](const Arguments&) { UI().ShowNextWithUITransition(type, arg).Forget(); };
}
Handler Over(UIType type, Arg arg = {}) {
    return [=](const Arguments&) { UI().ShowWithUITransition(type, arg).Forget(); };
}
Handler Show(UIType type) {
    return [=](const Arguments&) { UI().Show(type).Forget(); };
}
Handler BigMap(MapType type) {
    return [=](const Arguments&) { SystemUiManager::ShowBigMapWithUITransition(type); };
}
Handler Mall(MallType type, int tab = 0) {
    return [=](const Arguments&) { SystemUiManager::ShowMallUI(type, tab); };
}
Handler Store(std::vector<int> stores) {
    return Over(UIType::StoreUI, std::move(stores));
}
Handler AskServer(const char* uiId, const char* argument) {
    // Only the two pointers are copied, not the text, so both names must live as long as the
    // table; string literals do. An argument that is missing is sent as an empty string.
    return [=](const Arguments& args) {
        CommonServices::ServerManager().SClick.SendData(uiId, ArgumentOf(args, argument));
    };
}

/// An offer shows while it runs; otherwise the next screen of the queue may come.
Handler Offer(UIType type, const char* eventId) {
    return [=](const Arguments&) {
        // An offer already on screen takes the other branch too: it is not opened twice, and the
        // queue is still told to go on.
        if (FirstRechargeData::IsActive(eventId) && !UI().CheckIsShowing(type))
            UI().Show(type, FirstRechargeArgs{int(FirstRechargeData::TypeOf(eventId)), eventId}).Forget();
        else
            Notify(NotifyKey::CheckUiQueueFlag);
    };
}

/// The daily sign-in, once a day.
void DailyClick(const Arguments&) {
    // Both cases open nothing, so the queue has to be told here; otherwise it would get no sign
    // from this entry that the next screen may come.
    if (Player().dailyData->IsTodayDailyCheck() || UI().CheckIsShowing(UIType::DailyUI))
        return Notify(NotifyKey::CheckUiQueueFlag);
    constexpr bool signsIn = true;
    UI().Show(UIType::DailyUI, signsIn).Forget();
}

// Whatever the name says, this creates nothing: a member is shown the card of his own guild,
// anybody else the list of guilds.
void FamilyCreate(const Arguments&) {
    const auto& guild = *Player().guildData;
    auto* screens = IGuildViews::Current();
    if (!screens)
        Log::Warning("the screens of guilds are not available here");
    else if (guild.HasGuild())
        screens->ShowGuildCardWithTransition(guild.curGuildId);
    else
        screens->ShowGuildListWithTransition();
}

// A day already signed in only moves the queue on. Otherwise Offer builds a handler that is called
// on the spot, so the rules for an offer that is not running or is already showing hold here as
// well.
void SevenPunch(const Arguments& args) {
    if (Player().firstRechargeData->isTodayDailyCheck)
        Notify(NotifyKey::CheckUiQueueFlag);
    else
        Offer(UIType::DragonBoatRechargeUI, Config::GameValues::SevenDaySignin)(args);
}

void StoreMain(const Arguments& args) {
    // A store_id of "6" opens the screen with store 6 alone. When no number can be read, the four
    // default stores are passed, in the order 8, 5, 6, 7.
    const auto store = ToNumber<int>(ArgumentOf(args, "store_id"));
    Store(store ? std::vector{*store} : std::vector{8, 5, 6, 7})(args);
}

// ---- activities

/// Dialogues name these; each opens the activity that has the same name for its page.
constexpr const char* DialogueActivityEventFuncs[] = {"First_Recharge_Bonus",
                                                      "8_Day_Challenge",
                                                      "Accumulated_Recharge",
                                                      "Accumulated_Consumption",
                                                      "Battle_Pass01",
                                                      "Battle_Pass02",
                                                      "Raid_BlackWitch",
                                                      "Raid_SleepySheep",
                                                      "Rainbow_Cup",
                                                      "Rainbow_Egg_map",
                                                      "StoreUI_activity01",
                                                      "mobi_support",
                                                      "Moon_Festival",
                                                      "Moon_Festival_lumbering",
                                                      "Moon_Festival_lumbering_act",
                                                      "Moon_Festival_shop",
                                                      "Moon_Festival_Reward",
                                                      "chain_pack",
                                                      "Purchase_Rebate",
                                                      "Level_Title",
                                                      "Level_Rush",
                                                      "Zongzi_Coalition",
                                                      "Dish_Out_the_Power",
                                                      "Meow_Flag",
                                                      "Duanwu_Accumulated_Recharge",
                                                      "nightmare_stage",
                                                      "Training_Competition",
                                                      "Training_Quest",
                                                      "Bridge_Meeting",
                                                      "Share_Moon",
                                                      "Perfect_Harmony",
                                                      "Ruins_Mania"};

// Several names may lead to one activity. The name is replaced once and not looked up again, so
// the right side must be the final name and not another alias.
constexpr std::pair<std::string_view, const char*> DialogueActivityFuncAliases[] = {
    {"Moon_Festival_Reward", "Moon_Festival"},
    {"Moon_Festival_lumbering_act", "Moon_Festival_lumbering"},
    {"Moon_Festival_shop", "Moon_Festival"},
    {"Share_Moon", "Moon_Festival"}};

void OpenActivityByEventFunc(const Arguments& args) {
    // SetUiEvent stores the resolved command under this key, which is how one handler can serve
    // the whole list of activity names.
    std::string name = ArgumentOf(args, "ui_event");
    for (const auto& [alias, activity] : DialogueActivityFuncAliases)
        if (name == alias) {
            name = activity;
            break;
        }
    // An activity's navigation is the key of a dialogue event row, and that row's event_func must
    // equal the name. The whole text is compared, so a row that carries an argument after a comma
    // does not match.
    const auto opens = [&](const std::string& navigation) {
        const auto* row = Find<dialogue_event_data>(navigation);
        return row && row->event_func == name;
    };
    const auto show = [](const std::string& id) { UI().ShowNextWithUITransition(UIType::ActivityListUI, id).Forget(); };
    // The player's own activities are searched before the full table, so when several share an
    // event_func, one he has is preferred. The table then still finds a page for an activity he
    // does not have. In both loops the first match wins.
    for (const auto& [id, activity] : Player().activityData->All()) {
        const auto* row = Find<activity_group>(id);
        if (row && opens(row->navigation)) return show(id);
    }
    for (const auto* row : Rows<activity_group>())
        if (opens(row->navigation)) return show(row->activity_id);
    Log::Error("[SystemUiManager] 找不到 event_func 對應的活動：{}", name);
}

}  // namespace

void SystemUiManager::RegisterActionEvent() {
    // Names bound to this are known but open nothing: SetUiEvent finds them and returns true,
    // where an unregistered name would give false.
    const Handler nothing = [](const Arguments&) {};
    // The player may be on his way there, with the curtain down.
    const auto facility = [this](SgotoTransitionTarget target, const Handler& open) -> Handler {
        // True means that the player's pending trip has taken the request over and will open the
        // screen itself, so open must not run as well. With no such trip the screen opens in the
        // ordinary way.
        return [=, this](const Arguments& args) {
            if (!TryHandlePendingSgotoTransition(target)) open(args);
        };
    };
    const Handler eggHunt = facility(SgotoTransitionTarget::EggMain, BigMap(MapType::Explore));
    const Handler geneFarm = facility(SgotoTransitionTarget::GeneMain, Next(UIType::FarmGeneUI));
    const Handler hatchery = facility(SgotoTransitionTarget::EggHatchMain, Next(UIType::EggFactoryDetailUI));
    const Handler firstRecharge = Offer(UIType::FirstRechargeUI, Config::GameValues::firstRechargeEventName);
    const Handler recharge690 = Offer(UIType::Recharge690UI, Config::GameValues::RechargeEvent690Name);
    // The table reaches this offer through two names that say 1490, not 1690; look for those when
    // following a call.
    const Handler recharge1690 = Offer(UIType::Recharge1690UI, Config::GameValues::RechargeEvent1690Name);
    // When the arena on screen can be reused, nothing is opened over it. The fixed message name is
    // passed whichever of the two arena names was called.
    const Handler arena = [](const Arguments& args) {
        if (!ShouldReuseDisplayedFightArenaUI("ui_arena_main")) Next(UIType::ArenaUI)(args);
    };
    const Handler quests = Next(UIType::QuestUI, "QuestUI");
    // Entries marked with this are held back by SetUiEvent while a scene transition runs; unmarked
    // ones start at once, even during it.
    constexpr bool afterSceneTransition = true;

    // The assignment replaces the whole table, so it has to come before the two loops below, which
    // only add to it. Names with the same meaning share one handler, and a change to that handler
    // reaches all of them.
    dicActionEvent = {
        {"eprofilepopup_playerinfo", {AskServer("eprofilepopup_playerinfo", "guid")}},
        {"enter_area", {AskServer("enter_area", "event_arg")}},

        // Maps and places.
        {"egg_main", {eggHunt}},
        {"egg_map", {eggHunt}},
        {"challenge_tower_main", {BigMap(MapType::Tower)}},
        {"level", {BigMap(MapType::Adventure)}},
        {"ResourceMap", {BigMap(MapType::Resource)}},
        {"ui_gene_main", {geneFarm}},
        {"mating", {geneFarm}},
        {"egg_hatch_main", {hatchery}},
        {"idleincome", {Next(UIType::FarmIdleInComeUI)}},
        {"farm_main", {[](const Arguments&) { FarmMainUI::Visit(); }, afterSceneTransition}},
        {"move_to_npc", {MoveToNpc}},
        {"ui_stage", {[this](const Arguments& args) { StageInfoUI(ArgumentOf(args, "stage_id")); }}},
        {"ui_world_boss", {[](const Arguments& args) { WorldBoss(ArgumentOf(args, "ep_id")); }}},

        // What the player owns, and grows.
        {"BagMain", {Show(UIType::BackpackUI)}},
        {"bag_pet_equ", {Show(UIType::BackpackUI)}},
        {"BagUI", {Show(UIType::BagUI)}},
        {"bag_main", {Show(UIType::BagUI)}},
        {"Pet_Bag", {Next(UIType::BackpackUI, BackpackKind::Pet)}},
        {"Nur_bag", {Next(UIType::BackpackUI, BackpackKind::Treasure)}},
        {"Pet_Upgrade", {Next(UIType::PetUpUI)}},
        {"sync", {Next(UIType::BeastMasterUI)}},
        {"FableUI", {Next(UIType::BeastMasterUI, FairytaleType::Bless)}},
        {"quest_guide", {quests}},
        {"QuestUI", {quests}},

        // Shops and offers.
        {"store_main", {StoreMain}},
        {"ui_store", {StoreMain}},
        {"coin_store", {Store({8})}},
        {"crystal_store", {Store({4, 5, 6, 7})}},
        {"Avatar_store", {Store({15, 16, 17, 18, 19, 20, 21, 22, 23, 24})}},
        {"MallMain", {Next(UIType::MallUI)}},
        {"UIGiftPark", {Mall(MallType::GiftPark)}},
        {"UIGiftParkMobiShop", {Mall(MallType::GiftPark, 4)}},
        {"UIGiftParkGiftiShop", {Mall(MallType::GiftPark, 1)}},
        {"CoinMinePanel", {Mall(MallType::CoinMine)}},
        {"monthly_card_reward", {Over(UIType::MallUI, MallArgs{MallType::MoonCard})}},
        {"ui_gacha_main", {Show(UIType::GachaUI)}},
        {"FirstRecharge", {firstRecharge, afterSceneTransition}},
        {"First_Recharge_Reward", {firstRecharge, afterSceneTransition}},
        {"Recharge690", {recharge690, afterSceneTransition}},
        {"690_Purchase_Bonus", {recharge690, afterSceneTransition}},
        {"Recharge1490", {recharge1690, afterSceneTransition}},
        {"1490_Purchase_Bonus", {recharge1690, afterSceneTransition}},
        {"SevenPunch", {SevenPunch, afterSceneTransition}},
        {"7_Day_Sign_in", {SevenPunch, afterSceneTransition}},

        // Contests.
        {"ui_arena_main", {arena}},
        {"pvp_mirror_challenge", {arena}},
        {"ui_pvp_main", {Next(UIType::ShurabaUI)}},
        {"pvp_match_challenge", {Next(UIType::ShurabaUI)}},
        {"ui_melee", {Show(UIType::FightIslandUI)}},
        {"ui_arena_board", {Over(UIType::RankingUI, FightType::Arena)}},
        {"ui_pvp_board", {Over(UIType::RankingUI, FightType::Shuraba)}},
        {"ui_rainbow_board", {Over(UIType::RankingUI, FightType::Season)}},
        {"ui_melee_board", {Over(UIType::RankingUI, FightType::Island)}},

        // What is told.
        {"notice", {[](const Arguments&) { ShowAnnouncementWebViewerAsync(true).Forget(); }}},
        {"edailyclickui", {DailyClick}},
        {"family_create", {FamilyCreate}},
        {"ui_fable_book",
         {[](const Arguments& args) { UI().Show(UIType::FableBookPopUpUI, ArgumentOf(args, "fable_id")).Forget(); },
          afterSceneTransition}},
        {"Trail_s_Final", {[this](const Arguments&) { TryShowTrailSFinalAsync(true).Forget(); }, afterSceneTransition}},
    };
    // Servers still send these; they open nothing.
    for (const char* name :
         {"BattleUI", "eitempopupui", "eforgetskill", "eresetmob", "edecomposemob", "einteractorlistui",
          "echangegameserver", "eskillpopupui", "emaplistui", "ewebviewerui", "echbosssingieui", "echbosspartyui",
          "avatar_changing_room", "mail", "season_pve_main", "pet_walk", "activity_main", "pet_garden"})
        dicActionEvent.try_emplace(name, ServerUiActionEvent{nothing});
    // try_emplace leaves an existing entry alone, so an activity name that is given a handler of
    // its own in the table above keeps it and skips the search.
    for (const char* name : DialogueActivityEventFuncs)
        dicActionEvent.try_emplace(name, ServerUiActionEvent{OpenActivityByEventFunc});
}

// A row with the event_func "enter_area,12" yields the command "enter_area" and puts "12" into
// args as event_arg, unless the caller has already given one. A name without a row is split the
// same way, so "enter_area,12" also works when sent directly. Parts after the second are not read,
// and handlers that look for another key, such as stage_id, get nothing from this.
std::string SystemUiManager::ResolveDialogueEventCommand(const std::string& name, Arguments& args) {
    const auto* row = Find<dialogue_event_data>(name);
    const SplitReader parts(row ? row->event_func : name, ',');
    if (parts.Size() >= 2 && !args.contains("event_arg")) args["event_arg"] = parts.Text(1);
    return parts.Text(0);
}

// True says that the name is known, not that a screen opened: the handler may find nothing to
// show, or may still be waiting for the scene.
bool SystemUiManager::SetUiEvent(const std::string& name, const Arguments* given) {
    // Worked on as a copy, because event_arg and ui_event are added and the caller's object must
    // stay as it was.
    Arguments args = given ? *given : Arguments();
    const std::string command = ResolveDialogueEventCommand(name, args);

    const auto found = dicActionEvent.find(command);
    if (found == dicActionEvent.end()) return false;
    // Written after the lookup and over any value the caller sent, so that OpenActivityByEventFunc
    // sees the command that was really found.
    args["ui_event"] = command;
    const auto& event = found->second;
    if (event.afterSceneTransition && UI().IsSceneTransitionRunning())
        InvokeAfterSceneTransition(event.handler, std::move(args)).Forget();
    else
        event.handler(args);
    return true;
}

// Handler and arguments are taken by value, since this goes on after SetUiEvent has returned and
// its local arguments are gone.
Task<> SystemUiManager::InvokeAfterSceneTransition(std::function<void(const Arguments&)> handler, Arguments args) {
    co_await Until([] { return !UI().IsSceneTransitionRunning(); }, this);
    handler(args);
}

// Maps come in through the loading transition, unlike the other screens opened here.
void SystemUiManager::ShowBigMapWithUITransition(MapType mapType, bool isAuto) {
    UI().ShowNextWithLoadingTransition(UIType::BigMapUI, MapArgs{mapType, isAuto}).Forget();
}

void SystemUiManager::ShowMallUI(MallType type, int giftParkTab) {
    // Switching needs both the panels and a mall that is showing. Otherwise the mall is opened
    // with panel and tab in its arguments: UIGiftParkMobiShop, for example, arrives as GiftPark
    // with tab 4 either way.
    auto* mall = IMallPanels::Current();
    if (mall && UI().CheckIsShowing(UIType::MallUI))
        mall->SwitchPanel(type, giftParkTab);
    else
        UI().ShowNextWithUITransition(UIType::MallUI, MallArgs{type, giftParkTab}).Forget();
}

Task<bool> SystemUiManager::ShowAnnouncementWebViewerAsync(bool showHideTodayToggle) {
    const WebViewerData page{.url = Config::WebUrl::GetEndpoint(WebUrlType::Announcement, 0),
                             .showHideTodayToggle = showHideTodayToggle};
    return UI().Show(UIType::WebViewerUI, page);
}

void SystemUiManager::OpenInQueue(const std::vector<std::string>& names, std::function<void()> done) {
    auto* queue = UiQueueManager::Instance();
    // Without a queue no name is opened and done is not called, so a caller cannot count on done
    // in that case.
    if (!queue) return;
    for (const auto& name : names) queue->SetQueueData(name);
    // Set after the names and before the check that starts the queue, so that the queue already
    // knows what to do at its end when the first screen comes. It takes the place of any action
    // set earlier.
    queue->Action = std::move(done);
    queue->CheckUiQueueFlag();
}

}  // namespace client
