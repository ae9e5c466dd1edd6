// A quick look at a model: large, and as players see it.
#include <algorithm>
#include <cmath>

#include "Models.h"
#include "Picture.h"
#include "Workshop.h"
#include "engine/assets/Files.h"

namespace {

constexpr float texelsPerUnit = 1.40625f;  // at 1080 lines

// Lays it so that its pivot comes to a place.
void Lay(Image& on, const Picture& picture, float x, float y) {
    const Image& image = picture.image;
    const int left = static_cast<int>(std::lround(x - picture.pivotX * picture.width));
    const int top = static_cast<int>(std::lround(y - (1 - picture.pivotY) * picture.height));
    for (int v = std::max(image.top, -top); v < std::min(image.Bottom(), on.height - top); v++) {
        for (int u = std::max(image.left, -left); u < std::min(image.Right(), on.width - left); u++) {
            Texel& below = on.At(u + left, v + top);
            below = image.At(u, v).Over(below);
        }
    }
}
Image Ground(int width, int height, uint32_t colour) {
    const auto part = [colour](int shift) { return static_cast<float>(colour >> shift & 255) / 255; };
    Image image(0, 0, width, height);
    std::fill(image.texels.begin(), image.texels.end(), Texel{part(16), part(8), part(0), 1});
    return image;
}

std::vector<unsigned char> Bytes(const Image& image) {
    std::vector<unsigned char> bytes;
    for (const Texel& texel : image.texels) {
        for (const float part : {texel.r, texel.g, texel.b, texel.a}) {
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
        Lay(all, picture, picture.width * picture.pivotX, picture.height * (1 - picture.pivotY));
        return all;
    }
    Image all = Ground(1040, 400, 0x7C98D4), panel = Ground(520, 400, 0xFBEFD9);
    panel.left = 520;
    all.DrawOver(panel);
    const struct { float width, x, y; } sizes[] = {{340, 190, 200}, {112, 440, 80}, {72, 440, 200}, {48, 440, 290}};
    for (const auto& [width, x, y] : sizes) {
        const Picture picture = sources.take(shot, width / shot.width);
        for (const float ground : {0.f, 520.f}) Lay(all, picture, ground + x, y);
    }
    return all;
}

// A room with the first style of each place, or with those that are named. "bare": with nothing that is bought.
Image Together(const Album& album, const std::vector<std::string>& chosen, const ArtSources& sources) {
    constexpr int width = 1920, height = 1080;
    const auto isChosen = [&](const std::string& name) { return std::count(chosen.begin(), chosen.end(), name) > 0; };
    Image all(0, 0, width, height);
    for (const JsonNode& place : album.places) {
        std::string style = place["styles"][isChosen("bare") ? 0 : place["isBare"].Bool() ? 1 : 0].Text();
        for (const JsonNode& other : place["styles"]) {
            if (isChosen(other.Text())) style = other.Text();
        }
        if (isChosen("bare") && !place["isOwn"].Bool() && !place["isBare"].Bool() && !isChosen(style)) continue;
        const float x = width / 2 + static_cast<float>(place["at"][0].Number()) * texelsPerUnit;
        const float y = height / 2 - static_cast<float>(place["at"][1].Number()) * texelsPerUnit;
        if (const auto shot = album.shots.find(style + "_shadow"); shot != album.shots.end()) {
            Picture shadow = sources.take(shot->second, texelsPerUnit / 2);
            shadow.image = shadow.image.Scaled(2, 2), shadow.width *= 2, shadow.height *= 2;
            Lay(all, shadow, x, y);
        }
        Lay(all, sources.take(album.shots.at(style), texelsPerUnit), x, y);
    }
    return all;
}

// A person at rest, with a mood.
Image Person(const Album& album, const std::string& mood, const ArtSources& sources) {
    Image all = Ground(1000, 1400, 0xFBEFD9);
    for (const JsonNode& part : album.places) {
        const std::string& name = part["name"].Text();
        const bool isFace = name.starts_with("eyes_") || name.starts_with("mouth_");
        if (name.ends_with("_raised") || (isFace && !name.ends_with("_" + mood))) continue;
        Lay(all, sources.take(album.shots.at(name), texelsPerUnit),
            500 + static_cast<float>(part["at"][0].Number()) * texelsPerUnit,
            1360 - static_cast<float>(part["at"][1].Number()) * texelsPerUnit);
    }
    return all;
}

}  // namespace

void Look(Workshop& workshop, const std::vector<std::string>& words, const std::string& file) {
    const ArtSources sources = Sources(workshop);
    const std::vector<std::string> rest(words.begin() + 1, words.end());
    Image image;
    if (!Model::IsAlbum(words[0])) {
        image = One(*Model::Find(words[0], rest), sources);
    } else {
        const auto album = Model::FindAlbum(words[0]);
        const bool isRoom = album->places[0].Has("styles");
        image = isRoom ? Together(*album, rest, sources) : Person(*album, rest.empty() ? "neutral" : rest[0], sources);
    }
    if (!files::Write(file, EncodePng(Bytes(image), image.width, image.height)))
        workshop.Report(file + " can't be written");
}
