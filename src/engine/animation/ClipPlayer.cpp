/*
 * Plays clips on an object: AdvanceAll moves the active players on, and Advance adds the time,
 * writes the curves' values through setters, then calls the events passed on the way. Setters and
 * event handlers may start, stop or replace clips on this very player. That is why Play and
 * Advance hold their clip by a shared pointer, and why the play counter and the shown pointer are
 * compared again after such calls.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"

DESCRIBE(ClipPlayer) {
    FIELD(clips);
    FIELD(defaultClip);
    FIELD(playsAutomatically);
}

static std::vector<Ref<ClipPlayer>> players;  // the active ones

std::string TemplateValue<NamedClip>::Parse(NamedClip& value, std::string_view text, const TemplateScope&) {
    const size_t equals = text.find('=');
    const std::string_view path = equals == text.npos ? text : text.substr(equals + 1);
    // Without a name the last part of the path serves: "panel/Open" gives "Open", while
    // "in=panel/Open" gives "in".
    value.name = equals == text.npos ? path.substr(path.rfind('/') + 1) : text.substr(0, equals);
    value.clip = Clip::Load(path);
    return value.clip ? "" : "the path of a clip";
}

int ClipPlayer::Index(std::string_view name) const {
    // An entry without a clip counts as unknown, so callers can use the clip at the index they
    // get.
    for (size_t i = 0; i < clips.size(); ++i)
        if (clips[i].name == name && clips[i].clip) return static_cast<int>(i);
    return -1;
}

void ClipPlayer::AddClip(std::string name, std::shared_ptr<const Clip> clip) {
    for (auto& known : clips)
        if (known.name == name) {
            // The entry is changed in place: its speed stays, and the index in playing still fits.
            known.clip = std::move(clip);
            return;
        }
    clips.push_back({std::move(name), std::move(clip)});
}

float ClipPlayer::Length(std::string_view name) const {
    const int index = Index(name);
    return index < 0 ? 0 : clips[index].clip->length;
}
float ClipPlayer::Speed(std::string_view name) const {
    const int index = Index(name);
    return index < 0 ? 1 : clips[index].speed;
}
void ClipPlayer::SetSpeed(std::string_view name, float speed) {
    if (const int index = Index(name); index >= 0) clips[index].speed = speed;
}

bool ClipPlayer::Play(std::string_view name) {
    const int index = Index(name);
    if (index < 0) return false;
    const auto clip = clips[index].clip;
    // Lets calls that are still running see that a newer play has begun, even of the same clip.
    const int play = ++plays;
    playing = index;
    time = 0;
    shown = {};  // objects below may have been made anew
    Show(index, 0);
    // An event's time must lie after the start of the span, so -1 lets events at 0 through.
    CallEvents(*clip, play, -1, 0);
    return true;
}

void ClipPlayer::Stop() { playing = -1; }
// OnDisabled then keeps the clip and its time, and OnEnabled clears the flag and goes on with them
// instead of starting the default clip.
void ClipPlayer::WaitWhileHidden() { waits = playing >= 0; }

bool ClipPlayer::IsPlaying(std::string_view name) const {
    return playing >= 0 && (name.empty() || clips[playing].name == name);
}

// Moves the playing clip without calling the events in between.
void ClipPlayer::SetTime(float seconds) {
    if (playing < 0) return;
    time = seconds;
    Show(playing, time);
}

void ClipPlayer::Show(std::string_view name, float seconds) {
    if (const int index = Index(name); index >= 0) Show(index, seconds);
}

std::shared_ptr<ClipPlayer::Shown> ClipPlayer::FindTracks(NamedClip& named) const {
    const auto found = std::make_shared<Shown>();
    found->clip = named.clip;
    for (const auto& track : named.clip->tracks) {
        const Ref<SceneObject> object = track.path.empty() ? &sceneObject() : sceneObject().Find(track.path).Get();
        // Each track gets an entry, empty if nothing was found, so that Show can use the same
        // index for tracks and setters.
        found->setters.push_back(object ? ClipProperty::Find(track.property, *object) : ClipProperty::Setter());
        if (!found->setters.back() && !named.wasShown)
            LogWarning("the clip \"{0}\" finds no {1} at \"{2}/{3}\"", named.name, track.property, sceneObject().name,
                       track.path);
    }
    named.wasShown = true;
    return found;
}

void ClipPlayer::Show(int index, float at) {
    if (!shown || shown->clip != clips[index].clip) shown = FindTracks(clips[index]);
    const auto current = shown;  // what appears or hides may play another clip
    // Ends as soon as a setter has led to another clip, whose values this one would otherwise
    // overwrite.
    for (size_t i = 0; i < current->setters.size() && current == shown; ++i) {
        auto& setter = current->setters[i];
        if (!setter) continue;
        try {
            setter(current->clip->tracks[i].curve.At(at));
        } catch (const MissingReference&) {
            setter = {};  // what it changed is gone
        }
    }
}

// Those of one play. They come also when the clip has just hidden its own object, but not once another one plays.
void ClipPlayer::CallEvents(const Clip& clip, int play, float from, float to) {
    for (const auto& event : clip.events) {
        if (event.time <= from || event.time > to) continue;
        if (plays != play || IsGone()) return;
        bool isFound = false;
        for (size_t i = 0; i < sceneObject().Components().size(); ++i) {
            Component& component = *sceneObject().Components()[i];
            const auto* handler = component.Class().Handler(event.handler);
            if (!handler) continue;
            isFound = true;
            Guarded(component.ClassName(), [&] { handler->call(component, event.number); });
        }
        if (!isFound)
            LogWarning("a clip calls {0}, which no component of \"{1}\" has", event.handler, sceneObject().name);
    }
}

void ClipPlayer::Advance(float seconds) {
    const auto clip = playing < 0 ? nullptr : clips[playing].clip;
    if (!clip) return Stop();
    const int play = plays;
    float before = time;
    time += seconds * clips[playing].speed;
    // With length 1, time 0.9 and a step of 0.3, the events after 0.9 up to 1 are called, time
    // becomes 0.2, and -1 lets those from 0 to 0.2 follow below. A length of 0 would keep this
    // loop from ending; such a clip stops after it instead.
    while (clip->isLooping && clip->length > 0 && time >= clip->length) {
        CallEvents(*clip, play, before, clip->length);
        if (plays != play || playing < 0) return;
        time -= clip->length;
        before = -1;
    }
    const bool isOver = time >= clip->length;
    if (isOver) time = clip->length;
    Show(playing, time);
    CallEvents(*clip, play, before, time);
    // An event may have started another play or set the time back; then the player goes on.
    if (isOver && plays == play && time == clip->length) playing = -1;
}

void ClipPlayer::AdvanceAll() {
    // Players that join during the round wait for the next one, and entries are removed only after
    // the loop, so the indices hold.
    for (size_t i = 0, count = players.size(); i < count && i < players.size(); ++i)
        if (const auto player = players[i])
            Guarded(player->ClassName(), [&player] {
                const bool isIdle = player->playing >= 0 && player->clips[player->playing].clip->isLooping;
                player->Advance(isIdle ? IdleTime::delta : Time::delta);
            });
    std::erase_if(players, [](const Ref<ClipPlayer>& player) {
        return !player || !(player->isListed = player->IsActiveAndEnabled());
    });
}

void ClipPlayer::OnEnabled() {
    // A player hidden and shown again before the list is tidied is still in it and must not be
    // advanced twice.
    if (!std::exchange(isListed, true)) players.push_back(this);
    if (!std::exchange(waits, false) && playsAutomatically && !defaultClip.empty()) Play(defaultClip);
}

void ClipPlayer::OnDisabled() {
    if (!waits) Stop();
}
