#pragma once

#include <optional>

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// What a won level did to the bank.
struct BankSavingState {
    int beforeCurrency = 0, afterCurrency = 0;
    bool beforeFull = false, afterFull = false;
};

// The piggy bank, which fills while the player wins levels and is then bought.
class NPiggyBankData : public UserRecord {
    DESCRIBED(NPiggyBankData, UserRecord)

public:
    using UserRecord::UserRecord;

    // Saves for a won level. The more coins it gives to everybody, the less each coin counts. Nothing without coins or
    // without an open bank.
    std::optional<BankSavingState> TryToSave(int coins, int rewardBasicCoin);
    bool IsFull() const;
    int CurrencyNum() const { return _currencyNum; }

    // Each run of the event has its bank; `clear`: which begins empty.
    void ResetBank(int eventId, int uniqueId, int bankId, bool notify, bool clear);
    void ClearBank(bool notify);  // there is none any more; what was bought can still be granted
    int BankId() const { return _bankId; }
    int EventId() const { return _eventId; }
    int EventUniqueId() const { return _eventUniqueId; }

    // A purchase: noted when the player presses buy, counted when it is granted.
    void RecordBuyCurrency();
    void ClearBuyCurrency();
    void AddBuyCountAndResetData();
    int BuyCount() const { return _buyCount; }
    int BuyCurrencyNum() const { return _buyCurrencyNum; }
    int BuyBankId() const { return _buyBankId; }
    int BuyEvtUniqueId() const { return _buyEvtUniqueId; }
    int StartRefreshTime() const { return _startRefreshTime; }
    void SetStartRefreshTime(int time) { Store(_startRefreshTime, time); }

    // What the bank's dialog still has to show.
    bool IsShowExceedMinLimitAnim() const { return _isShowExceedMinLimitAnim; }
    void SetIsShowExceedMinLimitAnim(bool isPending) { Store(_isShowExceedMinLimitAnim, isPending); }
    bool IsShowExceedMaxLimitAnim() const { return _isShowExceedMaxLimitAnim; }
    void SetIsShowExceedMaxLimitAnim(bool isPending) { Store(_isShowExceedMaxLimitAnim, isPending); }
    bool IsFirstReachMinLimit() const { return _isFirstReachMinLimit; }
    bool IsFirstReachMaxLimit() const { return _isFirstReachMaxLimit; }
    int LastShowDialogCurrencyNum() const { return _lastShowDialogCurrencyNum; }
    void SetLastShowDialogCurrencyNum(int count) { Store(_lastShowDialogCurrencyNum, count); }

private:
    TableRow<NTableBank> Bank() const;
    void Empty();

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
