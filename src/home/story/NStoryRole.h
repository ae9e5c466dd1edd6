#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"

class SkeletonPlayer;

// Who speaks in a story, drawn by a skeleton. In all files that tell stories he has the animations "open", "idle" and
// "close"; moods are animations like "glad", and "talk" or "talk_glad" moves his mouth.
class NStoryRole : public NComponentBase {
    DESCRIBED(NStoryRole, NComponentBase)

public:
    void UseRoleSkin(const std::string& skinName, const std::string& idleAnimName);  // "": what he has and does now
    void SetAnimation(const std::string& animationName, bool isLoop) { Play(animationName, isLoop); }
    void PlayIdleAnimation(const std::string& animName) { SetAnimation(animName, true); }
    void PlayOpenAnimation() { Play("open", false, "idle"); }
    void PlayCloseAnimation() { SetAnimation("close", false); }
    // Once, when he has done what he does now.
    void ExecuteAfterOpenAnimation(std::function<void()> callback) { waiting.push_back(std::move(callback)); }
    void ExecuteAfterCloseAnimation(std::function<void()> callback) { waiting.push_back(std::move(callback)); }

    void Talk(bool isTalking);               // in the mood that he is in
    void GoOnFrom(const NStoryRole& other);  // moves on from how that one stands, if it is the same person

private:
    std::string mood = "idle";
    std::vector<std::function<void()>> waiting;
    void Play(const std::string& animationName, bool isLoop, const std::string& next = {});
    SkeletonPlayer* Animation() const;  // a log line when there is none
};
