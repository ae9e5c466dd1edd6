#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// The sounds of the interface, by their rows in the audio table.
ENUM(ButtonSound, None = -1, Open = 1, Close = 2, Button = 3, Invalid = 5, Switch = 2015, OpenGift = 2045)

// A sound by the name that the audio table gives it.
struct PlaySound : NGameEventBase<PlaySound> {
    std::string audioName;
    float volum = 1;
    std::function<void()> callback;  // when it is over
    bool loop = false;

    static PlaySound Create(std::string audioName) { return {.audioName = std::move(audioName)}; }
    static PlaySound Create(ButtonSound sound);
};

// Music stops for each of these reasons, and plays while none holds.
ENUM(WhereSwitchMusic, game, ad, room_finish)
struct PauseMusic : NGameEventBase<PauseMusic> {
    bool pause = false;
    WhereSwitchMusic where{};
};
