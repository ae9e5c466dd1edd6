#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "engine/scene/Routine.h"

class Component;
class SceneObject;

// Changes that are spread over time, one after the other:
//
//     Tween(icon).MoveTo(place, 0.3f).Ease(Easing::OutBack).Then(land);
//     Tween().Wait(0.5f).Then(show).With(Tween(panel).ScaleTo(1, 0.2f)).Id("reward");
//
// It starts by itself at the next tween update, in scaled game time, and belongs to nobody: what it changes
// may end before it does; only an endless one ends with its target. So every function that it gets, getters too,
// is made with Bind. A Tween object is only a handle, which may be dropped or kept. Each step reads its first value
// when it begins.
class Tween {
public:
    Tween();
    explicit Tween(Component& target);  // steps without an object of their own change this one
    explicit Tween(SceneObject& target);

    // Steps. Each begins when all before it are over.
    Tween& MoveTo(const Vector3& localPosition, float seconds);
    Tween& MoveToWorld(const Vector3& position, float seconds);
    Tween& ScaleTo(const Vector3& scale, float seconds);
    Tween& ScaleTo(float scale, float seconds) { return ScaleTo({scale, scale, scale}, seconds); }
    Tween& TurnTo(float localDegrees, float seconds);  // about z, the short way is up to the caller
    Tween& TurnBy(float degrees, float seconds);
    // Through the points, straight or on a smooth curve; from where it is then.
    Tween& Along(std::vector<Vector3> points, float seconds, bool isWorld, bool isSmooth = true);
    Tween& Curve(const Vector3& control, const Vector3& end, float seconds, bool isWorld);
    // Calls with 0 to 1, eased.
    Tween& Run(float seconds, std::function<void(float part)> apply);
    // From what `get` says when it begins. Works for every type that can be interpolated, 64-bit integers too.
    template <class Get, class Set, class Value>
    Tween& Change(Get get, Set set, Value to, float seconds) {
        using T = std::decay_t<decltype(get())>;
        auto from = std::make_shared<T>();
        return Add(
            seconds, [=]() mutable { *from = get(); },
            [=](float part) mutable { set(Between(*from, static_cast<T>(to), part)); });
    }
    Tween& Wait(float seconds);
    Tween& Then(std::function<void()> action);
    Tween& Append(Tween other);                // as one step; it no longer runs by itself
    Tween& With(Tween other);                  // together with the last step
    Tween& Insert(float second, Tween other);  // counted from the start

    // Of the last step. Without it a step is eased with OutQuad.
    Tween& Ease(Easing kind, float amount = 1.70158f);

    // Of the whole.
    Tween& Delay(float seconds);
    Tween& Loop(int times, bool isBackAndForth = false);  // below 0: for ever
    Tween& Speed(float factor);
    Tween& Idles();  // part of something that goes on for ever, as endless loops are: see IdleTime
    Tween& Id(std::string id);
    Tween& Target(Ref<Object> target);  // what Tweens::Kill looks for
    Tween& OnStart(std::function<void()> action);
    Tween& OnUpdate(std::function<void()> action);
    Tween& OnComplete(std::function<void()> action);

    void Pause();
    void Play();
    void Restart();          // from the first values, with its waits
    void Complete();         // jumps to the end, running the actions on the way; an endless loop only stops
    void Kill();             // stops where it is
    bool IsPlaying() const;  // it has steps, and is neither over nor paused
    bool IsOver() const;
    float Length() const;  // with its delay and loops; infinite for an endless loop
    RoutineWait Over() const {
        return Until([copy = *this] { return copy.IsOver(); });
    }

private:
    friend class Tweens;
    struct Step;
    struct State;
    template <class T>
    static T Between(const T& from, const T& to, float part) {
        if constexpr (std::is_integral_v<T>)
            return part >= 1 ? to : static_cast<T>(from + (static_cast<double>(to) - static_cast<double>(from)) * part);
        else
            return Lerp(from, to, part);
    }
    Tween& Add(float seconds, std::function<void()> begin, std::function<void(float)> apply);
    Ref<SceneObject> Subject() const;

    std::shared_ptr<State> state;
};

// All running tweens.
class Tweens {
public:
    static void Advance();  // once a frame, by the frame loop
    // Completing jumps to the end, with its actions; an endless loop only stops.
    static void Kill(std::string_view id, bool isCompleted = false);
    static void Kill(const Object& target, bool isCompleted = false);
    static void KillAllBut(std::string_view id);
    static bool Has(const Object& target);
    static void Clear();

private:
    friend class Tween;
    template <class Match>
    static void KillWhere(Match match, bool isCompleted);
    static std::vector<std::shared_ptr<Tween::State>>& running;
};
