/*
 * Keeps a material's named values and works out from them what drawing needs. The setters all go
 * through Set, which like Remove ends in Resolve, so that the effects match the values after each
 * change. The getters look a name up with Find and fall back to a neutral value. Shared hands out
 * materials that are made once and stay for the whole run, and a MaterialSlot takes a copy before
 * its holder changes one.
 */
#include "engine/draw/Material.h"

#include <algorithm>
#include <map>

// The colour values that every shader knows, so that fading code can use them on any material.
static bool IsAlwaysKnown(std::string_view name) { return name == "_Color" || name == "_TintColor"; }

// Whoever asks for a name gets the same object, so a change made to it shows wherever it is used.
// Own in MaterialSlot avoids that.
std::shared_ptr<Material> Material::Shared(std::string_view name) {
    static const auto materials = [] {
        std::map<std::string, std::shared_ptr<Material>, std::less<>> made;
        made["additive"] = std::make_shared<Material>("", BlendMode::Additive);
        made["multiply"] = std::make_shared<Material>("", BlendMode::Multiply);
        made["grey"] = std::make_shared<Material>();
        made["grey"]->SetFloat("_grayScale", 1);
        made["silhouette"] = std::make_shared<Material>();  // white, for a graphic that is black
        made["silhouette"]->SetColor("_AddColor", {1, 1, 1, 0});
        made["halo"] = std::make_shared<Material>("", BlendMode::Additive);  // warm light, for one that is black
        made["halo"]->SetColor("_AddColor", {1, 0.8f, 0.42f, 0});
        made["burst"] = std::make_shared<Material>("Burst", BlendMode::Additive);
        made["burst"]->SetFloat("_qiangdu", 1);
        made["holes"] = std::make_shared<Material>("Holes");
        for (const char* values : {"_RectArr", "_RimArr"})
            made["holes"]->SetVectors(values, {});  // else those of an earlier cover would stay
        return made;
    }();
    const auto at = materials.find(name);
    return at == materials.end() ? nullptr : at->second;
}

// The pointer leads into the vector and holds only until a value is added or removed.
const Material::Value* Material::Find(std::string_view name) const {
    const auto at = std::find_if(values.begin(), values.end(), [&](const Value& value) { return value.name == name; });
    return at == values.end() ? nullptr : &*at;
}

bool Material::Has(std::string_view name) const { return Find(name) || IsAlwaysKnown(name); }

// A name has one entry, and both halves of it are replaced: setting a texture empties the vectors,
// and setting vectors drops the texture. Assigning reuses the memory that the vectors have.
void Material::Set(std::string_view name, std::span<const Vector4> vectors, Ref<Texture> texture) {
    auto* value = const_cast<Value*>(Find(name));
    if (!value) value = &values.emplace_back(Value{std::string(name)});
    value->vectors.assign(vectors.begin(), vectors.end());
    value->texture = texture;
    Resolve();
}

void Material::Remove(std::string_view name) {
    std::erase_if(values, [&](const Value& value) { return value.name == name; });
    Resolve();
}

float Material::GetFloat(std::string_view name) const { return GetVector(name).x; }

Color Material::GetColor(std::string_view name) const {
    const Value* value = Find(name);
    // A value that holds only a texture counts as not set here. Half is neutral for _TintColor
    // because Resolve doubles it.
    if (!value || value->vectors.empty()) return name == "_TintColor" ? Color{0.5f, 0.5f, 0.5f, 0.5f} : Color{};
    const Vector4& v = value->vectors[0];
    return {v.x, v.y, v.z, v.w};
}

Vector4 Material::GetVector(std::string_view name) const {
    const Value* value = Find(name);
    return value && !value->vectors.empty() ? value->vectors[0] : Vector4{};
}

Ref<Texture> Material::GetTexture(std::string_view name) const {
    const Value* value = Find(name);
    return value ? value->texture : nullptr;
}

void Material::Resolve() {
    // Starting afresh makes the effect of a removed value go away.
    effects = {};
    const Color doubled = GetColor("_TintColor");
    effects.tint = GetColor("_Color") * Color{doubled.r * 2, doubled.g * 2, doubled.b * 2, doubled.a * 2};
    // Asked without this check, GetColor would give white for a missing value, and everything
    // would be painted white.
    if (Find("_AddColor")) effects.added = GetColor("_AddColor");
    effects.grey = std::clamp(GetFloat("_grayScale"), 0.0f, 1.0f);
    if (Find("_MaskArea")) {
        const Vector4 area = GetVector("_MaskArea");
        // From two corners to a corner and a size: 10, 20, 110, 70 becomes 100 by 50 at 10, 20.
        effects.area = Rect{area.x, area.y, area.z - area.x, area.w - area.y};
    }
    effects.cutOut = GetTexture("_MaskTex");
}

MaterialSlot& MaterialSlot::operator=(const MaterialSlot& other) {
    material = other.material;
    // The material now belongs to the other slot as well. If the flag stayed, Own would hand it
    // out without a copy.
    isOwn = false;
    return *this;
}

Material& MaterialSlot::Own() {
    // The copy takes the values and effects along, and an empty slot gets a plain material.
    // Pointers from an earlier Get still mean the old one.
    if (!isOwn) material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    isOwn = true;
    return *material;
}
