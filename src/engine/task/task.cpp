/*
 * Ends coroutines: a result or error stays in the promise while a Task holds it, and an error
 * nobody observed, unless a cancellation, is reported when the frame is freed.
 */
#include "engine/task/task.h"

#include "engine/base/unhandled_error.h"
#include "engine/task/cancellation.h"

namespace engine {
namespace {

int count = 0;

bool IsCancellation(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const OperationCancelled&) {
        return true;
    } catch (...) {
        return false;
    }
}

}  // namespace

PromiseBase::PromiseBase() {
    ++count;
}

PromiseBase::~PromiseBase() {
    --count;
    if (error && !observed && !IsCancellation(error)) ReportUnhandledError(std::string(place), error);
}

int PromiseBase::Count() {
    return count;
}

void PromiseBase::Observe() {
    observed = true;
    if (error) std::rethrow_exception(error);
}

std::coroutine_handle<> PromiseBase::Finished(std::coroutine_handle<> coroutine) {
    done = true;
    // Moved out first, since Drop may free this very promise: with no Task left, holders falls
    // from 1 to 0.
    const auto resumed = std::move(waiters);
    if (object) object->LetGo();
    shared.reset();
    Drop(coroutine);
    if (resumed.empty()) return std::noop_coroutine();
    for (size_t i = 0; i + 1 < resumed.size(); ++i) resumed[i].resume();
    return resumed.back();
}

}  // namespace engine
