#pragma once

#include "match3/view/elements/NEraseElementView.h"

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

// A piece that carries something for a running event.
class NEraseCurrencyElementView : public NEraseElementView {
    DESCRIBED(NEraseCurrencyElementView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override;

private:
    Ref<SpriteRenderer> icon, currencyIcon;
};
