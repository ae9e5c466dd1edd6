#include <cstdlib>
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/window/Screen.h"

namespace {

// Draws a scene of 100 x 100 units at one pixel each, and looks at its pixels.
struct Picture : testing::Test {
    void SetUp() override {
        if (!Gpu::Submit({})) GTEST_SKIP() << "no graphics device can be had here";
        camera = &SceneObject::Create("camera").AddComponent<Camera>();
        camera->height = 100;
        camera->background = {0, 0, 1};
        camera->target = &RenderTexture::Create("picture", 100, 100);
    }
    ~Picture() override { Loop::Reset(); }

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
        const uint8_t* at = pixels.At(x + 50, 49 - y);
        return Format("{0} {1} {2} {3}", at[0], at[1], at[2], at[3]);
    }
    Ref<Camera> camera;
};

}  // namespace

TEST_F(Picture, ShowsSpritesWhereTheyAreInTheirColours) {
    Add(-30, 0, {1, 0, 0});
    Add(30, 20, {1, 1, 0, 0.5f});
    auto& grey = Add(0, -30, {1, 1, 1});
    grey.material.Own().SetColor("_Color", {0, 1, 0});
    auto& glow = Add(-30, 5, {0, 1, 0}, 4);
    glow.sortingLayer = SortingLayer::Effect;
    glow.material = Material::Shared("additive");
    const Pixels seen = Taken();
    EXPECT_EQ(At(seen, 0, 0), "0 0 255 255");
    EXPECT_EQ(At(seen, -30, 0), "255 0 0 255");
    EXPECT_EQ(At(seen, 30, 20), "128 128 127 255");
    EXPECT_EQ(At(seen, 0, -30), "0 255 0 255");
    EXPECT_EQ(At(seen, -30, 5), "255 255 0 255");
    seen.Save("/tmp/draw1.png");
}
