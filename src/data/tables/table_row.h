#pragma once

#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/record.h"

namespace client {

using namespace engine;

bool IsFirstTime(const void* row);

/// A row that a model was made from. Where the table has none it is empty, so that reading it is always safe.
template <class Data>
class TableRow {
 public:
    TableRow() = default;
    explicit TableRow(const Data* known) : row(known) {}
    /// Logs the row when it is asked for the first time, or for whom it is missing. The id is what Find takes.
    template <class Id>
    TableRow(const Id& id, std::string_view owner) {
        const auto* found = Find<Data>(id);
        if (found) row = found;
        if (found && Log::Listened() && IsFirstTime(found))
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
