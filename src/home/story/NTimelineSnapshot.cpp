/*
 * Describes the snapshot's fields to the templates; only background isn't optional.
 */
#include "home/story/NTimelineSnapshot.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(NTimelineSnapshot) {
    OPTIONAL_FIELD(Chapter);
    OPTIONAL_FIELD(Name);
    FIELD(background);
    OPTIONAL_FIELD(front);
}
