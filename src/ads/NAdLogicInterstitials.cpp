// Ads between levels and rooms.
#include "ads/NAdIdfaLogic.h"
#include "ads/NAdLogic.h"
#include "core/bus/Ask.h"
#include "core/bus/DebugSetValue.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "devtools/AutoPlayEvents.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NSocialLogic.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

static constexpr const char* levelComplete = "level_complete";

// Read afresh at each use, so a change of the flag takes hold at the next one; _adInterstitialData
// has then not been told of the homes, rooms and levels that passed under the old rules.
static bool HasNewRules() { return NGameRuntime::Feature()->IsNewInterstitial == 1; }

bool NAdLogic::IsNewer() {
    return NGameRuntime::UserData()->GetLevel() < NGameRuntime::GameConfig()->AdsProtectNewerLv;
}

void NAdLogic::ListenForInterstitials() {
    Listen(&NAdLogic::OnShowInterstitial);
    Listen<NAdInterClosedEvent>([this](const auto&) { OnInterstitialClosed(); });
    Listen<NGA_PrepareInterForInterType>([this](const auto& event) { UpdateInterPlacement(event.adSlot); });
    Listen<FirstEnterMain>([this](const auto&) {
        if (HasNewRules()) _adInterstitialData.OnLoginHome(false);
    });
    Listen<EraseStartGame>([this](const auto&) {
        if (HasNewRules()) _adInterstitialData.OnStartLevel();
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        if (HasNewRules() && event.condition == PopCondition::enter_home && event.isEnter)
            _adInterstitialData.OnEnterRoom();
    });
    // Not bound to the new rules, unlike its neighbours. Only an event with exactly this level
    // counts, so a jump past it tells _adInterstitialData nothing.
    Listen<UserDataProps::Level>([this](const auto& event) {
        if (event.level == NGameRuntime::GameConfig()->AdsProtectNewerLv) _adInterstitialData.OnLeaveNewer();
    });
}

// A negative ShowAdLevel switches interstitials off for everybody; with 10, level 9 sees none and
// level 10 does, if nothing else forbids it.
bool NAdLogic::IsInterstitialEnabled() {
    const auto& user = *NGameRuntime::UserData();
    const int first = NGameRuntime::GameConfig()->ShowAdLevel;
    return !IsStoryRunning() && !user.IsAdFree() && first >= 0 && user.GetLevel() >= first &&
           user.GetNoAdsTimeCountDown() < 1;
}

void NAdLogic::OnShowInterstitial(const NGA_ShowInterstitial& event) {
    // Asked once per request, and even when the film will take the place of the ad, since the old
    // rules count and note times while they answer.
    const bool isDue = ShouldShowAd(event);
    // The first one after a won level gives way to the film that tells how to be rid of them.
    const bool isForFilm = event.adSlot == levelComplete && IsOpenRemoveAdGuide();
    if (isForFilm)
        _noShowAdGuildShouldLevelCompletea = isDue;
    else if (isDue && ShowInterstitial(event))
        return;
    // Reached only when no ad has taken onFinish over. ShowInterstitial stores it before it
    // returns true, and EndInterstitial runs it later; without the return above it would run
    // twice.
    if (event.onFinish) event.onFinish();
}

bool NAdLogic::ShouldShowAd(const NGA_ShowInterstitial& event) {
    const std::string reason = HasNewRules() ? _adInterstitialData.WhyNot(event.adSlot, event.eraseRuntimeData)
                                             : WhyNotByOldRules(event.adSlot);
    if (!reason.empty())
        Send(DebugSetValue::Create(
            "ad", Format("isNewer:{0} timing:{1} {2}", IsNewer() ? "True" : "False", event.adSlot, reason)));
    return reason.empty();
}

// The places of who sees none are not made ready.
void NAdLogic::UpdateInterPlacement(const std::string& slot) {
    if (!_adInstInited || !IsInterstitialEnabled()) return;
    NAd3::SetInterPlacementEnabled(slot);
    if (slot == "login" || slot == "return_game") NAd3::SetInterPlacementEnabled("return_game_login");
}

bool NAdLogic::ShowInterstitial(const NGA_ShowInterstitial& event) {
    if (IsTrue<IsAutoRunning>()) return false;
    const int now = NTimeUtils::GetLocalNowTime();
    // After a call at second 100, one at 101 is refused and one at 102 passes. The time is noted
    // before IsInterstitialEnabled is asked, so a try that fails there holds off the next one too.
    if (ShowingAd || now - _lastTimeCallShowAd < 2) return false;
    _lastTimeCallShowAd = now;
    if (!IsInterstitialEnabled()) return false;
    const std::string& slot = event.adSlot;
    ShowingAd = true;
    _onAdFinish = event.onFinish;
    _needSetSwitchRoomCdStartTime |= slot == "switch_room";
    _showLevelCompleteInterstitial |= slot == levelComplete;
    if (HasNewRules()) _adInterstitialData.OnShowAd(slot);
    _interstitialMusicController.Start();
    UpdateInterPlacement(slot);
    NAd3::ShowInterAd(slot);
    return true;
}

static constexpr const char* switchRoomTime = "nal.switch.room.cd.time";

// Also when it could not open. Whoever waits for its end goes on.
void NAdLogic::EndInterstitial() {
    ShowingAd = false;
    _interstitialMusicController.End();
    // Emptied before it runs: a callback that asks for another ad can store its own without losing
    // it, and a second end finds nothing to run.
    if (const auto goOn = std::exchange(_onAdFinish, {})) Guarded("the end of an ad", goOn);
}

void NAdLogic::OnInterstitialClosed() {
    // Goes first, so whatever the waiting code opens is already on top when HandleRemoveAdDialog
    // looks for the main dialog.
    EndInterstitial();
    if (_needSetSwitchRoomCdStartTime) NTimeUtils::SaveDateTime(switchRoomTime, NTimeUtils::GetLocalStableDateTime());
    HandleRemoveAdDialog();
    NAdIdfaLogic::OnInterstitialClosed();
}

void NAdLogic::ShowReturnGameInterstitial() {
    const auto away =
        NTimeUtils::TotalSeconds(NTimeUtils::GetLocalStableDateTime()) - NTimeUtils::TotalSeconds(_lastPauseTime);
    const auto social = NGameRuntime::GetLogic<NSocialLogic>();
    // With a limit of 30, an absence of 29 seconds brings nothing and one of 30 asks for an ad. A
    // return while an account is being bound brings none, however long it took.
    if (away < NGameRuntime::GameConfig()->InterstitialAdsBackstageCd || (social && social->IsBindingSocial())) return;
    Send(NGA_ShowInterstitial{.adSlot = "return_game"});
}

void NAdLogic::OnReturn() {
    ShowReturnGameInterstitial();
    if (HasNewRules()) _adInterstitialData.OnLoginHome(true);
}

// --- The old rules --------------------------------------------------------------------------------------------------

// Whether so much server time has passed since that was noted; then it is noted anew.
static bool IsTimeFor(const char* key, int seconds) {
    const int now = NTimeUtils::StableServerTime();
    // A refusal leaves the mark alone, so asking often does not lengthen the wait. Noted at 1000
    // with 60 seconds, 1060 is refused, 1061 passes and becomes the new mark.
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

std::string NAdLogic::WhyNotByOldRules(const std::string& slot) {
    static constexpr const char *none = "", *waits = "not showing ad because in fail cd";
    if (NGameConfig::IsInterstitialAdBadDevice()) return "not showing ad because it is bad device";
    const auto config = NGameRuntime::GameConfig();
    const bool isWon = slot == levelComplete, isLost = slot == "level_failed";
    const bool hasJustSwitched = slot == "switch_room" && HasJustSwitchedRoom();
    // The level equal to AdsProtectNewerLv still belongs here, though IsNewer no longer counts it.
    // Each path in this branch returns, so these players never touch the daily count.
    if (NGameRuntime::UserData()->GetLevel() <= config->AdsProtectNewerLv) {
        if (isLost) return "not showing ad because new user failed";
        if (isWon && !IsTimeFor("lastNewbieSuccTime", config->AdsProtectNewerSuccCd))
            return "not showing ad because in new user success cd";
        return hasJustSwitched ? waits : none;
    }
    // The first chances of a day show none.
    const int now = NTimeUtils::GetLocalNowTime();
    // The day runs for ONE_DAY from the request that opened it, not from midnight; the default of
    // -1 opens the first one.
    if (now >= Settings::GetInt("adsDailyMarker", -1)) {
        Settings::Set("adsDailyMarker", now + GameUtils::ONE_DAY);
        Settings::Set("adsProtectDailyTimes", 0);
    }
    // Counted over all slots together: with AdsProtectDailyTimes at 2, the first two requests find
    // 0 and 1 and are refused, the third finds 2 and goes on.
    if (const int spared = Settings::GetInt("adsProtectDailyTimes"); spared < config->AdsProtectDailyTimes) {
        Settings::Set("adsProtectDailyTimes", spared + 1);
        return "not showing ad because in daily protect";
    }
    if (isLost) return IsTimeFor("lastFailLvlTime", config->AdsProtectFailLvCd) ? none : waits;
    // A win that gets this far clears the mark, so the next loss need not wait; the pause lies
    // between losses with no such win between them.
    if (isWon) Settings::Set("lastFailLvlTime", 0);
    return hasJustSwitched ? waits : none;
}
