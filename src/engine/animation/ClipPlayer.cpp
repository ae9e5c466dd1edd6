#include "engine/animation/ClipPlayer.h"

#include "engine/scene/Time.h"

DESCRIBE(ClipPlayer) {}

const ClipPlayer::State* ClipPlayer::FindState(std::string_view name) const {
    for (const auto& state : states)
        if (state.name == name) return &state;
    return nullptr;
}

void ClipPlayer::AddClip(std::string name, std::shared_ptr<const Clip> clip) {
    if (const auto* known = FindState(name))
        const_cast<State*>(known)->clip = std::move(clip);
    else
        states.push_back({std::move(name), std::move(clip)});
}

float ClipPlayer::Length(std::string_view name) const {
    const auto* state = FindState(name);
    return state ? state->clip->length : 0;
}

void ClipPlayer::SetSpeed(std::string_view name, float speed) {
    if (const auto* state = FindState(name)) const_cast<State*>(state)->speed = speed;
}

float ClipPlayer::Speed(std::string_view name) const {
    const auto* state = FindState(name);
    return state ? state->speed : 1;
}

bool ClipPlayer::Play(std::string_view name) {
    const auto* state = FindState(name);
    if (!state) return false;
    playing = static_cast<int>(state - states.data());
    time = 0;
    return true;
}

void ClipPlayer::Stop() { playing = -1; }

bool ClipPlayer::IsPlaying(std::string_view name) const {
    return playing >= 0 && (name.empty() || states[playing].name == name);
}

void ClipPlayer::OnUpdate() {
    if (playing < 0) return;
    time += Time::delta * states[playing].speed;
    if (time >= states[playing].clip->length) playing = -1;
}
