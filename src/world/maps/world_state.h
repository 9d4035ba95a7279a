#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "data/tables/rows/weather_info.h"
#include "data/tables/table_row.h"
#include "engine/base/ordered_map.h"

namespace client {

/// A kind of weather.
class WeatherData {
 public:
    WeatherData() = default;
    explicit WeatherData(int id);

    explicit operator bool() const { return bool(row); }
    /// The effect that it has on fights.
    const std::string& Effect() const { return row->stage_effect_id; }
    const std::string& Icon() const { return row->weather_icon; }
    /// A text id.
    const std::string& Description() const { return row->weather_content; }
    std::string IconKey() const { return IconKey(Icon()); }
    static std::string IconKey(const std::string& icon) { return "StageIcon/" + icon + ".png"; }

 private:
    TableRow<weather_info> row;
};

/// The sky and the weather of the world, as the server last told.
struct SceneryData {
    static constexpr int Daytime = 2;

    void SetUp(int newSkyColor, int newWeather, int newFalling);

    int skyColor = 0, weather = 0, falling = 0;
    WeatherData weatherData;  ///< empty before the server told, and for a weather that the tables don't know
};

/// The weather of the next quarters of the day.
class WeatherForecastInformation {
 public:
    struct WeatherForecastData {
        std::string dayTimeTitle;  ///< "06:00"
        std::string weatherIcon;
        std::string IconKey() const { return WeatherData::IconKey(weatherIcon); }
    };

    /// From [time, weather, weather, …].
    void CWeaterForcast(const boost::json::array& data);
    const std::vector<WeatherForecastData>& WeatherForecastDatas() const { return forecast; }

 private:
    std::vector<WeatherForecastData> forecast;
};

/// What the player knows of the zones where eggs are searched.
class ExploreData {
 public:
    static constexpr int areaAmount = 6, zoneAmount = 3;

    /// Area by area; empty before the server told, which means closed.
    std::vector<bool> zoneStates;
    bool IsZoneOpen(size_t zone) const { return zone < zoneStates.size() && zoneStates[zone]; }

    /// The beasts that were sighted in a zone. Null for a zone that the player has not searched.
    const std::vector<std::string>* TryGetZoneBeasts(const std::string& zoneId) const;
    void SetZoneBeasts(const std::string& zoneId, const std::vector<std::string>& beastIds);

    /// Quests stand for zones, too: one that is done makes its zone complete.
    void SetQuestZoneCompleted(const std::string& zoneId, const std::string& questId, bool completed);
    bool IsQuestZoneCompleted(const std::string& zoneId) const { return questCompletedZones.contains(zoneId); }

 private:
    std::map<std::string, std::vector<std::string>> zoneBeasts;
    std::map<std::string, std::set<std::string>> questCompletedZones;  // none of them empty
};

/// Where something new waits for the player in the plaza.
class MiniMap {
 public:
    enum MiniMapType {
        Incubator = 1,
        ResonanceInstitute = 2,
        UnlimitedHealthBoss1 = 3,
        UnlimitedHealthBoss2 = 4,
        SharedHealthBoss = 5,
        Farm = 6,
    };

    void CMiniMap(int cmd, int flag);
    bool HasRedDot(int type) const;
    /// Anything but the two bosses that come and go.
    bool ShowRedDot() const;
    /// Facilities and their flags, in the order in which the server first told of them.
    const OrderedMap<int, int>& RedDotList() const { return redDots; }

 private:
    OrderedMap<int, int> redDots;
};

}  // namespace client
