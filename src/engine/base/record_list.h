#pragma once

#include <vector>

#include "engine/base/record.h"

/// Reads a list of records straight from its text, several times faster than over a tree of values.
namespace engine {

/// How a field of one type takes a value; each is false when it does not fit.
struct FieldKind {
    bool (*readText)(std::string_view text, void* field);
    bool (*readWhole)(int64_t number, void* field);
    bool (*readAny)(const boost::json::value& json, void* field);
};

/// Where a field lies in its record.
struct FieldPlace {
    std::string_view name;
    size_t offset;
    const FieldKind* kind;
};

/// Where the records of a list go.
class RecordTaker {
 public:
    virtual ~RecordTaker() = default;
    /// A fresh record for the next element.
    virtual void* Begin() = 0;
    /// It is filled; `wrong` names the first member that did not fit, and is "row" for an element that is no record.
    virtual void End(std::string_view wrong) = 0;
};

/// Raises where the text stops being a list; the records before that have been handed over.
void ReadRecords(std::string_view text, const std::vector<FieldPlace>& fields, RecordTaker& taker);

template <class Field>
inline constexpr FieldKind fieldKind{
    [](std::string_view text, void* field) {
        if constexpr (std::is_same_v<Field, std::string>)
            return static_cast<std::string*>(field)->assign(text), true;
        else
            return ReadValue(boost::json::value(text), *static_cast<Field*>(field));
    },
    [](int64_t number, void* field) {
        if constexpr (std::is_integral_v<Field> && !std::is_same_v<Field, bool>)
            return std::in_range<Field>(number) && (*static_cast<Field*>(field) = static_cast<Field>(number), true);
        else
            return ReadValue(boost::json::value(number), *static_cast<Field*>(field));
    },
    [](const boost::json::value& json, void* field) { return ReadValue(json, *static_cast<Field*>(field)); },
};

template <class Record>
std::vector<FieldPlace> FieldPlaces() {
    std::vector<FieldPlace> places;
    const Record record;
    const auto* start = reinterpret_cast<const char*>(&record);
    Access::AllFields<Record>([&](std::string_view name, auto member) {
        using Field = std::remove_cvref_t<decltype(record.*member)>;
        const auto offset = reinterpret_cast<const char*>(&(record.*member)) - start;
        places.push_back({name, static_cast<size_t>(offset), &fieldKind<Field>});
    });
    return places;
}

/// Calls `take(record, wrong)` for each element, `wrong` being empty for a sound one. Members are matched with fields
/// as ReadRecord does it.
template <class Record, class Take>
void ReadRecords(std::string_view text, Take take) {
    struct Taker : RecordTaker {
        explicit Taker(Take& take) : take(take) {}
        void* Begin() override { return &record.emplace(); }
        void End(std::string_view wrong) override { take(std::move(*record), wrong); }

        Take& take;
        std::optional<Record> record;
    } taker(take);
    ReadRecords(text, FieldPlaces<Record>(), taker);
}

}  // namespace engine
