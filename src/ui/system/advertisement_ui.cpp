#include "ui/system/advertisement_ui.h"

#include "app/config.h"
#include "app/settings/config_setting.h"
#include "core/common_services.h"
#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/posted_jobs.h"
#include "engine/base/process_state.h"
#include "engine/device/services.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/task/signal.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(AdvertisementUI)

namespace {

/// A film that does not come in this time does not come at all.
constexpr double patience = 15;

ProcessState<int> newestFilm;

/// Answers of the service may come from another thread, and when the player has long asked for another film.
template <class... Values>
std::function<void(Values...)> Later(int film, std::function<void(Values...)> function) {
    return [film, function](Values... values) {
        Post([=] {
            if (*newestFilm == film && function) function(values...);
        });
    };
}

/// What the service knows films for that reward by; empty for none.
std::string UnitOf(AdvertisementRewardEnum reward) {
    const auto& settings = ConfigSetting::Get();
    if (Config::IsCbMode) return settings.testAdUnit;
    const auto unit = settings.adUnits.find(reward);
    return unit == settings.adUnits.end() ? "" : unit->second;
}

/// Empty once the film is there.
Task<std::string> Load(int film, std::string unit) {
    const auto answer = std::make_shared<std::optional<std::string>>();
    Platform<Ads>::Get().Load(unit,
                              Later(film, std::function([answer](std::string error) { *answer = std::move(error); })));
    const bool isAnswered = co_await HoldsWithin(
        patience, [film, answer] { return answer->has_value() || *newestFilm != film; }, &Clock::RealTime);
    co_return isAnswered ? answer->value_or("another film was asked for") : "no answer";
}

}  // namespace

Task<> WatchAdvertisement(AdvertisementRewardEnum reward, AdvertisementEvents events) {
    const auto& ads = Player().advertisementData;
    if (!ads || !ads->isAdMobOn) {
        events.onRewarded();
        co_return;
    }
    const int film = ++*newestFilm;
    const auto unit = UnitOf(reward);
    CommonServices::ServerManager().SSignal.SendData(5);  // it is not to miss the player meanwhile
    co_await UI().Show(UIType::AdvertisementUI);
    const auto error = unit.empty() ? "there is no unit for it" : co_await Load(film, unit);
    if (*newestFilm != film) co_return;
    UI().Close(UIType::AdvertisementUI);
    const auto fail = [onFailed = events.onFailed](const std::string& reason, const std::string& message) {
        Log::Warning("【廣告異常】{}", reason);
        ShowPopupText(message);
        if (onFailed) onFailed();
    };
    if (!error.empty()) co_return fail(error, Text("廣告無法顯示，請稍後再試"));
    const std::function failToShow = [fail](std::string reason) { fail(reason, Text("410227", reason)); };
    Platform<Ads>::Get().Show({.onRewarded = Later(film, events.onRewarded),
                               .onClosed = Later(film, events.onClosed),
                               .onFailed = Later(film, failToShow)});
}

}  // namespace client
