/*
 * Runs a chain of levels on an energy of its own: entering costs some, a win gives some back and
 * moves the index on, and a loss with no energy left leads back to the first level. Listeners hear
 * of energy directly, while changes of the level go out over the event bus. The moment at which
 * the energy reaches zero is stored as the start of a wait.
 */
#include "userdata/mini/NExtraLevelData.h"

#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "match3/model/NM3UserData.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/LevelIntros.h"

DESCRIBE(NExtraLevelData) {
    SAVED(_energy);
    SAVED(_levelIndex);
    SAVED(_cdStart);
    SAVED(_procRewards);
}

void NExtraLevelData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _levelIndex = 0;
    _cdStart = -1;
    ClearProcReward();
    // Fills up whatever the last run left, since the sum is clamped: 3 left and a maximum of 5
    // give 8, cut to 5.
    IncreaseEnergy(NExtraLevelHelper::MaxEnergy());
    _userData.m3UserData().RefreashExtraLevels(NExtraLevelHelper::MaxLevelNum());
    NEventManager::Instance()->Send(ExtraLevelUpdated());
}

void NExtraLevelData::IncreaseEnergy(int delta) {
    Store(_energy, std::clamp(_energy + delta, 0, NExtraLevelHelper::MaxEnergy()));
    NotifyExtraLevelEnergyChange();
}

void NExtraLevelData::DecreaseEnergy(int delta) {
    // A cost of 5 with 2 left gives 0, not -3, so the test for 0 below catches an overdraft too.
    _energy = std::clamp(_energy - delta, 0, NExtraLevelHelper::MaxEnergy());
    if (_energy == 0) _cdStart = NTimeUtils::GetLocalStableTime();
    NotifyExtraLevelEnergyChange();
}

void NExtraLevelData::EnterGame(int deltaEnergy) {
    DecreaseEnergy(deltaEnergy);
    NotifyDataChange();
}

void NExtraLevelData::Success(int deltaEnergy) {
    const auto intro = NGameTableTools::GetExtraLevelIntro(NExtraLevelHelper::GetLevelId());
    if (intro && !GameUtils::IsConfigStringNull(intro->Type)) _userData.SetLevelIntroTypePassed(intro->Type);
    IncreaseEnergy(deltaEnergy);
    // The cost of entering may have used the last energy and started the wait; a win calls it off.
    if (_cdStart > 0) _cdStart = -1;
    ChangeLevelIndex(1);
}

void NExtraLevelData::Fail() {
    // The energy was paid on entering, so a loss takes nothing more. The index falls back only
    // when none is left for another try.
    if (_energy < 1) ResetLevel();
}

void NExtraLevelData::ResetLevel() {
    Store(_levelIndex, 0);
    NEventManager::Instance()->Send(ExtraLevelUpdated());
}

void NExtraLevelData::ChangeLevelIndex(int delta) {
    // The upper bound is the number of levels, not the last index: with 10 levels, a win at index
    // 9 gives 10, which stands for all won.
    _levelIndex = std::clamp(_levelIndex + delta, 0, NExtraLevelHelper::MaxLevelNum());
    NEventManager::Instance()->Send(ExtraLevelUpdated());
}

void NExtraLevelData::ClearProcReward() {
    _procRewards.clear();
    NotifyDataChange();
}
