#pragma once

#include <boost/json/array.hpp>
#include <functional>
#include <stdexcept>
#include <tuple>
#include <vector>

#include "engine/base/record.h"

namespace engine {

/// An element of a server's array that is missing or of another kind.
struct BadElement : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Reads a server's array by position: typed, checked, and never past its end. Convert everything first, then store, so
/// that a bad array leaves nothing half changed.
///
///     const ArrayReader row(data);
///     const auto guid = row.Get<std::string>(0);
class ArrayReader {
 public:
    explicit ArrayReader(const boost::json::array& of) : array(&of) {}

    size_t Size() const { return array->size(); }

    /// A null is nothing: 0, false or an empty text. Raises BadElement.
    template <class T>
    T Get(size_t index) const {
        T value{};
        if (!ReadValue(At(index), value) && !At(index).is_null()) Raise(index);
        return value;
    }
    /// For elements that newer servers add at the end.
    template <class T>
    T Get(size_t index, T missing) const {
        return index < Size() ? Get<T>(index) : missing;
    }
    /// Every element from that place on.
    template <class T>
    std::vector<T> All(size_t start = 0) const {
        std::vector<T> values;
        for (size_t i = start; i < Size(); ++i) values.push_back(Get<T>(i));
        return values;
    }
    /// The first elements into as many values: all of them, or none when one doesn't fit.
    template <class... T>
    void ReadInto(T&... values) const {
        size_t index = 0;
        auto read = std::tuple<T...>{Get<T>(index++)...};
        std::tie(values...) = std::move(read);
    }
    ArrayReader Array(size_t index) const {
        const auto* inner = At(index).if_array();
        if (!inner) Raise(index);
        return ArrayReader(*inner);
    }
    const boost::json::value& At(size_t index) const {
        if (index >= Size()) Raise(index);
        return (*array)[index];
    }
    const boost::json::array& Json() const { return *array; }

 private:
    [[noreturn]] void Raise(size_t index) const;

    const boost::json::array* array;
};

/// Reads a server's list of arrays. One that cannot be read costs a line in the log; all others still count.
void ForEachRow(std::string_view what, const boost::json::array& rows,
                const std::function<void(const ArrayReader&)>& read);

}  // namespace engine
