/*
 * Advances the clocks and calls components, routines, tweens and drawing once a frame. A component
 * comes in through Hook, waits in the list of starts until RunStarts has started it, and then
 * takes its places in the hook lists, which are walked by index and closed up only behind a walk.
 * Destruction has two stages: what was marked gets its last hooks late in the frame, and its
 * memory passes through the graveyard to be freed in portions. Of the state shared here, just the
 * posted actions are guarded by a lock.
 */
#include "engine/scene/Loop.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <mutex>

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioDevice.h"
#include "engine/template/Template.h"
#include "engine/ui/Pointers.h"

using Hooks = Component::Hooks;
using routine::Wait;

bool Loop::isQuitting = false;
double Loop::fixedTime = 0;
bool Loop::isCovered = false, Loop::isAway = false;
// The second value is the list's own slot in Component::places. Two lists with the same slot would
// overwrite each other's places.
Loop::HookList Loop::fixedUpdates{Hooks::FixedUpdate, 0, "OnFixedUpdate", &Component::OnFixedUpdate};
Loop::HookList Loop::updates{Hooks::Update, 1, "OnUpdate", &Component::OnUpdate};
Loop::HookList Loop::lateUpdates{Hooks::LateUpdate, 2, "OnLateUpdate", &Component::OnLateUpdate};
std::vector<Ref<Component>> Loop::starting;
std::vector<Ref<SceneObject>> Loop::destroyedObjects;
std::vector<Ref<Component>> Loop::destroyedComponents;
std::vector<std::unique_ptr<Object>> Loop::graveyard;

void Loop::HookList::Add(Component& component) {
    // A place of 0 or more means that it is in the list already, so hooking a component twice
    // doesn't make its hook run twice.
    if (!(component.Class().hooks & hook) || component.places[index] >= 0) return;
    component.places[index] = static_cast<int>(components.size());
    components.push_back(&component);
}

void Loop::HookList::Remove(Component& component) {
    int& place = component.places[index];
    if (place < 0) return;
    components[place] = nullptr;
    place = -1;
    ++holes;
}

void Loop::HookList::Run() {
    // The count is taken once: what a hook adds gets its first call in the next run. The index
    // stays good when the vector grows, as an iterator would not.
    for (size_t i = 0, count = components.size(); i < count; ++i) {
        Component* component = components[i];
        if (!component) continue;
        try {
            (component->*call)();
        } catch (const std::exception& error) {
            Log::Exception(error, std::string(component->ClassName()) + "::" + name);
        }
    }
    // Closes the holes and keeps the order: of A, none, C with one hole, C moves from place 2 to 1
    // and the size becomes 2. The places must follow, or Remove would empty somebody else's.
    if (holes == 0) return;
    holes = 0;
    size_t kept = 0;
    for (Component* component : components) {
        if (!component) continue;
        component->places[index] = static_cast<int>(kept);
        components[kept++] = component;
    }
    components.resize(kept);
}

void Loop::Hook(Component& component) {
    // RunStarts comes back here once hasStarted is set, so no update reaches a component before
    // its start.
    if (!component.hasStarted) {
        starting.push_back(&component);
        return;
    }
    fixedUpdates.Add(component);
    updates.Add(component);
    lateUpdates.Add(component);
}

void Loop::Unhook(Component& component) {
    fixedUpdates.Remove(component);
    updates.Remove(component);
    lateUpdates.Remove(component);
}

static std::mutex postedMutex;  // guards the posted actions, never held while one runs
static std::vector<std::function<void()>> posted;

void Loop::Post(std::function<void()> action) {
    const std::lock_guard lock(postedMutex);
    posted.push_back(std::move(action));
}

void Loop::RunPosted() {
    std::vector<std::function<void()>> due;
    {
        const std::lock_guard lock(postedMutex);
        // What an action posts lands in the emptied list and waits for the next frame, so this
        // round comes to an end.
        due.swap(posted);
    }
    for (const auto& action : due) Guarded("a posted action", action);
}

void Loop::RunStarts() {
    // What a start creates, starts in the same round.
    for (size_t i = 0; i < starting.size(); ++i) {
        // A copy, not a reference: a start may add to the list and move its storage.
        const Ref<Component> component = starting[i];
        // One that was switched off and on before its start is listed twice; hasStarted skips the
        // second entry. One that is off now is dropped, and is listed anew when it is enabled.
        if (!component || !component->isHooked || component->hasStarted) continue;
        component->hasStarted = true;
        if (component->Class().hooks & Hooks::Start) Guarded(component->ClassName(), [&] { component->OnStart(); });
        // Asked again, since OnStart may have ended or disabled it. If it was disabled and enabled
        // in there, it has its places already and Add passes over it.
        if (component && component->isHooked) Hook(*component);
    }
    starting.clear();
}

void Loop::RunFixedSteps() {
    const double now = Time::now;
    const float delta = Time::delta;
    // With a step of 0.02, fixedTime at 1.00 and now at 1.05, two steps run, at 1.02 and 1.04, and
    // the remaining 0.01 counts towards the next frame. The small margin keeps rounding from
    // putting off a step that is due.
    while (fixedTime + Time::fixedStep <= now + 1e-9) {
        fixedTime += Time::fixedStep;
        // During a step the clock shows the step's time, so hooks and routine waits reckon with
        // it; the frame's own values are put back behind the loop.
        Time::now = fixedTime;
        Time::delta = Time::fixedStep;
        fixedUpdates.Run();
        Routines::Resume([](const Wait& wait) { return wait.kind == Wait::Step; });
    }
    Time::now = now;
    Time::delta = delta;
}

void Loop::DestroyMarked() {
    // The size is read anew each time, so what a last hook marks in this list still ends in this
    // pass.
    for (size_t i = 0; i < destroyedComponents.size(); ++i) {
        const Ref<Component> component = destroyedComponents[i];
        if (component) component->object->End(*component);
    }
    destroyedComponents.clear();
    for (size_t i = 0; i < destroyedObjects.size(); ++i) {
        const Ref<SceneObject> object = destroyedObjects[i];
        if (object) object->DestroyNow();
    }
    destroyedObjects.clear();

    // Where somebody watches, their memory is freed piece by piece: that of a level would take a whole frame.
    static auto& ended =
        *new std::vector<std::unique_ptr<Object>>;  // never destroyed itself: the process may end first
    std::ranges::move(std::exchange(graveyard, {}), std::back_inserter(ended));
    constexpr int mostInFrame = 500;
    for (int i = 0; !ended.empty() && (i < mostInFrame || !Drawing::hasWindow || isQuitting); ++i) {
        // Each turn either frees one childless object or lifts the last child out of its parent,
        // so no turn frees a whole tree. A parent with two childless children takes five turns:
        // lift, free, lift, free, and then the parent.
        auto* object = dynamic_cast<SceneObject*>(ended.back().get());
        if (!object || object->children.empty()) {
            const auto freed = std::move(ended.back());
            ended.pop_back();
        } else {
            ended.push_back(std::move(object->children.back()));
            object->children.pop_back();
        }
    }
}

// Hooks and handlers must not run frames of their own: lists would change below those that walk them.
struct OneFrame {
    static inline bool isRunning = false;
    OneFrame() {
        // Throwing from the constructor means that the destructor doesn't run, so the flag stays
        // up for the frame that is really running.
        if (std::exchange(isRunning, true)) throw std::logic_error("a frame cannot run within a frame");
    }
    ~OneFrame() { isRunning = false; }
};

void Loop::Frame(double seconds) {
    const OneFrame running;
    ++Time::frame;
    Time::realDelta = static_cast<float>(seconds);
    Time::real += seconds;
    // A hitch counts in full for real, but for steady only up to longestFrame: with a limit of
    // 0.1, a frame of 3 seconds adds 3 to the one and 0.1 to the other.
    Time::steadyDelta = std::min(Time::realDelta, Time::longestFrame);
    Time::steady += std::min<double>(seconds, Time::longestFrame);
    // While covered, game time stands still and no fixed step comes due, but steady goes on, and
    // with it the waits in real time.
    Time::delta = isCovered ? 0 : Time::steadyDelta * Time::scale;
    Time::now += Time::delta;

    Input::BeginFrame();
    IdleTime::Advance();
    RunPosted();
    RunStarts();
    Guarded("touches", Pointers::Dispatch);
    RunFixedSteps();
    RunStarts();
    updates.Run();
    // Waits for a step or the end of the frame get false here; they are resumed in RunFixedSteps
    // and after the late updates.
    Routines::Resume([](const Wait& wait) {
        switch (wait.kind) {
            case Wait::Frame:
                return true;
            case Wait::GameTime:
                return Time::now >= wait.until;
            case Wait::RealTime:
                return Time::steady >= wait.until;
            case Wait::Condition:
                return wait.isOver();
            default:
                return false;
        }
    });
    Tweens::Advance();
    ClipPlayer::AdvanceAll();
    lateUpdates.Run();
    Routines::Resume([](const Wait& wait) { return wait.kind == Wait::FrameEnd; });
    DestroyMarked();
    Guarded("drawing", Drawing::Frame);
    Input::EndFrame();
}

void Loop::Frames(int count, double seconds) {
    while (count-- > 0) Frame(seconds);
}

static void ForAll(SceneObject& object, const std::function<void(Component&)>& call) {
    // The components are gathered before the first call, and each is tested again, as an earlier
    // call may have ended it.
    for (const auto& component : object.GetComponentsInChildren<Component>())
        if (component) Guarded(component->ClassName(), [&] { call(*component); });
}

void Loop::Rest(bool isResting) {
    ForAll(SceneObject::Root(), [isResting](Component& component) { component.OnPause(isResting); });
}

void Loop::Pause(bool isPaused) {
    isAway = isPaused;
    AudioDevice::SetPaused(isPaused);
    // Being away and being covered overlap, and components hear of the first to begin and the last
    // to end. Covered, away, uncovered, back gives one OnPause(true) at the start and one
    // OnPause(false) at the end.
    if (!isCovered) Rest(isPaused);
}

void Loop::Cover(bool isNowCovered) {
    if (isNowCovered == isCovered) return;
    isCovered = isNowCovered;
    AudioDevice::Hold(isCovered);
    if (!isAway) Rest(isCovered);
}

void Loop::ChangeScene(std::string templatePath) {
    Post([path = std::move(templatePath)] {
        // References are gathered first: DestroyNow takes roots out of the list, and its hooks may
        // end others, whose references are then empty.
        std::vector<Ref<SceneObject>> old;
        for (const auto& root : SceneObject::Root().children) old.push_back(root.get());
        for (const auto& root : old)
            if (root && !root->survivesScenes) root->DestroyNow();
        scene = path;
        Template::Instantiate(path);
    });
}

void Loop::Quit() {
    isQuitting = true;
    ForAll(SceneObject::Root(), [](Component& component) { component.OnQuit(); });
}

void Loop::Reset() {
    // Raised first, so that promises dropped on the way post no callbacks and DestroyMarked frees
    // everything in one go. It is lowered again at the very end.
    isQuitting = true;
    auto& root = SceneObject::Root();
    while (root.ChildCount()) root.Child(root.ChildCount() - 1).DestroyNow();
    Routines::Clear();
    Tweens::Clear();
    ProcessState::Reset();
    Input::Reset();
    starting.clear();
    DestroyMarked();
    {
        const std::lock_guard lock(postedMutex);
        posted.clear();
    }
    Time::now = Time::real = Time::steady = fixedTime = 0;
    Time::delta = Time::realDelta = Time::steadyDelta = 0;
    Time::scale = 1;
    Time::frame = 0;
    IdleTime::Reset();
    scene.clear();
    isQuitting = isCovered = isAway = false;
}
