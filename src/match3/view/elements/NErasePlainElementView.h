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
    void OnWake() override;

    Ref<SpriteRenderer> icon;
};
