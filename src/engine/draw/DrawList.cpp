/*
 * Collects a frame's quads and triangles as vertices in world space, indices and batches. Begin
 * opens a pass and sets what the view sees; each later addition is placed in the world, dropped if
 * unseen, joined to the last batch or given a new one, and cut at the clip area only if it crosses
 * its edge. Clips and masks are stacks that apply to what is added while they are pushed, and
 * Begin empties both. Batches and vertices refer to one another by index, so the arrays only grow
 * until Clear.
 */
#include "engine/draw/DrawList.h"

#include <algorithm>

#include "engine/draw/Sprite.h"

// Masks ---------------------------------------------------------------------------------------------------

Mask Mask::Of(const Sprite& sprite, const Rect& area, const Matrix& toWorld) {
    Mask mask;
    mask.texture = sprite.texture;
    const Rect pixels = sprite.PixelArea(area);
    const Vector2 from = sprite.uvLowerLeft, span = sprite.uvUpperRight - from;
    // Texture coordinates count from the top, so the upper edge has the smaller v. Corners (0,
    // 0.5) and (0.25, 0.25) give a span of (0.25, -0.25) and the area {0, 0.25, 0.25, 0.25}.
    mask.uvArea = {from.x, sprite.uvUpperRight.y, span.x, -span.y};
    const Matrix toLocal = toWorld.Inverse();
    const auto uv = [&](const Vector3& world) {
        const Vector2 local = toLocal.Point(world);
        // An area without width or height gives 2, which lies outside 0 to 1 and so beyond uvArea,
        // where the mask counts as clear.
        const Vector2 part{pixels.width > 0 ? (local.x - pixels.x) / pixels.width : 2,
                           pixels.height > 0 ? (local.y - pixels.y) / pixels.height : 2};
        return from + span * part;
    };
    // The way from world to texture is linear, so three points settle it: any other is uvOrigin +
    // x * uvRight + y * uvUp.
    mask.uvOrigin = uv({0, 0});
    mask.uvRight = uv({1, 0}) - mask.uvOrigin;
    mask.uvUp = uv({0, 1}) - mask.uvOrigin;
    return mask;
}

// Views ---------------------------------------------------------------------------------------------------

Vector2 View::ToView(const Vector3& world) const {
    const Vector2 local = place.Inverse().Point(world);
    return {size.x > 0 ? local.x / size.x + 0.5f : 0.5f, size.y > 0 ? local.y / size.y + 0.5f : 0.5f};
}

Vector3 View::ToWorld(const Vector2& inView) const {
    return place.Point(Vector3((inView.x - 0.5f) * size.x, (inView.y - 0.5f) * size.y));
}

Rect View::Seen() const {
    Extent seen;
    // All four corners are needed because a turned camera sees a slanted rectangle; the result is
    // the upright one around it.
    for (const Vector2 corner : {Vector2{0, 0}, Vector2{1, 0}, Vector2{0, 1}, Vector2{1, 1}}) seen.Add(ToWorld(corner));
    return seen.Area();
}

// The list ------------------------------------------------------------------------------------------------

static Rect Common(const Rect& a, const Rect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    // Areas that don't meet get size 0, not a negative one: 0 to 10 and 20 to 30 give x = 20 and
    // width max(10 - 20, 0) = 0.
    return {x, y, std::max(std::min(a.Right(), b.Right()) - x, 0.0f), std::max(std::min(a.Top(), b.Top()) - y, 0.0f)};
}

void DrawList::Clear() {
    vertices.Resize(0);
    indices.Resize(0);
    batches.clear();
    masks.clear();
    shaderValues.clear();
    passes.clear();
    PopAll();
    // Must go together with shaderValues: if the same material came first again, JoinBatch would
    // add no values for it and would take the index -1, the plain shader.
    lastMaterial = nullptr;
}

void DrawList::Begin(const View& view) {
    passes.push_back({view, static_cast<int>(batches.size())});
    seen = view.Seen();
    // Masks before this index belong to earlier views and are not reused, since a cut-out mask is
    // worked out from its view.
    firstMask = masks.size();
    PopAll();
}

void DrawList::PushClip(const Rect& world) { clips.push_back(clips.empty() ? world : Common(clips.back(), world)); }
void DrawList::PopClip() { clips.pop_back(); }

void DrawList::PushMask(const Mask& mask) {
    // A mask equal to the last one shares its index, so that batches on both sides of a Pop and
    // Push can still join.
    if (masks.size() == firstMask || masks.back() != mask) masks.push_back(mask);
    maskStack.push_back(static_cast<int>(masks.size()) - 1);
}
void DrawList::PopMask() { maskStack.pop_back(); }

void DrawList::PopAll() {
    clips.clear();
    maskStack.clear();
}

// The mask that spans the whole view and hides what lies under its opaque places.
int DrawList::CutOut(const Ref<Texture>& texture) {
    if (masks.size() > firstMask && masks.back().isInverted && masks.back().texture == texture) return masks.size() - 1;
    const View& view = CurrentView();
    const auto uv = [&](const Vector3& world) {
        const Vector2 at = view.ToView(world);
        // ToView counts from the lower left and textures from the top, hence the flip.
        return Vector2{at.x, 1 - at.y};
    };
    const Vector2 origin = uv({0, 0});
    masks.push_back({texture, origin, uv({1, 0}) - origin, uv({0, 1}) - origin, {0, 0, 1, 1}, true});
    return static_cast<int>(masks.size()) - 1;
}

// Finds out whether the last batch can go on, else begins a new one. Answers the texture's place in it.
int DrawList::JoinBatch(const Paint& paint) {
    const Material* material = paint.material;
    const BlendMode wanted = material ? material->blend : BlendMode::Normal;
    // Additive and normal painting can share a batch, because Place writes the difference into
    // each vertex.
    const BlendMode blend = wanted == BlendMode::Additive ? BlendMode::Normal : wanted;  // see PaintedVertex::covering
    int mask = maskStack.empty() ? -1 : maskStack.back();
    int values = -1;
    if (material) {
        // A material's cut-out replaces the pushed mask, as a batch has room for one only.
        if (material->GetEffects().cutOut) mask = CutOut(material->GetEffects().cutOut);
        if (!material->shader.empty()) {
            // Only uses in a row share an entry: materials A, A, B, A with shaders make three.
            if (material != lastMaterial) shaderValues.push_back({material->shader, material->Values()});
            lastMaterial = material;
            values = static_cast<int>(shaderValues.size()) - 1;
        }
    }
    const int pass = static_cast<int>(passes.size()) - 1;
    Batch* batch = batches.empty() ? nullptr : &batches.back();
    // Only the last batch is looked at, since joining an earlier one would change the drawing
    // order. Everything but the texture must agree; a texture takes a free place, and the ninth
    // different one begins a new batch.
    if (batch && batch->pass == pass && batch->blend == blend && batch->mask == mask && batch->values == values) {
        for (int i = 0; i < batch->textureCount; ++i)
            if (batch->textures[i].Get() == paint.texture) return i;
        if (batch->textureCount < maxTextures) {
            batch->textures[batch->textureCount] = const_cast<Texture*>(paint.texture);
            return batch->textureCount++;
        }
    }
    batch = &batches.emplace_back();
    batch->pass = pass;
    batch->blend = blend;
    batch->mask = mask;
    batch->values = values;
    batch->textures[0] = const_cast<Texture*>(paint.texture);
    batch->textureCount = 1;
    // The batch starts at the present end of the indices, so JoinBatch has to run before the
    // indices of the new shape are added.
    batch->firstIndex = static_cast<int>(indices.Count());
    return 0;
}

static PackedColor Multiplied(PackedColor color, const unsigned (&factors)[4]) {  // 256 is 1
    const auto part = [](unsigned value, unsigned factor) {
        // Rounds to the nearest and caps at 255: 255 * 256 stays 255, and 200 with the factor 128
        // (a half) gives 25728 >> 8 = 100.
        return static_cast<uint8_t>(std::min((value * factor + 128) >> 8, 255u));
    };
    return {part(color.r, factors[0]), part(color.g, factors[1]), part(color.b, factors[2]), part(color.a, factors[3])};
}

// The upright rectangle around an area of an object's own space.
static Rect InWorld(const Rect& area, const Matrix& toWorld) {
    const Vector2 middle = toWorld.Point(area.Center());
    const Vector3 right = toWorld.right * (area.width / 2), up = toWorld.up * (area.height / 2);
    // Adding the absolute parts of both half sides reaches the farthest corner: a 2 by 2 square
    // turned by 45 degrees has half sides (0.71, 0.71) and (-0.71, 0.71), so it reaches about 1.41
    // each way.
    const Vector2 reach{std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
    return {middle.x - reach.x, middle.y - reach.y, 2 * reach.x, 2 * reach.y};
}

// Adds the vertices where they lie in the world. False when nothing of them can be seen.
bool DrawList::Place(std::span<const Vertex> from, const Matrix& toWorld, const Paint& paint) {
    Color tint = paint.tint;
    PackedColor added{0, 0, 0, 0};
    // What counts as visible is the view, narrowed by the innermost clip and below by the
    // material's own area. PushClip has already narrowed the innermost clip by those around it.
    Rect area = clips.empty() ? seen : Common(seen, clips.back());
    isClipped = !clips.empty();
    uint8_t covering = 255;
    if (paint.material) {
        const auto& effects = paint.material->GetEffects();
        tint = tint * effects.tint;
        added = effects.added.WithAlpha(effects.grey);
        if (effects.area) {
            area = Common(area, InWorld(*effects.area, toWorld));
            isClipped = true;
        }
        if (paint.material->blend == BlendMode::Additive) covering = 0;
    }
    // The cap of 255 keeps the product with a colour byte within 32 bits, while tints above 1 can
    // still brighten.
    const auto factor = [](float part) { return static_cast<unsigned>(std::clamp(part, 0.0f, 255.0f) * 256 + 0.5f); };
    const unsigned factors[4] = {factor(tint.r), factor(tint.g), factor(tint.b), factor(tint.a)};
    // An alpha below 1/512 rounds to 0 and adds nothing.
    if (factors[3] == 0) return false;
    const bool isTinted = tint != Color{};

    // The vertices are written before it is known whether they can be seen; that way one loop both
    // places and measures them. If unseen, they are taken off the end again.
    PaintedVertex* at = vertices.Add(from.size());
    Extent extent;
    for (const Vertex& vertex : from) {
        const float x = toWorld.right.x * vertex.position.x + toWorld.up.x * vertex.position.y + toWorld.origin.x;
        const float y = toWorld.right.y * vertex.position.x + toWorld.up.y * vertex.position.y + toWorld.origin.y;
        extent.Add({x, y});
        const PackedColor color = isTinted ? Multiplied(vertex.color, factors) : vertex.color;
        *at++ = {x, y, vertex.uv.x, vertex.uv.y, color, added, 0, covering};
    }
    const auto& [low, high] = extent;
    // Written so that a place that is no number counts as unseen.
    if (!(low.x < area.Right() && high.x > area.x && low.y < area.Top() && high.y > area.y)) {
        vertices.Resize(vertices.Count() - from.size());
        return false;
    }
    // Lying wholly inside spares the cutting, even when a clip is set.
    if (low.x >= area.x && high.x <= area.Right() && low.y >= area.y && high.y <= area.Top()) isClipped = false;
    clip = area;
    return true;
}

void DrawList::AddQuads(std::span<const Vertex> corners, const Matrix& toWorld, const Paint& paint) {
    const size_t first = vertices.Count(), count = corners.size() / 4;
    // Corners that don't fill a quad are ignored: 10 corners make 2 quads. Place comes before
    // JoinBatch so that unseen shapes leave no batch behind.
    if (count == 0 || !Place(corners.first(count * 4), toWorld, paint)) return;
    UseTexture(first, JoinBatch(paint));
    if (isClipped) {
        for (size_t i = 0; i < count; ++i) {
            const uint32_t at = static_cast<uint32_t>(first + i * 4), polygon[] = {at, at + 1, at + 2, at + 3};
            AddClipped(polygon);
        }
    } else {
        uint32_t* index = indices.Add(count * 6);
        for (uint32_t at = static_cast<uint32_t>(first); at < vertices.Count(); at += 4)
            for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) *index++ = at + corner;
    }
    // Counted from the start of the batch, so it also covers the shapes that joined it earlier.
    batches.back().indexCount = static_cast<int>(indices.Count()) - batches.back().firstIndex;
}

void DrawList::AddTriangles(std::span<const Vertex> corners, std::span<const uint16_t> order, const Matrix& toWorld,
                            const Paint& paint) {
    const size_t first = vertices.Count(), count = order.size() / 3;
    const auto isBeyond = [&](uint16_t index) { return index >= corners.size(); };
    // One index beyond the corners rejects the whole shape, as it would point at vertices of
    // another one or past the end.
    if (count == 0 || std::any_of(order.begin(), order.end(), isBeyond) || !Place(corners, toWorld, paint)) return;
    UseTexture(first, JoinBatch(paint));
    if (isClipped) {
        for (size_t i = 0; i < count; ++i) {
            uint32_t polygon[3];
            for (int k = 0; k < 3; ++k) polygon[k] = static_cast<uint32_t>(first + order[i * 3 + k]);
            AddClipped(polygon);
        }
    } else {
        uint32_t* index = indices.Add(count * 3);
        for (size_t i = 0; i < count * 3; ++i) *index++ = static_cast<uint32_t>(first + order[i]);
    }
    batches.back().indexCount = static_cast<int>(indices.Count()) - batches.back().firstIndex;
}

void DrawList::UseTexture(size_t firstVertex, int place) {
    // Place has already written 0 into the vertices. Other places must be set before AddClipped,
    // whose new corners copy the texture from these.
    if (place == 0) return;
    for (size_t i = firstVertex; i < vertices.Count(); ++i) vertices.Data()[i].texture = static_cast<uint8_t>(place);
}

static DrawList::PaintedVertex Between(const DrawList::PaintedVertex& a, const DrawList::PaintedVertex& b, float part) {
    const auto mix = [part](auto from, auto to) { return static_cast<decltype(from)>(from + (to - from) * part); };
    // Grey, texture place and covering are the same for all vertices of one shape, so they are
    // copied and not mixed.
    DrawList::PaintedVertex made = a;
    made.x = mix(a.x, b.x);
    made.y = mix(a.y, b.y);
    made.u = mix(a.u, b.u);
    made.v = mix(a.v, b.v);
    made.color = {mix(a.color.r, b.color.r), mix(a.color.g, b.color.g), mix(a.color.b, b.color.b),
                  mix(a.color.a, b.color.a)};
    return made;
}

// Adds what of a triangle or quad lies within the clip area, cutting it at one side after the other.
void DrawList::AddClipped(std::span<const uint32_t> polygon) {
    constexpr int most = 4 + 4;  // each side can add one corner
    PaintedVertex corners[most], cut[most];
    int count = 0;
    bool isCut = false;
    for (const uint32_t index : polygon) corners[count++] = vertices[index];
    // Keeps the corners that lie inside one side and adds a point wherever an edge crosses it.
    // With distances 3 and -1 that point lies at 3 / (3 - -1) = 0.75 of the edge. The result is
    // the input for the next side.
    const auto cutAt = [&](auto inside) {  // how far inside a corner lies
        int kept = 0;
        for (int i = 0; i < count; ++i) {
            const PaintedVertex &from = corners[i], &to = corners[(i + 1) % count];
            const float a = inside(from), b = inside(to);
            if (a >= 0 && kept < most) cut[kept++] = from;
            if ((a < 0) != (b < 0) && kept < most) cut[kept++] = Between(from, to, a / (a - b));
            isCut = isCut || a < 0;
        }
        count = kept;
        std::copy_n(cut, kept, corners);
    };
    cutAt([&](const PaintedVertex& at) { return at.x - clip.x; });
    cutAt([&](const PaintedVertex& at) { return clip.Right() - at.x; });
    cutAt([&](const PaintedVertex& at) { return at.y - clip.y; });
    cutAt([&](const PaintedVertex& at) { return clip.Top() - at.y; });
    if (count < 3) return;
    uint32_t from[most];
    // Cut shapes get vertices of their own, because the old ones may be shared with neighbouring
    // triangles; uncut ones go on using the old. The new indices are taken before Add moves the
    // count.
    if (isCut) {
        for (int i = 0; i < count; ++i) from[i] = static_cast<uint32_t>(vertices.Count() + i);
        std::copy_n(corners, count, vertices.Add(count));
    } else {
        std::copy(polygon.begin(), polygon.end(), from);
    }
    // A fan around the first corner: 5 corners make 3 triangles, so 9 indices.
    uint32_t* index = indices.Add((count - 2) * 3);
    for (int i = 2; i < count; ++i)
        for (const uint32_t corner : {from[0], from[i - 1], from[i]}) *index++ = corner;
}
