/*
 * Holds which activity a weekend's rewards belong to, whether they are open, and a collected flag
 * for each day. OpenWeekendReward sets all of these together, while the single setters change one
 * value and leave the others alone.
 */
#pragma once

#include "userdata/UserRecord.h"

// The rewards of Saturday, Sunday and Monday.
class NWeekendRewardData : public UserRecord {
    DESCRIBED(NWeekendRewardData, UserRecord)

public:
    using UserRecord::UserRecord;

    static constexpr const char *weekendRewardDataPrefKey = "weekendRewardData", *ActivityTag = "weekend_reward";
    NESTED_ENUM(State, OPEN, CLOSE)

    bool FromJson(const JsonNode& json) override;

    void OpenWeekendReward(int id, bool isNew);  // what was collected in another weekend is forgotten: `isNew`
    // The id and the flags stay, so the same weekend can be opened again without loss.
    void CloseWeekendReward() { SetState(State::CLOSE); }

    const std::vector<bool>& ifCollectedArr() const { return _ifCollectedArr; }  // by day
    // Taken at the length given; only loading and a new weekend bring it to three.
    void SetIfCollectedArr(std::vector<bool> areCollected) { Store(_ifCollectedArr, std::move(areCollected)); }
    bool isNew() const { return _isNew; }
    void SetIsNew(bool isNew) { Store(_isNew, isNew); }
    int id() const { return _id; }
    // Does not clear the flags, unlike opening with `isNew`.
    void SetId(int id) { Store(_id, id); }
    State state() const { return _state; }
    void SetState(State state) { StoreNew(_state, state); }

private:
    static constexpr int days = 3;

    std::vector<bool> _ifCollectedArr = std::vector<bool>(days);
    bool _isNew = false;
    int _id = 0;  // the weekend's activity
    State _state = State::OPEN;
};
