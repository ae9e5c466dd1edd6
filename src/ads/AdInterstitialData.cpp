#include "ads/AdInterstitialData.h"

#include "ads/NAdLogic.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

DESCRIBE(AdInterstitialData) {
    SAVED(_enterRoomIdList);
    SAVED(_loginTimestamp);
    SAVED(_levelAdPlayGameCount);
    SAVED(_loginPlayGameCount);
    SAVED(_loginShowAdTotalCount);
    SAVED(_showAdTimeMap);
}

static constexpr const char* key = "Ad.Interstitial.Data";
static constexpr const char *failed = "level_failed", *complete = "level_complete", *room = "switch_room";

static int Now() { return NTimeUtils::GetLocalStableTime(); }
static const NTableGameConfig::Entry& Config() { return *NGameRuntime::GameConfig(); }

void AdInterstitialData::Load() {
    *this = {};
    if (const std::string saved = Settings::GetText(key); !saved.empty()) FromJson(JsonNode::Parse(saved));
}
void AdInterstitialData::Save() const { Settings::Set(key, ToJson().Print()); }

// What the player does -----------------------------------------------------------------------------------------------

void AdInterstitialData::OnLoginHome(bool isBackground) {
    if (!isBackground) OnEnterRoom();
    RefreshLoginData(true);
}

void AdInterstitialData::RefreshLoginData(bool check) {
    if (check && Config().InterstitialLoginCd + _loginTimestamp <= Now()) {
        ResetLevelRecord();
        _loginPlayGameCount = _loginShowAdTotalCount = 0;
    }
    _loginTimestamp = Now();
    Save();
}

void AdInterstitialData::OnStartLevel() {
    ++_levelAdPlayGameCount;
    ++_loginPlayGameCount;
    RefreshLoginData(false);
}

void AdInterstitialData::OnEnterRoom() {
    const auto here = ShownHome::OwnRoom();
    if (!here || Contains(_enterRoomIdList, here->id())) return;
    _enterRoomIdList.push_back(here->id());
    Save();
}

void AdInterstitialData::OnShowAd(const std::string& slot) {
    if (slot == failed || slot == complete) ResetLevelRecord();
    _showAdTimeMap.Set(slot, Now());
    _showAdTimeMap.Set(room, Now());
    ++_loginShowAdTotalCount;
    Save();
}

void AdInterstitialData::ResetLevelRecord() {
    _levelAdPlayGameCount = 0;
    _showAdTimeMap.Set(failed, 0);
    _showAdTimeMap.Set(complete, 0);
}

void AdInterstitialData::OnLeaveNewer() {
    _showAdTimeMap.Clear();
    _levelAdPlayGameCount = 0;
    Save();
}

// Whether one may come ------------------------------------------------------------------------------------------------

AdInterstitialData::Pace AdInterstitialData::GetLevelConfigShowTimeCdAndPlayCount() const {
    const auto& config = Config();
    const int level = NGameRuntime::UserData()->GetLevel();
    const Pace slow{config.InterstitialTimeCdSlow, config.InterstitialLvCdSlow};
    if (_loginShowAdTotalCount >= config.InterstitialSlowTimes) return slow;
    if (level < config.AdsProtectNewerLv) return {};
    if (level < config.InterstitialLvSlow) return slow;
    if (level < config.InterstitialLvTransition)
        return {config.InterstitialTimeCdTransition, config.InterstitialLvCdTransition};
    return {config.InterstitialTimeCdNormal, config.InterstitialLvCdNormal};
}

int AdInterstitialData::GetShowAdCountDown(const std::string& slot) const {
    const int wait = slot == room ? Config().InterstitialRoomCd : GetLevelConfigShowTimeCdAndPlayCount().seconds;
    const auto last = _showAdTimeMap.Find(slot);
    return std::max(0, wait + (last ? *last : 0) - Now());
}

bool AdInterstitialData::ShouldShow(const std::string& slot, const std::shared_ptr<NEraseRuntimeData>& play) {
    if (slot == room) return !NAdLogic::IsNewer() && ShouldShowBetweenRooms();
    return (slot == failed || slot == complete) && ShouldShowAfterLevel(slot, play);
}

// Where the player has been before. The first time only begins the wait.
bool AdInterstitialData::ShouldShowBetweenRooms() {
    if (!_showAdTimeMap.Has(room)) {
        _showAdTimeMap.Set(room, Now());
        Save();
    }
    const auto here = ShownHome::OwnRoom();
    return GetShowAdCountDown(room) < 1 && here && Contains(_enterRoomIdList, here->id());
}

// Never to somebody who has just come, has no heart left, has paid or watched something for this level, or has a hard
// time with it.
static bool IsPatient(const NEraseRuntimeData& play) {
    if (NGameRuntime::UserData()->m3UserData().GetPlayCount(play.levelId) == 1) return false;
    const auto& extra = play.extraMapData;
    if (!extra) return true;
    const bool isAtLimit =
        extra->FirstProtectFailCount >= 1 && Config().InterstitialFailTimes == extra->ConfigMaxProtectFailCount;
    if (extra->IsOpenProtect() && extra->protectLevel == extra->ConfigMaxProtectLevel && !isAtLimit) return false;
    return extra->WatchRvAddStepCount < 1 && !extra->UsePaidAddStep && !extra->IsUseInventoryInBooster() &&
           !extra->IsUseInventoryPreBooster();
}

bool AdInterstitialData::ShouldShowAfterLevel(const std::string& slot,
                                              const std::shared_ptr<NEraseRuntimeData>& play) const {
    const auto& config = Config();
    const auto& user = *NGameRuntime::UserData();
    const bool isNewer = NAdLogic::IsNewer();
    if (_loginPlayGameCount <= (isNewer ? config.InterstitialNewerLoginLv : config.InterstitialLoginLv)) return false;
    if (!user.energyData().hasUnlimitedEnergy() && user.energyData().hasEmptyEnergy()) return false;
    if (play && !IsPatient(*play)) return false;
    if (isNewer)
        return slot == complete &&
               Contains(GameUtils::ParseStrList(config.InterstitialLevelNewerLv, ','), user.GetFinishedLevel());
    return _levelAdPlayGameCount >= GetLevelConfigShowTimeCdAndPlayCount().levels && GetShowAdCountDown(failed) < 1 &&
           GetShowAdCountDown(complete) < 1;
}
