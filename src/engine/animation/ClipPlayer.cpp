#include "engine/animation/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/scene/Time.h"

DESCRIBE(ClipPlayer) {
    FIELD(clips);
    FIELD(defaultClip);
    FIELD(playsAutomatically);
}

static std::vector<Ref<ClipPlayer>> players;  // the active ones

std::string TemplateValue<NamedClip>::Parse(NamedClip& value, std::string_view text, const TemplateScope&) {
    value.name = text.substr(text.rfind('/') + 1);
    value.clip = Clip::Load(text);
    return value.clip ? "" : "the path of a clip";
}

int ClipPlayer::Index(std::string_view name) const {
    for (size_t i = 0; i < clips.size(); ++i)
        if (clips[i].name == name && clips[i].clip) return static_cast<int>(i);
    return -1;
}

void ClipPlayer::AddClip(std::string name, std::shared_ptr<const Clip> clip) {
    bound = -1;
    for (auto& known : clips)
        if (known.name == name) {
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
    playing = index;
    time = 0;
    Bind(index);
    Apply(0);
    CallEvents(-1, 0);
    return true;
}

void ClipPlayer::Stop() { playing = -1; }

bool ClipPlayer::IsPlaying(std::string_view name) const {
    return playing >= 0 && (name.empty() || clips[playing].name == name);
}

void ClipPlayer::SetTime(float seconds) {
    if (playing < 0) return;
    time = seconds;
    Apply(time);
}

void ClipPlayer::Show(std::string_view name, float seconds) {
    const int index = Index(name);
    if (index < 0) return;
    Bind(index);
    Apply(seconds);
}

void ClipPlayer::Bind(int index) {
    if (index == bound) return;
    bound = index;
    setters.clear();
    for (const auto& track : clips[index].clip->tracks) {
        const Ref<SceneObject> object = track.path.empty() ? &sceneObject() : sceneObject().Find(track.path).Get();
        setters.push_back(object ? ClipProperty::Find(track.property, *object) : ClipProperty::Setter());
        if (!setters.back())
            LogWarning("the clip \"{0}\" finds no {1} at \"{2}/{3}\"", clips[index].name, track.property,
                       sceneObject().name, track.path);
    }
}

void ClipPlayer::Apply(float at) {
    if (bound < 0) return;
    const auto clip = clips[bound].clip;
    for (size_t i = 0; i < setters.size(); ++i) {
        if (!setters[i]) continue;
        try {
            setters[i](clip->tracks[i].curve.At(at));
        } catch (const MissingReference&) {
            setters[i] = {};  // what it changed is gone
        }
    }
}

void ClipPlayer::CallEvents(float from, float to) {
    const auto clip = clips[playing].clip;
    for (const auto& event : clip->events) {
        if (event.time <= from || event.time > to) continue;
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
    if (playing < 0) return;
    const int index = playing;
    const Ref<ClipPlayer> self = this;
    const auto clip = clips[index].clip;
    const float before = time;
    time += seconds * clips[index].speed;
    if (clip->isLooping && clip->length > 0 && time >= clip->length) {
        CallEvents(before, clip->length);
        if (!self || playing != index) return;
        time = std::fmod(time, clip->length);
        Bind(index);
        Apply(time);
        return CallEvents(-1, time);
    }
    const bool isOver = time >= clip->length;
    if (isOver) time = clip->length;
    Bind(index);
    Apply(time);
    CallEvents(before, time);
    if (self && isOver && playing == index && time == clip->length) playing = -1;
}

void ClipPlayer::AdvanceAll() {
    for (size_t i = 0, count = players.size(); i < count && i < players.size(); ++i)
        if (const auto player = players[i]) player->Advance(Time::delta);
    std::erase_if(players, [](const Ref<ClipPlayer>& player) {
        return !player || !(player->isListed = player->IsActiveAndEnabled());
    });
}

void ClipPlayer::OnEnabled() {
    if (!std::exchange(isListed, true)) players.push_back(this);
    if (playsAutomatically && !defaultClip.empty()) Play(defaultClip);
}

void ClipPlayer::OnDisabled() { Stop(); }
