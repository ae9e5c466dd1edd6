#include "events/example/NLemonadeData.h"

DESCRIBE(NLemonadeData) {
    SAVED(_cups);
    SAVED(_seenCups);
}

void NLemonadeData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _cups = _seenCups = 0;
}
