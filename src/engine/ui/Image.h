#pragma once

#include <string_view>

#include "engine/draw/Texture.h"
#include "engine/ui/Graphic.h"

class Sprite;
struct Vertex;

ENUM(ImageType, Sliced, Simple, Tiled, Filled)
ENUM(FillOrigin, Left, Right, Bottom, Top)

// A picture, or a plain area when it was never given one.
class Image : public Graphic {
    DESCRIBED(Image, Graphic)

public:
    ImageType type = ImageType::Sliced;  // pictures without a border are stretched
    bool preservesAspect = false;
    bool fillsCenter = true;  // of a sliced picture
    float hitOpacity = 0;     // touches pass through places that are clearer than this

    // Of a picture of type Filled: how much of it shows, from which side on, or around its centre.
    float fillAmount = 1;
    FillOrigin fillOrigin = FillOrigin::Left;
    bool isRadial = false, isClockwise = true;

    // The override is shown instead until it is taken away.
    void SetSprite(Ref<Sprite> value);
    void SetSprite(std::string_view path);  // "" takes it away
    void SetOverrideSprite(Ref<Sprite> value);
    void SetOverrideSprite(std::string_view path);
    Ref<Sprite> GetSprite() const { return sprite; }
    Ref<Sprite> GetOverrideSprite() const { return overrideSprite; }
    Ref<Sprite> ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }
    void SetNativeSize();        // as large as its picture
    bool hasNativeSize = false;  // in a template: gets the size and the pivot of its picture
    // Shows its picture's form for pressed buttons, if there is one: "Interface/button_pressed" for ".../button".
    void SetPressed(bool pressed);
    bool IsSunk() const override { return static_cast<bool>(pressedSprite); }

    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight(float width) override;
    float OpacityAt(Vector2 local) const;
    bool IsHit(Vector2 local) const override { return hitOpacity <= 0 || OpacityAt(local) >= hitOpacity; }
    void Draw(DrawList& list, const Matrix& toWorld, Paint paint) override;
    void OnFieldsSet() override;

private:
    Ref<Sprite> sprite, overrideSprite, pressedSprite;

    Rect Area(const Sprite& shown) const;
    Rect FilledPart(const Rect& area) const;
    bool IsSliced(const Sprite& shown) const;
    LayoutSize Measure(int axis) const;
    void DrawRadial(DrawList& list, const Sprite& shown, const Matrix& toWorld, const Paint& paint) const;
};

// A whole texture, or a part of it.
class RawImage : public Graphic {
    DESCRIBED(RawImage, Graphic)

public:
    Ref<Texture> texture;
    Rect part{0, 0, 1, 1};  // of the texture, from its lower left; beyond 1 it is repeated, if it can be
    float hitOpacity = 0;

    bool IsHit(Vector2 local) const override;
    void Draw(DrawList& list, const Matrix& toWorld, Paint paint) override;

private:
    Vector2 PlaceInTexture(Vector2 local) const;
};
