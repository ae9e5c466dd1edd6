#pragma once

#include "engine/base/Object.h"
#include "engine/draw/Pixels.h"

class DrawList;
class Texture;

// The graphics device as the rest of the engine sees it, and what it holds. It is opened by the first need: for the
// window when there is one, else for pictures alone.
class Gpu {
public:
    // Draws the commands, what is meant for the screen into `screen` when it is given. False, with one line in
    // the log, where no device can be had.
    static bool Submit(const DrawList& list, const Texture* screen = nullptr);

    // Counts as a Submit of what was drawn last, and draws nothing. False when its textures have changed.
    static bool Repeat(const DrawList& list);

    // A part of what was drawn into a texture, from its top left. Empty without a device.
    static Pixels Read(const Texture& target, int x, int y, int width, int height);

    // Before a window is made, and with its handle; null when it closes. Its context is made anew.
    static void PrepareWindow();
    static void SetWindow(void* window);
    static void SetVerticalSync(bool isOn);
    static void Show();  // what was drawn for the screen

    // Makes the next of the programs that most pictures need, so that none waits for it. False when all are there, and
    // before anything was drawn.
    static bool WarmUp();

    static bool IsComplete();  // what it has drawn lacks no picture, see Drawing::Frame

    // For measurements without a window: a stand-in that takes, keeps and frees textures as a device does, and draws
    // nothing. Drawing::hasWindow makes it get the frames of a window.
    static void UseStandIn(bool isUsed);

    // Starts over with a new context. Textures get there again as they are drawn.
    static void Restart();

    static unsigned Submits();     // so far, beginning at 100
    static size_t TextureBytes();  // of all textures that it holds

    // For textures: the device's name for one, which it gets when it is first drawn, and its end. 0: it can't be drawn.
    static unsigned Upload(const Texture& texture);
    static unsigned Shown(const Ref<Texture>& texture);  // the same; what can wait is 0 until it is decoded
    static bool Has(const Texture& texture);
    static void Forget(const Texture& texture);

    // Beside the main thread, so that no frame waits for it: gives the device a picture, which a texture then takes.
    struct Given {  // nothing where there is no device, or it takes pictures from the main thread only
        unsigned name = 0, context = 0;
    };
    static Given Give(const Pixels& pixels, bool isRepeated, bool isAtlas);
    static bool Take(const Texture& texture, const Given& given);  // false: it isn't there, or was lost meanwhile
    static void Drop(const Given& given);                          // nobody takes it

private:
    static bool IsLeftOut(const Ref<Texture>& texture);
};
