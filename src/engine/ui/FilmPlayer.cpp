/*
 * Builds a film's scene far from everything else, takes it with a camera of its own into a
 * texture, and shows that texture in the given picture. Prepare must come first, as it makes the
 * scene, camera and texture that the rest uses. While playing, an update moves the time on, pulls
 * it forward to the sound, limits it to the length and shows the clip there. At the end playing
 * stops, and Play does nothing until Prepare starts over.
 */
#include "engine/ui/FilmPlayer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

DESCRIBE(FilmPlayer) { OPTIONAL_FIELD(film); }

bool FilmPlayer::Prepare(RawImage& picture) {
    static constexpr Vector3 farAway{-300'000, 0};  // where no other camera looks
    // Frees what an earlier film left. With its texture gone, FitScreen makes a new one and gives
    // it to the new picture.
    OnDestroyed();
    shown = &picture;
    studio = &SceneObject::Create("film");
    studio->survivesScenes = true;
    studio->transform().SetPosition(farAway);
    SceneObject& stage = SceneObject::Create("stage", studio.Get());
    stage.MakeRect().SetSizeDelta(Screen::smallestCanvas);
    stage.AddComponent<Canvas>().fitsScreen = false;
    const auto scene = Template::Instantiate(film, &stage);
    clip = scene ? scene->GetComponent<ClipPlayer>() : nullptr;
    if (!clip || !clip->Has("film")) {
        LogError("{0} is no film", film);
        OnDestroyed();
        return false;
    }
    eye = &SceneObject::Create("eye", studio.Get()).AddComponent<Camera>();
    FitScreen();
    length = clip->Length("film");
    time = 0;
    ShowPicture();
    return true;
}

// With the sound that begins here, if one does.
void FilmPlayer::ShowPicture() {
    clip->Show("film", time);
    // A source newly heard for 0.5 s at second 12 of the film sets soundStart to 11.5.
    for (const auto& source : studio->GetComponentsInChildren<AudioSource>())
        if (source != sound && source->Heard()) sound = source, soundStart = time - *source->Heard();
}

// A slow frame holds up the film, but not what is heard. It never waits for its sound: a device may hang.
void FilmPlayer::CatchUp() {
    static constexpr float noticed = 0.04f;  // seconds; less would only make it tremble
    const auto heard = sound ? sound->Heard() : std::nullopt;
    // With soundStart 11.5 and 3 s heard, the sound is at 14.5: a time of 14.4 jumps there, 14.47
    // stays. A time ahead of the sound is left alone.
    if (heard && soundStart + *heard > time + noticed) time = soundStart + *heard;
}

// A phone may be unfolded while it plays.
void FilmPlayer::FitScreen() {
    if (texture && texture->Size() == Screen::Size()) return;
    if (texture) texture->Release();
    texture = &RenderTexture::Create("film", Screen::width, Screen::height);
    shown->texture = texture;
    const float shape = texture->Size().y / texture->Size().x;
    // With the sizes named in the header, a 4:3 screen gets 1364 * 0.75 = 1023 units of height, a
    // 16:9 one 768, and a 5:2 one is held to 1664 * 0.4 = 665.6.
    eye->height = std::min(std::max(Screen::smallestCanvas.y, Screen::smallestCanvas.x * shape), widest * shape);
    eye->target = texture;
}

void FilmPlayer::Play() {
    isPlaying = clip && time < length;
    if (isPlaying)
        for (const auto& sound : studio->GetComponentsInChildren<AudioSource>()) sound->Resume();
}

void FilmPlayer::Pause() {
    isPlaying = false;
    if (studio)
        for (const auto& sound : studio->GetComponentsInChildren<AudioSource>()) sound->Pause();
}

void FilmPlayer::OnUpdate() {
    // Also while paused, or the texture would keep the size of the screen before it was unfolded.
    if (clip) FitScreen();
    if (!isPlaying || !clip) return;
    time += Time::steadyDelta;
    CatchUp();
    time = std::min(time, length);
    ShowPicture();
    if (time >= length) isPlaying = false;
}

void FilmPlayer::OnDestroyed() {
    isPlaying = false;
    if (studio) studio->Destroy();
    if (texture) texture->Release();
    sound = {};
    studio = {};
    texture = {};
}
