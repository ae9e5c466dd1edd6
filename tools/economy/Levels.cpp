/*
 * Lets a bot play a level with several seeds and averages what the won plays pay. Play finds the
 * level's file, WholePlay runs it and goes into the bonus mode by itself, and Income reads the
 * coins and the currency from the finished state, so it is asked only after a successful Run.
 */
#include "economy/Levels.h"

#include <algorithm>

#include "devtools/bot/NBotTask.h"
#include "match3/levels/LevelRewards.h"
#include "match3/model/NEraseManager.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"

// The switches of the game, and the first festival.
static std::shared_ptr<NEraseMapExtraData> FestivalSwitches(const NTableM3Level::Entry& level) {
    auto extra = std::make_shared<NEraseMapExtraData>();
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*extra);
    const auto& festival = NTableManager::GetFestival().entries().front();
    extra->currencyId = festival.CurrencyId;
    // The cast cuts off the fraction: a rate of 0.5 times 25 gives 12.
    extra->currencyPercent = static_cast<int>(level.CurRate * static_cast<float>(festival.M3CurMainPct));
    return extra;
}

// A whole play: what is left turns into specials, and these into coins.
class WholePlay : public NBotTask {
public:
    WholePlay(std::shared_ptr<const NEraseMapData> data, const NTableM3Level::Entry& level, int player)
        : NBotTask(std::move(data), player, false, FestivalSwitches(level), {}, level.Id) {}

    LevelIncome Income() const {
        return {1. * LevelRewards::Of(runtime).coins, 1. * runtime.GetCurrentLevelFestivalCurrencyCount()};
    }

private:
    void WaitForEnterBonusMode() override { flow.EnterBonusMode(); }
};

LevelIncome Play(const LevelFiles& files, const NTableM3Level::Entry& level, int runs) {
    const auto file = std::ranges::find(files.levels, level.LevelFile, &LevelFiles::Level::name);
    if (file == files.levels.end()) return {.coins = 1. * level.RewardBasicCoin};
    int won = 0;
    LevelIncome sum;
    // With 20 runs all 20 are played. Only if none of them is won do more follow, up to 400, and
    // then the first win ends the loop.
    for (int run = 1; run <= runs || (!won && run <= 20 * runs); ++run) {
        // Seed and player both follow from the number of the run; the players go round from 1 to
        // 5.
        HeadlessPlay::Seed(run);
        WholePlay play(file->data, level, 1 + run % 5);
        if (!play.Run().isSuccess) continue;
        const LevelIncome income = play.Income();
        sum.coins += income.coins;
        sum.festivalCurrency += income.festivalCurrency;
        ++won;
    }
    // Without a win there is nothing to divide by, so the table's basic coins stand in, as they do
    // for a level without a file.
    if (!won) return {.coins = 1. * level.RewardBasicCoin};
    const bool isMultiplied = file->data->IsCoinLevel() && file->data->mode == NMapMode::TIME &&
                              level.Id >= NTableManager::GetGameConfigByID(1)->M3CoinLevelMultiplyStart;
    return {sum.coins / won, sum.festivalCurrency / won, isMultiplied};
}
