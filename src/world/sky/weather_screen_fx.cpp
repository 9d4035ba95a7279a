/*
 * Switches a white and a dark overlay, at most one at a time.
 */
#include "world/sky/weather_screen_fx.h"

#include "engine/scene/register.h"

namespace client {

REGISTER(WeatherScreenFX)

void WeatherScreenFX::Show(bool white, bool dark) {
    whiteScreenFX->SetActive(white);
    darkScreenFX->SetActive(dark);
}

}  // namespace client
