/*
 * Lists the two members of this record that its saved form holds.
 */
#include "userdata/NDialogPopupEventData.h"

DESCRIBE(NDialogPopupEventData) {
    SAVED(_oldVersionDataTransfer);
    SAVED(_triggerDialogMap);
}
