/*
 * Turns pointer callbacks into messages on the bus. Each handler hands its event and the matching
 * type to Tell, which creates one ViewInputEvent and sends it at once. The component keeps no
 * state between them.
 */
#pragma once

#include "core/bus/NComponentBase.h"
#include "ui/ViewEvents.h"

// Tells the bus what fingers do on its object.
class NViewEventHandler : public NComponentBase,
                          public PointerDownHandler,
                          public PointerUpHandler,
                          public PointerClickHandler,
                          public PointerDragHandler {
    DESCRIBED(NViewEventHandler, NComponentBase)

private:
    using EventType = ViewInputEvent::EventType;
    // The object goes along, so that receivers can tell on which one the finger acted.
    void Tell(EventType type, const PointerEvent& event) { Send(ViewInputEvent::Create(type, &sceneObject(), event)); }
    void OnPointerDown(const PointerEvent& event) override { Tell(EventType::PointerDown, event); }
    void OnPointerUp(const PointerEvent& event) override { Tell(EventType::PointerUp, event); }
    void OnPointerClick(const PointerEvent& event) override { Tell(EventType::PointerClick, event); }
    void OnBeginDrag(const PointerEvent& event) override { Tell(EventType::BeginDrag, event); }
    void OnDrag(const PointerEvent& event) override { Tell(EventType::Drag, event); }
};
