#pragma once

#include "userdata/UserRecord.h"

// The piggy bank, which fills while the player wins levels and is then bought.
class NPiggyBankData : public UserRecord {
    DESCRIBED(NPiggyBankData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _currencyNum = 0;
    int _startRefreshTime = 0;  // local stable time of the purchase; -1: none
    int _bankId = 0;
    int _buyCount = 0;
    bool _isShowExceedMinLimitAnim = false;  // still to be played
    bool _isShowExceedMaxLimitAnim = false;
    bool _isFirstReachMinLimit = false;
    bool _isFirstReachMaxLimit = false;
    int _lastShowDialogCurrencyNum = 0;
    int _eventId = 0;
    int _eventUniqueId = 0;
    int _buyCurrencyNum = 0;  // this and the next two: when the player pressed buy
    int _buyBankId = 0;
    int _buyEvtUniqueId = 0;
};
