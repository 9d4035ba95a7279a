#pragma once

#include <functional>

#include "engine/base/event.h"

namespace client {

using namespace engine;

/// Resets every observer that takes part.
struct DataReset {
    static Event<>& Reset();
};

/// A value with one listener, who hears of each new one.
template <class T>
class DataObserver {
 public:
    /// Begins with what the function gives, and goes back to it.
    explicit DataObserver(std::function<T()> initDataGet = {}, bool enableResetCallback = true)
        : initial(std::move(initDataGet)) {
        if (enableResetCallback) joined = DataReset::Reset().Add([this] { ResetData(); });
        ResetData();
    }
    ~DataObserver() { joined.End(); }
    DataObserver(const DataObserver&) = delete;

    /// The first value again, and nobody listens.
    void ResetData() {
        data = initial ? initial() : T();
        updateCallback = nullptr;
    }
    void SetData(T value) {
        data = std::move(value);
        Notify(data);
    }
    const T& GetData() const { return data; }
    /// Tells the listener of a value without keeping it.
    void Notify(const T& value) const {
        if (const auto tell = updateCallback) tell(value);  // a copy: it may put another in its place
    }

    std::function<void(const T&)> updateCallback;

 private:
    T data{};
    std::function<T()> initial;
    Subscription joined;
};

}  // namespace client
