#pragma once

#include "core/bus/NComponentBase.h"

class AudioSource;
class Image;

// A film: where it is seen and heard. Whoever plays one fills both.
class MoviePlayer : public NComponentBase {
    DESCRIBED(MoviePlayer, NComponentBase)

public:
    Ref<Image> image;
    Ref<AudioSource> audioPlayer;
};
