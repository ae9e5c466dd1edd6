/*
 * Registers `type`, so that a template can choose the sound.
 */
#include "ui/widgets/NPlaySound.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NPlaySound) { FIELD(type); }
