#include "engine/draw/Texture.h"

#include <algorithm>
#include <map>
#include <memory>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/draw/Gpu.h"

DESCRIBE(Texture) {}

// Never destroyed themselves: textures may be released while the process ends.
static auto& all = *new std::vector<std::unique_ptr<Texture>>;
static auto& loaded = *new std::map<std::string, Ref<Texture>>;  // by path, in lower case

Texture::Texture(std::string name, int width, int height, TextureFormat format)
    : name(std::move(name)), width(width), height(height), format(format) {
    if (all.empty())
        ProcessState::OnReset([] {
            while (!all.empty()) all.back()->Release();
            loaded.clear();
        });
    all.emplace_back(this);
}

Texture::~Texture() {
    parts.clear();
    Gpu::Forget(*this);
}

void Texture::Release() {
    const auto at = std::find_if(all.rbegin(), all.rend(), [this](const auto& kept) { return kept.get() == this; });
    const auto self = std::move(*at);
    all.erase(std::next(at).base());
}

Ref<Texture> Texture::Load(std::string_view path) {
    auto& known = loaded[ToLower(path)];
    if (known) return known;
    const std::string file = Assets::Find(path, {".png", ".jpg", ".jpeg", ".webp"});
    if (file.empty()) return {};
    auto pixels = Pixels::Decode(files::Read(file).value_or(""), file);
    if (!pixels) return {};
    Texture& made = Create(std::string(path), std::move(*pixels));
    made.file = file;
    return known = &made;
}

Ref<Texture> Texture::Decode(std::string name, std::string_view file, int longestSide) {
    auto pixels = Pixels::Decode(file, name, false, longestSide);
    return pixels ? &Create(std::move(name), std::move(*pixels)) : nullptr;
}

Texture& Texture::Create(std::string name, Pixels pixels) {
    auto* made = new Texture(std::move(name), pixels.width, pixels.height, TextureFormat::Color);
    made->bytes = std::move(pixels.bytes);
    return *made;
}

Texture& Texture::Create(std::string name, int width, int height, TextureFormat format) {
    auto* made = new Texture(std::move(name), std::max(width, 0), std::max(height, 0), format);
    made->bytes.resize(made->ByteCount());
    return *made;
}

Texture& Texture::FromAtlas(std::string file, int width, int height) {
    auto* made = new Texture(file, width, height, TextureFormat::Color);
    made->file = std::move(file);
    made->isAtlas = true;
    return *made;
}

size_t Texture::ByteCount() const {
    return static_cast<size_t>(width) * height * (format == TextureFormat::Color ? 4 : 1);
}

// What a file that is missing or broken leaves: the marked tile all over.
static void Mark(Pixels& pixels) {
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const bool isPink = (x / 8 + y / 8) % 2;
            const uint8_t color[] = {static_cast<uint8_t>(isPink ? 255 : 40), 0,
                                     static_cast<uint8_t>(isPink ? 200 : 40), 255};
            std::copy_n(color, 4, pixels.At(x, y));
        }
}

const std::vector<uint8_t>& Texture::Bytes() const {
    if (!bytes.empty() || file.empty()) return bytes;
    auto pixels = Pixels::Decode(files::Read(file).value_or(""), file, isAtlas);
    if (!pixels || pixels->width != width || pixels->height != height) {
        if (pixels) LogError("The picture {0} does not have the size that its index tells", file);
        pixels = Pixels(width, height);
        Mark(*pixels);
    }
    return bytes = std::move(pixels->bytes);
}

void Texture::Write(int x, int y, int partWidth, int partHeight, const uint8_t* from) {
    if (x < 0 || y < 0 || x + partWidth > width || y + partHeight > height) {
        LogError("What is written to the texture {0} does not fit into it", name);
        return;
    }
    Bytes();
    const size_t size = format == TextureFormat::Color ? 4 : 1;
    for (int row = 0; row < partHeight; ++row)
        std::copy_n(from + row * partWidth * size, partWidth * size,
                    &bytes[((y + row) * static_cast<size_t>(width) + x) * size]);
    file.clear();
    opacities.clear();
    if (changedFrom == changedTo) changedFrom = y;
    changedFrom = std::min(changedFrom, y);
    changedTo = std::max(changedTo, y + partHeight);
}

float Texture::OpacityAt(Vector2 place) const {
    if (width < 1 || height < 1) return 0;
    if (opacities.empty()) {
        const auto& all = Bytes();
        const size_t size = format == TextureFormat::Color ? 4 : 1;
        opacities.resize(static_cast<size_t>(width) * height);
        for (size_t i = 0; i < opacities.size() && !all.empty(); ++i) opacities[i] = all[i * size + size - 1];
        FreeBytes();
    }
    const int x = std::clamp(static_cast<int>(place.x * width), 0, width - 1);
    const int y = std::clamp(static_cast<int>(place.y * height), 0, height - 1);
    return opacities[static_cast<size_t>(y) * width + x] / 255.0f;
}

void Texture::FreeBytes() const {
    if (!file.empty() && gpuName) std::vector<uint8_t>().swap(bytes);
}

void Texture::FreeUnused(unsigned since) {
    for (const auto& texture : all)
        if (!texture->file.empty() && texture->lastDrawn < since) Gpu::Forget(*texture);
}

Texture& Texture::Marked() {
    static Ref<Texture> marked;
    if (!marked) {
        Pixels pixels(64, 64);
        Mark(pixels);
        marked = &Create("missing picture", std::move(pixels));
    }
    return *marked;
}
