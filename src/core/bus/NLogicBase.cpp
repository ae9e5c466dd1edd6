#include "core/bus/NLogicBase.h"

DESCRIBE(NLogicBase) {}
DESCRIBE(NAnimationEvent) { HANDLER(LinkEvent); }

void NAnimationEvent::LinkEvent(int index) {
    if (index < 0 || index >= static_cast<int>(callbackList.size())) return;
    if (const auto call = callbackList[index]) call();  // a copy: it may change the list
}
