// Tells the player what is new about his rooms, and pays what they owe him.
#include "ads/NAdLogic.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/chests/NChestUtils.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/NPopDialogLogic.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/dialogs/NMainBlueprintDialog.h"
#include "home/rooms/dialogs/NMainNewRoomDialog.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

// Turns events about rooms, festivals and levels into dialogs, unlocked rooms and chests. A newly
// opened room is either announced at once or kept by its id in unlockedEventRoom, until a
// TryPopDialog event with unlock_event_room takes it out and shows it. The name of the current
// room goes another way: a request starts a short timer, and CheckShowRoomName then decides
// whether the main dialog is free for it. _isEventRoomPopCondition makes OnNewRoomUnlock store a
// room instead of announcing it, and _shouldCheckShowRoomName repeats a name check once an ad has
// closed.
static Ref<NMainNewRoomDialog> OpenNewRoomDialog() {
    return NUIManager::Instance()->PushDialog<NMainNewRoomDialog>("Main_New_Room_Dialog");
}
static Ref<NGameDialogBase> Announce(int roomId) {
    const auto dialog = OpenNewRoomDialog();
    dialog->Initialize(roomId);
    return dialog;
}

// The first room of a festival opens as soon as it runs.
static void TryUnlockFestivalRoom() {
    // An attempt that comes while no own room is shown or no festival runs is simply dropped.
    // Several listeners call this, entering home among them, so a later one makes up for it. The
    // same room can thus be tried more than once, and tryUnlockRoom has to bear that.
    if (!ShownHome::OwnRoom() || !NFestivalHelper::FestivalActive()) return;
    const int room = NFestivalHelper::GetFestivalFirstRoomId(NFestivalHelper::CurrentRunningFestival());
    if (room > 0) NGameRuntime::UserData()->ownedHouses().tryUnlockRoom(room, true, true);
}

// Now and then who doesn't follow the game yet is invited to.
static Ref<NGameDialogBase> RecommendFollowing() {
    static constexpr const char *dialog = "Main_Facebook_Recommend_Dialog",
                                *last = "NMainFacebookRecommendDialog_PopKey";
    const auto user = NGameRuntime::UserData();
    const auto config = NGameRuntime::GameConfig();
    const int now = NTimeUtils::GetLocalNowTime();
    // With a FacebookFollowPopCd of 100 and the last invitation at 5000, 5099 is still refused and
    // 5100 passes. The empty result goes on to event.trigger like a real dialog would.
    if (user->IsTakenFacebookFollowGift() || user->GetLevel() < config->FacebookFollowPopLevel ||
        now - Settings::GetInt(last) < config->FacebookFollowPopCd)
        return {};
    // The time is kept when the dialog opens, so the pause runs from here whatever the player
    // answers.
    Settings::Set(last, now);
    return NUIManager::Instance()->PushDialog(dialog);
}

// A story and a lesson lead to the kitchen.
static bool IsAnnounced(TableRow<NTableRoom> room) {
    static constexpr int kitchen = 2;
    // Room 2 is refused and room 3 is the first to pass. An empty row gives false, so callers may
    // hand over entry() unchecked.
    return room && room->Type == NGameTableTools::ROOM_TYPE_MAIN && room->Id > kitchen;
}

void NGameHomeLogic::ListenForNews() {
    Listen<AnnounceNewRoom>([](const auto& event) { Announce(event.roomId); });
    Listen<AnnouncePet>([](const auto& event) { OpenNewRoomDialog()->InitForPet(event.roomId); });
    Listen<ForceCheckFestivalRoom>([](const auto&) { TryUnlockFestivalRoom(); });
    Listen<FestivalStart>([](const auto&) { TryUnlockFestivalRoom(); });
    Listen<FestivalStateUpdated>([](const auto& event) {
        if (event.state != NFestivalState::Running) return;
        Settings::Set("CAN_SHOW_FESTIVAL_HOUSE_PAGE_BUTTON", 1);
        TryUnlockFestivalRoom();
    });
    Listen<FestivalEnd>([this](const auto&) { CheckClearFestivalNewRoomHint(); });
    Listen<FirstEnterMain>([this](const auto&) {
        DelayCheckShowRoomName();
        const auto newest = NGameRuntime::UserData()->ownedHouses().MainNewRoomData();
        if (!newest || !IsAnnounced(newest->entry()) || !newest->NeedDisplayBlueprint()) return;
        // Only the id is stored here. The announcement itself is left to the unlock_event_room
        // branch of TryPopDialog below.
        unlockedEventRoom = newest->id();  // the game may have ended before he was told
        BehaviourExt::Delay(*this, 2, [this] { Send<CheckPopTipsCondition>(); });
    });
    Listen<::CheckShowRoomName>([this](const auto&) { DelayCheckShowRoomName(); });
    Listen<NAdInterClosedEvent>([this](const auto&) {
        // The exchange clears the mark before the new check, so one waiting check is repeated
        // once. If another ad is showing by then, CheckShowRoomName sets the mark again.
        if (std::exchange(_shouldCheckShowRoomName, false)) DelayCheckShowRoomName();
    });
    Listen<EraseExitGame>([this](const auto& event) {
        if (event.runtime && event.runtime->gameMode == NGameMode::NORMAL) _isEventRoomPopCondition = true;
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        // A passed level counts both on entering and on leaving its condition, a failed one only
        // on leaving: m3_fail with isEnter set keeps the mark.
        const bool isOver =
            event.condition == PopCondition::m3_pass || (event.condition == PopCondition::m3_fail && !event.isEnter);
        if (isOver) _isEventRoomPopCondition = false;
        if (event.condition == PopCondition::enter_home && event.isEnter) TryUnlockFestivalRoom();
    });
    // The flag decides which of the two events below leads to OnNewRoomUnlock: with 1 the
    // unlocking itself, otherwise the end of the decoration animations. It is read at each event,
    // not once when the listeners are set up.
    const auto withBeauty = [] { return NGameRuntime::Feature()->IsBeautyOn == 1; };
    Listen<NewRoomUnlocked>([this, withBeauty](const auto& event) {
        // There is one slot for both kinds of rooms, main ones too, so a later id replaces one
        // that still waits.
        if (IsAnnounced(event.roomData->entry())) unlockedEventRoom = event.roomData->id();
        if (withBeauty()) OnNewRoomUnlock(event.roomData->id());
    });
    Listen<AllDecorationAnimFinished>([this, withBeauty](const auto& event) {
        if (!withBeauty()) OnNewRoomUnlock(event.roomId);
    });
    Listen<TryPopDialog>([this](const TryPopDialog& event) {
        if (event.eventType == PopEvent::unlock_event_room) {
            _isEventRoomPopCondition = false;
            // The id is taken out before the test, so a room he already stands in is forgotten and
            // not told later. With 5 waiting, nothing opens while he is in 5, but Announce(5) runs
            // when he is in 3 or when there is no own room.
            const int room = std::exchange(unlockedEventRoom, 0);
            const auto here = ShownHome::OwnRoom();  // he may have found it himself
            if (room && !(here && here->id() == room)) event.trigger(Announce(room));
        } else if (event.eventType == PopEvent::show_room_name) {
            // Answered with an empty dialog first, because the name opens later from a timer, if
            // it opens at all.
            event.trigger({});
            DelayCheckShowRoomName();
        } else if (event.eventType == PopEvent::facebook_follow_pop) {
            event.trigger(RecommendFollowing());
        } else if (event.eventType == PopEvent::festival_room_tips && _mainDialog &&
                   NUIManager::Instance()->GetTop() == _mainDialog) {
            event.trigger(_mainDialog->CheckShowFestivalTips());
        }
    });
}

// --- The name of a room ---------------------------------------------------------------------------------------------

void NGameHomeLogic::DelayCheckShowRoomName() {
    // The conditions are tested when the quarter of a second is over, not when the name was asked
    // for.
    NTimerManager::ScheduleTimedCallback(sceneObject(), 0.25f, [this] {
        CheckShowRoomName();
        return true;
    });
}

void NGameHomeLogic::CheckShowRoomName() {
    constexpr const char* kName = "Main_Room_Show_Name_Dialog";
    const auto dialogs = NUIManager::Instance();
    const auto top = dialogs->GetTop();
    // The name needs the main dialog on top and nothing else going on; looking for kName keeps a
    // second one from opening. A request refused here is dropped, and only an ad, tested next,
    // makes it wait.
    if (!top || top != _mainDialog || _mainDialog->HasDecorationShowing() || IsStoryBusy() ||
        NIntroManager::Instance()->IsIntroRunning || NPopDialogLogic::ShowingPopDialog() ||
        dialogs->FindDialogByName(kName))
        return;
    // Assigned either way, so a check that finds no ad also clears an older wait.
    _shouldCheckShowRoomName = NAdLogic::ShowingAd;
    if (_shouldCheckShowRoomName) return;
    dialogs->PushDialog<NMainRoomShowNameDialog>(kName)->Init();
}

// --- An event room has opened ---------------------------------------------------------------------------------------

// The room that follows this one.
void NGameHomeLogic::OnNewRoomUnlock(int roomId) {
    constexpr int kFirstEventRoom = 102;  // which its story announces
    // Only an event room that is unlocked already goes on from here; nothing is unlocked by this
    // method.
    const auto next = NGameTableTools::GetRoomUnlockNextRoomEntry(roomId);
    if (!next || next->Type != NGameTableTools::ROOM_TYPE_EVENT || next->Id == kFirstEventRoom ||
        !NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(next))
        return;
    // Set while a normal level is being left. The room then waits for TryPopDialog instead of
    // opening a dialog of its own in between.
    if (_isEventRoomPopCondition) {
        unlockedEventRoom = next->Id;
        return;
    }
    BehaviourExt::Delay(*this, 2, [this, id = next->Id] {
        if (NEraseManager::Instance().IsInM3())  // the player was faster: he is told when he is back
            unlockedEventRoom = id;
        else
            Announce(id);
    });
}

// --- Festivals, chests ----------------------------------------------------------------------------------------------

void NGameHomeLogic::CheckClearFestivalNewRoomHint() {
    // The hint is cleared only if it is showing and its room belongs to a past festival. Nobody is
    // moved: only the hint is told of the room, and EnterHome is not called.
    const int roomId = _newRoomHint.getNewRoomIdInRoomListDialog();
    if (_newRoomHint.shouldShowHintInRoomListDialog() && NFestivalHelper::CheckDeprecatedFestivalRoom(roomId))
        _newRoomHint.enterRoom(roomId);
}

// Chests for rooms that were complete when the game was left.
void NGameHomeLogic::CheckRoomCompleteReward() {
    for (const auto room : GetOwnedHousesData()->GetAllUnlockRoomDatas()) {
        const int progress = room->RoomDecorationProgress();
        // Below 0 no chest is due. From 0 on the number is the index of the chest, which is why it
        // is read into a local before the progress is closed.
        if (progress < 0 || !room->entry()) continue;
        room->CloseRoomDecorationProgress();
        NChestUtils::GrantChest(room->entry()->GetProgressChestByIndex(progress), "RoomCompleteReward");
    }
}
