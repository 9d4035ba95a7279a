#pragma once

#include <map>
#include <memory>
#include <set>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/task/permit.h"
#include "engine/task/signal.h"
#include "ui/framework/scene_transition.h"
#include "ui/framework/ui_base.h"

namespace client {

class GlobalTransitionUI;

/// What else happens while a screen takes the place of another: these two behind the curtain, the others as it lifts.
struct NavigationHooks {
    AsyncAction beforeShow = {}, beforeExit = {};
    AsyncAction exitParallel = {}, afterExit = {};
};

/// A way that begins with one step and ends when other code asks for a screen.
struct UIJourney {
    AsyncAction enterAction;
    UIType targetType;
    std::function<bool(const Arg& obj)> matchesArgs;  ///< whether a request belongs to this way
    AsyncAction beforeEnterAction = {};               ///< requests that come meanwhile do not
    bool showLoadingScreen = true, showLoadingText = false;
};

/// Builds, shows, stacks and closes all screens; there is one of each type at most. Normal screens hide the hub and
/// come back in the order in which they were opened; popups lie over them.
///
///     UI().Show(UIType::MailUI).Forget();
///     co_await UI().ShowNextWithUITransition(UIType::BookUI, bookId);
class UIManager : public SingletonBase<UIManager> {
    DESCRIBE(UIManager, SingletonBase<UIManager>,
             FIELDS(background, fixedRatio, normalBlock, foreground, popup, loading))

 public:
    /// With its layers, on an object that outlives all scenes.
    static UIManager& Make();

    // ---- showing (ui_manager.cpp)

    /// Builds the screen if need be. False when it could not be shown: its template is missing, it took longer than 10
    /// seconds, or it was closed meanwhile, perhaps by itself.
    Task<bool> Show(UIType type, Arg obj = {}, bool doShowLoading = true, CancelToken token = {});
    /// One after the other, and tells how many are done; when they are not to be active they are only built.
    Task<> ShowUI(std::vector<UIType> types, bool active, bool doShowLoading,
                  std::function<void(int done, int all)> count = {});

    /// Null when it is not built.
    UIBase* GetUI(UIType type) const;
    template <class T>
    T* GetComponent(UIType type) const {
        const auto* ui = GetUI(type);
        return ui ? ui->Get<T>() : nullptr;
    }
    bool CheckIsShowing(UIType type) const;
    /// The picture that says "please wait" and takes all touches.
    void ActiveLoading(bool value);
    /// One more, or one less, waits for the server while the player goes on; a word at the rim of the screen says so.
    void CountWaiting(int difference);

    // ---- stacks, back and close (ui_manager_stacks.cpp)

    /// Closes all normal screens first.
    Task<bool> ShowFirst(UIType type, Arg obj = {}, bool doShowLoading = true);
    /// Hides the screen below a normal one, which comes back when that leaves.
    Task<bool> ShowNext(UIType type, Arg obj = {}, bool doShowLoading = true);
    /// Closes the top normal screen and shows the one below, whose type it gives; None when there is none. A panel that
    /// is open in the screen closes first, and the screen may deal with the press itself, unless it is the one to
    /// ignore.
    UIType Back(const UIBase* backConsumerToIgnore = nullptr);
    /// Or the panel that is open in it.
    bool CloseTopPopup();

    void Close(UIType type);
    void CloseNormalAll();
    void ClosePopupAll();
    void CloseAll(const std::vector<UIType>& except = {});
    void CloseMainHubUIs();
    void Display(UIType type);
    void Hide(UIType type);
    /// These spare what lies over everything else.
    void HideNormalAll();
    void HidePopupAll();
    void HideAll();

    bool HasAnyUI() const { return !normalTypes.empty(); }
    /// The screen on top, or null.
    UIBase* TopNormalUI() { return Top(normalTypes); }
    UIBase* TopPopupUI() { return Top(popupTypes); }
    UIType GetMainHubUIType() const;
    /// The next return to the hub is not told to the server.
    void SuppressNextMainUiBackward() { suppressNextMainUiBackward = true; }

    // ---- what input means (ui_manager_input.cpp)

    void TryHandleEscape();
    /// A short tap beside the top normal screen.
    bool TryInvokeTopNormalBlankClose();
    /// Something waits for his answer, or to be read. It lies over whatever covers the screen.
    bool IsPlayerAsked() const { return OpenQuestion() != nullptr; }
    /// Whether keys that steer the game are to do nothing now.
    bool ShouldBlockGameKeyboardInput();
    /// Keeps a second touch from starting a dialogue while the first waits for the server.
    bool TryLockDialogueTouch(std::string_view reason);
    void UnlockDialogueTouch(std::string_view reason);
    void TryUnlockDialogueTouchAfterNonDialogueResponse(std::string_view reason);

    // ---- the curtain (ui_manager_curtain.cpp)

    /// One after the other, in order of the calls; never fails.
    Task<> PlaySceneTransition(SceneTransition transition);
    /// The same; the curtain lifts once the signal is set.
    Signal<> PlaySceneTransitionWithToken(SceneTransition transition);
    bool IsSceneTransitionRunning() const { return !transitionPermit.IsFree(); }
    /// Over everything, but behind what the player is asked.
    int CurtainOrder() const;
    /// Its number; 0 while none runs.
    int RunningTransition() const { return IsSceneTransitionRunning() ? transitions : 0; }

    /// Takes away both loading displays: a scene is there, or will not come. One that stands in for the curtain goes
    /// with it, at the end of the transition.
    void LiftCovers();

    // ---- screens behind the curtain (ui_manager_transitions.cpp). The curtain lifts when the screen is ready.

    /// Around anything that opens, or closes, a screen.
    Task<> PlayUIEnterTransition(AsyncAction enterAction, bool showLoadingText = false);
    Task<> PlayUIExitTransition(AsyncAction exitAction, bool showLoadingText = false);
    Task<> PlayUIRightToLeftWipeTransition(AsyncAction uiAction, bool showLoadingText = false);
    Task<> PlayUILeftToRightWipeTransition(AsyncAction uiAction, bool showLoadingText = false);
    Task<> PlayUIRightToLeftPaintWipeTransition(AsyncAction uiAction, bool showLoadingText = false);
    Task<> PlayUILeftToRightPaintWipeTransition(AsyncAction uiAction, bool showLoadingText = false);

    Task<bool> ShowWithUITransition(UIType type, Arg obj = {}, bool showLoadingText = false);
    /// If the new screen fails, the old one stays.
    Task<bool> ShowNextWithUITransition(UIType type, Arg obj = {}, bool showLoadingText = false,
                                        NavigationHooks hooks = {});
    Task<bool> ShowFirstWithUITransition(UIType type, Arg obj = {}, bool showLoadingText = false);
    /// The same as ShowNextWithUITransition, under a curtain that is down already.
    Task<bool> ShowNextReadyForTransition(UIType type, Arg obj = {}, bool doShowLoading = false);
    Task<> CloseWithUITransition(UIType type);
    /// Leaves that screen, or else the one that is on top now, whatever opens before the curtain is down.
    Task<> BackWithUITransition(Ref<UIBase> backConsumerToIgnore = {}, std::function<void()> beforeBackAction = {},
                                AsyncAction afterBackAction = {});

    /// With the loading picture, for what takes longer. A journey may have announced this screen; then it is shown
    /// behind the curtain that is already down.
    Task<> ShowNextWithLoadingTransition(UIType type, Arg obj = {});
    /// The action begins while the picture appears, or when it covers everything.
    Task<> PlayUILoadingTransition(AsyncAction uiAction);
    Task<> PlayUILoadingEnterTransition(AsyncAction uiAction);

    /// One curtain over the whole way. True when the screen was shown; waits 15 seconds for the request.
    Task<bool> PlayUIEnterUntilLoadingTransition(UIJourney journey);

    /// Until the screen's content is there, 10 seconds at most; false when it is not.
    Task<bool> WaitUITransitionReady(UIType type, CancelToken token = {});
    /// The scene is not drawn behind a screen that covers it.
    void HideSceneObjRootForNormalUITransition(UIType type);
    void RestoreSceneObjRootIfNormalUIStackEmpty();
    void RefreshSceneObjRootForCurrentNormalUI();

    // ---- screens that stay built (ui_manager_retained.cpp)

    /// Builds one of them ahead of its use.
    Task<> Preload(UIType type, bool doShowLoading = false);
    bool IsPreloadingRetainedUI() const { return !preloadingRetainedUITypes.empty(); }
    static bool ShouldKeepLoaded(UIType type);

    /// A screen-like object beside the registry, shown with its arguments; its owner destroys it.
    template <class T>
    Task<Ref<T>> LoadWithClone(std::string assetName, Ref<SceneObject> parent, Arg args) {
        const auto clone = co_await LoadClone(std::move(assetName), std::move(parent));
        if (!clone) co_return nullptr;
        T* ui = clone->template Get<T>();
        ShowClone(*clone, ui, Access::Name<T>(), args);
        co_return ui;
    }

 private:
    friend class UIBase;

    void OnAwake() override;
    void Started() override;
    void Update() override;
    void LateUpdate() override;
    void Destroyed() override;

    // What the event bus asks for.
    void OnShowUI(UIType type, const Arg& obj) { Show(type, obj).Forget(); }
    void OnShowFirstUI(UIType type, const Arg& obj) { ShowFirst(type, obj).Forget(); }
    void OnShowNextUI(UIType type, const Arg& obj) { ShowNext(type, obj).Forget(); }
    void OnCheckShowUI(UIType type, bool isFirst);
    void OnShowUIs(const std::vector<UIType>& types) { ShowAll(types).Forget(); }
    void OnBackUI() { Back(); }
    void OnCloseAllUI() { CloseAll(); }
    void OnCloseLoadingSenceUi();
    Task<> ShowAll(std::vector<UIType> types);

    /// A screen on its way; whoever asks for it meanwhile waits for the same one.
    struct UIConstruction;
    Task<Ref<UIBase>> Add(UIType type, bool doShowLoading, CancelToken token);
    Task<Ref<UIBase>> Build(UIType type, bool doShowLoading, std::shared_ptr<UIConstruction> work);
    Task<Ref<UIBase>> Create(UIType type, bool doShowLoading, CancelToken token);
    void CancelConstruction(UIType type);
    SceneObject& ContainerOf(const ScreenSettings& settings) const;
    /// Gives it a canvas of its own.
    static void StandAt(SceneObject& object, int order);
    void ApplyLoadingState();

    void BeginDisplay(UIBase& ui);
    void MoveToTop(const UIBase& ui);
    void PlacePopups();
    /// The lowest one, or null.
    UIBase* OpenQuestion() const;
    void ScreenCloses(UIBase& ui);
    static void Cover(UIBase& below);
    /// Shows the top normal screen again if it is covered by one that has closed; None when there is nothing to do.
    UIType Uncover();
    void DisplayAgain(UIBase& below);
    UIBase* Top(std::vector<UIType>& stack);
    void RemoveStackType(std::vector<UIType>& stack, UIType type);
    void CheckHideMainUi(UIBase& ui);
    void CheckShowMainUi();
    void RefreshNormalBlock();

    bool ComputeShouldBlockGameKeyboardInput() const;
    UIBase* TopVisibleNormalUI() const;

    Task<Ref<GlobalTransitionUI>> RaiseCurtain();
    Task<bool> ShowReady(UIType type, Arg obj, bool doShowLoading);
    Task<> WaitHubReady();
    bool HidesScene(UIType type) const;
    struct PendingUILoadingTransition;

    Task<> WaitRetainedPreload(UIType type, CancelToken token);
    static Task<> FinishAbandonedPreload(Ref<UIBase> ui, Task<> preload);
    Task<Ref<SceneObject>> LoadClone(std::string assetName, Ref<SceneObject> parent);
    static void ShowClone(SceneObject& clone, UIBase* ui, std::string_view className, const Arg& args);

    Ref<SceneObject> background, fixedRatio, normalBlock, foreground, popup, loading;
    Ref<SceneObject> waitingWord;  // built with the layers

    std::map<UIType, Ref<UIBase>> uiBases;
    std::map<UIType, std::shared_ptr<UIConstruction>> constructions;
    Turnstile creating;  // one template at a time
    bool isLoadingVisualActive = false;
    int loadingInputBlockers = 0, waiting = 0;

    std::vector<UIType> normalTypes, popupTypes;  // the last one is on top
    bool suppressNextMainUiBackward = false;

    bool isDialogueTouchLocked = false;
    bool shouldBlockGameKeyboardInput = false;
    int64_t shouldBlockGameKeyboardInputFrame = -1;

    Turnstile transitionPermit;
    int transitions = 0;                 // so many have begun
    bool isLoadingSceneCurtain = false;  // it has the curtain's place, and goes with it
    std::shared_ptr<PendingUILoadingTransition> pendingUILoadingTransition;
    std::set<UIType> preloadingRetainedUITypes;

    Subscriptions subscriptions{this};
};

/// The one of the program; made when there is none.
UIManager& UI();

}  // namespace client
