#include "events/shop/sale/NSalePackageHelper.h"

#include "engine/base/Text.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"

float NSalePackageHelper::GetSelectSinglePurchaseMaxMoney() {
    const auto user = NGameRuntime::UserData();
    return user ? user->GetSinglePurchaseMaxMoney() : 0;
}

int NSalePackageHelper::TryGetFestivalRankPackIndexByMaxMoney(std::string_view festivalId, float paid) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    const auto packs = festival ? NTableManager::GetFestivalRankPackByID(festival->OpenRankPack) : nullptr;
    int otherwise = -1;
    for (int i = 0; packs && i < packs->RankPaymentCount; ++i) {
        const auto bounds = Split(packs->GetRankPaymentByIndex(i), ';');
        int from, to;
        if (bounds.size() != 2 || !ParseLooseNumber(bounds[0], from) || !ParseLooseNumber(bounds[1], to)) continue;
        if (static_cast<float>(from) <= paid && (to == -1 || paid < static_cast<float>(to))) return i;
        if (i == 0) otherwise = 0;
    }
    return otherwise;
}
