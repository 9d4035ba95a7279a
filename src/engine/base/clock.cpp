/*
 * Holds one state from which all clocks answer. BeginFrame moves the frame number and both play
 * times on, and they stand still until its next call, while real time, calendar and zone ask the
 * source each time. The fixed-step flag changes what the two deltas return, not the times.
 */
#include "engine/base/clock.h"

#include <ctime>

#include "engine/base/process_state.h"

namespace engine {
namespace {

class DeviceTime : public TimeSource {
 public:
    double SteadySeconds() override {
        timespec now{};
        clock_gettime(CLOCK_BOOTTIME, &now);
        return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
    }
    int64_t UnixMilliseconds() override {
        timespec now{};
        clock_gettime(CLOCK_REALTIME, &now);
        return int64_t{now.tv_sec} * 1000 + now.tv_nsec / 1'000'000;
    }
    int ZoneOffset(int64_t unixSeconds) override {
        const time_t moment = unixSeconds;
        tm local{};
        return localtime_r(&moment, &local) ? static_cast<int>(local.tm_gmtoff) : 0;
    }
};

struct State {
    std::unique_ptr<TimeSource> source = std::make_unique<DeviceTime>();
    // Must stay below `source`: members are initialised in this order, and this one reads it.
    double start = source->SteadySeconds();
    double time = 0, unscaledTime = 0;
    double delta = 0, unscaledDelta = 0;
    float scale = 1;
    bool inFixedStep = false;
    int64_t frame = 0;
};
ProcessState<State> state;

}  // namespace

double Clock::Time() {
    return state->time;
}

float Clock::Delta() {
    // Time scale does not touch a fixed step: it is 0.02 even at scale 0.
    return static_cast<float>(state->inFixedStep ? fixedStep : state->delta);
}

double Clock::UnscaledTime() {
    return state->unscaledTime;
}

float Clock::UnscaledDelta() {
    return static_cast<float>(state->inFixedStep ? fixedStep : state->unscaledDelta);
}

float Clock::Scale() {
    return state->scale;
}

void Clock::SetScale(float scale) {
    // A negative scale or NaN fails the comparison and becomes 0.
    state->scale = scale > 0 ? scale : 0;
}

double Clock::RealTime() {
    return state->source->SteadySeconds() - state->start;
}

int64_t Clock::UnixMilliseconds() {
    return state->source->UnixMilliseconds();
}

int Clock::ZoneOffset(int64_t unixSeconds) {
    return state->source->ZoneOffset(unixSeconds);
}

int64_t Clock::Frame() {
    return state->frame;
}

void Clock::SetSource(std::unique_ptr<TimeSource> source) {
    state->source = std::move(source);
    // RealTime() restarts at 0 with the new source, which must not be null; play times and frame
    // number carry on.
    state->start = state->source->SteadySeconds();
}

void Clock::BeginFrame(double unscaledSeconds) {
    ++state->frame;
    state->unscaledDelta = unscaledSeconds;
    // The scale counts as it is now, so a later SetScale() shows from the next frame on: 0.016 s
    // at scale 0.5 gives 0.008.
    state->delta = unscaledSeconds * state->scale;
    state->unscaledTime += state->unscaledDelta;
    state->time += state->delta;
}

void Clock::SetFixedStep(bool inFixedStep) {
    state->inFixedStep = inFixedStep;
}

}  // namespace engine
