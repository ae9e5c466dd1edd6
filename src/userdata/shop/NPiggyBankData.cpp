/*
 * Turns the coins of won levels into savings, up to the maximum of the current bank's row.
 * TryToSave also sets the marks for reaching the minimum and the maximum, which stay until the
 * bank is emptied. A purchase is noted in separate fields, so emptying or replacing the bank
 * leaves the note intact.
 */
#include "userdata/shop/NPiggyBankData.h"

#include <algorithm>
#include <cmath>

#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "tables/ShopTables.h"

DESCRIBE(NPiggyBankData) {
    SAVED(_currencyNum);
    SAVED(_startRefreshTime);
    SAVED(_bankId);
    SAVED(_buyCount);
    SAVED(_isShowExceedMinLimitAnim);
    SAVED(_isShowExceedMaxLimitAnim);
    SAVED(_isFirstReachMinLimit);
    SAVED(_isFirstReachMaxLimit);
    SAVED(_lastShowDialogCurrencyNum);
    SAVED(_eventId);
    SAVED(_eventUniqueId);
    SAVED(_buyCurrencyNum);
    SAVED(_buyBankId);
    SAVED(_buyEvtUniqueId);
}

TableRow<NTableBank> NPiggyBankData::Bank() const { return NTableManager::GetBankByID(_bankId); }

bool NPiggyBankData::IsFull() const {
    const auto bank = Bank();
    // Without a bank row nothing is full.
    return bank && _currencyNum >= bank->BankGoldMaxNum;
}

std::optional<BankSavingState> NPiggyBankData::TryToSave(int coins, int rewardBasicCoin) {
    const auto bank = Bank();
    // An empty result means that saving does not apply; a full bank, below, still gives a state.
    // The test for a positive percentage also keeps the division further down from dividing by
    // zero.
    if (coins == 0 || !bank || bank->BankCurrencyPercentage <= 0 || !NPiggyBankHelper::IsPiggyBankActive()) return {};
    const int before = _currencyNum;
    if (IsFull()) return BankSavingState{before, before, true, true};

    constexpr int usualReward = 400;
    const auto basic = static_cast<float>(rewardBasicCoin == 0 ? usualReward : rewardBasicCoin);
    // The percentage is a divisor. With 10, 100 coins save 10 at the usual basic reward of 400,
    // but 5 at 800. Fractions are dropped.
    const float saved = std::floor(static_cast<float>(coins) / (bank->BankCurrencyPercentage * basic / usualReward));
    // Added and capped as double, so a large sum is cut to the maximum before it becomes an int.
    _currencyNum = static_cast<int>(std::min<double>(before + static_cast<double>(saved), bank->BankGoldMaxNum));

    if (_currencyNum >= bank->BankGoldMinNum && !_isFirstReachMinLimit)
        _isFirstReachMinLimit = _isShowExceedMinLimitAnim = true;
    // A win that passes both limits at once shows only the animation for the maximum.
    if (IsFull() && !_isFirstReachMaxLimit) {
        _isShowExceedMinLimitAnim = false;
        _isShowExceedMaxLimitAnim = _isFirstReachMinLimit = _isFirstReachMaxLimit = true;
    }
    NotifyDataChange();
    return BankSavingState{before, _currencyNum, false, IsFull()};
}

void NPiggyBankData::Empty() {
    _currencyNum = _lastShowDialogCurrencyNum = 0;
    _startRefreshTime = -1;
    _isShowExceedMinLimitAnim = _isShowExceedMaxLimitAnim = _isFirstReachMinLimit = _isFirstReachMaxLimit = false;
}

void NPiggyBankData::ResetBank(int eventId, int uniqueId, int bankId, bool notify, bool clear) {
    // Without `clear`, the savings, the marks and the buy count pass to the new bank.
    if (clear) {
        Empty();
        _buyCount = 0;
    }
    _eventId = eventId;
    _eventUniqueId = uniqueId;
    _bankId = bankId;
    if (notify) NotifyDataChange();
}

// Each look at the calendar asks for this while there is no bank.
void NPiggyBankData::ClearBank(bool notify) {
    const bool isCleared = _bankId == -1 && _startRefreshTime == -1 && _buyCount == 0;
    // The reset is done in any case; only the notice is left out when there was nothing to clear.
    ResetBank(-1, -1, -1, notify && !isCleared, true);
}

void NPiggyBankData::AddBuyCountAndResetData() {
    // The bank and event ids stay, so the same bank can fill again.
    Empty();
    Store(_buyCount, _buyCount + 1);
}

void NPiggyBankData::RecordBuyCurrency() {
    // Copied now, because the bank may have changed by the time the purchase is granted.
    _buyCurrencyNum = _currencyNum;
    _buyBankId = _bankId;
    Store(_buyEvtUniqueId, _eventUniqueId);
}

void NPiggyBankData::ClearBuyCurrency() {
    _buyCurrencyNum = _buyBankId = 0;
    Store(_buyEvtUniqueId, 0);
}
