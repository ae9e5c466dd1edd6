/*
 * Describes the film's two references to templates; neither has to be given.
 */
#include "ui/MoviePlayer.h"

#include "engine/sound/AudioSource.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(MoviePlayer) {
    OPTIONAL_FIELD(image);
    OPTIONAL_FIELD(audioPlayer);
}
