#pragma once

#include <exception>
#include <functional>
#include <string>

namespace engine {

/// Logs an error that nobody is left to handle, once, with the place it left, and tells the listener.
void ReportUnhandledError(const std::string& place, const std::exception_ptr& error);

/// The one listener that hears every such error with its whole line.
void SetUnhandledErrorListener(std::function<void(const std::string& line)> listener);

/// What an error says of itself.
std::string TextOf(const std::exception_ptr& error);

/// Runs `action`; an error that leaves it is reported, and the caller goes on.
template <class Place, class Action>
void Guard(const Place& place, Action&& action) {
    try {
        action();
    } catch (...) {
        ReportUnhandledError(place(), std::current_exception());
    }
}

}  // namespace engine
