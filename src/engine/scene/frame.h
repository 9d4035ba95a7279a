#pragma once

namespace engine {

/// Runs one frame after another, each step in its fixed place, whoever draws or calls: the program's window loop, a
/// picture without a display, or a test.
class Frame {
 public:
    /// The places at which other parts of the engine do their work of the frame.
    enum class Place {
        Input,      ///< input and pointer events; then come the jobs of other threads and network events
        Physics,    ///< in every fixed step, after the fixed updates
        Assets,     ///< finished loads are handed over
        Tweens,     ///< after the updates and the tasks that wait
        Animation,  ///< state machines with their clip events, skeletons
        Layout,     ///< after the late updates: layout groups, virtual lists, texts
        Draw,       ///< after the destruction
    };
    using Work = void (*)();

    /// Registers work at namespace scope: `const Frame::Step tweens{Frame::Place::Tweens, &StepTweens};`
    struct Step {
        Step(Place place, Work work);
    };

    /// Runs a whole frame that comes so many seconds after the last one.
    static void Run(double seconds);
};

}  // namespace engine
