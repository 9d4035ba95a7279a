/*
 * Turns an error that nothing will handle into one line of text, logs that line, and then hands
 * the same line to the listener if one is set.
 */
#include "engine/base/unhandled_error.h"

#include "engine/base/log.h"
#include "engine/base/process_state.h"

namespace engine {
namespace {

ProcessState<std::function<void(const std::string&)>> listener;

}  // namespace

std::string TextOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "unknown error";
    }
}

void ReportUnhandledError(const std::string& place, const std::exception_ptr& error) {
    const std::string line = place + ": " + TextOf(error);
    Log::Line(LogLevel::Error, line);
    // Calling an empty std::function would throw, so it is tested first.
    if (*listener) (*listener)(line);
}

void SetUnhandledErrorListener(std::function<void(const std::string&)> hears) {
    *listener = std::move(hears);
}

}  // namespace engine
