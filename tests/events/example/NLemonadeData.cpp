#include "events/example/NLemonadeData.h"

DESCRIBE(NLemonadeData) { SAVED(_cups); }

void NLemonadeData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    _cups = 0;
}
