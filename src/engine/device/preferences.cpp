/*
 * Keeps named settings of three kinds in a map in memory and stores them as one JSON object. Open
 * fills the map from a file and remembers its path; setters and removals change only the map, and
 * nothing reaches the disk until Save writes the whole of it. Reading, replacing and setting aside
 * the file itself is left to SavedFile.
 */
#include "engine/device/preferences.h"

#include <boost/json.hpp>
#include <map>
#include <variant>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/device/saved_file.h"

namespace engine {
namespace {

namespace fs = std::filesystem;
namespace json = boost::json;

using Value = std::variant<int, float, std::string>;

struct State {
    // std::less<> lets a string_view be looked up without building a string.
    std::map<std::string, Value, std::less<>> values;
    fs::path file;

    template <class T>
    std::optional<T> Get(std::string_view name) const {
        const auto place = values.find(name);
        if (place == values.end()) return {};
        // There is no conversion between kinds: after setting the int 1, asking for a float gives
        // nothing, though Has says true.
        const T* value = std::get_if<T>(&place->second);
        return value ? std::optional(*value) : std::nullopt;
    }

    /// Whole numbers and fractions are told apart by how JSON writes them: 1 and 1E0.
    bool Read(const std::string& text) {
        json::parse_options options;
        options.allow_invalid_utf8 = true;  // names and texts come from outside, and one must not cost all others
        json::error_code error;
        const json::value parsed = json::parse(text, error, {}, options);
        // Returns before any value is stored, so a broken file leaves the map empty and not half
        // filled.
        if (error || !parsed.is_object()) return false;
        // Values of other kinds, such as true, null or lists, are passed over. They are therefore
        // gone from the file after the next Save.
        for (const auto& [name, value] : parsed.get_object()) {
            if (value.is_int64())
                values[name] = int(value.get_int64());
            else if (value.is_double())
                values[name] = float(value.get_double());
            else if (value.is_string())
                values[name] = std::string(value.get_string());
        }
        return true;
    }

    std::string Write() const {
        json::object object;
        for (const auto& [name, value] : values)
            std::visit([&](const auto& held) { object[name] = ToJson(held); }, value);
        return json::serialize(object);
    }
};
ProcessState<State> state;

}  // namespace

void Preferences::Open(fs::path file) {
    // Whatever was set before opening is dropped, not merged into the file's values.
    state->values.clear();
    state->file = std::move(file);
    const auto text = SavedFile::Read(state->file);
    // A missing file is normal, as on the first start, and leaves no settings. An empty file,
    // however, is not valid JSON and counts as broken.
    if (!text || state->Read(*text)) return;
    // Moving the broken file away keeps the next Save from overwriting what could still be rescued
    // from it.
    const fs::path aside = SavedFile::SetAside(state->file);
    Log::Error("Preferences: {} is broken and now lies at {}", state->file.string(), aside.string());
}

std::optional<int> Preferences::Int(std::string_view name) {
    return state->Get<int>(name);
}
std::optional<float> Preferences::Float(std::string_view name) {
    return state->Get<float>(name);
}
std::optional<std::string> Preferences::Text(std::string_view name) {
    return state->Get<std::string>(name);
}
bool Preferences::Has(std::string_view name) {
    return state->values.contains(name);
}

void Preferences::Set(std::string_view name, int value) {
    // Replaces the old value together with its kind, so a name that held a text can hold a number
    // afterwards.
    state->values.insert_or_assign(std::string(name), value);
}
void Preferences::Set(std::string_view name, float value) {
    state->values.insert_or_assign(std::string(name), value);
}
void Preferences::Set(std::string_view name, std::string value) {
    state->values.insert_or_assign(std::string(name), std::move(value));
}

void Preferences::Remove(std::string_view name) {
    // Erasing by key would need a std::string here; finding the place first works with the view.
    if (const auto place = state->values.find(name); place != state->values.end()) state->values.erase(place);
}
void Preferences::Clear() {
    // The path stays, so a Save after this writes an empty object over the old settings.
    state->values.clear();
}

bool Preferences::Save() {
    // Without an open file there is nothing to write, and that counts as success.
    if (state->file.empty() || SavedFile::Write(state->file, state->Write())) return true;
    Log::Error("Preferences: {} could not be written", state->file.string());
    return false;
}

}  // namespace engine
