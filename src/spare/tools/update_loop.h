#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/task/cancellation.h"
#include "engine/task/waits.h"

namespace client {

using namespace engine;

/// Calls back sixty times in a second of its own time, which may run at another speed. Made with make_shared, since a
/// running loop keeps itself alive until it is stopped.
class UpdateLoop : public std::enable_shared_from_this<UpdateLoop> {
 public:
    static constexpr int FIXED_FRAME = 60;
    static constexpr float MAX_TIMESCALE = 10;

    virtual ~UpdateLoop() = default;

    std::function<void(float seconds)> onFixedUpdate;  ///< with the length that the cycle should have
    std::function<void(float seconds)> onUpdate;       ///< with the length that the one before had

    /// Begins anew when it runs already.
    virtual void StartUpdate();
    void StopUpdate();

    float TimeScale() const { return timeScale; }
    /// From 0, which halts it, to MAX_TIMESCALE.
    void SetTimeScale(float scale);

 protected:
    virtual float Speed() const { return timeScale; }
    virtual double SecondsSinceStart() const = 0;
    virtual DelayWait Wait(double seconds, CancelToken token) const = 0;

 private:
    Task<> Run(CancelToken token);

    float timeScale = 1;
    std::optional<CancelSource> running;
};

/// Follows the time of play.
class DTUpdate final : public UpdateLoop {
 public:
    void StartUpdate() override;

 private:
    float Speed() const override;
    double SecondsSinceStart() const override;
    DelayWait Wait(double seconds, CancelToken token) const override { return Delay(seconds, std::move(token)); }

    std::optional<double> startTime;
};

/// Follows real time, and needs RealTime::InitStartupTime before.
class RTUpdate final : public UpdateLoop {
 public:
    void StartUpdate() override;

 private:
    double SecondsSinceStart() const override;
    DelayWait Wait(double seconds, CancelToken token) const override {
        return UnscaledDelay(seconds, std::move(token));
    }
};

}  // namespace client
