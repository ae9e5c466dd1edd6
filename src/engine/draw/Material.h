#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/draw/Texture.h"

ENUM(BlendMode, Normal, Additive, Multiply, Replace)

// How something is painted, beyond its picture and colour: named values that its shader reads. Several
// renderers and widgets may share one; see MaterialSlot for a copy of one's own.
//
// Every shader knows
//     _Color       multiplies the colour               _grayScale   0 to 1: how much of the colour is lost
//     _TintColor   the same, doubled: 0.5 is neutral   _MaskArea    min x, min y, max x, max y in its own space
//     _AddColor    is added where the picture is opaque
//     _MaskTex     hides what lies under its opaque places; it spans the whole view
// The shader "" paints pictures and text with these alone, and draws together whatever differs only in them,
// _MaskTex excepted. Others have values of their own (Shaders.cpp).
class Material {
public:
    explicit Material(std::string shader = {}, BlendMode blend = BlendMode::Normal)
        : shader(std::move(shader)), blend(blend) {}

    // One that all may share, by name: "additive", "multiply", "grey", "silhouette", "halo",
    // "burst", "holes". None for any other name.
    static std::shared_ptr<Material> Shared(std::string_view name);

    const std::string shader;
    BlendMode blend;

    // Setting a value again costs little, and no memory.
    void SetFloat(std::string_view name, float value) { SetVector(name, {value, 0, 0, 0}); }
    void SetColor(std::string_view name, const Color& value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
    void SetVector(std::string_view name, const Vector4& value) { Set(name, {&value, 1}, {}); }
    void SetVectors(std::string_view name, const std::vector<Vector4>& values) { Set(name, values, {}); }
    void SetTexture(std::string_view name, Ref<Texture> value) { Set(name, {}, value); }

    // Zero, white for colours, or nothing when it was never set.
    float GetFloat(std::string_view name) const;
    Color GetColor(std::string_view name) const;
    Vector4 GetVector(std::string_view name) const;
    Ref<Texture> GetTexture(std::string_view name) const;
    bool Has(std::string_view name) const;  // set, or a colour that every shader knows
    void Remove(std::string_view name);

    struct Value {
        std::string name;
        std::vector<Vector4> vectors;
        Ref<Texture> texture;
    };
    const std::vector<Value>& Values() const { return values; }

    // The values that every shader knows, ready for drawing.
    struct Effects {
        Color tint, added{0, 0, 0, 0};
        float grey = 0;
        std::optional<Rect> area;
        Ref<Texture> cutOut;
    };
    const Effects& GetEffects() const { return effects; }

private:
    const Value* Find(std::string_view name) const;
    void Set(std::string_view name, std::span<const Vector4> vectors, Ref<Texture> texture);
    void Resolve();

    std::vector<Value> values;
    Effects effects;
};

// The material of one renderer or widget: shared with others until it asks for a copy of its own.
class MaterialSlot {
public:
    MaterialSlot() = default;
    MaterialSlot(std::shared_ptr<Material> shared) : material(std::move(shared)) {}
    MaterialSlot(const MaterialSlot& other) : material(other.material) {}  // the copy shares it
    MaterialSlot& operator=(const MaterialSlot& other);

    const Material* Get() const { return material.get(); }  // null: painted as it is
    const std::shared_ptr<Material>& Shared() const { return material; }
    Material& Own();  // a copy, made at the first call
    bool IsOwn() const { return isOwn; }

private:
    std::shared_ptr<Material> material;
    bool isOwn = false;
};
