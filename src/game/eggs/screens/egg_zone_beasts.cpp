/*
 * Sorts the creatures of an egg zone into four groups by the conditions under which they appear,
 * and shows each group as icons. EggZoneBeasts::Show builds the id lists from the zone's table
 * row, the current weather and the festival, removes overlaps, and passes each list with its
 * conditions to an EggZoneGroup. That group decides for each icon whether it is known, grey or can
 * be pressed.
 */
#include "game/eggs/screens/egg_zone_beasts.h"

#include "collection/book_list_data.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "data/tables/rows/egg_zone_base.h"
#include "data/tables/rows/weather_info.h"
#include "data/tables/table.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "game/pets/pet.h"
#include "story/events/activity_data.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(EggZoneGroup)
REGISTER(EggZoneBeasts)

namespace {

using PetIds = std::vector<std::string>;

PetIds ValidIds(const std::string& list) {
    auto ids = Split(list, ',');
    std::erase_if(ids, IsInvalid);
    return ids;
}

void TakeOut(PetIds& from, const PetIds& ids) {
    std::erase_if(from, [&](const auto& id) { return std::ranges::find(ids, id) != ids.end(); });
}

/// Guests of the festival, if it is held in that zone.
PetIds FestivalGuests(const std::string& zoneId) {
    const auto festival = Player().activityData->GetActivityById("EVENT108");
    // Without the event, or while it isn't active, there are no guests, and nothing is taken out
    // of the other groups for them.
    if (!festival || !festival->IsActivityActive()) return {};
    const SplitReader plan(festival->Row().activity_coefficient, ',');  // two zones, then who comes
    return plan.Size() > 3 && (plan.Text(0) == zoneId || plan.Text(1) == zoneId) ? ValidIds(plan.Text(2)) : PetIds();
}

}  // namespace

void EggZoneGroup::Show(const PetIds& petIds, const Conditions& conditions) {
    Object().SetActive(!petIds.empty());
    if (weatherIcon) {
        const auto* weather = conditions.weather < 0 ? nullptr : Find<weather_info>(conditions.weather);
        weatherIcon->Show(weather ? "StageIcon/" + weather->weather_icon + ".png" : "");
    }
    icons.Fill(petIds, [&](BeastIcon& icon, const std::string& petId) {
        const auto pet = Player().BookListData->GetPet(petId);
        const auto* sighted = conditions.sighted;
        const bool isKnown = !sighted || std::ranges::find(*sighted, petId) != sighted->end();
        icon.SetBan(false);
        if (isKnown)
            icon.SetPet(*pet);
        else
            icon.SetEmpty(*pet);
        icon.SetGrey(conditions.isLocked);
        // A known creature of a locked group keeps its picture but is grey and can't be pressed.
        icon.button->SetInteractable(isKnown && !conditions.isLocked);
        Extensions::On(*icon.button, [pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    });
}

void EggZoneBeasts::Show(const egg_zone_base& zone) {
    const int weather = Player().sceneryData->weather;
    const auto event = FestivalGuests(zone.zone_id);
    auto normal = ValidIds(zone.mob_group), rare = ValidIds(zone.weather_tag02);
    auto lured = zone.weather_1 == weather ? ValidIds(zone.weather_tag01) : PetIds();
    // Say the zone lists 1,2,3,4, lures 2, has 3 as rare and 4 as festival guest. In the luring
    // weather normal keeps 1; in another, lured is empty and normal shows 1 and 2.
    for (auto* group : {&normal, &lured, &rare}) TakeOut(*group, event);
    TakeOut(normal, lured);
    TakeOut(normal, rare);

    static const PetIds none;
    const auto* known = Player().exploreData->TryGetZoneBeasts(zone.zone_id);
    // A null list would mean that all are known, so a zone without records gets an empty one,
    // which shows each creature as unknown.
    const auto* sighted = known ? known : &none;
    mobAnchor->Show(normal, {.sighted = sighted});
    weatherArea->Show(lured, {.weather = zone.weather_1, .sighted = sighted});
    rareArea->Show(rare, {.weather = zone.weather_2, .isLocked = zone.weather_2 != weather, .sighted = sighted});
    eventArea->Show(event, {});
}

}  // namespace client
