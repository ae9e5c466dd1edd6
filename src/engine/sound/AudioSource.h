#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioPlayer.h"

// The sound of an object. It falls silent with its object:
//
//     <with.AudioSource clip="Sound/fire_en" isLooping="yes" volume="0.4" playsWhenShown="yes"/>
class AudioSource : public Component, public AudioPlayer {
    DESCRIBED(AudioSource, Component)

public:
    bool playsWhenShown = false;

private:
    void OnEnabled() override {
        if (playsWhenShown) Play();
    }
    void OnDisabled() override { Stop(); }
};
