/*
 * Notes how each child should look in the end, then works out its size, place and opacity from the
 * time passed. Gather takes these notes and draws the first state at once, so the children must
 * have their final look whenever it runs. End jumps far ahead in time, draws that and drops the
 * notes; running out, being disabled and Begin all go through it.
 */
#include "ui/widgets/Entrance.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "engine/animation/Easing.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"

DESCRIBE(Entrance) {
    FIELD(after);
    FIELD(interval);
    FIELD(seconds);
    FIELD(from);
    FIELD(isThere);
}

// What a routine shows is drawn once before it starts.
void Entrance::OnEnabled() {
    // After an entrance time is 1e6, so showing the object again doesn't repeat it; Begin does.
    if (time == 0 && guests.empty()) Gather();
}

// Whoever has opened the dialog may have changed them meanwhile.
void Entrance::OnStart() {
    for (const Guest& guest : guests) {
        // OnEnabled has already made them small and transparent. Without this, Gather would take
        // that for their final look.
        if (guest.rect) guest.rect->SetLocalScale(guest.scale);
        if (guest.group) guest.group->alpha = guest.alpha, guest.group->isInteractable = guest.answers;
    }
    Gather();
}

void Entrance::Begin() {
    SetEnabled(true);
    // Puts children that are still on their way into their final state before Gather notes it. It
    // also moves time far ahead, so time is reset only afterwards.
    End();
    time = 0;
    Gather();
}

void Entrance::Gather() {
    guests.clear();
    for (int i = isThere; i < sceneObject().ChildCount(); ++i) {
        SceneObject& child = sceneObject().Child(i);
        const Element* element = Element::Find(child);
        if (!child.IsActiveSelf() || !child.FindRect() || (element && element->IgnoresLayout())) continue;
        auto& group = GameUtils::GetOrAddComponent<CanvasGroup>(child);
        const Transform& place = child.transform();
        guests.push_back(
            {child.FindRect(), &group, place.LocalPosition(), place.LocalScale().x, group.alpha, group.isInteractable});
    }
    Show();
}

void Entrance::OnUpdate() {
    time += Time::delta;
    Show();
    // With 4 guests and the default values this is 0.1 + 4 * 0.045 + 0.24 = 0.52 seconds; the last
    // one has arrived at 0.475.
    if (time >= after + interval * static_cast<float>(guests.size()) + seconds) SetEnabled(false);
}

void Entrance::OnDisabled() { End(); }

// Whatever ends it, all are there in the end.
void Entrance::End() {
    // So late that the part of every guest is limited to 1.
    time = 1e6f;
    Show();
    guests.clear();
    MarkLayout();  // their places may have changed meanwhile
}

void Entrance::Show() const {
    float start = after;
    for (const Guest& guest : guests) {
        const float part = std::clamp((time - start) / seconds, 0.0f, 1.0f);
        // Counted before the check below: a guest that is gone keeps its turn, and the others
        // don't move up.
        start += interval;
        if (!guest.rect || !guest.group) continue;
        // This easing goes a little beyond 1 before it settles.
        const float way = Eased(Easing::OutBack, part);
        guest.rect->SetLocalScale(guest.scale * (from + (1 - from) * way));
        if (origin) {
            const Vector3 start = transform().WorldToLocal(origin->transform().Position());
            guest.rect->SetLocalPosition(Lerp(start, guest.place, way));
        }
        // Fully opaque after half of its time, which is also when it can be pressed.
        guest.group->alpha = guest.alpha * std::min(part * 2, 1.0f);
        guest.group->isInteractable = guest.answers && part >= 0.5f;
    }
}
