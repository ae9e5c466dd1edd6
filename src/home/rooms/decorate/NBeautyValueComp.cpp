/*
 * Runs the beauty counter, its preview of a gain, and the effect that points at a festival room.
 * Events lead to OnBeautyValueChanged, which stores a start and an end in _animationData; OnUpdate
 * then redraws through UpdateUi until the time is up. Both ways of finishing clear that data and
 * send a preview event of 0, which this component also hears and answers by hiding the delta.
 * InitDesc writes the state at rest, and UpdateUi writes the running numbers over it. The festival
 * effect is separate: it depends on a time kept in the settings, which a click moves on by a day.
 */
#include "home/rooms/decorate/NBeautyValueComp.h"

#include <algorithm>

#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/NMainDialog.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainFurnitureRateRewardChest.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NBeautyValueComp) {
    FIELD(progressBar);
    FIELD(decoratedProgressBar);
    FIELD(decoratedIcon);
    OPTIONAL_FIELD(decoratedFx);
    OPTIONAL_FIELD(festivalReserveFx);
    FIELD(beautyDesc);
    FIELD(increasingBeautyDelta);
    FIELD(decreasingBeautyDelta);
    FIELD(deltaBackground);
    HANDLER(OnClicked);
}

// The share of the duration that has passed, capped at 1 so that a late frame lands exactly on the
// end value. 0.15 seconds after the start it is 0.5.
float NBeautyValueComp::AnimationData::currentPercent() const {
    return std::min(static_cast<float>(Time::now - _startTime) / ANIMATION_DURATION, 1.0f);
}
// The cast cuts towards zero, so the count never runs ahead of the animation: from 100 to 107 at
// half time, 3.5 becomes 3 and 103 is shown.
int NBeautyValueComp::AnimationData::currentBeautyValue() const {
    const int change = _endBeautyValue - _startBeautyValue;
    return _startBeautyValue + static_cast<int>(currentPercent() * static_cast<float>(change));
}

static int Needed(const NRoomData& room) { return room.entry() ? room.entry()->BeautyNextRoom : 0; }
static bool IsLast(const NRoomData& room) { return room.houseData().ownedHousesData().isRoomTheLastOne(room.entry()); }

static void SetShown(const Ref<ParticleSystem>& effect, bool isShown) {
    if (!effect) return;
    // Switched off first even when it is to be shown, so an effect that is already running starts
    // again from the beginning. The null check above is needed because both effects are optional
    // in the template.
    effect->sceneObject().SetActive(false);
    if (!isShown) return;
    effect->sceneObject().SetActive(true);
    effect->Restart();
}

void NBeautyValueComp::OnWake() {
    makeDeltaInvisible();
    SetShown(decoratedFx, false);
    SetShown(festivalReserveFx, false);
}

void NBeautyValueComp::OnStart() {
    // Returns before any listener or timer is set up, so a hidden counter does no work.
    if (NGameRuntime::Feature()->IsBeautyOn != 1) return sceneObject().SetActive(false);
    Listen<UserResSyncAnim>([this](const auto& event) {
        // -1 means that the caller knows no amount; OnBeautyValueChanged then takes it from the
        // furniture group operated last.
        if (event.type == GetItemType()) OnBeautyValueChanged(-1);
    });
    Listen<ForceBeautyAnim>([this](const auto& event) {
        const auto row = event.newFur ? NGameTableTools::FindGroupForFurniture(event.newFur->Id) : nullptr;
        const auto group = row ? NGameRuntime::UserData()->ownedHouses().GetFurGroupDataById(row->Id) : nullptr;
        const auto before = group ? group->decoratedFurnitureEntry() : nullptr;
        // Only the difference to the piece now in the group counts: a new piece of 30 in place of
        // one of 20 gives 10. If the group has none, the full value counts. A result below 1 falls
        // back to the group operated last.
        if (event.newFur) OnBeautyValueChanged(event.newFur->Beauty - (before ? before->Beauty : 0));
    });
    Listen<BeautyChangedDueToFurnitureGroupSelection>(
        [this](const auto& event) { ShowPreview(event.beautyValueDelta); });
    Listen<RoomDecoratedMark>([this](const auto& event) {
        const auto room = ShownHome::Room();
        // Only remembers the completion. The effect plays in the next InitDesc that finds the room
        // decorated, so it comes along with the change of bars.
        if (room && event.data && room->id() == event.data->id()) _isMarkRoomDecorated = true;
    });
    Listen<FurDecoPanelClosed>([this](const auto& event) {
        const auto room = event.isFirstSelectFurniture ? ShownHome::OwnRoom() : nullptr;
        if (room && room->IsFestivalRoomReserve()) UpdateFestivalReserveFx();
    });
    Listen<FestivalEnd>([this](const auto&) { UpdateFestivalReserveFx(); });
    Listen<DialogPopFinish>([this](const auto&) { UpdateFestivalReserveFx(); });
    Listen<DialogPush>([this](const auto& event) {
        if (event.dialog && event.dialog->isFullScreen()) SetShown(festivalReserveFx, false);
    });
    if (ShownHome::Room()) {
        OnBeautyValueChanged(-1);
        InitDesc();
        UpdateFestivalReserveFx();
    }
    StartUpdatePerSecHdl();
}

// --- The value ------------------------------------------------------------------------------------------------------

// Below 1: by what the player has changed last.
void NBeautyValueComp::OnBeautyValueChanged(int beatyValDelta) {
    const auto room = ShownHome::Room();
    if (!room) return;
    // Callers with a real gain pass 1 or more, and that amount is used as it is. Anything lower is
    // replaced by the delta of the last operated group, or by 0 if there is none; a negative delta
    // ends the method without an animation.
    if (beatyValDelta < 1) {
        const auto changed = room->operatedFurnitureGroupData();
        beatyValDelta = changed ? changed->beautyValueDelta() : 0;
        if (beatyValDelta < 0) return;
    }
    // The room already holds the new value, so the start is counted back from it: a beauty of 120
    // with a gain of 20 runs from 100 to 120.
    const int end = room->beautyValue(), start = end - beatyValDelta;
    // Once the next room is unlocked the bar stays full at both ends, and only the number moves.
    const bool isOpen = room->houseData().ownedHousesData().isNextRoomUnlocked();
    _animationData = {._startTime = Time::now,
                      ._startBeautyValue = start,
                      ._endBeautyValue = end,
                      ._startProgress = isOpen ? 1 : RoomChests::FillOf(start, Needed(*room)),
                      ._endProgress = isOpen ? 1 : RoomChests::FillOf(end, Needed(*room))};
    // With a gain, OnUpdate takes over from here. Without one there is nothing to animate, so the
    // counter is drawn, the data cleared and the preview reset at once.
    if (beatyValDelta != 0) return;
    UpdateUi();
    _animationData = {};
    Send(BeautyChangedDueToFurnitureGroupSelection::Create(0));
}

void NBeautyValueComp::OnUpdate() {
    if (!_animationData.active()) return;
    // Drawn before the check for the end, so the last frame still shows the end value; clearing
    // the data first would lose it.
    UpdateUi();
    if (_animationData.currentPercent() < 1) return;
    _animationData = {};
    Send(BeautyChangedDueToFurnitureGroupSelection::Create(0));
}

void NBeautyValueComp::ShowProgress(float fill, const std::string& words) {
    // Both bars get the same fill, so it does not matter here which of them InitDesc has made
    // visible.
    progressBar->fillAmount = decoratedProgressBar->fillAmount = fill;
    beautyDesc->SetText(words);
}

void NBeautyValueComp::InitDesc() {
    const auto room = ShownHome::Room();
    if (!room) return;
    const bool isDecorated = room->decorated();
    progressBar->sceneObject().SetActive(!isDecorated);
    decoratedProgressBar->sceneObject().SetActive(isDecorated);
    decoratedIcon->sceneObject().SetActive(isDecorated);
    // Runs after the icon and the bar have been switched, so the effect appears over the decorated
    // look.
    if (isDecorated) PlayDecoratedEffect();
    const int beauty = room->beautyValue();
    // Without a goal left to reach, the bar is full and the number stands alone; otherwise it
    // reads like "80 / 200".
    if (room->IsBeautyEnough() || IsLast(*room))
        ShowProgress(1, NumberText(beauty));
    else
        ShowProgress(RoomChests::FillOf(beauty, Needed(*room)), Format("{0} / {1}", beauty, Needed(*room)));
}

void NBeautyValueComp::UpdateUi() {
    // Sets bars, icon and resting text first. During a gain the lines below must come after it, as
    // they replace the final value with the running one.
    InitDesc();
    const auto room = ShownHome::Room();
    const int left = _animationData.leftDelta();
    const bool isGaining = _animationData._endBeautyValue > _animationData._startBeautyValue, isLosing = left < 0;
    if (room && isGaining) {
        const int now = _animationData.currentBeautyValue();
        // The last room has no next one to count towards, so only its number rises under a full
        // bar.
        if (IsLast(*room))
            ShowProgress(1, NumberText(now));
        else
            ShowProgress(
                Lerp(_animationData._startProgress, _animationData._endProgress, _animationData.currentPercent()),
                Format("{0} / {1}", now, Needed(*room)));
    }
    deltaBackground->SetActive(isLosing);
    // A running gain hides the preview: the amount is now being added to the counter itself.
    increasingBeautyDelta->sceneObject().SetActive(false);
    decreasingBeautyDelta->sceneObject().SetActive(isLosing);
    if (isLosing) decreasingBeautyDelta->SetText(NumberText(left));
}

void NBeautyValueComp::ShowPreview(int beautyValueDelta) {
    if (beautyValueDelta == 0) return makeDeltaInvisible();
    // A style that would lower the beauty changes nothing here, so whatever the delta showed
    // before stays. Only 0 hides it.
    if (beautyValueDelta < 0) return;
    deltaBackground->SetActive(true);
    increasingBeautyDelta->sceneObject().SetActive(true);
    decreasingBeautyDelta->sceneObject().SetActive(false);
    increasingBeautyDelta->SetText("+" + NumberText(beautyValueDelta));
}

void NBeautyValueComp::makeDeltaInvisible() {
    deltaBackground->SetActive(false);
    increasingBeautyDelta->sceneObject().SetActive(false);
    decreasingBeautyDelta->sceneObject().SetActive(false);
}

void NBeautyValueComp::PlayDecoratedEffect() {
    // Reads and clears the mark in one step. InitDesc runs on each frame of an animation, and
    // without this the effect would restart every time.
    if (!std::exchange(_isMarkRoomDecorated, false)) return;
    SetShown(decoratedFx, true);
    BehaviourExt::Delay(*this, 2, [this] { SetShown(decoratedFx, false); });
}

void NBeautyValueComp::OnClicked() {
    // Opens details only for the player's own home, and not while the room's completion is being
    // celebrated.
    if (!ShownHome::Get().isOwn || IsTrue<IsPlayingAllFinishAnim>()) return;
    const auto dialogs = NUIManager::Instance();
    const auto main = dialogs->FindDialogByName("Main_Dialog").As<NMainDialog>();
    if (main && main->IsDecorationMode() && main->HasDecorationSelectShowing()) return;
    dialogs->PushDialog("Main_Beauty_Detail_Dialog");
    // A click while the effect is due counts as the daily look. The new time must be saved before
    // the update, since the update asks the same check again and then switches the effect off.
    if (!CheckShowFestivalReserveFx()) return;
    SaveFestivalReserveFxNextDayTime();
    UpdateFestivalReserveFx();
}

// --- A festival's room that can still be kept -----------------------------------------------------------------------

static Found<NRoomData> FestivalRoom() {
    Found<NRoomData> room;
    // The answer is written into the local variable during Send, so it can be returned right
    // after. If nobody answers, the result is empty.
    NEventManager::Instance()->Send(
        FestivalInGetCurRoomData::Create([&](Found<NRoomData> festivalRoom) { room = festivalRoom; }));
    return room;
}
static std::string NextDayKey(const NRoomData& room) {
    return Format("Show_Festival_Reserve_Fx_Next_Day{0}", room.id());
}

bool NBeautyValueComp::CheckShowFestivalReserveFx() const {
    static constexpr int twoDays = 48 * 3600;
    // The effect is for the final 48 hours of a festival. It also needs a festival room, and a
    // room on the screen that has not been kept yet.
    if (static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs()) > twoDays) return false;
    const auto festivalRoom = FestivalRoom(), room = ShownHome::Room();
    if (!festivalRoom || !room || room->IsFestivalRoomReserve()) return false;
    // -1 means that no look has been saved for this festival room, so the effect is due at once.
    const int due = Settings::GetInt(NextDayKey(*festivalRoom), -1);
    return due == -1 || NTimeUtils::GetLocalNowTime() >= due;
}

void NBeautyValueComp::SaveFestivalReserveFxNextDayTime() {
    static constexpr int aDay = 24 * 3600;
    // Stored under the festival room's id, so each such room has its own time. A look at second
    // 1,000,000 makes the next one due at 1,086,400.
    if (const auto room = FestivalRoom()) Settings::Set(NextDayKey(*room), NTimeUtils::GetLocalNowTime() + aDay);
}

void NBeautyValueComp::UpdateFestivalReserveFx() { SetShown(festivalReserveFx, CheckShowFestivalReserveFx()); }

void NBeautyValueComp::StartUpdatePerSecHdl() {
    if (!festivalReserveFx || !FestivalRoom()) return;
    NTimerManager::Instance()->ScheduleTimedCallback(
        1, Bind(this, [this] {
            // Starts the effect only when it is off; updating a running one would restart it at
            // each tick.
            if (!festivalReserveFx->sceneObject().IsActiveSelf() && CheckShowFestivalReserveFx())
                UpdateFestivalReserveFx();
            return false;
        }));
}
