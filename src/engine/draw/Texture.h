#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/ClassInfo.h"
#include "engine/draw/Pixels.h"

enum class TextureFormat : uint8_t {
    Color,
    Coverage  // one byte a pixel, the opacity of white: glyphs and masks
};

// A picture that can be drawn. It lives until it is released; then every Ref to it and to its sprites reads
// as missing. Files are decoded when they are first drawn, so that runs without a screen never do it.
class Texture : public Object {
    DESCRIBED(Texture, Object)

public:
    // A built-in picture by its path without extension, in any letter case. The same path gives the same
    // texture; a missing one gives nothing, quietly.
    static Ref<Texture> Load(std::string_view path);
    // Decodes its file beside the main thread, so that no frame waits for it when it is first drawn. `done` is called
    // in a later frame in any case.
    static void Prepare(Ref<Texture> texture, std::function<void()> done);
    // From the bytes of a PNG, JPG or WebP file. Broken ones are logged and give nothing.
    static Ref<Texture> Decode(std::string name, std::string_view file, int longestSide = Pixels::longestSide);
    static Texture& Create(std::string name, Pixels pixels);
    static Texture& Create(std::string name, int width, int height, TextureFormat format);  // clear at first

    // isAtlas: the file holds the colours multiplied. None, quietly, for what is no picture of a sensible size.
    static Ref<Texture> FromFile(std::string name, const Asset& file, bool isAtlas = false);

    // Decodes its file once more, whole, and from any thread. Without one it gives nothing.
    std::function<std::optional<Pixels>()> FileReader() const;

    void Release();
    static void ReleaseFrom(const Bundle& bundle);  // all that came from it
    ~Texture() override;

    const std::string name;
    int Width() const { return width; }
    int Height() const { return height; }
    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
    TextureFormat Format() const { return format; }
    bool isRepeated = false;  // beyond its edges it begins anew, else the edge goes on

    // Replaces a part, given in the texture's format and from the top left.
    void Write(int x, int y, int partWidth, int partHeight, const uint8_t* bytes);

    // 0 to 1, at a place in parts of the texture from its top left. For touches that pass through clear places: those
    // of a file are only known to four pixels once it is drawn.
    float OpacityAt(Vector2 place) const;

    // Frees what no Submit since that one has drawn and files have, in memory and on the graphics device. It gets there
    // again when it is drawn. The oldest go first, and no more once the device holds less than `kept` bytes.
    static void FreeUnused(unsigned since, size_t kept = 0);

    // What shows instead of a missing picture.
    static Texture& Marked();

protected:
    friend class Gpu;
    friend class Sprite;
    Texture(std::string name, int width, int height, TextureFormat format);
    size_t ByteCount() const;
    const std::vector<uint8_t>& Bytes() const;
    void FreeBytes() const;  // when they can be had again

    int width, height;
    TextureFormat format;
    bool isTarget = false;                         // a camera draws into it
    bool isAtlas = false;                          // its file holds the colours multiplied
    Asset file;                                    // where the bytes can be had again; none once they were changed
    std::vector<std::unique_ptr<Object>> parts;    // its sprites, which end with it
    mutable std::vector<uint8_t> bytes;            // empty while nobody needs them
    mutable std::vector<uint8_t> opacities;        // of every fourth pixel both ways, when the bytes were freed
    mutable int changedFrom = 0, changedTo = 0;    // rows written since the graphics device got them
    mutable unsigned gpuName = 0, gpuContext = 0;  // the device's name for it in the context of that number
    mutable unsigned lastDrawn = 0;                // the number of that Submit
};
