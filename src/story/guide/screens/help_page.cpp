/*
 * Opens web pages that explain something, one after the other, and lets callers wait until they
 * are closed. ReadTutorialPage chooses between a film and its illustrated page, if need be by
 * asking the player, and opens the choice through ShowHelpPage. That one queues at a turnstile
 * shared by the whole process and waits for a clear view. AllPagesRead looks at the same turnstile
 * and at the viewer.
 */
#include "story/guide/screens/help_page.h"

#include <algorithm>
#include <map>

#include "app/settings/config_setting.h"
#include "core/string_tool.h"
#include "engine/base/process_state.h"
#include "engine/base/scope_exit.h"
#include "engine/device/device.h"
#include "engine/task/permit.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/system/web_viewer_ui.h"

namespace client {
namespace {

struct State {
    // Held while a page waits for a clear view and is being opened. It is free again once the page
    // is shown, even though the player is still reading.
    Turnstile opening;
    std::optional<bool> wantsFilms;  // what the player asked to remember, until the program ends
};
ProcessState<State> state;

// The configured address decides, not the name of the type; a type without an address is no film.
bool IsFilm(WebUrlType type) {
    const auto& addresses = ConfigSetting::Get().webUrls;
    const auto address = addresses.find(type);
    return address != addresses.end() && address->second.find("type=13") != std::string::npos;
}

WebUrlType IllustratedPageOf(WebUrlType film) {
    using enum WebUrlType;
    static const std::map<WebUrlType, WebUrlType> pages = {{PetTrainingTutorial, NewTraining},
                                                           {LittleMary, NewTraining},
                                                           {PetUpTutorial, PetUp},
                                                           {ExploreTutorial, Search},
                                                           {EggCareTutorial, EggCare},
                                                           {AdventureStageTutorial, StageInfo},
                                                           {TeamEditorTutorial, TeamEditor},
                                                           {FightTutorial, FightUIHelp},
                                                           {FarmIdleInComeTutorial, FarmIdleInCome},
                                                           {PlayerCardOutfitTutorial, PlayerCardOutfit},
                                                           {GeneTutorial, Gene}};
    const auto page = pages.find(film);
    // A type without a pair is given back unchanged, so the caller has something to show in either
    // case.
    return page == pages.end() ? film : page->second;
}

/// Whether something lies over what a page is about.
bool IsCovered() {
    // The viewer is one of the covers. That makes the next page wait for the one being read, as
    // the turnstile no longer holds it back by then.
    constexpr UIType covers[] = {UIType::WebViewerUI, UIType::LoadingScreenUI, UIType::VideoPlayerUI};
    return UI().IsSceneTransitionRunning() ||
           std::ranges::any_of(covers, [](UIType screen) { return UI().CheckIsShowing(screen); });
}

/// Whether the player chose that one of two options; leaving the question is the other answer.
Task<bool> Chooses(int option, std::string question, std::vector<std::string> options) {
    for (auto& text : options) text = Text(text);
    co_return co_await AskOptions({.content = Text(question), .optionTexts = std::move(options)}) == option;
}

// Off mobile data there is no question. On it, option 0 means the film, and leaving means the
// illustrated page. The second question stores that answer when its option 1 is taken; otherwise
// the next film asks again.
Task<bool> WantsFilm() {
    if (Device::NetworkState() != Device::Network::Mobile) co_return true;
    if (state->wantsFilms) co_return *state->wantsFilms;
    const bool wantsFilm = co_await Chooses(0, "newbie_video_01", {"newbie_video_02", "newbie_video_03"});
    if (co_await Chooses(1, "newbie_video_04", {"newbie_video_06", "newbie_video_05"})) state->wantsFilms = wantsFilm;
    co_return wantsFilm;
}

}  // namespace

Task<bool> ShowHelpPage(std::string address, CancelToken token) {
    // Entered before the wait for a clear view. Two callers waiting side by side could both find
    // the view clear and open their pages at once.
    const auto permit = co_await state->opening.Enter(token);
    co_await Until([] { return !IsCovered(); }, token);
    co_return co_await UI().Show(UIType::WebViewerUI, WebViewerData{.url = address});
}

Task<> ReadTutorialPage(WebUrlType film, WebUrlType illustrated, CancelToken token) {
    // What is no film is shown as it is, without a question. If PetUpTutorial is a film that the
    // player declines, and illustrated is None, the type becomes PetUp.
    const bool asFilm = !IsFilm(film) || co_await WantsFilm();
    // The questions know nothing of the token, so a cancellation during them is noticed here,
    // before a page opens.
    token.ThrowIfCancelled();
    const auto type = asFilm ? film : illustrated == WebUrlType::None ? IllustratedPageOf(film) : illustrated;
    constexpr int asLesson = 1;
    if (!co_await ShowHelpPage(Config::WebUrl::GetEndpoint(type, asLesson), token)) co_return;
    // Set up after the page was shown, so that it does not close a viewer this call failed to
    // open. It also runs when the wait below is cancelled by an exception.
    const ScopeExit leave([token] {
        if (token.IsCancelled()) UI().Close(UIType::WebViewerUI);
    });
    co_await Until([] { return !UI().CheckIsShowing(UIType::WebViewerUI); }, token);
    for (int i = 0; i < 2; ++i) co_await NextFrame(token);  // what lies below has come back
}

Task<> AllPagesRead(CancelToken token) {
    // The turnstile tells of pages on their way, the viewer of the one that is open; either alone
    // would miss the other.
    co_await Until([] { return state->opening.IsFree() && !UI().CheckIsShowing(UIType::WebViewerUI); }, token);
}

}  // namespace client
