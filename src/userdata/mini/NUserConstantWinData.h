#pragma once

#include "userdata/UserRecord.h"
#include "userdata/mini/WinType.h"

// The win streak and the boosters that it gives.
class NUserConstantWinData : public UserRecord {
    DESCRIBED(NUserConstantWinData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool FromJson(const JsonNode& json) override;

    static constexpr int DefaultCount = 10;  // steps of the streak
    NESTED_ENUM(State, OPEN, CLOSE)

    // --- Its run ------------------------------------------------------------------------------------------------
    void OpenConstantWin(int id, WinType winType, bool isNew, int eventId);
    void CloseConstantWin() { SetState(State::CLOSE); }
    State state() const { return _state; }
    void SetState(State state) { StoreNew(_state, state); }
    int id() const { return _id; }
    void SetId(int id) { Store(_id, id); }
    int eventId() const { return _eventId; }
    WinType winType() const { return _winType; }
    bool isNew() const { return _isNew; }
    void SetIsNew(bool isNew) { Store(_isNew, isNew); }
    bool neverOpend() const { return _neverOpend; }

    // --- The streak ---------------------------------------------------------------------------------------------
    int constantWinCount() const { return _constantWinCount; }
    void SetConstantWinCount(int count);
    void ClearComboWin();  // a level was lost
    // A level that was begun in this run and never ended is lost. The device remembers it.
    void BeginLevel() const;
    void EndLevel() const;
    bool HasUnfinishedLevel() const;
    int loseWinCount() const { return _loseWinCount; }
    bool clearWin() const { return _clearWin; }
    void SetClearWin(bool isCleared) { Store(_clearWin, isCleared); }
    bool playStayMaxConstantLevel() const { return _playStayMaxConstantLevel; }
    void SetPlayStayMaxConstantLevel(bool isPast) { Store(_playStayMaxConstantLevel, isPast); }
    std::vector<bool> animationsPlayed() const { return _animationsPlayed.value_or(std::vector<bool>()); }
    void SetAnimationsPlayed(int index);

    // --- New players have a variant of their own ------------------------------------------------------------------
    bool IsNewUser();  // who was one stays one until the next run
    bool isForNewUser() const { return _isForNewUser; }
    int openTimeForNewUser() const { return _openTimeForNewUser; }

private:
    std::string LevelSetting() const;
    void ForgetAnimations() { _animationsPlayed.emplace(DefaultCount); }

    int _id = 0;
    bool _isNew = false;  // not presented yet
    bool _neverOpend = true;
    bool _isNewUser = false;
    int _openTimeForNewUser = 0;  // local stable time
    bool _isForNewUser = false;
    std::optional<std::vector<bool>> _animationsPlayed;  // by step of the streak
    int _constantWinCount = 0;
    int _eventId = -1;
    State _state = State::CLOSE;
    WinType _winType = WinType::INVALID;

    // Not saved
    int _loseWinCount = 0;                   // the streak at the last loss
    bool _playStayMaxConstantLevel = false;  // it went past the last step
    bool _clearWin = false;                  // it was just broken
};
