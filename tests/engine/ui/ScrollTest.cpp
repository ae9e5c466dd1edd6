/*
 * Checks ScrollView and the RecyclingList built on it: dragging, gliding, snapping and the
 * exchange of rows. Gestures come from Interface, and time passes in counted frames, so a test can
 * look at a movement halfway. A list knows the real size of a row only once its provider has made
 * it and until then works with an expected one; several tests make the two differ and demand that
 * nothing visible jumps, gaps or stops short.
 */
#include "engine/scene/Time.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RecyclingList.h"

namespace {

struct Scrolling : Interface {
    // A view of 100 x 200 units over a content of that height.
    ScrollView& MakeView(float height) {
        auto& view = Make<ScrollView>("view", {0, 0, 100, 200});
        view.sceneObject().AddComponent<Image>();
        view.isHorizontal = false;
        auto& content = Make<Image>("content", {0, 0, 100, height}, view.sceneObject()).rect();
        // Pivot and anchors are both at the top, so AnchoredPosition().y tells how far the content
        // was pushed up: 0 at the start and height - 200 at the end. The position is set last,
        // when it is measured from there.
        content.SetPivot({0.5f, 1});
        content.SetAnchors({0.5f, 1}, {0.5f, 1});
        content.SetAnchoredPosition({0, 0});
        view.content = &content;
        return view;
    }
    // Moves in equal steps, one a frame, and lets go where the last step ended, so that the view
    // still has its speed at the release. From -80 to 80 in 4 frames is 40 units a frame.
    static void Swipe(float from, float to, int frames) {
        Press({0, from});
        for (int i = 1; i <= frames; ++i) Drag({0, from + (to - from) * i / frames});
        Release({0, to});
    }

    // Small rows take 40 and large ones 90 units, with a gap of 10 after each, so 50 and 100. Rows
    // 0, 10, 20 and so on are large. With a count of 0 it just prepares the templates for a test
    // that brings its own provider.
    RecyclingList& MakeList(int count, bool isHorizontal = false) {
        auto& list = Make<RecyclingList>("list", isHorizontal ? Rect{0, 0, 300, 50} : Rect{0, 0, 50, 300});
        list.isHorizontal = isHorizontal;
        list.sceneObject().AddComponent<Image>();
        list.content = &Make<Widget>("content", {0, 0, 50, 50}, list.sceneObject()).rect();
        list.AddTemplate(Make<Image>("small", {0, 0, 40, 40}, *list.content->sceneObject().Parent()).sceneObject(), 10);
        list.AddTemplate(Make<Image>("large", {0, 0, 90, 90}, *list.content->sceneObject().Parent()).sceneObject(), 10);
        list.Start(count, [](RecyclingList& own, int index) {
            const auto row = own.NewRow(index % 10 == 0 ? "large" : "small");
            row->sceneObject().name = "row " + std::to_string(index);
            return row;
        });
        return list;
    }
    // Where the row begins, from the start of the view.
    static float Start(RecyclingList& list, int index) {
        const auto row = list.ShownRow(index);
        // Far outside the view, so that a comparison with a real place fails if the row is not
        // shown.
        if (!row) return -1e6f;
        Vector3 corners[4], view[4];
        row->rect().WorldCorners(corners);
        list.rect().WorldCorners(view);
        // Compares the left edges, or for an upright list the top edges, counted downwards.
        return list.isHorizontal ? corners[0].x - view[0].x : view[1].y - corners[1].y;
    }
};

}  // namespace

TEST_F(Scrolling, TheContentFollowsTheFingerAndComesBack) {
    ScrollView& view = MakeView(500);
    std::vector<float> reports;
    view.onMoved.Add([&](Vector2 part) { reports.push_back(part.y); });
    view.hasInertia = false;
    EXPECT_EQ(view.NormalizedPosition().y, 1);
    Press({0, 0});
    Drag({0, 60});
    EXPECT_NEAR(view.content->AnchoredPosition().y, 60, 12);  // less what tells a drag from a tap
    // The content can move by 500 - 200 = 300, and the reported part falls from 1 at the top to 0
    // at the bottom.
    EXPECT_NEAR(reports.back(), 1 - view.content->AnchoredPosition().y / 300, 1e-4f);
    // The finger is now 200 below where it began. A content that followed it fully would be well
    // beyond -140.
    Drag({0, -200});
    EXPECT_LT(view.content->AnchoredPosition().y, -20);
    EXPECT_GT(view.content->AnchoredPosition().y, -140) << "beyond the edge it follows less and less";
    Release({0, -200});
    // Even without inertia a content beyond its edge has to come back.
    Loop::Frames(60);
    EXPECT_NEAR(view.content->AnchoredPosition().y, 0, 0.01f);
    view.SetVerticalPosition(0);
    EXPECT_EQ(view.content->AnchoredPosition().y, 300);
    // A move by code is reported in the next frame, not in the call.
    Loop::Frame(0.02);
    EXPECT_EQ(reports.back(), 0) << "moves by code are reported too";
}

TEST_F(Scrolling, ASwipeGlidesOnAndStopsAtATouch) {
    ScrollView& view = MakeView(5000);
    Swipe(-80, 80, 6);
    const float released = view.content->AnchoredPosition().y;
    EXPECT_GT(view.velocity.y, 100);
    // Nobody touches the view, so the way made here comes from the speed at the release alone.
    Loop::Frames(30);
    EXPECT_GT(view.content->AnchoredPosition().y, released + 100);
    Press({0, 0});
    EXPECT_EQ(view.velocity, Vector2{});
    Release({0, 0});
    view.movement = ScrollMovement::Clamped;
    // Far too fast towards the start. A clamped view has to stop exactly at the edge and give up
    // its speed, instead of swinging beyond it.
    view.velocity = {0, -1e5f};
    Loop::Frames(30);
    EXPECT_NEAR(view.content->AnchoredPosition().y, 0, 0.01f);
    EXPECT_EQ(view.velocity, Vector2{});
}

TEST_F(Scrolling, ASlowFrameWhileItIsDraggedFlingsNothing) {
    ScrollView& view = MakeView(5000);
    Press({0, -80});
    Drag({0, -60});
    // Sent directly, since Drag would run its own frame of 0.02 s. The 120 units take a whole
    // second here; counted as a usual short frame they would come out as 6000 a second.
    Input::Move(0, Pixel({0, 60}));
    Loop::Frame(1);
    EXPECT_NEAR(view.velocity.y, 120, 15) << "units a second, as fast as the finger";
}

TEST_F(Scrolling, OnlyTheFirstFingerDrags) {
    ScrollView& view = MakeView(500);
    view.hasInertia = false;
    Press({0, 0});
    Drag({0, 50});
    const float place = view.content->AnchoredPosition().y;
    // Finger 1 comes, drags and goes while finger 0 stays down. Neither the place nor the drag of
    // finger 0 may change.
    Press({0, 0}, 1);
    Drag({0, 90}, 1);
    Release({0, 90}, 1);
    EXPECT_EQ(view.content->AnchoredPosition().y, place);
    EXPECT_TRUE(view.IsDragged());
}

TEST_F(Scrolling, AViewWithinAnotherLeavesItTheOtherDirection) {
    ScrollView& page = MakeView(500);
    ScrollView& shelf = Make<ScrollView>("shelf", {0, 0, 100, 200}, page.content->sceneObject());
    shelf.isVertical = false;
    shelf.content = &Make<Image>("goods", {0, 0, 400, 200}, shelf.sceneObject()).rect();
    Press({0, 0});
    // Mostly upwards, so the shelf that lies under the finger has to leave the drag to the page
    // around it.
    Drag({5, 50});
    Release({5, 50});
    EXPECT_GT(page.content->AnchoredPosition().y, 30);
    EXPECT_EQ(shelf.content->AnchoredPosition().x, 0);
    const float place = page.content->AnchoredPosition().y;
    // The page still glides from the release and would move on during the next gesture, which must
    // leave it in its place.
    page.StopMovement();
    Press({0, 0});
    Drag({-50, 5});
    Release({-50, 5});
    EXPECT_EQ(page.content->AnchoredPosition().y, place);
    EXPECT_LT(shelf.content->AnchoredPosition().x, -30);
}

TEST_F(Scrolling, AListKeepsOnlyTheRowsThatAreSeen) {
    for (const bool isHorizontal : {false, true}) {
        auto& list = MakeList(1000, isHorizontal);
        EXPECT_EQ(Start(list, 0), 0);
        // Row 0 is large, 90 + 10 = 100, and row 1 small, 40 + 10, so row 2 begins at 150.
        EXPECT_EQ(Start(list, 1), 100);
        EXPECT_EQ(Start(list, 2), 150);
        EXPECT_FALSE(list.ShownRow(12));
        // Row 500 is to begin 20 units into the view. It is large, so the next one follows at 120.
        list.MoveTo(500, 20);
        EXPECT_NEAR(Start(list, 500), 20, 0.01f);
        EXPECT_NEAR(Start(list, 501), 120, 0.01f);
        EXPECT_EQ(list.ShownRow(500)->sceneObject().name, "row 500");
        list.MoveTo(999);
        // The last row takes 50 with its gap and ends with the view: 300 - 50 = 250.
        EXPECT_NEAR(Start(list, 999), 250, 0.01f) << "not beyond the end";
        // Rows that have left the view are used again, so even after the long jumps there are few
        // objects for 1000 rows.
        EXPECT_LT(list.content->sceneObject().ChildCount(), 25);
        // The second round puts its list in the same place.
        list.sceneObject().DestroyNow();
    }
}

TEST_F(Scrolling, WhatAListBeginsAnewComesInWithinAMoment) {
    auto& list = MakeList(10);
    const auto rows = list.content->GetComponent<CanvasGroup>();
    Loop::Frames(15);
    EXPECT_EQ(rows->alpha, 1);
    // The second argument decides whether the rows are faded in anew: false leaves them visible,
    // while the call below, without it, starts again at an alpha of 0.
    list.SetCount(11, false);
    EXPECT_EQ(rows->alpha, 1) << "it goes on as it was";
    list.SetCount(20);
    EXPECT_EQ(rows->alpha, 0);
}

// Rows above the view turn out larger than expected while the player scrolls back.
TEST_F(Scrolling, WhatIsSeenOfAListNeverJumps) {
    auto& list = MakeList(100);
    list.MoveTo(95);
    list.hasInertia = false;
    for (int i = 0; i < 250; ++i) {
        // Follows a row from the middle of the view, which is still shown after a step of 25.
        const int index = list.ShownRows()[list.ShownRows().size() / 2]->index;
        const float before = Start(list, index);
        list.content->SetAnchoredPosition(list.content->AnchoredPosition() - Vector2{0, 25});
        Loop::Frame(0.02);
        // At the first row the list reaches its edge and may no longer move by the full step.
        if (list.ShownRow(0)) break;
        // Whatever the list learns about the sizes of the rows above, the row in sight moves by
        // exactly the 25 units of the step.
        ASSERT_NEAR(Start(list, index), before + 25, 0.05f) << "row " << index;
    }
    EXPECT_TRUE(list.ShownRow(0));
}

TEST_F(Scrolling, RowsSmallerThanExpectedLeaveNoGap) {
    auto& list = MakeList(0);
    list.Start(500, [](RecyclingList& own, int) {
        const auto row = own.NewRow("large");
        // The template is 90 high, the row just 2, so the list expects far more from a row than it
        // gets.
        row->rect().SetSize({40, 2});
        return row;
    });
    list.MoveTo(400);
    for (int i = 0; i < 40; ++i) {
        list.content->SetAnchoredPosition(list.content->AnchoredPosition() - Vector2{0, 150});
        Loop::Frame(0.02);
        // The first shown row has to begin at or above the start of the view, or there would be a
        // gap before it.
        ASSERT_LE(Start(list, list.ShownRows()[0]->index), 0) << "frame " << i;
    }
}

TEST_F(Scrolling, ALastRowLargerThanExpectedIsSeenWhole) {
    auto& list = MakeList(0);
    int last = 9;
    // Captures the index by reference, so that the change further down makes the new row 10 the
    // large one.
    list.Start(10, [&last](RecyclingList& own, int index) { return own.NewRow(index == last ? "large" : "small"); });
    list.MoveTo(last);
    // The large row needs 100 with its gap: 300 - 100 = 200. If the list reckoned with a small
    // one, its end would be cut off.
    EXPECT_NEAR(Start(list, last), 200, 0.01f);
    last = 10;
    list.SetCount(11, false);
    list.MoveTo(last);
    EXPECT_NEAR(Start(list, last), 200, 0.01f) << "behind one that has just come";
}

TEST_F(Scrolling, ARowThatShrinksAtTheStartOfTheViewMovesNothing) {
    auto& list = MakeList(50);
    // Row 0 now begins a thousandth above the view, but must still count as the row at the start.
    // If the list took it for one above and held row 1 in place, row 0 would slip down to 50.
    list.content->SetAnchoredPosition(list.content->AnchoredPosition() + Vector2{0, 0.001f});  // rounding
    list.ShownRow(0)->rect().SetSize({40, 40});
    Loop::Frame(0.02);
    EXPECT_NEAR(Start(list, 0), 0, 0.01f);
    EXPECT_NEAR(Start(list, 1), 50, 0.01f);
}

TEST_F(Scrolling, AListEndsWhereItsProviderSaysSo) {
    auto& list = MakeList(0);
    EXPECT_TRUE(list.ShownRows().empty());
    int asked = 0, there = 3;
    list.Start(50, [&](RecyclingList& own, int index) -> Ref<ListRow> {
        ++asked;
        return index < there ? own.NewRow("small") : nullptr;
    });
    EXPECT_EQ(list.ShownRows().size(), 3u);
    // Rows 0, 1 and 2, then the null for row 3, which ends the list: the provider is not asked
    // again, although the count is 50.
    EXPECT_EQ(asked, 4);
    const auto first = list.ShownRow(0);
    first->isPrepared = true;
    list.RefreshShown();
    EXPECT_EQ(list.ShownRow(0), first) << "a refresh gives each row its object back";
    there = 50;
    // The provider has more rows now; after a refresh the list must go beyond the end that it had
    // found before.
    list.RefreshShown();
    list.MoveTo(40);
    EXPECT_NEAR(Start(list, 40), 0, 0.01f) << "more rows than before";
    list.SetCount(2);
    EXPECT_EQ(list.ShownRows().size(), 2u);
    LogCapture log;
    // An unknown template gives null and a line in the log.
    EXPECT_FALSE(list.NewRow("unknown"));
    EXPECT_TRUE(log.Has("no row template \"unknown\""));
}

TEST_F(Scrolling, AProviderMayChangeItsList) {
    auto& list = MakeList(0);
    int changes = 0;
    // Named as a Provider because it hands itself to Start. It changes the list while the list is
    // asking for rows: at row 3 it cuts the count to 2, and when row 1 is asked for again it
    // starts anew with 5. The counter lets each change happen once, and the row it returns may
    // belong to a pass that is already out of date.
    RecyclingList::Provider provider = [&](RecyclingList& own, int index) {
        const auto row = own.NewRow("small");
        if (changes == 0 && index == 3) ++changes, own.SetCount(2);
        if (changes == 1 && index == 1) ++changes, own.Start(5, provider);
        return row;
    };
    list.Start(10, provider);
    Loop::Frames(2);
    EXPECT_EQ(changes, 2);
    ASSERT_EQ(list.ShownRows().size(), 5u);
    // Exactly the rows of the last start, in order, with none left over from the passes that were
    // broken off.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(list.ShownRows()[i]->index, i);
}

TEST_F(Scrolling, AFingerThatStopsItPressesNothing) {
    ScrollView& view = MakeView(2000);
    auto& button =
        Make<Image>("button", {0, 0, 100, 2000}, view.content->sceneObject()).sceneObject().AddComponent<Button>();
    int clicks = 0;
    button.onClick.Add([&] { ++clicks; });
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    // The content glides on after this, so the next tap finds it moving: it stops the content and
    // is not passed to the button. The tap after it finds the content at rest and clicks.
    Swipe(-80, 80, 4);
    Tap({0, 0});
    EXPECT_EQ(clicks, 1);
    Tap({0, 0});
    EXPECT_EQ(clicks, 2);
}

TEST_F(Scrolling, AListSnapsToTheMiddle) {
    auto& list = MakeList(100, true);
    list.snaps = true;
    list.SnapTo(31);
    Loop::Frames(120);
    // A small row in the middle of a view of 300 begins at (300 - 40) / 2 = 130.
    EXPECT_NEAR(Start(list, 31), 130, 0.1f);
    Press({0, 0});
    Drag({-30, 0});
    Drag({-35, 0});
    Release({-35, 0});
    Loop::Frames(200);
    // Looks for a row that begins at 130, which fits small rows; a large one in the middle would
    // begin at 105.
    const auto isCentered = [&] {
        return std::ranges::any_of(list.ShownRows(),
                                   [&](const auto& row) { return std::abs(Start(list, row->index) - 130) < 0.1f; });
    };
    EXPECT_TRUE(isCentered());

    Press({100, 0});
    for (int x = 80; x >= -120; x -= 20) Drag({static_cast<float>(x), 0});
    Release({-120, 0});
    Loop::Frames(3);
    Press({0, 0});  // a finger stops it
    Release({0, 0});
    // The touch leaves the list between two rows. Snapping has to set in again afterwards, without
    // a new swipe.
    EXPECT_FALSE(isCentered());
    Loop::Frames(200);
    EXPECT_TRUE(isCentered());
}

TEST_F(Scrolling, AListPulledBeyondItsEndComesBackWithoutAJump) {
    auto& list = MakeList(100, true);
    list.snaps = true;
    const float before = Start(list, 0);
    list.MoveTo(2);
    Press({-140, 0});
    // The finger moves 280 units. Row 2 began at 150, so about that much leads back to the start
    // and the rest pulls beyond it.
    for (int x = -120; x <= 140; x += 20) Drag({static_cast<float>(x), 0});
    Release({140, 0});
    const float pulled = Start(list, 0) - before;
    EXPECT_GT(pulled, 30);
    for (int i = 0; i < 200; ++i) {
        const float last = Start(list, 0);
        Loop::Frame(1.0 / 60);
        // The way back has to be spread over several frames: a single one may not cover half of
        // it.
        ASSERT_LT(std::abs(Start(list, 0) - last), pulled / 2) << "frame " << i;
    }
    // Row 0 comes to rest at the start of the view, not in its middle, for that would be beyond
    // the edge again.
    EXPECT_NEAR(Start(list, 0), before, 0.1f);
}

TEST_F(Scrolling, AListGlidesToARowInTheTimeThatItGets) {
    auto& list = MakeList(100);
    list.GlideTo(50, 1);
    // About half of the second: the list must be on its way, past row 10 and short of row 50,
    // rather than there at once.
    Loop::Frames(30);
    EXPECT_TRUE(list.IsGliding());
    EXPECT_GT(list.ShownRows().front()->index, 10);
    EXPECT_LT(list.ShownRows().back()->index, 50);
    // 61 frames in all, one more than the second needs.
    Loop::Frames(31);
    EXPECT_FALSE(list.IsGliding());
    EXPECT_NEAR(Start(list, 50), 0, 0.01f) << "though rows on the way were larger than expected";
    list.GlideTo(0, 1);
    Loop::Frames(10);
    Press({0, 0});
    Release({0, 0});
    EXPECT_FALSE(list.IsGliding()) << "a finger stops it";
}
