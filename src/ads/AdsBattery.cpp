/*
 * Turns the count of booster videos into a battery level and pays what the videos and the finale
 * bring. The level drives the rest: CountDown and IsOpen follow from it, Watch pays the slot at
 * which it stood when the video was asked for, and TakeFinale pays the last two slots once it is
 * full.
 */
#include "ads/AdsBattery.h"

#include <algorithm>

#include "ads/NAdLogic.h"
#include "ads/RvTypeBase.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "userdata/Payout.h"

static constexpr const char* finaleDay = "ads_reward_finale_day";

static const RvTypeBase& Videos() { return NAdLogic::GetRvType(RvType::booster); }
static int Today() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalStableDateTime()); }

int AdsBattery::Level() { return std::min(Videos().GetCurrentCount(), finale); }

int AdsBattery::CountDown() { return Level() < cells ? Videos().GetCdCountDown() : 0; }

bool AdsBattery::IsOpen() {
    if (NGameRuntime::Feature()->IsBoosterVideo != 1) return false;
    if (Level() == finale) return Reward(cells).item && Settings::GetInt(finaleDay) != Today();
    return GameUtils::CheckRvAvailable(RvType::booster, true);
}

AdsBattery::AdsRewardInfo AdsBattery::Reward(int slot) {
    // Slots 0 to 3 give the first item of the chest set for each. Slots 4 and 5 share one chest:
    // slot 5 becomes min(5, 4) = 4 with thing 1, its second item.
    const int chestId = Videos().GetRewardParam(std::min(slot, cells)), thing = std::max(slot - cells, 0);
    const auto chest = NTableManager::GetChestByID(chestId);
    if (!chest || thing >= chest->ItemIdCount) return {};
    return {NTableManager::GetItemByID(chest->GetItemIdByIndex(thing)), chest->GetNumByIndex(thing), chestId};
}

static void Pay(int slot, const Vector3& from) {
    const auto reward = AdsBattery::Reward(slot);
    if (!reward.item) return;
    Payout::Grant(reward.item->Id, reward.count, "gem_reward_video", reward.chestId)
        .FlyFrom(from, {.showsCounter = true});
}

void AdsBattery::Watch(const Vector3& from) {
    // The slot is taken now, because the count may have moved on by the time the video ends.
    GameUtils::WatchVideo(RvType::booster, [slot = Level(), from](bool isRewarded) {
        if (!isRewarded) return;
        Pay(slot, from);
        NEventManager::Instance()->Send<AdsRewardWatched>();
    });
}

void AdsBattery::TakeFinale(const Vector3 (&from)[2]) {
    if (Level() != finale || !IsOpen()) return;
    // The day is stored and flushed before anything is paid, so a repeated call stops at IsOpen,
    // even after a restart in between.
    Settings::Set(finaleDay, Today());
    Settings::Flush();
    for (int i = 0; i < 2; ++i) Pay(cells + i, from[i]);
}
