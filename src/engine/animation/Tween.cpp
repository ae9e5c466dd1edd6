/*
 * Runs timed sequences of steps. A Tween works on a shared State, which is put into
 * Tweens::running when it is made; the building methods add steps to it, sorted by start time.
 * Tweens::Advance adds the scaled delta to the time of each running State, and State::MoveTo finds
 * the loop and the place within it, then lets Show or ShowBackwards apply the steps. A step may
 * hold a nested State, which is moved by its parent instead of by the list. Actions may end or
 * restart the tween that calls them, so isOver and `restarts` are checked again after such calls.
 */
#include "engine/animation/Tween.h"

#include <algorithm>
#include <limits>
#include <list>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/TakeIf.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

// One piece of a tween. `start` counts from the beginning of a loop, without the delay. `begin`
// runs when the step is reached, then `apply` gets the eased part, or `nested` is moved in its
// place. hasBegun keeps `begin` from running twice, and isDone lets Show pass over the step until
// a Rewind.
struct Tween::Step {
    float start = 0, seconds = 0;
    std::function<void()> begin;
    std::function<void(float)> apply;
    std::shared_ptr<State> nested;
    Easing easing = Easing::OutQuad;
    float amount = 1.70158f;
    bool hasBegun = false, isDone = false;
};

// Calls it if there is one. It may set another one in its place.
static void Call(std::function<void()>& own) {
    if (!own) return;
    // Moved out first, so that an action which assigns `own` does not destroy the function that is
    // running. If nothing was assigned it goes back, ready for the next update or a restart.
    auto call = std::exchange(own, {});
    call();
    if (!own) own = std::move(call);
}

struct Tween::State {
    std::list<Step> steps;  // by start time; equal ones in the order added. They stay where they are in memory
    Step* last = nullptr;   // the one that Ease and With mean
    // `target` is what Tweens::Kill and Has compare with, `subject` the object whose transform the
    // steps move. Tween::Target changes only the former.
    Ref<Object> target;
    Ref<SceneObject> subject;
    std::string id;
    std::function<void()> onStart, onUpdate, onComplete;
    // `length` is that of one loop, without the delay. Only Tweens::Advance applies `speed`, so it
    // also shortens the delay, and has no effect on a nested tween.
    float length = 0, delay = 0, speed = 1;
    double time = 0;  // with the delay
    // Below 0 it is endless; 0 counts as 1.
    int loops = 1;
    bool isIdle = false;
    int round = 0;     // the loop it is in
    int restarts = 0;  // tells a running step that its tween began anew
    bool isBackAndForth = false, isPaused = false, hasStarted = false, isOver = false;

    // Searches from the end, so that a new step lands behind those with the same start: among 0,
    // 1, 1 and 2, another 1 goes before the 2. `length` only grows.
    void AddStep(Step step) {
        auto behind = steps.end();
        while (behind != steps.begin() && std::prev(behind)->start > step.start) --behind;
        length = std::max(length, step.start + step.seconds);
        last = &*steps.insert(behind, std::move(step));
    }

    // Who moves it there reaches its end, whatever is lost by rounding.
    double WholeLength() const {
        if (loops < 0) return std::numeric_limits<double>::infinity();
        // The delay counts once, not for each loop: delay 0.5, length 2 and 3 loops make 6.5.
        return delay + static_cast<double>(length) * std::max(1, loops);
    }

    // Asks for the length and not for `loops`, because a nested endless tween makes even a single
    // loop infinite.
    bool IsEndless() const { return std::isinf(WholeLength()); }
    // Nothing else would ever stop it.
    bool IsPointless() const { return target.Identity() && !target && IsEndless(); }

    void Kill() {
        isOver = true;
        for (const Step& step : steps)
            if (step.nested) step.nested->Kill();
    }
    // Plays the rest at once, with its actions and onComplete; an endless tween has no end to go
    // to and is only killed. If an action restarts the tween on the way, `restarts` differs and
    // the new run is left alive.
    void Complete() {
        const int life = restarts;
        if (!IsEndless()) Guarded("a tween", [this] { MoveTo(WholeLength()); });
        if (restarts == life) Kill();
    }

    // Back to before its first step, with the first values in place.
    void Rewind(bool keepsFirstValues) {
        // True between two loops, false for a restart, which alone makes the calls under way give
        // up.
        if (!keepsFirstValues) ++restarts;
        // From the last step to the first: when two steps move the same thing, the starting value
        // of the earlier one must be the last to be set.
        for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
            if (step->hasBegun && step->nested) step->nested->Rewind(keepsFirstValues);
            if (step->hasBegun && step->apply) step->apply(0);
            step->isDone = false;
            // Between loops, a step with `apply` stays begun, so that it keeps the first value it
            // has read. Actions and nested tweens have to begin again in each loop, and after a
            // restart everything does.
            if (!keepsFirstValues || step->nested || !step->apply) step->hasBegun = false;
        }
        round = 0;
    }

    // Everything up to that time within one loop. Actions may add steps, and end this tween or begin it anew.
    void Show(float now) {
        const int life = restarts;
        for (Step& step : steps) {
            // The steps are sorted by start, so none behind this one is due either.
            if (isOver || step.start > now) return;
            if (step.isDone) continue;
            if (!std::exchange(step.hasBegun, true) && step.begin) step.begin();
            if (isOver || restarts != life) return;
            // A step of 0 seconds is done as soon as it is reached, which spares the next line a
            // division by 0. A step from 2 that takes 4 seconds has the part 0.25 at 3.
            step.isDone = now >= step.start + step.seconds;
            const float part = step.isDone ? 1 : (now - step.start) / step.seconds;
            // A nested tween that is done is sent to its exact WholeLength, so that rounding
            // cannot keep it from completing. Likewise a value ends at exactly 1, except for
            // OutFlash, whose end is left to Eased.
            if (step.nested)
                step.nested->MoveTo(step.isDone ? step.nested->WholeLength() : now - step.start);
            else if (step.apply)
                step.apply(part >= 1 && step.easing != Easing::OutFlash ? 1 : Eased(step.easing, part, step.amount));
            if (restarts != life) return;
        }
    }

    // On the way back of a loop back and forth: values only, actions run on the way there.
    void ShowBackwards(float now) {
        for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
            // Passing over steps without length also keeps the division below from dividing by 0.
            if (!step->hasBegun || step->seconds <= 0) continue;
            const float within = std::clamp(now - step->start, 0.0f, step->seconds);
            if (step->nested)
                step->nested->ShowValues(within);
            else if (step->apply)
                step->apply(Eased(step->easing, within / step->seconds, step->amount));
        }
    }
    // Finds the place within a loop for a nested tween on its parent's way back, without touching
    // its round or its time. With delay 1, length 2 and 3 loops back and forth, 3.5 is 0.5 into
    // the second loop, which shows the values at 1.5.
    void ShowValues(float now) {
        const float within = std::max(now - delay, 0.0f), lastLoop = static_cast<float>(std::max(loops, 1) - 1);
        // Held to the last loop, or the very end would count as the start of one more: 6 seconds
        // of 3 loops of 2 would give loop 3, where 2 is the last.
        const float loop = length > 0 ? std::min(std::floor(within / length), lastLoop) : 0;
        const float place = std::min(within - loop * length, length);
        ShowBackwards(isBackAndForth && std::fmod(loop, 2.0f) == 1 ? length - place : place);
    }

    void MoveTo(double now) {
        time = now;
        const double within = now - delay;
        // During the delay only the time moves on; not even onStart is called.
        if (within < 0) return;
        const int life = restarts;
        const auto goesOn = [this, life] { return !isOver && restarts == life; };
        if (!std::exchange(hasStarted, true)) Call(onStart);
        const bool isLast = now >= WholeLength();
        // The loop to arrive in, counted from 0: length 2 and 5 seconds give loop 2, with 1 second
        // left in it. At the end it is the last loop, not the one after it.
        const int target = isLast || length <= 0 ? std::max(1, loops) - 1 : static_cast<int>(within / length);
        // Loops in between are played through, so that no action is lost.
        while (round < target && goesOn()) {
            // An odd loop back and forth is not shown to its end here, as the Rewind after it sets
            // the first values anyway.
            if (!isBackAndForth || round % 2 == 0) Show(length);
            if (!goesOn()) return;
            const int next = round + 1;
            // No Rewind before a way back, which needs the steps as begun. Rewind sets `round` to
            // 0, so `next` is worked out before and stored after.
            if (!isBackAndForth || next % 2 == 0) Rewind(true);
            round = next;
        }
        if (!goesOn()) return;
        // In the first loop the product is avoided, because infinity times 0 is not a number.
        const double past = round > 0 ? static_cast<double>(length) * round : 0;  // an endless step makes it infinite
        const float place = isLast ? length : static_cast<float>(within - past);
        if (isBackAndForth && round % 2 == 1)
            ShowBackwards(length - place);
        else
            Show(place);
        if (goesOn()) Call(onUpdate);
        if (isLast && goesOn()) {
            // Set before the call, so that an onComplete which restarts the tween can clear it
            // again.
            isOver = true;
            Call(onComplete);
        }
    }
};

// Never destroyed: what they hold may need other static data.
std::vector<std::shared_ptr<Tween::State>>& Tweens::running = *new std::vector<std::shared_ptr<Tween::State>>;

// It runs without a further call, from the next Tweens::Advance. With neither steps nor delay its
// length is 0 and that first Advance ends it, so steps belong in before then.
Tween::Tween() : state(std::make_shared<State>()) { Tweens::running.push_back(state); }
// The target is the component, not its object, so Tweens::Kill for the object does not match this
// tween.
Tween::Tween(Component& target) : Tween() {
    state->target = &target;
    state->subject = &target.sceneObject();
}
Tween::Tween(SceneObject& target) : Tween() {
    state->target = &target;
    state->subject = &target;
}

Ref<SceneObject> Tween::Subject() const { return state->subject; }

// Begins where everything so far has ended, not just the last step: after one from 0 to 2 and one
// inserted from 1 to 4, the next starts at 4.
Tween& Tween::Add(float seconds, std::function<void()> begin, std::function<void(float)> apply) {
    Step step;
    step.start = state->length;
    step.seconds = std::max(0.0f, seconds);
    step.begin = std::move(begin);
    step.apply = std::move(apply);
    state->AddStep(std::move(step));
    return *this;
}

// A step that moves the transform from where it is at its beginning.
template <class T, class Get, class Set>
static std::pair<std::function<void()>, std::function<void(float)>> Of(Ref<SceneObject> subject, T to, Get get,
                                                                       Set set) {
    // Shared, as `begin` writes it and `apply` reads it. The value is read when the step begins
    // and not when it is added, so moves in a row go on from where the one before has ended.
    auto from = std::make_shared<T>();
    return {[=] {
                if (subject) *from = get(subject->transform());
            },
            [=](float part) {
                if (subject) set(subject->transform(), Lerp(*from, to, part));
            }};
}

Tween& Tween::MoveTo(const Vector3& to, float seconds) {
    auto [begin, apply] = Of(
        Subject(), to, [](Transform& t) { return t.LocalPosition(); },
        [](Transform& t, const Vector3& v) { t.SetLocalPosition(v); });
    return Add(seconds, std::move(begin), std::move(apply));
}
Tween& Tween::MoveToWorld(const Vector3& to, float seconds) {
    auto [begin, apply] = Of(
        Subject(), to, [](Transform& t) { return t.Position(); },
        [](Transform& t, const Vector3& v) { t.SetPosition(v); });
    return Add(seconds, std::move(begin), std::move(apply));
}
Tween& Tween::ScaleTo(const Vector3& to, float seconds) {
    auto [begin, apply] = Of(
        Subject(), to, [](Transform& t) { return t.LocalScale(); },
        [](Transform& t, const Vector3& v) { t.SetLocalScale(v); });
    return Add(seconds, std::move(begin), std::move(apply));
}
Tween& Tween::TurnTo(float to, float seconds) {
    auto [begin, apply] = Of(
        Subject(), to, [](Transform& t) { return t.Angle(); }, [](Transform& t, float v) { t.SetAngle(v); });
    return Add(seconds, std::move(begin), std::move(apply));
}
// Counts from the angle at the beginning of the step and passes on the full sum: from 90, by 720,
// the middle is 450.
Tween& Tween::TurnBy(float degrees, float seconds) {
    auto from = std::make_shared<float>(0.0f);
    return Add(
        seconds,
        [from, subject = Subject()] {
            if (subject) *from = subject->transform().Angle();
        },
        [from, subject = Subject(), degrees](float part) {
            if (subject) subject->transform().SetAngle(*from + degrees * part);
        });
}

static Vector3 Place(const SceneObject& object, bool isWorld) {
    return isWorld ? object.transform().Position() : object.transform().LocalPosition();
}
static void SetPlace(SceneObject& object, bool isWorld, const Vector3& place) {
    isWorld ? object.transform().SetPosition(place) : object.transform().SetLocalPosition(place);
}

// The point between b and c, on the curve that passes a, b, c and d.
static Vector3 Smooth(const Vector3& a, const Vector3& b, const Vector3& c, const Vector3& d, float t) {
    // A Catmull-Rom curve: t of 0 gives b and 1 gives c. The slope at b is half of c - a, which
    // the stretch before also ends with, so the two join without a kink.
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

Tween& Tween::Along(std::vector<Vector3> points, float seconds, bool isWorld, bool isSmooth) {
    // The way is cut into short pieces of known length, so that the speed is even.
    struct Way {
        std::vector<Vector3> points;
        std::vector<float> lengths;  // from the start to each point
    };
    auto way = std::make_shared<Way>();
    const auto subject = Subject();
    return Add(
        seconds,
        [=] {
            if (!subject) return;
            // The way starts from where the object is now, so it can only be measured when the
            // step begins.
            std::vector<Vector3> stops{Place(*subject, isWorld)};
            stops.insert(stops.end(), points.begin(), points.end());
            way->points.clear();
            const int count = static_cast<int>(stops.size()), pieces = isSmooth ? 16 : 1;
            for (int i = 0; i + 1 < count; ++i)
                for (int piece = 0; piece < pieces; ++piece) {
                    const float t = static_cast<float>(piece) / static_cast<float>(pieces);
                    // At both ends of the way the missing neighbour is replaced by the end point
                    // itself.
                    const Vector3& before = i > 0 ? stops[i - 1] : stops[0];
                    const Vector3& behind = i + 2 < count ? stops[i + 2] : stops[count - 1];
                    way->points.push_back(isSmooth ? Smooth(before, stops[i], stops[i + 1], behind, t) : stops[i]);
                }
            // The loop adds only the beginning of each piece, so the end is still missing.
            way->points.push_back(stops.back());
            way->lengths.assign(1, 0);
            for (size_t i = 1; i < way->points.size(); ++i)
                way->lengths.push_back(way->lengths.back() + (way->points[i] - way->points[i - 1]).Length());
        },
        [=](float part) {
            if (!subject || way->points.empty()) return;
            const float length = part * way->lengths.back();
            // Finds the piece in which that length falls. With lengths 0, 3 and 5, a part of 0.8
            // is 4, which is half way from the second point to the third.
            size_t i = std::lower_bound(way->lengths.begin(), way->lengths.end(), length) - way->lengths.begin();
            // At least 1, as a piece needs a point before it, and at most the last point, for
            // easings that go past 1.
            i = std::clamp<size_t>(i, 1, std::max<size_t>(1, way->points.size() - 1));
            if (i >= way->points.size()) return SetPlace(*subject, isWorld, way->points.back());
            const float piece = way->lengths[i] - way->lengths[i - 1];
            // Points that coincide make a piece of length 0, which must not be divided by.
            const float within = piece > 0 ? (length - way->lengths[i - 1]) / piece : 1;
            SetPlace(*subject, isWorld, Lerp(way->points[i - 1], way->points[i], within));
        });
}

// A quadratic Bézier curve: `control` draws the way towards itself without lying on it. Half way,
// it counts for a half and both ends for a quarter each. Unlike in Along, the speed is not evened
// out.
Tween& Tween::Curve(const Vector3& control, const Vector3& end, float seconds, bool isWorld) {
    auto from = std::make_shared<Vector3>();
    const auto subject = Subject();
    return Add(
        seconds,
        [=] {
            if (subject) *from = Place(*subject, isWorld);
        },
        [=](float t) {
            if (subject)
                SetPlace(*subject, isWorld, *from * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t));
        });
}

Tween& Tween::Run(float seconds, std::function<void(float)> apply) { return Add(seconds, {}, std::move(apply)); }
Tween& Tween::Wait(float seconds) { return Add(seconds, {}, {}); }
Tween& Tween::Then(std::function<void()> action) { return Add(0, std::move(action), {}); }

Tween& Tween::Insert(float second, Tween other) {
    // From now on only the parent moves it; left in the list, it would advance twice in a frame.
    std::erase(Tweens::running, other.state);
    Step step;
    step.start = second;
    // Taken once, so loops, delay or steps given to the other tween later do not change the room
    // it has here.
    step.seconds = static_cast<float>(other.state->WholeLength());
    // Lets the nested tween start and complete again in each loop of its parent.
    step.begin = [nested = other.state] { nested->hasStarted = nested->isOver = false; };
    step.nested = std::move(other.state);
    state->AddStep(std::move(step));
    return *this;
}
Tween& Tween::Append(Tween other) { return Insert(state->length, std::move(other)); }
// At the start of the step added last, which may itself be a nested one, so several in a row all
// begin together.
Tween& Tween::With(Tween other) { return Insert(state->last ? state->last->start : 0, std::move(other)); }

// Only for the step added last; without one nothing happens. Nested tweens are not eased as a
// whole.
Tween& Tween::Ease(Easing kind, float amount) {
    if (!state->last) return *this;
    state->last->easing = kind;
    state->last->amount = amount;
    return *this;
}
Tween& Tween::Delay(float seconds) { return state->delay = seconds, *this; }
// Each direction is a loop of its own: 2 back and forth go there and back once.
Tween& Tween::Loop(int times, bool isBackAndForth) {
    state->loops = times;
    state->isBackAndForth = isBackAndForth;
    return *this;
}
Tween& Tween::Idles() {
    state->isIdle = true;
    return *this;
}
Tween& Tween::Speed(float factor) { return state->speed = factor, *this; }
Tween& Tween::Id(std::string id) { return state->id = std::move(id), *this; }
Tween& Tween::Target(Ref<Object> target) { return state->target = target, *this; }
Tween& Tween::OnStart(std::function<void()> action) { return state->onStart = std::move(action), *this; }
Tween& Tween::OnUpdate(std::function<void()> action) { return state->onUpdate = std::move(action), *this; }
Tween& Tween::OnComplete(std::function<void()> action) { return state->onComplete = std::move(action), *this; }

void Tween::Pause() { state->isPaused = true; }
void Tween::Play() { state->isPaused = false; }
// Puts the first values back and waits for the delay again. A finished tween has left the list and
// must go back in, but never twice, or it would advance twice in a frame.
void Tween::Restart() {
    state->Rewind(false);
    state->time = 0;
    state->hasStarted = state->isPaused = false;
    state->isOver = false;
    if (!Contains(Tweens::running, state)) Tweens::running.push_back(state);
}
void Tween::Complete() {
    if (!state->isOver) state->Complete();
}
void Tween::Kill() { state->Kill(); }
bool Tween::IsPlaying() const { return !state->steps.empty() && !state->isOver && !state->isPaused; }
bool Tween::IsOver() const { return state->isOver; }
float Tween::Length() const { return static_cast<float>(state->WholeLength()); }

void Tweens::Advance() {
    // Tweens made meanwhile begin with the next update.
    for (size_t i = 0, count = running.size(); i < std::min(count, running.size()); ++i) {
        // A copy, so that the state outlives an action that changes or clears the list.
        const auto tween = running[i];
        if (tween->IsPointless()) tween->Kill();
        if (tween->isOver || tween->isPaused) continue;
        const float delta = (tween->loops < 0 || tween->isIdle ? IdleTime::delta : Time::delta) * tween->speed;
        try {
            tween->MoveTo(tween->time + delta);
        } catch (const std::exception& error) {
            Log::Exception(error, "a tween");
            // A tween that throws is ended, and the others still get their turn.
            tween->isOver = true;
        }
    }
    // Only after the loop, as removing them earlier would shift the indices; a tween restarted in
    // its onComplete is no longer over and stays.
    TakeIf(running, [](const auto& tween) { return tween->isOver; });
}

template <class Match>
void Tweens::KillWhere(Match match, bool isCompleted) {
    const auto known = running;  // actions may start new ones, which stay
    for (const auto& state : known) {
        // Asked for each in turn, because the actions of one completed before may have ended it.
        if (state->isOver || !match(*state)) continue;
        isCompleted ? state->Complete() : state->Kill();
    }
}
void Tweens::Kill(std::string_view id, bool isCompleted) {
    KillWhere([id](const Tween::State& tween) { return tween.id == id; }, isCompleted);
}
void Tweens::Kill(const Object& target, bool isCompleted) {
    KillWhere([&](const Tween::State& tween) { return tween.target == &target; }, isCompleted);
}
void Tweens::KillAllBut(std::string_view id) {
    KillWhere([id](const Tween::State& tween) { return tween.id != id; }, false);
}
// Paused tweens count. Nested ones do not, since Insert took them out of the list; the same goes
// for Kill.
bool Tweens::Has(const Object& target) {
    return std::any_of(running.begin(), running.end(),
                       [&](const auto& tween) { return !tween->isOver && tween->target == &target; });
}
// Nothing is called or completed. The list is already empty when the old states are released, so
// code run by their destruction finds it in order.
void Tweens::Clear() { std::exchange(running, {}); }
