/*
 * Lists the one saved member, the map of shown dialogs.
 */
#include "userdata/NStoryTriggerEventData.h"

DESCRIBE(NStoryTriggerEventData) { SAVED(_triggerDialogMap); }
