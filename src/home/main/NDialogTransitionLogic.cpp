/*
 * Keeps a stack of open popups and derives from it which counters are to be seen. A push or pop
 * changes the stack, compares the popup's flags with those of the remaining popups and sends
 * animation events for the difference only. Handlers that need the counters' face create it on
 * demand, so it does not matter which event comes first. Popups that vanished without a pop are
 * swept out on the next push, pop or ClearDialog.
 */
#include "home/main/NDialogTransitionLogic.h"

#include "engine/base/Log.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/NMainFace.h"
#include "home/rooms/RoomEvents.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NDialogTransitionLogic) {}

void NDialogTransitionLogic::registerEvents() {
    Listen(&NDialogTransitionLogic::OnDialogPop);
    Listen(&NDialogTransitionLogic::OnDialogPush);
    // The first argument speaks for the main screen, not for the counter: false plays what happens
    // when a UI opens, which brings counters in, and true takes them away.
    Listen<ManuallyShowFaceElement>([this](const auto& event) { DoShowAnimation(false, event.elementType, false); });
    Listen<ManuallyHideFaceElement>([this](const auto& event) { DoShowAnimation(true, event.elementType, false); });
    Listen<ClearDialog>([this](const auto&) {
        // A sweep that found something has already hidden the counters, so this hides them only
        // when it found nothing.
        if (!ClearNullPopup()) HideUnwanted(false);
    });
    Listen(&NDialogTransitionLogic::OnDynamicSet);
    Listen(&NDialogTransitionLogic::OnCheckExist);
}

void NDialogTransitionLogic::InitMainFace() {
    // Safe to repeat: a face that exists is kept, and after a failed load the next event tries
    // again.
    if (_dlg) return;
    const auto made = NUIManager::Instance()->LoadTemplate("Dialogs/Main_Face", DialogParentType::CONTENT);
    _dlg = made ? made->GetComponent<NMainFace>() : Ref<NMainFace>();
}

void NDialogTransitionLogic::OnDestroyed() {
    if (_dlg) _dlg->sceneObject().Destroy();
}

// Popups ------------------------------------------------------------------------------------------------------------

// What the open ones want to see.
FaceElementTypes NDialogTransitionLogic::Wanted() const {
    auto types = FaceElementTypes::None;
    // Every entry is dereferenced, so the handlers sweep out vanished popups before they ask.
    for (const auto& dialog : _uiStack) types |= dialog->FaceElements;
    return types;
}

// A popup names only counters that none below it has shown already.
void NDialogTransitionLogic::OnDialogPush(const DialogPush& event) {
    InitMainFace();
    const auto& dialog = event.dialog;
    if (!dialog) return;
    ClearNullPopup();
    if (dialog->isFullScreen() || !_dlg) return;
    SceneObject& face = _dlg->sceneObject();
    if (dialog->DialogType == NGameDialogBase::DialogTypes::Popup) {
        LogInfo("[NDialogTransitionLogic]OnDialogPush:{0}", dialog->dialogName());
        // Must be read before the popup joins the stack, or its own flags would count as shown. If
        // those below show A and B and this one names B and C, only C comes in.
        const auto shown = Wanted();
        _uiStack.push_back(dialog);
        // Only the first popup moves the main screen; for later ones it has already made way.
        DoShowAnimation(false, dialog->FaceElements & ~shown, _uiStack.size() == 1);
        face.SetSiblingIndex(face.Parent()->ChildCount());
    } else if (!_uiStack.empty()) {
        LieRightAbove(_uiStack.back()->sceneObject());
    }
}

// Other dialogs cover the counters together with their popup.
void NDialogTransitionLogic::LieRightAbove(const SceneObject& popup) {
    SceneObject& face = _dlg->sceneObject();
    if (face.Parent() != popup.Parent()) return;
    const int index = popup.SiblingIndex();
    // Taking the face out from below the popup shifts the popup down by one. With the face at 2
    // and the popup at 5, the popup drops to 4 and 5 is right above it; with the face at 7 the
    // popup stays at 5 and the face goes to 6.
    face.SetSiblingIndex(face.SiblingIndex() < index ? index : index + 1);
}

void NDialogTransitionLogic::OnDialogPop(const DialogPop& event) {
    InitMainFace();
    const auto& dialog = event.dialog;
    if (!dialog || dialog->isFullScreen() || !dialog->sendPushEvent()) return;
    const bool isPopup = dialog->DialogType == NGameDialogBase::DialogTypes::Popup;
    if (isPopup && std::erase(_uiStack, dialog))
        LogInfo("[NDialogTransitionLogic]OnDialogPop:{0}", dialog->dialogName());
    else if (isPopup)
        LogWarning("[NDialogTransitionLogic]FaceElementType not right:{0}", dialog->dialogName());
    // Comes after the erase, so that the popup just closed is not taken for one that vanished.
    ClearNullPopup();
    // The closed popup no longer counts in Wanted(). If it named B and C and one below still names
    // B, only C leaves.
    if (isPopup) DoShowAnimation(true, dialog->FaceElements & ~Wanted(), IsMainScreenFree());
}

// Some go without a word: cleared, or destroyed. What they had shown goes with them. False when all are there.
bool NDialogTransitionLogic::ClearNullPopup() {
    const auto isGone = [](const auto& dialog) { return !NUIManager::Instance()->IsDialogShow(dialog); };
    if (!std::erase_if(_uiStack, isGone)) return false;
    LogInfo("[NDialogTransitionLogic]ClearNullPopup:非正常状态销毁popup");
    HideUnwanted(IsMainScreenFree());
    return true;
}

// The energy of the map stays: no popup names it.
void NDialogTransitionLogic::HideUnwanted(bool needMainDialogAction) {
    // The complement names all counters but the wanted ones, so even those that no popup on the
    // stack ever named are told to go.
    DoShowAnimation(true, ~(Wanted() | FaceElementTypes::Map_Energy), needMainDialogAction);
}

// No popup covers it any more, and no styles of furniture are offered there.
bool NDialogTransitionLogic::IsMainScreenFree() const {
    if (!_uiStack.empty()) return false;
    const auto main = NUIManager::Instance()->FindDialogByName("Main_Dialog").As<NMainDialog>();
    // Without a main dialog there is nothing to disturb, which counts as free.
    return !main || !main->HasDecorationSelectShowing();
}

void NDialogTransitionLogic::DoShowAnimation(bool show, FaceElementTypes exceptType, bool needMainDialogAction) {
    if (show) {
        Send(PlayFaceElementAnimationWhenUIClose::Create(exceptType, needMainDialogAction));
        Send(UpdateAllRoomUis::Create(needMainDialogAction));
    } else {
        Send(PlayFaceElementAnimationWhenUIOpen::Create(exceptType, needMainDialogAction));
        Send(HideAllRoomUis::Create(needMainDialogAction));
    }
}

// Counters of events --------------------------------------------------------------------------------------------------

void NDialogTransitionLogic::OnDynamicSet(const DynamicSetFaceElementRes& event) {
    InitMainFace();
    OrderedMap<FaceElementTypes, bool> isTaken;
    for (const auto& [type, element] : event.mapRes) {
        const auto isAtItsRoot = event.useFaceTransMap.Find(type);
        // False for a null element, a missing face or a refused install; a type absent from
        // useFaceTransMap is passed as not at its root.
        isTaken[type] = element && _dlg && _dlg->Install(type, *element, isAtItsRoot && *isAtItsRoot);
        if (!isTaken[type] && element && event.isFailDestroyObj) element->sceneObject().DestroyNow();
    }
    if (event.callBack) event.callBack(isTaken);
}

void NDialogTransitionLogic::OnCheckExist(const CheckFaceElementExist& event) {
    InitMainFace();
    CheckFaceElementExist::Answer exists;
    // Every type asked for gets an answer, false if there is no face.
    for (const auto type : event.checkFaceElementTypeList) exists[type] = _dlg && _dlg->HasElement(type);
    if (event.callBack) event.callBack(exists);
}
