/*
 * Lists the saved fields and stores the end of ads only once.
 */
#include "userdata/NAdData.h"

DESCRIBE(NAdData) {
    SAVED(_isShowRemoveAdGuide);
    SAVED(_isAdFree);
    SAVED(_showAdGuildPackageTimestamp);
}

void NAdData::OnAdFree() {
    if (!_isAdFree) Store(_isAdFree, true);
}
