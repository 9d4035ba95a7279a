/*
 * Carries HTTP requests on one thread through curl's multi interface, while the callers wait in
 * coroutines. SendHttp shares an Exchange with the Courier, whose thread prepares the curl handle,
 * passes arriving bytes to the request's own receive or into the answer, and marks the Exchange as
 * finished. From then on the answer belongs to the caller. A caller that stops waiting sets a flag
 * that breaks the transfer off, and shared ownership keeps the Exchange alive until curl has let
 * go of it.
 */
#include "engine/net/http.h"

#include <curl/curl.h>

#include <atomic>
#include <list>
#include <mutex>
#include <thread>

#include "engine/task/waits.h"

namespace engine {
namespace {

/// One request on its way. The main thread reads the answer once it is finished.
class Exchange {
 public:
    explicit Exchange(HttpRequest asked) : request(std::move(asked)) {}
    ~Exchange() {
        // The handle goes first, as it still refers to the headers. Both are null if the request
        // was never prepared, which curl accepts.
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }
    // curl holds pointers to this object, to its body and to its error buffer, so it has to stay
    // where it is.
    Exchange(const Exchange&) = delete;

    CURL* Prepare();
    void Finish(CURLcode result);

    // curl does not copy the body but reads it from here while it sends.
    const HttpRequest request;
    HttpAnswer answer;
    // isFinished is set by the courier's thread for the caller, isUnwanted by the caller for that
    // thread.
    std::atomic<bool> isFinished = false, isUnwanted = false;

 private:
    bool Receive(std::string_view bytes);
    int Status() const;

    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
};

CURL* Exchange::Prepare() {
    handle = curl_easy_init();
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    // What is sent along, such as a password, is for nobody else.
    set(CURLOPT_FOLLOWLOCATION, request.body.empty() ? 1L : 0L);
    // What began encrypted is not led on to plain http.
    if (request.url.starts_with("https:")) set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
    set(CURLOPT_MAXREDIRS, 32L);
    set(CURLOPT_ACCEPT_ENCODING, "");  // whatever can be unpacked
    set(CURLOPT_TIMEOUT_MS, std::lround(request.timeout * 1000));
    // Below half a second this rounds to 0, which turns the check for slow transfers off. For
    // connecting, 0 would mean curl's own long default, hence the 30 seconds there.
    const long patience = std::lround(request.patience);
    set(CURLOPT_CONNECTTIMEOUT, patience > 0 ? patience : 30L);
    set(CURLOPT_LOW_SPEED_LIMIT, 100L);  // bytes a second
    set(CURLOPT_LOW_SPEED_TIME, patience);
    set(CURLOPT_TCP_KEEPALIVE, 1L);  // notices a dead server also without a time-out
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);
    set(CURLOPT_ERRORBUFFER, error);

    if (request.method == "HEAD") {
        set(CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET" || !request.body.empty()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
        set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    // Without these lines the body would be announced as a form, and a large one held back for a second.
    headers = curl_slist_append(curl_slist_append(nullptr, "Content-Type:"), "Expect:");
    // curl takes "Name:" as an order to leave the header out, and "Name;" as a header with an
    // empty value. It copies each line, so the temporary string may go.
    for (const auto& [name, value] : request.headers)
        headers = curl_slist_append(headers, (name + (value.empty() ? ";" : ": " + value)).c_str());
    set(CURLOPT_HTTPHEADER, headers);

    set(CURLOPT_WRITEDATA, this);
    set(
        CURLOPT_WRITEFUNCTION, +[](const char* bytes, size_t, size_t count, Exchange* self) {
            // Any count other than the one given makes curl end the transfer with
            // CURLE_WRITE_ERROR.
            return self->Receive({bytes, count}) ? count : 0;
        });
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(
        CURLOPT_XFERINFOFUNCTION,
        +[](const Exchange* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return self->isUnwanted ? 1 : 0; });
    set(CURLOPT_PRIVATE, this);
    return handle;
}

int Exchange::Status() const {
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

// Runs on the courier's thread, and so does request.receive. Bodies with a status of 300 or more
// go into the answer even when there is a receive, so that an error page does not end up among the
// wanted bytes.
bool Exchange::Receive(std::string_view bytes) {
    if (isUnwanted) return false;
    if (const int status = Status(); request.receive && status < 300) return request.receive(status, bytes);
    constexpr size_t most = 16 << 20;  // also of what was packed
    // Checked before the bytes are added, so the body stays within 16 MiB. What goes to
    // request.receive has no such limit.
    if (answer.body.size() + bytes.size() > most) return false;
    answer.body += bytes;
    return true;
}

void Exchange::Finish(CURLcode result) {
    using enum HttpAnswer::Outcome;
    const int status = answer.status = Status();
    // curl reports a 404 as CURLE_OK, so the status decides there. CURLE_WRITE_ERROR means that
    // Receive turned bytes down, for instance because the body grew too large.
    switch (result) {
        case CURLE_OK:
            answer.outcome = status >= 300 ? ErrorStatus : Success;  // 3xx: it would lead elsewhere
            if (status >= 300) answer.error = fmt::format("HTTP status {}", status);
            break;
        case CURLE_UNSUPPORTED_PROTOCOL:
        case CURLE_WEIRD_SERVER_REPLY:
        case CURLE_BAD_CONTENT_ENCODING:
        case CURLE_TOO_MANY_REDIRECTS:
        case CURLE_WRITE_ERROR:
            answer.outcome = Unusable;
            break;
        default:
            answer.outcome = NoConnection;
    }
    if (result != CURLE_OK) answer.error = *error ? error : curl_easy_strerror(result);
    // Has to come last: as soon as it is set, the caller may move the answer away.
    isFinished = true;
}

/// The thread that carries all requests side by side.
class Courier {
 public:
    static void Take(std::shared_ptr<Exchange> exchange) {
        // Made with the first request, and stopped and joined when the program's static objects
        // are destroyed.
        static Courier only;
        std::lock_guard lock(only.mutex);
        only.taken.push_back(std::move(exchange));
        // Ends the poll in Run, which could otherwise sleep for up to a second. A wake-up that
        // comes just before the poll is not lost, as it makes the next one return at once.
        curl_multi_wakeup(only.multi);
    }

 private:
    Courier() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        // Started last, since Run uses multi from its first round.
        thread = std::thread([this] { Run(); });
    }
    ~Courier() {
        isStopping = true;
        curl_multi_wakeup(multi);
        // underWay has no lock, so it may be touched here only after the thread has ended. Each
        // handle then leaves multi before its Exchange cleans it up, and multi itself goes last.
        thread.join();
        for (const auto& [handle, exchange] : underWay) curl_multi_remove_handle(multi, handle);
        underWay.clear();
        curl_multi_cleanup(multi);
    }

    void Run() {
        while (!isStopping) {
            Begin();
            int running = 0, left = 0;
            curl_multi_perform(multi, &running);
            while (const auto* message = curl_multi_info_read(multi, &left))
                if (message->msg == CURLMSG_DONE) End(message->easy_handle, message->data.result);
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
    }

    void Begin() {
        std::lock_guard lock(mutex);
        // Empties taken in one go. The lock stays held while the handles are prepared, so a Take
        // at that moment waits.
        for (auto& exchange : std::exchange(taken, {})) {
            auto* handle = exchange->Prepare();
            curl_multi_add_handle(multi, handle);
            underWay.emplace(handle, std::move(exchange));
        }
    }

    void End(CURL* handle, CURLcode result) {
        // Takes the handle and result by value, since curl's message is no longer valid once the
        // handle is removed. If the caller has given up, this is the last owner, and the Exchange
        // ends with this call, after its handle has left multi.
        const auto exchange = underWay.extract(handle).mapped();
        curl_multi_remove_handle(multi, handle);
        exchange->Finish(result);
    }

    CURLM* multi = nullptr;
    std::atomic<bool> isStopping = false;
    // Used by the courier's thread alone until that is joined.
    std::map<CURL*, std::shared_ptr<Exchange>> underWay;
    std::mutex mutex;  // guards `taken`
    std::vector<std::shared_ptr<Exchange>> taken;
    std::thread thread;
};

bool HasLineBreak(const std::string& text) {
    return text.find_first_of("\r\n") != std::string::npos;
}

}  // namespace

Task<HttpAnswer> SendHttp(HttpRequest request, CancelToken token) {
    using enum HttpAnswer::Outcome;
    // A line break in a header, mostly a value that some server gave, would begin headers of its own.
    for (const auto& [name, value] : request.headers)
        if (HasLineBreak(name) || HasLineBreak(value))
            co_return HttpAnswer{.outcome = NoConnection, .error = "header " + name + " has a line break"};

    const auto exchange = std::make_shared<Exchange>(std::move(request));
    Courier::Take(exchange);
    try {
        co_await Until([exchange] { return exchange->isFinished.load(); }, token);
    } catch (...) {
        // Reached when the wait is cancelled or fails. The courier still holds the Exchange, and
        // curl's progress call sees the flag even when no bytes arrive.
        exchange->isUnwanted = true;
        throw;
    }
    co_return std::move(exchange->answer);
}

}  // namespace engine
