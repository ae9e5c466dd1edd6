/*
 * Gives the player a shortcut from his own rooms to the newest open room of the festival, and a
 * way back from there. Each refresh first hides all parts and then shows either the way back, or
 * the shortcut with its download or display part, or nothing. Events about festivals, resources
 * and stories start a refresh, as does a finished download. The marks on the shortcut are worked
 * out separately, and the one with a number appears only after a delay.
 */
#include "events/festival/main/NMainFestivalShortcutUI.h"

#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/StoryEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using Helper = NFestivalHelper;

DESCRIBE(NMainFestivalShortcutUI) {
    FIELD(festivalRoomGo);
    FIELD(festivalBackGo);
    FIELD(festivalDisplayGo);
    FIELD(festivalDownloadGo);
    FIELD(redPoint);
    FIELD(canUnlockFurSign);
    FIELD(festivalDownloadProgress);
    FIELD(houseIcon);
    FIELD(festivalDesc);
    FIELD(canUnlockFurNumText);
    HANDLER(OnMainRoomToFesivalRoom);
    HANDLER(OnFestivalRoomToMainRoom);
}

static std::string FestivalId() {
    // The last festival stands in when none is running, so its rooms can still be reached by the
    // shortcut.
    const std::string running = Helper::CurrentRunningFestival();
    return running.empty() ? Helper::LatestFestival() : running;
}
static std::string HouseBundle(const std::string& festivalId) {
    const auto house = NGameTableTools::GetFestivalHouse(festivalId);
    // A festival without a house gives an empty name instead of reading a null row.
    return house ? NResourceManager::HouseBundle(house->Id) : "";
}
static bool IsDownloading(const std::string& bundle) {
    return IsStillToCome(NResourceManagerEx::CheckAssetState(bundle));
}

void NMainFestivalShortcutUI::OnStart() {
    const auto refresh = [this](const auto&) { RefreshFestivalShortcutUi(0); };
    Listen<FestivalStateUpdated>(refresh);
    Listen<FestivalStart>(refresh);
    Listen<FestivalEnd>(refresh);
    Listen<ResourceManagerExInitForceDiffed>(refresh);
    // The story is noted behind this event, and hides the buttons until then.
    Listen<StoryEnd>([this](const auto&) {
        RoutineExtensions::DoDelay(Bind(this, [this] { RefreshFestivalShortcutUi(0); }), 0.1f);
    });
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& task, const std::string&) { OnResourceUpdateChange(task); }));
    // The first refresh holds the number back longer: 0.5 + 1 = 1.5 seconds, against 1 second
    // after an event.
    RefreshFestivalShortcutUi(0.5f);
}

void NMainFestivalShortcutUI::RefreshFestivalShortcutUi(float delayTime) {
    // Everything goes off first, because the method can leave at several points below and would
    // otherwise leave old parts visible.
    for (const auto& part : {festivalRoomGo, festivalDisplayGo, festivalDownloadGo, festivalBackGo})
        part->SetActive(false);
    const auto room = ShownHome::OwnRoom();
    if (!room) return;
    // Inside a festival room the way back is the only part shown.
    if (room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL)) return festivalBackGo->SetActive(true);
    const bool isOwnRoom =
        room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN) || room->IsOfType(NGameTableTools::ROOM_TYPE_PET);
    const auto festival = NTableManager::GetFestivalByID(FestivalId());
    // A missing festival gives -1, which the test for less than 1 below turns away. That is why
    // festival can be used without another null check afterwards.
    const int roomId = festival ? Helper::GetFestivalLastUnlockRoomId(festival->Id) : -1;
    if (!isOwnRoom || roomId < 1 || !Helper::ShouldShowFestivalRoomShortcut()) return;

    festivalRoomGo->SetActive(true);
    NLocalizeLabel::SetText(festivalDesc, festival->RoomButtonName);
    houseIcon->SetSprite(NGameTableTools::GetFestivalHouse(festival->Id)->Avatar);
    RefreshRedPointDependingOnIAP(delayTime);
    // One bundle that is still to come is enough to show the download, even if the other is here.
    const bool isOnItsWay =
        IsDownloading(NResourceManager::RoomBundle(roomId)) || IsDownloading(HouseBundle(festival->Id));
    festivalDownloadGo->SetActive(isOnItsWay);
    festivalDisplayGo->SetActive(!isOnItsWay);
}

// How many places he can pay; else a mark while there is something left to buy.
void NMainFestivalShortcutUI::RefreshRedPointDependingOnIAP(float delayTime) {
    redPoint->SetActive(false);
    // Hidden at once and shown again only after the delay, so the number is gone for at least a
    // second after each refresh.
    canUnlockFurSign->SetActive(false);
    if (Helper::GetFestivalCanUnlockCount() > 0) {
        BehaviourExt::Delay(*this, delayTime + 1, [this] {
            // Counted when the delay is over: if he had 3 at the start and has none now, the sign
            // stays hidden.
            const int count = Helper::GetFestivalCanUnlockCount();  // he may have spent it meanwhile
            canUnlockFurNumText->SetText(NumberText(count));
            canUnlockFurSign->SetActive(count > 0);
        });
        // The two marks exclude each other: while something can be paid for, the red point stays
        // off.
        return;
    }
    const std::string running = Helper::CurrentRunningFestival();
    const auto newest = Helper::GetNewestUnlockedRoom(running);
    // Newest may be null, so it is tested before its type is read.
    redPoint->SetActive(newest && !newest->IsFestivalRoomReserve() &&
                        !Helper::CheckAllRoomFurGroupAndFurBuyComplete(running));
}

void NMainFestivalShortcutUI::OnResourceUpdateChange(const NUpdateInfo& task) {
    const std::string festival = Helper::CurrentRunningFestival(), bundle = task.name.FullName();
    const bool isHouse = bundle == HouseBundle(festival);
    // News of other bundles is dropped, so the two progress values belong to the house and the
    // last unlocked room.
    if (!isHouse && bundle != NResourceManager::RoomBundle(Helper::GetFestivalLastUnlockRoomId(festival))) return;
    float& progress = isHouse ? _festivalHouseDownloadProgress : _festivalRoomDownloadProgress;
    progress = task.Arrived();
    // Both halves weigh the same: a finished house and half a room give (0.5 + 1) / 2 = 0.75.
    festivalDownloadProgress->fillAmount = (_festivalRoomDownloadProgress + _festivalHouseDownloadProgress) / 2;
    // When one of the two is done, the refresh still finds the other on its way and keeps the
    // download visible; after the second it changes over.
    if (task.Status == NTaskStatus::Done) RefreshFestivalShortcutUi(0);
}

void NMainFestivalShortcutUI::OnMainRoomToFesivalRoom() {
    const int roomId = Helper::GetFestivalLastUnlockRoomId(FestivalId());
    if (roomId < 1) return;
    // Only the room's bundle holds him back here, although the download part is shown for the
    // house as well.
    if (IsDownloading(NResourceManager::RoomBundle(roomId))) return GameUtils::Prompt("TID_CODE_ROOM_DOWNLOADING");
    Send(GoToRoomForId{.roomId = roomId, .showWaiting = true});
    // Going there counts as having seen the new room, so its hint is cleared with the same id.
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(roomId));
}

void NMainFestivalShortcutUI::OnFestivalRoomToMainRoom() { Send<BackToMainRoom>(); }
