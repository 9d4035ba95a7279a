#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/component.h"

namespace engine {

// Layouts settle all widths first, from the outside in, and then all heights: a text is as high as its width makes it.
// Axis 0 is the width, axis 1 the height.

/// What an object asks of the layout around it, along one axis.
struct LayoutWish {
    float least = 0, preferred = 0;
    float flexible = 0;  ///< its share of what is left over
};

/// Answers for its object in the layout above it; below 0 it leaves an answer to the others.
class LayoutElement : public Component {
    DESCRIBE(LayoutElement, Component, FIELDS(least, preferred, flexible, isIgnored))

 public:
    glm::vec2 Least() const { return least; }
    void SetLeast(glm::vec2 size);
    glm::vec2 Preferred() const { return preferred; }
    void SetPreferred(glm::vec2 size);
    glm::vec2 Flexible() const { return flexible; }
    void SetFlexible(glm::vec2 share);
    bool IsIgnored() const { return isIgnored; }
    void SetIgnored(bool ignored);

    /// What an object asks for: by its layout element, else its own layout group, else what it shows. Hidden objects
    /// answer too, components that are switched off do not.
    static LayoutWish WishOf(const SceneObject& object, int axis);
    static glm::vec2 PreferredSizeOf(const SceneObject& object);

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

    virtual LayoutWish Wish(int axis) const = 0;
    virtual void Arrange(int axis) = 0;
    /// Whether it gives its members their size, and not only their place.
    virtual bool SetsSize(int axis) const = 0;

 protected:
    std::vector<SceneObject*> Members() const;
    float PaddingAlong(int axis) const { return padding[axis * 2] + padding[axis * 2 + 1]; }
    /// What is left for the members.
    float Room(int axis) const;
    /// Where something of that size begins, from the left or upper edge, so that it is aligned.
    float StartOf(float size, int axis) const;
    /// 0 for left and top, 1 for right and bottom.
    float AlignedPart(int axis) const;
    /// Sets how far a member is from the left or upper edge, and its size; one below 0 stays.
    static void Place(SceneObject& member, int axis, float from, float size);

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

    LayoutWish Wish(int axis) const override;
    void Arrange(int axis) override;
    bool SetsSize(int axis) const override { return axis == 0 ? controlsWidth : controlsHeight; }

    bool isColumn = false;
    bool controlsWidth = false, controlsHeight = false;  ///< sets the members' sizes to what they prefer
    bool expandsWidth = false, expandsHeight = false;    ///< shares out what is left

 private:
    bool IsAlong(int axis) const { return isColumn == (axis == 1); }
    LayoutWish WishOfMember(const SceneObject& member, int axis) const;
    void ArrangeAlong(int axis);

    float spacing = 0;
};

enum class LayoutCorner { UpperLeft, UpperRight, LowerLeft, LowerRight };
ENUM_NAMES(LayoutCorner, UpperLeft, UpperRight, LowerLeft, LowerRight)

/// Cells of one size, row by row or column by column.
class GridLayout : public LayoutGroup {
    DESCRIBE(GridLayout, LayoutGroup, FIELDS(cellSize, spacing, isByColumns, fixedCount, startCorner))

 public:
    glm::vec2 CellSize() const { return cellSize; }
    void SetCellSize(glm::vec2 size);
    glm::vec2 Spacing() const { return spacing; }
    void SetSpacing(glm::vec2 distance);
    int FixedCount() const { return fixedCount; }
    void SetFixedCount(int count);

    LayoutWish Wish(int axis) const override;
    /// Cells get their width first, and their place once the grid's height is known too.
    void Arrange(int axis) override;
    bool SetsSize(int) const override { return true; }

 protected:
    /// Cells next to each other before the next row, or column, begins.
    virtual int PerLine(int count) const;
    /// How many columns and rows so many cells take.
    glm::ivec2 Extent(int count) const;

    glm::vec2 cellSize{100, 100}, spacing{0, 0};
    bool isByColumns = false;  ///< fills a column before the next one
    int fixedCount = 0;        ///< cells per line; 0: as many as fit
    LayoutCorner startCorner = LayoutCorner::UpperLeft;
};

/// Gives its own rectangle the size that it prefers, unless the layout around it does.
class SizeFitter : public Component {
    DESCRIBE(SizeFitter, Component, FIELDS(fitsWidth, fitsHeight))

 public:
    virtual bool Fits(int axis) const { return axis == 0 ? fitsWidth : fitsHeight; }
    bool fitsWidth = false, fitsHeight = true;
};

/// Lays out an object and all below it at once, hidden rows measured too.
void LayoutNow(SceneObject& object);
/// Lays out all that shows on any canvas. Every frame does so after the late updates, where anything changed.
void LayoutAll();

}  // namespace engine
