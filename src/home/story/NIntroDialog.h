#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "home/story/NIntroBase.h"

class ClipPlayer;
class NIntroMask;
class SkeletonImage;
class Text;

// The layer that all steps of lessons share: the dark with its holes, the guide who speaks, and the hand that shows the
// move.
class NIntroDialog : public NComponentBase {
    DESCRIBED(NIntroDialog, NComponentBase)

public:
    struct ThemeUI {  // one look of the guide
        RECORD(ThemeUI)
        NIntroBase::GuideTheme theme{};
        Ref<SceneObject> root;
        Ref<Text> msg;
        Ref<SceneObject> TapContinue() const;  // marks that a tap goes on
        Ref<SceneObject> Arrow() const;        // points down from the words
    };
    struct Guide {
        NIntroBase::GuideTheme theme{};
        const std::string& avatar;
        std::string message;
        Vector2 position, pivot;
        NIntroBase::GuideSide side{};
        bool showArrow = false;
        float arrowOffsetX = 0;
        bool tapToContinue = false;
    };

    std::string BindIntro;  // the step that a tap on the dark is meant for

    NIntroMask& Mask() const { return *mask; }
    void HideMask();  // and all else that is to be seen; it still takes the touches
    void SetGuide(const Guide& guide);
    bool TryFinishMsgAnim();  // whether the guide was still speaking
    void ShowHand(NIntroBase::HandAnim animation, Vector2 fromHighlight, float rotation);
    void ShowHandOnCell(NIntroBase::HandAnim animation, Vector2 cell);
    void HideHand();
    void Appear();  // takes over what the last step has left of the dark
    void Leave();   // all of it fades, and is out of reach at once
    void Clear();
    bool IsShown() const;

private:
    Ref<NIntroMask> mask;
    std::vector<ThemeUI> themeUIs;
    Ref<SceneObject> guideNode, handRoot;
    Ref<ClipPlayer> hand, guidAnimation;

    const ThemeUI* active = nullptr;
    Ref<SkeletonImage> avatar;  // who speaks now; some looks show nobody
    RoutineHandle _currentAnim;
    bool _tapToContinue = false;
    Vector2 handPosition;  // from the middle of what is lit up, which it follows

    Routine ShowMsgAnim();
    void EndMsgAnim();
    void PlayHand(NIntroBase::HandAnim animation);
    void OnClick();
    void OnLateUpdate() override;
};
