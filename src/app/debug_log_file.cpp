/*
 * Copies the log to a file without making the logging threads wait for the disk. The listener
 * formats each entry, Append adds it to a string under the mutex and wakes the thread, and Run
 * takes all that is waiting and writes it. Destruction sets the end flag, and joins the thread
 * once the rest is written.
 */
#include "app/debug_log_file.h"

#include <condition_variable>
#include <fstream>
#include <mutex>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(DebugLogFile)

class DebugLogFile::Writer {
 public:
    explicit Writer(const std::filesystem::path& path) : file(path), thread([this] { Run(); }) {}
    ~Writer() {
        {
            const std::lock_guard lock(mutex);
            isOver = true;
        }
        changed.notify_one();
        thread.join();
    }

    /// From any thread.
    void Append(const std::string& text) {
        {
            const std::lock_guard lock(mutex);
            waiting += text;
        }
        changed.notify_one();
    }

 private:
    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return isOver || !waiting.empty(); });
            // Awake with nothing waiting means that the end was asked for. Text that is still
            // there at the end is written first.
            if (waiting.empty()) return;
            const auto text = std::exchange(waiting, {});
            // The lock is free during the write, so Append can go on adding while the disk is
            // slow.
            lock.unlock();
            file << text << std::flush;
            lock.lock();
        }
    }

    std::ofstream file;
    std::mutex mutex;
    std::condition_variable changed;
    std::string waiting;
    bool isOver = false;
    std::thread thread;  // uses all that stands above
};

// Defaulted here, where Writer is complete, because unique_ptr needs its destructor.
DebugLogFile::DebugLogFile() = default;
DebugLogFile::~DebugLogFile() = default;

DebugLogFile& DebugLogFile::Get() {
    if (!Instance()) SceneObject::Make("DebugLogFile").Add<DebugLogFile>();
    return *Instance();
}

void DebugLogFile::OnAwake() {
    // A second instance must not open the file, as opening it empties it.
    if (Instance() != this) return;
    writer = std::make_unique<Writer>(Device::SavedFiles() / logFile);
    writer->Append("===== Log Start =====\n\n");
    listener = Log::AddListener([this](LogLevel level, const std::string& text) {
        // Indexed by the level's number, so the order has to match LogLevel.
        constexpr const char* names[] = {"Log", "Warning", "Error"};
        const int64_t now = Clock::UnixMilliseconds() / 1000;
        writer->Append(fmt::format("[{}]\n [{}]\n {}\n\n\n",
                                   DateTime::AtUnix(now, Clock::ZoneOffset(now)).Format("yyyy-MM-dd HH:mm:ss"),
                                   names[int(level)], text));
    });
}

void DebugLogFile::Destroyed() {
    // The listener goes first: it uses writer without a check, and a line logged after the reset
    // would reach a null pointer.
    if (listener) Log::RemoveListener(listener);
    writer.reset();
}

void DebugLogFile::Log(const std::string& text) {
    if (writer) writer->Append(text);
    engine::Log::Line(LogLevel::Info, "[DebugLog] " + text);
}

}  // namespace client
