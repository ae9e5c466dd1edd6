/*
 * Shows obstacles that come and go, by clips for guests and by scaling for the blind. GuestView
 * holds the common course and asks its subclasses, through IsThere, what the element's state says.
 * InitElement sets the starting picture; SyncState, Refresh and Collect then compare with or
 * change _isShowing to decide whether a clip is due.
 */
#include "match3/view/elements/HiddenViews.h"

#include "engine/base/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/model/EraseElements.h"
#include "ui/SoundEvents.h"

DESCRIBE(GuestView) { FIELD(guest); }
DESCRIBE(NEraseMouseHoleView) {}
DESCRIBE(NErasePhoneView) {
    FIELD(label);
    FIELD(text);
}
DESCRIBE(NEraseFlapView) { FIELD(spriteRender); }

bool NEraseMouseHoleView::IsThere() const {
    const auto* hole = dynamic_cast<const NEraseMouseHoleElement*>(_element);
    return hole && hole->holeState == NEraseMouseHoleElement::HoleState::MOUSE;
}

bool NErasePhoneView::IsThere() const {
    const auto* phone = dynamic_cast<const NErasePhoneElement*>(_element);
    return phone && phone->state == NErasePhoneElement::PhoneState::Enable;
}

// Sets the picture without a clip and arms the greeting for the next SyncState.
void GuestView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    _isShowing = IsThere();
    isNew = true;
    guest->SetActive(_isShowing);
}

void GuestView::SyncState(bool force) {
    if (!_element) return;
    // The first call uses up isNew even if nobody is there. A guest present from the start gets
    // the loop clip; later only a change, or force, plays something.
    const bool isThere = IsThere(), greets = std::exchange(isNew, false) && isThere && _isShowing;
    if (isThere == _isShowing && !force && !greets) return;
    _isShowing = isThere;
    guest->SetActive(true);
    PlayAnimation(greets ? "Mouse_loop" : isThere ? "Mouse_exit" : "Mouse_enter", statePriority);
    if (isThere) Send(PlaySound{.audioName = "m_timebird", .ignoreTimeScale = false});
}

// Clearing _isShowing makes the delayed SyncState see a guest who is still there as newly come.
// Killing the earlier tween leaves one pending check after repeated calls.
void GuestView::Refresh() {
    Tweens::Kill(transform());
    if (std::exchange(_isShowing, false)) PlayAnimation("Mouse_enter", statePriority);
    Tween(transform()).Wait(0.4f).Then(Bind(this, [this] { SyncState(false); }));
}

// A second call plays nothing, as the guest no longer counts as showing.
void GuestView::Collect() {
    if (std::exchange(_isShowing, false)) PlayAnimation(LeavingClip(), statePriority);
}

void NErasePhoneView::InitElement(NEraseElement& element) {
    GuestView::InitElement(element);
    label->SetActive(false);
}

void NErasePhoneView::Hint() { PlayAnimation("Mouse_loop", statePriority); }

void NErasePhoneView::InitForEditor(int cellIndex) {
    const auto* phone = dynamic_cast<const NErasePhoneElement*>(_element);
    if (!phone) return;
    // Phone 2 and cell 3 give "2_3"; with a previous phone 1 it becomes "1_2_3". A negative
    // prePhoneIndex adds no prefix.
    std::string place = Format("{0}_{1}", phone->phoneIndex, cellIndex);
    if (phone->prePhoneIndex >= 0) place = Format("{0}_{1}", phone->prePhoneIndex, place);
    text->SetText(place);
    label->SetActive(true);
}

// Open, the blind keeps a tenth of its height.
static Vector3 SizeOf(bool isClosed) { return {1, isClosed ? 1 : 0.1f, 1}; }

void NEraseFlapView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    Tweens::Kill(spriteRender->transform());
    spriteRender->transform().SetLocalScale(SizeOf(element.isActive));
}

// Stops a movement still under way, so that two tweens never pull at the same scale.
void NEraseFlapView::SetActive(bool isClosed) {
    auto& blind = spriteRender->transform();
    Tweens::Kill(blind);
    Tween(blind).ScaleTo(SizeOf(isClosed), 0.2f).Ease(Easing::OutSine);
}
