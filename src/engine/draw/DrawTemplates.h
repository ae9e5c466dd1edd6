/*
 * Parses the text of template values into sprites, textures and shared materials, answering an
 * empty string on success and otherwise a phrase for what was expected.
 */
#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"

// How templates write the values of drawing: sprite="Icon/coin", material="additive".

template <>
struct TemplateValue<Ref<Sprite>> {
    static std::string Parse(Ref<Sprite>& value, std::string_view text, const TemplateScope&) {
        value = text.empty() ? nullptr : Sprite::Find(text);
        if (value || text.empty()) return "";
        // A wrong path still leaves a sprite to draw, while empty text means none and is no error.
        value = &Sprite::Missing();
        return "the path of a picture";
    }
};

template <>
struct TemplateValue<Ref<Texture>> {
    static std::string Parse(Ref<Texture>& value, std::string_view text, const TemplateScope&) {
        value = Texture::Load(text);
        return value || text.empty() ? "" : "the path of a picture";
    }
};

template <>
struct TemplateValue<MaterialSlot> {
    static std::string Parse(MaterialSlot& value, std::string_view text, const TemplateScope&) {
        const auto known = Material::Shared(text);
        // An unknown name leaves the slot as it was.
        if (known) value = known;
        return known ? "" : "the name of a shared material";
    }
};
