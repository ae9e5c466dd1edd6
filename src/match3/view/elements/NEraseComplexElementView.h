#pragma once

#include "match3/view/elements/NEraseElementView.h"

// An element whose picture has many parts. They are sorted anew for each element that it shows.
class NEraseComplexElementView : public NEraseElementView {
    DESCRIBED(NEraseComplexElementView, NEraseElementView)

public:
    void InitElement(NEraseElement& element) override {
        NEraseElementView::InitElement(element);
        ResetObjectLayerSpriteRendersOrders();
    }
};

// A special, with its flames and sparks. It lies above the pieces around it.
class NEraseSpecialElementView : public NEraseComplexElementView {
    DESCRIBED(NEraseSpecialElementView, NEraseComplexElementView)

public:
    void InitElement(NEraseElement& element) override;
};
