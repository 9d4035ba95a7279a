#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "data/tables/table.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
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

/// A table of the game: its rows by key, in the order of their file.
template <class TData, class TKey>
class DataManager : public TableOf<TData> {
 public:
    using Row = TData;

    /// Loads the file that bears the row's name, or another one.
    explicit DataManager(IDataManagerListener* listener, std::string_view fileName = Access::Name<TData>()) {
        TableOf<TData>::current = this;
        listener->RegisterReadTask([this, listener, fileName] {
            return listener->LoadAddressableData(IDataManagerListener::GetTotalAddressableName(fileName),
                                                 [this](std::string_view json) { Fill(json); });
        });
    }
    DataManager(const DataManager&) = delete;

    const TData* Find(const std::string& id) const override {
        if constexpr (std::is_same_v<TKey, std::string>) {
            return At(id);
        } else {
            const auto number = ToNumber<TKey>(id);
            return number ? At(*number) : nullptr;
        }
    }
    const TData* Find(int id) const override {
        if constexpr (std::is_same_v<TKey, std::string>)
            return At(std::to_string(id));
        else
            return At(id);
    }
    void Alter(TData row) override {
        const auto [known, isNew] = dataSet.try_emplace(GetID(row));
        known->second = std::move(row);
        if (isNew) this->rows.push_back(&known->second);
    }

 protected:
    virtual TKey GetID(const TData& row) const = 0;
    /// Runs once after all rows are in.
    virtual void Initialize() {}

 private:
    const TData* At(const TKey& key) const {
        const auto found = dataSet.find(key);
        return found == dataSet.end() ? nullptr : &found->second;
    }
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
    static bool IsNoKey(const TKey& key) {
        if constexpr (std::is_same_v<TKey, std::string>)
            return key.empty();
        else
            return false;
    }

    std::unordered_map<TKey, TData> dataSet;  // which leaves rows where they are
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

 private:
    decltype(FieldOf(field)) GetID(const decltype(RowOf(field))& row) const override { return row.*field; }
};

/// A table whose key is a text and the number that follows it without a gap, "AB12" for AB1 and 2.
template <auto text, auto number>
class LeveledTable : public DataManager<decltype(RowOf(text)), std::string> {
 public:
    using LeveledTable::DataManager::DataManager;

 private:
    std::string GetID(const decltype(RowOf(text))& row) const override {
        return row.*text + std::to_string(row.*number);
    }
};

}  // namespace client
