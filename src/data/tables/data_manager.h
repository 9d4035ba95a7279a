#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/base/arg.h"
#include "engine/base/log.h"
#include "engine/base/ordered_map.h"
#include "engine/base/record_list.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

/// Where tables register what loads them. GameDataManager is it.
class IDataManagerListener {
 public:
    using TextCallback = std::function<void(std::string_view json)>;

    virtual ~IDataManagerListener() = default;
    /// The task begins when its turn comes.
    virtual void RegisterReadTask(std::function<Task<>()> task) = 0;
    /// Loads a table's text and hands it over, with new tries if need be.
    virtual Task<> LoadAddressableData(std::string addressableName, TextCallback callBack) = 0;
    static std::string GetTotalAddressableName(std::string_view name) { return "GameData/" + std::string(name); }
};

/// The rows of one game table by key, in the order of their file. Rows stay where they are, so others may keep pointers
/// to them.
template <class TData, class TKey>
class DataManager {
 public:
    using Row = TData;
    using Key = TKey;

    /// Loads the file that bears the row's name, or another one.
    explicit DataManager(IDataManagerListener* listener, std::string_view fileName = Access::Name<TData>()) {
        if (!listener) return;
        listener->RegisterReadTask([this, listener, fileName] {
            return listener->LoadAddressableData(IDataManagerListener::GetTotalAddressableName(fileName),
                                                 [this](std::string_view json) { Fill(json); });
        });
    }
    virtual ~DataManager() = default;
    DataManager(const DataManager&) = delete;

    /// Runs once after all rows are in.
    virtual void Initialize() {}
    virtual TKey GetID(const TData& row) const = 0;
    /// Adds a row, or replaces the one of the same key, which keeps its place. True for a new key.
    bool Alter(TData&& row) {
        const TKey key = GetID(row);
        const bool isNew = !dataSet.Contains(key);
        dataSet.Set(key, std::move(row));
        return isNew;
    }
    bool Alter(const TData& row) { return Alter(TData(row)); }

    /// Null when there is none.
    const TData* GetData(const TKey& id) const { return dataSet.Find(id); }
    bool IsExistData(const TKey& id) const { return dataSet.Contains(id); }
    int GetCount() const { return static_cast<int>(dataSet.Size()); }
    std::vector<const TData*> GetValues() const {
        return Where([](const TData&) { return true; });
    }
    const OrderedMap<TKey, TData>& DataSet() const { return dataSet; }
    /// The rows for which the condition holds, in the order of the table.
    template <class Condition>
    std::vector<const TData*> Where(Condition condition) const {
        std::vector<const TData*> rows;
        for (const auto& [key, row] : dataSet)
            if (condition(row)) rows.push_back(&row);
        return rows;
    }

    /// Something that others keep beside a row; nothing when there is none.
    Arg GetExtraData(const TKey& id) const {
        const auto found = extraDataSet.find(id);
        return found == extraDataSet.end() ? Arg() : found->second;
    }
    void SetExtraData(const TKey& id, Arg data) { extraDataSet[id] = std::move(data); }
    void Remove(const TKey& id) {
        if (dataSet.Remove(id)) extraDataSet.erase(id);
    }
    void Clear() {
        dataSet.Clear();
        extraDataSet.clear();
    }

 protected:
    void Fill(std::string_view json) {
        int place = 0;
        const auto take = [&](TData&& row, std::string_view wrong) {
            if (wrong.empty() && IsNoKey(GetID(row))) wrong = "no key";
            if (wrong.empty())
                Alter(std::move(row));
            else
                Log::Error("{} - row {} left out: {}", Access::Name<TData>(), place, wrong);
            ++place;
        };
        try {
            ReadRecords<TData>(json, take);
        } catch (const std::exception& error) {  // the rows before are a table all the same
            Log::Error("{} - breaks off at row {}: {}", Access::Name<TData>(), place, error.what());
        }
        Initialize();
    }

    OrderedMap<TKey, TData> dataSet;

 private:
    static bool IsNoKey(const TKey& key) {
        if constexpr (std::is_same_v<TKey, std::string>)
            return key.empty();
        else
            return false;
    }

    std::unordered_map<TKey, Arg> extraDataSet;
};

template <class Row, class Field>
Row RowOf(Field Row::*);
template <class Row, class Field>
Field FieldOf(Field Row::*);

/// A table whose key is one field: `KeyedTable<&pet_base::pt_ID>`.
template <auto field>
class KeyedTable : public DataManager<decltype(RowOf(field)), decltype(FieldOf(field))> {
 public:
    using KeyedTable::DataManager::DataManager;
    decltype(FieldOf(field)) GetID(const decltype(RowOf(field))& row) const override { return row.*field; }
};

/// A table whose key is a number written as text, "7".
template <auto number>
class NumberedTable : public DataManager<decltype(RowOf(number)), std::string> {
 public:
    using NumberedTable::DataManager::DataManager;
    std::string GetID(const decltype(RowOf(number))& row) const override { return std::to_string(row.*number); }
};

/// A table whose key is a text and the number that follows it without a gap, "AB12" for AB1 and 2.
template <auto text, auto number>
class LeveledTable : public DataManager<decltype(RowOf(text)), std::string> {
 public:
    using LeveledTable::DataManager::DataManager;
    std::string GetID(const decltype(RowOf(text))& row) const override {
        return row.*text + std::to_string(row.*number);
    }
};

}  // namespace client
