#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/base/Listeners.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"

class SpriteRenderer;

// Marks an image whose picture belongs to a festival or an event.
class NRawImageFestivalTag : public Component {
    DESCRIBED(NRawImageFestivalTag, Component)

public:
    std::string festivalId;
};

// Finds the picture of the image on its object by the path under which it was drawn, wherever the game has it now.
class NRawImageConverter : public Component {
    DESCRIBED(NRawImageConverter, Component)

public:
    std::string originalPath;  // "Assets/Resources/Story/house1/keys.png"
    ImageType originalType = ImageType::Simple;
    Sides originalBorder;          // in pixels; for all types but simple ones
    bool useCache = false;         // its picture stays once it was found
    Listeners<> ImageLoadedEvent;  // after each try, whether there was a picture or not

    void ForceAssign();  // unless the image shows one already
    void ReleaseTex();   // it shows none until the next ForceAssign

private:
    void OnWake() override { ForceAssign(); }
    void OnStart() override { ForceAssign(); }

    Ref<Sprite> assigned;
};

// The same for a picture in the world.
class NRawSpriteConverter : public Component {
    DESCRIBED(NRawSpriteConverter, Component)

public:
    std::string originalPath;
    Listeners<> SpriteLoadedEvent;

private:
    void OnStart() override;
};
