// Videos that bring something by themselves: gems, and a heart.
#include <algorithm>

#include "ads/NMainVideoDialog.h"
#include "ads/NMainVideoRemoveAdsDialog.h"
#include "ads/NMainVideoRewardDialog.h"
#include "ads/RvTypeBase.h"
#include "analytics/EconomyRecords.h"
#include "core/bus/NEventManager.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/Wallet.h"

// --- Gems -----------------------------------------------------------------------------------------------------------

static constexpr const char* keyAutoShowNext = "nal.rtg.auto.show.next";
static constexpr const char* keyGemRvRemoveIvViewCount = "nal.rv.type.gem_rv_remove_iv_view_count";

static bool CanBringPeace() { return NGameRuntime::Feature()->IsGemRvRemoveIv == 1; }

// The reward climbs with the videos already counted and then stays at the last parameter that is
// at least 1. With 5, 10, 0 that is index 1: the first video brings 5, each later one 10. Without
// a row, index 0 is asked for.
int RvTypeGem::GetRewardNumber() const {
    const auto row = entry();
    int last = 0;
    for (int i = 0; row && i < row->RewardParamCount; ++i)
        if (GetRewardParam(i) >= 1) last = i;
    return GetRewardParam(std::min(GetCurrentCount(), last));
}

// The stored number counts only once a video has been counted. At a count of 0 an old value is
// ignored, so with a limit of 3 and a stored 3, all 3 remain.
int RvTypeGem::GetRemainingGemRvRemoveIvViewCount() const {
    const int watched = GetCurrentCount() > 0 ? Settings::GetInt(keyGemRvRemoveIvViewCount) : 0;
    return std::max(NGameRuntime::GameConfig()->GemRvRemoveIvNum - watched, 0);
}

// Before the video itself is counted.
void RvTypeGem::IncreaseGemRvRemoveIvViewCount() const {
    const int most = NGameRuntime::GameConfig()->GemRvRemoveIvNum;
    // Derived from what remains instead of adding 1 to the stored number, so an old value drops
    // out: limit 3, stored 3, count 0 writes 3 - 2 = 1. It also never exceeds the limit.
    Settings::Set(keyGemRvRemoveIvViewCount, most - std::max(GetRemainingGemRvRemoveIvViewCount() - 1, 0));
}

void RvTypeGem::HandlePreShowRv(const RvExtra& extra) const {
    const auto dialogs = NUIManager::Instance();
    const int gems = GetRewardNumber(), remaining = GetRemainingCount();
    if (CanBringPeace() && !NGameRuntime::UserData()->IsAdFree()) {
        // After the last one of these the player waits here, and goes on with those that only bring gems.
        const bool isLastOver = GetCurrentCount() >= 1 &&
                                GetCurrentCount() == NGameRuntime::GameConfig()->GemRvRemoveIvNum &&
                                GetCdCountDown() > 0;
        // Right after the last one nothing remains, yet isLastOver keeps this dialog up until the
        // cooldown ends. Then the plain dialog below takes over.
        if (isLastOver || GetRemainingGemRvRemoveIvViewCount() > 0) {
            dialogs->PushDialog<NMainVideoRemoveAdsDialog>("Main_Video_Remove_Ads_Dialog")
                ->init(type, Icon(), gems, isLastOver);
            return;
        }
    }
    // Needs the feature to be off, so even an ad-free player gets no automatic start while it is
    // on.
    const bool canGoOnByItself = !CanBringPeace() && extra.fromClickIcon;
    if (canGoOnByItself && GetCdCountDown() < 1 && Settings::GetInt(keyAutoShowNext) == 1)
        return Show({.fromClickIcon = true, .rewardNumber = gems});
    dialogs->PushDialog<NMainVideoDialog>("Main_Video_Dailog")
        ->init(type, Icon(), gems, remaining, canGoOnByItself, extra);
}

// They are the player's at once, and fly when he has seen them.
void RvTypeGem::HandlePreReward(const RvExtra& extra) const {
    // Without a value the earlier choice stays.
    if (extra.autoShowTime) Settings::Set(keyAutoShowNext, *extra.autoShowTime ? 1 : 0);
    const auto bus = NEventManager::Instance();
    if (extra.bringsPeace) {
        const int time = NGameRuntime::GameConfig()->GemRvRemoveIvTime;
        IncreaseGemRvRemoveIvViewCount();
        Wallet::Add(ItemType::NO_ADS, time, "no_inter_rv");
        bus->Send(NGB_NoInter::Create(NGB_NoInter::GEM_RV, "", time));
    }
    // Must follow the peace count above, which reads the current count, and precede the remaining
    // counts sent and shown below.
    IncreaseCount();
    bus->Send(NGA_WriteModifyTime::Create(lastModifyTime(), GetRemainingCount()));
    // Takes the number fixed when the video was offered; GetRewardNumber() could already give the
    // next step here.
    const Payout gems = Payout::Grant(ItemType::GEM, extra.rewardNumber, "gem_reward_video");
    if (const auto dialog = NUIManager::Instance()->PushDialog<NMainVideoRewardDialog>("Main_Video_Reward_Dailog"))
        dialog->init(Icon(), extra.rewardNumber, GetRemainingCount(), gems);
}

// --- A heart, and time in a level -----------------------------------------------------------------------------------

void RvTypeBase::Offer(const RvExtra& extra) const {
    // The false means these videos never offer to start by themselves.
    NUIManager::Instance()
        ->PushDialog<NMainVideoDialog>("Main_Video_Dailog")
        ->init(type, Icon(type == RvType::addTime), GetRewardNumber(), GetRemainingCount(), false, extra);
}

void RvTypeEnergy::HandlePreReward(const RvExtra& extra) const {
    RvTypeBase::HandlePreReward(extra);
    // Granted before the event goes out, so its listeners run after the grant.
    const Payout hearts = Payout::Grant(ItemType::ENERGY, extra.rewardNumber, "reward_video");
    NEventManager::Instance()->Send<WatchRvEnergySuccess>();
    hearts.FlyFrom({}, {.after = 0.1f, .showsCounter = true});
}
