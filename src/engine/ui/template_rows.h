#pragma once

#include <vector>

#include "engine/scene/scene_object.h"

namespace engine {

/// Rows cloned from an inactive template, next to it.
///
///     TemplateRows<GiftRow> rows{row};
///     rows.Fill(gifts, [](GiftRow& line, const Gift& gift) { line.Show(gift); });
template <class Row>
class TemplateRows {
 public:
    explicit TemplateRows(const Ref<Row>& of) : pattern(of) {}
    TemplateRows(const TemplateRows&) = delete;

    /// One row for each item; those that are not needed are hidden and kept.
    template <class List, class Show>
    void Fill(const List& items, Show show) {
        if (!pattern) return;
        if (pattern->Object().IsSwitchedOn()) pattern->Object().SetActive(false);
        std::erase(rows, nullptr);
        size_t used = 0;
        for (auto&& item : items) {
            auto& row = RowAt(used++);
            show(row, item);
            row.Object().SetActive(true);
        }
        for (size_t i = used; i < rows.size(); ++i) rows[i]->Object().SetActive(false);
        count = used;
    }
    void Clear() {
        for (const auto& row : std::exchange(rows, {}))
            if (row) row->Object().Destroy();
        count = 0;
    }

    size_t Size() const { return count; }
    Row& operator[](size_t index) const { return *rows.at(index); }

 private:
    Row& RowAt(size_t index) {
        if (index == rows.size()) {
            auto& object = pattern->Object();
            rows.push_back(object.Copy(object.Parent()).template Get<Row>());
        }
        return *rows[index];
    }

    const Ref<Row>& pattern;
    std::vector<Ref<Row>> rows;
    size_t count = 0;
};

}  // namespace engine
