/*
 * Saves which mails were taken or read, and sets the day's energy counts back to zero.
 */
#include "userdata/rewards/NUserMailData.h"

DESCRIBE(NUserMailData) {
    SAVED(_consumedIds);
    SAVED(_readIds);
    SAVED(_todayReceivedEnergy);
    SAVED(_todayReceivedBrandEnergy);
}

void NUserMailData::RemoveConsumedId(std::string_view id) {
    // An unknown id leaves the list as it is.
    std::erase(_consumedIds, id);
    NotifyDataChange();
}

void NUserMailData::UpdateDate() {
    _todayReceivedEnergy = _todayReceivedBrandEnergy = 0;
    NotifyDataChange();
}
