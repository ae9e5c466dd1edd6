// A quick look at a model: large, and as players see it.
#include <algorithm>
#include <cmath>
#include <cstdio>

#include "Models.h"
#include "Picture.h"
#include "Recipes.h"
#include "Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

namespace {

// So 768 units fill the height of the screen: 768 * 1.40625 = 1080.
constexpr float texelsPerUnit = 1.40625f;  // at 1080 lines

// Lays it so that its pivot comes to a place.
void Lay(Image& on, const Picture& picture, float x, float y) {
    const Image& image = picture.image;
    // pivotY counts from the bottom and texels from the top, hence 1 - pivotY below. A picture 340
    // wide with its pivot in the middle, laid at x = 190, begins at 20.
    const int left = static_cast<int>(std::lround(x - picture.pivotX * picture.width));
    const int top = static_cast<int>(std::lround(y - (1 - picture.pivotY) * picture.height));
    // u and v are the picture's own coordinates, which may be negative for what reaches beyond its
    // size. The range is cut to both images, as At doesn't check; this takes `on` to begin at (0,
    // 0).
    for (int v = std::max(image.top, -top); v < std::min(image.Bottom(), on.height - top); v++) {
        for (int u = std::max(image.left, -left); u < std::min(image.Right(), on.width - left); u++) {
            Texel& below = on.At(u + left, v + top);
            below = image.At(u, v).Over(below);
        }
    }
}
// As the game does it: a shadow may also add light, which Scaled would take for a mistake.
Picture Enlarged(const Picture& small, float by) {
    // The pivot is a share of the size, so the copy keeps it as it is.
    Picture large = small;
    large.width *= by, large.height *= by;
    large.image = Image(0, 0, static_cast<int>(large.width), static_cast<int>(large.height));
    for (int y = 0; y < large.image.height; y++) {
        for (int x = 0; x < large.image.width; x++) {
            // Maps centre to centre. Enlarged by 2, x = 0 gives u = -0.25: a quarter of column -1,
            // which is clear, and three quarters of column 0.
            const float u = (static_cast<float>(x) + 0.5f) / by - 0.5f, v = (static_cast<float>(y) + 0.5f) / by - 0.5f;
            const int left = static_cast<int>(std::floor(u)), top = static_cast<int>(std::floor(v));
            for (int k = 0; k < 4; k++) {
                const int column = left + k % 2, row = top + k / 2;
                const float weight =
                    (1 - std::abs(u - static_cast<float>(column))) * (1 - std::abs(v - static_cast<float>(row)));
                // The four weights add up to 1 and none is negative, so nothing needs clamping,
                // and colours brighter than their alpha are kept.
                large.image.At(x, y) += small.image.Get(column, row) * weight;
            }
        }
    }
    return large;
}
Image Ground(int width, int height, uint32_t colour) {
    // The shift comes before the mask: for 0xFBEFD9, part(16) is 0xFB / 255, about 0.98.
    const auto part = [colour](int shift) { return static_cast<float>(colour >> shift & 255) / 255; };
    Image image(0, 0, width, height);
    std::fill(image.texels.begin(), image.texels.end(), Texel{part(16), part(8), part(0), 1});
    return image;
}

std::vector<unsigned char> Bytes(const Image& image) {
    std::vector<unsigned char> bytes;
    for (const Texel& texel : image.texels) {
        for (const float part : {texel.r, texel.g, texel.b, texel.a}) {
            // Adding a half rounds to the nearest step: 0.5 becomes 128. Without the clamp, light
            // above 1 would not fit into a byte.
            bytes.push_back(static_cast<unsigned char>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f));
        }
    }
    return bytes;
}

// Large, and in the sizes of the game, on the ground of the board and on that of a panel.
Image One(const Shot& shot, const ArtSources& sources) {
    if (shot.width > 400) {  // a scene or a house fills much of the screen
        const Picture picture = sources.take(shot, texelsPerUnit);
        Image all = Ground(static_cast<int>(picture.width), static_cast<int>(picture.height), 0xFBEFD9);
        // Laying it at its own pivot puts its corner at (0, 0), wherever the pivot is.
        Lay(all, picture, picture.width * picture.pivotX, picture.height * (1 - picture.pivotY));
        return all;
    }
    Image all = Ground(1040, 400, 0x7C98D4), panel = Ground(520, 400, 0xFBEFD9);
    // Moving its origin is enough to place it: DrawOver goes by the origin, so the panel covers
    // the right half, 520 to 1040.
    panel.left = 520;
    all.DrawOver(panel);
    // The first number is the width in texels, the others the place of the pivot on each ground. A
    // shot 128 units wide is taken at 340 / 128 = 2.66 texels per unit for the largest.
    const struct { float width, x, y; } sizes[] = {{340, 190, 200}, {112, 440, 80}, {72, 440, 200}, {48, 440, 290}};
    for (const auto& [width, x, y] : sizes) {
        const Picture picture = sources.take(shot, width / shot.width);
        for (const float ground : {0.f, 520.f}) Lay(all, picture, ground + x, y);
    }
    return all;
}

// A room with the first style of each place, or with those that are named. "2" to "4": with the second to fourth ones;
// "bare": with nothing that is bought; "wide": all that any shape of screen shows.
Image Together(const Album& album, const std::vector<std::string>& chosen, const ArtSources& sources) {
    const auto isChosen = [&](const std::string& name) { return std::count(chosen.begin(), chosen.end(), name) > 0; };
    // The wide size is the whole canvas that rooms are drawn on, 1792 by 1024 units; the other one
    // is its middle part.
    const int width = isChosen("wide") ? 2520 : 1920, height = isChosen("wide") ? 1440 : 1080;
    // If several numbers are given, the highest counts.
    const int number = isChosen("4") ? 3 : isChosen("3") ? 2 : isChosen("2") ? 1 : 0;
    Image all(0, 0, width, height);
    for (const JsonNode& place : album.places) {
        const bool isBare = place["isBare"].Bool(), isOwn = place["isOwn"].Bool();
        // What is the room's own keeps its first style. Places that are bare before anything is
        // bought are one style ahead, since their first is the bare one: "2" picks index 2 there
        // and index 1 elsewhere.
        std::string style = place["styles"][isOwn ? 0 : isBare ? (isChosen("bare") ? 0 : number + 1) : number].Text();
        for (const JsonNode& other : place["styles"]) {
            // A style that is named wins over the number; of several for one place, the last in
            // its list.
            if (isChosen(other.Text())) style = other.Text();
        }
        // Even in a bare room, a style that is asked for by name is shown.
        if (isChosen("bare") && !isOwn && !isBare && !isChosen(style)) continue;
        // Places are measured from the middle of the screen with y upwards, so y is subtracted.
        const float x = width / 2 + static_cast<float>(place["at"][0].Number()) * texelsPerUnit;
        const float y = height / 2 - static_cast<float>(place["at"][1].Number()) * texelsPerUnit;
        // The shadow goes first, so that the piece lies on it. Either may be missing; floors and
        // walls have no shadow, for example.
        for (const std::string& name : {style + "_shadow", style}) {
            const auto found = album.shots.find(name);
            if (found == album.shots.end()) continue;
            const float detail = found->second.detail;
            // Taken as coarsely as it is baked and then enlarged to full size: a shadow with a
            // detail of 0.5 is taken at half the texels and enlarged by 2.
            Picture picture = sources.take(found->second, texelsPerUnit * detail);
            if (detail < 1) picture = Enlarged(picture, 1 / detail);
            Lay(all, picture, x, y);
        }
        // The still picture leaves out flames and pendulums, so they are added here. Cloths that
        // stir are still part of it.
        for (const std::string motion : {"fire", "swing"}) {
            const auto part = album.shots.find(style + "_" + motion);
            if (part == album.shots.end()) continue;
            // Only the first mark, which belongs to the picture without a number in its name. It
            // is relative to the place, with y upwards.
            const JsonNode& at = place[motion][style][0];
            Lay(all, sources.take(part->second, texelsPerUnit), x + static_cast<float>(at[0].Number()) * texelsPerUnit,
                y - static_cast<float>(at[1].Number()) * texelsPerUnit);
        }
    }
    return all;
}

// A person at rest, with a mood.
Image Person(const Album& album, const std::string& mood, const ArtSources& sources) {
    Image all = Ground(1000, 1400, 0xFBEFD9);
    for (const JsonNode& part : album.places) {
        const std::string& name = part["name"].Text();
        // Each mood has eyes and a mouth of its own, so only the matching ones are laid. Raised
        // parts are left out, as this is a person at rest.
        const bool isFace = name.starts_with("eyes_") || name.starts_with("mouth_");
        if (name.ends_with("_raised") || (isFace && !name.ends_with("_" + mood))) continue;
        // Parts are laid in the album's order, later ones over earlier ones, around an origin near
        // the foot of the image.
        Lay(all, sources.take(album.shots.at(name), texelsPerUnit),
            500 + static_cast<float>(part["at"][0].Number()) * texelsPerUnit,
            1360 - static_cast<float>(part["at"][1].Number()) * texelsPerUnit);
    }
    return all;
}

// Pictures of the board, beside each other on its floor, at the size of a large screen and of a small one.
Image OnBoard(const std::vector<std::string>& beginnings, const ArtSources& sources, Workshop& workshop) {
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(workshop.assets, ".pictures", problems);
    if (!problems.empty()) throw std::runtime_error(problems[0]);
    std::vector<std::vector<Recipe>> chosen;  // one over the other
    for (const std::string& beginning : beginnings) {
        // A word with '+' is a pile of recipes, the first at the bottom. A word that names a
        // recipe exactly shows that one alone, even if other names begin with it.
        if (beginning.find('+') != std::string::npos || book.Find(beginning, "")) {
            std::vector<Recipe>& pile = chosen.emplace_back();
            for (const std::string_view name : Split(beginning, '+')) {
                const Recipe* recipe = book.Find(std::string(name), "");
                if (!recipe) throw std::runtime_error("no recipe makes " + std::string(name));
                pile.push_back(*recipe);
            }
            continue;
        }
        for (const Recipe& recipe : book.All()) {
            // A beginning gives each recipe a spot of its own, not one pile.
            if (recipe.name.starts_with(beginning)) chosen.push_back({recipe});
        }
    }
    if (chosen.empty()) throw std::runtime_error("no recipe begins with " + beginnings[0]);

    constexpr int columns = 12, cells[] = {120, 60};
    // The width is set here and the height is still 0; the first Cover below gives it its first
    // rows.
    Image all(0, 0, columns * cells[0], 0);
    for (const int cell : cells) {
        struct Spot {
            std::vector<Picture> pictures;
            int column, row, wide = 1;
        };
        std::vector<Spot> spots;
        int column = 0, row = 0, high = 0;
        for (std::vector<Recipe>& pile : chosen) {
            Spot& spot = spots.emplace_back();
            for (Recipe& recipe : pile) {
                // A cell is 128 units, so cells of 120 texels need 0.9375 texels per unit. The
                // second size overwrites this value.
                recipe.texelsPerUnit = static_cast<float>(cell) / 128;
                const Picture& picture = spot.pictures.emplace_back(Paint(recipe, book, sources));
                // How many cells it takes up: a picture 240 wide on cells of 120 takes 2. The
                // widest of a pile decides.
                spot.wide = std::max(spot.wide, static_cast<int>(std::lround(picture.width / cell)));
            }
            // A spot that doesn't fit begins a new row, below the tallest of this one. Spots count
            // as square, so `wide` serves as their height too. At 60 texels a row holds 24 cells
            // instead of 12.
            if (column + spot.wide > all.width / cell) column = 0, row += high, high = 0;
            spot.column = column, spot.row = row;
            column += spot.wide, high = std::max(high, spot.wide);
        }
        // The rows of this size begin where those of the previous one end; Cover keeps what is
        // already drawn.
        const int from = all.height;
        all.Cover(0, 0, all.width, from + (row + high) * cell);
        // The last tile of the floor shows where four cells meet, the one six below it the other way round.
        constexpr float seen = 112.8f, tile = 120, other = 244;
        const Picture floor = sources.take(*Model::Find("floor", {}), static_cast<float>(cell) / seen);
        const auto texels = [&](float units) { return static_cast<int>(units * static_cast<float>(cell) / seen); };
        for (int y = from; y < all.height; y++) {
            for (int x = 0; x < all.width; x++) {
                // Moved by half a cell, so that the middle of a tile, where its four cells meet,
                // comes to the corners of the cells here.
                const int u = x + cell / 2, v = y - from + cell / 2;
                all.At(x, y) =
                    floor.image.Get(texels(2 * tile + 3.6f) + u % cell,
                                    texels(4.9f) + v % cell + ((u / cell + v / cell) % 2 ? texels(other) : 0));
            }
        }
        for (const Spot& spot : spots) {
            // The middle of the spot, where Lay puts the pivots, so that all pictures of a pile
            // share one point.
            const float half = static_cast<float>(spot.wide * cell) / 2;
            for (const Picture& picture : spot.pictures) {
                Lay(all, picture, static_cast<float>(spot.column * cell) + half,
                    static_cast<float>(from + spot.row * cell) + half);
            }
        }
    }
    return all;
}

}  // namespace

// The first word decides, so there must be one: with a '/' all words are beginnings of recipes,
// the name of an album shows a room or a person, and any other model is a single shot that takes
// the remaining words as its parameters.
void Look(Workshop& workshop, const std::vector<std::string>& words, const std::string& file) {
    const ArtSources sources = Sources(workshop);
    const std::vector<std::string> rest(words.begin() + 1, words.end());
    Image image;
    if (words[0].find('/') != std::string::npos) {
        image = OnBoard(words, sources, workshop);
    } else if (!Model::IsAlbum(words[0])) {
        const auto shot = Model::Find(words[0], rest);
        if (shot->x != 0 || shot->y != 0) std::printf("A part: it belongs at %.0f %.0f\n", shot->x, shot->y);
        image = One(*shot, sources);
    } else {
        const auto album = Model::FindAlbum(words[0]);
        // Both kinds of album have places, but only those of rooms list styles.
        const bool isRoom = album->places[0].Has("styles");
        image = isRoom ? Together(*album, rest, sources) : Person(*album, rest.empty() ? "neutral" : rest[0], sources);
    }
    if (!files::Write(file, EncodePng(Bytes(image), image.width, image.height)))
        workshop.Report(file + " can't be written");
}
