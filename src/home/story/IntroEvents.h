#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"
#include "home/story/IntroGroup.h"
#include "match3/model/NCoordinate.h"

class NIntroBase;
class RectTransform;

// What levels and lessons ask and tell each other. Questions are answered during the send.

// What a lesson wants from the level or the home.
ENUM(IntroSpecial, NONE, M3_FULL_ENERGY, SHOW_FURNITURE_ARROW, M3_QUICK_HINT)
struct IntroSpecialEvent : NGameEventBase<IntroSpecialEvent> {
    IntroSpecial eventName = IntroSpecial::NONE;
};

// A step begins to show something, and is over.
struct FteStepStart : NGameEventBase<FteStepStart> {
    Ref<NIntroBase> intro;
    IntroGroup introGroup{};
    std::string introSceneObjName;
};
struct FteStepEnd : NGameEventBase<FteStepEnd> {
    Ref<NIntroBase> intro;
    IntroGroup introGroup{};
    std::string introSceneObjName;
};

// A group of steps begins, and has ended: "intro_level_12".
struct FteStart : NGameEventBase<FteStart> {
    std::string fteId;
    IntroGroup introGroup{};
    std::string introSceneObjName;
};
struct FteEnd : NGameEventBase<FteEnd> {
    std::string fteId;
    IntroGroup introGroup{};
    std::string introSceneObjName;
};

struct FteTriggerNextOne : NGameEventBase<FteTriggerNextOne> {  // the lesson of that template is to begin
    std::string fteName;
};

// The player has tapped what these steps wait for, or only their mask.
struct IntroClickTarget : NGameEventBase<IntroClickTarget> {
    std::vector<std::string> intros;
    bool isMask = false;
};
// What these steps light up, and what the player is to tap, where no mark tells it.
struct IntroUpdateHighlight : NGameEventBase<IntroUpdateHighlight> {
    std::vector<std::string> intros;
    Ref<RectTransform> area;
};
struct IntroUpdateTouchable : NGameEventBase<IntroUpdateTouchable> {
    std::vector<std::string> intros;
    Ref<RectTransform> area;
};
// The furniture that the tutorial gives away costs nothing from now on.
struct PriceBecameFree : NGameEventBase<PriceBecameFree> {};

// A new attempt begins: the lessons of the level may run again.
struct ResetLevelFte : NGameEventBase<ResetLevelFte> {
    bool isExtra = false;
};
struct GameLevelPageStarted : NGameEventBase<GameLevelPageStarted> {
    std::string levelPageId;  // "12_0"
};

struct CouldTriggerLevelFte : NGameEventBase<CouldTriggerLevelFte> {  // whether a lesson of the level begins now
    std::function<void(bool)> callback;
};
struct IsCoordsValidInFTE : NGameEventBase<IsCoordsValidInFTE> {  // whether the running step lets the player act there
    std::vector<NCoordinate> coords;
    std::function<void(bool)> callback;
};
struct QueryBoosterForFte : NGameEventBase<QueryBoosterForFte> {  // the booster that the level's lesson gives away
    int levelId = 0;
    std::function<void(const std::string& boosterId)> callback;
};
// The cells that a later lesson of this page needs as they are, in blocks.
struct GetGetIntrosLaterTriggle : NGameEventBase<GetGetIntrosLaterTriggle> {
    std::string pageId;
    std::function<void(const std::vector<Rect>& cells)> callback;
};

// A tip lies over the running step, which hides meanwhile. `clear`: the step is forgotten.
struct IntroPause : NGameEventBase<IntroPause> {
    bool clear = false;
};
struct IntroResume : NGameEventBase<IntroResume> {};
struct BlockIntro : NGameEventBase<BlockIntro> {};  // each one changes between on and off
