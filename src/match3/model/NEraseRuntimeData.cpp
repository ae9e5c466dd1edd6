/*
 * Keeps the running numbers of one play: moves or time left, scores, bonus and the counters for
 * statistics. LoadPage sets them up for a page from its map data and the extra data, and the play
 * then changes them through the methods below, which raise an event where a shown number changes.
 * Whether moves or seconds count depends on the map mode, so most paths branch on it. After the
 * play, GetBonusStep tells how many steps are left to pay out, DoBonusOnce uses up one and
 * IncreaseBonus adds its coins or tickets.
 */
#include "match3/model/NEraseRuntimeData.h"

#include <algorithm>
#include <cmath>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "match3/Outside.h"
#include "match3/model/NEraseDefine.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"

// Draws from Random and not from NEraseRandom, so making an id takes nothing from the board's
// sequence.
static std::string NewId() {
    std::string id(10, 'a');
    for (char& letter : id) letter = static_cast<char>('a' + Random::Range(0, 26));
    return id;
}

// introCellFinished is sized from the member, because the parameter `pages` has been moved from by
// then. This needs `pages` to be declared before it in the class.
NEraseRuntimeData::NEraseRuntimeData(int levelId, Pages pages, std::vector<ReplaceBooster> usedItems,
                                     std::shared_ptr<NEraseMapExtraData> extraMapData, NGameMode gameMode)
    : UUID(NewId()),
      gameMode(gameMode),
      stageId(levelId),
      levelId(levelId),
      usedItems(std::move(usedItems)),
      extraMapData(std::move(extraMapData)),
      pages(std::move(pages)),
      introCellFinished(this->pages.size()) {}

// --- Pages ------------------------------------------------------------------------------------------------------

void NEraseRuntimeData::LoadPage(int p, const NEraseMap& map) {
    // A page out of range changes nothing, not even the current page.
    if (p < 0 || p >= totalPage()) return;
    page = p;
    // Loaded before the moves are set, since the test for coin and gem goals below reads it.
    goal.Load(mapData(), map);

    moves = mapData().limit;
    seconds = static_cast<float>(mapData().limit);
    if (gameMode == NGameMode::CHALLENGE) {
        if (extraMapData) moves = extraMapData->moveLeft;
        const auto stage = NTableManager::GetM3StageWeeklyByID(stageId);
        recommendedMoves = stage ? stage->RecommendMoves : 0;
    } else if (extraMapData && isInMainPage() && !goal.IsCoinGoal() && !goal.IsGemGoal()) {
        // At least one move is left: a limit of 20 with a delta of -25 gives 1.
        moves = std::max(1, moves + extraMapData->moveDelta);
    }
    movesAtStart = moves;
    // -1 means not recorded yet; RecordLevelSuccess writes only over that value.
    movesAtSuccess = secondsAtSuccess = -1;

    pageScore = energy = bonus = bonusCount = bonusCoinSteps = bonusTimeSpecial = 0;
    PraiseDic.Clear();
    NormalcreateSpecialDic.Clear();
    baseCoin = RewardBasicCoin();
    EraseStatisticsData.Reset();
    MoveChangeEvent();
    ScoreUpdateEvent();
}

bool NEraseRuntimeData::NextPage(const NEraseMap& map) {
    if (!HasNextPage()) return false;
    LoadPage(page + 1, map);
    return true;
}

std::vector<NCoordinate> NEraseRuntimeData::GetAndFinishIntroCell(std::string_view key) {
    // The flag is kept for each page, so the cells are handed out once and a later call with the
    // same key gets none.
    if (mapData().introCellKey != key || introCellFinished[page]) return {};
    introCellFinished[page] = true;
    return mapData().introCells;
}

void NEraseRuntimeData::Start() {
    state = State::RUNNING;
    // Taken on the first page only, so going on to another page does not restart the clock.
    if (page == 0) started = NTimeUtils::GetLocalStableTime();
}

void NEraseRuntimeData::End() {
    if (isInMainPage()) ended = NTimeUtils::GetLocalStableTime();
    if (gameMode == NGameMode::CHALLENGE) recommendedMovesKept = recommendedMoves;
    state = State::ENDED;
}

// --- Moves and time ---------------------------------------------------------------------------------------------

void NEraseRuntimeData::DoMove() {
    if (mode() == NMapMode::TIME) return;
    // With unlimited steps the moves left stay as they are, but the move still counts in
    // movesMade.
    if (!extraMapData || !extraMapData->isUnlimitedStep) {
        moves = std::max(moves - 1, 0);
        recommendedMoves = std::max(recommendedMoves - 1, 0);
    }
    ++movesMade;
    MoveChangeEvent();
}

void NEraseRuntimeData::CostMoveOrTime(int value) {
    if (mode() == NMapMode::TIME) {
        // A cost leaves at least one second but never adds time: 10 seconds less 15 become 1,
        // while 0.5 stays 0.5.
        seconds = std::min(seconds, std::max(1.0f, seconds - static_cast<float>(value)));
    } else if (extraMapData && extraMapData->isUnlimitedStep) {
        movesMade += value;
    } else {
        // Takes at most what leaves one: a count of 5 with a cost of 10 gives up 4. A count of 0
        // or 1 loses nothing. Only what was really taken from `moves` goes into movesMade.
        const auto take = [value](int& count) {
            const int taken = std::max(std::min(count - 1, value), 0);
            count -= taken;
            return taken;
        };
        movesMade += take(moves);
        take(recommendedMoves);
    }
    MoveChangeEvent();
}

void NEraseRuntimeData::AddMove(int count, bool sync) {
    moves += count;
    if (sync) MoveChangeEvent();
}

void NEraseRuntimeData::AddTime(int count, bool sync) {
    seconds += static_cast<float>(count);
    if (sync) MoveChangeEvent();
}

void NEraseRuntimeData::DecreaseTime(float passed) {
    if (mode() != NMapMode::TIME) return;
    seconds -= passed;
    // However far the time overshoots, it ends just below zero. Cast to int this is 0, so
    // RecordLevelSuccess cannot store a -1 that would look like no record.
    if (seconds <= 0) seconds = -0.000001f;
    MoveChangeEvent();
}

float NEraseRuntimeData::GetMoveOrTimeProcess() const {
    const float left = mode() == NMapMode::TIME ? seconds : static_cast<float>(moves);
    // The share can exceed 1 after moves are added: 25 left of a limit of 20 gives 1.25. A limit
    // of 0 is taken as 1 to avoid dividing by zero.
    return left / static_cast<float>(std::max(mapData().limit, 1));
}

// Only the first call of a page counts; moves or time spent afterwards do not change the record.
void NEraseRuntimeData::RecordLevelSuccess() {
    if (mode() == NMapMode::TIME) {
        if (secondsAtSuccess == -1) secondsAtSuccess = static_cast<int>(seconds);
    } else if (movesAtSuccess == -1) {
        movesAtSuccess = moves;
    }
}

// --- Scores and bonus mode --------------------------------------------------------------------------------------

void NEraseRuntimeData::IncreaseLevelScore(int score) {
    pageScore += score;
    ScoreUpdateEvent();
}

// Adds to the energy and not to the page score, and only where isEnergyPlaneSupport is set. The
// event comes either way.
void NEraseRuntimeData::IncreaseScore(int score) {
    if (extraMapData && extraMapData->isEnergyPlaneSupport) energy += score;
    EnergyScoreUpdateEvent();
}

// Has to branch like DoBonusOnce, which takes one step from the same number. Time is rounded to
// whole steps, so a rest of less than half a step pays nothing.
int NEraseRuntimeData::GetBonusStep() const {
    if (!IsMainLevel(gameMode)) return recommendedMoves;
    if (mode() == NMapMode::TIME) return static_cast<int>(std::nearbyint(seconds / Bonus_Time_Scale));
    return extraMapData && extraMapData->isUnlimitedStep ? 0 : moves;
}

void NEraseRuntimeData::DoBonusOnce() {
    if (!IsMainLevel(gameMode))
        recommendedMoves = std::max(recommendedMoves - 1, 0);
    else if (mode() == NMapMode::TIME)
        seconds = std::max(seconds - Bonus_Time_Scale, 0.0f);
    else
        moves = std::max(moves - 1, 0);
    MoveChangeEvent();
}

// The other plays pay tickets.
bool NEraseRuntimeData::PaysCoins() const {
    if (gameMode == NGameMode::NORMAL) return true;
    return (gameMode == NGameMode::MASTER || gameMode == NGameMode::ELITE) && extraMapData &&
           extraMapData->IsMasterAddCoin;
}

static int WithRatio(int coins, float ratio) {
    const bool isAccountMode = NTableManager::GetFeatureByID(1)->IsLevelAccountMode == 1;
    // Rounded up: 3 coins at a ratio of 0.5 give 2. In account mode the ratio is not applied.
    return isAccountMode ? coins : static_cast<int>(std::ceil(static_cast<float>(coins) * ratio));
}

void NEraseRuntimeData::IncreaseBonus(NElementName special) {
    if (PaysCoins()) {
        // Raised before GetCoinRatio reads it, so the first special looks up step 1. The ticket
        // amount below uses bonusCount before it is raised and starts from 0.
        ++bonusCoinSteps;
        bonus += WithRatio(NEraseDefine::MagicToCoin(special), GetCoinRatio());
    } else {
        bonus += NEraseDefine::MagicToTicket(bonusCount);
    }
    ++bonusCount;
}

void NEraseRuntimeData::IncreateEnergyBonus() {
    bonus += PaysCoins() ? WithRatio(NEraseDefine::EnergyToCoin(), GetCoinRatio()) : NEraseDefine::EnergyToTicket();
}

// Scales the ratio of the table by the basic coins of the level, with 200 as the neutral amount: a
// ratio of 1 and a base of 100 give 0.5. Without basic coins, the new formula or a fitting row the
// result is 1.
float NEraseRuntimeData::GetCoinRatio() const {
    if (baseCoin < 1 || NTableManager::GetFeatureByID(1)->IsCoinFormulaNew != 1) return 1;
    constexpr int anyStep = -1;
    TableRow<NTableBoosterToCoin> found;
    for (const auto& row : NTableManager::GetBoosterToCoin().entries()) {
        // A row for any step is only a fallback. The search goes on after it, and a row for the
        // exact step replaces it and ends the loop.
        if (row.Step == bonusCoinSteps || row.Step == anyStep) found = row;
        if (row.Step == bonusCoinSteps) break;
    }
    return found ? found->Ratio * static_cast<float>(baseCoin) / 200 : 1;
}

int NEraseRuntimeData::RewardBasicCoin() const {
    const bool isMasterAddCoin = extraMapData && extraMapData->IsMasterAddCoin;
    if (gameMode == NGameMode::ELITE && isMasterAddCoin) return Outside::Instance().EliteBasicCoin();
    // Such a master play pays by the level the player has reached and not by the one being played.
    const bool isPlayersLevel = gameMode == NGameMode::MASTER && isMasterAddCoin;
    const auto level = NTableManager::GetM3LevelByID(isPlayersLevel ? Outside::Instance().GetLevel() : levelId);
    return level ? level->RewardBasicCoin : 0;
}

// --- Counters ---------------------------------------------------------------------------------------------------

bool NEraseRuntimeData::hasFestivalActivity() const {
    return extraMapData && extraMapData->currencyId > 0 && extraMapData->currencyPercent > 0;
}

namespace {

// Where a special counts once it is made.
struct MadeSpecial {
    NElementName name;
    // A pointer to the member lets one loop raise a different counter for each special.
    int NEraseStatistics::*counter;
    std::string_view word, trackingKey;
};
constexpr MadeSpecial madeSpecials[]{
    {NElementName::LINE_H, &NEraseStatistics::makeLineErase, "line_h", NEraseDefine::TRACKING_COMBINE_HORIZONTAL_ERASE},
    {NElementName::LINE_V, &NEraseStatistics::makeLineErase, "line_v", NEraseDefine::TRACKING_COMBINE_VERTICAL_ERASE},
    {NElementName::BOMB, &NEraseStatistics::makeBomb, "bomb", NEraseDefine::TRACKING_COMBINE_BOMB},
    {NElementName::COLOR_ERASE, &NEraseStatistics::makeColorErase, "color_eraser",
     NEraseDefine::TRACKING_COMBINE_COLOR_ERASE},
    {NElementName::SQUARE_ERASE, &NEraseStatistics::makeSquare, "square", NEraseDefine::TRACKING_COMBINE_MISSILE}};

}  // namespace

void NEraseRuntimeData::IncreaseSpecial(std::span<const NElementName> made, bool isBonusTime) {
    // Specials made in bonus time go into their own total and stay out of the statistics and
    // tracking.
    if (isBonusTime) {
        bonusTimeSpecial += static_cast<int>(made.size());
        return;
    }
    EraseStatisticsData.genSpecialCount += static_cast<int>(made.size());
    for (const NElementName name : made)
        for (const auto& special : madeSpecials) {
            // A special missing from the table still counts in genSpecialCount. One LINE_H and one
            // LINE_V give makeLineErase 2, "line_h" 1, "line_v" 1 and "line" 2.
            if (special.name != name) continue;
            ++(EraseStatisticsData.*special.counter);
            ++NormalcreateSpecialDic[special.word];
            if (special.word.starts_with("line")) ++NormalcreateSpecialDic["line"];
            TrackingCombineItem(special.trackingKey, 1);
        }
}

// Raises only the counter of each kind; genSpecialCount, the dictionary and the combine tracking
// stay as they are.
void NEraseRuntimeData::ColorEraseGenSpecial(std::span<const std::pair<NElementName, int>> made, bool isBonusTime) {
    if (isBonusTime) return;
    for (const auto& [name, count] : made)
        for (const auto& special : madeSpecials)
            if (special.name == name) EraseStatisticsData.*special.counter += count;
}

void NEraseRuntimeData::Track(std::string_view group, std::string_view key, int count) {
    // One buffer serves all plays, so calls must not overlap on several threads.
    static std::string name;  // keeps its memory from call to call
    name.assign(group).append(key);
    eraseTracking[name] += count;
}

void NEraseRuntimeData::TrackingActivate(std::span<const std::pair<std::string_view, int>> activated,
                                         bool isBonusMode) {
    for (const auto& [key, count] : activated) TrackingActivateItem(key, count, isBonusMode);
}

void NEraseRuntimeData::TrackingActivateItem(std::string_view key, int count, bool isBonusMode) {
    Track(isBonusMode ? "activate.bonus." : "activate.", key, count);
}

void NEraseRuntimeData::TrackingCombineItem(std::string_view key, int count) { Track("combine.", key, count); }

void NEraseRuntimeData::IncreaseJuice(NElementName name) {
    if (extraMapData && Contains(extraMapData->JuiceElementList, name)) EraseStatisticsData.AddJuiceElementNum(name, 1);
}

void NEraseRuntimeData::IncreaseBrandTour() {
    // The score goes up inside the log call, so this line is more than logging.
    // IncreaseBrandTreasure works the same way.
    LogInfo("Team tournament score: {0}", ++EraseStatisticsData.BrandTourScore);
}

void NEraseRuntimeData::IncreaseBrandTreasure() {
    LogInfo("Team treasure score: {0}", ++EraseStatisticsData.BrandTreasureScore);
}

// The result tells the caller whether the erased piece counted; only NORMAL_E does, and only while
// "red" is the element asked for.
bool NEraseRuntimeData::IncreateTourmentErase(NElementName name) {
    const bool counts = name == NElementName::NORMAL_E && extraMapData && extraMapData->tourmentElement == "red";
    if (counts) IncreaseTourment();
    return counts;
}

bool NEraseRuntimeData::IncreateTourmentGen(NElementName name) {
    const bool counts = name == NElementName::SQUARE_ERASE && extraMapData && extraMapData->tourmentElement == "square";
    if (counts) IncreaseTourment();
    return counts;
}

// A timed play is ended by its clock and not by its goals, and no event is raised here for the new
// time.
void NEraseRuntimeData::DebugFinish() {
    if (mode() == NMapMode::TIME)
        seconds = 0;
    else
        goal.DebugFinshGoal();
}
