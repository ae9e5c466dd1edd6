/*
 * Runs the game's ads: it switches their slots on, keeps track of which videos are loaded, shows
 * one video at a time and settles how it ended. Requests and reports arrive as events, wired up in
 * registerEvents. NGA_ShowRv goes through NAdIdfaLogic to ShowRv, which fills _activeRvInfo; a
 * report from NAd3 then leads to OnRvClosed, which empties it and passes the result to the
 * RvTypeBase of that kind. OnUpdate drives the repeated checks, among them a timeout for ads whose
 * end is never reported. ms_PauseReason tells OnPause whether the game itself caused the absence.
 */
#include "ads/NAdLogic.h"

#include "ads/NAdIdfaLogic.h"
#include "ads/RvTypeBase.h"
#include "analytics/NTrackingArgs.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/scene/Time.h"
#include "engine/web/Network.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/shop/ShopEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/MivoAdWrapper.h"
#include "tables/ConfigTables.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NAdLogic) {}

// The value of RvType is the index here, in the list inside GetRvType and for the bits of
// _readyVideos, so a new kind needs the same place in each.
static constexpr const char* videoSlots[] = {  // by kind
    "level_chest_reward_video", "gem_reward_video",
    "energy_reward_video",      "add_step_reward_video",
    "add_time_reward_video",    "challenge_chest_reward_video",
    "add_daily_reward",         "booster",
    "get_furniture_video",      "level_booster"};

// Some videos come only after so many days.
static void CountLoginDay() {
    NUserData& user = *NGameRuntime::UserData();
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalNow());
    // Several calls on one day count once, and a clock that was set back adds nothing.
    if (user.LastLoginDate() >= today) return;
    user.SetLastLoginDate(today);
    user.SetLoginDayCount(user.LoginDayCount() + 1);
}

const RvTypeBase& NAdLogic::GetRvType(RvType rvType) {
    static const RvTypeGem gem;
    static const RvTypeEnergy energy;
    static const RvTypeAddTime time;
    // gem, energy and addTime have places here too, although the lines below answer for them, so
    // that index and value agree. Being static, the objects outlive the references handed out.
    static const RvTypeBase others[]{RvTypeBase(RvType::levelChest),     RvTypeBase(RvType::gem),
                                     RvTypeBase(RvType::energy),         RvTypeBase(RvType::addSteps),
                                     RvTypeBase(RvType::addTime),        RvTypeBase(RvType::challengeChest),
                                     RvTypeBase(RvType::addDailyReward), RvTypeBase(RvType::booster),
                                     RvTypeBase(RvType::getFurniture),   RvTypeBase(RvType::levelBooster)};
    if (rvType == RvType::gem) return gem;
    if (rvType == RvType::energy) return energy;
    if (rvType == RvType::addTime) return time;
    return others[static_cast<int>(rvType)];
}

void NAdLogic::registerEvents() {
    // Loaded before any listener is added, since a save made from the defaults would overwrite the
    // stored counts.
    _adInterstitialData.Load();
    NAd3::Init();
    ListenForInterstitials();
    ListenForOffers();
    Listen<NAdInterShowEvent>([this](const auto& event) {
        using enum LEAVING_APPLICATION_REASON;
        // Once an ad is open, leaving the game is put down to it, so coming back doesn't count as
        // an ordinary return.
        if (event.IsSuccess) {
            ms_PauseReason = PAUSE_FOR_AD;
            return;
        }
        ClearLeavingApplicationReason(PAUSE_FOR_AD);
        // A video and an interstitial report failure with the same event, so the slot decides
        // which of the two has to be ended.
        Contains(videoSlots, event.Slot) ? OnRvClosed(false) : EndInterstitial();
    });
    Listen<NRewardAdClosed>([this](const auto& event) { OnRvClosed(event.HasReward); });
    Listen<NGA_CheckRvAvailability>([this](const auto& event) { event.handleAvailability(IsAvailable(event.rvType)); });
    Listen<NGA_PrepareRvForRvType>(
        [](const auto& event) { NAd3::SetRvPlacementEnabled(videoSlots[static_cast<int>(event.rvType)]); });
    Listen<NGA_TryInformRvAvailability>([this](const auto&) { InformRvAvailability(); });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { InformRvAvailability(); });
    Listen<NGA_ReadModifyTime>([](const auto& event) {
        const RvTypeBase& type = GetRvType(event.rvType);
        event.handleTime(type.GetRemainingCount(), type.lastModifyTime());
    });
    Listen<NGA_TryShowRv>([](const auto& event) { GetRvType(event.rvType).HandlePreShowRv(event.extra); });
    Listen<NGA_ShowRv>([this](const NGA_ShowRv& event) {
        const auto show = [this, type = event.rvType, extra = event.extra](bool isShow) {
            isShow ? ShowRv(type, extra) : GetRvType(type).OnShowFailed(extra);
        };
        // The player may first be asked about tracking, so the video can start much later than the
        // request; ShowRv therefore checks again whether one is available.
        NAdIdfaLogic::TryRvShow(event.rvType, Bind(this, show));
    });
    Listen<NGA_ClaimRvGemRewards>([this](const auto& event) { ClaimRvReward(event.watchAgain); });
    Listen<NGA_TestShowRv>([](const auto&) { NAd3::ShowRVAd("test_rv", JsonNode::Object()); });
    Listen<NGA_DumpAdInfo>([this](const auto&) {
        const std::string text = "\n===- Ads Information -===\n" + NAd3::DumpDebugAdInfo() + "\n===- The End -===";
        LogInfo("{0}", text);
        DEBUG_INFO("the ads info as below", text);
    });
    // The needed level may be reached during play. Until then, and again after the first success,
    // InitializeAd returns at once.
    Listen<UserDataProps::Level>([this](const auto&) { InitializeAd(); });
    Listen<LoginFinished>([this](const auto&) {
        MivoAdWrapper::SetUserId(NGameRuntime::UserData()->GetUserId());
        InitializeAd();
        CountLoginDay();
    });
    // Catches a day that began while the game was running.
    Listen<GameToHome>([](const auto&) { CountLoginDay(); });
    InitializeAd();
}

// From the level on at which the first ad may come.
void NAdLogic::InitializeAd() {
    if (_adInstInited || NGameRuntime::UserData()->GetLevel() < NGameTableTools::MinAdLevel()) return;
    // Besides guarding against a second run, this lets EachSecond look for videos.
    _adInstInited = true;
    for (const char* slot : {"login", "switch_room", "level_complete", "level_failed", "challenge_level_complete",
                             "challenge_level_failed", "return_game"})
        UpdateInterPlacement(slot);
    for (const char* slot : videoSlots) NAd3::SetRvPlacementEnabled(slot);
    // Looks at once instead of waiting for the next round of OnUpdate.
    LookForVideos();
}

// --- Each second ----------------------------------------------------------------------------------------------------

void NAdLogic::OnUpdate() {
    _leftTimeToCheckNetworkReachability -= Time::delta;
    if (_leftTimeToCheckNetworkReachability >= 0) return;
    // Set anew rather than added to, so a long frame leads to one check and not to several in a
    // row.
    _leftTimeToCheckNetworkReachability = CHECK_NETWORK_REACHABILITY_INTERVAL;
    EachSecond();
}

void NAdLogic::EachSecond() {
    const bool isReachable = Network::Reachability() != NetworkReachability::None;
    // The exchange stores the new state and compares it with the old one, so only a change is
    // sent.
    if (std::exchange(_networkReachable, isReachable) != isReachable)
        Send(NGA_NetworkReachabilityChanged::Create(isReachable));
    _rvMusicController.Check();
    _interstitialMusicController.Check();
    // Only an ad-free time that was set and has run out is reset; 0 means that there is none.
    if (const auto user = NGameRuntime::UserData(); user && user->NoAdsTime() > 0 && user->GetNoAdsTimeCountDown() < 1)
        user->ResetNoAdsTime();
    if (_adInstInited) LookForVideos();
}

void NAdLogic::MusicController::Start() {
    m_startTime = NTimeUtils::GetLocalStableTime();
    NEventManager::Instance()->Send(TurnMusicVolume::Create(0, WhereSwitchMusic::ad, 0));
}
void NAdLogic::MusicController::End() {
    // Works once for each Start: a late report after the timeout finds m_startTime empty and
    // doesn't turn the music up again.
    if (std::exchange(m_startTime, {}))
        NEventManager::Instance()->Send(TurnMusicVolume::Create(1, WhereSwitchMusic::ad, 1.5f));
}
void NAdLogic::MusicController::Check() {
    // Brings the music back when no end was reported. The emptied m_startTime is also how ShowRv
    // recognises a video whose end was lost.
    if (m_startTime && NTimeUtils::GetLocalStableTime() - *m_startTime >= TIME_OUT) End();
}

void NAdLogic::ClearLeavingApplicationReason(LEAVING_APPLICATION_REASON reason) {
    // A different reason, such as a visit to the settings, has to stay for the return it belongs
    // to.
    if (ms_PauseReason == reason) ms_PauseReason = LEAVING_APPLICATION_REASON::PAUSE_FOR_UNKNOWN;
}

// Who comes back from where the game has sent him gets no ad for it.
void NAdLogic::OnPause(bool isPaused) {
    using enum LEAVING_APPLICATION_REASON;
    // A reason is used up by one return; without a new one, the next return counts as ordinary and
    // reaches OnReturn.
    if (isPaused)
        _lastPauseTime = NTimeUtils::GetLocalStableDateTime();
    else if (std::exchange(ms_PauseReason, PAUSE_FOR_UNKNOWN) == PAUSE_FOR_UNKNOWN)
        OnReturn();
}

// --- Videos ---------------------------------------------------------------------------------------------------------

bool NAdLogic::IsAvailable(RvType type) const {
    // The shift comes before the &. If slots 1 and 7 are ready, _readyVideos is 2 + 128 = 130, and
    // for kind 7 130 >> 7 gives 1. The bits are as old as the last LookForVideos.
    return (_readyVideos >> static_cast<int>(type) & 1) && GetRvType(type).IsRvEnabled();
}

void NAdLogic::LookForVideos() {
    unsigned ready = 0;
    for (size_t i = 0; i < std::size(videoSlots); ++i) ready |= NAd3::IsRvReady(videoSlots[i]) << i;
    // Listeners are told only when the set of loaded videos has changed; other causes, such as a
    // purchase, call InformRvAvailability themselves.
    if (std::exchange(_readyVideos, ready) != ready) InformRvAvailability();
}

void NAdLogic::InformRvAvailability() {
    OrderedMap<RvType, bool> availability;
    for (const auto& member : TextsOf<RvType>().members) {
        const auto type = static_cast<RvType>(member.value);
        availability.Set(type, IsAvailable(type));
    }
    Send(NGA_InformRvAvailability::Create(availability));
}

void NAdLogic::ShowRv(RvType type, const RvExtra& extra) {
    // The end of the last one was lost: nobody can ask while a video covers the game.
    if (_activeRvInfo && !_rvMusicController.m_startTime) OnRvClosed(false);
    // A video still active at this point is really running, so the new request fails instead of
    // replacing it.
    if (_activeRvInfo || !IsAvailable(type)) return GetRvType(type).OnShowFailed(extra);
    // Filled before ShowRVAd, which can report a refusal by the SDK before it returns; OnRvClosed
    // would otherwise have nothing to end.
    _activeRvInfo = {type, extra};
    ms_PauseReason = LEAVING_APPLICATION_REASON::PAUSE_FOR_AD;
    _rvMusicController.Start();
    JsonNode info = NTrackingArgs::GetBasicAdBiInfo();
    if (type == RvType::gem) {
        info.Set("reason", extra.fromClickIcon ? "common" : "shop");
        info.Set("watchAgain", extra.watchAgain ? "True" : "False");
        // Kept outside _activeRvInfo, which OnRvClosed has emptied by the time ClaimRvReward needs
        // this.
        _wasFromClickIcon = extra.fromClickIcon;
    }
    NAd3::ShowRVAd(videoSlots[static_cast<int>(type)], info);
}

// One that could not open ends like one without a reward.
void NAdLogic::OnRvClosed(bool isRewarded) {
    _rvMusicController.End();
    // Emptied before the handlers run, so they may ask for another video, and a repeated report
    // finds nothing and can't reward twice.
    const auto video = std::exchange(_activeRvInfo, {});
    if (!video) return;
    const RvTypeBase& kind = GetRvType(video->type);
    if (!isRewarded) return kind.OnShowFailed(video->extra);
    Send(AchievementAction{.type = EAchievementType::Watch_Ads_Video_Success, .count = 1, .notify = true});
    kind.HandlePreReward(video->extra);
}

void NAdLogic::ClaimRvReward(bool watchAgain) {
    if (!watchAgain) return;
    // Takes the whole way of NGA_ShowRv again, including the possible question about tracking. The
    // reward number is read when the delay is over, not when the player claims.
    BehaviourExt::Delay(*this, 1, [this] {
        Send(NGA_ShowRv::Create(RvType::gem, RvExtra{.fromClickIcon = _wasFromClickIcon,
                                                     .watchAgain = true,
                                                     .rewardNumber = GetRvType(RvType::gem).GetRewardNumber()}));
    });
}

NAdLogic::PurchaseAdFreeType NAdLogic::CurPurchaseAdFreeType() {
    // Settings other than 1 and 2 mean that no purchase removes the ads.
    switch (NGameRuntime::GameConfig()->PurchaseRemoveAds) {
        case 1:
            return PurchaseAdFreeType::AnyPay;
        case 2:
            return PurchaseAdFreeType::AccumulatePay;
        default:
            return PurchaseAdFreeType::None;
    }
}
