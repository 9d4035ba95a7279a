/*
 * Answers for platform services on a device that lends none, and keeps those that are lent.
 * Platform hands out the lent service if there is one and the plain one otherwise, so callers have
 * an object in either case. Plain services that take a callback for errors call it before they
 * return, which means that callers must be ready for the answer within their own call.
 */
#include "engine/device/services.h"

#include <SDL2/SDL_error.h>
#include <SDL2/SDL_misc.h>
#include <unistd.h>

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/split_reader.h"
#include "engine/device/web_page.h"
#include "engine/device/window.h"

namespace engine {
namespace {

// The plain service lives beside the lent one, so that taking a loan back needs no new object.
template <class Service>
struct Lent {
    Service none;
    std::shared_ptr<Service> lent;
};
template <class Service>
ProcessState<Lent<Service>> held;

const char* const notAvailable = "not available on this device";

void Refuse(const char* what) {
    Log::Warning("{}: {}", what, notAvailable);
}

/// SDL starts this program without looking whether it is there.
bool HasBrowserStarter() {
    const char* folders = std::getenv("PATH");
    return std::ranges::any_of(Split(folders ? folders : "", ':'), [](const std::string& folder) {
        return access((folder + "/xdg-open").c_str(), X_OK) == 0;
    });
}

}  // namespace

template <class Service>
Service& Platform<Service>::Get() {
    // The reference is good only as long as the loan: a later Lend lets go of the service, which
    // ends if nobody else owns it.
    return held<Service>->lent ? *held<Service>->lent : held<Service>->none;
}

template <class Service>
void Platform<Service>::Lend(std::shared_ptr<Service> service) {
    held<Service>->lent = std::move(service);
}

// The bodies of Get and Lend are visible only here, so a new service needs its own line in this
// list, or its callers will not link.
template class Platform<Viewers>;
template class Platform<DisplayEdges>;
template class Platform<Ads>;
template class Platform<SignIn>;
template class Platform<Analytics>;
template class Platform<Notifications>;

std::unique_ptr<WebPage> Viewers::MakeWebPage() {
    return std::make_unique<WebPage>();
}

bool Viewers::OpenInBrowser(const std::string& address) {
    // The first obstacle ends the search, so SDL is asked only when a browser can be started.
    // SDL_OpenURL returns 0 on success; its error text is read only after a failure.
    const char* obstacle = !Window::IsSeen()              ? "there is no display"
                           : !HasBrowserStarter()         ? "xdg-open is not installed"
                           : SDL_OpenURL(address.c_str()) ? SDL_GetError()
                                                          : nullptr;
    // What follows may be a secret, as after a sign-in.
    if (obstacle) Log::Warning("Cannot open {}: {}", address.substr(0, address.find('?')), obstacle);
    return !obstacle;
}

Rectangle DisplayEdges::SafeArea(glm::ivec2 pixels) {
    return {0, 0, float(pixels.x), float(pixels.y)};
}

void Ads::Load(const std::string&, std::function<void(std::string)> onLoaded) {
    Refuse("Ads");
    // The callback may be left out, and calling an empty std::function would throw.
    if (onLoaded) onLoaded(notAvailable);
}

void Ads::Show(Events events) {
    Refuse("Ads");
    if (events.onFailed) events.onFailed(notAvailable);
}

void SignIn::Start(const std::string&, Answer onAnswered) {
    Refuse("Sign-in");
    if (onAnswered) onAnswered(Outcome::Failed, {}, notAvailable);
}

void Analytics::Start(const std::string&, std::function<void(std::string)> onStarted) {
    Refuse("Analytics");
    if (onStarted) onStarted(notAvailable);
}

std::string Analytics::Identify(const std::string&, const std::string&) {
    return notAvailable;
}

std::string Analytics::Logout(const std::string&) {
    return notAvailable;
}

std::string Analytics::Send(const std::string&, const Event&) {
    return notAvailable;
}

void Notifications::Register(std::function<void(const Message&)>, std::function<void(std::string)> onRegistered) {
    if (onRegistered) onRegistered(notAvailable);
}

bool Notifications::Schedule(const Notice&) {
    Refuse("Notifications");
    return false;
}

}  // namespace engine
