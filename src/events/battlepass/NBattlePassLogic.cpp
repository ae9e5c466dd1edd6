#include "events/battlepass/NBattlePassLogic.h"

#include "analytics/EventRecords.h"
#include "devtools/DebugEvents.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/main/NMenuButtonManager.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NBattlePassLogic) {}

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

std::string NBattlePassLogic::ActivityTag() const { return Helper::ActivityTag; }
bool NBattlePassLogic::IsEventRunning() const { return Helper::IsActivityOpen(); }
int NBattlePassLogic::CurrentEventId() const { return Data().eventId(); }

void NBattlePassLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    DefineProperty<BattlePassProp::State>([] { return BattlePassProp::State::Create(Data().state()); });
    Listen<EraseStartGame>(&OnLevelStart);
    Listen(&NBattlePassLogic::OnLevelFinish);
    Listen(&NBattlePassLogic::OnAddScore);
    Listen<UserDataLoaded>([](const auto&) { NotifyHaveReward(); });
    Listen<DebugNormalTimeUpdated>([this](const auto&) { NotifyProperty<BattlePassProp::State>(); });
}

void NBattlePassLogic::OnLevelStart(const EraseStartGame& event) {
    if (Helper::IsActivityOpen()) Data().SetCurrentLevelPlayCount(Data().GetPlayCountByLevel(event.levelId) + 1);
}

// The level's own module hears of it later, and then forgets how often it was tried.
void NBattlePassLogic::OnLevelFinish(const EraseGameFinish& event) {
    const auto& play = *event.runtime;
    if (!IsMainLevel(play.gameMode)) return;
    const bool isWon = event.success && Helper::IsActivityOpen();
    if (isWon && Helper::GetBattlePassMode() == BattlePassMode::Quest)
        return Helper::TriggerM3FinishTask(Data().GetPlayCountByLevel(play.levelId));
    const int points = isWon ? Helper::GetCurrentLevelCount(play.levelId, play.gameMode) : 0;
    Helper::SetLastScore(points);
    if (!isWon) return;
    Data().SetCurrentLevelPlayCount(0);
    Send(NGB_Battlepass_Point{.process = Data().score() + points,
                              .flag = play.UUID,
                              .point = points,
                              .reason = Data().isBoughtCredit() ? 1 : 0,
                              .slot = "play_level"});
    Send(BattlePassAddScore::Create(points));
}

void NBattlePassLogic::OnAddScore(const BattlePassAddScore& event) {
    const int before = Data().score();
    Data().SetScore(before + event.addScore);
    Data().SetIsReachNewLevel(Helper::CheckIsLevelUp(before, Data().score()));
    NotifyHaveReward();
    Send<BattlePassAddScoreDone>();
}

// Levels that the player has not seen unlock yet don't count.
void NBattlePassLogic::NotifyHaveReward() {
    const auto levels = Helper::GetRewardsNotClaimed();
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::BATTLE_PASS,
                                             !levels.empty() && levels.front() <= Data().unlockRewardLevel());
}
