#pragma once

#include <string>
#include <vector>

namespace client {

/// The rows of one table, whatever their key is.
template <class Row>
class TableOf {
 public:
    virtual ~TableOf() {
        if (current == this) current = nullptr;
    }

    virtual const Row* Find(const std::string& id) const = 0;
    virtual const Row* Find(int id) const = 0;
    /// Adds a row, or replaces the one of the same key, which keeps its place.
    virtual void Alter(Row row) = 0;
    /// In the order of their file.
    const std::vector<const Row*>& Rows() const { return rows; }
    template <class Condition>
    std::vector<const Row*> Rows(Condition condition) const {
        std::vector<const Row*> some;
        for (const auto* row : rows)
            if (condition(*row)) some.push_back(row);
        return some;
    }

    static inline TableOf* current = nullptr;  ///< the game's own table

 protected:
    std::vector<const Row*> rows;
};

void MakeTables();

/// The table of that row class; or a table by its own class, for what it offers besides rows:
///
///     Table<ArgsManager>().MaxSendHeart()
template <class T>
auto& Table() {
    if constexpr (requires { T::current; }) {
        if (!T::current) MakeTables();
        return static_cast<T&>(*T::current);
    } else {
        return Table<TableOf<T>>();
    }
}

/// A row by its class, whose header lies in rows/. Null when there is none. Rows stay where they are.
///
///     if (const auto* kind = Find<pet_base>(id)) …
template <class Row>
const Row* Find(const std::string& id) {
    return Table<Row>().Find(id);
}
template <class Row>
const Row* Find(int id) {
    return Table<Row>().Find(id);
}
/// Of a table with a row for each level of an id.
template <class Row>
const Row* Find(const std::string& id, int level) {
    return Table<Row>().Find(id + std::to_string(level));
}

/// All rows of a table, or those for which the condition holds, in the order of their file.
///
///     for (const auto* tag : Rows<pet_tag>()) …
template <class Row>
const std::vector<const Row*>& Rows() {
    return Table<Row>().Rows();
}
template <class Row, class Condition>
std::vector<const Row*> Rows(Condition condition) {
    return Table<Row>().Rows(condition);
}

}  // namespace client
