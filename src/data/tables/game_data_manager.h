#pragma once

#include <memory>

#include "core/service.h"
#include "data/tables/data_manager.h"

namespace client {

/// Loads all tables of the game, once per run and after an update, and keeps them. table.h finds their rows.
class GameDataManager : public ServiceBase, public IDataManagerListener {
 public:
    using Progress = std::function<void(int done, int total)>;

    GameDataManager();
    ~GameDataManager() override;

    /// Makes the tables; nothing is loaded yet.
    void Initialize() override;
    /// Loads the tables one after another. A table that cannot be had stays empty; the game goes on. Whoever asks while
    /// they load waits for the same ones.
    Task<> ReadData(Progress progress);
    void InitProgress();
    bool DoneInitialize() const { return doneInitialize; }

    void RegisterReadTask(std::function<Task<>()> task) override { readTask.push_back(std::move(task)); }
    Task<> LoadAddressableData(std::string addressableName, TextCallback callBack) override;

 private:
    template <class Manager, class... Values>
    void Make(Values... values);

    Task<> ReadTables(Progress progress);

    std::vector<std::shared_ptr<void>> managers;
    std::vector<std::shared_ptr<void>> former;  // of before an update: somebody may still hold one of their rows
    int edition = 0;                            // of the assets that they were read from
    std::vector<std::function<Task<>()>> readTask;
    Task<> reading;
    bool doneInitialize = false;
    int readAddressableError = 0;  // failures in a row, over all tables
};

/// The one GameDataManager.
GameDataManager& Tables();

}  // namespace client
