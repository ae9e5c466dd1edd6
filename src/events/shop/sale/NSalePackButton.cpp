/*
 * Shows or hides the entry to the festival sale and keeps its icon, remaining time and expiry mark
 * up to date. Both events lead to the same Refresh, which reads the whole state anew, so their
 * order doesn't matter. A tap only sends SalePackShowDialog and leaves the opening to its
 * listener.
 */
#include "events/shop/sale/NSalePackButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/offers/FestivalOffers.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/SaleEvents.h"
#include "runtime/TextUtils.h"
#include "tables/ShopTables.h"

DESCRIBE(NSalePackButton) {
    FIELD(ExpireObj);
    HANDLER(OnShowDetailDialog);
}

void NSalePackButton::OnStart() {
    Listen<FestivalStateUpdated>([this](const auto&) { Refresh(); });
    Listen<SalePackageStateChanged>([this](const auto&) { Refresh(); });
    NOfferButton::OnStart();
}

void NSalePackButton::Refresh() {
    const bool isOnSale = FestivalOffers::Running() && !NHouseReturnHelper::IsInHouseReturnFestival() &&
                          !NSalePackageHelper::IsSalePackageSoldOut();
    const bool isHere = isOnSale && NFestivalHelper::IsResourceLoaded();
    // The exchange stands last, so the flag is set only when a request is really due. Later
    // refreshes find it set and send no second request while the button stays hidden.
    if (isOnSale && !isHere && !std::exchange(hasAsked, true)) Send<LoadFesivalResAndDo>();
    sceneObject().SetActive(isHere);
    if (!isHere) return;
    icon->SetSprite(NSalePackageHelper::GetCurrentSalePackage()->Icon);
    ShowTime(static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs()));
    ExpireObj->SetActive(NFestivalHelper::NeedShowExpireReminder());
}

void NSalePackButton::OnShowDetailDialog() {
    if (!NFestivalHelper::IsResourceDownloaded()) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
    Send<SalePackShowDialog>();
}
