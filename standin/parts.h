#pragma once

#include <any>
#include <map>
#include <typeindex>

namespace standin {

/// What single domains know of the world, or of a player: a struct of each, by its type.
class Parts {
 public:
    /// Begun empty.
    template <class Part>
    Part& Of() {
        auto& part = parts[typeid(Part)];
        if (!part.has_value()) part = Part();
        return *std::any_cast<Part>(&part);
    }

 private:
    std::map<std::type_index, std::any> parts;
};

}  // namespace standin
