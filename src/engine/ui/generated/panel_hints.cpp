/*
 * Turns loosely shaped JSON into layout items, captions and typed hints. The accessors of
 * PanelHints look a hint up with Find and turn its null into an empty value, the caller's default
 * or nullopt. Captions go through InLanguage, which uses the one translator that SetPanelTexts
 * installs, so install it before reading captions that need it.
 */
#include "engine/ui/generated/panel_hints.h"

#include <algorithm>

#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/ui/generated/generated_panel.h"

namespace engine {
namespace {

namespace json = boost::json;

using Translate = std::function<std::string(const json::value&)>;
ProcessState<Translate> translate;

// The default doubles as the place that ReadValue writes into, so an absent hint returns it
// untouched.
template <class T>
T Read(const json::value* value, T otherwise = {}) {
    if (value) ReadValue(*value, otherwise);
    return otherwise;
}

}  // namespace

std::string InLanguage(const json::value& caption) {
    if (caption == json::string()) return {};
    if (*translate) return (*translate)(caption);
    const auto* both = caption.if_array();
    std::string text;
    // Without a translator the second text of a pair is taken: ["a", "b"] gives "b". Anything else
    // is read as it stands.
    ReadText(both && both->size() > 1 ? (*both)[1] : caption, text);
    return text;
}

void SetPanelTexts(Translate newTranslate) {
    *translate = std::move(newTranslate);
}

bool PanelItem::Has(const std::string& wanted) const {
    // Items made from nested arrays have empty names, so an empty wanted name must not match them.
    return (!wanted.empty() && name == wanted) ||
           std::ranges::any_of(items, [&](const PanelItem& one) { return one.Has(wanted); });
}

std::vector<PanelItem> ReadItems(const json::value& layout) {
    std::vector<PanelItem> items;
    const auto* listed = layout.if_array();
    // A single value counts as a list of one: "icon" gives the same items as ["icon"].
    for (const auto& one : listed ? *listed : json::array{layout}) {
        if (const auto* holders = one.if_object()) {
            // Each key becomes an item of its own, so {"a": "x", "b": "y"} adds two groups, not
            // one.
            for (const auto& [name, held] : *holders) items.push_back({name, ReadItems(held)});
        } else if (one.is_array()) {
            items.push_back({{}, ReadItems(one)});
        } else {
            ReadText(one, items.emplace_back().name);
        }
    }
    return items;
}

const json::value* PanelHints::Find(std::string_view hint, std::string_view of) const {
    const auto* all = Find(hint);
    return all && all->is_object() ? all->get_object().if_contains(of) : nullptr;
}

std::string PanelHints::Text(std::string_view hint) const {
    return Read<std::string>(Find(hint));
}
std::string PanelHints::Text(std::string_view hint, std::string_view of) const {
    return Read<std::string>(Find(hint, of));
}
bool PanelHints::Flag(std::string_view hint, bool otherwise) const {
    return Read(Find(hint), otherwise);
}
std::vector<float> PanelHints::Numbers(std::string_view hint) const {
    const auto* numbers = Find(hint);
    // A lone number is accepted as a list of one: 8 gives {8}.
    return numbers && numbers->is_number() ? std::vector{Read<float>(numbers)} : Read<std::vector<float>>(numbers);
}
std::vector<std::string> PanelHints::Names(std::string_view hint) const {
    return Read<std::vector<std::string>>(Find(hint));
}

std::optional<std::string> PanelHints::Words(std::string_view hint) const {
    const auto* words = Find(hint);
    // Nullopt means that the hint is absent; a hint with an empty caption still gives an empty
    // text.
    return words ? std::optional(InLanguage(*words)) : std::nullopt;
}
std::optional<std::string> PanelHints::Words(std::string_view hint, std::string_view of) const {
    const auto* words = Find(hint, of);
    return words ? std::optional(InLanguage(*words)) : std::nullopt;
}

}  // namespace engine
