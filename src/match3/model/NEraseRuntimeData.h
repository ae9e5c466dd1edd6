#pragma once

#include <memory>

#include "engine/base/Listeners.h"
#include "match3/model/NEraseGoal.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseStatistics.h"
#include "match3/model/ReplaceBooster.h"

// The state of one play apart from its boards: its pages and limits, goals, scores, and the counters that become
// rewards, event progress and analytics when it ends. Nothing of it is saved.
class NEraseRuntimeData {
public:
    enum class State { INIT, RUNNING, ENDED };
    using Pages = LevelPages;
    static constexpr int Bonus_Time_Scale = 3;  // seconds left that make one bonus step

    // `pages` in play order; the last one is the main page.
    NEraseRuntimeData(int levelId, Pages pages, std::vector<ReplaceBooster> usedItems = {},
                      std::shared_ptr<NEraseMapExtraData> extraMapData = nullptr,
                      NGameMode gameMode = NGameMode::NORMAL);

    // --- The play ---------------------------------------------------------------------------------------------
    const std::string UUID;  // ten letters, for rewards and analytics
    const NGameMode gameMode;
    const int stageId;    // in a weekly challenge the stage's, otherwise the level's
    int levelId;          // in a weekly challenge the player's level
    int challengeId = 0;  // the run of the weekly challenge, or of the extra levels
    int stageLevelIndex = 0;
    const std::vector<ReplaceBooster> usedItems;             // boosters placed at the start
    const std::shared_ptr<NEraseMapExtraData> extraMapData;  // null in some developer runs
    NEraseGoal goal;
    NEraseStatistics EraseStatisticsData;

    // --- Pages ------------------------------------------------------------------------------------------------
    void LoadPage(int page, const NEraseMap& map);  // ignored when there is no such page
    bool HasNextPage() const { return page + 1 < totalPage(); }
    bool NextPage(const NEraseMap& map);
    int totalPage() const { return static_cast<int>(pages.size()); }
    int currentPage() const { return page; }
    bool isInMainPage() const { return page + 1 == totalPage(); }
    const Pages& mapDatas() const { return pages; }
    const NEraseMapData& mapData() const { return *pages.at(page); }
    NMapMode mode() const { return mapData().mode; }
    // The cells that an introduction highlights: once for each page, and only for its key.
    std::vector<NCoordinate> GetAndFinishIntroCell(std::string_view key);

    void Start();
    void Continue() { state = State::RUNNING; }  // with moves or seconds added
    void End();
    bool hasEnded() const { return state == State::ENDED; }
    int startTime() const { return started; }  // stable local seconds
    int endTime() const { return ended; }

    // --- Moves and time ---------------------------------------------------------------------------------------
    Listeners<> MoveChangeEvent;
    int moveLeft() const { return moves; }
    float timeLeft() const { return seconds; }
    int moveTotal() const { return movesAtStart; }
    int timeTotal() const { return mapData().limit; }
    int moveUsed() const { return movesMade; }
    int recommendMoveLeft() const { return recommendedMoves; }  // of a weekly challenge's stage
    int recommendMoveScore() const { return recommendedMovesKept; }
    int successMoveLeft() const { return movesAtSuccess; }  // -1 until the goal is reached
    int successTimeLeft() const { return secondsAtSuccess; }
    void DoMove();
    void CostMoveOrTime(int value);  // an obstacle takes some, never the last
    void AddMove(int count, bool sync);
    void AddTime(int count, bool sync);
    void DecreaseTime(float passed);
    bool IsLimitReached() const { return mode() == NMapMode::TIME ? seconds <= 0 : moves < 1; }
    bool IsLevelEnded() const { return hasEnded() || IsLimitReached(); }
    float GetMoveOrTimeProcess() const;  // the part that is left
    void RecordLevelSuccess();

    // --- Scores and bonus mode --------------------------------------------------------------------------------
    Listeners<> ScoreUpdateEvent, EnergyScoreUpdateEvent;
    int levelScore() const { return pageScore; }
    int energyScore() const { return energy; }  // charge of the energy plane
    int bonusScore() const { return bonus; }    // coins or tickets won in bonus mode
    void IncreaseLevelScore(int score);
    void IncreaseScore(int score);
    void ClearEnergyScore() { energy = 0; }
    int GetBonusStep() const;  // what is left and turns into specials
    void DoBonusOnce();
    void IncreaseBonus(NElementName special);
    void IncreateEnergyBonus();
    float GetCoinRatio() const;
    int RewardBasicCoin() const;

    // --- Counters of the play ---------------------------------------------------------------------------------
    int glodMultiply = 1;  // of the coin reward
    int constantWinId = 0;
    int gemCost = 0;
    int ContinueTimes = 0;
    int autoShuffCount = 0;
    int festivalCurrencyCount = 0;
    int bakeCakeForkCount = 0;
    int bonusTimeSpecial = 0;                             // specials of the page made in bonus time
    OrderedMap<int, int> PraiseDic;                       // praises shown on the page, by id
    OrderedMap<std::string, int> NormalcreateSpecialDic;  // specials made by matches on the page
    OrderedMap<std::string, int> eraseTracking;           // for analytics: "combine.bomb", "activate.cross"

    bool canWatchRv() const { return watchedVideos < 1; }
    void increaseWatchedRvTimes() { ++watchedVideos; }
    void increaseContinueTimes() { ++ContinueTimes; }
    void CostGemInGame(int gems) { gemCost += gems; }
    void AutoShuff() { ++autoShuffCount; }
    void increaseFestivalCurrency() { ++festivalCurrencyCount; }
    int GetCurrentLevelFestivalCurrencyCount() const { return festivalCurrencyCount; }
    void increaseBakeCakeFork() { ++bakeCakeForkCount; }
    bool hasFestivalActivity() const;
    void SpecialSwap() { ++EraseStatisticsData.specialSwap; }
    void InCreasePraise(int id) { ++PraiseDic[id]; }

    void IncreaseSpecial(std::span<const NElementName> made, bool isBonusTime);
    void ColorEraseGenSpecial(std::span<const std::pair<NElementName, int>> made, bool isBonusTime);
    void TrackingActivate(std::span<const std::pair<std::string_view, int>> activated, bool isBonusMode);
    void TrackingActivateItem(std::string_view key, int count, bool isBonusMode);
    void TrackingCombineItem(std::string_view key, int count);
    void TrackingEnergyBooster() { Track("activate.energy_missile", {}, 1); }

    void IncreaseJuice(NElementName name);
    void IncreaseBrandTour();
    void IncreaseBrandTreasure();
    void IncreaseTourment() { ++EraseStatisticsData.tournamentScore; }
    bool IncreateTourmentErase(NElementName name);  // whether the tournament counts it
    bool IncreateTourmentGen(NElementName name);

    void DebugFinish();

private:
    bool PaysCoins() const;
    void Track(std::string_view group, std::string_view key, int count);

    const Pages pages;
    int page = 0;
    std::vector<bool> introCellFinished;  // by page
    State state = State::INIT;
    int started = 0, ended = 0;

    int moves = 0, movesAtStart = 0, movesMade = 0;
    float seconds = 0;
    int recommendedMoves = 0, recommendedMovesKept = 0;
    int movesAtSuccess = -1, secondsAtSuccess = -1;

    int pageScore = 0, energy = 0, bonus = 0;
    int baseCoin = 0;
    int bonusCount = 0;      // bonus rewards given on the page
    int bonusCoinSteps = 0;  // those paid in coins; they choose the ratio
    int watchedVideos = 0;
};
