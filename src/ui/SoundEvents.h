#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

// What the game asks of NAudioLogic. Sounds and music go by the names that the table "audio" gives them.

// The sounds of the interface, by their rows in that table.
ENUM(ButtonSound, None = -1, Open = 1, Close = 2, Button = 3, Invalid = 5, Switch = 2015, OpenGift = 2045)

struct PlaySound : NGameEventBase<PlaySound> {
    std::string audioName;
    float volum = 1;
    std::function<void()> callback;  // when it is over
    bool loop = false;
    bool ignoreTimeScale = true;  // else it follows the speed of the level
    bool useNative = false;       // of the toys, which answer a finger without delay: one at a time

    static PlaySound Create(std::string audioName) { return {.audioName = std::move(audioName)}; }
    static PlaySound Create(ButtonSound sound);
};
struct StopSound : NGameEventBase<StopSound> {
    std::string audioName;
    bool useNative = false;  // whatever the toys play
};

// Music stops for each of these reasons, and plays while none holds.
ENUM(WhereSwitchMusic, game, ad, room_finish)
struct PauseMusic : NGameEventBase<PauseMusic> {
    bool pause = false;
    WhereSwitchMusic where{};
};
struct TurnMusicVolume : NGameEventBase<TurnMusicVolume> {
    float targetVolume = 1;
    WhereSwitchMusic where{};
    float time = 0;  // seconds until then
};

// The music of a place. Home and levels get theirs by themselves.
struct PlayHomeMusic : NGameEventBase<PlayHomeMusic> {};
struct PlayChallengeMusic : NGameEventBase<PlayChallengeMusic> {};
struct PlayBGM : NGameEventBase<PlayBGM> {
    std::string BGMName;  // a file in Music/
};
