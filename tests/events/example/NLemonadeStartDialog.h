#pragma once

#include "events/example/NLemonadeLogic.h"
#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"

// Tells what the lemonade stand is about. A story opens it when a run begins, and its button at any time.
class NLemonadeStartDialog : public EventPart<NLemonadeLogic, NBaseEventStartDialog> {
    DESCRIBED(NLemonadeStartDialog, NBaseEventStartDialog)
};
