/*
 * Opens the dialogs for the festival's shop packs and furniture packs, driven by events from the
 * bus. A player's request for the shop passes FestivalOffers::CanShow, which gives tips, while the
 * automatic popup makes its own silent checks. Furniture offers itself after the decoration panel
 * closes: a delay, the search for a fitting pack, a wait for any running story, the loading of
 * resources, then the dialog. Settings remember which popups have been shown, and
 * isWaitingForStory carries a postponed offer over to the end of the story.
 */
#include "events/festival/offers/NFestivalIapPackageLogic.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/festival/offers/NMainFestivalFurniturePackageDialog.h"
#include "events/festival/offers/NMainFestivalIapPackageDialog.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NRoomData.h"
#include "home/story/StoryEvents.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NFestivalIapPackageLogic) {}

using Helper = NFestivalIapPackageHelper;
using FestivalOffers::Running;

// Sold-out packs still belong to the shop. Without a running festival no pack does.
static bool IsOfShop(int packId) {
    return std::ranges::any_of(Helper::GetIapGroupPackages(Running()),
                               [=](const auto& pack) { return pack->Id == packId; });
}

void NFestivalIapPackageLogic::registerEvents() {
    Listen<ShowFestivalIapPackage>([this](const auto& event) { OnTryToShowDialog(event.isLackOfCurrency); });
    Listen<TryPopDialog>([this](const auto& event) {
        // Running is checked here because TriggerShop reads the festival's id without asking
        // again.
        if (event.eventType == PopEvent::festival_iap_group && Running()) TriggerShop(event);
    });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        if (IsOfShop(event.id)) Send<FestivalIapPackageStateChanged>();
    });
    Listen(&NFestivalIapPackageLogic::OnOpenIfOnSale);

    Listen<ShowFestivalFurniturePackage>(
        [](const auto& event) { ShowFurniturePackage(event.closeCallback, event.furnitureId, event.roomId); });
    Listen<FurDecoPanelClosed>([this](const auto&) { DelayTryPopFurniturePackageDialog(); });
    Listen<StoryEnd>([this](const auto&) {
        // The flag is cleared as it is read, so one postponed offer is tried once, and the end of
        // any other story starts nothing.
        if (std::exchange(isWaitingForStory, false)) DelayTryPopFurniturePackageDialog();
    });
}

// --- Its shop -------------------------------------------------------------------------------------------------------

static Ref<NGameDialogBase> ShowShop(bool isLackOfCurrency) {
    // Sold-out packs count too, so the layout stays the same after a purchase: a shop of two with
    // one sold still gets the dialog for several.
    const auto packs = Helper::GetIapGroupPackages(Running());
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist(packs.size() == 1 ? "Main_Festival_Iap_Group_Pck_2_Dailog"
                                                                     : "Main_Festival_Iap_Group_Pck_Dailog")
                            .As<NMainFestivalIapPackageDialog>();
    if (dialog) dialog->Init(packs, isLackOfCurrency);
    return dialog;
}

static bool IsShopOpen() { return !Helper::IsIapGroupPackageSoldOut(); }

bool NFestivalIapPackageLogic::OnTryToShowDialog(bool isLackOfCurrency) {
    if (!FestivalOffers::CanShow(IsShopOpen)) return false;
    ShowShop(isLackOfCurrency);
    return true;
}

// Once in each festival.
void NFestivalIapPackageLogic::TriggerShop(const TryPopDialog& event) {
    // The festival's id is part of the key, so a new festival starts with no popup recorded.
    const std::string shown = "festival_iap_group_pop_date_for " + Running()->Id;
    // Returns without a tip, as the player hasn't asked for anything.
    if (Settings::GetInt(shown) != 0 || Network::Reachability() == NetworkReachability::None || !IsShopOpen()) return;
    // The setting stays unset here, so a later TryPopDialog can still show the shop once the
    // resources are loaded.
    if (!NFestivalHelper::IsResourceLoaded()) return Send<LoadFesivalResAndDo>();
    event.trigger(ShowShop(false));
    // A date is stored, but the check above only asks whether it is 0.
    Settings::Set(shown, NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalNow()));
}

// Furniture that comes with one of its packs leads there.
void NFestivalIapPackageLogic::OnOpenIfOnSale(const OpenDialogIfPackageIsOnSale& event) {
    if (event.type != FurnitureGroupGetWay::festival_iap_group || !event.callback) return;
    const bool isOnSale = IsOfShop(event.packId);
    if (!isOnSale && event.showDialog) GameUtils::Prompt("TID_CODE_PACK_TIME_OVER");
    // Without showDialog the caller just learns whether the shop has the pack. With it the dialog
    // is opened too, and the answer is whether that worked. A pack that isn't on sale never gets
    // as far as OnTryToShowDialog, so there is no second tip.
    event.callback(isOnSale && (!event.showDialog || OnTryToShowDialog(false)));
}

// --- Furniture ------------------------------------------------------------------------------------------------------

using FurnitureDialog = NMainFestivalFurniturePackageDialog;

// For a wanted piece, the first pack that holds it, even if sold out. Otherwise all packs that are
// left, or the last one if none is. With packs 63 and 64: none sold gives both, 63 sold gives 64,
// and both sold gives 64 as well. The result is empty only when no pack matches.
static std::vector<int> ChoosePacks(const std::vector<Helper::Pack>& packs, int furnitureId) {
    std::vector<int> all, left;
    for (const auto& pack : packs) {
        if (furnitureId >= 1 && !Helper::IsFurnitureBelongsToFurniturePackage(furnitureId, pack)) continue;
        all.push_back(pack->Id);
        if (!NGameTableTools::IsSoldOut(pack)) left.push_back(pack->Id);
    }
    if (!all.empty() && (furnitureId >= 1 || left.empty())) return {furnitureId >= 1 ? all.front() : all.back()};
    return left;
}

bool NFestivalIapPackageLogic::ShowFurniturePackage(const std::function<void()>& closeCallback, int furnitureId,
                                                    int roomId) {
    // Each early way out runs closeCallback, so a caller that waits for the dialog to close can go
    // on.
    const auto refuse = [&] {
        if (closeCallback) closeCallback();
        return false;
    };
    if (Network::Reachability() == NetworkReachability::None) {
        GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
        return refuse();
    }
    const auto festival = Running();
    if (!festival) return refuse();
    // Starts the loading but doesn't come back to this request; the player has to ask again.
    if (!NFestivalHelper::IsResourceLoaded()) {
        NEventManager::Instance()->Send<LoadFesivalResAndDo>();
        return refuse();
    }
    const auto current = ShownHome::OwnRoom();
    // A roomId of -1 stands for the player's current room. If no room is found the list of packs
    // stays empty, and OfferFurniture then logs it and calls back.
    const auto room = roomId != -1 ? NTableManager::GetRoomByID(roomId) : current ? current->entry() : nullptr;
    std::vector<Helper::Pack> packs;
    for (const auto& each : Helper::GetCurrentFestivalFurniturePackage(room, festival)) packs.push_back(each.pack);
    return OfferFurniture(festival->Id, packs, furnitureId, closeCallback);
}

bool NFestivalIapPackageLogic::OfferFurniture(const std::string& festivalId, const std::vector<Helper::Pack>& packs,
                                              int furnitureId, const std::function<void()>& closeCallback) {
    const auto chosen = ChoosePacks(packs, furnitureId);
    if (chosen.empty()) {
        LogError("No pack of the festival {0} has the furniture {1}", festivalId, furnitureId);
        if (closeCallback) closeCallback();
        return false;
    }
    // isOnly goes by all packs of the room and not by the chosen ones, so one pack chosen out of
    // two isn't shown as the only one.
    FurnitureDialog::Open(
        {.FestivalId = festivalId, .IapIds = chosen, .isOnly = packs.size() == 1, .CloseCallback = closeCallback});
    return true;
}

void NFestivalIapPackageLogic::DelayTryPopFurniturePackageDialog() {
    BehaviourExt::Delay(*this, 1, [this] { TryPopFurniturePackageDialog(); });
}

void NFestivalIapPackageLogic::TryPopFurniturePackageDialog() {
    // The search runs after the delay, so it sees the room as it is then.
    const auto pack = Helper::FindFurniturePackageToPop();
    if (!pack) return;
    if (IsStoryRunning()) {
        // StoryEnd starts over with the delay and a new search, so the pack isn't kept.
        isWaitingForStory = true;
        return;
    }
    Send(LoadFesivalResAndDo::Create(
        [pack](bool isLoaded) {
            // Loading can take a while, so the festival and the room are looked up again; either
            // may be gone by now.
            const auto festival = Running();
            const auto room = ShownHome::OwnRoom();
            if (!isLoaded || !festival || !room) return;
            // Written only after loading has succeeded, so a failed attempt leaves the pack free
            // to pop up later. From here on FindFurniturePackageToPop skips it.
            Settings::Set(Helper::GetFurniturePackagePanelPopupKey(pack->Id),
                          NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime()));
            const auto dialog = FurnitureDialog::Open({.FestivalId = festival->Id,
                                                       .IapIds = {pack->Id},
                                                       .isOnly = Helper::FurniturePackageCount(room->entry()) == 1});
            if (dialog) dialog->SetIntervalBeforePreview();
        },
        true));
}
