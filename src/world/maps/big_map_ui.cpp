/*
 * Frames one of four maps with a title, help, options and counters. OnShow picks the entry in
 * pages and opens its screen; from then on mapType is the key by which the other methods find that
 * screen. Display, hide and close are passed on to the map. A chosen option goes through
 * SelectOption to the map's OnOption, while a cover hides the places until the new pictures are
 * there.
 */
#include "world/maps/big_map_ui.h"

#include <map>

#include "app/settings/web_url.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/stages/episode.h"
#include "meta/inventory/screens/token_info.h"
#include "notices/notice_item.h"
#include "router/ui_arguments.h"
#include "ui/framework/screen_buttons.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/maps/map_base.h"

namespace client {

REGISTER(BigMapUI)

namespace {

// Title and options are keys of texts. A map without options leaves the list empty, and OnShow
// then hides the whole option group.
struct MapPage {
    UIType screen;
    const char* title;
    WebUrlType help;
    std::vector<std::string> options = {};
};
const std::map<MapType, MapPage> pages{
    {MapType::Adventure, {UIType::AdventureMap, "STG0008", WebUrlType::StageInfo, {"STG0009", "STG0010"}}},
    {MapType::Tower, {UIType::TowerMap, "420050", WebUrlType::Tower}},
    {MapType::Resource, {UIType::ResourceMap, "STG0020", WebUrlType::ResourcesPlace}},
    {MapType::Explore, {UIType::ExploreMap, "EGZO000017", WebUrlType::Search}}};

}  // namespace

// ---- its life

void BigMapUI::InitOnceEvents() {
    Extensions::On(*questButton, [] { UI().ShowWithUITransition(UIType::EggQuestUI).Forget(); });
    questNoticeItem->RegisterNotice({{NoticeId::NoticeEggSearchQuest}});
}

// Without a MapArgs the adventure map opens.
void BigMapUI::OnShow(const Arg& args) {
    const auto* wanted = args.As<MapArgs>();
    const auto type = wanted ? wanted->type : MapType::Adventure;
    // Must run before mapType is set, because CloseMap finds the old screen through it.
    if (type != mapType) CloseMap();  // it may be open with another one
    mapType = type;
    Notify(NotifyKey::PlazaCharacterInfo, false);

    // Throws for a type that has no entry, so a new MapType needs its line in pages.
    const auto& page = pages.at(mapType);
    title->SetText(Text(page.title));
    optionGroup->SetActive(!page.options.empty());
    // The scene has to hold at least as many labels as the page has options; the index is not
    // checked.
    for (size_t i = 0; i < page.options.size(); ++i) optionTexts[i]->SetText(Text(page.options[i]));
    ShowExtras();
    ShowControls(true);
    loading.Track(OpenMap(page.screen), page.title);
}

/// Without its map it would be an empty frame.
Task<> BigMapUI::OpenMap(UIType map) {
    constexpr int framesUntilSeen = 2;
    const auto token = DisplayToken();
    if (!co_await UI().Show(map, {}, false, token)) {
        // Show also fails when this window has gone meanwhile. That leaves here as a cancellation,
        // and only a real failure is logged and closes the frame.
        token.ThrowIfCancelled();
        Log::Error("[BigMapUI] 子地圖建立失敗：{}", NameOf(map));
        co_return Close();
    }
    co_await UI().WaitUITransitionReady(map, token);
    // The task is tracked as loading, so these frames delay the moment at which the window counts
    // as ready and options can be switched.
    for (int i = 0; i < framesUntilSeen; ++i) co_await EndOfFrame(token);
}

void BigMapUI::CloseMap() {
    if (const auto page = pages.find(mapType); page != pages.end()) UI().Close(page->second.screen);
}

MapBase* BigMapUI::Map() const {
    const auto page = pages.find(mapType);
    return page == pages.end() ? nullptr : UI().GetComponent<MapBase>(page->second.screen);
}

/// Back from a fight, or from what lay over it.
void BigMapUI::OnDisplay() {
    ShowExtras();
    ShowControls(true);
    if (auto* map = Map()) map->Display();
}

void BigMapUI::OnHide() {
    if (auto* map = Map()) map->Hide();
}

void BigMapUI::OnClose() {
    CloseMap();
    Notify(NotifyKey::PlazaCharacterInfo, true);
}

bool BigMapUI::TryConsumeUIManagerBack() {
    GameCommon::FightBackByCurrentContext(this);
    // Back counts as handled here whatever came of it.
    return true;
}

// ---- what stands around the map

void BigMapUI::ShowControls(bool on) {
    constexpr float fadeSeconds = 0.3f;
    // Input changes at once and only the look fades, so buttons that are fading out can no longer
    // be pressed.
    controls->SetInteractable(on);
    controls->SetBlocksPointers(on);
    // The earlier fade is stopped first, or two of them would pull at the same alpha.
    fade.Kill();
    fade = TweenAlpha(*controls, on ? 1 : 0, fadeSeconds);
}

void BigMapUI::ShowExtras() {
    const bool isExplore = mapType == MapType::Explore;
    dayNight->SetActive(isExplore);
    questButton->Object().SetActive(isExplore);
    msgGroup->SetActive(isExplore && !Player().mobEggFactoryData->HasEmptySlot());
    RefreshResourceTicketGroups();
}

void BigMapUI::RefreshResourceTicketGroups() {
    // Stays empty for the other maps, which makes the loop below switch all the slots off. With
    // five slots and three sites, slots 0 to 2 are filled and 3 and 4 are hidden; sites beyond the
    // last slot are not shown.
    std::vector<const episode_data*> sites;
    if (mapType == MapType::Resource)
        sites = Rows<episode_data>([](const auto& episode) { return episode.episode_type == EpisodeType::Resource; });
    for (size_t i = 0; i < resourceTicketInfos.size(); ++i) {
        auto& slot = *resourceTicketInfos[i];
        slot.Object().SetActive(i < sites.size());
        if (i >= sites.size()) continue;
        const auto* site = sites[i];
        // Works the number out anew each time it runs: three tickets and two free tries show "5".
        // An episode the player does not know yet adds no free tries. The slot and the table row
        // have to outlive it.
        const auto count = [&slot, site] {
            const auto* known = Player().episodes.Find(site->episode_id);
            const int free = known ? (*known)->timesLeft : 0;
            slot.SetCountText(std::to_string(Player().GetMaterialAmount(site->expend_it_id) + free));
        };
        slot.SetData(site->expend_it_id, false, count);
        slot.SetMaxCountText(std::to_string(site->episode_clear_limit));
    }
}

// ---- options

void BigMapUI::DisplayLocked(bool isLocked) {
    locked->SetActive(isLocked);
}

void BigMapUI::SetOption(int index) {
    // Only marks the choice and does not tell the map, so a map can call it from its own Open
    // without starting OnOption.
    option = index;
    for (size_t i = 0; i < optionImages.size(); ++i)
        optionImages[i]->SetSprite(int(i) == index ? spriteLight : spriteGray);
}

void BigMapUI::SelectOption(int index) {
    // The lock sign itself is the state that DisplayLocked sets, so there is no second flag to
    // keep in step.
    if (index == 1 && locked->IsSwitchedOn()) return ShowConfirm(ConfirmMessageArgs{.content = Text("420100")});
    auto* map = Map();
    // A tap is dropped if it changes nothing, if the map is not built, or while an earlier load
    // still runs.
    if (index == option || !map || !loading.IsReady()) return;
    SetOption(index);
    // Goes before the cover, because the map resets its loading in there and the cover has to wait
    // for the new pictures.
    map->OnOption(index);
    loading.Track(CoverUntilLoaded(), "option");
}

/// Gently, so that nobody sees it where they are there at once.
Task<> BigMapUI::CoverUntilLoaded() {
    constexpr float fadeSeconds = 0.2f;
    const auto token = Token();
    // Blocks taps from the first moment, while the cover is still nearly transparent, so that no
    // place can be chosen during the switch.
    loadingTransition->SetBlocksPointers(true);
    TweenAlpha(*loadingTransition, 1, fadeSeconds);
    co_await UI().WaitUITransitionReady(pages.at(mapType).screen, token);
    token.ThrowIfCancelled();
    // Pictures that arrive within the 0.2 seconds find the fade-in still running; it would work
    // against the fade-out.
    Tween::KillTarget(*loadingTransition);
    loadingTransition->SetBlocksPointers(false);
    TweenAlpha(*loadingTransition, 0, fadeSeconds);
}

void BigMapUI::OpenWebUrl() {
    EWebViewerUI::Emit(pages.at(mapType).help);
}

}  // namespace client
