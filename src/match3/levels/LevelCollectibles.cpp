#include "match3/levels/LevelCollectibles.h"

#include <cmath>

#include "engine/device/Settings.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/shop/NPiggyBankData.h"

void CollectForEvents(int, const NEraseMapData& page, NEraseMapExtraData& extra) {
    const auto& user = *NGameRuntime::UserData();
    extra.isEnergyPlaneSupport = NGameRuntime::Feature()->IsExtraPlaneOpen == 1 && page.targets.size() < 3;

    const auto& streak = user.constantWinData();
    if (streak.state() == NUserConstantWinData::State::OPEN)  // its dialogs know by it that the streak has begun
        Settings::Set("constantWin" + user.GetUserId() + std::to_string(streak.id()), 1);
    extra.constantWinEntry = NConstantWinHelper::GetConstantWinEntry();
}

int FestivalCurrencyOf(const NEraseRuntimeData& play) {
    return static_cast<int>(std::ceil(play.extraMapData->festivalMul * static_cast<float>(play.festivalCurrencyCount)));
}

void GrantForEvents(NEraseRuntimeData& play) {
    if (const int count = FestivalCurrencyOf(play); count > 0)
        Wallet::Add(play.extraMapData->currencyId, count, "level");
}
