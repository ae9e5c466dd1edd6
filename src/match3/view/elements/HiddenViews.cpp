#include "match3/view/elements/HiddenViews.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "match3/model/EraseElements.h"
#include "ui/SoundEvents.h"

DESCRIBE(GuestView) { FIELD(guest); }
DESCRIBE(NEraseMouseHoleView) {}
DESCRIBE(NErasePhoneView) {}
DESCRIBE(NEraseFlapView) { FIELD(spriteRender); }

bool NEraseMouseHoleView::IsThere() const {
    const auto* hole = dynamic_cast<const NEraseMouseHoleElement*>(_element);
    return hole && hole->holeState == NEraseMouseHoleElement::HoleState::MOUSE;
}

bool NErasePhoneView::IsThere() const {
    const auto* phone = dynamic_cast<const NErasePhoneElement*>(_element);
    return phone && phone->state == NErasePhoneElement::PhoneState::Enable;
}

void GuestView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    _isShowing = IsThere();
    guest->SetActive(_isShowing);
}

void GuestView::SyncState(bool force) {
    if (!_element) return;
    const bool isThere = IsThere();
    if (isThere == _isShowing && !force) return;
    _isShowing = isThere;
    guest->SetActive(true);
    PlayAnimation(isThere ? "Mouse_exit" : "Mouse_enter", statePriority);
    if (isThere) Send(PlaySound{.audioName = "m_timebird", .ignoreTimeScale = false});
}

void GuestView::Refresh() {
    Tweens::Kill(transform());
    if (std::exchange(_isShowing, false)) PlayAnimation("Mouse_enter", statePriority);
    Tween(transform()).Wait(0.4f).Then(Bind(this, [this] { SyncState(false); }));
}

void GuestView::Collect() {
    if (std::exchange(_isShowing, false)) PlayAnimation("Mouse_collect", statePriority);
}

void NErasePhoneView::Hint() { PlayAnimation("Mouse_loop", 100); }

void NEraseFlapView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    SetActive(element.isActive);
}

void NEraseFlapView::SetActive(bool isClosed) { spriteRender->transform().SetLocalScale({1, isClosed ? 1 : 0.1f, 1}); }
