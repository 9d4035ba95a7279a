/*
 * Keeps the training records of all players in memory and mirrors them in one JSON file. The
 * constructor loads that file, and a change to the records writes it again as a whole. Lookups go
 * through GetUserData, which adds an empty entry for an unknown uid, so merely asking for
 * someone's records makes HasUser true for him.
 */
#include "game/training/books/fable_training_data.h"

#include <algorithm>
#include <boost/json.hpp>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/base/split_reader.h"
#include "engine/device/device.h"
#include "engine/device/saved_file.h"

namespace client {

using namespace engine;

namespace {

ProcessState<FableTrainingDataManager> manager;

template <class Users>
auto FindUser(Users& users, const std::string& uid) {
    return std::ranges::find(users, uid, &FableTrainingUserData::uid);
}

auto FindRecord(std::vector<FableTrainingRecord>& records, const std::string& beastId) {
    return std::ranges::find(records, beastId, &FableTrainingRecord::beastId);
}

}  // namespace

std::vector<std::string> FableTrainingRecord::Books() const {
    return Split(fableId, '_');
}

FableTrainingDataManager& FableTrainingDataManager::Get() {
    return *manager;
}

FableTrainingDataManager::FableTrainingDataManager() : filePath(Device::SavedFiles() / "FableTrainingData.json") {
    Load();
}

void FableTrainingDataManager::Load() {
    const auto text = SavedFile::Read(filePath);
    if (!text || text->empty()) return;
    boost::json::error_code error;
    const auto json = boost::json::parse(*text, error);
    // A JSON null counts as a valid file without data. An absent or empty file has already
    // returned above, with no error logged.
    if (!error && (json.is_null() || ReadValue(json, data))) return;
    // Reading may have failed halfway, so whatever it has filled in is dropped.
    data = {};
    Log::Error("FableTrainingData Load Failed: {}", SavedFile::SetAside(filePath).string());
}

void FableTrainingDataManager::Save() const {
    if (!SavedFile::Write(filePath, boost::json::serialize(ToJson(data))))
        Log::Error("FableTrainingData Save Failed: {}", filePath.string());
}

FableTrainingUserData& FableTrainingDataManager::GetUserData(const std::string& uid) {
    const auto user = FindUser(data.users, uid);
    // Adding a user may move the whole vector, so a reference from an earlier call must not be
    // kept across this one.
    return user != data.users.end() ? *user : data.users.emplace_back(FableTrainingUserData{uid, {}});
}

bool FableTrainingDataManager::AddRecord(const std::string& uid, const std::string& fableId, const std::string& beastId,
                                         int64_t timestamp) {
    auto& records = GetUserData(uid).records;
    FableTrainingRecord added{fableId, beastId, timestamp, false};
    // A known kind of pet is replaced even when the list is full and all pinned. Its pin carries
    // over, and the new record goes to the end, which keeps the list oldest first.
    if (const auto known = FindRecord(records, beastId); known != records.end()) {
        added.isPinned = known->isPinned;
        records.erase(known);
    } else if (records.size() >= maxRecordCount) {
        // The search runs from the oldest: if the first two of ten are pinned, the third makes
        // room.
        const auto oldest = std::ranges::find(records, false, &FableTrainingRecord::isPinned);
        if (oldest == records.end()) {
            Log::Warning("FableTrainingData 已滿 10 筆，且全部已釘選，無法新增紀錄。");
            return false;
        }
        records.erase(oldest);
    }
    records.push_back(std::move(added));
    Save();
    return true;
}

void FableTrainingDataManager::SetPinned(const std::string& uid, const std::string& beastId, bool isPinned) {
    auto& records = GetUserData(uid).records;
    const auto record = FindRecord(records, beastId);
    if (record == records.end()) return;
    record->isPinned = isPinned;
    Save();
}

void FableTrainingDataManager::ClearRecords(const std::string& uid) {
    const auto user = FindUser(data.users, uid);
    if (user == data.users.end()) return;
    user->records.clear();
    Save();
}

bool FableTrainingDataManager::HasUser(const std::string& uid) const {
    return FindUser(data.users, uid) != data.users.end();
}

}  // namespace client
