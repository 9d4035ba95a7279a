#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/base/describe.h"

namespace client {

/// Which books went along when a creature was trained.
struct FableTrainingRecord {
    std::string fableId;  ///< the ids of their rows, each at its level, joined by "_"
    std::string beastId;  ///< the kind of pet
    int64_t timestamp = 0;
    bool isPinned = false;

    std::vector<std::string> Books() const;
    RECORD(FableTrainingRecord, fableId, beastId, timestamp, isPinned)
};

struct FableTrainingUserData {
    std::string uid;
    std::vector<FableTrainingRecord> records;  ///< oldest first
    RECORD(FableTrainingUserData, uid, records)
};

struct FableTrainingData {
    std::vector<FableTrainingUserData> users;
    RECORD(FableTrainingData, users)
};

/// Remembers on this device what each player chose last for each kind of pet. Each change is saved at once.
class FableTrainingDataManager {
 public:
    static constexpr size_t maxRecordCount = 10;  ///< for each player

    static FableTrainingDataManager& Get();
    /// Reads what earlier runs have saved.
    FableTrainingDataManager();

    const std::vector<FableTrainingRecord>& GetRecords(const std::string& uid) { return GetUserData(uid).records; }
    /// Takes the place of the pet kind's record, else of the oldest one that is not pinned. False when all are.
    bool AddRecord(const std::string& uid, const std::string& fableId, const std::string& beastId, int64_t timestamp);
    void SetPinned(const std::string& uid, const std::string& beastId, bool isPinned);
    void ClearRecords(const std::string& uid);
    bool HasUser(const std::string& uid) const;

 private:
    void Load();
    void Save() const;
    FableTrainingUserData& GetUserData(const std::string& uid);

    std::filesystem::path filePath;
    FableTrainingData data;
};

}  // namespace client
