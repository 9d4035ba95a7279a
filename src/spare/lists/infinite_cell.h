#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <memory>

#include "engine/base/arg.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace client::Tessaly {

using namespace engine;

/// One record of a list: how large its cell is, and what the cell shows.
struct InfiniteCellData {
    InfiniteCellData() = default;
    explicit InfiniteCellData(glm::vec2 size, Arg content = {}) : cellSize(size), data(std::move(content)) {}

    int index = 0;  ///< its place in the list, kept up to date by the view
    glm::vec2 cellSize{0, 0};
    Arg data;
};

/// Base of what stands on a list's cell template and shows one record after another.
class InfiniteCell : public Component {
    DESCRIBE(InfiniteCell, Component)

 public:
    /// Once for each cell, with what the view was given.
    virtual Task<> Initialize(Arg) { co_return; }
    /// It has another record.
    virtual void OnUpdate() {}
    /// It went out of sight.
    virtual void OnRecycle() {}

    const std::shared_ptr<InfiniteCellData>& CellData() const { return cellData; }
    void SetCellData(std::shared_ptr<InfiniteCellData> record) {
        cellData = std::move(record);
        OnUpdate();
    }

    /// The cell calls this when the player chooses it.
    void InvokeSelected() {
        if (onSelected) onSelected(*this);
    }
    std::function<void(InfiniteCell&)> onSelected;

 private:
    std::shared_ptr<InfiniteCellData> cellData;
};

}  // namespace client::Tessaly
