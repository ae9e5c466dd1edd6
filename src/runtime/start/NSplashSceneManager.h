#pragma once

#include "engine/scene/Component.h"

class Image;
class Sprite;

// The picture that covers the start: it fades in, and out again over the scene that follows.
class NMainSplashDialog : public Component {
    DESCRIBED(NMainSplashDialog, Component)

public:
    void FadeIn();
    void FadeOut();

private:
    Ref<Image> logo, bg;

    void OnStart() override;
};

// The first scene. Nothing of the game exists yet and nothing of it may be asked for: a singleton made here would end
// with the scene, and never come again.
class NSplashSceneManager : public Component {
    DESCRIBED(NSplashSceneManager, Component)

private:
    Ref<NMainSplashDialog> splashDialog;
    std::string nextScene;
    std::vector<Ref<Sprite>> nextPictures;  // what it shows at first: they are decoded while this one is shown

    void OnWake() override;
    void OnStart() override { StartRoutine(LoadAsyncScene()); }
    Routine LoadAsyncScene();
};
