/*
 * Shows as many locks as the box has layers beyond the last one, when the view gets its element
 * and at each call of ShowBox.
 */
#include "match3/view/elements/NEraseStrongBoxView.h"

#include "engine/template/TemplateType.h"
#include "match3/model/EraseElements.h"

DESCRIBE(NEraseStrongBoxView) { FIELD(sprites); }

void NEraseStrongBoxView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    if (const auto* box = dynamic_cast<const NEraseStrongBoxElement*>(&element)) ShowBox(*box);
}

void NEraseStrongBoxView::ShowBox(const NEraseStrongBoxElement& box) {
    // Three layers light the locks 0 and 1; one layer lights none.
    for (size_t i = 0; i < sprites.size(); ++i) sprites[i]->SetActive(static_cast<int>(i) + 1 < box.layerCount);
}
