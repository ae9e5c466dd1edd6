/*
 * Registers the component, which has no fields to set.
 */
#include "ui/widgets/NViewEventHandler.h"

DESCRIBE(NViewEventHandler) {}
