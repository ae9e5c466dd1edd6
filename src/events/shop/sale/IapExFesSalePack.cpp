/*
 * Turns the running festival's sale into offers and opens the sale dialog for them.
 * GetShowPackageEntries appends one offer for each pack that can still be bought; an offer then
 * tells the festival's time left and asks for the dialog through an event.
 */
#include "events/shop/sale/IapExFesSalePack.h"

#include "core/bus/NEventManager.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/SaleEvents.h"
#include "tables/ShopTables.h"
#include "userdata/queries/Packs.h"

void IapExFesSalePack::GetShowPackageEntries(const NEraseRuntimeData&,
                                             std::vector<std::shared_ptr<IapExNormal>>& offers) {
    const auto festival = FestivalOffers::Running();
    if (!festival || !NFestivalHelper::IsResourceLoaded() || NSalePackageHelper::IsSalePackageSoldOut()) return;
    auto packs =
        NSalePackageHelper::IsActiveSaleRankPack()
            ? NSalePackageHelper::GetSaleRankPckIapList(festival)
            : std::vector{NTableManager::GetIapStoreByID(NSalePackageHelper::GetCurrentSalePackage()->IapPckId)};
    // Missing rows and sold packs go before the loop, so they become neither an offer nor the
    // companion of one.
    std::erase_if(packs, [](const auto& pack) { return !pack || NGameTableTools::IsSoldOut(pack); });
    for (const auto& pack : packs) {
        offers.push_back(std::make_shared<IapExFesSalePack>(pack));
        // Each offer knows the rest: of packs A, B and C, the offer for A gets B and C.
        for (const auto& other : packs)
            if (other != pack) offers.back()->AddOtherEntry(other);
    }
}

int IapExFesSalePack::GetPackageCountDown() const {
    return static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs());
}

bool IapExFesSalePack::OnTryShowPackageDialog() const {
    // Read right after Send, so the dialog's side has to call back before Send returns; without an
    // answer it counts as not shown.
    bool isShown = false;
    if (GetPackageCountDown() > 0 && !NGameTableTools::IsSoldOut(IapEntry))
        NEventManager::Instance()->Send(SalePackShowDialog{.showCallBack = [&](bool is) { isShown = is; }});
    return isShown;
}
