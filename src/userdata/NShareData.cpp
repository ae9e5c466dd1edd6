/*
 * Lists the one saved member, the time of the last offer.
 */
#include "userdata/NShareData.h"

DESCRIBE(NShareData) { SAVED(_lastWinShareTime); }
