/*
 * Picks the stored form of a value from its type at compile time and passes it to the device's
 * preferences. Loading gives the caller's default for a name that holds nothing.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/device/preferences.h"

namespace client {

using namespace engine;

/// Settings and records of this device, by name: whole numbers, numbers, texts and flags. Every change is saved at
/// once.
class LocalRecord {
 public:
    // Any stored number but 0 reads as true. Types other than bool, int and float take the last
    // branch, so they must be able to hold a stored text.
    template <class T>
    static T Load(std::string_view key, T defaultValue = T()) {
        if constexpr (std::is_same_v<T, bool>)
            return Preferences::Int(key).value_or(defaultValue) != 0;
        else if constexpr (std::is_same_v<T, int>)
            return Preferences::Int(key).value_or(defaultValue);
        else if constexpr (std::is_same_v<T, float>)
            return Preferences::Float(key).value_or(defaultValue);
        else
            return Preferences::Text(key).value_or(std::move(defaultValue));
    }
    template <class T>
    static void Save(std::string_view key, const T& value) {
        // A flag is kept as 1 or 0, the whole-number form that Load expects for it.
        if constexpr (std::is_same_v<T, bool>)
            Preferences::Set(key, static_cast<int>(value));
        else if constexpr (std::is_same_v<T, int> || std::is_same_v<T, float>)
            Preferences::Set(key, value);
        else
            Preferences::Set(key, std::string(value));
        // Set and Save belong together here, as in Remove and Clear, so callers need no step of
        // their own afterwards.
        Preferences::Save();
    }
    static bool Contains(std::string_view key) { return Preferences::Has(key); }
    static void Remove(std::string_view key) {
        Preferences::Remove(key);
        Preferences::Save();
    }
    static void Clear() {
        Preferences::Clear();
        Preferences::Save();
    }
};

}  // namespace client
