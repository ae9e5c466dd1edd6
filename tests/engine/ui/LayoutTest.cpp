/*
 * Checks where layouts put their children and how large groups and fitted contents become. The
 * tests change a size, an order, a text or a switch and read the places back without running a
 * frame in between, so a layout has to be up to date whenever it is read. Expected numbers follow
 * from sizes, spacing and padding. Puddle stands for contents whose height depends on their width
 * and counts how often it is measured.
 */
#include "engine/template/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"

namespace {

// As wide as it may be; the narrower, the higher.
class Puddle : public Graphic {
    DESCRIBED(Puddle, Graphic)

public:
    // Counts the calls of MeasureHeight, to show whether nested groups ask again and again.
    int measures = 0;
    LayoutSize MeasureWidth() override { return {0, 0, 1}; }
    // 100 wide makes 10 high, 50 wide makes 20.
    LayoutSize MeasureHeight(float width) override { return ++measures, LayoutSize{0, 1000 / width}; }
    void Draw(DrawList&, const Matrix&, Paint) override {}
};
DESCRIBE(Puddle) {}

struct Layouts : Interface {
    Image& Box(SceneObject& parent, float width, float height) {
        return Make<Image>("box", {0, 0, width, height}, parent);
    }
    // x and y are the lower left corner here, unlike in the Rect for Make, where they are the
    // middle.
    static Rect InParent(const Widget& widget) {  // from the parent's middle
        const Rect own = widget.rect().LocalRect();
        const Vector2 at = widget.rect().LocalPosition();
        return {own.x + at.x, own.y + at.y, own.width, own.height};
    }
};

}  // namespace

TEST_F(Layouts, ARowPlacesItsActiveChildren) {
    auto& row = Make<HorizontalLayout>("row", {0, 0, 200, 100});
    row.SetSpacing(10);
    row.SetAlignment(Alignment::MiddleCenter);
    auto& a = Box(row.sceneObject(), 30, 20);
    auto& b = Box(row.sceneObject(), 50, 40);
    // 30 + 10 + 50 = 90 units, centred, begin at -45; the second box follows at -45 + 30 + 10 =
    // -5.
    EXPECT_EQ(InParent(a), (Rect{-45, -10, 30, 20}));
    EXPECT_EQ(InParent(b), (Rect{-5, -20, 50, 40}));
    a.sceneObject().SetActive(false);
    EXPECT_EQ(InParent(b), (Rect{-25, -20, 50, 40}));
    a.sceneObject().SetActive(true);
    b.sceneObject().SetSiblingIndex(0);
    // Now the box of 50 comes first, from -45 to 5, and after the gap the other one begins at 15.
    EXPECT_EQ(InParent(a).x, 15);
    a.rect().SetSize({50, 20});
    EXPECT_EQ(InParent(a).x, 5);
    auto& late = Box(root, 20, 20);
    late.sceneObject().SetParent(&row.sceneObject());
    // 50 + 10 + 50 + 10 + 20 = 140 units begin at -70, so the last box begins at -70 + 120 = 50.
    EXPECT_EQ(InParent(late).x, 50);
    b.sceneObject().Destroy();
    // Destroy takes effect later, but the layout leaves the object out at once: 50 + 10 + 20 = 80
    // units begin at -40, and the last box comes to 20.
    EXPECT_EQ(InParent(late).x, 20) << "what ends with the frame is not drawn any more, and leaves no gap in it";
}

TEST_F(Layouts, SwitchedOffItLeavesTheChildrenAlone) {
    auto& column = Make<VerticalLayout>("column", {0, 0, 100, 100});
    auto& box = Box(column.sceneObject(), 20, 20);
    EXPECT_EQ(InParent(box), (Rect{-50, 30, 20, 20}));
    // The layout has tied the box to the column's upper left corner, so 70 puts its middle at -50
    // + 70 = 20 and its left edge at 10.
    box.rect().SetAnchoredPosition({70, -50});
    column.rect().SetAnchoredPosition({5, 5});  // moving the group alone undoes nothing
    EXPECT_EQ(InParent(box).x, 10);
    column.SetEnabled(false);
    // A new child would make a working layout arrange the column again; switched off, it must
    // leave the first box at 10.
    Box(column.sceneObject(), 20, 20);
    EXPECT_EQ(InParent(box).x, 10);
    column.SetEnabled(true);
    EXPECT_EQ(InParent(box).x, -50);
}

TEST_F(Layouts, ACopyIsMeasuredWhereItComes) {
    auto& row = Make<HorizontalLayout>("row", {});
    auto& box = Box(row.sceneObject(), 30, 0);
    row.rect().Stretch();
    box.rect().SetAnchors({0, 0}, {0, 1});
    // The row was made without a size and stretched, so its copy is as high as the canvas, and the
    // box, tied to bottom and top, gets 768 there.
    EXPECT_EQ(Template::Copy(row.sceneObject(), &root).Child(0).FindRect()->Size(), (Vector2{30, 768}));
}

// A list entry as dialogs have them: a panel that grows with the text in it, inside a column.
TEST_F(Layouts, ATextGrowsAllThatIsAroundIt) {
    auto& column = Make<VerticalLayout>("column", {0, 0, 300, 10});
    // Fits the height alone. Label, panel and column each have such a fitter, so a change of the
    // text has to pass from the inside out through three of them.
    column.sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    column.SetSpacing(5);
    auto& panel = Make<VerticalLayout>("panel", {0, 0, 300, 10}, column.sceneObject());
    panel.sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    panel.SetPadding({10, 7, 10, 7});
    auto& label = Make<Text>("label", {0, 0, 280, 10}, panel.sceneObject());
    label.sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    auto& below = Box(column.sceneObject(), 300, 40);
    label.SetText("short");
    const float line = label.PreferredHeight();
    // 14 is the padding above and below, 7 each. The column adds its spacing of 5 and the box of
    // 40.
    EXPECT_EQ(panel.rect().Size().y, line + 14);
    EXPECT_EQ(column.rect().Size().y, line + 14 + 5 + 40);
    label.SetText("a text that is far too long to fit into one line");
    // The label is 280 wide, where this text takes three lines. The box below has to move down
    // with them.
    EXPECT_NEAR(InParent(below).Top(), column.rect().LocalRect().Top() - 3 * line - 14 - 5, 0.01f);
    EXPECT_NEAR(column.rect().Size().y, 3 * line + 14 + 45, 0.01f);
}

TEST_F(Layouts, DeepColumnsMeasureTheirContentsOnce) {
    SceneObject* column = &root;
    for (int level = 0; level < 12; ++level) {
        column = &Make<VerticalLayout>("column", {0, 0, 100, 10}, *column).sceneObject();
        column->AddComponent<ContentSizeFitter>().Set(false, true);
        // The widths are passed down at each level, the heights are set by every other column and
        // left to the child's own fitter in between.
        column->GetComponent<VerticalLayout>()->SetControls(true, level % 2);
    }
    auto& inner = Make<Puddle>("inner", {0, 0, 100, 10}, *column);
    inner.sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    EXPECT_EQ(inner.rect().Size(), (Vector2{100, 10}));
    // If each level measured its child just twice, 12 levels would make 2^12 = 4096 calls.
    EXPECT_LT(inner.measures, 12);
    // The new width has to go down through the 12 levels to the puddle, and its new height, 1000 /
    // 50 = 20, all the way up again.
    root.Child(0).FindRect()->SetSize({50, 10});
    EXPECT_EQ(root.Child(0).FindRect()->Size(), (Vector2{50, 20}));
    inner.SetEnabled(false);
    EXPECT_EQ(root.Child(0).FindRect()->Size().y, 0) << "what is switched off asks for nothing";
}

TEST_F(Layouts, RoomIsSharedByWhatTheChildrenAsk) {
    auto& row = Make<HorizontalLayout>("row", {0, 0, 300, 50});
    row.SetControls(true, true);
    auto& fixed = Box(row.sceneObject(), 1, 1);
    // Takes its 60 first; the 240 that are left are shared 2 to 1, so 160 and 80.
    fixed.sceneObject().AddComponent<LayoutElement>().SetPreferredSize({60, 20});
    auto& wide = Box(row.sceneObject(), 1, 1);
    wide.sceneObject().AddComponent<LayoutElement>().SetFlexible({2, 1});
    auto& narrow = Box(row.sceneObject(), 1, 1);
    // With -1 it asks for no share of the height, and as it prefers none either, it gets 0 instead
    // of the row's 50.
    narrow.sceneObject().AddComponent<LayoutElement>().SetFlexible({1, -1});
    auto& outside = Box(row.sceneObject(), 33, 33);
    outside.sceneObject().AddComponent<LayoutElement>().SetIgnoresLayout(true);
    EXPECT_EQ(fixed.rect().Size(), (Vector2{60, 20}));
    EXPECT_EQ(wide.rect().Size(), (Vector2{160, 50}));
    EXPECT_EQ(narrow.rect().Size(), (Vector2{80, 0}));
    EXPECT_EQ(outside.rect().Size(), (Vector2{33, 33}));
}

// So that dialogs mix buttons, which have a size, with texts, which take what they need.
TEST_F(Layouts, KeepTheSizesThatWereSet) {
    auto& column = Make<VerticalLayout>("column", {0, 0, 300, 500});
    column.SetControls(true, true);
    auto& button = Make<Image>("button", {0, 0, 100, 40}, column.sceneObject());
    // Made without Make, which would set a size: this text has none of its own and takes what its
    // words need.
    auto& text = SceneObject::Create("text", &column.sceneObject()).AddComponent<Text>();
    text.SetText("words");
    EXPECT_EQ(button.rect().Size(), (Vector2{100, 40}));
    EXPECT_EQ(text.rect().Size(), (Vector2{text.PreferredWidth(), text.PreferredHeight()}));
    button.rect().SetSize({400, 20});
    EXPECT_EQ(button.rect().Size(), (Vector2{300, 20})) << "as far as there is room";
}

TEST_F(Layouts, GridsFillTheirCells) {
    auto& grid = Make<GridLayout>("grid", {0, 0, 350, 10});
    grid.sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    grid.SetCellSize({100, 50});
    grid.SetSpacing({10, 10});
    std::vector<Image*> cells;
    for (int i = 0; i < 5; ++i) cells.push_back(&Box(grid.sceneObject(), 1, 1));
    // Three cells fit into 350, as 3 * 100 + 2 * 10 = 320 and a fourth would need 430. Five cells
    // make two lines: 50 + 10 + 50 = 110.
    EXPECT_EQ(grid.rect().Size().y, 110);
    EXPECT_EQ(InParent(*cells[4]), (Rect{-65, -55, 100, 50}));
    grid.centersRest = true;
    // centersRest is a plain field, so the grid does not notice the change and has to be told.
    grid.LayOutNow();
    // The two cells of the last line, 210 wide, are centred below the full line, which reaches
    // from -175 to 145. They begin at -120, the second one at -10.
    EXPECT_EQ(InParent(*cells[4]), (Rect{-10, -55, 100, 50}));
    grid.SetConstraint(GridConstraint::Columns, 1);
    EXPECT_EQ(grid.rect().Size().y, 5 * 60 - 10);
    grid.SetAlignment(Alignment::MiddleCenter);
    grid.SetConstraint(GridConstraint::Columns, 7);
    // Seven columns but five cells: the middle of the five stands in the middle of the grid.
    EXPECT_EQ(InParent(*cells[2]).Center().x, 0) << "a line that is not full";
}
