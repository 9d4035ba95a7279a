#pragma once

#include "app/move_hold.h"
#include "engine/base/arg.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "engine/task/task.h"
#include "ui/framework/load_ready_gate.h"
#include "ui/framework/screen_table.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

struct IPlotGuide;

/// Base of all screens. The screen manager builds a screen, shows and hides it, and closes it; a screen overrides what
/// it needs to hear of:
///
///     built → InitOnceComponents, InitOnceEvents → OnPreLoad → OnShow … OnHide … OnDisplay … → OnClose
class UIBase : public Component {
    DESCRIBE(UIBase, Component, OPERATIONS(OnBack))

 public:
    UIType type = UIType::None;
    const ScreenSettings& Settings() const { return SettingsOf(type); }

    void Init();
    Task<> PreLoad(Arg obj, CancelToken token) { return OnPreLoad(std::move(obj), std::move(token)); }
    /// To the front of its layer, with what its caller gave it.
    void Show(const Arg& obj);
    /// To the front again, as it was.
    void Display();
    void Hide();
    /// Closes it for good, unless it is one of those that are kept. If it has taken the place of the screen below, that
    /// one comes back.
    void Close();

    /// Run once at the next close: before what the screen manager does then, or after it.
    void InsertCloseAction(std::function<void()> action) { beforeClose.push_back(std::move(action)); }
    void AddCloseAction(std::function<void()> action) { afterClose.push_back(std::move(action)); }

    /// From its show to its close, hidden or not.
    bool IsDisplayed() const { return display.has_value(); }
    /// Cancelled at its close.
    CancelToken DisplayToken() { return display ? display->Token() : Token(); }

    /// Whether the curtain has not lifted yet behind which it was last shown.
    bool IsBehindItsCurtain() const;
    /// Until all is there that it began to load; the curtain waits for that.
    virtual Task<> WaitUITransitionReady(CancelToken token) { return loading.WaitAsync(std::move(token)); }
    /// What is still loading, for logs.
    virtual std::string GetUITransitionReadyDebugText() const { return loading.GetDebugText(); }

    /// Offered every back press while it is the top screen and none of its panels is open. True when the screen deals
    /// with it itself.
    virtual bool TryConsumeUIManagerBack();

 protected:
    virtual void InitOnceComponents() {}
    virtual void InitOnceEvents() {}
    /// Loads what it shows, before its first show.
    virtual Task<> OnPreLoad(Arg obj, CancelToken token);
    virtual void OnShow(const Arg&) {}
    virtual void OnDisplay() {}
    virtual void OnHide() {}
    virtual void OnClose() {}
    /// Whether a back press leaves it behind the curtain.
    virtual bool UseDefaultBackTransition() const { return false; }
    /// Whether the guide hears at once that it comes and goes; a screen that is ready later tells it itself.
    virtual bool TellsGuideAtOnce() const { return true; }
    /// Its back button: closes a popup, or goes back to the screen below.
    virtual void OnBack();

    /// False, with a line in the log, while another transition of this screen runs.
    bool TryBeginUITransition(std::string_view transitionName, std::string_view debugContext = {});
    void EndUITransition() { isUITransitionInProgress = false; }
    /// True in any case: a press during a transition is swallowed.
    bool TryConsumeBackWithUITransition(std::function<void()> beforeBackAction = {});

    /// What it loads as it opens. The curtain does not lift before that is there:
    ///
    ///     void GiftUI::OnShow(const Arg&) { loading.Track(portrait->SetPetAsync(gift), "gift"); }
    ///
    /// A screen that can load only once the server has answered calls `loading.Reset` there, and `CompleteWhenIdle`
    /// later.
    UITransitionLoadReadyGate loading;

    /// Nobody walks while a normal screen is open. A popup that keeps the player from walking begins this as it shows.
    MoveHold moveHold{this};

 private:
    friend class UIManager;
    void ApplySafeArea();
    void TellGuide(void (IPlotGuide::*change)(UIType));
    Task<> BackWithTransition(std::function<void()> beforeBackAction);

    bool isInit = false, isUITransitionInProgress = false;
    bool isCovered = false;  // hidden while another screen has its place
    std::vector<std::function<void()>> beforeClose, afterClose;
    std::optional<CancelSource> display;
    int shownBehind = 0;  // the number of that curtain
};

/// Stands in for a screen whose class is not built yet, and says so.
class UnbuiltUI : public UIBase {
    DESCRIBE(UnbuiltUI, UIBase, FIELDS(TITLE(titleText)))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleText;
};

}  // namespace client
