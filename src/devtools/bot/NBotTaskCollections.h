#pragma once

#include <memory>

#include "devtools/bot/NBotTask.h"

// A line of the level editor's panel, with a bar for what is under way.
struct AIPanelRow {
    std::string text;
    float bar = -1;  // 0 to 1; below 0: none
};

// What many plays of one level say about it.
class IAIAnalysis {
public:
    virtual ~IAIAnalysis() = default;
    virtual void LoadInfo(std::span<const NBotTask::Result> runs) = 0;
    virtual std::vector<AIPanelRow> GuiRows() const = 0;
};

// How often the bot wins, and how much it has left. The figures of won and of lost runs stay at 0 without such runs.
class NAIInfoNormal : public IAIAnalysis {
public:
    explicit NAIInfoNormal(std::shared_ptr<const NEraseMapData> mapData) : mapData(std::move(mapData)) {}
    void LoadInfo(std::span<const NBotTask::Result> runs) override;
    std::vector<AIPanelRow> GuiRows() const override;

    int runCount = 0, winCount = 0;
    double winRate = 0;  // percent
    double shuffleAvg = 0;
    double leftMoveAvg = 0, leftMoveDxd = 0;  // moves or seconds left in won runs: average and variance
    double consLoseDxd = 0;                   // variance of the length of losing streaks
    std::string leftTargetMsg;                // what was left of each goal in lost runs, on average

private:
    void LoadLostRuns(std::span<const NBotTask::Result> runs);
    std::shared_ptr<const NEraseMapData> mapData;
};

// How many moves or seconds a win takes.
class NAIInfoMove : public IAIAnalysis {
public:
    explicit NAIInfoMove(std::shared_ptr<const NEraseMapData> mapData) : mapData(std::move(mapData)) {}
    void LoadInfo(std::span<const NBotTask::Result> runs) override;
    std::vector<AIPanelRow> GuiRows() const override;

    int runCount = 0, winCount = 0;
    double moveMin = 0, moveMax = 0, moveAvg = 0, moveDxd = 0;

private:
    std::shared_ptr<const NEraseMapData> mapData;
};

// A batch of plays of one level.
class NBotTaskCollections {
public:
    enum class State { INIT, RUNNING, FINISHED };

    void Begin(int count, std::shared_ptr<const NEraseMapData> mapData);  // for the win rate
    void BeginRunMove(int count,
                      std::shared_ptr<const NEraseMapData> mapData);  // for the moves; raise its limit before
    void AddTask(NBotTask::Result run);
    void Finish();
    void Clear() { state = State::INIT; }
    std::vector<AIPanelRow> GuiRows() const;

private:
    void Begin(int count, std::unique_ptr<IAIAnalysis> analysis);

    State state = State::INIT;
    std::vector<NBotTask::Result> runs;
    int runCount = 0, winCount = 0;
    std::unique_ptr<IAIAnalysis> analysis;
};
