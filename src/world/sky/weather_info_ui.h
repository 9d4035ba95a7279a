#pragma once

#include "core/subscriptions.h"
#include "engine/scene/second_ticker.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

/// Tells what the weather does to fights, how it will be during the next quarters of the day, and the time there.
class WeatherInfoUI : public UIBase {
    DESCRIBE(WeatherInfoUI, UIBase,
             FIELDS(nowWeatherIcon, TITLE(nowWeathName), nowWeatherContent, weatherIocnList, weatherTimeList,
                    timerText))

 private:
    void InitOnceEvents() override;
    Task<> OnPreLoad(Arg obj, CancelToken token) override;
    void OnShow(const Arg&) override;
    void OnClose() override { clock.Stop(); }
    void Refresh();
    void RefreshTimerText();

    Ref<Image> nowWeatherIcon;
    Ref<Label> nowWeathName, nowWeatherContent;
    std::vector<Ref<Image>> weatherIocnList;
    std::vector<Ref<Label>> weatherTimeList;
    Ref<Label> timerText;
    SecondTicker clock{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
