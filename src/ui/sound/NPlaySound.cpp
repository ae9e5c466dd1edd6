/*
 * Makes the sound a template field; the component only holds data.
 */
#include "ui/sound/NPlaySound.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NPlaySound) { FIELD(type); }
