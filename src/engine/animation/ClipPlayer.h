#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// A named piece of animation.
struct Clip {
    float length = 0;  // seconds
};

// Plays the named clips of its object, one at a time, in scaled game time.
class ClipPlayer : public Component {
    DESCRIBED(ClipPlayer, Component)

public:
    std::string defaultClip;

    void AddClip(std::string name, std::shared_ptr<const Clip> clip);  // an existing name gets the new clip
    bool Has(std::string_view name) const { return FindState(name); }
    float Length(std::string_view name) const;  // at speed 1; 0 for a missing clip
    void SetSpeed(std::string_view name, float speed);
    float Speed(std::string_view name) const;
    bool Play(std::string_view name);  // from its start, stopping every other clip; false when it is missing
    void Stop();
    bool IsPlaying(std::string_view name = {}) const;  // no name: any clip

private:
    struct State {
        std::string name;
        std::shared_ptr<const Clip> clip;
        float speed = 1;
    };
    const State* FindState(std::string_view name) const;

    std::vector<State> states;  // in the order added
    int playing = -1;
    float time = 0;  // in the playing clip

    void OnUpdate() override;
};
