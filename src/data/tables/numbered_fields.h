#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/describe.h"

namespace client {

/// The values of a row's numbered fields, in their order:
///
///     NumberedFields<std::string>(episode, "stage_id_")        // stage_id_1, stage_id_2, …
///     NumberedFields<std::string>(melee, "ele_", "_icon")      // ele_01_icon, ele_02_icon, …
template <class T, class Row>
std::vector<T> NumberedFields(const Row& row, std::string_view before, std::string_view after = {}) {
    const auto isOne = [before, after](std::string_view name) {
        if (name.size() <= before.size() + after.size() || !name.starts_with(before) || !name.ends_with(after))
            return false;
        name = name.substr(before.size(), name.size() - before.size() - after.size());
        return std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; });
    };
    std::vector<T> values;
    engine::Access::AllFields<Row>([&](std::string_view name, auto field) {
        if constexpr (std::is_same_v<std::remove_cvref_t<decltype(row.*field)>, T>)
            if (isOne(name)) values.push_back(row.*field);
    });
    return values;
}

}  // namespace client
