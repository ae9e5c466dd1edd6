#pragma once

#include "match3/view/elements/NEraseElementView.h"

class Canvas;
class Sprite;
class Text;

// An element that is one picture.
class NErasePlainElementView : public NEraseElementView {
    DESCRIBED(NErasePlainElementView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override;

    // Stands in for a template that is missing.
    static NErasePlainElementView& MakePlaceholder(SceneObject& parent);

private:
    Ref<SpriteRenderer> icon;
};

// A piece with a ground of its own, which lies below all pieces.
class NEraseHasGroundElementView : public NEraseElementView {
    DESCRIBED(NEraseHasGroundElementView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SpriteRenderer> elementImg, groundImg;
};

// One of the colours that a level draws when it starts. The level editor shows it as long as nobody knows which: each
// has its own wrapping, and a number.
class NEraseLimitedRandomNormalView : public NEraseElementView {
    DESCRIBED(NEraseLimitedRandomNormalView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SpriteRenderer> icon;
    std::vector<Ref<Sprite>> RandomSprites;
    Ref<Canvas> canvas;
    Ref<Text> txt;
};

// A piece that carries something for a running event.
class NEraseCurrencyElementView : public NEraseElementView {
    DESCRIBED(NEraseCurrencyElementView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SpriteRenderer> icon, currencyIcon;
};
