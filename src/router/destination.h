#pragma once

#include <optional>
#include <string>

namespace client {

/// Where a link in a text, or a source of an item, leads: something of its own kind, a text id and a name, with
/// underscores between. The name may hold more of them.
struct Destination {
    static std::optional<Destination> Parse(const std::string& text);

    /// Walks to someone ("NC…"), or opens what bears the name.
    void Enter() const;

    std::string own, textId, actionKey;
};

}  // namespace client
