// The celebration of a room of which the last piece has come: its last chest, then all furniture comes back piece by
// piece, and a photo is taken.
#include <algorithm>
#include <cmath>
#include <optional>

#include "core/time/RoutineManager.h"
#include "engine/animation/Easing.h"
#include "engine/scene/Time.h"
#include "engine/ui/Image.h"
#include "events/festival/FestivalEvents.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/main/MainEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainAllCompleteDialog.h"
#include "home/rooms/finish/NMainAllUnlockingDialog.h"
#include "home/rooms/finish/NMainFurnitrueRateRewardDialog.h"
#include "runtime/PictureUtils.h"
#include "tables/HomeTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Home.h"

SAMPLE(Scene_change6) {
    // Shows the cover by itself: it closes when its first animation ends, whereas CoverForRebuild
    // changes the room and plays a second one.
    const auto cover = NUIManager::Instance()->PushDialog(name, {}, true);
    cover->PlayAnimation("Scene_change6_appear", [cover] { NUIManager::Instance()->PopDialog(cover); });
}

void NRoomView::ListenForFinish() {
    // The mark only sets a flag. The celebration waits for a separate CheckPlayRoomAllFinish, so
    // that the last piece can come in first.
    Listen<RoomDecoratedMark>([this](const auto& event) {
        if (event.data->id() == roomId) isNewlyComplete = true;
    });
    // The leading :: is needed, because inside the class the plain name means the method and not
    // the event.
    Listen<::CheckPlayRoomAllFinish>([this](const auto&) { CheckPlayRoomAllFinish(); });
    Listen<RoomDecoratedDebug>([this](const auto&) { PlayRoomAllFinish(0); });
    Listen<IsPlayingAllFinishAnim>([this](const auto& event) { event.callback(isPlayingRoomFinish); });
}

// With this room its house may be complete, too.
static void CountFinishedHouse(const NRoomData& room) {
    if (!room.IsOfType(NGameTableTools::ROOM_TYPE_MAIN)) return;
    const NOwnedHousesData& houses = room.houseData().ownedHousesData();
    const auto rows = NGameTableTools::RoomsOf(NTableManager::GetHouseByID(room.houseData().id()));
    // Rooms of other types don't hold a house back, but a main room that is still locked does.
    // With three main rooms and a pet room, the three decide.
    const bool isComplete = std::all_of(rows.begin(), rows.end(), [&](const auto& row) {
        if (row->Type != NGameTableTools::ROOM_TYPE_MAIN) return true;
        const auto owned = houses.getUnlockedRoom(row);
        return owned && owned->allDecorated();
    });
    const auto house = NGameTableTools::FindHouseForRoom(room.id());
    if (isComplete && house) houses.CountForAchievement(EAchievementType::Finish_House, NumberText(house->Id));
}

void NRoomView::CheckPlayRoomAllFinish() {
    static constexpr float untilDecorationModeIsOver = 0.6f;
    const auto room = RoomData();
    // The flag is cleared as it is read, so one mark leads to one celebration at most. Without a
    // record the flag is kept for the next check.
    if (!room || !std::exchange(isNewlyComplete, false)) return;
    CountFinishedHouse(*room);
    if (room->IsOfType(NGameTableTools::ROOM_TYPE_PET)) return;
    // Remembered before the event is sent, since handling it may clear _isDecorationMode at once
    // and the delay would then be lost.
    const bool isInDecorationMode = _isDecorationMode;
    if (isInDecorationMode) Send<ForceExitDecorationMode>();
    PlayRoomAllFinish(isInDecorationMode ? untilDecorationModeIsOver : 0);
}

void NRoomView::PlayRoomAllFinish(float after) {
    // The flag is set before the routine starts, so it already blocks selecting and a second
    // celebration during the delay.
    if (!std::exchange(isPlayingRoomFinish, true)) StartRoutine(Celebrate(after));
}

Routine NRoomView::Celebrate(float after) {
    const auto dialogs = NUIManager::Instance();
    if (after > 0) co_await Seconds(after);
    Send(UserPauseNewRoomNotify::Create(true));
    Send(PlayRoomAllFinishAnim::Create(true));

    const auto progress = dialogs->PushDialog<NMainFurnitrueRateRewardDialog>("Main_Furnitrue_Rate_Reward_Dialog");
    // Shared, because the dialog keeps the callback and may call it independently of this routine.
    // It stays false if the dialog never answers.
    const auto isReward = std::make_shared<bool>(false);
    if (progress) progress->Init([isReward](bool isSo) { *isReward = isSo; });
    // The Ref becomes empty when the dialog is gone. If it could not be opened, this passes at
    // once and the shorter pause follows.
    co_await Until([progress] { return !progress; });
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    co_await Seconds(*isReward ? 2 : 0.5f);

    co_await CoverForRebuild();
    co_await RoomAllFinishEffect();

    Send(PlaySound::Create("ui_room_show"));
    const auto words = dialogs->PushDialog<NMainAllUnlockingDialog>("Main_Room_Completed_Dialog");
    const auto isPhotoTaken = std::make_shared<bool>(false);
    if (words) words->PlayAnimDone([isPhotoTaken] { *isPhotoTaken = true; });
    // Normally the callback ends the wait. If it never comes, the wait is over once neither these
    // words nor the photo dialog are there, so the routine can't hang on a closed window.
    co_await Until([=] { return *isPhotoTaken || (!words && !dialogs->FindDialogByName("Main_Room_Photo_Dialog")); });

    // Everything held up by the celebration is released before what follows, which may open a
    // story or a dialog of its own.
    EndRoomFinish();
    const auto row = NTableManager::GetRoomByID(roomId);
    if (row && row->Type == NGameTableTools::ROOM_TYPE_FESTIVAL) {
        Send<FestivalCheckStory>();
        co_return;
    }
    Send(AllDecorationAnimFinished::Create(roomId));
    if (row != NGameTableTools::GetLatestRoom()) co_return;
    co_await Seconds(1);
    NMainAllCompleteDialog::ShowForRoomAllFinish();
}

// The room is emptied behind its own plan.
Routine NRoomView::CoverForRebuild() {
    const auto dialogs = NUIManager::Instance();
    Send(PauseMusic::Create(true, WhereSwitchMusic::room_finish));
    Send<HomeEnterViewMode>();
    Send<HomeHideMainBeauty>();
    if (const auto words = dialogs->PushDialog<NMainAllUnlockingDialog>("Main_Room_Completed_Dialog")) {
        Send(PlaySound::Create("ui_room_complete"));
        words->PlayAllUnlockEffect({});
    }
    const auto cover = dialogs->PushDialog("Scene_change6", {}, true);
    Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    if (const auto plan = cover ? cover->sceneObject().Find("bg_0") : nullptr) {
        Ref<Sprite> picture;
        GameUtils::GetBlueprintSpr0(NTableManager::GetRoomByID(roomId), picture);
        // Without a picture for this room the plan is switched off, and the cover is used without
        // it.
        plan->SetActive(static_cast<bool>(picture));
        if (picture) plan->GetComponent<Image>()->SetSprite(picture);
    }

    // PlayAnimation gives the length to wait for. The furniture is exchanged only after that, when
    // the cover is fully in; without a cover there is no wait and the change happens openly.
    co_await Seconds(cover ? cover->PlayAnimation("Scene_change6_appear") : 0);
    for (const auto& group : _groups) {
        group->ResetLastFurId();
        group->SetToDefaultFurniture();
        group->HideAllUIs();
    }
    co_await Seconds(cover ? cover->PlayAnimation("Scene_change6_disappear") : 0);
    if (cover) dialogs->PopDialog(cover);
}

// Slowly at first, and faster towards the end.
Routine NRoomView::RoomAllFinishEffect() {
    static constexpr float duration = 6;
    // Our own listener receives this as well and hides the marks and the pet.
    Send(HideAllRoomUis::Create(true));
    std::vector<TableRow<NTableFurnitureGroup>> rows;
    if (const auto room = RoomData())
        for (const auto& group : room->furnitureGroups())
            if (group->entry()) rows.push_back(group->entry());
    std::stable_sort(rows.begin(), rows.end(),
                     [](const auto& a, const auto& b) { return a->AniCompOrder < b->AniCompOrder; });
    const double start = Time::now;
    size_t shown = 0;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        part = std::min(static_cast<float>(Time::now - start) / duration, 1.0f);
        // With 10 pieces, half of the time gives 1 - cos(45°) = 0.293, thus 2.93, rounded to 3
        // pieces after 3 of the 6 seconds. At the end it is 10, and rounding absorbs small float
        // errors.
        const float due = Eased(Easing::InSine, part) * static_cast<float>(rows.size());
        // Catches up after a long frame by showing several pieces in one. With no pieces at all
        // the 6 seconds still pass.
        for (const auto end = static_cast<size_t>(std::nearbyint(due)); shown < end; ++shown) {
            if (const auto view = GetGroupView(rows[shown]->PositionParam))
                view->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::NO_SOUND);
            // Played here for each row, since the place is told to make no sound.
            Send(PlaySound::Create("ui_open"));
        }
    }
    co_await Seconds(0.5f);
}

// Also when the room goes in the middle of it: nothing may wait for its end any more.
void NRoomView::EndRoomFinish() {
    // Both the end of Celebrate and OnDisabled come here; whichever is first undoes the state, and
    // the other finds the flag cleared.
    if (!std::exchange(isPlayingRoomFinish, false)) return;
    // Goes through the event manager and captures nothing, so the music can resume even if this
    // view is gone half a second later.
    RoutineExtensions::DoDelay(
        [] { NEventManager::Instance()->Send(PauseMusic::Create(false, WhereSwitchMusic::room_finish)); }, 0.5f);
    Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    Send(PlayRoomAllFinishAnim::Create(false));
    Send<HomeExitViewMode>();
    Send(UserPauseNewRoomNotify::Create(false));
}
