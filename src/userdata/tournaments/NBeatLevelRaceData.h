#pragma once

#include "engine/base/Listeners.h"
#include "events/framework/NBaseEventData.h"

// A racer that the game plays itself.
struct BeatLevelRaceRobotData {
    RECORD(BeatLevelRaceRobotData)
    int _robotId = 0;
    int _track = 0;  // from 1; the player has the second
    int _rank = 0;
    int _curLevel = 0;
    std::optional<std::string> _name;
    int _avatarId = 0;
    bool _isClaimedReward = false;  // its finish was shown

    void SetClaimedReward(bool isClaimed);
    std::string ToString() const;  // for the log
};

// The race against robots to a certain level. In one run of the event there can be several rounds.
class NBeatLevelRaceData : public NBaseEventData {
    DESCRIBED(NBeatLevelRaceData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    Listeners<> RaceDataChanged;  // a rank or a robot's level
    void NotifyRaceDataChange() { RaceDataChanged(); }

    void NewOpen(const EventDataArgs& args) override;
    int EventEndTime() const { return _eventEndTime; }  // seconds since 1970
    int Rounds() const { return _rounds; }
    void SetRounds(int rounds) { Store(_rounds, rounds); }

    // --- The round ----------------------------------------------------------------------------------------------
    void SetRaceData(int level);  // from there to a round number 11 to 15 levels on
    void ResetRaceData();
    int LevelStart() const { return _levelStart; }  // 0: not fixed yet
    int LevelEnd() const { return _levelEnd; }
    int RaceStartSeverTime() const { return _raceStartSeverTime; }
    void SetRaceStartSeverTime(int time) { Store(_raceStartSeverTime, time); }

    // In the order of their tracks. The list is filled when a round starts.
    std::vector<BeatLevelRaceRobotData>& Robots() { return _robots; }
    const std::vector<BeatLevelRaceRobotData>& Robots() const { return _robots; }
    void RefreshRobotData(BeatLevelRaceRobotData& robot, int rank, int level);  // -1: the rank is not known

    int CurLevel() const;
    int CurLevelTime() const { return _curLevelTime; }
    void SetCurLevelTime(int time) { Store(_curLevelTime, time); }
    int Rank() const { return _rank; }
    void RefreshPlayerRank(int rank);
    int Track() const { return _track; }
    void SetTrack(int track) { Store(_track, track); }
    bool IsClaimReward() const { return _isClaimReward; }
    void SetIsClaimReward(bool isShown) { Store(_isClaimReward, isShown); }

    // --- Dialogs that were shown --------------------------------------------------------------------------------
    bool AlreadyShowNoticeDialog() const { return _alreadyShowNoticeDialog; }
    void SetAlreadyShowNoticeDialog(bool isShown) { Store(_alreadyShowNoticeDialog, isShown); }
    bool AlreadyShowOpenDialog() const { return _alreadyShowOpenDialog; }
    void SetAlreadyShowOpenDialog(bool isShown) { Store(_alreadyShowOpenDialog, isShown); }
    bool AlreadyShowMainDialog() const { return _alreadyShowMainDialog; }
    void SetAlreadyShowMainDialog(bool isShown) { Store(_alreadyShowMainDialog, isShown); }
    bool AlreadyShowEndDialog() const { return _alreadyShowEndDialog; }
    void SetAlreadyShowEndDialog(bool isShown) { Store(_alreadyShowEndDialog, isShown); }

private:
    std::vector<BeatLevelRaceRobotData> _robots;
    int _curLevelTime = 0;  // stable server time when the player reached his level; 0: not noted
    int _raceStartSeverTime = 0;
    int _eventEndTime = 0;
    int _rank = 0;  // 0: not racing
    int _track = 0;
    bool _isClaimReward = false;  // the finish was shown
    int _levelStart = 0;
    int _levelEnd = 0;
    bool _alreadyShowNoticeDialog = false;  // in this event
    bool _alreadyShowOpenDialog = false;    // in this round
    bool _alreadyShowMainDialog = false;    // in this round
    bool _alreadyShowEndDialog = false;     // in this event
    int _rounds = 0;
};
