/*
 * Checks what lands in a DrawList and in which order renderers are drawn. Quads go in with a
 * matrix and a paint, and the tests read back batches, vertices and masks: what can share a batch,
 * what clipping leaves, what depends on the view. For the order, small renderers write their names
 * into a shared text instead of drawing. The fixture begins a list with the default view and
 * clears the scene afterwards.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace {

// A square of the given half size around its own origin, textured once over.
std::array<Vertex, 4> Square(float half) {
    // Lower left, upper left, upper right, lower right. v runs downwards, so the lower corners
    // have 1.
    return {Vertex{{-half, -half}, {0, 1}}, Vertex{{-half, half}, {0, 0}}, Vertex{{half, half}, {1, 0}},
            Vertex{{half, -half}, {1, 1}}};
}

// Moves only, with no turn and no scaling.
Matrix At(float x, float y) { return Matrix::Place({x, y}, {}, {1, 1, 1}); }

struct Drawing : testing::Test {
    Drawing() { list.Begin({}); }
    ~Drawing() override { Loop::Reset(); }
    DrawList list;
};

// Shared by all Named renderers and not emptied by the fixture, so it must be cleared before each
// DrawAll().
std::string drawn;

struct Named : Renderer {
    DESCRIBED(Named, Renderer)
public:
    bool isCanvas = false;
    bool IsCanvas() const override { return isCanvas; }
    void Draw(DrawList&) override { drawn += sceneObject().name; }
};
DESCRIBE(Named) {}

// Adds an object with a Named renderer. The depth is its z, where less is nearer to the viewer and
// drawn later.
Named& Add(const char* name, SceneObject* parent, SortingLayer layer, int order = 0, float depth = 0) {
    auto& made = SceneObject::Create(name, parent).AddComponent<Named>();
    made.sortingLayer = layer;
    made.sortingOrder = order;
    made.transform().SetLocalPosition({0, 0, depth});
    return made;
}

}  // namespace

TEST_F(Drawing, NeighboursShareABatchUntilSomethingOnlyTheDeviceCanDoDiffers) {
    Material grey, added({}, BlendMode::Additive), multiplied({}, BlendMode::Multiply);
    grey.SetFloat("_grayScale", 1);
    auto& sprite = Sprite::White();
    // Plain, grey and additive quads take turns, so a batch for each material would give nine here
    // instead of one.
    for (int i = 0; i < 3; ++i) {
        list.AddQuads(Square(10), At(0, 0), {});
        list.AddQuads(Square(10), At(0, 0), {sprite.texture.Get(), &grey});
        list.AddQuads(Square(10), At(0, 0), {sprite.texture.Get(), &added, {1, 0.5f, 1, 0.5f}});
    }
    ASSERT_EQ(list.batches.size(), 1);
    // Nine quads of two triangles, 54 indices.
    EXPECT_EQ(list.batches[0].indexCount, 9 * 6);
    EXPECT_EQ(list.batches[0].textureCount, 2);
    // Vertex 4 begins the second quad, the grey one: its effect travels in the vertex and needs no
    // batch of its own. Vertex 8 begins the additive one, which covers nothing of what lies behind
    // it.
    EXPECT_EQ(list.vertices[4].added.a, 255);
    EXPECT_EQ(list.vertices[8].covering, 0);
    EXPECT_EQ(list.vertices[8].color, PackedColor(255, 128, 255, 128));

    // Multiplying and a mask each need a state of the device. That makes one batch for the
    // multiplied quad, one under the mask and one after it, four with the first.
    list.AddQuads(Square(10), At(0, 0), {nullptr, &multiplied});
    list.PushMask(Mask::Of(sprite, {-5, -5, 10, 10}, {}));
    list.AddQuads(Square(10), At(0, 0), {});
    list.PopMask();
    list.AddQuads(Square(10), At(0, 0), {});
    EXPECT_EQ(list.batches.size(), 4);
}

TEST_F(Drawing, WhatIsClippedIsCutWithItsTexture) {
    list.PushClip({0, 0, 100, 100});
    // Clips narrow each other: both together leave x from 0 to 50 and y from 5 to 100. Put in
    // place of the first, the second would let the quad begin at x -10.
    list.PushClip({-50, 5, 100, 100});
    list.AddQuads(Square(10), At(0, 0), {});    // leaves its upper right quarter, less 5
    list.AddQuads(Square(10), At(30, 50), {});  // lies inside
    list.AddQuads(Square(10), At(70, 50), {});  // outside
    list.PopClip();
    list.PopClip();
    list.AddQuads(Square(10), At(2000, 0), {});  // not on the screen
    ASSERT_EQ(list.batches.size(), 1);
    // Two quads are left with six indices each; those outside leave nothing behind.
    EXPECT_EQ(list.indices.Count(), 12);
    Extent place, uv;
    // The first six indices are the quad that was cut.
    for (int i = 0; i < 6; ++i) {
        const auto& at = list.vertices[list.indices[i]];
        place.Add({at.x, at.y}), uv.Add({at.u, at.v});
    }
    EXPECT_EQ(place.Area(), (Rect{0, 5, 10, 5}));
    // The cut at x 0 lies in the middle of the picture, so u begins at 0.5. Of its height of 20
    // the top 5 are left, so v runs from 0 to 0.25.
    EXPECT_EQ(uv.Area(), (Rect{0.5f, 0, 0.5f, 0.25f}));
}

TEST_F(Drawing, AMaskOverTheWholeViewIsMadeForEachView) {
    Material holes;
    holes.SetTexture("_MaskTex", Sprite::White().texture);
    list.AddQuads(Square(10), At(0, 0), {nullptr, &holes});
    list.AddQuads(Square(10), At(20, 0), {nullptr, &holes});
    View narrow;
    narrow.size = {100, 100};
    list.Begin(narrow);
    list.AddQuads(Square(10), At(0, 0), {nullptr, &holes});
    ASSERT_EQ(list.masks.size(), 2u);
    // The mask spans the view once, so u grows by 1/100 for each unit of a view 100 wide. One kept
    // from the view before would have another step.
    EXPECT_NEAR(list.masks[1].uvRight.x, 0.01f, 1e-5f);
}

TEST_F(Drawing, RenderersComeByLayerOrderDepthAndPlaceInTheTree) {
    Add("g", nullptr, SortingLayer::UI);
    Add("c", nullptr, SortingLayer::Element, 1, 5);
    Add("d", nullptr, SortingLayer::Element, 1, -5);  // nearer
    auto& b = Add("b", nullptr, SortingLayer::Element);
    // An order of 99 does not lift it above the Element layer: the layer decides first, then the
    // order, then the depth.
    Add("a", nullptr, SortingLayer::Ground, 99);
    Add("f", nullptr, SortingLayer::GameUI).isCanvas = true;
    Add("e", nullptr, SortingLayer::Effect);
    // DrawAll() leaves out what lies below a canvas, as that is for the canvas to draw; the one
    // here draws only its own name.
    Add("x", &SceneObject::FindRoot("f")->transform().sceneObject(), SortingLayer::Default);  // the canvas's own
    Add("y", nullptr, SortingLayer::Default).SetEnabled(false);
    Add("z", nullptr, SortingLayer::Default).sceneObject().layer = 5;
    View view;
    // All layers but the fifth, so "z" is not seen. "y" is left out because it is disabled.
    view.layers = ~(1u << 5);
    list.Begin(view);
    drawn.clear();
    Renderer::DrawAll(list);
    EXPECT_EQ(drawn, "abcdefg");

    Add("B", nullptr, SortingLayer::Element).sceneObject().SetSiblingIndex(0);
    b.SetSortingLayer("UponGameUI");
    LogCapture log;
    // Names of layers must match in case. An unknown one is logged and changes nothing, so "b"
    // stays between "f" and "g".
    b.SetSortingLayer("upongameui");
    EXPECT_TRUE(log.Has("no sorting layer"));
    drawn.clear();
    Renderer::DrawAll(list);
    EXPECT_EQ(drawn, "aBcdefbg");
}
