#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>

namespace client {

/// What whoever walks a road sees, and what his finger reaches. Things are called by the name of their object, perhaps
/// behind that of one above it ("Row3/claim"), by the text that a control shows, by the operation that its asset bound
/// to it, or by the words of a link.
class Sight {
 public:
    /// Where a finger would use it, in pixels of the screen. Nothing while something lies in front of it, or it is
    /// switched off.
    static std::optional<glm::vec2> PlaceOf(const std::string& name);
    /// It shows, whether a finger could use it or not.
    static bool IsSeen(const std::string& name);
    /// Where on a canvas.
    static std::optional<glm::vec2> MiddleOf(const std::string& name);
    /// Whether something there shows this text, or more.
    static bool Reads(const std::string& name, const std::string& text);
    /// Why PlaceOf has nothing, for whoever mends the road.
    static std::string WhyNot(const std::string& name);

    /// Brings into sight what lies further on in a list: a turn of the wheel with each call. Where nobody has made it
    /// yet, it goes through all lists in sight, each to its end and back.
    class Search {
     public:
        explicit Search(std::string name) : name(std::move(name)) {}
        void LookFurther();

     private:
        const std::string name;
        size_t ways = 0;  // gone to the end of a list or back
    };
};

}  // namespace client
