#pragma once

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/Material.h"

class Sprite;

struct PackedColor {  // 0 to 255 each
    uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr PackedColor() = default;
    constexpr PackedColor(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
    constexpr PackedColor(const Color& c) : r(Byte(c.r)), g(Byte(c.g)), b(Byte(c.b)), a(Byte(c.a)) {}
    constexpr bool operator==(const PackedColor&) const = default;
    static constexpr uint8_t Byte(float part) {
        return static_cast<uint8_t>(part <= 0 ? 0 : part >= 1 ? 255 : part * 255 + 0.5f);
    }
};

struct Vertex {
    Vector2 position;
    Vector2 uv;  // in parts of the texture from its top left
    PackedColor color;
};

// The corners of an upright quad as DrawList::AddQuads takes them.
constexpr std::array<Vertex, 4> UprightQuad(Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh,
                                            PackedColor color = {}) {
    return {Vertex{low, uvLow, color}, Vertex{{low.x, high.y}, {uvLow.x, uvHigh.y}, color}, Vertex{high, uvHigh, color},
            Vertex{{high.x, low.y}, {uvHigh.x, uvLow.y}, color}};
}

// What quads and triangles are painted with.
struct Paint {
    const Texture* texture = nullptr;    // none: plain colour
    const Material* material = nullptr;  // none: as it is
    Color tint;                          // multiplies the colour of every vertex
};

// Hides what follows by the opacity of a picture.
struct Mask {
    Ref<Texture> texture;
    // Where in the texture the world's origin lies, and the steps from there to (1, 0) and to (0, 1).
    Vector2 uvOrigin, uvRight, uvUp;
    Rect uvArea{0, 0, 1, 1};  // beyond this part of the texture counts as clear
    bool isInverted = false;  // hides what lies under the opaque places instead
    bool operator==(const Mask&) const = default;

    // A sprite that fills an area of some object's space.
    static Mask Of(const Sprite& sprite, const Rect& area, const Matrix& toWorld);
};

// What a camera sees, and where to.
struct View {
    Ref<Texture> target;              // none: the screen
    Rect viewport{0, 0, 1, 1};        // the part of the target that it fills
    std::optional<Color> background;  // none: draws over what is there
    Matrix place;                     // of the camera; it looks along its z axis
    Vector2 size{1364, 768};          // of what it sees, in world units
    unsigned layers = ~0u;            // a bit for each SceneObject::layer

    Vector2 ToView(const Vector3& world) const;    // 0 to 1 within the viewport, from the lower left
    Vector3 ToWorld(const Vector2& inView) const;  // on the camera's own plane
    Rect Seen() const;                             // in the world
    bool Sees(int layer) const { return layers >> (layer & 31) & 1; }
};

// The drawing commands of a frame, as plain data in the order in which they are drawn. Neighbours that can be
// drawn together become one batch. Nothing here touches the graphics device: see Gpu::Submit.
class DrawList {
public:
    // What follows is drawn for this view. Every list begins with one.
    void Begin(const View& view);
    const View& CurrentView() const { return passes.back().view; }

    // Four vertices for each quad, in order around its edge.
    void AddQuads(std::span<const Vertex> corners, const Matrix& toWorld, const Paint& paint);
    void AddTriangles(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const Matrix& toWorld,
                      const Paint& paint);

    // Until the matching Pop only what lies within the area shows. Areas within areas narrow each other.
    void PushClip(const Rect& world);
    void PopClip();
    // The innermost mask counts.
    void PushMask(const Mask& mask);
    void PopMask();
    void PopAll();  // what an error kept from its Pop

    void Clear();  // keeps its memory for the next frame

    // For those that draw it, and for tests ------------------------------------------------------------

    struct PaintedVertex {
        float x, y, u, v;
        PackedColor color;
        PackedColor added;  // a: how grey
        uint8_t texture;    // its place in the batch
        uint8_t covering;   // 255: covers what is below; 0: is added to it
        uint8_t unused[2];
    };
    static constexpr int maxTextures = 8;
    struct Batch {
        int pass = 0;
        BlendMode blend = BlendMode::Normal;
        int mask = -1;    // into masks
        int values = -1;  // into shaderValues; -1: the plain shader
        int textureCount = 0;
        std::array<Ref<Texture>, maxTextures> textures;  // empty ones are white
        int firstIndex = 0, indexCount = 0;
    };
    struct ShaderValues {
        std::string shader;
        std::vector<Material::Value> values;
    };
    struct Pass {
        View view;
        int firstBatch = 0;
    };

    // An array that grows without clearing what will be written anyway.
    template <class T>
    class Buffer {
    public:
        T* Add(size_t count) {
            if (used + count > capacity) Grow(used + count);
            used += count;
            return items.get() + used - count;
        }
        void Resize(size_t count) { used = count; }  // shorter only
        size_t Count() const { return used; }
        T* Data() { return items.get(); }
        const T* Data() const { return items.get(); }
        const T& operator[](size_t index) const { return items[index]; }

    private:
        void Grow(size_t needed) {
            capacity = std::max(needed, capacity * 2);
            std::unique_ptr<T[]> grown(new T[capacity]);
            std::copy_n(items.get(), used, grown.get());
            items = std::move(grown);
        }
        std::unique_ptr<T[]> items;
        size_t used = 0, capacity = 0;
    };

    Buffer<PaintedVertex> vertices;
    Buffer<uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<Mask> masks;
    std::vector<ShaderValues> shaderValues;
    std::vector<Pass> passes;

private:
    int CutOut(const Ref<Texture>& texture);
    int JoinBatch(const Paint& paint);
    bool Place(std::span<const Vertex> from, const Matrix& toWorld, const Paint& paint);
    void UseTexture(size_t firstVertex, int place);
    void AddClipped(std::span<const uint32_t> polygon);

    std::vector<Rect> clips;
    std::vector<int> maskStack;
    size_t firstMask = 0;                    // of the current view
    const Material* lastMaterial = nullptr;  // whose values are the last of shaderValues
    Rect seen;                               // by the current view
    Rect clip;                               // for what is being added
    bool isClipped = false;                  // whether that crosses the edge of the clip area
};
