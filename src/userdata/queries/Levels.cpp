/*
 * Chooses the board file for a level, finds its difficulty and loads its pages. In normal mode a
 * level may get a replacement from its break group, and that choice is written to the player's
 * match-3 data. Asking for a file can therefore change state: GetLevelFile, LoadLevelMapDatas and
 * LoadLevel can each draw a replacement. Loading puts the tutorial pages first and the board last.
 */
#include "userdata/queries/Levels.h"

#include "engine/base/Log.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/tournaments/elite/NEliteLevelHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/story/NIntroManager.h"
#include "match3/model/NEraseMapData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"

static NM3UserData& Match3() { return NGameRuntime::UserData()->m3UserData(); }

// The number of rows serves as the highest level, which holds only while levels are numbered from
// 1 without gaps.
int NGameTableTools::GetMaxLevel() { return static_cast<int>(NTableManager::GetM3Level().entries().size()); }
bool NGameTableTools::IfPassEndLevel() { return NGameRuntime::UserData()->GetFinishedLevel() >= GetMaxLevel(); }

OrderedSet<std::string> NGameTableTools::GetUsedBreakLevels(const OrderedMap<int, int>& replaceGroup) {
    OrderedSet<std::string> used;
    for (const auto& [group, last] : replaceGroup) {
        const auto row = NTableManager::GetBreakLevelGroupByID(group);
        if (!row) continue;
        const auto files = Split(row->LevelName, ',');
        // The stored value is the index of the last file drawn, so it is included: for "a,b,c,d"
        // and 1, both a and b are used. The size check covers a list that is now shorter than the
        // stored index.
        for (size_t i = 0; i < files.size() && static_cast<int>(i) <= last; ++i) used.Add(files[i]);
    }
    return used;
}

// The next file of the group that no group has given yet, noted as the level's own until a level is won; "": none.
static std::string DrawBreakLevel(int groupId) {
    const auto group = NTableManager::GetBreakLevelGroupByID(groupId);
    if (!group) return {};
    const auto used = NGameTableTools::GetUsedBreakLevels(Match3().replaceGroup());
    const auto files = Split(group->LevelName, ',');
    // The search goes on after the group's last index. With files a, b and c, index 0 and b taken
    // by another group, c is drawn and 2 is stored; b then counts as used for this group as well.
    for (size_t i = Match3().GetReplaceGroupLevelIndex(groupId) + 1; i < files.size(); ++i) {
        if (files[i].empty() || used.Has(files[i])) continue;
        // Both notes are needed: the index keeps the group from giving this file again, and the
        // replace level lets NormalLevelFile return the same file on the next call.
        Match3().AddReplaceGroup(groupId, static_cast<int>(i));
        Match3().SetReplaceLevel(files[i]);
        return std::string(files[i]);
    }
    return {};
}

static std::string NormalLevelFile(TableRow<NTableM3Level> level) {
    if (!Match3().canReplaceLevel() || level->BreakLevelGroup < 0) return level->LevelFile;
    // A replacement already drawn comes before the constant win check, so the level keeps its
    // board even if the current step no longer asks for a break level.
    if (!Match3().replaceLevel().empty()) return Match3().replaceLevel();
    const auto step = NConstantWinHelper::GetConstantWinEntry();
    const std::string drawn = step && step->IsBreak == 1 ? DrawBreakLevel(level->BreakLevelGroup) : "";
    return drawn.empty() ? level->LevelFile : drawn;
}

std::string NGameTableTools::GetLevelFile(NGameMode mode, int level) {
    // Elite mode ignores the level number and takes the file of the current elite level, or "" if
    // that has none.
    if (mode == NGameMode::ELITE) return NEliteTournamentHelper::EventData().CurrentLevelData()._levelFile.value_or("");
    if (mode == NGameMode::EXTRALEVEL) {
        const auto extra = NTableManager::GetExtraLevelM3ByID(level);
        return extra ? extra->ExtraM3File : "";
    }
    const auto row = NTableManager::GetM3LevelByID(level);
    if (!row) return {};
    return mode == NGameMode::NORMAL ? NormalLevelFile(row) : row->LevelFile;
}

static std::optional<int> EliteDifficulty(int level) {
    const auto& current = NEliteTournamentHelper::EventData().CurrentLevelData();
    // The current level has its difficulty at hand. Others are looked up by the tournament's line,
    // so without a tournament there is no answer and GetLevelDifficulty logs and returns -1.
    if (current._levelId == level) return current._hardLevel;
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    return tournament ? NEliteLevelHelper::GetHardLevel(level, tournament->EliteLineId) : std::nullopt;
}

int NGameTableTools::GetLevelDifficulty(NGameMode mode, int level) {
    if (mode == NGameMode::NORMAL || mode == NGameMode::MASTER) {
        if (const auto row = NTableManager::GetM3LevelByID(level)) return row->HardLevel;
        LogError("can't find m3 level: {0}", level);
    } else if (mode == NGameMode::ELITE) {
        if (const auto difficulty = EliteDifficulty(level)) return *difficulty;
        LogError("can't find elite level: {0}", level);
    }
    // Modes other than normal, master and elite come here without a log entry.
    return -1;
}

bool NGameTableTools::NeedIntroBoosterShuffle(int level) {
    const auto booster = NTableManager::GetBoosterByID("in_shuffle");
    // For level 12 the name is "IntroLevel12". If no IntroGroup has that name, parsing fails and
    // the shuffle introduction is not shown.
    IntroGroup group;
    return booster && booster->UnlockLevel == level && ParseExact(Format("IntroLevel{0}", level), group) &&
           !NIntroManager::IsGroupFinished(group);
}

std::unique_ptr<NEraseMapData> NGameTableTools::LoadOneMap(std::string_view file) { return NEraseMapData::Load(file); }
std::unique_ptr<NEraseMapData> NGameTableTools::LoadEraseMap(std::string_view file) { return LoadOneMap(file); }

// A page of the tutorial that is missing is left out; without its own board there is no level.
static LevelPages LoadPages(TableRow<NTableM3Level> level, bool withTutorial,
                            std::initializer_list<std::string> boards) {
    LevelPages pages;
    for (int i = 0; withTutorial && i < level->TutorialLevelFileCount; ++i) {
        const std::string& file = level->GetTutorialLevelFileByIndex(i);
        if (file.empty()) continue;
        if (auto page = NEraseMapData::Load(file)) pages.push_back(std::move(page));
    }
    // The files are tried in order and the first that loads becomes the last page. If none loads,
    // the tutorial pages gathered so far are dropped too.
    for (const std::string& file : boards) {
        auto board = NEraseMapData::Load(file);
        if (!board) continue;
        pages.push_back(std::move(board));
        return pages;
    }
    LogError("level {0} has no board", level->Id);
    return {};
}

LevelPages NGameTableTools::LoadLevelMapDatas(int level, NGameMode mode) {
    const auto row = NTableManager::GetM3LevelByID(level);
    if (!row) {
        LogError("can't find m3 level: {0}", level);
        return {};
    }
    // The tutorial pages come until the level's introduction is finished, and after that only if
    // the row asks for them.
    const bool withTutorial = !Match3().IsIntroFinished(level) || row->TutorialCompleteIsShow == 1;
    const bool isShuffle = mode == NGameMode::NORMAL && NeedIntroBoosterShuffle(level);
    // For a LevelFile "m12" the shuffle board is "m12_b_shuffle". In that case GetLevelFile is not
    // called, so no replacement is drawn.
    const std::string board = isShuffle ? row->LevelFile + "_b_shuffle" : GetLevelFile(mode, level);
    // The row's own file is the fallback when the chosen board does not load. LoadLevel passes no
    // such fallback and gives no pages then.
    return LoadPages(row, withTutorial, {board, row->LevelFile});
}

LevelPages NGameTableTools::LoadLevel(int level) {
    const auto row = NTableManager::GetM3LevelByID(level);
    return row ? LoadPages(row, true, {GetLevelFile(NGameMode::NORMAL, level)}) : LevelPages();
}
