/*
 * Works out in each late update how far the panel must go down to clear the counters. It starts
 * from `place`, not from the shifted position, so the shift does not add up from frame to frame.
 */
#include "ui/widgets/RoomForCounters.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(RoomForCounters) { OPTIONAL_FIELD(above); }

void RoomForCounters::OnStart() {
    dialog = sceneObject().GetComponentInParent<NGameDialogBase>();
    place = shifted = rect().AnchoredPosition().y;
}

// Those that a popup below keeps in view stay above this one, too.
static bool HasCounters(Ref<NGameDialogBase> dialog) {
    const auto ui = NUIManager::Instance();
    const int depth = ui->GetDialogDepth();
    // Goes down from this dialog to the ones under it. A full-screen dialog ends the search before
    // its own FaceElements are looked at.
    for (int under = depth - ui->FindDialogIndex(dialog); dialog && !dialog->isFullScreen(); ++under) {
        if (dialog->FaceElements != FaceElementTypes::None) return true;
        dialog = under < depth ? ui->GetUnder(under) : nullptr;
    }
    return false;
}

void RoomForCounters::OnLateUpdate() {
    static constexpr float counters = 74, toTheEdge = 8;
    if (!HasCounters(dialog)) return;
    const float now = rect().AnchoredPosition().y;
    if (now != shifted) place = now;  // a layout has put it there, as the screen has another shape
    const float half = static_cast<const RectTransform&>(*transform().Parent()).Size().y / 2;
    const Rect panel = rect().LocalRect();
    // With half 360, place 0, a top of 300 and above 20, the limit is 286 and the panel is 34 too
    // high.
    const float tooHigh = place + panel.Top() + above - (half - counters);
    const float room = place + panel.y + half - toTheEdge;
    // The inner max keeps the upper bound from falling below 0, which `clamp` does not allow.
    shifted = place - std::clamp(tooHigh, 0.0f, std::max(room, 0.0f));
    if (now != shifted) rect().SetAnchoredPosition({rect().AnchoredPosition().x, shifted});
}
