/*
 * Decides which festival packs stand on the main screen and opens the one that is clicked.
 * FestivalPackButton keeps the common rules: a festival must be running, the network reachable,
 * the pack on sale and the files loaded. Its subclasses add only their own sale condition, picture
 * and opening message. Refresh calls IsOnSale before Picture, and the subclasses rely on that
 * order. The button for more days stands apart from this, as it is about the latest festival and
 * has its own Refresh.
 */
#include "events/festival/main/FestivalPackButtons.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "userdata/queries/Home.h"

using Helper = NFestivalHelper;
using Packs = NFestivalIapPackageHelper;

DESCRIBE(FestivalPackButton) {
    FIELD(ExpireObj);
    HANDLER(OnShowDetailDialog);
}
DESCRIBE(NFestivalCurrencyPackButton) {}
DESCRIBE(NFestivalFurniturePackButton) {}
DESCRIBE(NFestivalIapGroupButton) {}
DESCRIBE(NFestivalOvertimePackButton) { HANDLER(OnClick); }

void FestivalPackButton::OnStart() {
    Listen<FestivalStateUpdated>([this](const auto&) { Refresh(); });
    Listen<FestivalResLoadSuccess>([this](const auto&) { Refresh(); });
    Listen<FestivalIapPackageStateChanged>([this](const auto&) { Refresh(); });
    NOfferButton::OnStart();
}

void FestivalPackButton::Refresh() {
    const auto festival = FestivalOffers::Running();
    // The festival is tested first, so IsOnSale is never called with an empty row and may read
    // from it freely.
    const bool isOnSale = festival && Network::Reachability() != NetworkReachability::None && IsOnSale(festival);
    const bool isHere = isOnSale && Helper::IsResourceLoaded();
    // Asks for the files once in the life of the button, and not before there is a pack to sell.
    // The flag is set only when the first two conditions hold; FestivalResLoadSuccess then brings
    // Refresh back to show the button.
    if (isOnSale && !isHere && !std::exchange(hasAsked, true)) Send<LoadFesivalResAndDo>();
    sceneObject().SetActive(isHere);
    if (!isHere) return;
    // Refresh may run often, so the sprite is set only when its path differs from the last one.
    if (const std::string picture = Picture(festival); std::exchange(shownPicture, picture) != picture)
        icon->SetSprite(picture);
    ShowTime(static_cast<int>(Helper::CurrentRunningFestivalLeftSecs()));
    ExpireObj->SetActive(Helper::NeedShowExpireReminder());
}

void FestivalPackButton::OnShowDetailDialog() {
    Send(CheckMainDialogMenu());
    // Refresh asks whether the files are loaded, while this asks whether the whole download is
    // there, so a visible button can still answer with the prompt.
    if (!Helper::IsResourceDownloaded()) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
    Open();
}

// --- Currency -------------------------------------------------------------------------------------------------------

bool NFestivalCurrencyPackButton::IsOnSale(Festival festival) const {
    // It goes away as soon as he has enough currency, even if the pack isn't sold out.
    return Packs::IsInCurrentFestivalRoom() && NFestivalCurrencyHelper::HaveFestivalCurrencyPackage() &&
           !NFestivalCurrencyHelper::IsFestivalCurrencyPackageSoldOut() && !Helper::IsCurrencyEnough(festival->Id);
}
std::string NFestivalCurrencyPackButton::Picture(Festival festival) const { return festival->CurrencyPckIcon; }
void NFestivalCurrencyPackButton::Open() { Send<ShowFestivalCurrencyPackage>(); }

// --- Furniture ------------------------------------------------------------------------------------------------------

bool NFestivalFurniturePackButton::IsOnSale(Festival festival) const {
    const auto room = ShownHome::OwnRoom();
    // The room is tested first because its entry is needed for the sold-out check.
    return room && Packs::IsInCurrentFestivalRoom() && !Packs::IsFurniturePackageSoldOut(room->entry()) &&
           !Packs::IsFurnitureObtained(festival);
}

std::string NFestivalFurniturePackButton::Picture(Festival festival) const {
    // Used without a null check, since Refresh gets here only after IsOnSale has found a room.
    const int room = ShownHome::OwnRoom()->id();
    // Index 0, the first room of the festival's house, has its own icon; every other index takes
    // the second.
    return NGameTableTools::GetRoomIndexOfHouse(festival->FestivalHouseId, room) == 0
               ? festival->FurniturePackRoom1Icon
               : festival->FurniturePackRoom2Icon;
}
void NFestivalFurniturePackButton::Open() { Send(ShowFestivalFurniturePackage{.furnitureId = -1, .roomId = -1}); }

// --- The festival's shop --------------------------------------------------------------------------------------------

bool NFestivalIapGroupButton::IsOnSale(Festival) const {
    // Unlike the two packs above, this one doesn't depend on the room he is in.
    return Packs::HaveIapGroupPackage() && !Packs::IsIapGroupPackageSoldOut();
}
std::string NFestivalIapGroupButton::Picture(Festival festival) const { return festival->IapGroupIcon; }
void NFestivalIapGroupButton::Open() { Send<ShowFestivalIapPackage>(); }

// --- More days ------------------------------------------------------------------------------------------------------

void NFestivalOvertimePackButton::Refresh() {
    const auto festival = NTableManager::GetFestivalByID(Helper::LatestFestival());
    // The row is checked as well as the offer, because its icon is read below. Neither the network
    // nor loaded files are asked for here.
    const bool isOffered = festival && Helper::ShouldDisplayOvertimeSalePack(true);
    sceneObject().SetActive(isOffered);
    if (!isOffered) return;
    icon->SetSprite(festival->OvertimePackIcon);
    ShowTime(Helper::FestivalOverTimePackCountdown());
}

void NFestivalOvertimePackButton::OnClick() { Helper::ShowFestivalOvertimePack(true); }
