/*
 * Applies the chosen palette entry to one touched cell: entries 0 and 1 put a hole there, and any
 * higher one takes it apart, in two touches if the mouse is still in.
 */
#include "devtools/editor/NEditorMouseMenu.h"

#include "devtools/editor/NEditorEraseMapController.h"

namespace NMatch3Editor {

void NEditorMouseMenu::OnTouch(NEditorEraseMapController& mapController, NCoordinate cell) const {
    if (_menuIndex < 2) return mapController.SetElement(cell, NElementName::MOUSE_HOLE, _menuIndex == 1 ? "1" : "0");
    // An empty layer or a piece of another group stays untouched.
    const auto* hole = mapController.eraseMap().GetElement(cell, NElementLayer::OBJECT);
    if (!hole || hole->group() != NElementGroup::MOUSE_HOLE) return;
    if (hole->param == "1")  // first the mouse goes
        mapController.SetElement(cell, NElementName::MOUSE_HOLE, "0");
    else
        mapController.RemoveElement(hole->layer(), cell);
}

}  // namespace NMatch3Editor
