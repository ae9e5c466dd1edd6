/*
 * Checks how pictures become sprites: how they are found in atlases and single files, how encoded
 * bytes are decoded or refused, and how a sprite is cut into quads. The fixture owns a folder of
 * assets, which a test fills before its first load. Expected values come from the sizes and
 * borders given in the tests, and problems are looked up in a captured log.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/draw/SpriteShape.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"

namespace {

struct Sprites : testing::Test {
    AssetFolder folder;
    static Pixels Checkered(int width, int height) {
        Pixels pixels(width, height);
        // Every second texel gets 200 in all four channels and the others stay clear. Only an odd
        // width gives a chequered pattern; an even one gives upright stripes.
        for (int i = 0; i < width * height; i += 2) std::fill_n(&pixels.bytes[i * 4], 4, 200);
        return pixels;
    }
};

}  // namespace

TEST_F(Sprites, AreFoundInAtlasesAndFilesInAnyLetterCase) {
    folder.Write("Atlas/board_0.png", Checkered(64, 32).ToPng());
    folder.Write("Avatar.jpg", Checkered(5, 7).ToJpg());
    // Besides good entries, the index holds a texture without a file, a texture number beyond the
    // list and a value that is no object. None of them may spoil the others.
    folder.Write("Atlas/board.json", R"({"textures": ["board_0.png", "lost.png"], "pictures": {
        "Element/red": {"texture": 0, "rect": [16, 8, 32, 16], "size": [20, 10], "reach": [1, 2, -3, 4],
                        "border": [3, 4, 5, 6], "pivot": [0, 0.5]},
        "Element/lost": {"texture": 1, "rect": [0, 0, 1, 1]}, "Element/odd": {"texture": 9},
        "Element/coin_4x2": {"texture": 0, "rect": [0, 0, 8, 4]}, "Element/none": 7}})");
    folder.Write("Atlas/broken.json", "{");
    folder.Write("Art.xml", R"(<Image sprite="Element/red" hasNativeSize="yes"/>)");
    LogCapture log;
    const Sprite& red = Sprite::Load("element/RED");
    EXPECT_EQ(red.size, (Vector2{20, 10}));
    EXPECT_EQ(red.pivot, (Vector2{0, 0.5f}));
    // The rect spans x 16 to 48 of 64 and y 8 to 24 of 32, both 0.25 to 0.75. v grows downwards,
    // so the lower edge has the larger one.
    EXPECT_EQ(red.uvLowerLeft, (Vector2{0.25f, 0.75f}));
    EXPECT_EQ(red.uvUpperRight, (Vector2{0.75f, 0.25f}));
    EXPECT_EQ(red.border, (Sides{3, 4, 5, 6}));
    // Reach goes left, bottom, right, top: x is 0 - 1, y is 0 - 2, the width 20 + 1 - 3 = 18 and
    // the height 10 + 2 + 4 = 16.
    EXPECT_EQ(red.PixelArea({0, 0, 20, 10}), (Rect{-1, -2, 18, 16}));
    EXPECT_EQ(Sprite::Load("Element/coin").grid, (Vector2{4, 2}));
    EXPECT_TRUE(log.Has("lost.png is missing"));
    EXPECT_TRUE(log.Has("broken.json has no readable index"));
    EXPECT_EQ(Sprite::Load("avatar").size, (Vector2{5, 7}));
    const RectTransform& art = Template::Instantiate("Art")->GetComponent<Image>()->rect();
    // The native size is 20 x 10, and the pivot at half the height puts the lower edge at -5.
    EXPECT_EQ(art.LocalRect(), (Rect{0, -5, 20, 10}));

    log.lines.clear();
    EXPECT_FALSE(Sprite::Find("Element/lost"));
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(&Sprite::Load("Element/lost"), &Sprite::Missing());
    // The same name in other letters is not reported a second time, so one line remains for both
    // loads.
    Sprite::Load("element/LOST");
    EXPECT_EQ(log.lines.size(), 1);
}

TEST_F(Sprites, BrokenPicturesAreNamedAndGiveNothing) {
    const std::string png = Checkered(9, 9).ToPng();
    const auto decoded = Texture::Decode("good", png);
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->Width(), 9);
    EXPECT_NEAR(decoded->OpacityAt({0.01f, 0.01f}), 200 / 255.0, 1e-3);
    // 0.15 of 9 texels falls into the second column, which is clear in the first and the last row
    // alike.
    EXPECT_EQ(decoded->OpacityAt({0.15f, 0}), 0);
    EXPECT_TRUE(Texture::Decode("photo", Checkered(9, 9).ToJpg()));
    // The length is given because the bytes contain zeros, at which a plain C string would end.
    const std::string webp(  // a red pixel and a clear one
        "RIFF\x1c\0\0\0WEBPVP8L\x10\0\0\0/\x01\0\0\x10\x0f\x10\xf3\x1f\xf3\x1f\x8c\x8c\xe8\x7f\0", 36);
    const auto pixels = Pixels::Decode(webp, "webp");
    ASSERT_TRUE(pixels);
    EXPECT_EQ(pixels->bytes, (std::vector<uint8_t>{255, 0, 0, 255, 0, 0, 0, 0}));
    std::string huge = png;
    // A PNG keeps its width in bytes 16 to 19, the highest first, so a 1 here adds 65536 to the 9.
    huge[17] = 1;  // 65545 pixels wide
    const struct {
        const char* name;
        std::string file;
    } cases[] = {{"empty", ""},
                 {"text", "<svg/>"},
                 {"cut", png.substr(0, 40)},
                 {"short", webp.substr(0, 30)},
                 {"BMP", "BM123456789"},
                 {"huge", huge},
                 {"half", png.substr(0, png.size() / 2)}};
    for (const auto& [name, file] : cases) {
        LogCapture log;
        EXPECT_FALSE(Texture::Decode(name, file)) << name;
        EXPECT_TRUE(log.Has(std::string("The picture ") + name)) << name;
    }
    EXPECT_EQ(Pixels().ToPng(), "");
}

TEST_F(Sprites, BordersKeepTheirWidthAndTilesTheirSize) {
    Sprite& sprite = Sprite::Create(Texture::Create("t", Checkered(30, 30)));
    // Takes the sprite by reference, so the border set further down counts for the later calls.
    const auto quads = [&](const Rect& area, SpriteMode mode, bool isFilled = true) {
        std::vector<Vertex> made;
        AddSpriteQuads(made, sprite, area, mode, {}, isFilled);
        return made;
    };
    const auto tiled = quads({0, 0, 75, 30}, SpriteMode::Tiled);
    ASSERT_EQ(tiled.size(), 3 * 4);
    EXPECT_EQ(tiled.back().position, (Vector2{75, 0}));
    // 75 / 30 is two tiles and a half. A quad's last vertex is its lower right one, where v is 1.
    EXPECT_EQ(tiled.back().uv, (Vector2{0.5f, 1}));  // half of the last tile
    sprite.border = {10, 10, 10, 10};
    const auto sliced = quads({0, 0, 100, 50}, SpriteMode::Sliced);
    ASSERT_EQ(sliced.size(), 9 * 4);
    EXPECT_EQ(sliced[2].position, (Vector2{10, 10}));
    EXPECT_NEAR(sliced[2].uv.x, 1 / 3.0, 1e-5);
    // The middle one of nine quads; its third vertex, the upper right, lies one border inside 100
    // x 50.
    EXPECT_EQ(sliced[4 * 4 + 2].position, (Vector2{90, 40}));
    EXPECT_EQ(quads({0, 0, 100, 50}, SpriteMode::Sliced, false).size(), 8 * 4);
    // Borders of 10 + 10 do not fit into 10, so both shrink to 5. The height would have room, but
    // keeps the same scale.
    EXPECT_EQ(quads({0, 0, 10, 50}, SpriteMode::Sliced)[2].position, (Vector2{5, 5}));  // no room for its borders
    // The middle of 40 x 30 takes 4 x 3 tiles of 10, and the borders add two columns and two rows.
    EXPECT_EQ(quads({0, 0, 60, 50}, SpriteMode::Tiled).size(), 6 * 5 * 4);
    EXPECT_TRUE(quads({0, 0, 0, 0}, SpriteMode::Sliced).empty());
}
