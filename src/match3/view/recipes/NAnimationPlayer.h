#pragma once

#include <functional>

#include "engine/animation/Tween.h"
#include "engine/scene/Component.h"
#include "match3/rules/IEraseAnim.h"

// What the recipes hand out: a tween that waits until the player starts it. Its leading waits count as its time.
class NTweenAnim : public IEraseAnim {
public:
    explicit NTweenAnim(Tween tween);
    float delayTime() const override { return 0; }
    float animTime() const override { return _animTime; }
    void Play() override { _tween.Play(); }

private:
    Tween _tween;
    float _animTime;
};

// Plays the board's animations in scaled game time, and calls back later. The rules never wait for it; the level only
// asks whether something still plays.
//
// What is queued before its update starts in the same frame. Of animations or calls that are due in one frame the last
// queued comes first.
class NAnimationPlayer : public Component, public IAnimationPlayer {
    DESCRIBED(NAnimationPlayer, Component)

public:
    void AddAnim(Anims anims) override;
    // The call ends with the board, so it needs no Bind for what lives as long.
    void DelayCall(float delay, std::function<void()> action);
    // Still in the picture of this frame, however late in it that is asked for: what takes the place of something that
    // is gone from now on.
    void CallBeforeDrawing(std::function<void()> action) { _lateCalls.push_back(std::move(action)); }
    void OnAnimationFinish(std::function<void()> action);   // replaces the last one; at once when nothing plays
    bool isRunning() const { return !_animUnits.empty(); }  // delayed calls don't count

private:
    struct AnimUnit {
        double startTime = 0;  // when it was queued
        bool isRunning = false;
        std::unique_ptr<IEraseAnim> animation;
    };
    struct DelayCallUnit {
        double endTime = 0;
        std::function<void()> callback;
    };
    void OnUpdate() override;
    void OnLateUpdate() override;
    void AdvanceAnims();

    double _elpasedTime = 0;
    std::vector<AnimUnit> _animUnits;
    std::vector<DelayCallUnit> _delayCallUnits;
    std::vector<std::function<void()>> _lateCalls;
    std::function<void()> _onFinish;
};
