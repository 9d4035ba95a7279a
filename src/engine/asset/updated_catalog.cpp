/*
 * Serves assets from downloaded files laid over the installed ones, and brings newer editions from
 * a server. An edition is a name with the list of files that differ from the installed ones; on
 * disk the downloads lie under their hashes. Reads ask current first, while next is the edition
 * still being fetched. FindUpdates asks the server, ApplyUpdates makes or resumes next, Download
 * fetches its files, and TakeOver swaps it in once nothing is missing. List files on disk mirror
 * the two, so a later run can go on where an earlier one stopped.
 */
#include "engine/asset/updated_catalog.h"

#include <algorithm>
#include <future>
#include <set>

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/sha256.h"
#include "engine/base/split_reader.h"
#include "engine/device/saved_file.h"
#include "engine/net/http.h"
#include "engine/task/combine.h"

namespace engine {

namespace fs = std::filesystem;
using namespace std::chrono_literals;

namespace {

// The lists of this device: a line with the edition's name, then its files as in an index.
constexpr const char* currentList = "current";
constexpr const char* nextList = "next";
constexpr const char* fileFolder = "files";

constexpr double patience = 2;  // seconds that a silent server holds up the start

int64_t BytesOf(const std::deque<FileDownload>& files) {
    int64_t bytes = 0;
    for (const auto& file : files) bytes += file.MissingBytes();
    return bytes;
}

/// Leaves out what is installed already.
std::shared_ptr<const CatalogIndex> Compare(const CatalogIndex& index, const fs::path& installed) {
    DiskCatalog catalog(installed);
    std::string changed;
    for (const auto& file : index.Files()) {
        const auto known = catalog.ReadNow(std::string(file.address));
        // The size is compared before the hash, so a file of another length is known as changed
        // without hashing it.
        if (!known || std::ssize(*known) != file.size || Sha256::Of(*known) != file.hash)
            changed += CatalogIndex::LineOf(file);
    }
    return CatalogIndex::Read(std::move(changed));
}

/// Goes on after a cut connection, until several tries in a row bring next to nothing. What an earlier run has left may
/// be what is damaged; then all of the file comes anew, once.
Task<DownloadResult> DownloadInsistently(FileDownload file, std::shared_ptr<std::atomic<int64_t>> arrived) {
    constexpr int mostTries = 2;
    constexpr int64_t worthATry = 4 << 10;
    bool isAnew = false;
    for (int tries = 1;; ++tries) {
        const int64_t before = file.MissingBytes();
        const auto result = co_await DownloadFile(file, arrived);
        if (result == DownloadResult::Damaged && before < file.size && !std::exchange(isAnew, true)) continue;
        // A try that brought at least 4096 bytes starts the count again: 0 here, 1 after the
        // loop's step. Two tries in a row with 100 bytes each reach mostTries and end it.
        if (before - file.MissingBytes() >= worthATry) tries = 0;
        if (result != DownloadResult::NoConnection || tries == mostTries) co_return result;
        co_await UnscaledDelay(1);
    }
}

}  // namespace

UpdatedCatalog::UpdatedCatalog(Places at)
    : places(std::move(at)),
      installed(places.installed),
      downloaded(places.downloads / fileFolder),
      current(ReadEdition(currentList)) {
    // current is never null from here on, so the other methods use it unchecked. An empty name
    // marks that no edition has been taken over.
    if (!current) current = std::make_shared<Edition>(Edition{{}, CatalogIndex::Read({})});
}

// ---- reading

bool UpdatedCatalog::Has(const std::string& address) const {
    const auto place = PlaceOf(address);
    return current->files->Find(place) || installed.Has(place);
}

std::optional<std::string> UpdatedCatalog::ReadNow(const std::string& address) {
    const auto place = PlaceOf(address);
    if (const auto* file = current->files->Find(place)) {
        auto bytes = downloaded.ReadNow(std::string(file->hash));
        // The content is hashed at every read, so damage on the disk is noticed here. Without the
        // current list the next start has no edition, FindUpdates names the newest one again, and
        // CleanCache leaves the whole files in place for it. Until then the installed file
        // answers, if there is one.
        if (bytes && Sha256::Of(*bytes) == file->hash) return bytes;
        Log::Error("{} is damaged; the next start brings it anew", address);
        std::error_code error;
        fs::remove(places.downloads / fileFolder / file->hash, error);  // by its size it would pass for whole
        fs::remove(places.downloads / currentList, error);
    }
    return installed.ReadNow(place);
}

Task<std::optional<std::string>> UpdatedCatalog::Read(std::string address) {
    co_return ReadNow(address);
}

// ---- what is on this device

UpdatedCatalog::EditionPtr UpdatedCatalog::ReadEdition(const char* list) const {
    auto text = SavedFile::Read(places.downloads / list);
    const auto end = text ? text->find('\n') : std::string::npos;
    // A name is a hash, a space and places.program. A list that is missing, has no line end or was
    // saved for another program gives null, as if there were none.
    if (end == std::string::npos || !text->substr(0, end).ends_with(" " + places.program)) return nullptr;
    auto files = CatalogIndex::Read(text->substr(end + 1));
    return files ? std::make_shared<Edition>(Edition{text->substr(0, end), std::move(files)}) : nullptr;
}

bool UpdatedCatalog::Save(const char* list, const Edition& edition) const {
    std::string text = edition.name + "\n";
    for (const auto& file : edition.files->Files()) text += CatalogIndex::LineOf(file);
    return SavedFile::Write(places.downloads / list, text);
}

FileDownload UpdatedCatalog::DownloadOf(std::string_view hash, int64_t size) const {
    const std::string name(hash);
    return {.url = PlaceOf(places.server + "/files/" + name),
            .file = places.downloads / fileFolder / name,
            .size = size,
            .sha256 = name};
}

// Without a bundle it looks at all files of the edition. Each content is listed once, else its
// bytes would count twice in the sums and the free space check.
std::deque<FileDownload> UpdatedCatalog::Missing(const Edition& edition, std::string_view bundle) const {
    std::deque<FileDownload> missing;
    std::set<std::pair<std::string_view, int64_t>> known;  // several files may have the same content
    for (const auto& file : edition.files->Files()) {
        if ((!bundle.empty() && file.bundle != bundle) || !known.emplace(file.hash, file.size).second) continue;
        if (auto download = DownloadOf(file.hash, file.size); !download.IsHere())
            missing.push_back(std::move(download));
    }
    return missing;
}

std::optional<int64_t> UpdatedCatalog::MissingBytes(const std::string& bundle) {
    return next ? BytesOf(Missing(*next, bundle)) : 0;
}

void UpdatedCatalog::RemoveUnnamed() {
    std::set<std::string, std::less<>> named;
    for (const auto& edition : {current, next})
        if (edition)
            for (const auto& file : edition->files->Files()) named.emplace(file.hash);
    // Running downloads are kept even if neither edition names them, as is the case for an index
    // that is just being fetched.
    for (const auto& [hash, task] : fetched) named.insert(hash);
    std::error_code error;
    // The stem is compared, so a hash with an extension after it counts as that file too. Names
    // that are no hash stay untouched, and a missing folder simply gives no entries.
    for (const auto& entry : fs::directory_iterator(places.downloads / fileFolder, error))
        if (const auto hash = entry.path().stem().string(); CatalogIndex::IsHash(hash) && !named.contains(hash))
            fs::remove(entry.path(), error);
}

Task<> UpdatedCatalog::CleanCache() {
    if (!current->name.empty()) RemoveUnnamed();  // else the next update may still find some of its files
    co_return;
}

Task<> UpdatedCatalog::ClearCache() {
    // The fields change before the files go, so a Download that is still running finds that its
    // edition is neither next nor current and returns false.
    current = std::make_shared<Edition>(Edition{{}, CatalogIndex::Read({})});
    next = nullptr;
    std::error_code error;
    fs::remove_all(places.downloads, error);
    Assets::ReadAnew();
    co_return;
}

// ---- what the server has

Task<std::vector<std::string>> UpdatedCatalog::FindUpdates() {
    const auto answer = co_await SendHttp(
        {.url = PlaceOf(places.server + "/newest"), .headers = {{"Cache-Control", "no-cache"}}, .timeout = patience});
    // No connection counts as no news, so the start goes on with what is here. Any other bad
    // answer sets trouble and throws.
    if (answer.outcome == HttpAnswer::Outcome::NoConnection) {
        Log::Warning("no news of the catalog: {}", answer.error);
        co_return {};
    }
    const SplitReader newest(answer.body.substr(0, answer.body.find('\n')), ' ');
    if (answer.outcome != HttpAnswer::Outcome::Success || !CatalogIndex::IsHash(newest.Text(0)) || newest.Size() != 2) {
        const bool isRefused = answer.outcome == HttpAnswer::Outcome::ErrorStatus;
        trouble = isRefused ? DownloadResult::Refused : DownloadResult::Damaged;
        throw std::runtime_error(places.server + "/newest: " + (answer.error.empty() ? "no index" : answer.error));
    }
    // An edition's name begins with the hash of its index, so this asks whether the newest one is
    // already in use. If it is, whatever next held is out of date and is dropped.
    if (!current->name.starts_with(newest.Text(0))) co_return {newest.Text(0) + " " + newest.Text(1)};
    next = nullptr;
    std::error_code error;
    const bool isLeft = fs::remove(places.downloads / nextList, error);  // by an update that was withdrawn
    if (isLeft) RemoveUnnamed();
    co_return {};
}

Task<bool> UpdatedCatalog::ApplyUpdates(std::vector<std::string> catalogs) {
    for (const auto& newest : catalogs) {
        // Only the hash goes into the name, not the size: "ab12 5000" with the program "p" becomes
        // "ab12 p".
        const std::string name = newest.substr(0, newest.find(' ')) + " " + places.program;
        const auto isNext = [&](const EditionPtr& edition) { return edition && edition->name == name; };
        if (isNext(next)) continue;
        // An earlier run may have saved this edition's list already; then neither the index nor
        // the comparison is needed again.
        if (auto begun = ReadEdition(nextList); isNext(begun)) {
            next = std::move(begun);
            continue;
        }
        const auto index = co_await FetchIndex(newest);
        if (!index) co_return false;
        // Comparing reads and hashes installed files, so it runs on another thread while this task
        // waits frame by frame. The thread gets its own copies of the index pointer and the
        // folder.
        const auto comparison = std::make_shared<std::future<std::shared_ptr<const CatalogIndex>>>(
            std::async(std::launch::async, [index, folder = places.installed] { return Compare(*index, folder); }));
        co_await Until([comparison] { return comparison->wait_for(0s) == std::future_status::ready; });
        if (isNext(next)) continue;  // somebody else has asked, too
        next = std::make_shared<Edition>(Edition{name, comparison->get()});
        if (!Save(nextList, *next)) Log::Warning("the next start asks for the index again");
        RemoveUnnamed();  // what an update that never got whole has left takes up the room for this one
    }
    co_return TakeOver();
}

// The index is fetched like any other file, named by its hash. trouble is set to Damaged
// beforehand to cover the early return for an index above 8388608 bytes.
Task<std::shared_ptr<const CatalogIndex>> UpdatedCatalog::FetchIndex(std::string newest) {
    constexpr int64_t largest = 8 << 20;
    const SplitReader parts(newest, ' ');
    auto file = DownloadOf(parts.Text(0), parts.Number<int64_t>(1));
    file.patience = patience;
    trouble = DownloadResult::Damaged;
    if (file.size > largest) co_return nullptr;
    trouble = co_await Fetch(file, std::make_shared<std::atomic<int64_t>>(0));
    if (trouble != DownloadResult::Done) co_return nullptr;
    auto text = SavedFile::Read(file.file);
    auto index = text ? CatalogIndex::Read(std::move(*text)) : nullptr;
    if (!index) trouble = DownloadResult::Damaged;
    co_return index;
}

Task<bool> UpdatedCatalog::Download(std::string bundle, std::function<void(DownloadProgress)> progress) {
    constexpr int atOnce = 16;
    constexpr uintmax_t leftFree = 64 << 20;  // for all else that the player's device has to write
    // Kept for the whole download, since next may be swapped or cleared during the waits below.
    const auto edition = next;
    if (!edition) co_return true;
    const auto round = std::make_shared<Round>(Round{Missing(*edition, bundle)});
    const int64_t total = BytesOf(round->waiting);
    std::error_code error;
    // The room is measured against everything the edition still lacks, not just this bundle: 10
    // MiB wanted out of 100 MiB missing needs 164 MiB free. If the space can't be found out,
    // available is the largest number and the download begins.
    if (total > 0 && fs::space(places.downloads, error).available < uintmax_t(BytesOf(Missing(*edition))) + leftFree) {
        trouble = DownloadResult::DeviceFull;
        co_return false;
    }
    std::vector<Task<>> carriers;
    for (int i = 0; i < atOnce; ++i) carriers.push_back(Carry(round));
    const auto all = All(std::move(carriers));
    while (!all.IsDone()) {
        const int64_t bytes = std::min(round->arrived->load(), total);
        if (progress) progress({total > 0 ? float(double(bytes) / double(total)) : 1, bytes, total});
        co_await NextFrame();
    }
    if (progress) progress({1, total, total});
    trouble = round->result;
    // Only the edition that is still next may be taken over. If another call has done so
    // meanwhile, it equals current and this one succeeds as well.
    if (edition == next) co_return trouble == DownloadResult::Done ? TakeOver() : false;
    trouble = DownloadResult::Done;  // somebody else has finished it, or the player has thrown it away
    co_return edition == current;
}

Task<> UpdatedCatalog::Carry(std::shared_ptr<Round> round) {
    while (!round->waiting.empty() && round->result == DownloadResult::Done) {
        // The file leaves the queue before the co_await, so no other carrier can take it. After a
        // failure the carriers finish the file they are at and take no more.
        const auto file = std::move(round->waiting.front());
        round->waiting.pop_front();
        const auto result = co_await Fetch(file, round->arrived);
        if (result != DownloadResult::Done) round->result = result;
    }
}

Task<DownloadResult> UpdatedCatalog::Fetch(FileDownload file, std::shared_ptr<std::atomic<int64_t>> arrived) {
    if (file.IsHere()) co_return DownloadResult::Done;
    // Whoever asks for a file that is already under way waits for the same task. Its bytes count
    // only in the round that began it.
    if (const auto running = fetched.find(file.sha256); running != fetched.end()) co_return co_await running->second;
    const auto fetch = DownloadInsistently(file, std::move(arrived));
    fetched[file.sha256] = fetch;
    const auto result = co_await fetch;
    fetched.erase(file.sha256);
    co_return result;
}

bool UpdatedCatalog::TakeOver() {
    // True also while files are missing: a single bundle may be complete although the edition as a
    // whole has to wait.
    if (!next || !Missing(*next).empty()) return true;
    // The list is saved before the swap, so a failed write leaves the old edition in use and next
    // still waiting. RemoveUnnamed comes after the swap, since until then the old edition's files
    // are still named, and ReadAnew comes when current already answers with the new files.
    if (!Save(currentList, *next)) {
        trouble = DownloadResult::DeviceFull;
        return false;
    }
    current = std::exchange(next, nullptr);
    Log::Info("the catalog is up to date: {}", current->name);
    RemoveUnnamed();
    std::error_code error;
    fs::remove(places.downloads / nextList, error);  // last: as long as it is there, something may be left to remove
    Assets::ReadAnew();
    return true;
}

}  // namespace engine
