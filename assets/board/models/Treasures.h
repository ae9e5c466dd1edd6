// What players bring down to the exits, and what else lies in boxes, too.
#pragma once

#include "board/models/Forms.h"

namespace toys {

Thing Cherries();
Thing Acorn();
Thing Key();
Thing BeachBall();

}  // namespace toys
