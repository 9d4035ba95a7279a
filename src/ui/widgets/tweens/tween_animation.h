#pragma once

#include <functional>

#include "engine/base/color.h"
#include "engine/tween/tween.h"

namespace client {

using namespace engine;

/// How one property of an element moves.
struct TweenEntry {
    enum class PlayMode { Normal = 0, Reverse = 1, PingPong = 2, Sequence = 3 };

    bool isOn = false;
    PlayMode playMode = PlayMode::Normal;
    Ease easeMode = Ease::Linear;  ///< of the whole way
    float duration = 0.1f;         ///< of the whole way
    int loopTimes = 0;             ///< below 0: without end
    bool isInterval = false;       ///< instead of loops it plays again every so many seconds
    float intervalTime = 0;

    RECORD(TweenEntry, isOn, playMode, easeMode, duration, loopTimes, isInterval, intervalTime)
};
ENUM_NAMES(TweenEntry::PlayMode, Normal, Reverse, PingPong, Sequence)

template <class Value>
struct TweenOf : TweenEntry {
    Value begin{}, end{};
    std::vector<Value> sequence;  ///< the points of the mode Sequence
    RECORD_FROM(TweenOf, TweenEntry, begin, end, sequence)
};

struct TweenPlace : TweenOf<glm::vec3> {
    bool basedOnOwnPos = false;  ///< the points count from where the element is
    RECORD_FROM(TweenPlace, TweenOf<glm::vec3>, basedOnOwnPos)
};

/// Moves the element that carries it: each time it is shown, or, played by event, whenever it is told to show or hide.
class TweenAnimation : public Component {
    DESCRIBE(TweenAnimation, Component,
             FIELDS(ignoreTimeScale, setOriginIsBeginValue, firstInit, playByEvent, autoActive, resetOnEnable,
                    resetOnDisable, tPosition, tRotation, tScale, tSize, tAlpha, tImgColor, tSprColor))

 public:
    bool ignoreTimeScale = true;
    bool setOriginIsBeginValue = false;  ///< a reset goes to where the way begins, not to how the element was made
    bool firstInit = false;              ///< reset at once
    bool playByEvent = false;
    bool autoActive = false;  ///< hidden at first, and again after each play that does not show it
    bool resetOnEnable = false, resetOnDisable = false;

    TweenPlace tPosition;
    TweenOf<glm::vec3> tRotation, tScale;  // angles in degrees
    TweenOf<glm::vec2> tSize;
    TweenOf<float> tAlpha;                                         ///< of its canvas group
    TweenOf<Color> tImgColor{{}, Color::white, Color::white, {}};  ///< of its image
    TweenOf<Color> tSprColor{{}, Color::white, Color::white, {}};  ///< of its sprite renderer

    /// Shows the element and plays; by event, `trigger` says whether forwards, to show, or backwards, to hide. The
    /// callback comes at the end of the longest entry, in any case.
    void PlayTween(bool trigger, std::function<void()> callback = {});
    /// Ends everything and puts the element back.
    void Reset();

 private:
    /// An entry whose element has what it moves.
    struct Track {
        TweenEntry* entry;
        /// From the points of that way, a function that goes along it. None without points.
        std::function<std::function<void(float part)>(bool inverse)> plan;
        std::function<void()> putBack;
        std::vector<Tween> running;
        float untilReplay = 0;  // 0: it does not play again
    };

    void Created() override;
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Disabled() override;

    template <class Value>
    struct Property;
    template <class Value>
    void AddTrack(TweenOf<Value>& entry, Property<Value> property);
    /// Ends everything where it is.
    void Stop();
    void Play(bool trigger, std::function<void()> callback);
    void Begin(Track& track, bool inverse, int loops);
    void EndOfMain();

    std::vector<Track> tracks;  // always in the same order
    Track* main = nullptr;      // the longest
    std::function<void()> whenDone;
    bool hidesAtEnd = false, wasAsked = false;
    int plays = 0;
};

/// Ways for an element's size to come and go.
namespace UIAnim {

void ShowSequence(TweenAnimation& uiTween);
void HideSequence(TweenAnimation& uiTween);

}  // namespace UIAnim

}  // namespace client
