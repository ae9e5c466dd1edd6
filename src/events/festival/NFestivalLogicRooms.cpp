// How a festival leads the player into its rooms and out again, and what stories tell him there.
#include "core/bus/Ask.h"
#include "engine/base/Log.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalLogic.h"
#include "events/festival/pages/FestivalRoomDialogs.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NStoryLogic.h"
#include "home/story/NStoryTriggerType.h"
#include "home/story/StoryEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using Dialog = Ref<NGameDialogBase>;
using Helper = NFestivalHelper;

static NOwnedHousesData& Houses() { return NGameRuntime::UserData()->ownedHouses(); }

// Most steps here are chained by events: OnCheckStory sends FestivalTryShowNewUnlock, which leads
// to OnTryShowNewUnlock, and that one can ask for the completion dialog.
void NFestivalLogic::ListenForRooms() {
    Listen<CheckFestivalReserverRoom>([](const auto&) { CheckReservedRooms(); });
    Listen<FestivalInGetCurRoomData>([](const auto& event) {
        if (event.callBack) event.callBack(GetFestivalInCurRoomData());
    });
    Listen(&NFestivalLogic::OnFestivalOverDlgClosed);
    Listen(&NFestivalLogic::OnFestivalOTPurchased);
    Listen(&NFestivalLogic::OnCheckStory);
    // The game may have ended while a finished room was celebrated.
    Listen<StoryEnterHomeNotTriggered>([this](const auto&) { OnCheckStory({}); });
    Listen(&NFestivalLogic::OnTryShowNewUnlock);
    Listen(&NFestivalLogic::OnStoryEnd);
}

void NFestivalLogic::CheckReservedRooms() {
    for (const auto& room : Helper::GetFestivalAllUnlockRooms(Helper::CurrentRunningFestival()))
        room->TryModifyReserved();
}

Found<NRoomData> NFestivalLogic::GetFestivalInCurRoomData() {
    const auto room = ShownHome::OwnRoom();
    if (!room || !room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL)) return {};
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(room->id());
    // A festival room that belongs to no festival counts at any time, one that belongs to a
    // festival only while that festival is running. For a room of another festival the result is
    // null.
    return festival.empty() || festival == Helper::CurrentRunningFestival() ? room : nullptr;
}

// --- Out of them, and back into them --------------------------------------------------------------------------------

// False: the room is still on its way.
bool NFestivalLogic::MakeCurrent(Found<NRoomData> room) {
    // The order matters: a missing room or one whose files aren't ready stops here, and the
    // current room stays as it was.
    return room && ShownHome::IsRoomReady(room->id()) && Houses().setCurrentRoom(room->entry());
}

void NFestivalLogic::OnFestivalOverDlgClosed(const FestivalOverDlgClosed& event) {
    const auto room = Houses().GetCurRoom();
    // The player is led out only if he stands in a room of the festival that has just ended. A
    // room for which IsFestivalRoomReserve holds stays current.
    if (event.fesId.empty() || !room || room->IsFestivalRoomReserve() ||
        NGameTableTools::GetFestivalIdForRoomId(room->id()) != event.fesId)
        return;
    // The newest main room may not be ready yet. The first room then takes its place, so he
    // doesn't stay in the festival's room.
    if (!MakeCurrent(Houses().newestMainRoom())) Houses().setFirstRoomAsCurrentOne();
    Send(GameToHome{.showFade = true, .showWaiting = true});
}

void NFestivalLogic::OnFestivalOTPurchased(const FestivalOTPackPurchasedDlgClosed&) {
    // The id has to be read before MakeCurrent, which changes the current room. Afterwards the two
    // ids would be equal and the home would not be loaded again.
    const int last = Houses().GetCurrentRoomId();
    const auto room = Helper::GetNewestUnlockedRoom(Helper::LatestFestival());
    // MakeCurrent is false for a null room, so the id is read only from one that exists. If he was
    // in that room already, no change of scene is needed.
    if (MakeCurrent(room) && room->id() != last) Send(GameToHome{.showFade = true, .showWaiting = true});
}

// --- What is new there ----------------------------------------------------------------------------------------------

// The room behind this one is open, and the player wasn't there yet.
static Found<NRoomData> NewRoomBehind(const NRoomData& room) {
    const auto next = Houses().getUnlockedRoom(NTableManager::GetRoomByID(room.entry()->NextRoom));
    // NeedDisplayBlueprint is the test for a room not visited yet. A room still locked and one
    // already seen both give null.
    return next && next->NeedDisplayBlueprint() ? next : nullptr;
}

// Runs only in a reserved festival room. Its story is asked for if no new room waits behind and
// none can follow, because this is the last one or the festival has expired. If the next room is
// still locked while the festival runs, only the event at the end is sent.
void NFestivalLogic::OnCheckStory(const FestivalCheckStory&) {
    const auto room = Houses().GetCurRoom();
    if (!room || !room->IsFestivalRoomReserve()) return;
    const auto festival = NGameTableTools::GetFestivalForRoom(room->entry());
    const bool isLast = !NTableManager::GetRoomByID(room->entry()->NextRoom);
    if (!NewRoomBehind(*room) && (isLast || (festival && Helper::IsFestivalExpired(festival->Id))))
        Send(FestivalTriggerStoryReserveRoom::Create(room->id()));
    // This goes out after the story's event, because OnTryShowNewUnlock steps back while a story
    // is running. Sent first, it could put its own story or dialog before this one.
    Send<FestivalTryShowNewUnlock>();
}

void NFestivalLogic::OnTryShowNewUnlock(const FestivalTryShowNewUnlock&) {
    const auto stories = NGameRuntime::GetLogic<NStoryLogic>();
    // Nothing new may cover an animation, a story or something that the story logic still has to
    // show. The story logic itself may be absent and is then skipped.
    if (IsTrue<IsPlayingAllFinishAnim>() || IsStoryRunning() ||
        (stories && (stories->TriggerStoryLater() || stories->TriggerDialogItemLater())))
        return;
    const auto room = Houses().GetCurRoom();
    if (const auto next = room ? NewRoomBehind(*room) : nullptr) {
        Send(FestivalTriggerStoryUnlockRoom::Create(next->id()));
        // If the event has started a story, the rest must wait. If no story came of it, the
        // completion dialog and the notification still get their turn.
        if (IsStoryRunning()) return;
    }
    const std::string festival = room ? NGameTableTools::GetFestivalIdForRoomId(room->id()) : "";
    constexpr size_t isAtHome = 2;  // places that he has furnished there
    // The completion dialog goes first, and the player is asked about notifications only if it
    // didn't open. With 2 decorated groups he isn't asked yet, with 3 he is. A festival id that
    // isn't empty also means that there is a room.
    if (!festival.empty() && !CheckTriggerFesAllRoomFurGroupBuyComplete(festival) &&
        room->decoratedFurnitureGroups().size() > isAtHome)
        Send(CheckShowNotificationDialog::Create(RequestNotificationType::FestivalBuyFurGroup));
}

void NFestivalLogic::OnStoryEnd(const StoryEnd& event) {
    const auto story = NTableManager::GetStoryByID(event.storyId);
    // OnTryShowNewUnlock gave up while this story was running, so the completion is checked here
    // once it is over. The festival is found by the story's room, not by the room the player is
    // in.
    if (story && story->Trigger == static_cast<int>(NStoryTriggerType::FestivalDecorationDoneLast))
        CheckTriggerFesAllRoomFurGroupBuyComplete(NGameTableTools::GetFestivalIdForRoomId(story->RoomId));
}

// Gives no dialog for an unknown festival, a reward already received, anything still to buy, or a
// reward that the item table doesn't know. Receiving the reward isn't recorded here, so until it
// is, the dialog can come again.
Dialog NFestivalLogic::CheckTriggerFesAllRoomFurGroupBuyComplete(const std::string& festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival || NGameRuntime::UserData()->festivalData().IsReceiveCompleteReward(festivalId) ||
        !Helper::CheckAllRoomFurGroupAndFurBuyComplete(festivalId) ||
        !NTableManager::GetItemByID(festival->RoomCompRewardId))
        return {};
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainFestivalRoomCompleteDialog>("Main_Festival_Room_Complete_Dialog");
    if (dialog) dialog->Init(festivalId);
    return dialog;
}
