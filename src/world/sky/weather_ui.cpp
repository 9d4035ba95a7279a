/*
 * Keeps a weather icon current and opens the full weather screen on a tap. Enabled fills the icon
 * at once instead of waiting for a message. After that, forecast notices and daytime packets both
 * lead to Refresh, which rereads the scenery data.
 */
#include "world/sky/weather_ui.h"

#include "core/common_services.h"
#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "net/mud_client_mgr.h"
#include "world/maps/world_state.h"

namespace client {

REGISTER(WeatherUI)

void WeatherUI::Enabled() {
    subscriptions.Listen<&WeatherUI::Refresh>(NotifyKey::OnUpdateWeaterForcast);
    subscriptions.Listen<&WeatherUI::Refresh>(CommonServices::ClientManager().CDayTime);
    Refresh();
}

void WeatherUI::Refresh() {
    const auto& weather = Player().sceneryData->weatherData;
    weatherIconImage->Show(weather ? weather.IconKey() : "");
}

void WeatherUI::OnClickWeatherInfoUI() {
    Notify(NotifyKey::ShowUI, UIType::WeatherInfoUI, Arg());
    Extensions::PlaySound(ButtonClickSoundType::Common);
}

}  // namespace client
