/*
 * Keeps all textures in one list and manages where their pixels are: in a file, in memory or on
 * the graphics device. A texture from a file begins with no more than its size; Bytes or Prepare
 * decodes it when pixels are needed, and FreeBytes and FreeUnused let them go again. Write cuts
 * the tie to the file, after which the bytes in memory are the source and stay until the texture
 * is released. The list is the owner, so a Ref does not keep a texture alive.
 */
#include "engine/draw/Texture.h"

#include <algorithm>
#include <fstream>
#include <memory>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/SpareBytes.h"
#include "engine/scene/Background.h"

DESCRIBE(Texture) {}

// Never destroyed themselves: textures may be released while the process ends.
static auto& all = *new std::vector<std::unique_ptr<Texture>>;
static auto& loaded = *new AssetCache<Ref<Texture>>;

Texture::Texture(std::string name, int width, int height, TextureFormat format)
    : name(std::move(name)), width(width), height(height), format(format) {
    // A reset empties the list, so the first texture after it has to ask for the callback again.
    if (all.empty())
        ProcessState::OnReset([] {
            while (!all.empty()) all.back()->Release();
        });
    // From here on the list owns the texture, which is why the functions that make one use a bare
    // new.
    all.emplace_back(this);
}

Texture::~Texture() {
    // The sprites go first, while the texture they belong to is still whole.
    parts.clear();
    Gpu::Forget(*this);
}

void Texture::Release() {
    // Searched from the back, where the reset and ReleaseFrom find theirs soonest.
    const auto at = std::find_if(all.rbegin(), all.rend(), [this](const auto& kept) { return kept.get() == this; });
    // Moved out first, so that the texture is already off the list when its destructor runs at the
    // end of this function.
    const auto self = std::move(*at);
    all.erase(std::next(at).base());
}

void Texture::ReleaseFrom(const Bundle& bundle) {
    // Backwards by index: an erased entry only shifts those that were already looked at.
    for (size_t i = all.size(); i-- > 0;)
        if (all[i]->file.InBundle() == &bundle) all[i]->Release();
}

static std::optional<Pixels> Decoded(const Asset& file, bool isMultiplied) {
    const auto bytes = file.Read();
    auto pixels = Pixels::Decode(bytes ? bytes->View() : "", file.Name(), isMultiplied);
    if (bytes) bytes->Unload();
    return pixels;
}

// There are a thousand atlases, whose files tell their size at once: far quicker than a mapping.
static PictureSize SizeOfAtlas(const std::string& path) {
    char start[32];
    std::ifstream file;
    // Must come before open to take effect. Without a buffer only the 32 bytes are read, not a
    // whole block.
    file.rdbuf()->pubsetbuf(nullptr, 0);
    file.open(path, std::ios::binary);
    file.read(start, sizeof start);
    // A file that is missing or shorter gives fewer bytes, down to none.
    return PictureSize::Of({start, static_cast<size_t>(file.gcount())});
}

Ref<Texture> Texture::FromFile(std::string name, const Asset& file, bool isAtlas) {
    const PictureSize size = isAtlas && !file.InBundle() ? SizeOfAtlas(file.Path())
                                                         : PictureSize::Of(file.Read().value_or(FileBytes()).View());
    // Only the size has been read so far. A file whose head is good but whose pixels are broken
    // passes here and shows up in Whole.
    if (!size.IsWithin(Pixels::longestSide)) return {};
    auto* made = new Texture(std::move(name), size.width, size.height, TextureFormat::Color);
    made->file = file;
    made->isAtlas = isAtlas;
    return made;
}

Ref<Texture> Texture::Load(std::string_view path) {
    const auto get = [path] {
        return loaded.Get(path, {".png", ".jpg", ".jpeg", ".webp"}, [path](const Asset& file) {
            const auto made = FromFile(std::string(path), file);
            if (file && !made) LogError("The picture {0} is broken or too large", file.Name());
            return made;
        });
    };
    const Ref<Texture> known = get();
    // An empty Ref without an Identity never had a texture: a plain miss, for which a second
    // search would be no use.
    if (known || !known.Identity()) return known;
    loaded.Forget(path);  // it was released
    return get();
}

// Of every fourth pixel both ways, so that no touch has to decode a picture again.
static constexpr int opacityStep = 4;
static std::vector<uint8_t> Opacities(const std::vector<uint8_t>& bytes, size_t width, size_t height) {
    std::vector<uint8_t> opacities;
    opacities.reserve((width / opacityStep + 1) * (height / opacityStep + 1));
    // A width of 10 gives the columns 0, 4 and 8. OpacityAt must count them the same way, rounding
    // up.
    for (size_t y = 0; y < height; y += opacityStep)
        for (size_t x = 0; x < width; x += opacityStep) opacities.push_back(bytes[(y * width + x) * 4 + 3]);
    return opacities;
}

std::function<std::optional<Pixels>()> Texture::FileReader() const {
    // Captures the file and the flag instead of the texture, so the function still works after the
    // texture is released.
    return [file = file, isAtlas = isAtlas] { return file ? Decoded(file, isAtlas) : std::nullopt; };
}

// What a file that is missing or broken leaves: the marked tile all over.
static void Mark(Pixels& pixels) {
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            // Squares of 8 pixels: x from 0 to 7 in the top row is dark, 8 to 15 pink.
            const bool isPink = (x / 8 + y / 8) % 2;
            const uint8_t color[] = {static_cast<uint8_t>(isPink ? 255 : 40), 0,
                                     static_cast<uint8_t>(isPink ? 200 : 40), 255};
            std::copy_n(color, 4, pixels.At(x, y));
        }
}

// Of the size that was told when the file was found.
static Pixels Whole(const Asset& file, bool isMultiplied, int width, int height) {
    auto pixels = Decoded(file, isMultiplied);
    // The result has the asked size in any case, since callers index the bytes by the texture's
    // own width and height.
    if (pixels && pixels->width == width && pixels->height == height) return std::move(*pixels);
    if (pixels) LogError("The picture {0} does not have the size that its index tells", file.Name());
    Pixels marked(width, height);
    Mark(marked);
    return marked;
}

void Texture::Prepare(Ref<Texture> texture, std::function<void()> done) {
    // Nothing to decode without a texture or file, or when the pixels are already in memory or on
    // the device. Even then done is posted and not called at once, so that callers can rely on it
    // coming later.
    const bool isReady = !texture || !texture->file || !texture->bytes.empty() || Gpu::Has(*texture);
    if (isReady) return Loop::Post(std::move(done));
    struct Ready {
        Pixels pixels;
        std::vector<uint8_t> opacities;
        Gpu::Given given;
    };
    // The work beside the main thread gets copies of what it needs, as the texture may be changed
    // or released meanwhile.
    const auto read = [file = texture->file, isAtlas = texture->isAtlas, isRepeated = texture->isRepeated,
                       width = texture->width, height = texture->height] {
        Ready ready{Whole(file, isAtlas, width, height), {}, {}};
        ready.given = Gpu::Give(ready.pixels, isRepeated, isAtlas);
        // The device took nothing, so the decoded pixels travel back and are kept in memory for a
        // later upload.
        if (!ready.given.name) return ready;
        ready.opacities = Opacities(ready.pixels.bytes, width, height);
        // Only after the opacities were read from them.
        SpareBytes::GiveBack(std::move(ready.pixels.bytes));
        return ready;
    };
    Background::RunFirst(read, [texture, done = std::move(done)](Ready ready) {
        // Back from the background, everything is checked anew: the texture may be gone, written
        // to, or uploaded by a draw that did not wait. The prepared copy is then surplus.
        if (!texture || !texture->bytes.empty() || Gpu::Has(*texture)) {
            Gpu::Drop(ready.given);
        } else if (Gpu::Take(*texture, ready.given)) {
            texture->opacities = std::move(ready.opacities);
            // Without this FreeUnused could count it among the oldest and free it before its first
            // draw.
            texture->lastDrawn = Gpu::Submits();  // it is about to be
        } else if (!ready.given.name) {
            // If the device did give a name but Take refuses it, neither branch applies, and the
            // file is decoded again when needed.
            texture->bytes = std::move(ready.pixels.bytes);
            texture->lastDrawn = Gpu::Submits();
        }
        done();
    });
}

Ref<Texture> Texture::Decode(std::string name, std::string_view file, int longestSide) {
    auto pixels = Pixels::Decode(file, name, false, longestSide);
    return pixels ? &Create(std::move(name), std::move(*pixels)) : nullptr;
}

Texture& Texture::Create(std::string name, Pixels pixels) {
    auto* made = new Texture(std::move(name), pixels.width, pixels.height, TextureFormat::Color);
    // No file is set, so these bytes are the only copy, and FreeBytes and FreeUnused pass over
    // them.
    made->bytes = std::move(pixels.bytes);
    return *made;
}

Texture& Texture::Create(std::string name, int width, int height, TextureFormat format) {
    auto* made = new Texture(std::move(name), std::max(width, 0), std::max(height, 0), format);
    made->bytes.resize(made->ByteCount());
    return *made;
}

size_t Texture::ByteCount() const {
    // Widened before multiplying: 20000 by 30000 pixels in colour are 2.4 billion bytes, too many
    // for an int.
    return static_cast<size_t>(width) * height * (format == TextureFormat::Color ? 4 : 1);
}

const std::vector<uint8_t>& Texture::Bytes() const {
    // Without a file there is nothing to decode, and even empty bytes are returned as they are.
    if (!bytes.empty() || !file) return bytes;
    return bytes = Whole(file, isAtlas, width, height).bytes;
}

void Texture::Write(int x, int y, int partWidth, int partHeight, const uint8_t* from) {
    if (x < 0 || y < 0 || x + partWidth > width || y + partHeight > height) {
        LogError("What is written to the texture {0} does not fit into it", name);
        return;
    }
    // Decodes the file first if need be, so that the pixels around the written part are kept.
    Bytes();
    const size_t size = format == TextureFormat::Color ? 4 : 1;
    for (int row = 0; row < partHeight; ++row)
        std::copy_n(from + row * partWidth * size, partWidth * size,
                    &bytes[((y + row) * static_cast<size_t>(width) + x) * size]);
    // The file no longer matches the pixels. Keeping it would let the bytes be freed and the old
    // picture come back.
    file = {};
    opacities.clear();
    // Equal ends mean that no rows are waiting. Otherwise the range grows to cover both: rows 10
    // to 20 and then 40 to 45 leave 10 to 45.
    if (changedFrom == changedTo) changedFrom = y;
    changedFrom = std::min(changedFrom, y);
    changedTo = std::max(changedTo, y + partHeight);
}

float Texture::OpacityAt(Vector2 place) const {
    if (width < 1 || height < 1) return 0;
    // A place of exactly 1 would lie one pixel outside, hence the clamp.
    const size_t x = std::clamp(static_cast<int>(place.x * width), 0, width - 1);
    const size_t y = std::clamp(static_cast<int>(place.y * height), 0, height - 1);
    if (bytes.empty() && !opacities.empty()) {
        const size_t columns = (width + opacityStep - 1) / opacityStep;
        // In a picture 10 wide, pixel (6, 5) reads entry 1 * 3 + 1 = 4, the sample taken at (4,
        // 4).
        return opacities[y / opacityStep * columns + x / opacityStep] / 255.0f;
    }
    const auto& all = Bytes();
    const size_t size = format == TextureFormat::Color ? 4 : 1;
    // The last byte of a pixel is its opacity in both formats: the fourth for Color, the only one
    // for Coverage.
    return all.empty() ? 0 : all[(y * width + x) * size + size - 1] / 255.0f;
}

void Texture::FreeBytes() const {
    if (!file || !gpuName || bytes.empty()) return;
    opacities = Opacities(bytes, width, height);
    // Swapping with an empty vector returns the memory, which clear would hold on to.
    std::vector<uint8_t>().swap(bytes);
}

void Texture::FreeUnused(unsigned since, size_t kept) {
    std::vector<Texture*> unused;
    // Textures without a file are left out, as their pixels could not be had again.
    for (const auto& texture : all)
        if (texture->file && texture->lastDrawn < since) unused.push_back(texture.get());
    std::ranges::sort(unused, {}, &Texture::lastDrawn);
    for (Texture* texture : unused) {
        // Checked before each one, so freeing stops as soon as enough is gone. With kept at 0 it
        // never stops early.
        if (Gpu::TextureBytes() < kept) return;
        Gpu::Forget(*texture);
        // The opacities go too, so the next OpacityAt has to decode the file.
        for (auto* bytes : {&texture->bytes, &texture->opacities}) std::vector<uint8_t>().swap(*bytes);
    }
}

Texture& Texture::Marked() {
    static Ref<Texture> marked;
    // After a reset the Ref reads as missing, and the tile is made anew.
    if (!marked) {
        Pixels pixels(64, 64);
        Mark(pixels);
        marked = &Create("missing picture", std::move(pixels));
    }
    return *marked;
}
