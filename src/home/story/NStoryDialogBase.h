#pragma once

#include <vector>

#include "core/time/NTimerManager.h"
#include "engine/base/Math.h"
#include "engine/scene/Routine.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class CanvasGroup;
class Image;
class NStoryRole;
class Text;

// One step of a story: a picture, somebody who speaks, his words, and up to three answers. Everything comes and goes in
// a fixed order; the row of the step names the clips. The words are typed. A tap shows them at once, the next one goes
// on; some steps go on by themselves.
class NStoryDialogBase : public NGameDialogBase {
    DESCRIBED(NStoryDialogBase, NGameDialogBase)

public:
    static constexpr const char* KEY_AUTOPLAYING = "isStoryAutoplaying";  // 1: all steps that can

    virtual void Init(const TableRow<NTableStory>& story, const TableRow<NTableStoryContent>& cfg,
                      const std::vector<Rect>& highlightRects, bool newPhotoGot);
    // After `Init`: what the last step has shown, and is still there, changes softly into what this one shows.
    void GoOnFrom(const NStoryDialogBase& last);
    void SetMask(const std::vector<Rect>& rects);  // what stays light
    void OnClose() override;

protected:
    TableRow<NTableStory> _story;
    TableRow<NTableStoryContent> _cfg;
    static void ShowPicture(const Ref<Image>& image, const std::string& path);  // "": none

private:
    static constexpr float TEXT_INTERRUPT_CD = 0.5f;  // seconds in which another tap does nothing

    Ref<Text> txtContent, txtOption1, txtOption2, txtOption3, txtMobileName, txtMobileTitle;
    Ref<Image> imgBg, imgMid, imgMobileBg, imgMask;
    Ref<SceneObject> goSkip, goAutoplayRoot, goAutoplaying, goNotAutoplaying, goTapToContinue;
    Ref<SceneObject> goPos1, goPos2, goPos3, LeftArrow, RighttArrow;  // who speaks stands at one of them
    Ref<SceneObject> goOption1, goOption2, goOption3;
    std::vector<Ref<CanvasGroup>> scenery;  // pictures, a phone, answers, buttons, from the back
    Ref<SceneObject> goAnimationBg, goBgType1, goBgType2, goContent, goSpeech, newPhotoTip;
    Ref<ClipPlayer> frameAnim;     // of the box around the words
    bool isAlignMiddleUp = false;  // the words stand in the middle and grow upwards

    Ref<SceneObject> _roleGo, _animationGo;
    Ref<NStoryRole> _storyRole;
    Ref<LoopedCallback> _autoPlayHandler;
    RoutineHandle _currentAnim;
    bool _waitsForReader = false;  // a call has stopped the automatic play
    bool _opened = false, _continued = false, _textAnimCompleted = false, _isSkipping = false;
    double _textInterruptTime = -1;
    std::function<void()> _afterClips;  // ends the closing

    // Coming
    void RefreshUI();
    void InitRoleUI();
    void PutBackground();
    void PlayEnterAnimation();
    void PlayUIOpenAnm();
    float PlayBackground(const char* kind, int number);  // the seconds that it takes
    float PlayFrame(int index);
    Routine PlayContentAnim();
    void SetContentCompleted();
    void FadeScenery(float from, float to);
    void TakeDark();

    // Going
    float Disappear(std::function<void()> callback, bool needDestroy) override;
    void LeaveDark();
    void EndClips();
    void OnDestroyed() override;
    void OnPause(bool isPaused) override;

    // What the player does
    void InitAutoplay();
    void SetAutoplay(bool isOn);
    void OnAutoplayClick();
    void OnContinue() { Continue(false); }  // a tap
    void Continue(bool force);
    void OnOption(int number);
    void OnOpt1() { OnOption(1); }
    void OnOpt2() { OnOption(2); }
    void OnOpt3() { OnOption(3); }
    void OnSkip();
};

// The plans of a room.
class NStoryDialog7 : public NStoryDialogBase {
    DESCRIBED(NStoryDialog7, NStoryDialogBase)

public:
    void Init(const TableRow<NTableStory>& story, const TableRow<NTableStoryContent>& cfg,
              const std::vector<Rect>& highlightRects, bool newPhotoGot) override;
    void OnClose() override;

private:
    Ref<Image> bg0, bg1;
    void OnStart() override;
};
