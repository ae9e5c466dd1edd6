/*
 * Folds a group of buttons out and in, shows how many things there want attention, and offers the
 * way from an event room back to the main room. The container starts closed, and its state turns
 * over in UpdateStatus, which a tap outside or CheckRightContainerButton reaches while it is open.
 */
#include "home/main/NMainDialogButtonContainer.h"

#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NMainDialogButtonContainer) {
    FIELD(Container);
    FIELD(NotifyMark);
    FIELD(NotifyLabel);
    HANDLER(OnClick);
}
DESCRIBE(NMainDialogNotifyMark) {}
DESCRIBE(NMainEventShortcutUI) {
    FIELD(eventBackGo);
    HANDLER(OnEventRoomToMainRoom);
}

void NMainDialogButtonContainer::OnStart() {
    Container->SetActive(false);
    Listen<CheckRightContainerButton>([this](const auto&) { OnCheck(); });
    Listen<PlayRightContainerButtonAnimation>([this](const auto&) { OnShowUp(); });
}

void NMainDialogButtonContainer::OnUpdate() {
    // Reacts to a single finger in the frame it lifts, so touches with several fingers leave the
    // container open.
    if (!_isOpen || Input::touches.size() != 1 || Input::touches[0].phase != TouchPhase::Ended) return;
    const Vector2 at = PointerEvent{.position = Input::touches[0].position}.World();
    const auto isHit = [at](const SceneObject& object) { return object.FindRect()->WorldBounds().Contains(at); };
    // A tap on the button itself is left to its own handler. UpdateStatus toggles, so two calls
    // for one tap would cancel out.
    if (!isHit(*Container) && !isHit(sceneObject())) UpdateStatus();
}

void NMainDialogButtonContainer::OnCheck() {
    // Without this test the request to close would open a closed container.
    if (_isOpen) UpdateStatus();
}

void NMainDialogButtonContainer::UpdateStatus() {
    _isOpen = !_isOpen;
    if (_isOpen) Container->SetActive(true);
    // The callback reads _isOpen when it runs, not when the animation started. If the container is
    // reopened while closing, a late callback leaves it active.
    BehaviourExt::PlayObjectAnimation(this, Container, _isOpen ? "A_scale_appear_alpha" : "A_scale_disappear_alpha",
                                      [this] { Container->SetActive(_isOpen); });
}

void NMainDialogButtonContainer::UpdateNotifyMark(int num) {
    NotifyMark->SetActive(num > 0);
    NotifyLabel->SetText(NumberText(num));
}

// One more may stand in it now.
void NMainDialogButtonContainer::OnShowUp() {
    if (IsActiveAndEnabled()) PlayAnimation("main_icon_gd");
}

void NMainDialogNotifyMark::SetVisible(bool active) {
    sceneObject().SetActive(active);
    // Sent after the change, so that listeners find the new state.
    Send<MainDialogUpdateNotifyMark>();
}

void NMainEventShortcutUI::RefreshShortcutUi() {
    // Goes by the player's own room, whichever home is on view; without one the way back is
    // hidden.
    const auto room = ShownHome::OwnRoom();
    eventBackGo->SetActive(room && room->IsOfType(NGameTableTools::ROOM_TYPE_EVENT));
}

void NMainEventShortcutUI::OnEventRoomToMainRoom() {
    LogInfo("OnEventRoomToMainRoom");
    Send<BackToMainRoom>();
}
