/*
 * Keeps a pointer to the installed game, not owned here; a default object answers while none is
 * set.
 */
#include "match3/Outside.h"

static Outside* current = nullptr;

Outside& Outside::Instance() {
    static Outside nobody;
    return current ? *current : nobody;
}

void Outside::SetInstance(Outside* game) { current = game; }
