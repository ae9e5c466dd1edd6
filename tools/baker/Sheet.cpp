/*
 * Draws sprites into one PNG to look at: each is turned into an image, scaled down if it is large,
 * and set in rows with the last part of its name below. The sheet grows downwards as rows are
 * added. The chequered ground goes under everything at the end, when the height is known.
 */
#include "Sheet.h"

#include <algorithm>

#include "Atlas.h"
#include "engine/draw/TextureFile.h"

static Image ToImage(const Sprite& sprite) {
    Image image(0, 0, sprite.width, sprite.height);
    // A sprite with a packed file is unpacked; otherwise its own texels serve, 4 bytes each.
    const std::vector<unsigned char> texels =
        sprite.file.empty() ? sprite.texels : TextureFile::Unpack(sprite.file).value().bytes;
    const unsigned char* in = texels.data();
    for (Texel& texel : image.texels) {
        texel = Texel{static_cast<float>(in[0]), static_cast<float>(in[1]), static_cast<float>(in[2]),
                      static_cast<float>(in[3])} *
                (1 / 255.0f);
        in += 4;
    }
    return image;
}

static Image Label(const std::string& text, const std::vector<FontFile>& fonts) {
    Vector2 size;
    const Distance distance = shapes::Text(text, fonts, 13, size);
    Image image(0, 0, static_cast<int>(size.x) + 2, static_cast<int>(size.y) + 2);
    // Without a visible letter the distance is empty, and the image stays blank.
    for (int y = 0; distance && y < image.height; y++) {
        for (int x = 0; x < image.width; x++) {
            // A texel whose centre lies on the edge gets 0.5, and half a texel further in it is
            // full.
            const float coverage = std::clamp(0.5f - distance(x + 0.5f, y + 0.5f), 0.0f, 1.0f);
            image.At(x, y) = Texel{0.1f, 0.1f, 0.1f, 1} * coverage;
        }
    }
    return image;
}

std::string DrawSheet(const std::vector<NamedSprite>& sprites, const std::vector<FontFile>& fonts) {
    constexpr int width = 1600, space = 14, largest = 380;
    Image sheet(0, 0, width, 64);
    int x = space, y = space, rowHeight = 0;
    for (const auto& [name, sprite, page] : sprites) {
        Image image = ToImage(sprite);
        // Only shrinks: 760 wide gives 380 / 760 = 0.5, while 100 wide stays at 1.
        const float factor =
            std::min(1.0f, static_cast<float>(largest) / static_cast<float>(std::max(image.width, image.height)));
        image = image.Scaled(factor, factor);
        Image label = Label(name.substr(name.rfind('/') + 1), fonts);
        const int w = std::max(image.width, label.width), h = image.height + label.height + 6;
        // At x = 1300 a width of 290 would need 1604, so it starts a new row.
        if (x + w + space > width) x = space, y += rowHeight + space, rowHeight = 0;
        sheet.Cover(0, 0, width, y + h + space);
        image.left = x, image.top = y, label.left = x, label.top = y + image.height + 4;
        sheet.DrawOver(image), sheet.DrawOver(label);
        x += w + space, rowHeight = std::max(rowHeight, h);
    }
    std::vector<unsigned char> texels;
    for (int row = 0; row < sheet.height; row++) {
        for (int column = 0; column < sheet.width; column++) {
            // Squares of 16 texels: at column 20 and row 0, 1 + 0 is odd and so dark.
            const bool isDark = (column / 16 + row / 16) % 2;
            const Texel ground = isDark ? Texel{0.55f, 0.62f, 0.72f, 1} : Texel{0.66f, 0.72f, 0.81f, 1};
            const Texel texel = sheet.At(column, row).Over(ground);
            for (const float part : {texel.r, texel.g, texel.b, texel.a}) {
                texels.push_back(static_cast<unsigned char>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f));
            }
        }
    }
    return EncodePng(texels, sheet.width, sheet.height);
}
