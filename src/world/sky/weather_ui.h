#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

/// The weather of the moment, a small part of other screens, which only have to show it. A tap tells more.
class WeatherUI : public UIBase {
    DESCRIBE(WeatherUI, UIBase, FIELDS(weatherIconImage), OPERATIONS(OnClickWeatherInfoUI))

 private:
    void Enabled() override;
    void Refresh();
    void OnClickWeatherInfoUI();

    Ref<Image> weatherIconImage;
    Subscriptions subscriptions{this};
};

}  // namespace client
