/*
 * Passes a click to the template's handler, then to `clickCallback`.
 */
#include "ui/widgets/NSelectableUnit.h"

DESCRIBE(NSelectableUnit) { FIELD(onClick); }

void NSelectableUnit::OnPointerClick(const PointerEvent&) {
    const Ref<NSelectableUnit> self = this;
    onClick.Call();
    // The handler may have destroyed this object.
    if (!self) return;
    if (const auto call = clickCallback) call();
}
