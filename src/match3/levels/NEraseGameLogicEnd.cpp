#include <cmath>

#include "ads/AdEvents.h"
#include "analytics/LevelRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "match3/levels/Ask.h"
#include "match3/levels/LevelCollectibles.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/NBaseEraseLevelLogic.h"
#include "match3/levels/NEraseGameLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/NM3GameLevelCompleteDialog.h"
#include "match3/levels/dialogs/NM3SavingPot.h"
#include "match3/levels/dialogs/NM3StartBaseDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/LevelIntros.h"
#include "userdata/queries/Levels.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/teams/NBrandData.h"

static NUserData& User() { return *NGameRuntime::UserData(); }
static NM3UserData& Match3() { return User().m3UserData(); }

void NEraseGameLogic::OnGameFinish(const EraseGameFinish& event) {
    if (event.runtime->gameMode != NGameMode::NORMAL) return;
    const LevelPlay runtime = event.runtime;
    Send(TurnMusicVolume::Create(0.2f, WhereSwitchMusic::game));
    User().energyData().ClearTempEnergy();
    event.success ? GameSuccess(runtime) : GameFail(runtime, event.option);
    Send(UpdateM3Task::Create(&runtime->EraseStatisticsData));
}

// What analytics want to know of every end.
static NGB_SendSettleLevelBi Settlement(const NEraseRuntimeData& play, int success) {
    return {.success = success,
            .levelStartTime = play.startTime(),
            .energyAfter = User().energyData().curValue(),
            .coinAfter = User().GetCoins(),
            .candyAfter = Wallet::Balance(play.extraMapData->currencyId),
            .flag = play.UUID,
            .easyMode = play.extraMapData->protectLevel,
            .playType = play.extraMapData->isReplaceLevel ? "break" : "main",
            .guildId = User().BrandData().GuildId(),
            .levelName = NGameTableTools::GetLevelFile(NGameMode::NORMAL, play.levelId)};
}

// Won ---------------------------------------------------------------------------------------------------------------

static void GrantGems(const LevelRewards& rewards, int hardness, const std::string& play) {
    const char* slot = hardness == 1 ? "hard_level" : hardness == 2 ? "super_hard_level" : "level";
    const std::pair<int, const char*> gems[]{
        {rewards.baseGems, slot}, {rewards.bonusGems, "level_reward"}, {rewards.collectedGems, "play_reward"}};
    for (const auto& [count, reason] : gems)
        if (count > 0) Wallet::Add({.item = ItemType::GEM, .count = count, .slot = reason, .flag = play});
}

std::optional<BankSavingState> NEraseGameLogic::FillPiggyBank(int coins, int level) {
    auto& bank = User().piggyBankData();
    const int before = bank.CurrencyNum();
    const auto saved = bank.TryToSave(coins, GetTableLvRewardBasicCoin(level));
    if (!NPiggyBankHelper::IsPiggyBankActive()) return {};
    NEventManager::Instance()->Send(NGB_PiggyBank{.bankId = bank.BankId(),
                                                  .eventId = bank.EventId(),
                                                  .reason = "add",
                                                  .bankgem = before,
                                                  .addNum = bank.CurrencyNum() - before,
                                                  .afterAdd = bank.CurrencyNum()});
    return saved;
}

void NEraseGameLogic::GameSuccess(const LevelPlay& runtime) {
    auto& play = *runtime;
    const int level = play.levelId;
    const auto config = NGameRuntime::GameConfig();
    const auto row = NTableManager::GetM3LevelByID(level);
    NUIManager::Instance()->ClearDialogsTillLevel(1);
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::CombineElementsNTimes,
                                        play.EraseStatisticsData.genSpecialCount));
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::CombineSpecials, play.EraseStatisticsData.specialSwap));
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::PassNLevels, 1));
    BehaviourExt::Delay(*this, _musicTurnTime,
                        [this] { Send(TurnMusicVolume::Create(1, WhereSwitchMusic::game, _musicFadeTime)); });

    const int playCount = Match3().GetPlayCount(level);
    Match3().IncreaseWinCount();
    User().AddM3PassedNumDFestival();
    UpdateUserAbility(play);
    Match3().LevelFinish(level);
    if (const auto intro = NGameTableTools::GetLevelIntro(level, true); intro && !intro->Type.ends_with("_null"))
        User().SetLevelIntroTypePassed(intro->Type);
    if (!isUnlimitEnergy && !(level == 1 && NUserData::IsNewFTEProcedureTest()))
        User().energyData().GameSuccessTurnBackEnergy(config->SuccessM3Energy);
    Send(FinishM3Level::Create(level));

    const auto rewards = LevelRewards::Of(play);
    play.EraseStatisticsData.coinCollect = rewards.coins;
    Wallet::Add({.item = ItemType::COIN, .count = rewards.coins, .slot = "level", .flag = play.UUID});
    GrantGems(rewards, row ? row->HardLevel : 0, play.UUID);
    GrantForEvents(play);
    const auto saved = FillPiggyBank(rewards.coins, level);

    SendSuccessAchievementInfo(play, playCount);
    User().NotifyDataChange();
    auto settlement = Settlement(play, 1);
    settlement.playTime = play.endTime() - play.startTime();
    settlement.coinAward = rewards.coins;
    settlement.gemAward = rewards.Gems();
    settlement.candyAward = FestivalCurrencyOf(play);
    settlement.moveLeft = play.mode() == NMapMode::TIME ? play.successTimeLeft() : play.successMoveLeft();
    settlement.moveLeftAward = play.bonusScore();
    Send(settlement);
    Send(EraseTracking::Create(runtime));

    // All is granted. What follows only shows it.
    auto show = Bind(this, [this, runtime, rewards, lost = playCount - 1] {
        if (NEraseMapController::Current()) ShowRewards(runtime, rewards, lost);
    });
    const auto pot = saved ? NUIManager::Instance()->PushDialog<NM3SavingPot>("M3_Saving_Pot_Dialog") : nullptr;
    if (!pot) return show();
    pot->Init(*saved);
    pot->ClosedEvent.Add(show);
}

void NEraseGameLogic::ShowRewards(const LevelPlay& runtime, const LevelRewards& rewards, int lost) {
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameLevelCompleteDialog>("Game_Level_Complete_Dialog");
    dialog->Init(runtime, rewards.coins, rewards.Gems(), lost,
                 Bind(this, [this, runtime] { OnLevelComplete(runtime); }));
}

void NEraseGameLogic::OnLevelComplete(const LevelPlay& runtime) {
    Leave(NEraseEndReason::SUCCESS, PopCondition::m3_pass, runtime->levelId);
}

int NEraseGameLogic::GetTableLvRewardBasicCoin(int level) {
    for (; level > 0; --level)
        if (const auto row = NTableManager::GetM3LevelByID(level); row && row->RewardBasicCoin > 0)
            return row->RewardBasicCoin;
    return 0;
}

void NEraseGameLogic::SendSuccessAchievementInfo(const NEraseRuntimeData& play, int playCount) {
    const auto tell = [](EAchievementType type, int count, std::string first = {}, std::string second = {}) {
        NEventManager::Instance()->Send(
            AchievementAction{.type = type, .prama1 = std::move(first), .prama2 = std::move(second), .count = count});
    };
    for (const auto& [praise, count] : play.PraiseDic) tell(EAchievementType::Praise, count, std::to_string(praise));
    tell(EAchievementType::Level_Sucess, 1);
    const bool hasEnd = !play.goal.IsCoinGoal() && !play.goal.IsGemGoal();
    if (hasEnd && play.successMoveLeft() == 0) tell(EAchievementType::Level_Sucess_Zero, 1);
    if (playCount == 1) tell(EAchievementType::Level_Success_No_Failed, 1);
    for (const auto& [special, count] : play.NormalcreateSpecialDic) {
        tell(EAchievementType::Create_Booster, count, special);
        tell(EAchievementType::Create_Booster_In_One_Level, 1, special, std::to_string(count));
    }
    tell(EAchievementType::Combine_Booster, play.EraseStatisticsData.specialSwap);
    tell(EAchievementType::Challenge_Level, 1);
}

// Lost or given up --------------------------------------------------------------------------------------------------

void NEraseGameLogic::GameFail(const LevelPlay& runtime, NEraseExitOption option) {
    const auto& play = *runtime;
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::CombineElementsNTimes,
                                        play.EraseStatisticsData.genSpecialCount));
    Send(DailyTaskProgressAdded::Create(NDailyTaskType::CombineSpecials, play.EraseStatisticsData.specialSwap));
    Match3().ClearComboWin();
    auto& streak = User().constantWinData();
    if (streak.state() == NUserConstantWinData::State::OPEN) {
        const bool hadStreak = streak.constantWinCount() > 0;
        streak.ClearComboWin();
        if (!hadStreak) streak.SetClearWin(false);
    }
    if (play.moveLeft() == 0) Send(AchievementAction{.type = EAchievementType::Challenge_Level, .count = 1});
    User().NotifyDataChange();

    auto settlement = Settlement(play, option == NEraseExitOption::MANUALLY_EXIT ? -1 : 0);
    settlement.playTime = NTimeUtils::GetLocalStableTime() - play.startTime();
    settlement.moveLeft = play.mode() == NMapMode::TIME ? static_cast<int>(play.timeLeft()) : play.moveLeft();
    settlement.remainGoal = play.goal.GetTargetLeftBiMsg();
    Send(settlement);
    Send(EraseTracking::Create(runtime));

    const std::function<void()> tryAgain = Bind(this, [this, level = play.levelId, option] {
        BehaviourExt::Delay(*this, 0.2f, [this, level, option] {
            constexpr const char* name = "Game_Lose_Restart_Dialog";
            if (!NUIManager::Instance()->HasDialog(name)) return Send(EraseEndLevel::Create(NGameMode::NORMAL, option));
            const auto dialog = NUIManager::Instance()->PushDialog<NM3StartBaseDialog>(name);
            dialog->Init(NGameMode::NORMAL, level, 0);
            dialog->exitOption = option;
        });
    });
    BehaviourExt::Delay(*this, 0.05f, [tryAgain, runtime] {
        if (!Ask(NGA_ShowInterstitial::Create("level_failed", tryAgain, runtime))) tryAgain();
    });
}

void NEraseGameLogic::OnEndLevel(const EraseEndLevel& event) {
    if (event.Mode == NGameMode::MASTER || event.Mode == NGameMode::ELITE || !NEraseMapController::Current()) return;
    const bool isGivenUp = event.ExitOption == NEraseExitOption::MANUALLY_EXIT;
    Leave(isGivenUp ? NEraseEndReason::CANCEL : NEraseEndReason::FAILED, PopCondition::m3_fail, -1);
}

void NEraseGameLogic::Leave(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    if (_origin.LeadsToMap())
        NBaseEraseLevelLogic::GoBackToMap(reason, popCondition, levelId);
    else
        NBaseEraseLevelLogic::GoBackToHome(reason, popCondition, levelId);
}

// The player's ability ----------------------------------------------------------------------------------------------

NEraseGameLogic::M3Performence NEraseGameLogic::GetPerformence(TableRow<NTableM3Level> level, int count) {
    using enum M3Performence;
    const float rate = level->StandardPassRate;
    if (count > level->ConstantFailTimes + 2) return TERRIBLE;
    if (count > level->ConstantFailTimes) return BAD;
    if (count > static_cast<int>(std::ceil(1.1f / rate))) return SOSO;
    if (rate <= 0.250001f && count <= static_cast<int>(std::floor(0.250001f / rate))) return EXCELLENT;
    if (rate <= 0.450001f && count < static_cast<int>(std::floor(0.90001f / rate))) return GOOD;
    return NORMAL;
}

float NEraseGameLogic::GetAbilityDt(M3Performence performance, TableRow<NTableM3Level> level, int count) {
    using enum M3Performence;
    const float usual = 1 / level->StandardPassRate, ratio = (usual - static_cast<float>(count)) / usual;
    switch (performance) {
        case EXCELLENT:
            return ratio >= 0.95f ? 0.25f : ratio * 0.25f;
        case GOOD:
            return ratio * 0.25f;
        case SOSO:
        case BAD:
            return std::max(ratio * 0.3f, -0.5f);
        case TERRIBLE:
            return std::max(ratio * 0.4f, -0.5f);
        default:
            return 0;
    }
}

static float FiveDecimals(float value) {
    return static_cast<float>(std::round(static_cast<double>(value) * 1e5) / 1e5);
}

void NEraseGameLogic::UpdateUserAbility(const NEraseRuntimeData& play) {
    const auto row = NTableManager::GetM3LevelByID(play.levelId);
    if (play.goal.IsCoinGoal() || play.goal.IsGemGoal() || !row ||
        play.levelId < NGameRuntime::GameConfig()->M3DifficultyOpenLevel || std::abs(row->StandardPassRate) < 1e-6f)
        return;
    const int count = Match3().GetPlayCount(play.levelId);
    const float change = GetAbilityDt(GetPerformence(row, count), row, count);
    const float ability = FiveDecimals(std::clamp(Match3().GetAbility() + change, 0.0f, 3.0f));
    Match3().SetAbility(ability);
    NEventManager::Instance()->Send(
        NGB_SendM3DifficultyBi{.difficulty = play.extraMapData ? play.extraMapData->difficulty : 0,
                               .challengeTimes = count,
                               .changeAbility = FiveDecimals(change),
                               .afterAbility = ability});
}
