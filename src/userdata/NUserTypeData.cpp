/*
 * Lists the saved fields of the tag records, from condition to group to player.
 */
#include "userdata/NUserTypeData.h"

DESCRIBE(NUserTagCondData) {
    SAVED(_condId);
    SAVED(_matchedConds);
}

DESCRIBE(NUserTagData) {
    SAVED(_group);
    SAVED(_matchingTags);
    SAVED(_matchedTags);
}

DESCRIBE(NUserTypeData) { SAVED(_tags); }
