/*
 * Turns sprites and textures into quads or triangles for the draw list, and answers how large they
 * would like to be and how opaque they are at a point. An Image first finds the area that its
 * picture covers; drawing and the opacity test both start from it, so touches agree with what is
 * seen. Draw then goes one of three ways: a single quad, a radial fan, or sliced and tiled quads
 * that a straight fill crops. A RawImage maps part of a texture onto its whole rectangle.
 */
#include "engine/ui/Image.h"

#include "engine/animation/Clip.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/draw/SpriteShape.h"

DESCRIBE(Image) {
    FIELD(sprite);
    FIELD(overrideSprite);
    FIELD(type);
    FIELD(preservesAspect);
    FIELD(fillsCenter);
    FIELD(hitOpacity);
    FIELD(fillOrigin);
    FIELD(isRadial);
    FIELD(isClockwise);
    FIELD(fillAmount);
    FIELD(hasNativeSize);
}

static const ClipProperty fill("fill", [](SceneObject& object) -> ClipProperty::Setter {
    const auto image = object.GetComponent<Image>();
    if (!image) return {};
    // Written without MarkLayout, since the fill amount does not enter the measured size.
    return [image](float value) { image->fillAmount = value; };
});
DESCRIBE(RawImage) {
    FIELD(texture);
    FIELD(part);
    FIELD(hitOpacity);
}

// Settings ------------------------------------------------------------------------------------------------

void Image::SetSprite(Ref<Sprite> value) {
    // Setting the same sprite again costs no new layout; another one may have another size, so the
    // layout is marked.
    if (value == sprite) return;
    sprite = value;
    MarkLayout();
}
void Image::SetOverrideSprite(Ref<Sprite> value) {
    if (value == overrideSprite) return;
    overrideSprite = value;
    MarkLayout();
}
void Image::SetSprite(std::string_view path) { SetSprite(path.empty() ? nullptr : Ref<Sprite>(&Sprite::Load(path))); }
void Image::SetOverrideSprite(std::string_view path) {
    SetOverrideSprite(path.empty() ? nullptr : Ref<Sprite>(&Sprite::Load(path)));
}

void Image::SetNativeSize() {
    if (const auto shown = ShownSprite()) rect().SetSize(shown->size);
}

void Image::OnFieldsSet() {
    // Takes the sprite's own pivot and size over those of the rectangle, once the fields are set.
    // The override sprite does not count here.
    if (hasNativeSize && sprite) {
        rect().SetPivot(sprite->pivot);
        rect().SetSize(sprite->size);
    }
    Graphic::OnFieldsSet();
}

// For a sprite "button" this looks up "button_pressed". Draw prefers the result, while Measure and
// OpacityAt stay with the shown sprite, so pressing changes neither layout nor touch area.
void Image::SetPressed(bool pressed) {
    const auto shown = ShownSprite();
    pressedSprite = pressed && shown && !shown->name.empty() ? Sprite::Find(shown->name + "_pressed") : nullptr;
}

LayoutSize Image::Measure(int axis) const {
    const auto shown = ShownSprite();
    if (!shown) return {};
    const Sides& border = shown->border;
    // A sliced picture asks only for its borders, as its middle can stretch: 64 wide with borders
    // of 12 on both sides, it prefers 24.
    const Vector2 size =
        IsSliced(*shown) ? Vector2{border.left + border.right, border.bottom + border.top} : shown->size;
    return {0, axis ? size.y : size.x};
}
LayoutSize Image::MeasureWidth() { return Measure(0); }
LayoutSize Image::MeasureHeight(float) { return Measure(1); }

bool Image::IsSliced(const Sprite& shown) const {
    // A radial fill is not sliced: its fan stretches the picture as a whole.
    return shown.IsSliced() && (type == ImageType::Sliced || (type == ImageType::Filled && !isRadial));
}

Rect Image::Area(const Sprite& shown) const {
    Rect area = rect().LocalRect();
    // Sprites without width or height would divide by zero below, and sliced ones fill any shape
    // anyway.
    if (!preservesAspect || shown.size.x <= 0 || shown.size.y <= 0 || IsSliced(shown)) return area;
    // The smaller scale fits both ways, and the pivot shares out the spare room. A 100 x 50 sprite
    // in 300 x 100 gets scale 2 and is 200 x 100; with pivot 0.5 it starts 50 from the left, with
    // pivot 0 at the edge.
    const float scale = std::min(area.width / shown.size.x, area.height / shown.size.y);
    const Vector2 size = shown.size * scale, pivot = rect().Pivot();
    return {area.x + (area.width - size.x) * pivot.x, area.y + (area.height - size.y) * pivot.y, size.x, size.y};
}

// Drawing -------------------------------------------------------------------------------------------------

// Leaves of the quads what lies within the area.
static void Crop(std::vector<Vertex>& quads, const Rect& area) {
    // Kept quads are written over the front of the same vector. That works because a quad leaves
    // at most one behind, so writing never overtakes reading, and both corners are copied before.
    auto kept = quads.begin();
    for (size_t i = 0; i < quads.size(); i += 4) {
        // Corners 0 and 2 of four are the lower left and upper right.
        const Vertex low = quads[i], high = quads[i + 2];
        const Vector2 from{std::max(low.position.x, area.x), std::max(low.position.y, area.y)};
        const Vector2 to{std::min(high.position.x, area.Right()), std::min(high.position.y, area.Top())};
        // Drops quads that lie outside, and those without width or height, which would divide by
        // zero in the next step.
        if (from.x >= to.x || from.y >= to.y) continue;
        const Vector2 step = (high.uv - low.uv) / (high.position - low.position);
        // The texture is cut in proportion: a quad from 0 to 100 with uv 0 to 1, cropped at 60,
        // ends at uv 0.6.
        const Vector2 uvFrom = low.uv + (from - low.position) * step, uvTo = low.uv + (to - low.position) * step;
        kept = std::ranges::copy(UprightQuad(from, to, uvFrom, uvTo, low.color), kept).out;
    }
    quads.erase(kept, quads.end());
}

// The part of the area that a straight fill leaves. What reaches beyond its ends belongs to it.
Rect Image::FilledPart(const Rect& area) const {
    constexpr float far = 1e6f;
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    // A full bar is not cut at all, so a rim that reaches beyond the area stays whole.
    if (amount >= 1) return {-far, -far, 2 * far, 2 * far};
    switch (fillOrigin) {
        case FillOrigin::Left:
            // The width counts from -far, so far cancels out. With x -50, width 100 and amount 0.3
            // the right edge is at -20; from the right, the part would begin at 20.
            return {-far, -far, area.x + area.width * amount + far, 2 * far};
        case FillOrigin::Right:
            return {area.Right() - area.width * amount, -far, far, 2 * far};
        case FillOrigin::Bottom:
            return {-far, -far, 2 * far, area.y + area.height * amount + far};
        default:
            return {-far, area.Top() - area.height * amount, 2 * far, far};
    }
}

void Image::Draw(DrawList& list, const Matrix& toWorld, Paint paint) {
    const auto shown = ShownSprite();
    // A reference that is empty but still has an identity once had a sprite. One that was never
    // set goes on and is drawn as the plain white sprite.
    if (!shown && sprite.Identity()) return;  // its picture was released
    const Sprite& picture = pressedSprite ? *pressedSprite : shown ? *shown : Sprite::White();
    paint.texture = picture.texture.Get();
    paint.tint = paint.tint * color;
    if (!paint.texture || (type == ImageType::Filled && fillAmount <= 0)) return;
    const Rect area = Area(picture);
    if (area.width <= 0 || area.height <= 0) return;  // an empty bar: not even the rim of its picture
    // Without borders there is nothing to slice, so one stretched quad will do.
    if (type == ImageType::Simple || (type == ImageType::Sliced && !picture.IsSliced())) {
        list.AddQuads(SpriteQuad(picture, area), toWorld, paint);
        return;
    }
    if (type == ImageType::Filled && isRadial) return DrawRadial(list, picture, toWorld, paint);
    static std::vector<Vertex> quads;  // kept for its memory
    // The vector is shared by all images, so quads of the one before must go.
    quads.clear();
    AddSpriteQuads(quads, picture, area, type == ImageType::Tiled ? SpriteMode::Tiled : SpriteMode::Sliced, {},
                   fillsCenter);
    // Cropping after slicing keeps the borders at their size; the bar is cut off, not squeezed.
    if (type == ImageType::Filled) Crop(quads, FilledPart(area));
    list.AddQuads(quads, toWorld, paint);
}

// A fan around the centre, whose rim follows the rectangle from the origin's side.
void Image::DrawRadial(DrawList& list, const Sprite& shown, const Matrix& toWorld, const Paint& paint) const {
    const float amount = std::clamp(fillAmount, 0.0f, 1.0f);
    if (amount <= 0) return;
    const Rect pixels = shown.PixelArea(Area(shown));
    // Left, right, bottom, top, as angles counted anticlockwise from the right. The order must
    // match the enum, whose value is the index.
    constexpr float starts[] = {pi, 0, -pi / 2, pi / 2};  // by FillOrigin
    const float start = starts[static_cast<int>(fillOrigin)], direction = isClockwise ? -1.0f : 1.0f;
    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    const auto add = [&](Vector2 part) {  // of the picture, from its centre, -1 to 1
        // Maps -1 to 1 onto 0 to 1, so that the same part places both the vertex and its uv: {-1,
        // -1} is the lower left corner of each.
        part = part * 0.5f + Vector2{0.5f, 0.5f};
        vertices.push_back({Vector2{pixels.x, pixels.y} + pixels.Size() * part,
                            shown.uvLowerLeft + (shown.uvUpperRight - shown.uvLowerLeft) * part,
                            {}});
    };
    const auto onRim = [](float angle) {
        const Vector2 way{std::cos(angle), std::sin(angle)};
        // Dividing by the longer component pushes the point from the circle out to the square: 45
        // degrees gives {1, 1}, a corner.
        return way / std::max(std::abs(way.x), std::abs(way.y));
    };
    // The centre must be vertex 0, as all triangles below share it.
    add({0, 0});
    add(onRim(start));
    // The corners lie at odd eighths of a turn from every side.
    for (int eighth = 1; eighth < 8 && eighth < amount * 8; eighth += 2)
        add(onRim(start + direction * eighth * pi / 4));
    add(onRim(start + direction * amount * 2 * pi));
    // Half a turn has the centre, the start, the corners at eighths 1 and 3, and the end: five
    // vertices and three triangles. A full turn has seven vertices and five triangles, its end
    // lying on its start.
    for (uint16_t i = 2; i < vertices.size(); ++i) indices.insert(indices.end(), {0, static_cast<uint16_t>(i - 1), i});
    list.AddTriangles(vertices, indices, toWorld, paint);
}

float Image::OpacityAt(Vector2 local) const {
    const auto shown = ShownSprite();
    // With no picture to ask, the whole rectangle counts as opaque.
    if (!shown || !shown->texture) return 1;
    // Edges that stretch are alike all along, so that the stretched picture answers for the sliced one too.
    const Rect pixels = shown->PixelArea(Area(*shown));
    const Vector2 part = (local - Vector2{pixels.x, pixels.y}) / pixels.Size();
    // The picture may be smaller than the rectangle, as when it keeps its aspect; the room beside
    // it counts as clear.
    if (part.x < 0 || part.y < 0 || part.x > 1 || part.y > 1) return 0;
    return shown->texture->OpacityAt(shown->uvLowerLeft + (shown->uvUpperRight - shown->uvLowerLeft) * part);
}

// Raw images ----------------------------------------------------------------------------------------------

Vector2 RawImage::PlaceInTexture(Vector2 local) const {
    const Rect area = rect().LocalRect();
    const Vector2 at = (local - Vector2{area.x, area.y}) / area.Size();
    // Upwards in the rectangle is towards smaller y in the texture. With part.y 0.25 and
    // part.height 0.5, the bottom edge maps to 0.75 and the top to 0.25. Draw uses the same
    // mapping for its corners, so both must change together.
    return {part.x + part.width * at.x, 1 - part.y - part.height * at.y};
}

bool RawImage::IsHit(Vector2 local) const {
    // The order matters: the texture is asked only when there is a threshold and a texture.
    // Otherwise any point hits.
    return hitOpacity <= 0 || !texture || texture->OpacityAt(PlaceInTexture(local)) >= hitOpacity;
}

void RawImage::Draw(DrawList& list, const Matrix& toWorld, Paint paint) {
    // A texture that was never set does not stop here: the quad is then added without one, in the
    // tint alone.
    if (!texture && texture.Identity()) return;  // it was released
    const Rect area = rect().LocalRect();
    paint.texture = texture.Get();
    paint.tint = paint.tint * color;
    const Vector2 low{part.x, 1 - part.y}, high{part.x + part.width, 1 - part.y - part.height};
    list.AddQuads(UprightQuad({area.x, area.y}, {area.Right(), area.Top()}, low, high), toWorld, paint);
}
