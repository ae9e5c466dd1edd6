/*
 * Keeps a clock of its own and measures queued animations and delayed calls against it. A frame
 * first starts or drops animations, then makes the calls that are due, and the late calls follow
 * in the late update.
 */
#include "match3/view/recipes/NAnimationPlayer.h"

#include "engine/base/Log.h"
#include "engine/scene/Time.h"

// The length is read from the member, as the parameter has been moved from; _tween must stay
// declared before _animTime.
NTweenAnim::NTweenAnim(Tween tween) : _tween(std::move(tween)), _animTime(_tween.Length()) { _tween.Pause(); }

DESCRIBE(NAnimationPlayer) {}

void NAnimationPlayer::AddAnim(Anims anims) {
    for (auto& anim : anims)
        if (anim) _animUnits.push_back({_elpasedTime, false, std::move(anim)});
}

void NAnimationPlayer::DelayCall(float delay, std::function<void()> action) {
    if (action) _delayCallUnits.push_back({_elpasedTime + delay, std::move(action)});
}

void NAnimationPlayer::OnAnimationFinish(std::function<void()> action) {
    if (isRunning())
        _onFinish = std::move(action);
    else if (action)
        action();
}

// What is queued meanwhile lies behind what is visited, and waits for the next frame.
void NAnimationPlayer::OnUpdate() {
    _elpasedTime += Time::delta;
    if (isRunning()) AdvanceAnims();
    for (size_t i = _delayCallUnits.size(); i-- > 0;) {
        if (_delayCallUnits[i].endTime > _elpasedTime) continue;
        // Taken out of the list before it runs, since the callback may queue more and move the
        // list's storage.
        const auto callback = std::move(_delayCallUnits[i].callback);
        _delayCallUnits.erase(_delayCallUnits.begin() + static_cast<ptrdiff_t>(i));
        Guarded("a delayed call of the board", callback);
    }
}

void NAnimationPlayer::OnLateUpdate() {
    for (size_t i = 0; i < _lateCalls.size(); ++i) {
        const auto call = std::move(_lateCalls[i]);  // it may add others
        Guarded("a late call of the board", call);
    }
    _lateCalls.clear();
}

void NAnimationPlayer::AdvanceAnims() {
    for (size_t i = _animUnits.size(); i-- > 0;) {
        auto& unit = _animUnits[i];
        // Time counts from queueing: queued at 10 with a length of 0.5, a unit is dropped at 10.5.
        const double playTime = unit.startTime + unit.animation->delayTime();
        if (unit.isRunning) {
            if (playTime + unit.animation->animTime() <= _elpasedTime)
                _animUnits.erase(_animUnits.begin() + static_cast<ptrdiff_t>(i));
        } else if (playTime <= _elpasedTime) {
            unit.isRunning = true;
            unit.animation->Play();
        }
    }
    // Emptied before the call, so the callback can set a new one.
    if (_onFinish && !isRunning()) std::exchange(_onFinish, {})();
}
