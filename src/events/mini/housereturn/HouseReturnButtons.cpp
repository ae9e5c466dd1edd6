/*
 * Decides which buttons the returning festival shows on the main screen, and with what picture and
 * time. The entrance button shows outside the festival's rooms, the pack buttons inside them. Both
 * pack buttons share one Refresh and one tap handler; a subclass supplies whether it is on sale,
 * its picture and the event that opens its dialog.
 */
#include "events/mini/housereturn/HouseReturnButtons.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/web/Network.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NHouseReturnButton) {
    FIELD(NoticeRoot);
    FIELD(RunningRoot);
    HANDLER(OnClick);
}
DESCRIBE(HouseReturnPackButton) {
    FIELD(expire);
    HANDLER(OnShowDetailDialog);
}
DESCRIBE(NHouseReturnCoinPackageButton) {}
DESCRIBE(NHouseReturnFurniturePackBtn) {}

using Helper = NHouseReturnHelper;

static NHouseReturnData& Data() { return NGameRuntime::UserData()->HouseReturnData(); }

// The way there ------------------------------------------------------------------------------------------------------

bool NHouseReturnButton::ShouldShowButton() const {
    return Data().State() != NHouseReturnData::EventState::CLOSE && !Helper::IsInHouseReturnFestival();
}

int NHouseReturnButton::GetCountDown() const {
    // While the event is open or played the time runs to its end, otherwise to its start.
    return Helper::IsEventOpenOrPlay() ? Helper::GetEndCountdown() : Helper::GetPreNoticeCountDown();
}

bool NHouseReturnButton::IsBundleReady() const { return Helper::IsResourceForOpenReady(); }

// Three groups of names: the event's bundle, the festival's, and one name for each returning room,
// such as room12 for id 12.
std::vector<std::vector<std::string>> NHouseReturnButton::Downloads() const {
    std::vector<std::string> rooms;
    for (const int id : Helper::GetCurRoomIds()) rooms.push_back("room" + NumberText(id));
    return {{Helper::GetEventBundleName()}, {Helper::GetCurFestivalId()}, rooms};
}

void NHouseReturnButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<HouseReturnEvents::UpdateState>([this](const auto&) { UpdateUI(); });
}

void NHouseReturnButton::UpdateOtherUI() {
    // Everything but NOTICE counts as running here. CLOSE needs no look of its own, because
    // ShouldShowButton refuses it.
    const bool isAhead = Data().State() == NHouseReturnData::EventState::NOTICE;
    NoticeRoot->SetActive(isAhead);
    RunningRoot->SetActive(!isAhead);
}

// Packs --------------------------------------------------------------------------------------------------------------

void HouseReturnPackButton::Refresh() {
    // All conditions must hold before the rest runs: Picture() reads the festival row, and for
    // furniture also the room, without a check of its own. The order saves work too, as IsOnSale
    // comes last.
    const bool isShown = Helper::IsInHouseReturnFestival() && Network::Reachability() != NetworkReachability::None &&
                         Helper::IsResourceForOpenReady() && IsOnSale();
    sceneObject().SetActive(isShown);
    if (!isShown) return;
    icon->SetSprite(Picture());
    ShowTime(Helper::GetEndCountdown());
    const auto row = Helper::GetCurHouseReturnEntry();
    // The hint starts once the time left falls below EndNotice: with a value of 3600 it is off at
    // 3600 seconds and on at 3599. Without a row it stays off.
    expire->SetActive(row && Helper::GetEndCountdown() < row->EndNotice);
}

void HouseReturnPackButton::OnShowDetailDialog() {
    Send(CheckMainDialogMenu());
    // The downloads are tested again at the tap, since the button keeps its last look between two
    // refreshes.
    if (!Helper::IsResourceForOpenReady()) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
    Open();
}

bool NHouseReturnCoinPackageButton::IsOnSale() const {
    // No pack is offered once either the event's own data or the festival's check says that the
    // currency suffices.
    return !Helper::GetCurCoinPackageIapEntry().empty() && !Data().IsCurrencyEnough(Helper::GetCurFestivalId()) &&
           !Helper::CheckFestivalCurrencyEnough();
}
std::string NHouseReturnCoinPackageButton::Picture() const { return Helper::GetCurFestivalEntry()->CurrencyPckIcon; }
void NHouseReturnCoinPackageButton::Open() { Send<ShowHouseReturnCoinPackage>(); }

bool NHouseReturnFurniturePackBtn::IsOnSale() const {
    const auto room = ShownHome::OwnRoom();
    // Three things are needed: a room of his own on screen, furniture still to get, and at least
    // one pack for that room that isn't sold out. Testing the room first guards the use of its id
    // here and later in Picture().
    return room && !NFestivalIapPackageHelper::IsFurnitureObtained(Helper::GetCurFestivalEntry()) &&
           std::ranges::any_of(Helper::GetHouseReturnFurniturePackagesOfRoom(room->id()),
                               [](const auto& pack) { return !NGameTableTools::IsSoldOut(pack); });
}

std::string NHouseReturnFurniturePackBtn::Picture() const {
    const auto festival = Helper::GetCurFestivalEntry();
    const int place = NGameTableTools::GetRoomIndexOfHouse(festival->FestivalHouseId, ShownHome::OwnRoom()->id());
    // Place 0 in the house takes the first icon, and any other place the second.
    return place == 0 ? festival->FurniturePackRoom1Icon : festival->FurniturePackRoom2Icon;
}
void NHouseReturnFurniturePackBtn::Open() { Send<ShowHouseReturnFurniturePackage>(); }
