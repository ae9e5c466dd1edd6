#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEventComponent.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Enum.h"
#include "engine/base/Listeners.h"
#include "engine/template/HandlerOwner.h"
#include "home/main/FaceElementTypes.h"
#include "ui/SoundEvents.h"

class NUIManager;

// The screen shape for which a template was made.
ENUM(UIResolutionType, DEFAULT, SQUARE)

// The base of every dialog, on the root of its template. A new one is a class with its own fields, handlers and an
// `Init` that its caller runs right after the push, before OnStart:
//
//     NUIManager::Instance()->PushDialog<NGiftDialog>("Main_Gift_Dialog")->Init(gift);
//
// Clips, sounds, the dimming, the back key and closing come from here and from the root's style: "popup", "full" or
// "top". Buttons close it with click="OnClose". However it goes, its closing ends once and lets the player on: one
// whose buttons fail closes.
class NGameDialogBase : public NComponentBase, public HandlerOwner {
    DESCRIBED(NGameDialogBase, NComponentBase)

public:
    NESTED_ENUM(DialogTypes, Panel, Popup, Top);

    Listeners<> AppearEvent;       // its open clip is over
    Listeners<> ClosedBeginEvent;  // it closes itself, and is still on the stack
    Listeners<> DisappearEvent;    // its close clip is over
    Listeners<> ClosedEvent;       // it is closed for good

    DialogTypes DialogType = DialogTypes::Popup;
    FaceElementTypes FaceElements = FaceElementTypes::None;  // what of the main screen's top bar stays in view
    bool hideFlyFx = true;                                   // opening it ends the flying effect of the one below

    // What the stack needs to know.
    bool isFullScreen() const { return _isFullScreen; }  // those below it are switched off
    bool isTopUI() const { return _isTopUI; }            // it lies on the top layer
    bool sendPushEvent() const { return _sendPushEvent; }
    bool isIgnoreMask() const { return _isIgnoreMask; }  // nothing is dimmed below it
    void SetIgnoreMask(bool ignores);
    bool isPassBackButtonEvent() const { return _isPassBackButtonEvent; }  // the back key goes on to the one below
    void SetPassBackButtonEvent(bool passes) { _isPassBackButtonEvent = passes; }
    const std::string& dialogName() const { return _dialogName; }
    UIResolutionType resolutionType() const { return _resolutionType; }
    static Ref<NUIManager> dialogManager();
    bool isClosing() const { return _isClosing && _realClose; }  // it closes itself, and its clip still runs
    bool IsHidden() const { return _isHidden; }                  // by `Disappear`, until it appears again

    // Called by the stack. What takes a callback answers the seconds of the clip, after which it calls back; without
    // a clip it has called back already.
    virtual float OnPush(std::function<void()> callback);
    virtual float OnPop(std::function<void()> callback);
    virtual void OnBecomeTop(bool fromPush);
    virtual void OnLoseTop() {}
    virtual void OnBackKey();  // presses the button with an NBackButton

    virtual void OnClose() { CloseDialog(); }  // the player wants it closed
    virtual void OnAutoClose() { CloseDialog(); }
    void CloseDialog();

    // Shows or hides it, with its clips, while it stays on the stack. `needDestroy`: it is over.
    virtual float Appear(std::function<void()> callback);
    virtual float Disappear(std::function<void()> callback, bool needDestroy);
    virtual void SetVisible(bool visible);

    // What a story, a daily task or an eight-day task wants to point at.
    virtual void InitForFTE(const std::string& storyId) { (void)storyId; }
    virtual void InitForDailyTask(int dailyTaskId) { (void)dailyTaskId; }
    virtual void InitFor8DayTask(int new8DayTaskId) { (void)new8DayTaskId; }

    float PushTime() const;  // the lengths of its clips
    float PopTime() const;
    void SetFlyFx(Ref<SceneObject> effect) { _flyFx = effect; }
    void ForceDestroyFlyFx();

protected:
    virtual void OnVisible(bool isVisible) { (void)isVisible; }
    virtual void OnAppearStart() {}
    virtual void OnAppearFinished() { AppearEvent(); }
    virtual void OnDisappearFinished();
    virtual bool LetsTipsPop() const { return false; }  // once it is gone: they have waited for it

    // Another clip than the usual one, for a dialog that has just been pushed.
    void OpenWith(const std::string& clip);
    void CloseWith(const std::string& clip, ButtonSound sound) { closeAnimName = clip, closeSound = sound; }
    void PlaySound(const std::string& audioName);
    void AdjustBottomIfIsIPhoneX(int pixels);  // keeps its lower edge off the bar of phones with a notch
    std::string InitAnimClip(const NamedClip& clip);

private:
    friend class NUIManager;
    std::string _dialogName, openAnimName, closeAnimName;
    UIResolutionType _resolutionType = UIResolutionType::DEFAULT;
    Ref<SceneObject> _flyFx;
    bool _isPushed = false, _isClosing = false, _realClose = false, _isHidden = false, m_bannerShowing = false;

    double openStart = 0;  // of its clip, in game time
    float openSeconds = 0;

    // Set by its template, most of them by the style of its root.
    NamedClip openAnim, closeAnim;
    ButtonSound openSound = ButtonSound::Open, closeSound = ButtonSound::Close;
    bool _isIgnoreMask = false, _isFullScreen = false, _isTopUI = false, _sendPushEvent = true;
    bool _isPassBackButtonEvent = false, tapBlankAreaClose = false;
    bool applyTimescale = false;  // its clips follow the speed of the level

    void OnHandlerFailed() override;
    void InitAnimation();
    float Play(const std::string& clip, bool isClosing, std::function<void()> onEnd);
    void TryShowBanner();
    void TryHideBanner();
};
