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
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"

DESCRIBE(NMainDialogButtonContainer) {
    FIELD(Container);
    FIELD(NotifyMark);
    FIELD(NotifyLabel);
    OPTIONAL_FIELD(ContainerIcon);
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
    if (!_isOpen || Input::touches.size() != 1 || Input::touches[0].phase != TouchPhase::Ended) return;
    const Vector2 at = PointerEvent{.position = Input::touches[0].position}.World();
    const auto isHit = [at](const SceneObject& object) { return object.FindRect()->WorldBounds().Contains(at); };
    if (!isHit(*Container) && !isHit(sceneObject())) UpdateStatus();
}

void NMainDialogButtonContainer::OnCheck() {
    if (_isOpen) UpdateStatus();
}

void NMainDialogButtonContainer::UpdateStatus() {
    _isOpen = !_isOpen;
    if (_isOpen) Container->SetActive(true);
    BehaviourExt::PlayObjectAnimation(this, Container, _isOpen ? "A_scale_appear_alpha" : "A_scale_disappear_alpha",
                                      [this] { Container->SetActive(_isOpen); });
}

void NMainDialogButtonContainer::UpdateNotifyMark(int num) {
    NotifyMark->SetActive(num > 0);
    NotifyLabel->SetText(NumberText(num));
}

void NMainDialogButtonContainer::OnShowUp() {
    if (ContainerIcon && ContainerIcon->sceneObject().IsActiveInHierarchy())
        ContainerIcon->PlayAnimation("main_icon_gd");
}

void NMainDialogNotifyMark::SetVisible(bool active) {
    sceneObject().SetActive(active);
    Send<MainDialogUpdateNotifyMark>();
}

void NMainEventShortcutUI::RefreshShortcutUi() {
    eventBackGo->SetActive(false);
    Send(IsInOwnHome::Create([this](bool isOwn, Found<NOwnedHousesData> houses) {
        const auto house = isOwn && houses ? houses->currentHouse() : nullptr;
        const auto room = house ? house->currentRoom() : nullptr;
        const auto row = room ? NTableManager::GetRoomByID(room->id()) : nullptr;
        eventBackGo->SetActive(row && row->Type == "event");
    }));
}

void NMainEventShortcutUI::OnEventRoomToMainRoom() {
    LogInfo("OnEventRoomToMainRoom");
    Send<BackToMainRoom>();
}
