/*
 * Keeps the progress of the elite tournament and a list of level files that should not come again
 * soon. TryUseLevel puts a level on the list in memory, and StartLevel stores the level's data and
 * writes the list to its own file. A new run empties both the progress and the list.
 */
#include "userdata/tournaments/NEliteTourData.h"

#include "engine/assets/Files.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"

DESCRIBE(NEliteLevelData) {
    SAVED(_levelId);
    SAVED(_isLoopLevel);
    SAVED(_levelFile);
    SAVED(_hardLevel);
    SAVED(_rewardBasicCoin);
    SAVED(_rewardBasicGem);
}

DESCRIBE(NEliteTourData) {
    SAVED(_level);
    SAVED(_levelData);
}

int NEliteLevelData::GetLevelScore() const {
    return NGameRuntime::GameConfig()->GetLevelScoreHardLevelByIndex(_hardLevel);
}

void NEliteTourData::NewOpen(const EventDataArgs& args) {
    _level = 0;
    _levelData = {};
    ClearRepeatLevel();
    NBaseTourData::NewOpen(args);
}

void NEliteTourData::StartLevel(const NEliteLevelData& levelData) {
    Store(_levelData, levelData);
    SaveRepeatLevel();
}

void NEliteTourData::DebugSetLevel(int level) {
    _level = level;
    _levelData = {};
}

// --- Levels played recently ----------------------------------------------------------------------------------------

static std::string ListPath() { return files::PersistentFolder() + "/elite_repeat_levels"; }

std::vector<std::string>& NEliteTourData::RepeatLevels() {
    if (_repeatLevel) return *_repeatLevel;
    // The list exists from here on even if the file is missing or empty, so the file is read at
    // most once.
    _repeatLevel.emplace();
    const std::string list = files::PersistentFolder().empty() ? "" : files::Read(ListPath()).value_or("");
    for (const std::string_view line : Split(list, '\n'))
        if (!Trimmed(line).empty()) _repeatLevel->emplace_back(Trimmed(line));
    return *_repeatLevel;
}

void NEliteTourData::SaveRepeatLevel() {
    if (files::PersistentFolder().empty()) return;  // as in most tests: nothing outlives the run
    std::string lines;
    // RepeatLevels reads the old file first if nobody has asked yet, so writing doesn't lose its
    // entries.
    for (const std::string& file : RepeatLevels()) lines += file + "\n";
    files::Write(ListPath(), lines);
}

bool NEliteTourData::TryUseLevel(TableRow<NTableM3Level> level) {
    if (Contains(RepeatLevels(), level->LevelFile)) return false;
    PushRepeatLevel(level->LevelFile);
    return true;
}

void NEliteTourData::PushRepeatLevel(std::string_view levelFile) {
    auto& files = RepeatLevels();
    files.emplace_back(levelFile);
    // With a limit of 3 and four entries the surplus is 1 and the oldest goes. A negative limit
    // counts as 0, which leaves the list empty.
    const int surplus = static_cast<int>(files.size()) - std::max(NGameRuntime::GameConfig()->EliteLevelUnrepeat, 0);
    if (surplus > 0) files.erase(files.begin(), files.begin() + surplus);
}

void NEliteTourData::ClearRepeatLevel() {
    // Sets an empty list without reading the old file, then overwrites that file with nothing.
    _repeatLevel.emplace();
    SaveRepeatLevel();
}
