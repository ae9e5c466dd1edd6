// How the player comes home: from the loading screen, from a level, or when another save takes the place of his.
#include <optional>

#include "core/bus/Ask.h"
#include "core/bus/DebugSetValue.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Time.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/dialogs/NMainBlueprintDialog.h"
#include "home/rooms/list/NRoomChapterLogic.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "runtime/GameEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/start/StartEvents.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/prompts/Dissolve.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/RoomProgress.h"

void NGameHomeLogic::ListenForEntering() {
    Listen(&NGameHomeLogic::OnUserDataLoaded);
    // The start of the game and the first entry may come in either order. Each sets its own flag
    // and then asks CheckFirstEnterMain, so the later one sends the event.
    Listen<GameStart>([this](const auto&) {
        m_IsGameStart = true;
        CheckFirstEnterMain();
    });
}

Found<NOwnedHousesData> NGameHomeLogic::GetOwnedHousesData() const {
    // The friend's houses remain owned by this object; callers only borrow them, and they may be
    // null. The player's own are null until his data exists.
    if (!_isInCasavela) return _friendsOwnedHouseData.get();
    const auto user = NGameRuntime::UserData();
    return user ? &user->ownedHouses() : nullptr;
}

// Follows the home on the screen: during a visit this is the friend's room. Code that writes to
// the player's save has to check _isInCasavela first.
Found<NRoomData> NGameHomeLogic::GetRoomData() const {
    const auto houses = GetOwnedHousesData();
    return houses ? houses->currentRoom() : nullptr;
}

bool NGameHomeLogic::CheckRoomBundleIsReady(TableRow<NTableRoom> room) {
    const auto& resources = NResourceManagerEx::Instance();
    if (resources.HasNoBundles() || NAssetBundleDesc::RoomIsInResource(room->Id)) return true;
    const auto bundles = NResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(room->Id);
    // Until diffInited is set, the list of bundles itself has to be legal before the state of each
    // one is asked.
    if (!resources.diffInited && !NAssetBundleDesc::LegalRoomBundles(bundles)) return false;
    const bool isLatest = NRoomChapterLogic::CheckRoomNeedLatestResource(room->Id);
    // One bundle that isn't ready is enough for false; an empty list counts as ready.
    return std::ranges::none_of(
        bundles, [=](const NAssetBundleInfo& bundle) { return NResourceManager::IsAssetNotReady(&bundle, isLatest); });
}

// --- A save was read ------------------------------------------------------------------------------------------------

void NGameHomeLogic::OnUserDataLoaded(const UserDataLoaded&) {
    const NUserData& user = *NGameRuntime::UserData();
    // In this case the first level starts directly: the save isn't repaired and no room is entered
    // here.
    if (user.GetLevel() == 1 && NUserData::IsNewFTEProcedureTest())
        return Send(ErasePlayLevel{.levelId = 1,
                                   .eraseMapDatas = NGameTableTools::LoadLevel(1),
                                   .isUnLimitEnergy = user.energyData().hasUnlimitedEnergy()});
    // The repair reads the current room and judges the player's progress by it, which would be the
    // friend's room during a visit.
    if (_isInCasavela) RepairOldSave();
    // True only if a home was loaded before and the merge kept the local save, so what is on the
    // screen may still be right.
    const bool isSame = _hasHomeEverLoaded &&
                        NAccountManager::Instance().lastTimeMergeResult == NUserVersionMap::RecordMergeResult::UseLocal;
    // Has to come before FallBackToFirstRoom, which sends a newly installed player back from any
    // room but 1.
    if (isSame && GetRoomData() && GetRoomData()->id() != 1) _isNewInstallUser = false;  // he has come there by himself
    FallBackToFirstRoom();
    const auto shown = _roomView ? _roomView->RoomData() : nullptr;
    // Compared after the fallback, so a change of room made there counts too: with room 5 on the
    // screen and room 1 now current, the home is loaded again. During a level this test stays
    // false.
    const bool isExpired = shown && GetRoomData() && shown->id() != GetRoomData()->id() &&  // the room on the screen
                           !NEraseManager::Instance().IsInM3();
    if (isSame && !isExpired && !IsOtherRoomTemplate()) return;
    // The first entry is still running and mustn't be overtaken; it looks at this flag at its end
    // and enters again. Otherwise the loading screen decides between the routine in small steps
    // and the direct way.
    if (_isEnteringHomeFirstTime) {
        _isWaitingForEnterHome = true;
    } else if (NUIManager::Instance()->FindLoadingUI()) {
        StartRoutine(EnterHomeForFirstTimeCo());
    } else {
        // The level is ended before the home is loaded, as it belongs to the save that was
        // replaced.
        EndLevel();
        EnterHome();
    }
}

// The save with which it was begun is gone.
void NGameHomeLogic::EndLevel() {
    if (!IsTrue<IsInGame>()) return;
    Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
}

// Rooms may have come, or their conditions have changed, since it was written.
void NGameHomeLogic::RepairOldSave() {
    NUserData& user = *NGameRuntime::UserData();
    NOwnedHousesData& houses = user.ownedHouses();
    if (const auto room = GetRoomData()) room->tryUnlockNextRoom();
    for (const auto& room : NTableManager::GetRoom().entries())
        if (room.Type == NGameTableTools::ROOM_TYPE_EVENT || room.Type == NGameTableTools::ROOM_TYPE_MAIN)
            houses.tryUnlockRoom(room.Id, false, false);
    // Who has the first one gets the second.
    static constexpr std::pair<int, int> both[] = {{101, 102}, {401, 303}};
    // Works on one pair at a time: with 101 unlocked and 102 not, 102 is forced open; if both or
    // neither are unlocked, nothing happens.
    for (const auto& [owned, other] : both)
        if (houses.isRoomUnlocked(NTableManager::GetRoomByID(owned)) &&
            !houses.isRoomUnlocked(NTableManager::GetRoomByID(other)))
            houses.forceUnlockRoom(other, false, false);
    user.festivalData().TryExcludeCompleteRewardFestivals();
    CheckClearFestivalNewRoomHint();

    static constexpr const char* isKnown = "New_Install_Load_Package_Room";
    // Counted after the unlocking above, so a save that has just gained a second room no longer
    // passes as new.
    const bool isNew = GetRoomData() && GetRoomData()->id() == 1 && houses.houses().size() == 1 &&
                       houses.houses()[0]->ownedRoomCount() == 1;
    if (isNew) {
        // The key is written at once, so only the first load with these settings sees a new
        // player; the next one sets the flag back to false.
        _isNewInstallUser = !Settings::Has(isKnown);
        if (_isNewInstallUser) Settings::Set(isKnown, 1);
    }
    CheckRoomCompleteReward();
}

void NGameHomeLogic::FallBackToFirstRoom() {
    const auto room = GetRoomData();
    const auto row = room ? room->entry() : nullptr;
    // The room needs a row in the tables, its bundles, and a festival that isn't deprecated. The
    // row is tested first because the other two read it.
    const bool isThere = row && CheckRoomBundleIsReady(row) && !NFestivalHelper::CheckDeprecatedFestivalRoom(row->Id);
    // A newly installed player may stay only in room 1: in room 3 he is sent back even if its
    // bundles are ready. Staying in room 1 leaves his flag set.
    if (isThere && (row->Id == 1 || !_isNewInstallUser)) return;
    _isNewInstallUser = false;
    GoToFirstRoom();
}

void NGameHomeLogic::GoToFirstRoom() {
    const auto room = GetRoomData();
    // Sent before the change, so the event carries the room he is leaving, or the invalid id if
    // there was none.
    Send(KickToFirstRoom::Create(room ? room->id() : NRoomData::INVALID_ROOM_ID));
    if (const auto houses = GetOwnedHousesData()) houses->setFirstRoomAsCurrentOne();
}

// The tables have another scene for the room than the one on the screen.
bool NGameHomeLogic::IsOtherRoomTemplate() const {
    const auto room = GetRoomData(), shown = _roomView ? _roomView->RoomData() : nullptr;
    // Only the same room under another template counts here. A different room is found by the
    // comparison in OnUserDataLoaded.
    if (!room || !shown || room->id() != shown->id() ||
        NGameTableTools::GetRoomTemplateName(room->entry()) == _roomView->GetUseRoomTemplateName())
        return false;
    LogInfo("check isRefreshRoom roomId:{0}", room->id());
    return true;
}

// --- Entering -------------------------------------------------------------------------------------------------------

void NGameHomeLogic::BeginEntry() {
    // Makes any entry that still waits for its pictures out of date; EnterHome compares against
    // this number.
    ++newestEntry;
    _hasHomeEverLoaded = true;
    // A purchase or a choice of style that was cut off may have left the news held.
    HoldNews(false);
    ResetMainBecameTopState();
    // Without a current room the first one is chosen, so that the steps below and the loading have
    // one to work with.
    if (!GetRoomData()) GoToFirstRoom();
    if (const auto room = GetRoomData()) {
        const int beauty = NGameTableTools::GetMaxBeautyValueForRoom(room->id());
        Send(DebugSetValue::Create("当前房间最大美丽值", NumberText(beauty)));
        Send(DebugSetValue::Create("当前房间", NumberText(room->id())));
        room->tryUnlockFurnitureGroup(true);
    }
    Send<CloseTip>();
    Send<CurrentlyEnterHome>();
    // Running tweens are stopped before the old room and its dialogs are replaced; those named
    // prompt_fly_res go on.
    Tweens::KillAllBut("prompt_fly_res");
}

// Calls back at once when the pictures of the room are in memory.
void NGameHomeLogic::Preload(std::function<void()> callback, bool showWaiting) {
    const auto room = GetRoomData();
    bool isThere = true;
    // The answer is written through a reference to a local variable, so it has to come while Send
    // runs. Without an answer, or without a room, loading goes on at once.
    if (room) Send(ResourceCheckRoomBundlePreloadDone::Create(room->id(), [&](bool is) { isThere = is; }));
    if (isThere) return callback();
    if (showWaiting) NMainWaitingDialog::ShowWaiting();
    // A room exists here, since only the question about one can have made the answer false.
    Send(ResourcePreloadRoomBundle::Create(room->id(), [=] {
        if (showWaiting) NMainWaitingDialog::HideWaiting();
        callback();
    }));
}

void NGameHomeLogic::EnterHome(OnRoom onLoaded, bool showWaiting, std::function<void()> onFinished) {
    BeginEntry();
    const std::function<void()> load = Bind(this, [=, this, entry = newestEntry] {
        // If entry 4 waits for pictures and another begins, newestEntry is 5 and this callback
        // does nothing: the room isn't loaded twice, and neither function of the older caller is
        // run.
        if (entry != newestEntry) return;
        LoadEnterRoom();
        // The first function needs a room and is left out if none could be loaded; the second runs
        // in either case.
        if (onLoaded && _roomView) onLoaded(_roomView);
        if (onFinished) onFinished();
    });
    Preload(load, showWaiting);
    // Counted from the start of the entry and not from the end of the loading.
    BehaviourExt::Delay(*this, 1, [this] { Send<BackToRoom>(); });
}

void NGameHomeLogic::LoadEnterRoom() {
    const auto dialogs = NUIManager::Instance();
    Dissolve::Begin();
    // The old main dialog isn't among those kept, so the one pushed below is new. The three that
    // stay concern the player's data and outlast the change of room.
    dialogs->ClearDialogsExcept({"Main_Data_Change_Dialog", "Main_Data_Confirm_Dialog", "Main_Edition_Error_Dialog"});
    const auto load = [this]() -> Ref<NRoomView> {
        // Looked up inside the lambda, so that the second call finds the first room and not the
        // one that failed.
        const auto room = GetRoomData();
        if (!room) return {};
        room->ClearOperatedFurnitureGroupData();
        return NRoomView::LoadRoomView(*room);
    };
    LogInfo("!!!loading: begin load room");
    _roomView = load();
    if (!_roomView) {
        // One more attempt, with the first room. The view may still be empty after it, hence the
        // test before SetRoom.
        GoToFirstRoom();
        _roomView = load();
    }
    LogInfo("!!!loading: end load room");
    LogInfo("!!!loading: begin load main dialog");
    _mainDialog = dialogs->PushDialog<NMainDialog>(kMainDialog);
    LogInfo("!!!loading: end load main dialog");
    if (_roomView) _mainDialog->SetRoom(*_roomView);
    Drawing::isSkipped = true;  // it fills itself in the next frame
    TellEntered();

    // Its first room has told the player of the decoration mode.
    const auto houses = NTableManager::GetHouse().entries();
    const auto room = GetRoomData();
    if (!_isInCasavela || !room || houses.size() < 2 || room->houseData().id() != houses[1].Id) return;
    NGameRuntime::UserData()->ValueKeyData().SetValue(NValueKeyData::KeyDecorationModel, false);
    _mainDialog->UpdateDecorationModelRedPoint();
}

// The same behind the loading screen, in small steps.
Routine NGameHomeLogic::EnterHomeForFirstTimeCo() {
    LogInfo("EnterHomeForFirstTimeCo");
    // While this is set, OnUserDataLoaded starts no entry of its own and only leaves a note that a
    // new save has come.
    _isEnteringHomeFirstTime = true;
    BeginEntry();
    co_await NextFrame();
    // Shared between the callback and the condition, since the preload may hold its callback
    // longer than this routine lives.
    const auto isThere = std::make_shared<bool>(false);
    Preload([isThere] { *isThere = true; }, false);
    co_await Until([isThere] { return *isThere; });
    co_await LoadEnterRoomCo();
    co_await NextFrame();
    // Gives another save a last moment to arrive; the wait ends early when one does. The end time
    // is fixed once, when the condition is made.
    co_await Until([this, end = Time::now + 1] { return _isWaitingForEnterHome || Time::now >= end; });
    // Cleared before the check below, so a save that arrives later takes the normal way in
    // OnUserDataLoaded.
    _isEnteringHomeFirstTime = false;
    Send<NGH_EnterHomeAnimFinished>();
    if (!std::exchange(_isWaitingForEnterHome, false)) co_return;
    Send<StoryEndCurrentStory>();  // another save has come meanwhile
    EnterHome();
}

Routine NGameHomeLogic::LoadEnterRoomCo() {
    // The main dialog has to be in this list because here it is pushed before the others are
    // cleared. The story dialogs stay as well, so a story that is already open goes on.
    static const std::vector<std::string> staying = {kMainDialog,
                                                     "Main_Data_Change_Dialog",
                                                     "Main_Data_Confirm_Dialog",
                                                     "Main_Edition_Error_Dialog",
                                                     "Main_Story_Type_0_Dialog",
                                                     "Main_Story_Type_1_Dialog",
                                                     "Main_Story_Type_2_Dialog",
                                                     "Main_Story_Type_3_Dialog",
                                                     "Main_Story_Type_4_Dialog",
                                                     "Main_Story_Type_5_Dialog",
                                                     "Main_Story_Type_6_Dialog",
                                                     "Main_Story_Type_7_Dialog"};
    // Held in an optional so that it can be ended in the middle of the routine, once the pictures
    // are decoded, and not at its end.
    std::optional<Drawing::Hurry> hurry(std::in_place);
    LogInfo("!!!loading: begin load room");
    const auto view = std::make_shared<RoutineRetWrapper<Ref<NRoomView>>>();
    // At most two attempts, the second with the first room. A missing room uses up an attempt as
    // well: the first pass then skips the loading, and the second chooses the first room and loads
    // it.
    for (int i = 0; i < 2 && !view->ret; ++i) {
        if (i > 0) GoToFirstRoom();
        const auto room = GetRoomData();
        if (!room) continue;
        room->ClearOperatedFurnitureGroupData();
        // The routine can't return the view directly, so it leaves it in the shared wrapper, whose
        // ret also ends the loop.
        co_await NRoomView::LoadRoomViewCo(*room, view);
    }
    _roomView = view->ret;
    LogInfo("!!!loading: begin load main dialog");
    const auto dialog = std::make_shared<RoutineRetWrapper<Ref<NGameDialogBase>>>();
    Dissolve::Begin();
    co_await NUIManager::Instance()->PushDialogAsync(kMainDialog, dialog);
    _mainDialog = dialog->ret.As<NMainDialog>();
    LogInfo("!!!loading: end load main dialog");
    if (_roomView) _mainDialog->SetRoom(*_roomView);  // at once: it covers the loading screen already
    co_await NextFrame();
    co_await Drawing::DecodePictures();
    hurry.reset();
    // Left until the main dialog has had a frame and the pictures are decoded, so what is cleared
    // here stays in place until then.
    NUIManager::Instance()->ClearDialogsExcept(staying);
    LogInfo("!!!loading: end load room");
    TellEntered();
}

void NGameHomeLogic::TellEntered() {
    if (const auto room = GetRoomData()) {
        // Counts as opened only if the room belongs to the very festival that is running now.
        const std::string festival = NGameTableTools::GetFestivalIdForRoomId(room->id());
        if (!festival.empty() && NFestivalHelper::FestivalActive() &&
            festival == NFestivalHelper::CurrentRunningFestival())
            NFestivalHelper::RecordDetailDialogOpen();
        // Nothing pops up while he visits a friend.
        if (_isInCasavela && !TryToShowBlueprint())
            Send(PopDialogEvents::PopCondition::Create(PopCondition::enter_home));
        Send(ClearRoomCache::Create(room->id()));
    }
    // Set before the check that reads it. If the game hasn't started yet, the listener for
    // GameStart repeats the check.
    m_HasEnterMain = true;
    CheckFirstEnterMain();
    _mainDialog->EnterMainDialog();
    RegisterCountDownFurniture();
}

// Once for each room, when the player first comes there. The first one has none.
bool NGameHomeLogic::TryToShowBlueprint() {
    const auto room = _isInCasavela ? GetRoomData() : nullptr;
    const auto row = room ? room->entry() : nullptr;
    // Opening comes last, after all the conditions. The room is marked only when the dialog did
    // open, so a failed attempt is repeated at the next entry.
    if (!row || row->Id == 1 || !room->NeedDisplayBlueprint() || !NMainBlueprintDialog::Open()) return false;
    room->MarkBlueprintDisplayed();
    return true;
}

void NGameHomeLogic::CheckFirstEnterMain() {
    // The exchange stands last so that it runs only when both flags are set; earlier it would use
    // up the single sending before its time.
    if (m_HasEnterMain && m_IsGameStart && !std::exchange(m_HasFistEnterMainSent, true)) Send<FirstEnterMain>();
}
