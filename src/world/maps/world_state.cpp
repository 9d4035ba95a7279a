/*
 * Holds what the client knows of the world: scenery, weather forecast, exploration and the red
 * dots of the mini map. Data from the server comes in through the setters, which replace or adjust
 * the stored values, and screens read them through the queries. The mini map also announces each
 * change, after storing it, so that listeners find the new flag.
 */
#include "world/maps/world_state.h"

#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/value_extensions.h"
#include "data/state/notice_id.h"
#include "engine/base/format.h"

namespace client {

WeatherData::WeatherData(int id) : row(id, "WeatherData") {}

void SceneryData::SetUp(int newSkyColor, int newWeather, int newFalling) {
    skyColor = newSkyColor;
    weather = newWeather;
    falling = newFalling;
    // Rebuilt along with the id, so the row always matches the current weather.
    weatherData = WeatherData(weather);
}

void WeatherForecastInformation::CWeaterForcast(const boost::json::array& data) {
    // An empty message keeps the last forecast.
    if (data.empty()) return;
    constexpr int quarters = 4;
    // The first value is a time, turned into the quarter of the day in Taipei, 0 to 3. At 14:00 it
    // is 2, so the entries that follow are labelled 18:00, 00:00 and 06:00; the remainder by 4
    // carries them past midnight. At most three entries are taken, fewer when the data is shorter.
    const int now = DateTool::TimeStampToTaipeiDateTime(Extensions::WholeNumber(data[0])).Split().hour / 6;
    std::vector<WeatherForecastData> next;
    for (int i = 1; i < int(data.size()) && i < quarters; ++i)
        next.push_back(
            {Format("{0:00}:00", (now + i) % quarters * 6), WeatherData(Extensions::ToInt(data[size_t(i)])).Icon()});
    forecast = std::move(next);
}

// Null means that nothing was ever stored for the zone, which differs from a zone stored with an
// empty list.
const std::vector<std::string>* ExploreData::TryGetZoneBeasts(const std::string& zoneId) const {
    const auto known = zoneBeasts.find(zoneId);
    return known == zoneBeasts.end() ? nullptr : &known->second;
}

// Replaces the zone's list, keeping the order of arrival and dropping invalid and repeated ids.
void ExploreData::SetZoneBeasts(const std::string& zoneId, const std::vector<std::string>& beastIds) {
    if (IsInvalid(zoneId)) return;
    std::vector<std::string> distinct;
    for (const auto& id : beastIds)
        if (IsValid(id) && std::ranges::find(distinct, id) == distinct.end()) distinct.push_back(id);
    zoneBeasts[zoneId] = std::move(distinct);
}

void ExploreData::SetQuestZoneCompleted(const std::string& zoneId, const std::string& questId, bool completed) {
    if (IsInvalid(zoneId) || questId.empty()) return;
    auto& quests = questCompletedZones[zoneId];
    if (completed)
        quests.insert(questId);
    else
        quests.erase(questId);
    // The lookup above creates an entry even when a quest is being removed, so an empty set is
    // erased again: a zone stays in the map only while it has a completed quest.
    if (quests.empty()) questCompletedZones.erase(zoneId);
}

void MiniMap::CMiniMap(int cmd, int flag) {
    struct Place {
        NotifyKey::Key<int> key;
        std::optional<NoticeId> notice;
    };
    static const std::map<int, Place> places = {
        {Incubator, {NotifyKey::MiniMap_Incubator, NoticeId::NoticeMiniMapIncubator}},
        {ResonanceInstitute, {NotifyKey::MiniMap_ResonanceInstitute, NoticeId::NoticeMiniMapResonance}},
        {UnlimitedHealthBoss1, {NotifyKey::MiniMap_UnlimitedHealthBoss1, {}}},
        {UnlimitedHealthBoss2, {NotifyKey::MiniMap_UnlimitedHealthBoss2, {}}},
        {SharedHealthBoss, {NotifyKey::MiniMap_SharedHealthBoss, {}}},
        {Farm, {NotifyKey::MiniMap_Farm, NoticeId::NoticeMiniMapFarm}}};

    // The flag is stored and the general notice refreshed for every cmd, also for one that has no
    // entry among the places; only the particular key and notice need an entry.
    redDots.Set(cmd, flag);
    RefreshNotices({NoticeId::NoticeMiniMap});
    const auto place = places.find(cmd);
    if (place == places.end()) return;
    Notify(place->second.key, flag);
    if (place->second.notice) RefreshNotices({*place->second.notice});
}

bool MiniMap::HasRedDot(int type) const {
    const auto* flag = redDots.Find(type);
    return flag && *flag > 0;
}

// The two bosses with unlimited health do not light the common dot, though HasRedDot still reports
// them one by one.
bool MiniMap::ShowRedDot() const {
    return std::ranges::any_of(redDots, [](const auto& place) {
        return place.second > 0 && place.first != UnlimitedHealthBoss1 && place.first != UnlimitedHealthBoss2;
    });
}

}  // namespace client
