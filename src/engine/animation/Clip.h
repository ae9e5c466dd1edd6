#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Curve.h"

// A piece of animation, read from "Clips/<path>.xml":
//
//     <clip length="0.3">
//       <curve of="scale" keys="0:0.6 0.2:1.05 0.3:1"/>
//       <curve path="panel/icon" of="active" keys="steps 0:0 0.1:1"/>
//       <event at="0.3" call="OnShown" number="2"/>
//     </clip>
//
// Without a length it ends with its last key or event. loops="yes" repeats it.
struct Clip {
    struct Track {
        std::string path;      // of the object below the player's, "" for that itself
        std::string property;  // see ClipProperty
        Curve curve;
    };
    struct Event {
        float time = 0;
        std::string handler;  // of any component on the player's object
        int number = 0;
    };

    float length = 0;  // seconds
    bool isLooping = false;
    std::vector<Track> tracks;
    std::vector<Event> events;  // by time

    // Read once. None, and a log line, when there is no such file; a bad line in it is logged and skipped.
    static std::shared_ptr<const Clip> Load(std::string_view path);
};

// What clips can change: "x", "y", "z", "scale", "scaleX", "scaleY", "angle", "active", and what others add:
//     static const ClipProperty alpha("alpha", [](SceneObject& object) -> ClipProperty::Setter { ... });
struct ClipProperty {
    using Setter = std::function<void(float)>;
    using Finder = Setter (*)(SceneObject&);  // empty when the object has nothing of the kind

    ClipProperty(const char* name, Finder find);
    static bool Exists(std::string_view name);
    // Several kinds of things may have a property of one name; the object's first one counts. May be empty.
    static Setter Find(std::string_view name, SceneObject& object);
};
