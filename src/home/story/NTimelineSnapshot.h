#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Image;
class Texture;

// A moment of the story as it stands on a timeline: what lies behind it, and what stands before that.
class NTimelineSnapshot : public Component {
    DESCRIBED(NTimelineSnapshot, Component)

public:
    int Chapter = 0;
    std::string Name;
    Ref<Image> background;
    std::vector<Ref<Image>> front;

    Ref<Texture> Snapshot() const { return {}; }  // it is never one picture: the timeline shows its parts
};
