/*
 * Measures and arranges the children of a widget in rows, columns or grids. The widgets enter
 * themselves in their object's Element when added, and a group reads its children's wishes from
 * there. A row collects its children, measures what each asks for, shares out the room and places
 * them, with the widths finished before the heights because a height may depend on the width. A
 * grid gives every child the same cell and works out just the number of columns and rows. Setters
 * that change a group mark the layout.
 */
#include "engine/ui/Layout.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"

DESCRIBE(LayoutElement) {
    FIELD(minWidth);
    FIELD(minHeight);
    FIELD(preferredWidth);
    FIELD(preferredHeight);
    FIELD(flexibleWidth);
    FIELD(flexibleHeight);
    FIELD(ignoresLayout);
}
DESCRIBE(ContentSizeFitter) {
    FIELD(fitsWidth);
    FIELD(fitsHeight);
}
DESCRIBE(LayoutGroup) {
    FIELD(paddingLeft);
    FIELD(paddingBottom);
    FIELD(paddingRight);
    FIELD(paddingTop);
    FIELD(childAlignment);
}
DESCRIBE(RowLayout) {
    FIELD(spacing);
    FIELD(controlsWidth);
    FIELD(controlsHeight);
    FIELD(spreadsWidth);
    FIELD(spreadsHeight);
    FIELD(isReversed);
}
DESCRIBE(HorizontalLayout) {}
DESCRIBE(VerticalLayout) {}
DESCRIBE(GridLayout) {
    FIELD(cellSize);
    FIELD(spacing);
    FIELD(constraint);
    FIELD(constraintCount);
    FIELD(isDownward);
    FIELD(centersRest);
}

// Axis 0 is x and 1 is y, so the same code can serve widths and heights.
static float& Part(Vector2& pair, int axis) { return axis ? pair.y : pair.x; }
static float Part(const Vector2& pair, int axis) { return axis ? pair.y : pair.x; }

// What a widget asks -------------------------------------------------------------------------------------

void LayoutElement::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).wishes = this;
}

void LayoutElement::SetPreferredSize(Vector2 size) {
    preferredWidth = size.x;
    preferredHeight = size.y;
    MarkLayout();
    sceneObject().ReportToParent();
}

// A row around this object uses the shares to hand out spare room, so the parent has to hear of
// the change.
void LayoutElement::SetFlexible(Vector2 shares) {
    flexibleWidth = shares.x;
    flexibleHeight = shares.y;
    sceneObject().ReportToParent();
}

void LayoutElement::SetIgnoresLayout(bool ignores) {
    ignoresLayout = ignores;
    sceneObject().ReportToParent();
}

// A negative wish means none and keeps the measured value, while 0 is a real wish. The preferred
// size is raised to the minimum: 50 and 30 become 50 and 50.
LayoutSize LayoutElement::Replace(int axis, const LayoutSize& size) const {
    const float wishes[2][3] = {{minWidth, preferredWidth, flexibleWidth},
                                {minHeight, preferredHeight, flexibleHeight}};
    const auto& [min, preferred, flexible] = wishes[axis];
    LayoutSize result{min >= 0 ? min : size.min, preferred >= 0 ? preferred : size.preferred,
                      flexible >= 0 ? flexible : size.flexible};
    result.preferred = std::max(result.preferred, result.min);
    return result;
}

void ContentSizeFitter::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).fitter = this;
}

void ContentSizeFitter::Set(bool width, bool height) {
    fitsWidth = width;
    fitsHeight = height;
    MarkLayout();
}

// Groups --------------------------------------------------------------------------------------------------

void LayoutGroup::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).layout = this;
}

void LayoutGroup::SetPadding(const Sides& value) {
    paddingLeft = value.left;
    paddingBottom = value.bottom;
    paddingRight = value.right;
    paddingTop = value.top;
    MarkLayout();
}

void LayoutGroup::SetAlignment(Alignment value) {
    childAlignment = value;
    MarkLayout();
}

// The children that take part, in their order in the scene. Those switched off, being destroyed or
// ignoring the layout get no slot and no spacing. The size is what a child's own size is worked
// out within.
std::vector<LayoutGroup::Child> LayoutGroup::Children(Vector2 size) const {
    std::vector<Child> children;
    for (int i = 0; i < sceneObject().ChildCount(); ++i) {
        const SceneObject& object = sceneObject().Child(i);
        RectTransform* rect = object.FindRect();
        if (!rect || !object.IsActiveSelf() || object.IsDestroying()) continue;
        const Element* element = Element::Find(object);
        if (element && element->IgnoresLayout()) continue;
        children.push_back({rect, element, rect->SizeWithin(size)});
    }
    return children;
}

// The corner is the child's upper left, counted rightwards and downwards from the parent's upper
// left, while the rectangle wants its pivot with y upwards. Corner (10, 20), size (100, 40) and a
// pivot in the middle give (60, -40).
void LayoutGroup::Place(const Child& child, Vector2 corner) {
    const Vector2 pivot = child.rect->Pivot();
    child.rect->Place({0, 1}, {corner.x + child.size.x * pivot.x, -corner.y - child.size.y * (1 - pivot.y)},
                      child.size);
}

// Rows ------------------------------------------------------------------------------------------------------

void RowLayout::SetSpacing(float value) {
    spacing = value;
    MarkLayout();
}

void RowLayout::SetControls(bool width, bool height) {
    controlsWidth = width;
    controlsHeight = height;
    MarkLayout();
}

// True when the object has a LayoutElement, or a fitter for this direction. Its own wanted size is
// then not the last word.
static bool AsksForMore(const Element* element, int along) {
    if (!element) return false;
    const auto& fitter = element->fitter;
    return element->wishes || (fitter && (along ? fitter->FitsHeight() : fitter->FitsWidth()));
}

// Widths first: the height depends on what a child got.
void RowLayout::Measure(std::vector<Child>& children, int along) const {
    // A controlled child states a range, which Share may choose from. An uncontrolled one keeps
    // its size, so its minimum and preferred size are equal and the row cannot shrink it. For
    // heights, child.size.x must already hold the width from Share.
    for (Child& child : children) {
        LayoutSize& asked = child.asked[along];
        const Element* element = child.element;
        if (along ? controlsHeight : controlsWidth) {
            if (const float own = Part(child.rect->WantedSize(), along); own > 0 && !AsksForMore(element, along))
                asked.preferred = own;
            else if (element)
                asked = along ? element->MeasureHeight(child.size.x) : element->MeasureWidth();
        } else {
            float& own = Part(child.size, along);
            if (element) own = along ? element->FittedHeight(child.size) : element->FittedWidth(own);
            asked.min = asked.preferred = own;
        }
        // Spreading makes the slot grow. An uncontrolled child keeps its size and is aligned
        // inside the larger slot.
        if (along ? spreadsHeight : spreadsWidth) asked.flexible = std::max(asked.flexible, 1.0f);
    }
}

// Sizes add up along the row and are merged by Or across it. Three children that prefer 50, with
// spacing 10 and 20 of padding in all, prefer 190 along the row.
LayoutSize RowLayout::Total(const std::vector<Child>& children, int along) const {
    LayoutSize total;
    for (const Child& child : children) {
        const LayoutSize& asked = child.asked[along];
        if (along != axis)
            total = total.Or(asked);
        else
            total = {total.min + asked.min, total.preferred + asked.preferred, total.flexible + asked.flexible};
    }
    // The test for no children matters: size() is unsigned, and 0 - 1 would wrap to a huge number.
    const float extra = Padding(along) + (along == axis && !children.empty() ? spacing * (children.size() - 1) : 0);
    return {total.min + extra, total.preferred + extra, total.flexible};
}

// Centred lines are of equal length. The next thing stands close to them, also where the words had to wrap.
static float NeededWidth(Text& text, float width) {
    const float height = text.MeasureHeight(width).preferred;
    float tooNarrow = width / 2;
    const bool isEven = text.LargestSize() <= 0 && PartOf(text.alignment).x == 0.5f;
    // The search needs a lower bound that is too narrow. If half the width does not make the text
    // higher, the full width stays.
    if (!isEven || text.MeasureHeight(tooNarrow).preferred <= height) return width;
    // Halves the gap between a width that fits and one that does not. Six rounds bring 200 to
    // within about 1.6 of the narrowest width that fits.
    for (int i = 0; i < 6; ++i) {
        const float middle = (tooNarrow + width) / 2;
        (text.MeasureHeight(middle).preferred <= height ? width : tooNarrow) = middle;
    }
    return width;
}

// Gives each child its part of the room: at least what it needs, then towards what it prefers, and what is
// left to the flexible ones.
void RowLayout::Share(std::vector<Child>& children, int along, float room) const {
    const LayoutSize total = Total(children, along);
    const bool isControlled = along ? controlsHeight : controlsWidth;
    const float inner = room - Padding(along);
    // How far all children get from minimum to preferred. Minimums 20 and 40, preferred 100 and 60
    // and a room of 110 give (110 - 60) / (160 - 60) = 0.5, so slots of 60 and 50. Below the
    // minimums the part is 0 and the row sticks out. Padding and spacing are in both the room and
    // the totals, so they cancel out.
    const float part =
        total.preferred > total.min ? std::clamp((room - total.min) / (total.preferred - total.min), 0.0f, 1.0f) : 1;
    // Shared by weight: 40 to spare between shares of 1 and 3 gives 10 and 30.
    const float spare = std::max(room - total.preferred, 0.0f);
    for (Child& child : children) {
        const LayoutSize& asked = child.asked[along];
        float& slot = child.slot[along];
        // Across the row each child has the whole inner room to itself. A flexible one fills it,
        // another stops at its preferred size, and neither goes below its minimum.
        if (along != axis)
            slot = asked.flexible > 0 ? std::max(inner, asked.min) : std::clamp(inner, asked.min, asked.preferred);
        else
            slot = Lerp(asked.min, asked.preferred, part) +
                   (total.flexible > 0 ? spare * asked.flexible / total.flexible : 0);
        // Applies to a text that has to wrap in a centred row. Arrange adds up the slots
        // afterwards, so the width given back here ends up outside the row.
        if (along == 0 && axis == 0 && isControlled && slot < asked.preferred && PartOf(childAlignment).x == 0.5f)
            if (const auto text = child.element ? child.element->graphic.As<Text>() : nullptr)
                slot = NeededWidth(*text, slot);
        // Stored in the child, because measuring the heights and placing both read it.
        if (isControlled) Part(child.size, along) = slot;
    }
}

LayoutSize RowLayout::MeasureWidth() {
    auto children = Children({});
    Measure(children, 0);
    return Total(children, 0);
}

// Goes through the whole pass for widths first, as Arrange does, so that wrapped children report
// the height they will really need.
LayoutSize RowLayout::MeasureHeight(float width) {
    auto children = Children({width, 0});
    Measure(children, 0);
    Share(children, 0, width);
    Measure(children, 1);
    return Total(children, 1);
}

void RowLayout::Arrange(Vector2 size) {
    auto children = Children(size);
    for (int along = 0; along < 2; ++along) {
        Measure(children, along);
        Share(children, along, Part(size, along));
    }
    const Vector2 part = PartOf(childAlignment);
    // Start means left or top, so the vertical part is turned round: 1 at the top becomes 0.
    const float fromStart[2] = {part.x, 1 - part.y};  // vertical places count downwards
    const float start[2] = {paddingLeft, paddingTop};
    const int across = 1 - axis;

    float used = children.empty() ? 0 : spacing * static_cast<float>(children.size() - 1);
    for (const Child& child : children) used += child.slot[axis];
    // The first slot begins after a share of the room left over. In 300 with padding of 10 on both
    // sides, two slots of 50 and spacing 20 use 120 and leave 160; centred, the row begins at 90.
    // If the row is too long the rest is negative, and a centred row sticks out on both sides.
    float at = start[axis] + (Part(size, axis) - Padding(axis) - used) * fromStart[axis];
    const float room = Part(size, across) - Padding(across);
    // Turned round after sharing, so each child takes its own slot along.
    if (isReversed) std::reverse(children.begin(), children.end());
    for (const Child& child : children) {
        Vector2 corner;
        // The child may be smaller than its slot and is aligned within it.
        Part(corner, axis) = at + (child.slot[axis] - Part(child.size, axis)) * fromStart[axis];
        Part(corner, across) = start[across] + (room - Part(child.size, across)) * fromStart[across];
        Place(child, corner);
        at += child.slot[axis] + spacing;
    }
}

// Grids -----------------------------------------------------------------------------------------------------

void GridLayout::SetCellSize(Vector2 size) {
    cellSize = size;
    MarkLayout();
}

void GridLayout::SetSpacing(Vector2 value) {
    spacing = value;
    MarkLayout();
}

void GridLayout::SetConstraint(GridConstraint kind, int count) {
    constraint = kind;
    constraintCount = count;
    MarkLayout();
}

// The width counts just for a flexible grid; the other kinds ignore it. Fixed rows round up: 7
// children in 3 rows need 3 columns.
int GridLayout::Columns(int children, float width) const {
    const int count = std::max(constraintCount, 1);
    if (constraint == GridConstraint::Columns) return count;
    if (constraint == GridConstraint::Rows) return std::max((children + count - 1) / count, 1);
    // One spacing is added because n cells have n - 1 gaps: 320 with cells of 100 and spacing 10
    // gives 330 / 110 = 3. The small extra keeps rounding errors from losing a column that fits
    // exactly.
    const float room = width - paddingLeft - paddingRight + spacing.x + 0.001f;
    return std::clamp(static_cast<int>(room / std::max(cellSize.x + spacing.x, 1.0f)), 1, std::max(children, 1));
}

int GridLayout::CountChildren() const { return static_cast<int>(Children({}).size()); }

LayoutSize GridLayout::MeasureWidth() {
    const int children = CountChildren();
    const auto width = [this](int columns) {
        return paddingLeft + paddingRight + columns * (cellSize.x + spacing.x) - spacing.x;
    };
    if (constraint != GridConstraint::Flexible) return {width(Columns(children, 0)), width(Columns(children, 0)), 0};
    // A flexible grid can shrink to one column and prefers to be about square: 10 children ask for
    // 4 columns.
    return {width(1), width(static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))))), 0};
}

LayoutSize GridLayout::MeasureHeight(float width) {
    const int children = CountChildren(), columns = Columns(children, width);
    // The division rounds up, so a line that is not full still counts.
    const int rows = constraint == GridConstraint::Rows ? constraintCount : (children + columns - 1) / columns;
    const float height = paddingBottom + paddingTop + rows * (cellSize.y + spacing.y) - spacing.y;
    return {height, height, 0};
}

void GridLayout::Arrange(Vector2 size) {
    auto children = Children(size);
    const int count = static_cast<int>(children.size());
    // Without children there would be no rows, and the remainder below would divide by zero when
    // filling downwards.
    if (count == 0) return;
    const int columns = Columns(count, size.x), rows = (count + columns - 1) / columns;
    const Vector2 step = cellSize + spacing;
    // Two children in a grid of four columns are aligned as a block of two. When the rest is
    // centred the block keeps its full width, since the shift below starts from a full line.
    const int taken = centersRest ? columns : std::min(columns, count);
    const Vector2 used{taken * step.x - spacing.x, rows * step.y - spacing.y};
    const Vector2 part = PartOf(childAlignment);
    const Vector2 start{paddingLeft + (size.x - paddingLeft - paddingRight - used.x) * part.x,
                        paddingTop + (size.y - paddingTop - paddingBottom - used.y) * (1 - part.y)};
    const int line = isDownward ? rows : columns, rest = count % line;  // of a line that is not full
    for (int i = 0; i < count; ++i) {
        // Filling downwards finishes a column before the next one begins: with 3 rows, child 4
        // stands in column 1, row 1.
        const int column = isDownward ? i / rows : i % columns, row = isDownward ? i % rows : i / columns;
        Vector2 corner{start.x + column * step.x, start.y + row * step.y};
        // Moves the last line by half of its empty cells: 7 children in 3 columns leave one over,
        // which moves (3 - 1) / 2 = 1 step to the middle. When the lines are all full, rest is 0
        // and nothing moves.
        if (centersRest && i >= count - rest) Part(corner, isDownward) += (line - rest) * Part(step, isDownward) / 2;
        children[i].size = cellSize;
        Place(children[i], corner);
    }
}
