/*
 * Plays a panel's opening and closing clips, and switches the panel off when the closing one ends.
 * Both share _isClosing, which a new opening, the clip's end or a two-second limit clears.
 */
#include "home/rooms/NDecorationPanelBase.h"

#include <utility>

#include "core/scene/SceneUtils.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NDecorationPanelBase) {
    FIELD(movable);
    FIELD(appearAnimation);
    FIELD(disappearAnimation);
}

void NDecorationPanelBase::Play(const NamedClip& clip, std::function<void()> callback) {
    GameUtils::GetOrAddComponent<ClipPlayer>(sceneObject()).AddClip(clip.name, clip.clip);
    PlayAnimation(clip.name, std::move(callback));
}

void NDecorationPanelBase::PlayShowAnimation(std::function<void()> callback) {
    _isClosing = false;  // it may open for another place before it is gone
    if (appearAnimation.clip) Play(appearAnimation, std::move(callback));
}

void NDecorationPanelBase::PlayHideAnimation(std::function<void()> callback) {
    static constexpr float longestClosing = 2;
    // A call during closing is dropped together with its callback, so the first one's callback
    // runs once at most.
    if (_isClosing || !disappearAnimation.clip) return;
    _isClosing = true;
    _closingTimer = longestClosing;
    Play(disappearAnimation, [this, callback = std::move(callback)] {
        if (!std::exchange(_isClosing, false)) return;  // opened again meanwhile
        sceneObject().SetActive(false);
        if (callback) callback();
    });
}

void NDecorationPanelBase::OnUpdate() {
    if (!_isClosing) return;
    _closingTimer -= Time::delta;
    // Lets the panel be closed again if the clip's end is never reported.
    if (_closingTimer <= 0) _isClosing = false;
}
