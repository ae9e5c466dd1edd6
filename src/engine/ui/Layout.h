#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Element.h"
#include "engine/ui/Widget.h"

// What its object asks of the layout around it, before what its other widgets ask. Negative: nothing.
class LayoutElement : public Widget {
    DESCRIBED(LayoutElement, Widget)

public:
    void SetPreferredSize(Vector2 size);  // negative parts: whatever the other widgets ask
    void SetFlexible(Vector2 shares);
    void SetIgnoresLayout(bool ignores);
    bool IgnoresLayout() const { return ignoresLayout; }

    LayoutSize Replace(int axis, const LayoutSize& size) const;  // 0: width, 1: height

private:
    float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1,
          flexibleHeight = -1;
    bool ignoresLayout = false;

    void OnAdded() override;
};

// Makes its object as large as its widgets and children ask.
class ContentSizeFitter : public Widget {
    DESCRIBED(ContentSizeFitter, Widget)

public:
    void Set(bool width, bool height);
    bool FitsWidth() const { return fitsWidth; }
    bool FitsHeight() const { return fitsHeight; }

private:
    bool fitsWidth = false, fitsHeight = false;

    void OnAdded() override;
    void OnEnabled() override { MarkLayout(); }
};

// Places the active children of its object. Switched off, it leaves them where they are or are put.
class LayoutGroup : public Widget {
    DESCRIBED(LayoutGroup, Widget)

public:
    void SetPadding(const Sides& value);
    void SetAlignment(Alignment value);
    void LayOutNow() { MarkLayout(), rect().ToWorld(); }

    // Called while the rectangle settles. They ask the children's elements, never a transform for its place.
    virtual LayoutSize MeasureWidth() = 0;
    virtual LayoutSize MeasureHeight(float width) = 0;
    virtual void Arrange(Vector2 size) = 0;

protected:
    float paddingLeft = 0, paddingBottom = 0, paddingRight = 0, paddingTop = 0;
    Alignment childAlignment = Alignment::UpperLeft;

    struct Child {
        RectTransform* rect;
        const Element* element;  // null when it has no widgets
        Vector2 size;            // of its rectangle
        LayoutSize asked[2];     // width and height
        float slot[2] = {};      // what it gets of the row; larger than itself when slots are spread
    };
    std::vector<Child> Children(Vector2 size) const;  // before their size fitters
    // From the upper left corner of this rectangle.
    static void Place(const Child& child, Vector2 corner);

    void OnAdded() override;
    void OnEnabled() override { MarkLayout(); }
};

// One row, from left to right or from top to bottom.
class RowLayout : public LayoutGroup {
    DESCRIBED(RowLayout, LayoutGroup)

public:
    void SetSpacing(float value);
    void SetControls(bool width, bool height);
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight(float width) override;
    void Arrange(Vector2 size) override;

protected:
    explicit RowLayout(int axis = 0) : axis(axis) {}

private:
    const int axis;
    float spacing = 0;
    // The children get the size that was set for them, else the one that their contents ask for, or a share of it.
    bool controlsWidth = false, controlsHeight = false;
    bool spreadsWidth = false, spreadsHeight = false;  // spare room is shared between them
    bool isReversed = false;

    float Padding(int along) const { return along ? paddingBottom + paddingTop : paddingLeft + paddingRight; }
    void Measure(std::vector<Child>& children, int along) const;
    LayoutSize Total(const std::vector<Child>& children, int along) const;
    void Share(std::vector<Child>& children, int along, float room) const;
};

class HorizontalLayout : public RowLayout {
    DESCRIBED(HorizontalLayout, RowLayout)
};

class VerticalLayout : public RowLayout {
    DESCRIBED(VerticalLayout, RowLayout)

public:
    VerticalLayout() : RowLayout(1) {}
};

ENUM(GridConstraint, Flexible, Columns, Rows)

// Cells of one size, row by row from the upper left.
class GridLayout : public LayoutGroup {
    DESCRIBED(GridLayout, LayoutGroup)

public:
    bool centersRest = false;  // a last row or column that is not full stands in the middle
    void SetCellSize(Vector2 size);
    void SetSpacing(Vector2 value);
    void SetConstraint(GridConstraint kind, int count);

    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight(float width) override;
    void Arrange(Vector2 size) override;

private:
    Vector2 cellSize{100, 100}, spacing;
    GridConstraint constraint = GridConstraint::Flexible;
    int constraintCount = 2;
    bool isDownward = false;  // fills columns first

    int Columns(int children, float width) const;
    int CountChildren() const;
};
