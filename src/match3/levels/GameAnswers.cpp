/*
 * Passes what a play asks or reports on to the user data, the intro, the festival helper, the
 * battle pass and the achievements. It keeps no state: an answer is looked up at the moment of the
 * call, so two calls in one play may differ if the user data has changed between them.
 */
#include "match3/levels/GameAnswers.h"

#include "events/battlepass/NBattlePassHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/BattlePassTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/tournaments/NEliteTourData.h"

int GameAnswers::GetLevel() { return NGameRuntime::UserData()->GetLevel(); }
int GameAnswers::GetFinishedLevel() { return NGameRuntime::UserData()->GetFinishedLevel(); }
int GameAnswers::GetDataCreationTime() { return NGameRuntime::UserData()->dataCreationTime(); }
void GameAnswers::NotifyDataChange() { NGameRuntime::UserData()->NotifyDataChange(); }

void GameAnswers::CostBooster(const std::string& booster, int count) {
    // Achievements know the cost by item, so the booster's name is turned into its item id and
    // sent as text.
    const std::string item = std::to_string(NGameTableTools::GetBoosterItemId(booster));
    NEventManager::Instance()->Send(
        AchievementAction{.type = EAchievementType::Cost_Item, .prama1 = item, .count = count, .notify = true});
}

int GameAnswers::EliteBasicCoin() {
    return NGameRuntime::UserData()->EliteTourData().CurrentLevelData()._rewardBasicCoin;
}

std::string GameAnswers::FestivalArtResId() { return NFestivalHelper::FestivalArtResId(); }
bool GameAnswers::IsIntroRunning() { return NIntroManager::Instance()->IsIntroRunning; }

void GameAnswers::TriggerBoosterUse(const std::string& booster, int count) {
    // The last argument tells the battle pass that this happens during play. CountForBattlePass in
    // LevelCollectibles.cpp reports a won level's totals again with 1.
    NBattlePassHelper::TriggerBoosterUse(booster, count, 0);
}
void GameAnswers::TriggerBoosterCombo(NElementGroup a, NElementGroup b) {
    NBattlePassHelper::TriggerBoosterCombo(a, b, 0);
}
void GameAnswers::TriggerEraseM3Ele(const std::string& color, int count) {
    NBattlePassHelper::TriggerEraseM3Ele(color, count, 0);
}
int GameAnswers::EnergyMissileAddNum() {
    const auto pass = NBattlePassHelper::GetBattlePassEntry();
    // Without a battle pass entry nothing is added, so the caller can use the sum unchecked.
    return pass ? pass->EnergyMissileAddNum : 0;
}
