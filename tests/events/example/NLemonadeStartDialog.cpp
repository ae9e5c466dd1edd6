/*
 * Registers the start dialog and a sample of it for viewing.
 */
#include "events/example/NLemonadeStartDialog.h"

#include "ui/dialogs/DialogSample.h"

DESCRIBE(NLemonadeStartDialog) {}

SAMPLE(Lemonade_Start_Dialog) { OpenEventSample<NLemonadeLogic>(name); }
