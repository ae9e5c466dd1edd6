/*
 * Puts together the GLSL text for the device. The vertex program passes place, uv and colours on;
 * the pixel program is built from pieces for the number of textures, the effect and the mask.
 * Effects come from one table, and a name found there adds both its function and the call to it.
 */
#include "engine/draw/Shaders.h"

#include <iterator>

#include "engine/base/Text.h"

namespace {

struct Effect {
    std::string_view name, code;
};

// The 24 in the code has to equal shaders::mostVectors. Each hole is 0 inside and rises to 1
// across its rim, 0.5 at 6 of 12 units; the factors multiply, so overlapping holes stay open.
constexpr Effect effects[] = {
    // A picture that shines: _qiangdu is how strongly. _FoldFactor gathers the light where the picture is opaque.
    {"Burst", R"(
uniform vec4 _qiangdu;
uniform vec4 _FoldFactor;
vec4 Effect(vec4 color) {
    vec3 light = mix(color.rgb, vec3(color.a), 0.45) * _qiangdu.x;
    return vec4(light * mix(1.0, color.a, _FoldFactor.x), color.a);
}
)"},
    // A cover with soft holes over the rectangles of _RectArr: min x, min y, max x, max y in world units. _RimArr has
    // the width of the rim around each; what it doesn't list gets 12 units.
    {"Holes", R"(
uniform vec4 _RectArr[24];
uniform int COUNT_RectArr;
uniform vec4 _RimArr[24];
uniform int COUNT_RimArr;
vec4 Effect(vec4 color) {
    float cover = 1.0;
    for (int i = 0; i < COUNT_RectArr; ++i) {
        vec2 outside = max(max(_RectArr[i].xy - world, world - _RectArr[i].zw), 0.0);
        cover *= smoothstep(0.0, i < COUNT_RimArr ? _RimArr[i].x : 12.0, length(outside));
    }
    return color * cover;
}
)"},
};

const Effect* Find(std::string_view name) {
    for (const Effect& effect : effects)
        if (effect.name == name) return &effect;
    return nullptr;
}

}  // namespace

// An empty name stands for drawing without an effect.
bool shaders::Exists(std::string_view shader) { return shader.empty() || Find(shader); }

std::string shaders::VertexCode() {
    return R"(#version 300 es
layout(location = 0) in vec2 placeIn;
layout(location = 1) in vec2 uvIn;
layout(location = 2) in vec4 colorIn;
layout(location = 3) in vec4 addedIn;
layout(location = 4) in vec2 choiceIn;  // the number of the texture, and how far it covers what is below
uniform mat3x2 toView;
out vec2 world;
out vec2 uv;
out vec4 color;
out vec4 added;
flat out vec2 choice;
void main() {
    world = placeIn;
    uv = uvIn;
    color = colorIn;
    added = addedIn;
    choice = vec2(choiceIn.x, choiceIn.y / 255.0);
    gl_Position = vec4(toView * vec3(placeIn, 1.0), 0.0, 1.0);
}
)";
}

// Needs at least one texture, since the last is chosen without a condition. With three, a choice
// below 0.5 takes picture0, below 1.5 picture1, and the rest picture2.
std::string shaders::PixelCode(std::string_view shader, int textureCount, bool isMasked) {
    // Samplers can only be told apart by constants. All pixels of a triangle take the same branch.
    std::string pictures, choose;
    for (int i = 0; i < textureCount; ++i) {
        pictures += Format("uniform sampler2D picture{0};\n", i);
        if (i + 1 < textureCount)
            choose += Format("if (choice.x < {0}.5) return Look(picture{0}, right, down);\n    ", i);
    }
    choose += Format("return Look(picture{0}, right, down);", textureCount - 1);

    // The slopes of uv are taken before the branches, because GLSL leaves them undefined inside. A
    // picture at half size has a slope of 2 texels, so log2(2) - 0.5 = 0.5 is its level; the 0.001
    // keeps log2 away from zero.
    std::string code = R"(#version 300 es
precision highp float;
in vec2 world;
in vec2 uv;
in vec4 color;
in vec4 added;
flat in vec2 choice;
out vec4 result;
)" + pictures + R"(
// Takes a smaller copy only of what is shown smaller both ways: the sides of a nine-slice stay sharp.
vec4 Look(sampler2D picture, vec2 right, vec2 down) {
    vec2 size = vec2(textureSize(picture, 0));
    return textureLod(picture, uv, log2(max(min(length(right * size), length(down * size)), 0.001)) - 0.5);
}
vec4 Picture() {
    vec2 right = dFdx(uv), down = dFdy(uv);
    )" + choose + R"(
}
)";
    // Stands before main, which calls it, and behind the inputs that it may read.
    if (const Effect* effect = Find(shader)) code += effect->code;
    // Outside maskArea the mask counts as 0. Inverting gives 1 minus the value, so everything
    // outside is then shown.
    if (isMasked)
        code += R"(
uniform sampler2D mask;
uniform mat3x2 toMask;
uniform vec4 maskArea;  // x, y, right, bottom
uniform float isMaskInverted;
float Mask() {
    vec2 at = toMask * vec3(world, 1.0);
    vec2 inside = step(maskArea.xy, at) * step(at, maskArea.zw);
    return abs(isMaskInverted - texture(mask, at).a * inside.x * inside.y);
}
)";
    // Tint comes first, then grey by added.a, then the added light. That is scaled by the
    // picture's opacity, as the colours are already multiplied, and color.a fades all of it.
    code += R"(
void main() {
    vec4 picture = Picture();
    vec3 shown = picture.rgb * color.rgb;
    shown = mix(shown, vec3(dot(shown, vec3(.299, .587, .114))), added.a);
    vec4 painted = vec4((shown + added.rgb * picture.a) * color.a, picture.a * color.a);
)";
    if (Find(shader)) code += "    painted = Effect(painted);\n";
    if (isMasked) code += "    painted *= Mask();\n";
    // Only the opacity is scaled: at 0 the colour stays while it covers nothing below.
    return code + R"(    result = vec4(painted.rgb, painted.a * choice.y);
}
)";
}
