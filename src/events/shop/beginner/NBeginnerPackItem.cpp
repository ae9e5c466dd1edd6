/*
 * Keeps the slot that brought an offer with its pack tile, so that a click to buy is reported with
 * it before the base class handles the click; a sold-out pack gets neither.
 */
#include "events/shop/beginner/NBeginnerPackItem.h"

#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NBeginnerPackItem) {}

void NBeginnerPackItem::Init(Pack pack, const std::string& iapSlot, const std::string& biSlot) {
    _biSlot = biSlot;
    NIapPackItemBase::Init(pack, iapSlot);
}

bool NBeginnerPackItem::IsBought() const { return NGameTableTools::GetPurchaseCount(packageEntry) > 0; }

void NBeginnerPackItem::OnBuy() {
    if (NGameTableTools::IsSoldOut(packageEntry)) return;
    Send(NGB_SendBeginnerBi::Create("click_buy", _biSlot));
    NIapPackItemBase::OnBuy();
}
