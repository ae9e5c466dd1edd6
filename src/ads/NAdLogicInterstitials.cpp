// Ads between levels and rooms.
#include "ads/NAd3.h"
#include "ads/NAdLogic.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "devtools/AutoPlayEvents.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NSocialLogic.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

static bool HasNewRules() { return NGameRuntime::Feature()->IsNewInterstitial == 1; }

bool NAdLogic::IsNewer() {
    return NGameRuntime::UserData()->GetLevel() < NGameRuntime::GameConfig()->AdsProtectNewerLv;
}

void NAdLogic::ListenForInterstitials() {
    Listen(&NAdLogic::OnShowInterstitial);
    Listen<NAdInterClosedEvent>([this](const auto&) { EndInterstitial(); });
    Listen<FirstEnterMain>([this](const auto&) { _adInterstitialData.OnLoginHome(false); });
    Listen<EraseStartGame>([this](const auto&) { _adInterstitialData.OnStartLevel(); });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        if (event.condition == PopCondition::enter_home && event.isEnter) _adInterstitialData.OnEnterRoom();
    });
    Listen<UserDataProps::Level>([this](const auto& event) {
        if (event.level == NGameRuntime::GameConfig()->AdsProtectNewerLv) _adInterstitialData.OnLeaveNewer();
    });
}

bool NAdLogic::IsInterstitialEnabled() {
    const auto& user = *NGameRuntime::UserData();
    const int first = NGameRuntime::GameConfig()->ShowAdLevel;
    return !IsStoryRunning() && !user.IsAdFree() && first >= 0 && user.GetLevel() >= first &&
           user.GetNoAdsTimeCountDown() < 1;
}

void NAdLogic::OnShowInterstitial(const NGA_ShowInterstitial& event) {
    if (ShouldShowAd(event) && ShowInterstitial(event.adSlot)) {
        ShowingAd = true;
        _onAdFinish = event.onFinish;
    } else if (event.onFinish) {
        event.onFinish();
    }
}

bool NAdLogic::ShouldShowAd(const NGA_ShowInterstitial& event) {
    return HasNewRules() ? _adInterstitialData.ShouldShow(event.adSlot, event.eraseRuntimeData)
                         : ShouldShowByOldRules(event.adSlot);
}

bool NAdLogic::ShowInterstitial(const std::string& slot) {
    bool isPlayingItself = false;
    Send(IsAutoRunning::Create([&](bool isSo) { isPlayingItself = isSo; }));
    if (isPlayingItself) return false;
    const int now = NTimeUtils::GetLocalNowTime();
    if (ShowingAd || now - _lastTimeCallShowAd < 2) return false;
    _lastTimeCallShowAd = now;
    if (!IsInterstitialEnabled()) return false;
    NAd3::ShowInterAd(slot);
    _needSetSwitchRoomCdStartTime |= slot == "switch_room";
    if (HasNewRules()) _adInterstitialData.OnShowAd(slot);
    _interstitialMusicController.Start();
    return true;
}

static constexpr const char* switchRoomTime = "nal.switch.room.cd.time";

void NAdLogic::EndInterstitial() {
    ShowingAd = false;
    _interstitialMusicController.End();
    if (_needSetSwitchRoomCdStartTime) NTimeUtils::SaveDateTime(switchRoomTime, NTimeUtils::GetLocalStableDateTime());
    if (const auto goOn = std::exchange(_onAdFinish, {})) Guarded("the end of an ad", goOn);
}

void NAdLogic::ShowReturnGameInterstitial() {
    const auto away =
        NTimeUtils::TotalSeconds(NTimeUtils::GetLocalStableDateTime()) - NTimeUtils::TotalSeconds(_lastPauseTime);
    const auto social = NGameRuntime::GetLogic<NSocialLogic>();
    if (away < NGameRuntime::GameConfig()->InterstitialAdsBackstageCd || (social && social->IsBindingSocial())) return;
    Send(NGA_ShowInterstitial{.adSlot = "return_game"});
}

// --- The old rules --------------------------------------------------------------------------------------------------

// Whether so much server time has passed since that was noted; then it is noted anew.
static bool IsTimeFor(const char* key, int seconds) {
    const int now = NTimeUtils::StableServerTime();
    if (now - Settings::GetInt(key) <= seconds) return false;
    Settings::Set(key, now);
    return true;
}

static bool HasJustSwitchedRoom() {
    if (!Settings::Has(switchRoomTime)) return false;
    const auto since = NTimeUtils::LoadDateTime(switchRoomTime, {});
    return NTimeUtils::TotalSeconds(NTimeUtils::GetLocalStableDateTime()) - NTimeUtils::TotalSeconds(since) <=
           NGameRuntime::GameConfig()->InterstitialAdsChangeRoomCd;
}

bool NAdLogic::ShouldShowByOldRules(const std::string& slot) {
    const auto config = NGameRuntime::GameConfig();
    const bool isRoom = slot == "switch_room", isWon = slot == "level_complete", isLost = slot == "level_failed";
    if (NGameRuntime::UserData()->GetLevel() <= config->AdsProtectNewerLv) {
        if (isWon) return IsTimeFor("lastNewbieSuccTime", config->AdsProtectNewerSuccCd);
        return !isLost && !(isRoom && HasJustSwitchedRoom());
    }
    // The first chances of a day show none.
    const int now = NTimeUtils::GetLocalNowTime();
    if (now >= Settings::GetInt("adsDailyMarker", -1)) {
        Settings::Set("adsDailyMarker", now + GameUtils::ONE_DAY);
        Settings::Set("adsProtectDailyTimes", 0);
    }
    if (const int spared = Settings::GetInt("adsProtectDailyTimes"); spared < config->AdsProtectDailyTimes) {
        Settings::Set("adsProtectDailyTimes", spared + 1);
        return false;
    }
    if (isLost) return IsTimeFor("lastFailLvlTime", config->AdsProtectFailLvCd);
    if (isWon) Settings::Set("lastFailLvlTime", 0);
    return !(isRoom && HasJustSwitchedRoom());
}
