#pragma once

#include "userdata/UserRecord.h"

// The rewards for a total of purchases.
class NTotalRechargeData : public UserRecord {
    DESCRIBED(NTotalRechargeData, UserRecord)

public:
    using UserRecord::UserRecord;

    NESTED_ENUM(EventState, OPEN, CLOSE)

    void OpenEvent(int eventId, bool isNew);  // a new run begins from nothing
    void CloseEvent() { StoreNew(_state, EventState::CLOSE); }
    int Id() const { return _id; }
    EventState State() const { return _state; }
    bool IsNew() const { return _isNew; }

    void AddCharge(float charge) { Store(_chargeNum, _chargeNum + charge); }
    float ChargeNum() const { return _chargeNum; }
    void AddChargeDollar(float dollars) { Store(_chargeDollarNum, _chargeDollarNum + dollars); }
    float ChargeDollarNum() const { return _chargeDollarNum; }
    void FakeCharge() { _chargeNum += 10; }  // for debug tools

    void ClaimGear(int index);
    void ClearGear() { Store(_passGear, std::vector<int>()); }
    const std::vector<int>& PassGear() const { return _passGear; }

private:
    int _id = 0;
    bool _isNew = false;
    float _chargeNum = 0;        // in this run
    float _chargeDollarNum = 0;  // ever
    std::vector<int> _passGear;  // the rewards taken
    EventState _state = EventState::CLOSE;
};
