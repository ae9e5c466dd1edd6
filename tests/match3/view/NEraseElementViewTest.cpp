/*
 * Checks one element view with its fading, clips, landing and return to the pool. The fixture
 * writes a prefab and a clip, takes the view from the pool and ties it to a piece in both
 * directions. The tests then look at the nested objects anchor, content and root, since a bounce
 * moves and squeezes the anchor while the view itself holds the place on the board. What one use
 * changes must be undone before the next.
 */
#include "engine/TestFolder.h"
#include "engine/draw/SpriteRenderer.h"
#include "match3/model/EraseElements.h"
#include "match3/model/TestBoard.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/elements/NEraseElementView.h"

static constexpr const char* safe =
    R"(<NEraseElementView><Object name="anchor"><Object name="content"><Object name="root">
    <SpriteRenderer name="door" at="10,0"/></Object></Object></Object></NEraseElementView>)";
// The path is counted from the view's own object. The curve starts at 10, where the prefab puts
// the door, and reaches 50 after one second.
static constexpr const char* clip = R"(<clip><curve path="anchor/content/root/door" of="x" keys="0:10 1:50"/></clip>)";

struct NEraseElementViewTest : testing::Test {
    NEraseElementViewTest() {
        view.InitElement(piece);
        // The piece has to know its view as well, because Release clears this pointer.
        piece.view = &view;
    }

    struct Tables {
        Tables() { LoadBoardTables(); }
    } tables;
    ErasePlay play;  // ends after the views, which show what lies in it
    AssetFolder folder;
    NEraseElement& piece = *NEraseElementFactory::Create(play, NElementName::NORMAL_A);
    SceneObject& board = SceneObject::Create("board");
    // The order of the members matters: the tables, the play, the folder and the board must exist
    // before this runs, and the files must be written before Get reads them. A reference can only
    // be bound here, hence the function that is called on the spot.
    NEraseElementView& view = [this]() -> NEraseElementView& {
        folder.Write("Match3/Prefabs/Element/Piece.xml", safe);
        folder.Write("Clips/board/open.xml", clip);
        return NEraseElementPool::Instance()->Get("Piece", board);
    }();
    SceneObject& door = *view.root().Find("door");
};

TEST_F(NEraseElementViewTest, FadesWithMaterialsOfItsOwn) {
    const auto sprite = door.GetComponent<SpriteRenderer>();
    const auto shared = Material::Shared("grey");
    auto& other = NEraseElementPool::Instance()->Get("Piece", board);
    const auto its = other.sceneObject().GetComponentInChildren<SpriteRenderer>();
    its->material = shared;
    other.SetAlpha(0.5f);
    EXPECT_FLOAT_EQ(its->material.Get()->GetColor("_Color").a, 0.5f);
    EXPECT_FLOAT_EQ(its->material.Get()->GetFloat("_grayScale"), 1);
    // Fading works on a copy that keeps the grey of the original. Were the shared material
    // changed, everything else drawn with it would fade too.
    EXPECT_FLOAT_EQ(shared->GetColor("_Color").a, 1);
    other.SetAlpha(0.98f);
    // 0.98 already counts as opaque: the copy is dropped and the renderer is back at the shared
    // material.
    EXPECT_EQ(its->material.Shared(), shared);
    EXPECT_EQ(sprite->material.Get(), nullptr);
}

TEST_F(NEraseElementViewTest, AClipGivesWayOnlyToOneOfItsRankAndLeavesNothingBehind) {
    int ends = 0;
    EXPECT_FLOAT_EQ(view.PlayAnimation("open", 100, [&] { ++ends; }), 1);
    Loop::Frames(5, 0.1);
    EXPECT_GT(door.transform().LocalPosition().x, 20);
    EXPECT_EQ(view.PlayAnimation("open", 0, [&] { ends += 10; }), 0);  // refused, and told so
    EXPECT_EQ(ends, 10);
    EXPECT_GT(view.PlayAnimation("open", 100), 0);
    // The second start puts the door back to 10 at once, before a frame has passed, so the new
    // clip does not begin from where the old one was stopped.
    EXPECT_FLOAT_EQ(door.transform().LocalPosition().x, 10);
    Loop::Frames(5, 0.1);

    view.Release(true);
    EXPECT_EQ(piece.view, nullptr);
    EXPECT_EQ(&NEraseElementPool::Instance()->Get("Piece", board), &view);
    EXPECT_FLOAT_EQ(door.transform().LocalPosition().x, 10);
}

TEST_F(NEraseElementViewTest, LandsOnItsFootAndEndsInItsPlace) {
    // The coefficient is 0.8 up to a speed of 1000, 1.0 at 1500 and 1.2 at 5000, so slow and fast
    // landings stay within these bounds.
    for (const auto& [speed, k] : {std::pair{999, 0.8f}, {1000, 0.8f}, {1500, 1.0f}, {5000, 1.2f}})
        EXPECT_FLOAT_EQ(NEraseElementView::GetSpeedCoefficient(static_cast<float>(speed)), k);

    const auto& anchor = *view.sceneObject().Find("anchor");
    view.DoBounce({64, 64}, {0, 1}, 2000, false);
    Loop::Frames(4, 0.015);
    EXPECT_LT(view.transform().LocalPosition().y, 60);
    EXPECT_LT(anchor.transform().LocalScale().y, 0.95f);
    // The squeeze is centred 50 units below the middle, so the piece is pressed against its foot
    // and not towards its centre.
    EXPECT_FLOAT_EQ(anchor.transform().LocalPosition().y, -50);
    Loop::Frames(40, 0.015);
    EXPECT_EQ(view.transform().LocalPosition(), Vector3(64, 64));
    EXPECT_EQ(anchor.transform().LocalScale(), Vector3(1, 1, 1));
    EXPECT_EQ(anchor.transform().LocalPosition(), Vector3());

    view.DoBounce({64, 64}, {0, 1}, 2000, false);
    view.SetPosition(Vector2{500, 500});  // whoever moves it on is not drawn back
    Loop::Frames(40, 0.015);
    EXPECT_EQ(view.transform().LocalPosition(), Vector3(500, 500));

    view.DoBounce({64, 64}, {0, 1}, 2000, false);
    Loop::Frames(4, 0.015);
    view.DoRenderScaleByRotatedAxis(45, {0.7f, 1.2f}, 0.1f);  // it gathers into a special before it rests
    // The gathering takes over in the middle of a bounce, so the offset of the anchor must be
    // cancelled at once: no frame runs between the call and this check.
    EXPECT_LT(Vector2(view.root().transform().Position() - view.transform().Position()).Length(), 0.01f);
}
