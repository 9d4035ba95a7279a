#pragma once

#include <boost/json/array.hpp>
#include <initializer_list>

namespace standin {

/// A list of rows. Braces alone would take a single row for the list.
inline boost::json::array Rows(std::initializer_list<boost::json::array> rows) {
    boost::json::array list;
    for (const auto& row : rows) list.push_back(row);
    return list;
}

}  // namespace standin
