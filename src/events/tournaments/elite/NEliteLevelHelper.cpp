/*
 * Turns a level number of the elite run into a level file, a hardness and the basic rewards.
 * Numbers up to the line's LevelCount are looked up in its list; later ones go through the bands
 * of the loop, each of which asks for a range of pass rates, and a main level is drawn to fit. The
 * user's record holds the chosen level and those already used, so choosing a level changes it.
 */
#include "events/tournaments/elite/NEliteLevelHelper.h"

#include <algorithm>
#include <cmath>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Log.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"

static NEliteTourData& Record() { return NGameRuntime::UserData()->EliteTourData(); }

const NEliteLevelData& NEliteLevelHelper::ChooseLevel(int level) {
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    // A level already in the record is not drawn again. If no tournament is found or no level can
    // be had, the record stays as it was, and the caller gets the level it held before.
    if (Record().CurrentLevelData()._levelId != level && tournament)
        if (const auto chosen = GetLevelFile(level, tournament->EliteLineId)) Record().StartLevel(*chosen);
    return Record().CurrentLevelData();
}

static TableRow<NTableEliteM3Level> ListedLevel(int level, const NTableEliteLine::Entry& line) {
    return NTableManager::GetEliteM3LevelByID(line.GetLevelByIndex(level - 1));
}

// How hard a level of the loop is to be; none without such rows.
static TableRow<NTableEliteM3LevelLoop> BandOf(int level, const NTableEliteLine::Entry& line) {
    std::vector<TableRow<NTableEliteM3LevelLoop>> bands;
    for (const auto& band : NTableManager::GetEliteM3LevelLoop().entries())
        if (band.Group == line.LoopType) bands.push_back(NTableManager::GetEliteM3LevelLoopByID(band.Id));
    if (bands.empty()) return {};
    std::ranges::stable_sort(bands, {}, [](const auto& band) { return band->Order; });
    // Valid only for levels behind the list, else the index would be negative. With 100 listed
    // levels and 3 bands, level 101 takes the first band, 103 the third and 104 the first again.
    return bands[static_cast<size_t>(level - line.LevelCount - 1) % bands.size()];
}

namespace {
struct Candidate {
    TableRow<NTableM3Level> level;
    float passRate = 0;  // 0: nobody wins it, 1: everybody does
};
}  // namespace

static std::optional<Candidate> DrawLevel(float least, float most, bool& isNearest) {
    std::vector<Candidate> all, fitting;
    for (const auto& level : NTableManager::GetM3Level().entries()) {
        if (level.IsEliteLoopLevel != 1) continue;
        // Brings the table's pass rate to the scale of the bands: 5 becomes 0 and 25 becomes 1.
        all.push_back({NTableManager::GetM3LevelByID(level.Id), (level.PassRate - 5) * 5 / 100});
        if (const float rate = all.back().passRate; least <= rate && rate <= most) fitting.push_back(all.back());
    }
    isNearest = false;
    // Each draw takes a level out of the fitting ones, so the loop ends even if the record refuses
    // them all.
    while (!fitting.empty())
        if (const auto drawn = GameUtils::TakeRandomElement(fitting); Record().TryUseLevel(drawn.level)) return drawn;

    LogInfo("[NEliteLevelHelper] try to find the nearest level");
    isNearest = true;
    // The smallest sum of distances to both ends comes first, and on a tie the one closer to the
    // upper end, which is the easier level. For a band from 0.25 to 0.5, rates of 0.125 and 0.625
    // both give 0.5, so 0.625 is tried first.
    std::ranges::stable_sort(all, {}, [&](const Candidate& each) {
        const float toMost = std::abs(each.passRate - most);
        return std::pair(std::abs(each.passRate - least) + toMost, toMost);
    });
    for (const Candidate& each : all)
        if (Record().TryUseLevel(each.level)) return each;
    return {};
}

std::optional<NEliteLevelData> NEliteLevelHelper::GetLevelFile(int level, int eliteLineId) {
    const auto line = NTableManager::GetEliteLineByID(eliteLineId);
    if (!line) return {};
    NEliteLevelData data{
        ._levelId = level, ._rewardBasicCoin = line->RewardBasicCoin, ._rewardBasicGem = line->RewardBasicGem};
    if (level <= line->LevelCount) {
        const auto listed = ListedLevel(level, *line);
        if (!listed) return {};
        Record().PushRepeatLevel(listed->LevelFile);
        data._levelFile = listed->LevelFile;
        data._hardLevel = listed->HardLevel;
        return data;
    }
    const auto band = BandOf(level, *line);
    if (!band) return {};
    // The table holds percent, the candidates fractions. NotFind comes back true if the search had
    // to leave the band.
    const auto drawn = DrawLevel(band->ExpectPassRateMin / 100.0f, band->ExpectPassRateMax / 100.0f, data.NotFind);
    if (!drawn) {
        LogInfo("[NEliteLevelHelper] cant find right level!");
        return {};
    }
    LogInfo("[NEliteLevelHelper] find the level:{0},{1},{2}", drawn->level->Id, drawn->level->LevelFile,
            drawn->level->HardLevel);
    data._isLoopLevel = true;
    data._levelFile = drawn->level->LevelFile;
    // The hardness is that of the band, not of the drawn level, so it agrees with GetHardLevel,
    // which answers without drawing.
    data._hardLevel = band->HardLevel;
    data.PassRate = drawn->passRate;
    return data;
}

std::optional<int> NEliteLevelHelper::GetHardLevel(int level, int eliteLineId) {
    const auto line = NTableManager::GetEliteLineByID(eliteLineId);
    if (!line) return {};
    if (level > line->LevelCount) {
        const auto band = BandOf(level, *line);
        return band ? std::optional(band->HardLevel) : std::nullopt;
    }
    const auto listed = ListedLevel(level, *line);
    return listed ? std::optional(listed->HardLevel) : std::nullopt;
}

std::string NEliteLevelHelper::DumLoopLevels(int count) {
    // Starts from an empty record, so the result doesn't depend on what was played before; the
    // listed levels it goes through are noted there anew. Levels that can't be had get no line.
    Record().ClearRepeatLevel();
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    std::string lines;
    for (int level = 1; tournament && level <= count; ++level)
        if (const auto data = GetLevelFile(level, tournament->EliteLineId))
            lines += Format("level:{0}\thard:{1}\tloop:{2}\tfile:{3}\tPassRate:{4}\tNotFind:{5}\n", level,
                            data->_hardLevel, data->_isLoopLevel, *data->_levelFile, data->PassRate, data->NotFind);
    return lines;
}
