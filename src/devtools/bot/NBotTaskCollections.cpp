/*
 * Turns the results of a batch of bot plays into figures and panel rows. Begin empties the batch
 * and sets one of two analyses, AddTask collects the results, and Finish hands them over in one
 * go. While the batch runs the panel gets two progress bars, afterwards the rows of the analysis.
 * Finish works on the analysis that Begin has set, so Begin must come first.
 */
#include "devtools/bot/NBotTaskCollections.h"

#include "core/records/OrderedMap.h"

static double Square(double x) { return x * x; }

struct Spread {
    double average = 0, variance = 0;
    // The average has to be complete before the second loop can measure distances from it. The
    // variance divides by the full count: 2, 4 and 6 give an average of 4 and a variance of 8 / 3.
    // Both divisions need at least one value, so callers make sure of that.
    explicit Spread(std::span<const double> values) {
        const auto count = static_cast<double>(values.size());
        for (const double value : values) average += value;
        average /= count;
        for (const double value : values) variance += Square(value - average);
        variance /= count;
    }
};

// Win rate --------------------------------------------------------------------------------------------------------

void NAIInfoNormal::LoadInfo(std::span<const NBotTask::Result> runs) {
    runCount = static_cast<int>(runs.size());
    std::vector<double> left;
    double shuffles = 0;
    for (const auto& run : runs) {
        shuffles += run.shuffCount;
        if (run.isSuccess) left.push_back(run.leftMoveOrTime);
    }
    winCount = static_cast<int>(left.size());
    shuffleAvg = shuffles / runCount;
    winRate = winCount * 100.0 / runCount;
    if (winCount > 0) {
        const Spread spread(left);
        leftMoveAvg = spread.average;
        leftMoveDxd = spread.variance;
    }
    // LoadLostRuns divides by runCount - winCount, so both must be set by now and at least one run
    // must be lost.
    if (winCount < runCount) LoadLostRuns(runs);
}

void NAIInfoNormal::LoadLostRuns(std::span<const NBotTask::Result> runs) {
    std::vector<double> streaks;
    double streak = 0;
    OrderedMap<NLvTarget, double> collected;
    for (const auto& run : runs) {
        if (run.isSuccess) {
            // A win closes the streak before it, even one of length 0: lose, lose, win, win, lose
            // gives 2, 0 and 1, with a variance of 2 / 3. The figure thus depends on the order of
            // the runs.
            streaks.push_back(std::exchange(streak, 0));
            continue;
        }
        ++streak;
        // Capped at the need, so that a surplus in one run cannot hide what another run lacked.
        for (const auto& goal : run.targets) collected[goal.target] += std::min(goal.current, goal.totalNeed);
    }
    // The last streak may have no win to close it. With this push, one lost run is enough to keep
    // `streaks` from being empty for Spread.
    if (streak > 0) streaks.push_back(streak);
    consLoseDxd = Spread(streaks).variance;

    leftTargetMsg.clear();
    for (const auto& [target, sum] : collected) {
        const auto goal = std::ranges::find(mapData->targets, target, &NEraseMapData::Target::name);
        // A count below 1 would also spoil the percentage, which divides by it.
        if (goal == mapData->targets.end() || goal->count < 1) continue;
        // With a goal of 20 and two lost runs that collected 10 and 14, the average is 12, which
        // leaves 8, or 40%.
        const double left = goal->count - sum / (runCount - winCount);
        const auto row = NTableManager::GetM3GoalByID(target);
        leftTargetMsg += Format("  {0}:{1:F2}/{2}({3:F2}%)\n", row ? std::string(row->Name) : ToText(target), left,
                                goal->count, left * 100 / goal->count);
    }
}

std::vector<AIPanelRow> NAIInfoNormal::GuiRows() const {
    const bool isTimed = mapData->mode == NMapMode::TIME;
    std::vector<AIPanelRow> rows{{Format("胜率:{0:F2}%", winRate)}};
    if (winCount > 0) {
        rows.push_back({Format(isTimed ? "平均剩余时间：{0:F2}" : "平均剩余步数：{0:F2}", leftMoveAvg)});
        rows.push_back({Format(isTimed ? "剩余时间方差：{0:F2}" : "剩余步数方差：{0:F2}", leftMoveDxd)});
    }
    if (winCount < runCount) {
        rows.push_back({Format("连败方差: {0:F2}", consLoseDxd)});
        rows.push_back({"失败局平均剩余目标"});
        rows.push_back({leftTargetMsg});
    }
    rows.push_back({Format("平均shuffle次数: {0}", shuffleAvg)});
    return rows;
}

// Moves of a win --------------------------------------------------------------------------------------------------

void NAIInfoMove::LoadInfo(std::span<const NBotTask::Result> runs) {
    runCount = static_cast<int>(runs.size());
    // Starts at the limit so that a win can only lower it: with a limit of 30 and 8 left, a win
    // used 22.
    moveMin = mapData->limit;
    moveMax = 0;
    std::vector<double> used;
    for (const auto& run : runs) {
        if (!run.isSuccess) continue;
        used.push_back(mapData->limit - run.leftMoveOrTime);
        moveMin = std::min(moveMin, used.back());
        moveMax = std::max(moveMax, used.back());
    }
    winCount = static_cast<int>(used.size());
    // Spread cannot take an empty list. GuiRows stops after the run counts in this case, so the
    // starting values are not shown.
    if (used.empty()) return;
    const Spread spread(used);
    moveAvg = spread.average;
    moveDxd = spread.variance;
}

std::vector<AIPanelRow> NAIInfoMove::GuiRows() const {
    std::vector<AIPanelRow> rows{{Format("运行次数：{0}/{1}", winCount, runCount)}};
    if (winCount == 0) return rows;
    const bool isTimed = mapData->mode == NMapMode::TIME;
    rows.push_back({Format(isTimed ? "最长时间：{0}" : "最大步数：{0}", moveMax)});
    rows.push_back({Format(isTimed ? "最短时间：{0}" : "最小步数：{0}", moveMin)});
    rows.push_back({Format(isTimed ? "平均时间：{0}" : "平均步数：{0}", moveAvg)});
    rows.push_back({Format(isTimed ? "时间方差：{0}" : "步数方差：{0}", moveDxd)});
    return rows;
}

// A batch ---------------------------------------------------------------------------------------------------------

void NBotTaskCollections::Begin(int count, std::shared_ptr<const NEraseMapData> mapData) {
    Begin(count, std::make_unique<NAIInfoNormal>(std::move(mapData)));
}

void NBotTaskCollections::BeginRunMove(int count, std::shared_ptr<const NEraseMapData> mapData) {
    Begin(count, std::make_unique<NAIInfoMove>(std::move(mapData)));
}

void NBotTaskCollections::Begin(int count, std::unique_ptr<IAIAnalysis> newAnalysis) {
    runs.clear();
    runCount = count;
    winCount = 0;
    analysis = std::move(newAnalysis);
    state = State::RUNNING;
}

void NBotTaskCollections::AddTask(NBotTask::Result run) {
    winCount += run.isSuccess;
    runs.push_back(std::move(run));
}

void NBotTaskCollections::Finish() {
    analysis->LoadInfo(runs);
    state = State::FINISHED;
}

std::vector<AIPanelRow> NBotTaskCollections::GuiRows() const {
    if (state == State::INIT) return {};
    if (state == State::FINISHED) return analysis->GuiRows();
    const auto total = static_cast<float>(runCount);
    const float won = static_cast<float>(winCount) / total, done = static_cast<float>(runs.size()) / total;
    // Both shares are of the planned count, not of the runs played so far: 2 wins in 4 of 10 runs
    // show 20% and 40%. The text takes percent, the bar the plain fraction.
    return {{Format("胜率: {0:F2}%", won * 100), won}, {Format("进度: {0:F2}%", done * 100), done}};
}
