#include "engine/net/file_download.h"

#include <fstream>

#include "engine/base/log.h"
#include "engine/base/sha256.h"
#include "engine/net/http.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path PartOf(const FileDownload& download) {
    return download.file.string() + ".part";
}

int64_t SizeOf(const fs::path& file) {
    std::error_code error;
    const auto size = fs::file_size(file, error);
    return error ? 0 : int64_t(size);
}

/// What comes of a file, on the network's thread, and then its end, on the main thread. Each byte is written to its own
/// place, so that it does no harm when another try, or another program, brings the same file at the same time.
class ArrivingFile {
 public:
    ArrivingFile(FileDownload of, std::shared_ptr<std::atomic<int64_t>> count)
        : wanted(std::move(of)), part(PartOf(wanted)), arrived(std::move(count)) {
        std::error_code error;  // shows below, as a file that takes nothing
        fs::create_directories(part.parent_path(), error);
        std::ofstream(part, std::ios::app).close();
        if (SizeOf(part) > wanted.size) fs::resize_file(part, uintmax_t(std::max<int64_t>(wanted.size, 0)), error);
        // Of one that was whole already the last byte comes again: there is no asking for nothing.
        kept = std::max<int64_t>(std::min(SizeOf(part), wanted.size - 1), 0);
        output.open(part, std::ios::binary | std::ios::in | std::ios::out);
    }

    int64_t Kept() const { return kept; }

    bool Receive(int status, std::string_view bytes) {
        if (!std::exchange(hasBegun, true)) Begin(status);
        if (size + std::ssize(bytes) > wanted.size) return false;
        output.write(bytes.data(), std::ssize(bytes));
        digest.Add(bytes);
        size += std::ssize(bytes);
        *arrived += std::ssize(bytes);
        return output.good();
    }

    DownloadResult Finish(const HttpAnswer& answer) {
        using enum DownloadResult;
        constexpr int nothingLeft = 416;
        const bool isWritten = output.good();
        output.close();  // a full disk may show only here
        if (!isWritten || !output) return DeviceFull;
        std::error_code error;
        switch (answer.outcome) {
            case HttpAnswer::Outcome::NoConnection:
                return NoConnection;
            case HttpAnswer::Outcome::ErrorStatus:
                if (answer.status == nothingLeft) fs::remove(part, error);
                return Refused;
            case HttpAnswer::Outcome::Success:
                if (size == wanted.size && digest.Hex() == wanted.sha256) return Keep();
                break;
            case HttpAnswer::Outcome::Unusable:
                break;
        }
        fs::remove(part, error);
        return Damaged;
    }

 private:
    /// A server may also send all of it when it was asked for the rest.
    void Begin(int status) {
        constexpr int partialContent = 206;
        if (status != partialContent) return;
        std::string bytes(1 << 16, 0);
        while (size < kept && output.read(bytes.data(), std::min<int64_t>(std::ssize(bytes), kept - size))) {
            digest.Add({bytes.data(), size_t(output.gcount())});
            size += output.gcount();
        }
        output.seekp(size);
    }

    /// Somebody else may have been quicker, or have thrown it away and begun anew.
    DownloadResult Keep() const {
        std::error_code error;
        if (SizeOf(part) == wanted.size) fs::rename(part, wanted.file, error);
        if (wanted.IsHere()) return DownloadResult::Done;
        return error ? DownloadResult::DeviceFull : DownloadResult::NoConnection;
    }

    const FileDownload wanted;
    const fs::path part;
    const std::shared_ptr<std::atomic<int64_t>> arrived;
    int64_t kept = 0, size = 0;
    std::fstream output;
    Sha256 digest;
    bool hasBegun = false;
};

}  // namespace

bool FileDownload::IsHere() const {
    std::error_code error;
    return fs::file_size(file, error) == uintmax_t(size) && !error;
}

int64_t FileDownload::MissingBytes() const {
    return std::max<int64_t>(size - SizeOf(PartOf(*this)), 0);
}

Task<DownloadResult> DownloadFile(FileDownload wanted, std::shared_ptr<std::atomic<int64_t>> arrived) {
    const auto file = std::make_shared<ArrivingFile>(wanted, std::move(arrived));
    HttpRequest request{.url = wanted.url,
                        .headers = {{"Accept-Encoding", "identity"}},  // a part of what is packed is of no use
                        .patience = wanted.patience,
                        .receive = [file](int status, std::string_view bytes) { return file->Receive(status, bytes); }};
    if (file->Kept() > 0) request.headers.emplace_back("Range", fmt::format("bytes={}-", file->Kept()));
    const auto answer = co_await SendHttp(std::move(request));
    const auto result = file->Finish(answer);
    if (result != DownloadResult::Done)
        Log::Warning("{} does not come: {} {}", wanted.url, NameOf(result), answer.error);
    co_return result;
}

}  // namespace engine
