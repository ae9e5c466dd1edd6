/*
 * Runs a callback as soon as the pointer goes down, after the base button has handled it.
 */
#include "ui/widgets/NNonDrawingPressedButton.h"

#include "engine/animation/ClipPlayer.h"

DESCRIBE(NNonDrawingPressedButton) {}

void NNonDrawingPressedButton::OnWake() {
    // A callback set before waking is kept.
    if (pressedCallback) return;
    pressedCallback = Bind(this, [this] {
        // Looked up at each press; without a player nothing moves.
        if (const auto player = GetComponent<ClipPlayer>()) player->Play("button_press");
    });
}

void NNonDrawingPressedButton::OnPointerDown(const PointerEvent& event) {
    Button::OnPointerDown(event);
    if (pressedCallback) pressedCallback();
}

// The clip may have been cut short.
void NNonDrawingPressedButton::OnDisabled() { transform().SetLocalScale(1); }
