/*
 * Fills a screen with the present weather, its effect, the forecast and a ticking clock. Opening
 * waits for the weather icon, then OnShow refreshes the contents and starts the clock. Later
 * forecast notices and daytime packets run the same Refresh, which reads the player's state anew
 * and leaves the clock text to the ticker.
 */
#include "world/sky/weather_info_ui.h"

#include "core/common_services.h"
#include "core/string_tool.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(WeatherInfoUI)

void WeatherInfoUI::InitOnceEvents() {
    subscriptions.Listen<&WeatherInfoUI::Refresh>(NotifyKey::OnUpdateWeaterForcast);
    subscriptions.Listen<&WeatherInfoUI::Refresh>(CommonServices::ClientManager().CDayTime);
    enum { SystemTimestamp = 1 };
    // Asks the server for its timestamp; the clock text is built from server time.
    CommonServices::ServerManager().SQuery.SendData(SystemTimestamp, {});
}

/// Opens with its picture.
Task<> WeatherInfoUI::OnPreLoad(Arg, CancelToken) {
    const auto& weather = Player().sceneryData->weatherData;
    if (weather) co_await nowWeatherIcon->ShowAsync(weather.IconKey());
}

void WeatherInfoUI::OnShow(const Arg&) {
    Refresh();
    clock.Start(SecondTicker::AtOnce, [this] { RefreshTimerText(); });
}

void WeatherInfoUI::Refresh() {
    const auto& weather = Player().sceneryData->weatherData;
    // Weather without a valid effect still shows its icon and description; just the name stays
    // empty.
    const StageEffectData effect = weather ? StageEffectData(weather.Effect()) : StageEffectData();
    nowWeatherIcon->Show(weather ? weather.IconKey() : "");
    nowWeathName->SetText(effect ? Text(effect.Name()) : "");
    nowWeatherContent->SetText(weather ? Text(weather.Description()) : "");

    const auto& forecast = Player().weatherForecastInformation->WeatherForecastDatas();
    // Runs over the labels, not the forecast: with four labels and three entries the last label is
    // cleared, and surplus entries are left out.
    for (size_t i = 0; i < weatherTimeList.size(); ++i)
        weatherTimeList[i]->SetText(i < forecast.size() ? forecast[i].dayTimeTitle : "");
    for (size_t i = 0; i < weatherIocnList.size(); ++i)
        weatherIocnList[i]->Show(i < forecast.size() ? forecast[i].IconKey() : "");
}

void WeatherInfoUI::RefreshTimerText() {
    const auto now = DateTool::TimeStampToTaipeiDateTime(TimeHelper::GetCurrentServerTimestamp());
    timerText->SetText(Text("winfo004", now.Format("yyyy-MM-dd HH:mm:ss")));
}

}  // namespace client
