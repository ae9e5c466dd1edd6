/*
 * Lists the saved members of the pet; its listeners are left out.
 */
#include "userdata/NPetData.h"

DESCRIBE(NPetData) {
    SAVED(_hasClaimed);
    SAVED(_changeName);
    SAVED(_petName);
}
