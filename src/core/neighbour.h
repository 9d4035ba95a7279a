#pragma once

#include <algorithm>
#include <vector>

#include "engine/scene/component.h"

namespace client {

/// A component is not there while it lies in a template, and once it is destroyed; anything else always is.
bool IsThere(const engine::Component* component);

/// A part of the game that does or answers something for others, who know only this small interface of it. Its class
/// derives from this; Current() is the one that came last, and null while there is none. What is news to several is an
/// Event of the model instead.
///
///     struct IWeather : Neighbour<IWeather> { virtual void Show(bool on) = 0; virtual bool IsRaining() = 0; };
///     Tell(&IWeather::Show, true);
///     if (auto* weather = IWeather::Current()) return weather->IsRaining();
template <class Interface>
class Neighbour {
 public:
    static Interface* Current() {
        const auto& all = All();
        for (auto one = all.rbegin(); one != all.rend(); ++one) {
            auto* known = static_cast<Interface*>(*one);
            if (IsThere(dynamic_cast<const engine::Component*>(known))) return known;
        }
        return nullptr;
    }

 protected:
    Neighbour() { All().push_back(this); }
    ~Neighbour() { std::erase(All(), this); }
    Neighbour(const Neighbour&) = delete;

 private:
    static std::vector<Neighbour*>& All() {
        static auto* all = new std::vector<Neighbour*>;  // some end after everything static
        return *all;
    }
};

/// Calls a method of the current one, if there is one.
template <class Interface, class... P, class... Values>
void Tell(void (Interface::*what)(P...), const Values&... values) {
    if (auto* neighbour = Interface::Current()) (neighbour->*what)(values...);
}

}  // namespace client
