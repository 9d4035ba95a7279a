#pragma once

#include <string>
#include <vector>

namespace client {

class Pet;

/// What the young of a pair may become, as the tables have it. The server decides.
struct Offspring {
    std::vector<std::string> kinds;  ///< of pets
    std::string eventKind;           ///< the one of them that only an event brings; empty without one
    int generation = 0;

    static Offspring Of(const Pet& left, const Pet& right);
    bool IsBeyondLastGeneration() const;
    /// The element of its egg; 0 when there are several, or none.
    int EggElement() const;
};

}  // namespace client
