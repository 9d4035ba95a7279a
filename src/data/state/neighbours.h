#pragma once

#include <boost/json/object.hpp>
#include <functional>
#include <string>

#include "core/neighbour.h"
#include "engine/base/arg.h"

namespace client {

enum class UIType;

/// Opens the screens that models want shown.
struct IWantedScreens : Neighbour<IWantedScreens> {
    /// In the place of the one that shows, behind the curtain.
    virtual void ShowScreen(UIType type, const engine::Arg& argument) = 0;
    /// As soon as the player stands in the hub with nothing else open, if it is still wanted then.
    virtual void ShowScreenWhenFree(UIType type, const engine::Arg& argument, std::function<bool()> isWanted) = 0;
    /// Tells later whether the player is still where he is now, with nothing else opened or closed.
    virtual std::function<bool()> StaysHere() const = 0;
    /// Asks the server for what then shows by itself, once for each thing. Tells the player when that takes long.
    virtual void Await(const std::string& what, std::function<void()> ask) = 0;
    virtual bool IsAwaiting() const = 0;
};

/// The same; where there are no screens it only asks.
inline void AskFor(const std::string& what, std::function<void()> ask) {
    auto* screens = IWantedScreens::Current();
    screens ? screens->Await(what, std::move(ask)) : ask();
}
inline bool IsAnythingAwaited() {
    const auto* screens = IWantedScreens::Current();
    return screens && screens->IsAwaiting();
}

/// What server messages and tables call by name: screens to open, ways to go, dialogues.
struct IUiEvents : Neighbour<IUiEvents> {
    /// A message of the server that is to be shown.
    virtual void CMsgUI(int type, const std::string& msg, const boost::json::object* args) = 0;
    /// False for a name that stands for nothing.
    virtual bool SetUiEvent(const std::string& name, const boost::json::object* args = nullptr) = 0;
    /// Opens the named screens one after the other, then calls `done`.
    virtual void OpenInQueue(const std::vector<std::string>& names, std::function<void()> done) = 0;
    /// The film of that id, and the answer to the server at its end.
    virtual void PlayServerVideo(const std::string& title) = 0;

    /// Whether a walk to someone keeps the player in the hub although the server announces an area.
    virtual bool TryKeepPlayerNavigationMainScene(int areaId, bool requested) = 0;
};

/// The lessons of the game.
struct ITutorial : Neighbour<ITutorial> {
    virtual bool IsDoTutorial(int lesson) const = 0;
    /// Counts it as done.
    virtual void DoTutorialFinish(int lesson) = 0;
    /// Gives the lesson; whoever calls it has asked IsDoTutorial before.
    virtual void DoTutorialFlow(int lesson) = 0;
    /// What a lesson that is done leaves to do.
    virtual void DoTutorialEndActive(int lesson) = 0;
};

}  // namespace client
