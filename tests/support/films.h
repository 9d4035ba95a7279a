/*
 * Stands in for the ads service: it plays nothing and keeps the callbacks it is handed, so a test
 * decides when a film has loaded and which events follow. FilmsInstalled lends it to the platform
 * for its own scope.
 */
#pragma once

#include "app/settings/config_setting.h"
#include "data/state/data_center.h"
#include "engine/device/services.h"

namespace client {

/// Films that a test plays, for a player whose server wants him to see some.
struct Films : Ads {
    void Load(const std::string& unit, std::function<void(std::string)> onLoaded) override {
        asked.push_back(unit);
        // A later Load replaces this callback, while asked keeps the units of both.
        loaded = onLoaded;
    }
    void Show(Events of) override { events = std::move(of); }
    std::vector<std::string> asked;
    std::function<void(std::string)> loaded;
    Events events;
};

class FilmsInstalled {
 public:
    FilmsInstalled() {
        Platform<Ads>::Lend(films);
        auto config = ConfigSetting::Get();
        config.adUnits = {{AdvertisementRewardEnum::NONE, "unit"}};
        ConfigSetting::Set(config);
        Player().advertisementData->isAdMobOn = true;
    }
    ~FilmsInstalled() { Platform<Ads>::Lend(nullptr); }
    Films* operator->() const { return films.get(); }

 private:
    const std::shared_ptr<Films> films = std::make_shared<Films>();
};

}  // namespace client
