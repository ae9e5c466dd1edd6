#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Background.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/window/Screen.h"

namespace {

// A white strip that shows only through a mask.
struct Masked : Renderer {
    DESCRIBED(Masked, Renderer)
public:
    Ref<Sprite> mask;
    void Draw(DrawList& list) override {
        const auto quad = SpriteQuad(Sprite::White(), {-50, 20, 100, 30});
        // The mask spans x -10 to 10 and y 25 to 45. With a picture whose left half is clear, only
        // x 0 to 10 of the strip remains.
        list.PushMask(Mask::Of(*mask, {-10, 25, 20, 20}, {}));
        list.AddQuads(quad, {}, {});
        list.PopMask();
    }
};
DESCRIBE(Masked) {}

// Draws a scene of 100 x 100 units at one pixel each, and looks at its pixels.
struct Picture : testing::Test {
    void SetUp() override {
        // An empty list probes for a device. GTEST_SKIP leaves only this function, with camera
        // still null, so a derived SetUp must check IsSkipped before it goes on.
        if (!Gpu::Submit({})) GTEST_SKIP() << "no graphics device can be had here";
        camera = &SceneObject::Create("camera").AddComponent<Camera>();
        camera->height = 100;
        camera->background = {0, 0, 1};
        camera->target = &RenderTexture::Create("picture", 100, 100);
    }
    ~Picture() override { Loop::Reset(); }

    // The sprite is centred on x, y: at -30 with size 20 it covers -40 to -20.
    SpriteRenderer& Add(float x, float y, const Color& color, float size = 20) {
        auto& made = SceneObject::Create("sprite").AddComponent<SpriteRenderer>();
        made.transform().SetLocalPosition({x, y});
        made.sprite = &Sprite::White();
        made.color = color;
        made.size = {size, size};
        return made;
    }
    Pixels Taken() {
        camera->Render();
        return camera->target->Read();
    }
    static std::string At(const Pixels& pixels, int x, int y) {  // from the centre, y upwards
        // Rows count from the top, so y = 49 is row 0 and y = -50 is row 99; x and y must stay
        // within -50 to 49.
        const uint8_t* at = pixels.At(x + 50, 49 - y);
        return Format("{0} {1} {2} {3}", at[0], at[1], at[2], at[3]);
    }
    static Pixels Half() {  // clear and white
        Pixels pixels(20, 20);
        // 40 bytes are ten texels of four channels, so columns 10 to 19 turn white and opaque.
        for (int y = 0; y < 20; ++y) std::fill_n(pixels.At(10, y), 40, 255);
        return pixels;
    }
    Ref<Camera> camera;
};

}  // namespace

TEST_F(Picture, ShowsSpritesWhereTheyAreInTheirColours) {
    Add(-30, 0, {1, 0, 0});
    // Half of yellow over the blue background gives 128 128 127, and the picture itself stays
    // opaque.
    Add(30, 20, {1, 1, 0, 0.5f});
    Add(0, -30, {1, 1, 1}).material.Own().SetColor("_Color", {0, 1, 0});
    auto& glow = Add(-30, 5, {0, 1, 0}, 4);
    glow.sortingLayer = SortingLayer::Effect;
    glow.material = Material::Shared("additive");
    Add(30, -30, {1, 0, 0}).material = Material::Shared("grey");
    // It covers x 30 to 40 of the grey square below. There 76 is halved to 38, while x = 25 keeps
    // the plain 76, which is about 0.299 of 255. The higher sortingOrder puts it on top.
    auto& shade = Add(35, -30, {0.5f, 0.5f, 0.5f}, 10);
    shade.sortingOrder = 1;
    shade.material = Material::Shared("multiply");
    Add(0, 40, {1, 0, 0}).material.Own().SetColor("_AddColor", {0, 0, 1, 0});
    const Pixels seen = Taken();
    EXPECT_EQ(At(seen, 0, 0), "0 0 255 255");
    EXPECT_EQ(At(seen, -30, 0), "255 0 0 255");
    EXPECT_EQ(At(seen, 30, 20), "128 128 127 255");
    EXPECT_EQ(At(seen, 0, -30), "0 255 0 255");
    EXPECT_EQ(At(seen, -30, 5), "255 255 0 255");
    EXPECT_EQ(At(seen, 25, -30), "76 76 76 255");
    EXPECT_EQ(At(seen, 35, -30), "38 38 38 255");
    EXPECT_EQ(At(seen, 0, 40), "255 0 255 255");
}

TEST_F(Picture, MasksAndAreasHideWhatLiesBeyond) {
    auto& half = Sprite::Create(Texture::Create("half", Half()));  // its left half is clear
    auto& limited = Add(-30, 0, {1, 0, 0});
    // The area holds two corners, measured from the sprite's own centre: x = -25 lies 5 to the
    // right of it and shows, x = -35 lies 5 to the left and is hidden.
    limited.material.Own().SetVector("_MaskArea", {0, -50, 50, 50});
    Add(30, 0, {1, 0, 0}, 40).material.Own().SetTexture("_MaskTex", half.texture);  // hides the view's right half

    auto& cover = Add(0, -35, {0, 0, 0}, 50);
    cover.material = Material::Shared("holes");
    // These corners are in scene units, unlike those of _MaskArea: the first hole surrounds 0,
    // -35, where the cover has its centre. The second lies outside the view.
    cover.material.Own().SetVectors("_RectArr", {{-5, -40, 5, -30}, {100, 100, 110, 110}});

    SceneObject::Create("masked").AddComponent<Masked>().mask = &half;

    const Pixels seen = Taken();
    const std::string clear = "0 0 255 255", red = "255 0 0 255", white = "255 255 255 255";
    const struct {
        int x, y;
        std::string color;
    } expected[] = {{-25, 0, red},           {-35, 0, clear}, {12, 0, clear},  {30, 0, clear},  {0, -35, clear},
                    {-20, -35, "0 0 0 255"}, {5, 35, white},  {-5, 35, clear}, {15, 35, clear}, {5, 48, clear}};
    for (const auto& [x, y, color] : expected) EXPECT_EQ(At(seen, x, y), color) << x << ", " << y;
}

TEST_F(Picture, ACoverWithoutHolesHasNoneOfAnEarlierOne) {
    auto& cover = Add(0, 0, {0, 0, 0}, 50);
    cover.material = Material::Shared("holes");
    cover.material.Own().SetVectors("_RectArr", {{-5, -5, 5, 5}});
    EXPECT_EQ(At(Taken(), 0, 0), "0 0 255 255");
    EXPECT_EQ(At(Taken(), 20, 0), "0 0 0 255");
    // The hole ends at x = 5, so x = 20 is 15 away from it and within a rim of 30.
    cover.material.Own().SetVectors("_RimArr", {{30, 0, 0, 0}});
    EXPECT_NE(At(Taken(), 20, 0), "0 0 0 255") << "within a wider rim";
    // Both ways of having no holes are tried, an array never set and one set to empty. A hole kept
    // from the earlier draws would show blue at the centre.
    for (const bool isSet : {false, true}) {
        cover.material = Material::Shared("holes");
        if (isSet) cover.material.Own().SetVectors("_RectArr", {});
        EXPECT_EQ(At(Taken(), 0, 0), "0 0 0 255");
    }
}

TEST_F(Picture, OneCameraShowsWhatAnotherDrew) {
    auto& inner = SceneObject::Create("inner").AddComponent<Camera>();
    // Far enough away that neither camera sees the other's sprites: this one covers x 975 to 1025
    // and y -25 to 25, one pixel a unit.
    inner.transform().SetLocalPosition({1000, 0});
    inner.height = 50;
    inner.background = {0, 0, 0, 0};
    inner.target = &RenderTexture::Create("inner", 50, 50);
    Add(1000, 15, {0, 1, 0}, 20);
    Add(0, 0, {1, 1, 1}, 50).sprite = &Sprite::Create(*inner.target);
    // This has to come before Taken, which draws the inner target as a sprite.
    ASSERT_TRUE(inner.Render());
    const Pixels seen = Taken();
    EXPECT_EQ(At(seen, 0, 15), "0 255 0 255");
    EXPECT_EQ(At(seen, 0, -15), "0 0 255 255");  // clear there
    EXPECT_EQ(inner.ToScreen({1025, 0}), (Vector2{50, 25}));
    EXPECT_EQ(inner.ToWorld({0, 50}), Vector3(975, 25));
    // Rows 40 to 49 from below are y 15 to 25, all within the green square, which spans y 5 to 25.
    const Pixels part = inner.target->Read(0, 40, 50, 10);  // the top rows, counted from below
    EXPECT_EQ(part.height, 10);
    EXPECT_EQ(part.ColorAt(25, 5), (Color{0, 1, 0}));

    // A mask of one byte a pixel, drawn by a list of its own.
    auto& mask = RenderTexture::Create("mask", 10, 10, TextureFormat::Coverage);
    DrawList list;
    View view;
    view.target = &mask;
    view.size = {10, 10};
    view.background = Color{0, 0, 0, 0};
    list.Begin(view);
    // The view is 10 x 10 around 0, 0, so this quad fills the upper right quarter: columns 5 to 9
    // and rows 0 to 4 from the top. Alpha 0.5 is read back as 128 in the fourth channel.
    list.AddQuads(SpriteQuad(Sprite::White(), {0, 0, 5, 5}), {}, {nullptr, nullptr, {1, 1, 1, 0.5f}});
    ASSERT_TRUE(Gpu::Submit(list));
    EXPECT_EQ(mask.Read().At(7, 2)[3], 128);
    EXPECT_EQ(mask.Read().At(7, 7)[3], 0);
}

TEST_F(Picture, EverythingComesBackAfterALostContext) {
    Add(0, 0, {1, 1, 1}).sprite = &Sprite::Create(Texture::Create("half", Half()));
    const Pixels before = Taken();
    Gpu::Restart();
    EXPECT_EQ(Taken().bytes, before.bytes);
    // Without this, two equally empty pictures would pass the comparison above.
    EXPECT_EQ(At(before, 5, 0), "255 255 255 255");
}

TEST_F(Picture, WhatCannotBeDrawnIsToldAndLeftOut) {
    LogCapture log;
    Add(-30, 0, {1, 1, 1}).sprite = &Sprite::Create(Texture::Create("nothing", 0, 5, TextureFormat::Color));
    auto& gone = Add(0, 0, {1, 0, 0});
    gone.sprite = &Sprite::Create(Texture::Create("gone", Half()));
    gone.sprite->texture->Release();
    // Releasing the texture also empties the reference to the sprite made from it.
    EXPECT_FALSE(gone.sprite);
    Add(30, 0, {1, 1, 1}).transform().SetLocalScale(0);
    auto& lost = Add(0, 30, {1, 1, 1});
    lost.transform().SetLocalPosition({NAN, 30});
    const Pixels seen = Taken();
    for (int x = -49; x < 50; ++x) EXPECT_EQ(At(seen, x, 0), "0 0 255 255");

    camera->target = &RenderTexture::Create("flat", 100, 0);
    EXPECT_EQ(Taken().width, 0);
    EXPECT_TRUE(log.Has("flat cannot be drawn: it measures 100 x 0"));
    camera->target->Release();
    // Nothing is checked afterwards; the camera has only to get through a render whose target was
    // released.
    camera->Render();
}

TEST_F(Picture, AScreenshotOfAnotherShapeHasBars) {
    camera->sceneObject().DestroyNow();
    Add(0, 0, {1, 1, 1}, 5000);
    Screen::width = 200, Screen::height = 100;
    // The 200 x 100 view shrinks to 100 x 50 in the square picture and fills rows 25 to 74. Row 30
    // is therefore white, and rows 20 and 80 are bars.
    const Pixels wide = Drawing::Screenshot(), square = Drawing::Screenshot(100, 100);
    Screen::width = 1364, Screen::height = 768;
    EXPECT_EQ(wide.width, 200);
    EXPECT_EQ(wide.At(0, 0)[0], 255);
    EXPECT_EQ(square.At(50, 20)[0], 0);
    EXPECT_EQ(square.At(50, 30)[0], 255);
    EXPECT_EQ(square.At(50, 80)[0], 0);
}

TEST_F(Picture, WhatWasTakenFromTheDeviceComesBackWhenItIsDrawn) {
    const AssetFolder folder;
    Half().Save(folder.path + "/half.png");
    Add(0, 0, {1, 1, 1}).sprite = &Sprite::Load("half");
    Taken();
    const size_t before = Gpu::TextureBytes();
    // The largest possible count, so that even the picture drawn just now is old enough to be
    // freed.
    Texture::FreeUnused(~0u);
    EXPECT_LT(Gpu::TextureBytes(), before);
    EXPECT_EQ(At(Taken(), 5, 0), "255 255 255 255");
    EXPECT_EQ(Gpu::TextureBytes(), before);
}

TEST_F(Picture, ScarceMemoryTakesWhatWasDrawnLongestAgo) {
    const AssetFolder folder;
    for (const char* file : {"/old.png", "/new.png"}) Half().Save(folder.path + file);
    SpriteRenderer& shown = Add(0, 0, {1, 1, 1});
    for (const char* name : {"old", "new"}) {
        shown.sprite = &Sprite::Load(name);
        Taken();
        // Once drawn, the picture loses its file, so texels that are dropped from here on cannot
        // be decoded again. White at the end proves that those of the newer one were kept.
        std::filesystem::remove(folder.path + "/" + name + ".png");
    }
    EXPECT_EQ(shown.sprite->texture->OpacityAt({0.9f, 0}), 1) << "a touch decodes nothing";
    Texture::FreeUnused(~0u, Gpu::TextureBytes());
    EXPECT_EQ(At(Taken(), 5, 0), "255 255 255 255");
}

TEST_F(Picture, WhatWasDecodedAheadIsNotDecodedAgainWhenMemoryIsScarce) {
    const AssetFolder folder;
    Half().Save(folder.path + "/half.png");
    Sprite& sprite = Sprite::Load("half");
    Add(0, 0, {1, 1, 1}).sprite = &sprite;
    bool isReady = false;
    // The callback writes to a local variable, so frames are run until it has come, before the
    // test goes on.
    Texture::Prepare(sprite.texture, [&] { isReady = true; });
    while (!isReady) Loop::Frame(0.001);
    std::filesystem::remove(folder.path + "/half.png");
    Texture::FreeUnused(Gpu::Submits());
    EXPECT_EQ(At(Taken(), 5, 0), "255 255 255 255");
}

// As if there were a window.
struct Watched : Picture {
    void SetUp() override {
        Picture::SetUp();
        // A skip in the base leaves camera null, and the next line would use it.
        if (IsSkipped()) return;
        camera->target = {};
        Gpu::UseStandIn(true);
        Drawing::hasWindow = true;
    }
    ~Watched() override {
        Drawing::hasWindow = false;
        Gpu::UseStandIn(false);
    }
    static unsigned DrawnOf(int frames) {
        const unsigned before = Drawing::drawnFrames;
        Loop::Frames(frames);
        return Drawing::drawnFrames - before;
    }
};

TEST_F(Watched, AStandInTakesAndFreesPicturesAsAWindowDoes) {
    const AssetFolder folder;
    Half().Save(folder.path + "/half.png");
    Add(0, 0, {1, 1, 1}).sprite = &Sprite::Load("half");
    EXPECT_EQ(DrawnOf(1), 0u) << "it is still decoded";
    Background::Wait();
    EXPECT_EQ(DrawnOf(1), 1u);
    EXPECT_GT(Gpu::TextureBytes(), 0u);
    Texture::FreeUnused(~0u);
    EXPECT_EQ(Gpu::TextureBytes(), 0u);
    // It must live to the end of the test: while it exists, a frame is drawn though the sprite's
    // picture is still missing.
    const Drawing::Cover cover;
    EXPECT_EQ(DrawnOf(1), 1u) << "what lies below a cover may come later";
    Background::Wait();
    EXPECT_EQ(DrawnOf(1), 1u) << "and is drawn once it has come";
}

TEST_F(Watched, NoFrameDecodesWhatWasOnItsWayToALostContext) {
    const AssetFolder folder;
    Half().Save(folder.path + "/half.png");
    Add(0, 0, {1, 1, 1}).sprite = &Sprite::Load("half");
    EXPECT_EQ(DrawnOf(1), 0u) << "it is decoded beside the frames";
    Background::Wait();
    // The decoding is done, but no frame has taken its result to the device yet.
    Gpu::Restart();
    EXPECT_EQ(DrawnOf(1), 0u) << "and is once more";
    Background::Wait();
    EXPECT_EQ(DrawnOf(1), 1u);
}

TEST_F(Watched, TheScreenWaitsForNoOtherWork) {
    const AssetFolder folder;
    Half().Save(folder.path + "/half.png");
    std::atomic<bool> isLong = true;
    // Each job blocks its thread until isLong turns false; the comma makes it return 0 afterwards.
    for (int i = 0; i < 9; ++i) Background::Run([&] { return isLong.wait(true), 0; }, [](int) {});
    Add(0, 0, {1, 1, 1}).sprite = &Sprite::Load("half");
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    unsigned drawn = 0;
    while (drawn == 0 && std::chrono::steady_clock::now() < end) drawn = DrawnOf(1);
    EXPECT_EQ(drawn, 1u);
    // The jobs refer to this local variable, so they must be released and waited for before it
    // goes. Calling Wait first would never return.
    isLong = false;
    isLong.notify_all();
    Background::Wait();
}

TEST_F(Watched, AFrameIsDrawnOnlyWhenItLooksOtherThanTheLastOne) {
    Texture& texture = Texture::Create("own", 4, 4, TextureFormat::Color);
    SpriteRenderer& shown = Add(0, 0, {1, 1, 1});
    shown.sprite = &Sprite::Create(texture);
    const uint8_t pixel[4] = {255, 255, 255, 255};
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"the first one", [] {}},
        {"something has moved",
         [&] {
             shown.transform().SetLocalPosition({5, 5});
         }},
        {"its texture has changed", [&] { texture.Write(0, 0, 1, 1, pixel); }},
        {"a photo was taken", [&] { camera->Render(); }},
        {"the window was covered", Drawing::Redraw},
    };
    // Each change must cause one drawing in five frames: none would miss the change, and more
    // would repeat an equal picture.
    for (const auto& [why, change] : changes) {
        change();
        EXPECT_EQ(DrawnOf(5), 1u) << why;
    }
}

TEST_F(Watched, WhatSwaysForEverIsDrawnSeldomUnlessSomethingElseMoves) {
    auto& swaying = Add(0, 0, {1, 1, 1}).transform();
    auto& flying = Add(0, 0, {1, 1, 1}).transform();
    // 9 units in 9 seconds is one a second, so 60 frames bring x to 1. It moves on in every frame,
    // though only about every third is drawn.
    Tween(swaying).MoveTo({9, 0}, 9).Ease(Easing::Linear).Loop(-1);
    EXPECT_NEAR(DrawnOf(60), 20, 2);
    EXPECT_NEAR(swaying.LocalPosition().x, 1, 0.1f);
    Tween(flying).MoveTo({0, 9}, 1);
    EXPECT_NEAR(DrawnOf(60), 60, 2);
    EXPECT_NEAR(swaying.LocalPosition().x, 2, 0.1f);
    // Gives the loop time to fall back to the slow pace after the other tween has ended.
    DrawnOf(90);
    EXPECT_NEAR(DrawnOf(60), 20, 2) << "it is calm again";
}
