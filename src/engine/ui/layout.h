#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/component.h"

namespace engine {

/// What a layout wants to know of a rectangle. Below 0 means that it does not say.
struct LayoutWish {
    glm::vec2 least{0, 0}, preferred{0, 0}, flexible{0, 0};
};

/// Answers for its object in the layout above it.
class LayoutElement : public Component {
    DESCRIBE(LayoutElement, Component, FIELDS(least, preferred, flexible, isIgnored))

 public:
    void SetPreferred(glm::vec2 size);
    void SetLeast(glm::vec2 size);
    void SetFlexible(glm::vec2 share);
    void SetIgnored(bool ignored);
    bool IsIgnored() const { return isIgnored; }

    /// What an object asks for: by its layout element, else its own layout group, else what it shows. Hidden objects
    /// answer too.
    static LayoutWish WishOf(const SceneObject& object);

 private:
    glm::vec2 least{-1, -1}, preferred{-1, -1}, flexible{-1, -1};
    bool isIgnored = false;
};

enum class LayoutAlign {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
ENUM_NAMES(LayoutAlign, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)

/// Places its active children. Switched off, it still answers for its values.
class LayoutGroup : public Component {
    DESCRIBE(LayoutGroup, Component, FIELDS(padding, align))

 public:
    /// Left, right, top, bottom.
    glm::vec4 Padding() const { return padding; }
    void SetPadding(glm::vec4 edges);
    LayoutAlign Align() const { return align; }
    void SetAlign(LayoutAlign to);

    virtual LayoutWish Wish() const = 0;
    virtual void Arrange() = 0;

 protected:
    std::vector<SceneObject*> Members() const;
    /// Where something of that size begins, from the upper left corner, so that it is aligned.
    glm::vec2 StartOf(glm::vec2 size) const;
    /// Sets a member's upper left corner, counted from the group's, and its size; a size below 0 stays.
    void Place(SceneObject& member, glm::vec2 fromCorner, glm::vec2 size) const;

    glm::vec4 padding{0, 0, 0, 0};
    LayoutAlign align = LayoutAlign::UpperLeft;
};

/// A row or a column.
class LineLayout : public LayoutGroup {
    DESCRIBE(LineLayout, LayoutGroup,
             FIELDS(isColumn, spacing, controlsWidth, controlsHeight, expandsWidth, expandsHeight))

 public:
    float Spacing() const { return spacing; }
    void SetSpacing(float distance);
    bool IsColumn() const { return isColumn; }

    LayoutWish Wish() const override;
    void Arrange() override;

    bool isColumn = false;
    bool controlsWidth = false, controlsHeight = false;  ///< sets the members' sizes to what they prefer
    bool expandsWidth = false, expandsHeight = false;    ///< shares out what is left

 private:
    float spacing = 0;
};

/// Cells of one size, row by row or column by column.
class GridLayout : public LayoutGroup {
    DESCRIBE(GridLayout, LayoutGroup, FIELDS(cellSize, spacing, isByColumns, fixedCount))

 public:
    glm::vec2 CellSize() const { return cellSize; }
    void SetCellSize(glm::vec2 size);
    glm::vec2 Spacing() const { return spacing; }
    void SetSpacing(glm::vec2 distance);
    int FixedCount() const { return fixedCount; }
    void SetFixedCount(int count);

    LayoutWish Wish() const override;
    void Arrange() override;

 protected:
    /// Cells next to each other before the next row, or column, begins.
    virtual int PerLine(int count) const;

    glm::vec2 cellSize{100, 100}, spacing{0, 0};
    bool isByColumns = false;  ///< fills a column from top to bottom before the next one
    int fixedCount = 0;        ///< cells per line; 0: as many as fit
};

/// Gives its own rectangle the size that it prefers.
class SizeFitter : public Component {
    DESCRIBE(SizeFitter, Component, FIELDS(fitsWidth, fitsHeight))

 public:
    virtual void Fit();
    bool fitsWidth = false, fitsHeight = true;
};

/// Lays out an object and all below it at once, hidden rows measured too.
void LayoutNow(SceneObject& object);

}  // namespace engine
