#pragma once

#include "engine/draw/Pixels.h"
#include "engine/scene/Routine.h"

class DrawList;

// Makes pictures of the scene.
class Drawing {
public:
    // The last step of each frame: draws it on the screen. Without a window there is nobody to see it, and
    // nothing is done. Pictures are decoded beside the main thread, and the screen waits for those that it lacks.
    static void Frame();
    static inline bool hasWindow = false;
    static inline bool canWait = false;  // what is drawn now comes again while it lacks pictures; photos don't
    // A frame that would look like the last one isn't drawn, unless the screen has lost it.
    static void Redraw();
    static inline unsigned drawnFrames = 0;

    // While a scene is made behind a loading screen: frames don't wait for the screen, which shows only some of them.
    static inline bool isHurried = false;
    struct Hurry {  // as long as it lives
        Hurry() { isHurried = true; }
        ~Hurry() { isHurried = false; }
    };
    static inline bool isSkipped = false;  // nobody sees this frame
    static Routine DecodePictures();       // ends when the scene as it is now can be shown

    // While something hides the whole scene: what lies below may lack pictures, and the screen doesn't wait for them.
    static inline int covers = 0;
    struct Cover {  // as long as it lives
        Cover() { ++covers; }
        ~Cover() { --covers; }
        Cover(const Cover&) = delete;
    };
    static bool CanBeShown();  // what was drawn last

    // The commands for everything that all cameras see.
    static void Build(DrawList& list);

    // What the screen shows, at this size or the screen's own. Another shape leaves bars at two sides. Empty,
    // with a line in the log, without a graphics device.
    static Pixels Screenshot(int width = 0, int height = 0);
};
