#pragma once

#include "events/tournaments/NBaseTourData.h"
#include "tables/NTableManager.h"

// The level of the tournament that is played or was played last.
struct NEliteLevelData {
    RECORD(NEliteLevelData)
    int _levelId = -1;          // its number in the run, from 1; -1: no level yet
    bool _isLoopLevel = false;  // drawn from the levels that repeat after the last one
    std::optional<std::string> _levelFile;
    int _hardLevel = 0;  // 0 to 2
    int _rewardBasicCoin = 0;
    int _rewardBasicGem = 0;

    // Not saved; for developers
    float PassRate = 0;    // of a level of the loop
    bool NotFind = false;  // none had the wanted pass rate, so it is the nearest

    int GetLevelScore() const;  // points for winning it; -1 for an unknown difficulty
};

// The tournament of those who have won all levels: special levels, one after the other.
class NEliteTourData : public NBaseTourData {
    DESCRIBED(NEliteTourData, NBaseTourData)

public:
    using NBaseTourData::NBaseTourData;

    void NewOpen(const EventDataArgs& args) override;
    int Level() const { return _level; }
    const NEliteLevelData& CurrentLevelData() const { return _levelData; }
    void StartLevel(const NEliteLevelData& levelData);
    void FinishLevel() { Store(_level, _level + 1); }
    void DebugSetLevel(int level);  // the save is not marked

    // Levels played recently don't come again: false for one of them, else it is one from now on. The list is written
    // when a level starts.
    bool TryUseLevel(TableRow<NTableM3Level> level);
    void PushRepeatLevel(std::string_view levelFile);
    void ClearRepeatLevel();

private:
    std::vector<std::string>& RepeatLevels();
    void SaveRepeatLevel();

    int _level = 0;  // won so far
    NEliteLevelData _levelData;
    // The files of the levels played recently, the oldest first. The save does not have them: they lie in a file of
    // their own on the device, which is read when somebody first asks.
    std::optional<std::vector<std::string>> _repeatLevel;
};
