/*
 * Builds small object trees and checks the helpers that search, order, change, animate and lay
 * them out. One fixture holds a fixed tree with repeated names, so that each search shows which of
 * several matches it prefers; the other holds a canvas with images placed by numbers. Destroying,
 * particles and movements need frames to take effect, so the tests step the loop between acting
 * and looking. Both fixtures reset the loop at their end, as the scene is shared.
 */
#include <gtest/gtest.h>

#include "core/bus/NComponentBase.h"
#include "core/numbers/GeometryUtils.h"
#include "core/scene/EffectUtils.h"
#include "core/scene/LayoutUtils.h"
#include "core/scene/SceneUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

using namespace GameUtils;

namespace {

// root -- a -- x        The icons are images on "b" and on both "x".
//      |- b -- x
//      |- a (the second)
struct Tree : testing::Test {
    // The members are created in this order, which puts parents before their children and fixes
    // the order among siblings.
    SceneObject& root = SceneObject::Create("root");
    SceneObject& a = SceneObject::Create("a", &root);
    SceneObject& ax = SceneObject::Create("x", &a);
    SceneObject& b = SceneObject::Create("b", &root);
    SceneObject& bx = SceneObject::Create("x", &b);
    SceneObject& second = SceneObject::Create("a", &root);
    ~Tree() override { Loop::Reset(); }
};

struct Binder : NComponentBase {
    DESCRIBED(Binder, NComponentBase)
public:
    std::string calls;
    void OnReward() { calls += "reward "; }
    void OnClose() { calls += "close "; }
};
DESCRIBE(Binder) {
    HANDLER(OnReward);
    HANDLER(OnClose);
}

}  // namespace

TEST_F(Tree, IsSearchedByNameAndType) {
    // Of the two direct children named "a" the last one is found, but of the deeper "x" the first.
    EXPECT_EQ(FindChildRecursive(root, "a"), &second);
    EXPECT_EQ(FindChildRecursive(root, "x"), &ax);
    EXPECT_EQ(FindChildTransform(root, "a"), &a);
    // FindChildTransform looks at direct children alone, and "x" lies one level deeper.
    EXPECT_FALSE(FindChildTransform(root, "x"));

    auto& onRoot = root.AddComponent<Image>();
    auto& onB = b.AddComponent<Image>();
    auto& onX = bx.AddComponent<Image>();
    // The search leaves out the object it starts from, though the root has an image too.
    EXPECT_EQ(FindChildTypeRecursive<Image>(root), &onB);
    EXPECT_EQ(FindChildRecursiveNameAndType<Image>(root, "x"), &onX);
    EXPECT_EQ(FindParentType<Image>(ax), &onRoot);
    b.SetActive(false);
    std::vector<Ref<Image>> found;
    // Inactive objects count here, and the root does not. The active search below is the reverse:
    // it skips "b" with its child and includes the root.
    EXPECT_EQ(FindChildTypeRecursive(root, found).size(), 2u);
    EXPECT_EQ(FindChildTypeRecursiveActive(root, found).back(), &onRoot);
    EXPECT_FALSE(GetComponentInSelfOrChild<Button>(root));

    Ref<Image> image;
    // The result tells whether a component was added; either way the reference is filled.
    EXPECT_FALSE(GetOrAddComponent(b, image));
    EXPECT_TRUE(GetOrAddComponent(second, image));
    EXPECT_EQ(&GetOrAddComponent<Image>(second), image.Get());
}

TEST_F(Tree, OrdersItsObjectsAsInAWalk) {
    EXPECT_EQ(CompareHierarchy(a, a), 0);
    EXPECT_LT(CompareHierarchy(root, ax), 0);
    EXPECT_GT(CompareHierarchy(bx, b), 0);
    // Under the common parent the branches have the places 0 and 2, and the result is their
    // difference, not just a sign.
    EXPECT_EQ(CompareHierarchy(ax, second), -2);
    EXPECT_LT(CompareHierarchy(ax, SceneObject::Create("other root")), 0);
}

TEST_F(Tree, IsChangedAsAWhole) {
    auto& sprite = bx.AddComponent<SpriteRenderer>();
    SetRenderLayerAndOrder(root, "Effect", 7);
    EXPECT_EQ(sprite.sortingLayer, SortingLayer::Effect);
    EXPECT_EQ(sprite.sortingOrder, 7);
    SetLayerRecursive(b, 3);
    EXPECT_EQ(bx.layer, 3);
    EXPECT_EQ(ax.layer, 0);

    auto& picture = a.AddComponent<Image>();
    auto& button = ax.AddComponent<Image>();
    ax.AddComponent<Button>();
    DisableRaycastTargetRecursive(root);
    EXPECT_FALSE(picture.takesTouches);
    // An image that belongs to a button keeps taking touches, otherwise the button would go dead.
    EXPECT_TRUE(button.takesTouches);

    HideIncludeChild(&a);
    // The child's own flag is cleared too, so showing the parent again would not bring the child
    // back by itself.
    EXPECT_FALSE(a.IsActiveSelf() || ax.IsActiveSelf());
    RemoveAllChildren(&root);
    // The children are destroyed with the next frame and are still counted until then.
    EXPECT_EQ(root.ChildCount(), 3);
    Loop::Frame(0.1);
    EXPECT_EQ(root.ChildCount(), 0);
    RemoveAllChildrenImmediate({});
}

TEST_F(Tree, BindsButtonsNamedLikeHandlers) {
    auto& binder = root.AddComponent<Binder>();
    std::vector<Ref<Button>> buttons;
    for (SceneObject* object : {&a, &ax, &b, &bx}) buttons.push_back(&object->AddComponent<Button>());
    a.name = "OnReward", ax.name = "OnClose", b.name = bx.name = "OnClose";
    // Objects inactive during the binding are passed over. They are woken before the clicks, so a
    // missing call proves that they were never bound, not merely asleep.
    b.SetActive(false);
    binder.BindBtns(root);
    b.SetActive(true);
    for (const auto& button : buttons) button->Click();
    EXPECT_EQ(binder.calls, "reward close ");
}

TEST_F(Tree, KnowsHowLongItsEffectsLast) {
    auto& one = a.AddComponent<ParticleSystem>();
    auto& other = ax.AddComponent<ParticleSystem>();
    one.delay = 1, one.duration = 2, one.lifetime = {3, 3};
    other.rate = 0, other.lifetime = {0.5f, 4.5f};
    // The first system comes to 4, its delay of 1 plus its lifetime of 3, with the duration of 2
    // running meanwhile. The other lasts for its longest lifetime, 4.5, and wins.
    EXPECT_EQ(ParticleSystemLength(root), 4.5f);
    other.emits = false;
    EXPECT_EQ(ParticleSystemLength(root), 4);
    one.isLooping = true;
    // A looping system has no end, which is told by -1.
    EXPECT_EQ(ParticleSystemLength(a), -1);
    SetParticleSystemUseUnscaledTime(a, true, true);
    EXPECT_TRUE(other.usesRealTime);

    PlayParticalSystem(a);
    // The 1.2 s are needed to get past the delay of 1 s.
    Loop::Frames(12, 0.1);
    EXPECT_GT(one.Count(), 0);
    StopParticalSystem(a);
    Loop::Frame(0.1);
    EXPECT_EQ(one.Count(), 0);
}

TEST_F(Tree, PlaysClipsByTheirPlace) {
    auto& player = root.AddComponent<ClipPlayer>();
    auto clip = std::make_shared<Clip>();
    clip->length = 2;
    // The empty path means the player's own object, whose x goes from 5 to 9 in two seconds.
    clip->tracks.push_back({"", "x", Curve({{0, 5}, {2, 9}})});
    player.AddClip("move", clip);
    float length = 1;
    EXPECT_FALSE(PlayWithClipIndex(player, 1, length));
    // A place without a clip also sets the length to 0, so the old 1 does not linger.
    EXPECT_EQ(length, 0);
    EXPECT_TRUE(PlayWithClipIndex(player, 0, length));
    EXPECT_EQ(length, 2);
    EXPECT_EQ(GetAnimationClipLength(&player, "move"), 2);
    EXPECT_EQ(GetAnimationClipLength({}, "move"), 0);
    Loop::Frames(10, 0.1);
    ResetAnimation(root, "move");
    Loop::Frame(0.1);
    // After a second of movement the reset returns x to the value at the clip's start.
    EXPECT_EQ(root.transform().LocalPosition().x, 5);
}

TEST(Geometry, ComparesAndMeasures) {
    EXPECT_TRUE(FloatEqual(0, 0.000001f));
    EXPECT_FALSE(FloatApproximateEqual(0, 0.011f));
    EXPECT_TRUE(VectorEqual({1, 2, 3}, {1, 2, 3}) && !VectorEqual({1, 2, 3}, {1, 2, 3.1f}));
    EXPECT_TRUE(NearlyVectorZero({-5, 0, 0}));
    EXPECT_FALSE(NearlyVectorZero({0.01f, 0, 0}));
    // A rough estimate: sides of 3 and 4 would measure exactly 5. The variant for points below
    // ignores the height difference of 50.
    EXPECT_EQ(FastDistance(3.9f, -4.2f), 6);
    EXPECT_EQ(FastDistance({1, 50, 1}, {4, 0, 5}), 6);
    // Progress outside 0 to 1 is held at the ends.
    EXPECT_EQ(CircBoth(0, 10, 2, 0.5f), 10);
    EXPECT_EQ(CircBoth(0, 10, -1, 0.5f), 0);
    EXPECT_EQ(CircBoth(0, 10, 0.5f, 0.5f), 5);
    // Three points are weighted 1/4, 1/2 and 1/4 at the middle, so x is 5 + 5 and y is 10.
    EXPECT_EQ(CalculateCubicBezierPoint(0.5f, {0, 0}, {10, 20}, {20, 0}), Vector3(10, 10));
    EXPECT_TRUE(VectorApproximateEqual(Vector3(Rotate({1, 0}, pi / 2)), {0, 1}));
    EXPECT_TRUE(VectorApproximateEqual(DirToQuat(0, 1, 90) * Vector3(1, 0), {-1, 0}));
    EXPECT_NEAR(JitterDir({3, 0}, 1).Length(), 1, 1e-5);
    EXPECT_EQ(JitterDir({}, 0), Vector2{});
}

namespace {
struct Layout : testing::Test {
    Canvas& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
    Layout() { Loop::Frame(0); }
    // Here x and y mean the middle, unlike in the rectangles the helpers return, where they are
    // the lower left corner.
    RectTransform& Make(Rect area) {  // its middle and size
        auto& image = SceneObject::Create("image", &canvas.sceneObject()).AddComponent<Image>();
        image.rect().SetSize(area.Size());
        image.rect().SetAnchoredPosition({area.x, area.y});
        return image.rect();
    }
    ~Layout() override {
        // The margins are global and would shift the layouts of later tests.
        Screen::unsafe = {};
        Loop::Reset();
    }
};
}  // namespace

TEST_F(Layout, RectanglesOverlapAndContainEachOther) {
    auto& upright = Make({0, 0, 20, 100});
    // The upright one reaches from -10 to 10 across. A neighbour starting exactly at 10 still
    // overlaps, one starting at 11 does not, and an equal rectangle counts as inside.
    const struct {
        Rect other;
        bool overlaps, isInside;
    } cases[] = {{{0, 0, 100, 20}, true, false},  // a cross, with no corner inside
                 {{5, 5, 10, 10}, true, true},
                 {{0, 0, 20, 100}, true, true},
                 {{20, 0, 20, 20}, true, false},  // edge to edge
                 {{21, 0, 20, 20}, false, false}};
    for (const auto& [other, overlaps, isInside] : cases) {
        auto& rect = Make(other);
        EXPECT_EQ(Intersection(upright, rect), overlaps) << other.x << " " << other.width;
        EXPECT_EQ(Contains(upright, rect), isInside) << other.x << " " << other.width;
    }
    canvas.transform().SetLocalScale(2);
    EXPECT_EQ(GetWorldBoundRect(upright), (Rect{-20, -100, 40, 200}));
    // The canvas scale doubles world sizes and drops out again in the canvas's own units.
    EXPECT_EQ(GetRectInCanvas(canvas, upright), (Rect{-10, -50, 20, 100}));
    EXPECT_EQ(GetRelativeBoundRect(canvas.transform(), upright), (Rect{-10, -50, 20, 100}));
}

TEST_F(Layout, SidesAndBordersFollow) {
    auto& panel = Make({0, 0, 100, 100});
    panel.Stretch();
    SetTop(SetRight(SetBottom(SetLeft(panel, 10), 20), 30), 40);
    EXPECT_EQ(panel.OffsetMin(), (Vector2{10, 20}));
    // Right and top are distances inwards, so they are stored with a negative sign.
    EXPECT_EQ(panel.OffsetMax(), (Vector2{-30, -40}));
    AntimatchIPX(panel);
    EXPECT_EQ(panel.OffsetMin(), (Vector2{10, 20}));
    Screen::unsafe = {5, 6, 7, 8};
    AntimatchIPX(panel);
    // Each side moves outwards by its margin: 10 - 5 and 20 - 6 here, -30 + 7 and -40 + 8 below.
    EXPECT_EQ(panel.OffsetMin(), (Vector2{5, 14}));
    EXPECT_EQ(panel.OffsetMax(), (Vector2{-23, -32}));

    auto& image = *Make({0, 0, 100, 50}).GetComponent<Image>();
    // Width halves and height doubles against the image, so the borders become 40 and 20. Twice 40
    // does not fit into 50, so the side borders shrink to 25.
    EXPECT_EQ(GetAdjustedBorders(image, {80, 10, 80, 10}, {0, 0, 50, 100}), (Vector4{25, 20, 25, 20}));
}

TEST_F(Layout, MovesLeaveTheOtherCoordinateAlone) {
    auto& rect = Make({0, 0, 10, 10});
    DoAnchoredPositionX(rect, 10, 1, true);
    Loop::Frames(4, 0.1);
    // Sets y in the middle of the movement; a tween that wrote both coordinates would overwrite
    // the 7.
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, 7});
    Loop::Frame(0.05);
    // The last argument of the movement keeps x at whole numbers on the way.
    EXPECT_EQ(rect.AnchoredPosition().x, std::round(rect.AnchoredPosition().x));
    Loop::Frames(10, 0.1);
    EXPECT_EQ(rect.AnchoredPosition(), (Vector2{10, 7}));
    DoAnchoredPosition(rect, {0, 0}, 1);
    EXPECT_TRUE(Tweens::Has(rect));
}
