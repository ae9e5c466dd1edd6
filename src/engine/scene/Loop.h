#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

// The frame. In this order: input; what was posted; starts; due fixed steps; starts of what those created; updates;
// routines and delays; tweens and clips; late updates; end-of-frame routines; destruction; drawing.
class Loop {
public:
    static void Frame(double seconds);  // of real time since the last frame
    static void Frames(int count, double seconds = 1.0 / 60);
    // From any thread: runs on the main thread at the beginning of the next frame, in the order of posting.
    static void Post(std::function<void()> action);
    // In the next frame all roots end but those that survive scenes, and the template takes their place.
    static void ChangeScene(std::string templatePath);
    static inline std::string scene;   // the template of the scene that stands
    static void Pause(bool isPaused);  // the app goes to the background, with its sound, or comes back
    // Something of the device covers the game: that is paused and its time stands still, but frames go on, and what
    // sounds from now on is heard.
    static void Cover(bool isCovered);
    static bool IsCovered() { return isCovered; }
    static void Quit();
    static bool isQuitting;  // raised before objects are destroyed

    // Destroys everything and starts the process-wide state afresh, for the next test.
    static void Reset();

private:
    friend class Component;
    friend class SceneObject;

    // Components that override one hook, in the order in which they started. Leaving only empties the
    // place, so that the list may change while it runs.
    struct HookList {
        unsigned hook;
        int index;  // into Component::places
        const char* name;
        void (Component::*call)();
        std::vector<Component*> components;
        int holes = 0;

        void Add(Component& component);
        void Remove(Component& component);
        void Run();
    };
    static HookList fixedUpdates, updates, lateUpdates;
    static std::vector<Ref<Component>> starting;
    static std::vector<Ref<SceneObject>> destroyedObjects;
    static std::vector<Ref<Component>> destroyedComponents;
    static std::vector<std::unique_ptr<Object>> graveyard;  // their memory is freed at the end of the frame

    static void Hook(Component& component);
    static void Unhook(Component& component);
    static void RunPosted();
    static void RunStarts();
    static void RunFixedSteps();
    static void DestroyMarked();
    static void Rest(bool isResting);
    static double fixedTime;
    static bool isCovered, isAway;
};
