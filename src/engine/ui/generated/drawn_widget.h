#pragma once

#include <boost/json/object.hpp>
#include <glm/vec2.hpp>
#include <memory>
#include <string>

namespace engine {

class ComponentType;

/// A template of the catalog's folder UI/Widgets, read for what the one who puts it somewhere must know of it.
class DrawnWidget {
 public:
    explicit DrawnWidget(std::string_view name);

    bool Exists() const { return file != nullptr; }
    /// Empty where there is none, as in tests; plain objects then do their work.
    std::string Address() const { return Exists() ? address : std::string(); }
    /// 0 along an axis that it leaves to its parent, or to what it holds.
    glm::vec2 Size() const;
    /// Whether it lies over the whole screen.
    bool IsOverlay() const;
    /// The class of its own component that is of that type; the type itself where it has none.
    std::string_view ClassOf(const ComponentType& type) const;

 private:
    std::string address;
    std::shared_ptr<const boost::json::object> file;
};

}  // namespace engine
