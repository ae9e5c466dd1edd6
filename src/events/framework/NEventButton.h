#pragma once

#include <functional>
#include <string>

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"
#include "events/framework/IEventButtonTimer.h"

class LoopedCallback;
class Text;
struct AfterLevelAnimation;

// The button of a timed event on the main screen: how long it still runs, and the way into it. It comes in once the
// player has seen the dialog with which the run begins, and may show after a level what that has brought.
class NEventButton : public NComponentBase, public IEventButtonTimer {
    DESCRIBED(NEventButton, NComponentBase)

public:
    virtual std::string ActivityTag() const = 0;  // TYPE in the event table
    int TimerCountdown() const override { return GetCountDown(); }
    std::string TimerActivityTag() const override { return ActivityTag(); }

protected:
    virtual bool ShouldShowButton() const;  // while it runs, and until what it owes was taken
    virtual bool ShouldShow() const { return ShouldShowButton(); }
    virtual int GetCountDown() const;      // seconds
    virtual bool IsEventSettling() const;  // then it waits for no dialog
    virtual void UpdateOtherUI() {}
    virtual void UpdateMarks() {}  // also every second while it is shown, like the countdown

    // After a level: the names of a clip of AfterLevelAnimationObject and of its sound.
    virtual bool ShouldAddScore() const { return false; }
    virtual std::string AddScoreAnimation() const { return {}; }
    virtual std::string AddScoreSound() const { return {}; }
    virtual void RefreshAddScoreUI() {}
    virtual float OnPlayAnimation();  // the seconds that it takes

    virtual void UpdateUI();
    virtual void PlayShowUpAnimation();
    bool ShouldAwaitShowUp() const;
    void UpdateCountDownUI();
    void StartSchedule();
    void StopSchedule();

    void OnStart() override;
    void OnDisabled() override;
    void OnDestroyed() override { StopSchedule(); }

private:
    Ref<Text> TxtTime;
    Ref<SceneObject> DisconnectRoot;             // shown while there is no connection
    Ref<SceneObject> AfterLevelAnimationObject;  // shown while its clip plays; none: nothing is shown after levels
    NamedClip ShowUpAnimation;
    bool NeedShowUpDialog = true;  // else it comes in by itself

    Ref<LoopedCallback> _loopedCallback;
    std::function<void()> _releaseCallback;  // lets the queue of pop-ups go on after the level's animation
    bool isShowingUp = false;

    bool UpdateEachSecond();
    void CompleteShowUp();
    void OnAfterLevelAnimation(const AfterLevelAnimation& event);
    void OnAnimationFinished();
};
