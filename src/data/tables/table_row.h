#pragma once

#include "data/tables/data_manager.h"

namespace client {

/// A row that a model was made from. Where the table has none it is empty, so that reading it is always safe.
template <class Data>
class TableRow {
 public:
    TableRow() = default;
    explicit TableRow(const Data* known) : row(known) {}
    /// Logs the row, or for whom it is missing.
    template <class Key>
    TableRow(const DataManager<Data, Key>& table, const Key& id, std::string_view owner) {
        const auto* found = table.GetData(id);
        if (found) row = found;
        if (found && Log::Listened())
            Log::Line(LogLevel::Info, boost::json::serialize(ToJson(*found)));
        else if (!found)
            Log::Error("{} - {} not found in {}.", owner, id, Access::Name<Data>());
    }

    explicit operator bool() const { return row != &None(); }
    const Data* operator->() const { return row; }
    const Data& operator*() const { return *row; }

 private:
    static const Data& None() {
        static const Data none;
        return none;
    }

    const Data* row = &None();
};

}  // namespace client
