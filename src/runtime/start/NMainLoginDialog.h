#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class AudioSource;
class Image;
class Slider;
class Text;

// The loading screen: the logo, a bar, and tips that take turns. It comes before tables, texts and settings are loaded.
// When loading is over it begins the log-in and stays until the home has taken its place.
class NMainLoginDialog : public NGameDialogBase {
    DESCRIBED(NMainLoginDialog, NGameDialogBase)

public:
    void SetLoadingProgress(float progress);  // 0 to 1
    // Loading has ended. The callback comes when the screen has played its last clip.
    void FinishAnim(std::function<void()> callback = {});

private:
    static constexpr int tipsTime[] = {0, 3, 6, 10};  // seconds after which each tip is due

    Ref<Image> progressBar, sprLogo, title, logoBackground;
    Ref<SceneObject> loadingNode;
    Ref<Text> loadingText;
    Ref<AudioSource> loopingAudio;
    float loopingFadeInTime = 2.5f, loopingFadeOutTime = 1.5f;
    NamedClip enterAnim, stopAnim;
    std::string ENTER_ANIM_NAME = "LOADING_1", STOP_ANIM_NAME = "LOADING_2";

    std::function<void()> _finishCallback;
    bool _isLooping = false;  // the first clip is over
    bool _needEnding = false, _ended = false;
    float _duration = 0;
    int _currentTipsIndex = 0;

    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;

    void OnLanguageChange(const std::string& lang);
    void OnFestivalActivity();
    void ShowLocalizedLoaingText(const std::string& lang, int idx);
    void StartAuth();
};

// A bar that closes itself when it is full.
class NMainLoadingDialog : public NGameDialogBase {
    DESCRIBED(NMainLoadingDialog, NGameDialogBase)

public:
    void OnProgress(float progress);

private:
    Ref<Slider> slider;
    bool isDone = false;

    void OnWake() override;
    void OnUpdate() override;
};

// Shows one of six pictures while something else is loaded, unless that takes no time.
class NLoadingView : public NComponentBase {
    DESCRIBED(NLoadingView, NComponentBase)

private:
    Ref<SceneObject> attachPoint;

    void OnWake() override;
};
