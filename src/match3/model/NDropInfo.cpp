/*
 * Queues an element's falls in the play's memory and removes them from the front.
 */
#include "match3/model/NDropInfo.h"

NDropInfo::Queue& NDropInfo::Moves() {
    if (!queue) {
        queue = play->Make<Queue>(play->Memory());
        queue->reserve(2);
    }
    return *queue;
}

void NDropInfo::AddDrop(NCoordinate from, NCoordinate to, int state, NEraseDropType dropType) {
    Moves().push_back({dropType, from, to, state});
}

void NDropInfo::finishCurrentMove() {
    if (hasMove()) queue->erase(queue->begin());
}

void NDropInfo::Clear() {
    if (queue) queue->clear();
}

// Moves() creates the old queue if need be, so both share one from now on, even an empty one.
void NDropInfo::Init(NDropInfo& old) {
    position = old.position;
    fallingSpeed = old.fallingSpeed;
    queue = &old.Moves();
}
