/*
 * Words the error for an array element that cannot be read, and walks a list of rows so that a
 * failure ends the work on its own row and not the loop.
 */
#include "engine/base/array_reader.h"

#include <fmt/format.h>

#include <boost/json/serialize.hpp>

#include "engine/base/log.h"

namespace engine {

void ArrayReader::Raise(size_t index) const {
    if (index >= Size()) throw BadElement(fmt::format("element {} of only {}", index, Size()));
    throw BadElement(fmt::format("element {} is {}", index, boost::json::serialize((*array)[index]).substr(0, 100)));
}

void ForEachRow(std::string_view what, const boost::json::array& rows,
                const std::function<void(const ArrayReader&)>& read) {
    for (const auto& row : rows) try {
            // A row that is no array throws here too; a null one is skipped without a log line.
            if (!row.is_null()) read(ArrayReader(row.as_array()));
        } catch (const std::exception& error) {
            Log::Error("{} {}: {}", what, boost::json::serialize(row), error.what());
        }
}

}  // namespace engine
