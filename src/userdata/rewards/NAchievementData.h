#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The achievements: counters, what was reached when, and the score that opens chests. NAchievementHelper knows which
// counters an achievement has. Who claims something here also hands it out.
class NAchievementData : public UserRecord {
    DESCRIBED(NAchievementData, UserRecord)

public:
    using UserRecord::UserRecord;

    // Counters. `notify`: worth a save of its own.
    void AddProgress(std::string_view convertType, int deltaCount, bool notify);
    int GetProgress(std::string_view convertType) const { return _progress.Get(convertType); }

    // Achievements
    bool IsAchievementAcommplished(int achievementId) const;
    void AddAcommplishedDate(int id);                                                 // the first time counts
    int GetAcommplishedDate(int id) const { return _acommplishedDates.Get(id, -1); }  // for TimeStampToLocalTime
    bool ClaimAchievement(int achievementId);
    bool IsAchievementClaimed(int achievementId) const { return Contains(_claimeds, achievementId); }
    bool HasAchievementClaimed() const { return !_claimeds.empty(); }
    bool HasLeftAchievementsUnclaimed() const;

    // The score and its chests
    int AchievementScore() const { return _achievementScore; }
    void AddAchievementScore(int delta);
    bool IsChestOpenable(int chestId) const;
    bool IsChestOpened(int chestId) const { return Contains(_openedChests, chestId); }
    bool ClaimChest(int chestId);
    bool HasChestUnclaimed() const;

    // What the player was told about
    std::vector<TableRow<NTableAchievement>> GetAllAcommplishedUnNoticed() const;
    void MarkNoticed(int achievementId) { AddOnce(_noticeds, achievementId); }
    void MarkAllAcommplishedUnNoticed();
    bool IsNoticed(int achievementId) const { return Contains(_noticeds, achievementId); }

    int AchivementVersion() const { return _achievementVersion; }
    void SetAchivementVersion(int version) { Store(_achievementVersion, version); }
    void Reset();
    void DebugPrintProgress() const;
    void DebugPrintFinishDate() const;

private:
    OrderedMap<int, int> _acommplishedDates;  // by achievement, on the game day's clock
    OrderedMap<std::string, int> _progress;   // by type and parameters, joined with "_"
    std::vector<int> _claimeds;
    std::vector<int> _openedChests;
    std::vector<int> _noticeds;  // already shown to the player
    int _achievementScore = 0;
    int _achievementVersion = 0;  // 1: the counters were made up for what the player had before
};
