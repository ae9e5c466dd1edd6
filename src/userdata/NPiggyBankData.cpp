/*
 * Lists the saved members of the piggy bank, where bank, amount and run at the purchase stand
 * apart from the current ones.
 */
#include "userdata/NPiggyBankData.h"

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
