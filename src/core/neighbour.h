#pragma once

namespace client {

/// A part of the game that others call by a small interface, so that they need not know it. Its class derives from
/// this; Current() is null while none lives.
///
///     struct IWeather : Neighbour<IWeather> { virtual void Show(bool on) = 0; };
///     if (auto* weather = IWeather::Current()) weather->Show(true);
template <class Interface>
class Neighbour {
 public:
    static Interface* Current() { return static_cast<Interface*>(current); }

 protected:
    Neighbour() { current = this; }
    ~Neighbour() {
        if (current == this) current = nullptr;
    }
    Neighbour(const Neighbour&) = delete;

 private:
    static inline Neighbour* current = nullptr;
};

}  // namespace client
