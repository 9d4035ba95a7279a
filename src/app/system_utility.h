#pragma once

#include "engine/device/device.h"

/// The device in the words that servers and reports use.
namespace client::SystemUtility {

constexpr const char *Wifi = "Wifi", *Internet = "4G", *NoInternet = "no Internet";

inline std::string GetOperatingSystem() {
    return engine::Device::OperatingSystem();
}
inline std::string GetDeviceName() {
    return engine::Device::Name();
}
inline std::string GetDeviceModel() {
    return engine::Device::Model();
}
inline std::string GetDeviceID() {
    return engine::Device::Identifier();
}

/// By which way others could be reached; a cable counts as Wifi.
inline std::string GetNetwork() {
    using State = engine::Device::Network;
    const State state = engine::Device::NetworkState();
    return state == State::Local ? Wifi : state == State::Mobile ? Internet : NoInternet;
}

/// "0" on iOS, "1" on Android, "2" elsewhere.
inline std::string GetPlatformId() {
#if defined(__ANDROID__)
    return "1";
#elif __is_target_os(ios)
    return "0";
#else
    return "2";
#endif
}
/// Phones show one on the screen, which takes half of it.
inline bool HasKeyboard() {
    return GetPlatformId() == "2";
}

}  // namespace client::SystemUtility
