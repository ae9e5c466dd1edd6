/*
 * Names the one field here that is saved.
 */
#include "userdata/sdk/NShareData.h"

DESCRIBE(NShareData) { SAVED(_lastWinShareTime); }
