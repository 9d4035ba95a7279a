/*
 * Runs the screen where the player hunts for eggs in one zone. Opening it stores the zone id and
 * the zone's chances, and the later steps work from these. A hunt passes the check for an empty
 * box and goes out as a request; the result comes back as a packet, whose handler books the search
 * count, drops the bait and redraws before it shows the finds. A weather update or a packet about
 * the zone's beasts leads to the same redraw.
 */
#include "game/eggs/screens/egg_zone_ui.h"

#include "app/config.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/table.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/eggs/screens/egg_zone_beasts.h"
#include "game/eggs/screens/hatchery_actions.h"
#include "meta/inventory/packet_data.h"
#include "meta/inventory/screens/token_info.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/quests/storyline_group.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/explore_mendal_state.h"

namespace client {

REGISTER(EggZoneUI)

void EggZoneUI::InitOnceEvents() {
    subscriptions.Listen<&EggZoneUI::OnHunt>(CommonServices::ClientManager().CEggHunt);
    subscriptions.Listen<&EggZoneUI::RefreshZone>(NotifyKey::OnUpDateWeather);
    // Ties the button to the request, so that it can't start a second hunt while one is pending.
    hunting.changed = [this] { searchBtn->SetInteractable(!hunting.IsPending()); };
}

void EggZoneUI::OnShow(const Arg& zone) {
    panel.Show();
    zoneId = zone.To<std::string>();
    const auto* row = Find<egg_zone_base>(zoneId);
    // The id is stored by now, so a later RefreshZone looks up the same unknown zone and returns
    // early too.
    if (!row) return Log::Warning("sgId >> {}", zoneId);
    backdrop->SetActive(!IExploreMap::Current());
    LocationName->SetText(Text(row->zone_name));
    baitInfo->SetData(Config::EggZone::ProbailityItemId);
    chances = EggChances(*row);
    guideHuntCompleted = false;
    popup->ClosePopup();
    // Has to come after the chances are set, because the labels it writes are worded from them. It
    // also drops bait left from an earlier showing.
    SetBait({});
    RefreshZone();
    CommonServices::ServerManager().SClick.SendData("egg_zone", zoneId);
}

void EggZoneUI::OnClose() {
    if (ShouldGlowEggZoneBack()) Tell(&IExploreMap::NotifyReturnedFromEggZone);
}

void EggZoneUI::RefreshZone() {
    const auto* row = Find<egg_zone_base>(zoneId);
    if (!row) return;
    HuntCountTxt->SetText(Text("EGZO000035", Player().GetExplorationTimes(zoneId)));
    eggMendal->Show(mendalSprites[size_t(ExploreMendalState::GetEggZoneMendalState(zoneId))]);
    beasts->Show(*row);
}

// ---- bait

void EggZoneUI::OpenPopup() {
    // The bait stays as it is while a hunt is pending; ShowFind clears it when the result arrives.
    if (hunting.IsPending()) return;
    popup->Open(chances, bait, [this](EggBait chosen) {
        SetBait(chosen);
        // An amount of 0 only takes the bait back, while a positive one starts the search at once.
        if (chosen.amount > 0) Search();
    });
}

void EggZoneUI::SetBait(EggBait newBait) {
    bait = newBait;
    baitBack->SetActive(bait.amount > 0);
    // Only the bait's own element counts the amount in. With 5 pieces for element 1, its label
    // asks TextOf(1, 5), while element 0 asks TextOf(0, 0).
    for (int element = 0; element < EggChances::elements; ++element)
        genusProbabilityTexts[size_t(element)]->SetText(
            chances.TextOf(element, element == bait.element ? bait.amount : 0));
}

// ---- the search

void EggZoneUI::Search() {
    if (HatcheryActions::CheckEmptyBox()) Hunt();
}

void EggZoneUI::Hunt() {
    const bool hasBait = bait.amount > 0;
    const auto with = hasBait ? Values{Config::EggZone::ProbailityItemId, bait.amount} : Values{""};
    // Elements are sent counted from 1, which leaves 0 for a hunt without bait: a bait of element
    // 2 goes out as 3.
    hunting
        .Pay("egg hunt", {CommonServices::ServerManager().SEggHunt, zoneId, hasBait ? bait.element + 1 : 0, with},
             CommonServices::ClientManager().CEggHunt.subHandlers[CEggHuntCmd::Result])
        .Forget();
}

void EggZoneUI::OnHunt(const DataPacket::CEggHunt& packet) {
    if (packet.cmd == int(CEggHuntCmd::Result)) ShowFind(packet.data);
    if (packet.cmd == int(CEggHuntCmd::ZoneBeasts)) RefreshZone();
}

/// From [eggs, zone, number of searches], and then what else was found: a list, or the rest of this one.
void EggZoneUI::ShowFind(const boost::json::array& data) {
    const ArrayReader row(data);
    boost::json::array found;
    // Builds a flat list of ids and amounts, one for each valid egg: "a,b" becomes "a", 1, "b", 1.
    for (const auto& egg : Split(row.Get<std::string>(0), ','))
        if (IsValid(egg)) found.insert(found.end(), {egg, 1});
    const auto* others = row.Size() > 3 ? row.At(3).if_array() : nullptr;
    // Both shapes end up flat behind the eggs: a fourth element ["x", 2] and the loose elements
    // "x", 2 each add "x", 2. A record of three elements adds nothing.
    if (others)
        found.insert(found.end(), others->begin(), others->end());
    else if (row.Size() > 3)
        found.insert(found.end(), data.begin() + 3, data.end());

    // Stored under the zone that the packet names, and before RefreshZone draws the count.
    Player().explorationTimes[row.Get<std::string>(1)] = row.Get<int>(2);
    guideHuntCompleted = true;
    SetBait({});
    RefreshZone();
    if (const auto items = MakeRewardItems(found); !items.empty())
        UI().Show(UIType::EggFound_Animation, items).Forget();
}

// ---- the way back

bool EggZoneUI::TryConsumeUIManagerBack() {
    // False leaves the step back to the caller; with a map behind, this screen does the leaving
    // itself.
    if (!IExploreMap::Current()) return false;
    ExitToBigMap();
    return true;
}

void EggZoneUI::ExitToBigMap() {
    if (auto* map = IExploreMap::Current())
        LeaveToMap(*this, *map);
    else
        UI().Back(this);
}

// ---- the guide

bool EggZoneUI::ShouldGlowEggZoneBack() const {
    return guideHuntCompleted || Player().storylineGroup->IsMainPlotComplete("PL10003");
}

// Gives a control for one target at a time: the search button until a hunt has brought its result
// or the plot is complete, then the way back. While a screen with a find is showing there is none.
Control* EggZoneUI::PlotGuideControl(PlotGuideTargetId target) const {
    if (UI().CheckIsShowing(UIType::EggFound_Animation) || UI().CheckIsShowing(UIType::ComnUI_GetEgg)) return nullptr;
    const auto next = ShouldGlowEggZoneBack() ? PlotGuideTargetId::EggZoneBack : PlotGuideTargetId::EggZoneSearch;
    if (target != next) return nullptr;
    return target == PlotGuideTargetId::EggZoneBack ? returnBtn.Get() : searchBtn.Get();
}

}  // namespace client
