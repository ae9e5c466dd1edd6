#pragma once

#include <string>

#include "engine/animation/ClipPlayer.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"

class AudioSource;
class RawImage;

// Plays a film that fills the screen, in real time. A film is a template whose root has the clip "film"; it is built to
// be seen through a window 768 units high, or 1364 wide where that is more, and 1664 at most. Its sounds are the
// AudioSources that the clip shows; while one is heard the picture keeps up with it, also after a slow frame.
class FilmPlayer : public Component {
    DESCRIBED(FilmPlayer, Component)

public:
    static constexpr int frameRate = 30;
    static constexpr float widest = 1664;

    std::string film;  // "Films/Bakery"
    // The film's first picture stands in it until somebody plays it. False, with a line in the log, without such a
    // film.
    bool Prepare(RawImage& picture);

    void Play();  // on from where it was paused
    void Pause();
    bool IsPlaying() const { return isPlaying; }
    int Frame() const { return static_cast<int>(time * frameRate); }
    float Left() const { return length - time; }  // seconds

private:
    void OnUpdate() override;
    void OnDestroyed() override;
    void FitScreen();
    void ShowPicture();
    void CatchUp();

    Ref<RawImage> shown;
    Ref<RenderTexture> texture;
    Ref<SceneObject> studio;
    Ref<Camera> eye;
    Ref<ClipPlayer> clip;
    Ref<AudioSource> sound;  // the last one that began, at that second of the film
    float soundStart = 0;
    float time = 0, length = 0;
    bool isPlaying = false;
};
