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
    static Interface* Current() { return current; }

 protected:
    Neighbour() { current = static_cast<Interface*>(this); }
    ~Neighbour() {
        if (current == static_cast<Interface*>(this)) current = nullptr;
    }
    Neighbour(const Neighbour&) = delete;

 private:
    static inline Interface* current = nullptr;
};

}  // namespace client
