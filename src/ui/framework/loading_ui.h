#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/tween/tween.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

/// The scene "Loading", laid over everything while the program loads: a bar and what is being loaded. Who loads tells
/// it over the event bus.
class LoadingUI : public Component {
    DESCRIBE(LoadingUI, Component, FIELDS(loadBar, Info, speed))

 public:
    struct LoadingViewData {
        std::string info, speed;
    };

    /// Lets the event bus show and hide it.
    static void RegisterShowLoadingUI();
    static bool Showing();
    /// Asks for it, if it is not there, and goes on when it is.
    static Task<> ShowAndWait();
    static Task<> FadeAway(float seconds);
    static void SetProgress(float part, std::string info, std::string speed = {});
    /// From now on progress fills this part of the bar, so that it rises once over several loads.
    static void SetStage(float from, float to);
    /// The same for a number of things that are loaded one after another.
    static void SetCount(int loaded, int total);

 private:
    void Enabled() override;
    void SetBar(float part);
    void SetTexts(const LoadingViewData& data);

    Ref<ScrollBar> loadBar;
    Ref<Label> Info, speed;
    Tween barTween;
    Subscriptions subscriptions{this};
};

namespace NotifyKey {
inline constexpr Key<LoadingUI::LoadingViewData> SET_LOADING_UI_DATA{2036};
}

/// A loading screen that one animation brings and another takes away.
class LoadingScreenUI : public UIBase {
    DESCRIBE(LoadingScreenUI, UIBase, FIELDS(animator), OPERATIONS(SetFinish))

 public:
    /// Goes on when the scene is covered.
    static Task<> Cover();
    /// Goes on when the new scene is uncovered. Does nothing while no scene is covered: every hub asks for it.
    Task<> CloseLoadingSence();
    /// The animations call it at their end.
    void SetFinish() { isDone = true; }

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;
    /// False when another has begun meanwhile.
    Task<bool> AnimationEnds();

    Ref<Animator> animator;
    bool isDone = false, isCovering = false;
    Generation animations{this};
};

}  // namespace client
