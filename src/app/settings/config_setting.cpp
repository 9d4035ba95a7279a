/*
 * Reads the settings file into one ConfigSetting for the process and hands it out by reference.
 * What Set stores there replaces the whole record, so whoever calls Get afterwards sees the new
 * values.
 */
#include "app/settings/config_setting.h"

#include "app/config.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"

namespace client {
namespace {

using namespace engine;

struct Loaded {
    Loaded() {
        constexpr const char* file = "Resources/ConfigSetting.json";
        const auto text = Assets::ReadNow(file);
        const auto json = text ? ParseJson(*text) : std::nullopt;
        std::string wrong = "no record";
        // A file that is missing or does not parse never reaches ReadRecord, so the defaults of
        // the header stay and the program goes on with a line in the log.
        if (!json || !json->is_object() || !ReadRecord(json->get_object(), setting, &wrong))
            Log::Error("{}: {}", file, text ? wrong : "missing");
    }
    ConfigSetting setting;
};
ProcessState<Loaded> loaded;

}  // namespace

const ConfigSetting& ConfigSetting::Get() {
    return loaded->setting;
}

void ConfigSetting::Set(const ConfigSetting& other) {
    loaded->setting = other;
}

const std::string& ConfigSetting::LoginServerUrl() const {
    return Config::IsCbMode ? review : game;
}

const std::string& ConfigSetting::GetHost(ServerType type) const {
    // Static, because the caller gets a reference that must outlive the call.
    static const std::string none;
    const auto host = hosts.find(type);
    return host == hosts.end() ? none : host->second;
}

}  // namespace client
