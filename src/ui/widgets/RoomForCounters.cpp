#include "ui/widgets/RoomForCounters.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "ui/dialogs/NGameDialogBase.h"

DESCRIBE(RoomForCounters) { OPTIONAL_FIELD(above); }

void RoomForCounters::OnStart() {
    dialog = sceneObject().GetComponentInParent<NGameDialogBase>();
    place = rect().AnchoredPosition().y;
}

void RoomForCounters::OnLateUpdate() {
    static constexpr float counters = 74, toTheEdge = 8;
    if (!dialog || dialog->FaceElements == FaceElementTypes::None) return;
    const float half = static_cast<const RectTransform&>(*transform().Parent()).Size().y / 2;
    const Rect panel = rect().LocalRect();
    const float tooHigh = place + panel.Top() + above - (half - counters);
    const float room = place + panel.y + half - toTheEdge;
    const float y = place - std::clamp(tooHigh, 0.0f, std::max(room, 0.0f));
    if (rect().AnchoredPosition().y != y) rect().SetAnchoredPosition({rect().AnchoredPosition().x, y});
}
