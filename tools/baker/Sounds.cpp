#include "Workshop.h"

void BakeSounds(Workshop&) {}
