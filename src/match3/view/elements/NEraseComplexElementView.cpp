/*
 * Lifts the renderers of a special by 5, after the base class has set their orders anew, so reuse
 * adds nothing up.
 */
#include "match3/view/elements/NEraseComplexElementView.h"

#include "engine/draw/Renderer.h"

DESCRIBE(NEraseComplexElementView) {}
DESCRIBE(NEraseSpecialElementView) {}

void NEraseSpecialElementView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    constexpr int above = 5;
    for (const auto& renderer : root().GetComponentsInChildren<Renderer>(true)) renderer->sortingOrder += above;
}
