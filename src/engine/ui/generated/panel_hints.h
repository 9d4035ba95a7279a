#pragma once

#include <boost/json/object.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a panel is laid out from: a name, or several items side by side; those in a list among them stand one below the
/// other, and so on.
struct PanelItem {
    /// A part of the class, a list of parts, or an operation; with items, the object that holds them.
    std::string name;
    std::vector<PanelItem> items;

    bool IsGroup() const { return !items.empty(); }
    /// Whether that name stands anywhere in it.
    bool Has(const std::string& wanted) const;
};

/// ["icon", ["title", "note"], {"reward": ["amount"]}]
std::vector<PanelItem> ReadItems(const boost::json::value& layout);

/// Words for the player, in his language: a text id, or the text in both.
std::string InLanguage(const boost::json::value& words);

/// What a template file without nodes says of its screen or widget. docs/assets.md lists the hints.
class PanelHints {
 public:
    explicit PanelHints(boost::json::object read) : file(std::move(read)) {}

    const boost::json::value* Find(std::string_view hint) const { return file.if_contains(hint); }
    /// What a hint says of one field or operation.
    const boost::json::value* Find(std::string_view hint, std::string_view of) const;

    std::string Text(std::string_view hint) const;
    std::string Text(std::string_view hint, std::string_view of) const;
    bool Flag(std::string_view hint, bool otherwise) const;
    std::vector<float> Numbers(std::string_view hint) const;
    std::vector<std::string> Names(std::string_view hint) const;

    std::optional<std::string> Words(std::string_view hint) const;
    std::optional<std::string> Words(std::string_view hint, std::string_view of) const;

 private:
    boost::json::object file;
};

}  // namespace engine
