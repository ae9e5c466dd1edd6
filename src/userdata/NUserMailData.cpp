/*
 * Lists the fields of the mail record that are saved.
 */
#include "userdata/NUserMailData.h"

DESCRIBE(NUserMailData) {
    SAVED(_consumedIds);
    SAVED(_readIds);
    SAVED(_todayReceivedEnergy);
    SAVED(_todayReceivedBrandEnergy);
}
