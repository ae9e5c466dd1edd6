/*
 * Runs the panel of decoration mode: progress bar, chests with their reward bubble, exit and photo
 * camera. Init has to come first, as it stores the main dialog that IsInMode, the exit and the
 * photo methods depend on; until then they do nothing. It puts the elements away, fills in the
 * progress and slides them into view, and later events refresh, slide or leave. Entering and
 * leaving photo mode mirror each other and share the main dialog's IsPhotoMode flag as their
 * guard.
 */
#include "home/rooms/decorate/NMainRoomModelDialog.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/dialogs/NMainBlueprintDialog.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

DESCRIBE(NMainRoomModelDialog) {
    FIELD(uiExit);
    FIELD(uiBluePrint);
    FIELD(beauty);
    FIELD(goProgress);
    FIELD(goProgressFinish);
    FIELD(uiPhotoClose);
    FIELD(uiPhotoOpen);
    FIELD(uiBackgroundPanelElements);
    FIELD(uiBackgroundPanelAll);
    FIELD(imgFill);
    FIELD(sliderEndLight);
    FIELD(txtProgressNum);
    FIELD(txtFinish);
    FIELD(chestList);
    FIELD(chestObj);
    FIELD(goRewardBubble);
    FIELD(closeObj);
    HANDLER(OnChest0);
    HANDLER(OnChest1);
    HANDLER(OnChest2);
    HANDLER(OnHideReward);
    HANDLER(OnExit);
    HANDLER(OnClickBluePrint);
    HANDLER(OnEnterPhotoMode);
    HANDLER(OnPanelElement);
}

void NMainRoomModelDialog::OnStart() {
    Listen<NGTP_ExitPhotoMode>([this](const auto&) { OnExitPhotoMode(); });
    // The sender decides whether the beauty counter moves along with the other elements or stays
    // where it is.
    Listen<DecorationModeButtonRefersh>(
        [this](const auto& event) { Slide(NormalList(event.includeBeauty), event.show); });
    Listen<DecoratedModelGuideFinish>([this](const auto&) { closeObj->Play("Ani_b_s"); });
    Listen<ForceExitDecorationMode>([this](const auto&) {
        // The event can arrive while the room is not in decoration mode; leaving would then act on
        // a mode that was never entered.
        if (IsInMode()) OnExit();
    });
    Listen<UpdateDecorationProcess>([this](const auto&) {
        if (IsInMode()) InitProgress();
    });
}

bool NMainRoomModelDialog::IsInMode() const {
    const auto room = _mainDialog ? _mainDialog->GetRoomView() : nullptr;
    return room && room->IsDecorationMode();
}

void NMainRoomModelDialog::Init(NMainDialog& mainDialog) {
    _mainDialog = &mainDialog;
    beauty->sceneObject().SetActive(NGameRuntime::Feature()->IsBeautyOn == 1);
    uiBackgroundPanelElements->SetActive(false);
    uiBackgroundPanelAll->SetActive(false);
    // Everything is put away at once before the final Slide, so each entry starts from the same
    // hidden state, however the last visit ended.
    for (const auto& element : NormalList()) Put(element, false);
    // Not part of NormalList, because it shows only during the photo animations; so it has to be
    // put away by itself.
    Put(uiPhotoOpen, false);
    InitProgress();
    Slide(NormalList(), true);
}

// --- Elements -------------------------------------------------------------------------------------------------------

NMainRoomModelDialog::Elements NMainRoomModelDialog::NormalList(bool includeBeauty) const {
    Elements all = {uiExit, uiBluePrint, uiPhotoClose, goProgressFinish, goProgress};
    if (includeBeauty) all.push_back(beauty);
    return all;
}
void NMainRoomModelDialog::Slide(const Elements& elements, bool visible) {
    for (const auto& element : elements) element->actVisually(visible);
}
void NMainRoomModelDialog::Put(const Element& element, bool visible) {
    element->actImmediately(visible);
    // Photo mode scales the camera, so the size is restored whenever an element is placed.
    element->transform().SetLocalScale(1);
}

// --- How far the room is --------------------------------------------------------------------------------------------

void NMainRoomModelDialog::InitProgress() {
    static constexpr float behindTheEnd = 41.85f;
    const auto room = ShownHome::OwnRoom();
    if (!room) return;
    const int needed = room->ConditionalFurnitureNextRoom(), owned = room->ConditionalFurnitureOwnedCount();
    // Reaching the number exactly is enough, and a room that needs nothing is done from the start.
    // Pet rooms show neither the progress nor the finished sign.
    const bool isDone = owned >= needed, isShown = !room->IsOfType(NGameTableTools::ROOM_TYPE_PET);
    if (isDone)
        NLocalizeLabel::SetText(txtFinish, "TID_UI_ROOM_INFO_FINISH");
    else
        txtProgressNum->SetText(Format("{0}/{1}", owned, needed));
    imgFill->fillAmount = RoomChests::FillOf(owned, needed);
    // The light follows the tip of the fill, measured from the middle of the bar. With a width of
    // 400 and a fill of 0.75 that is 400 * 0.25 = 100, less 41.85, which gives 58.15.
    const float end = imgFill->rect().Size().x * (imgFill->fillAmount - 0.5f) - behindTheEnd;
    sliderEndLight->transform().SetLocalPosition({end, 0, 0});
    goProgress->sceneObject().SetActive(isShown && !isDone);
    goProgressFinish->sceneObject().SetActive(isShown && isDone);
    chestObj->SetActive(RoomChests::HasAny(*room));
    RoomChests::Place(chestList, imgFill->rect(), *room, true);
}

void NMainRoomModelDialog::OnClosedChest(int index) {
    // The first two chests answer only while their status is not set; the last one skips this
    // check and goes straight to OnChest.
    if (!chestList[index]->Status()) OnChest(index);
}

// The bubble points at the marker, or, for the last chest, at the end of the bar.
void NMainRoomModelDialog::OnChest(int index) {
    const auto room = ShownHome::OwnRoom();
    const auto steps = NGameTableTools::GetRoomProgressList(room);
    // A second tap on the chest whose bubble is open changes nothing. Without progress steps there
    // is no reward to tell of.
    if (steps.empty() || index == _bubbleIndex) return;
    // The last chest takes the final step of the list, whatever its length.
    const auto& [needed, column] = index < 2 ? steps[index] : steps.back();
    goRewardBubble->InitReward(room->entry()->GetProgressChestByIndex(column));
    // Tells what is still missing, not the goal: with 12 needed and 9 owned it says 3.
    goRewardBubble->SetDescription(
        GameUtils::Localization("TID_UI_DECORATE_MORE_FOR_GIFT", needed - room->ConditionalFurnitureOwnedCount()));
    if (index < 2)
        goRewardBubble->SetDeltaX(chestList[index]->transform().LocalPosition().x -
                                  chestObj->transform().LocalPosition().x);
    else
        goRewardBubble->ResetPos();
    // The callback frees the index, so the same chest can be tapped again afterwards.
    goRewardBubble->Show({}, Bind(this, [this] { _bubbleIndex = -1; }));
    _bubbleIndex = index;
}

void NMainRoomModelDialog::OnHideReward() {
    _bubbleIndex = -1;
    goRewardBubble->Hide();
}

// --- Ways out -------------------------------------------------------------------------------------------------------

void NMainRoomModelDialog::OnExit() {
    // A forced exit comes through here as well, so an open furniture selection holds that back
    // too.
    if (!_mainDialog || _mainDialog->HasDecorationSelectShowing()) return;
    // Reset here because the bubble is cleared; an old index would make OnChest ignore the first
    // tap on that chest at the next visit.
    _bubbleIndex = -1;
    goRewardBubble->Clear();
    Slide(NormalList(), false);
    _mainDialog->OnExitDecortaionModel();
    closeObj->Stop();
}

void NMainRoomModelDialog::OnClickBluePrint() { NMainBlueprintDialog::Open(); }

// --- Photos ---------------------------------------------------------------------------------------------------------

void NMainRoomModelDialog::CoverFor(float seconds) {
    // Blocks all touches while the camera animation runs, then gives the camera button its full
    // size back.
    uiBackgroundPanelAll->SetActive(true);
    NTimerManager::Instance()->ScheduleTimedCallback(seconds, Bind(this, [this] {
                                                         uiBackgroundPanelAll->SetActive(false);
                                                         uiPhotoClose->transform().SetLocalScale(1);
                                                         return true;
                                                     }));
}

void NMainRoomModelDialog::OnEnterPhotoMode() {
    if (!_mainDialog || _mainDialog->IsPhotoMode) return;
    OnHideReward();
    // Set before the events and animations below, so a second tap while the camera opens is
    // stopped by the guard above.
    _mainDialog->IsPhotoMode = true;
    uiBackgroundPanelElements->SetActive(true);
    Send(HideAllRoomUis::Create(true));
    Send<NGH_EnterPhotoMode>();
    Slide(NormalList(), false);
    CoverFor(0.6f);
    // The photo dialog is asked for only when the camera has finished closing, with both camera
    // elements put away so that neither remains behind it.
    BehaviourExt::PlayObjectAnimation(this, &uiPhotoClose->sceneObject(), kPhotoClose, [this] {
        Put(uiPhotoClose, false);
        Put(uiPhotoOpen, false);
        Send(NGTP_ShowMainRoomPhotoDialog::Create(false));
    });
}

// Photos are taken in other places, too.
void NMainRoomModelDialog::OnExitPhotoMode() {
    // The exit event is also heard when this mode is not on; without the flag there is nothing to
    // bring back.
    if (!_mainDialog || !_mainDialog->IsPhotoMode) return;
    uiBackgroundPanelElements->SetActive(false);
    Send<NGH_ExitPhotoMode>();
    Send(UpdateAllRoomUis::Create(true));
    Slide(NormalList(), true);
    // The order matters: Put makes the camera visible at once but also sets its scale to 1, so the
    // flattening to 0 has to follow. The camera then stays unseen until its own animation opens
    // it.
    Put(uiPhotoClose, true);
    uiPhotoClose->transform().SetLocalScale({0, 0, 1});
    CoverFor(0.3f);
    BehaviourExt::PlayObjectAnimation(this, &uiPhotoOpen->sceneObject(), kPhotoClose, [this] {
        BehaviourExt::PlayObjectAnimation(this, &uiPhotoClose->sceneObject(), kPhotoOpen,
                                          [this] { Put(uiPhotoOpen, false); });
    });
    // Cleared without waiting for the animations; during the first 0.3 seconds it is the cover
    // that keeps a new tap from the camera.
    _mainDialog->IsPhotoMode = false;
}
