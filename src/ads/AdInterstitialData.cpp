/*
 * Decides whether an ad may come after a level or between two rooms, from counts and times kept in
 * Settings. What the player does comes in through the On... methods, which change the record and
 * save it; WhyNot then reads it and gives the first reason that holds, or "". WhyNot isn't a pure
 * question: the first one about a room can start that wait and save it. Load must run first, and a
 * room must be asked about before OnEnterRoom has listed it, or a first visit can't be recognised.
 */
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
// These are both the slots that callers ask about and the keys of the saved _showAdTimeMap, so a
// renamed one loses its stored time.
static constexpr const char *failed = "level_failed", *complete = "level_complete", *room = "switch_room";

static int Now() { return NTimeUtils::GetLocalStableTime(); }
static const NTableGameConfig::Entry& Config() { return *NGameRuntime::GameConfig(); }

void AdInterstitialData::Load() {
    *this = {};
    // When nothing has been saved the defaults stay; the reset above drops whatever the object
    // held before.
    if (const std::string saved = Settings::GetText(key); !saved.empty()) FromJson(JsonNode::Parse(saved));
}
void AdInterstitialData::Save() const { Settings::Set(key, ToJson().Print()); }

// What the player does -----------------------------------------------------------------------------------------------

void AdInterstitialData::OnLoginHome(bool isBackground) {
    if (!isBackground) OnEnterRoom();
    RefreshLoginData(true);
}

void AdInterstitialData::RefreshLoginData(bool check) {
    // _loginTimestamp also moves with each level started, so the gap runs from the last activity,
    // not from the login. With a gap of 1800 and a stamp of 5000, a return at 6000 keeps the
    // counts and one at 6800 clears them. The time for rooms survives either way.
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
    // Only moves the stamp: with a check, a long pause before this level could clear the counts
    // just raised.
    RefreshLoginData(false);
}

void AdInterstitialData::OnEnterRoom() {
    const auto here = ShownHome::OwnRoom();
    // Each room is listed once, and without a room nothing is noted.
    if (!here || Contains(_enterRoomIdList, here->id())) return;
    _enterRoomIdList.push_back(here->id());
    Save();
}

void AdInterstitialData::OnShowAd(const std::string& slot) {
    // Must come before the time is set below, as it zeroes both level times. An ad after a lost
    // level thus leaves level_failed at now and level_complete at 0. An ad elsewhere leaves the
    // count of levels alone.
    if (slot == failed || slot == complete) ResetLevelRecord();
    _showAdTimeMap.Set(slot, Now());
    // An ad in another slot restarts the wait between rooms too.
    _showAdTimeMap.Set(room, Now());
    ++_loginShowAdTotalCount;
    Save();
}

void AdInterstitialData::ResetLevelRecord() {
    _levelAdPlayGameCount = 0;
    // A time of 0 lies so far back that GetShowAdCountDown finds no wait left.
    _showAdTimeMap.Set(failed, 0);
    _showAdTimeMap.Set(complete, 0);
}

void AdInterstitialData::OnLeaveNewer() {
    // The time for rooms goes as well, so the next question about a room begins that wait afresh.
    // The counts since the login stay.
    _showAdTimeMap.Clear();
    _levelAdPlayGameCount = 0;
    Save();
}

// Whether one may come ------------------------------------------------------------------------------------------------

AdInterstitialData::Pace AdInterstitialData::GetLevelConfigShowTimeCdAndPlayCount() const {
    const auto& config = Config();
    const int level = NGameRuntime::UserData()->GetLevel();
    const Pace slow{config.InterstitialTimeCdSlow, config.InterstitialLvCdSlow};
    // Comes first, so that somebody who has seen enough ads since his login gets the slow pace at
    // whatever level, even a protected one.
    if (_loginShowAdTotalCount >= config.InterstitialSlowTimes) return slow;
    // The empty pace asks for no seconds and no levels. If the three limits were 20, 40 and 60,
    // level 19 would get this one, 39 the slow one, 40 the transition and 60 the normal one.
    if (level < config.AdsProtectNewerLv) return {};
    if (level < config.InterstitialLvSlow) return slow;
    if (level < config.InterstitialLvTransition)
        return {config.InterstitialTimeCdTransition, config.InterstitialLvCdTransition};
    return {config.InterstitialTimeCdNormal, config.InterstitialLvCdNormal};
}

int AdInterstitialData::GetShowAdCountDown(const std::string& slot) const {
    const int wait = slot == room ? Config().InterstitialRoomCd : GetLevelConfigShowTimeCdAndPlayCount().seconds;
    const auto last = _showAdTimeMap.Find(slot);
    // A slot without a time counts as 0. With a wait of 120 and an ad at 5000, 70 seconds are left
    // at 5050, and from 5120 on the result stays 0.
    return std::max(0, wait + (last ? *last : 0) - Now());
}

std::string AdInterstitialData::WhyNot(const std::string& slot, const LevelPlay& play) {
    // New players are turned away before WhyNotBetweenRooms, so their questions don't start the
    // wait for rooms.
    if (slot == room) return NAdLogic::IsNewer() ? "Newer ShowAd not show" : WhyNotBetweenRooms();
    return slot == failed || slot == complete ? WhyNotAfterLevel(slot, play) : "Normal ShowAd not show";
}

// Where the player has been before. The first time only begins the wait.
std::string AdInterstitialData::WhyNotBetweenRooms() {
    if (!_showAdTimeMap.Has(room)) {
        _showAdTimeMap.Set(room, Now());
        Save();
    }
    if (const int left = GetShowAdCountDown(room); left > 0) return Format("showCountDown:{0}", left);
    const auto here = ShownHome::OwnRoom();
    if (!here) return "room data is empty";
    return Contains(_enterRoomIdList, here->id()) ? "" : Format("roomId:{0} first enter", here->id());
}

// Never to somebody who has paid, watched or shared something for this level, or has a hard time with it.
static std::string WhyNotAfter(const NEraseRuntimeData& play) {
    if (NGameRuntime::UserData()->m3UserData().GetPlayCount(play.levelId) == 1) return "first Play playCount:1";
    // Without this extra data only the first play speaks against an ad here.
    const auto& extra = play.extraMapData;
    if (!extra) return "";
    const bool isAtLimit =
        extra->FirstProtectFailCount >= 1 && Config().InterstitialFailTimes == extra->ConfigMaxProtectFailCount;
    if (extra->IsOpenProtect() && extra->protectLevel == extra->ConfigMaxProtectLevel && !isAtLimit)
        return Format("Protect firstFailCount:{0} protectLevel:{1}", extra->FirstProtectFailCount, extra->protectLevel);
    if (extra->WatchRvAddStepCount > 0) return Format("watchRvAddStepCount:{0} > 0", extra->WatchRvAddStepCount);
    if (extra->UsePaidAddStep || extra->IsUseInventoryInBooster() || extra->IsUseInventoryPreBooster())
        return Format("usePaidAddStep:{0} useInBooster:{1} usePreBooster:{2}", extra->UsePaidAddStep,
                      extra->IsUseInventoryInBooster(), extra->IsUseInventoryPreBooster());
    return extra->LevelWinClicShare ? "click Share" : "";
}

std::string AdInterstitialData::WhyNotAfterLevel(const std::string& slot, const LevelPlay& play) const {
    const auto& config = Config();
    const auto& user = *NGameRuntime::UserData();
    const bool isNewer = NAdLogic::IsNewer();
    const int arrival = isNewer ? config.InterstitialNewerLoginLv : config.InterstitialLoginLv;
    // The level that is over was already counted when it started, so with a limit of 3 the first
    // ad can follow the fourth level.
    if (_loginPlayGameCount <= arrival)
        return Format("loginPlayGameCount:{0} <= configLoginLv:{1}", _loginPlayGameCount, arrival);
    if (!user.energyData().hasUnlimitedEnergy() && user.energyData().hasEmptyEnergy()) return "Empty Energy";
    if (const std::string reason = play ? WhyNotAfter(*play) : ""; !reason.empty()) return reason;
    // For new players the list of levels decides alone: returning here skips both the pace and the
    // countdown.
    if (isNewer) {
        if (slot == failed) return "Newer ShowAd not show";
        const auto levels = GameUtils::ParseStrList(config.InterstitialLevelNewerLv, ',');
        return Contains(levels, user.GetFinishedLevel()) ? "" : Format("PassLevel:{0} miss", user.GetFinishedLevel());
    }
    const Pace pace = GetLevelConfigShowTimeCdAndPlayCount();
    if (_levelAdPlayGameCount < pace.levels)
        return Format("levelPlayGameCount:{0} < configPlayCount:{1}", _levelAdPlayGameCount, pace.levels);
    // An ad after either outcome holds back both, so the longer wait counts. As OnShowAd leaves
    // one of the two times at 0, this is in effect the wait since the last ad after a level.
    const int left = std::max(GetShowAdCountDown(failed), GetShowAdCountDown(complete));
    return left > 0 ? Format("showCountDown:{0}", left) : "";
}
