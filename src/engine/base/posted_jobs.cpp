#include "engine/base/posted_jobs.h"

#include <mutex>
#include <vector>

#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"

namespace engine {
namespace {

struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> jobs;

    std::vector<std::function<void()>> Take() {
        std::lock_guard lock(mutex);
        return std::exchange(jobs, {});
    }
};

// Other threads may post before the main thread has made anything, and until the program is gone.
Queue& Posted() {
    static auto* queue = new Queue;
    return *queue;
}

/// With the rest of the main thread's state go the jobs that were meant for it.
struct Reader {
    ~Reader() { Posted().Take(); }
};
ProcessState<Reader> reader;

}  // namespace

void Post(std::function<void()> job) {
    std::lock_guard lock(Posted().mutex);
    Posted().jobs.push_back(std::move(job));
}

void RunPosted() {
    *reader;
    for (const auto& job : Posted().Take()) Guard([] { return "posted job"; }, job);
}

}  // namespace engine
