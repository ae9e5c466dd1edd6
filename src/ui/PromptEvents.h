#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "ui/ScreenFadeType.h"

// What the layer on top of everything shows: tips, pictures, and the cover of a change of scenes.

struct PromptShowTip : NGameEventBase<PromptShowTip> {  // nothing is shown while the tutorial runs
    std::string text;                                   // an id of the string table, or the words
};
struct PromptIntroShowTip : NGameEventBase<PromptIntroShowTip> {  // of the tutorial itself
    std::string text;
};
struct CloseTip : NGameEventBase<CloseTip> {};

// A picture of praise. Calls back with its name when it is gone.
struct PromptShowImage : NGameEventBase<PromptShowImage> {
    std::string text;
    std::function<void(const std::string&)> callback;
};

// Covers the screen, lets the scenes change behind the cover, and shows them.
struct ScreenFade : NGameEventBase<ScreenFade> {
    ScreenFadeType fadeType = ScreenFadeType::M3_BACK_TO_ROOM;
    std::function<void(std::function<void()> uncover)> onFadeInFinish;  // whoever gets it must call `uncover`
    std::function<void()> onFadeOutFinish;
    std::string assignFadeOutAnimName, assignTemplatePath;  // "": those of the type
};
struct ScreenFadeState : NGameEventBase<ScreenFadeState> {
    bool hasScreenFade = false;
};

// The decoration panel hides what else is important on the main screen.
struct ShowOrHideImportantElementsMask : NGameEventBase<ShowOrHideImportantElementsMask> {
    bool isShow = false;
    bool isPlusFollow = false;  // the plus of the energy counter, too
};
