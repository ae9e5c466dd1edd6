#pragma once

#include <functional>
#include <memory>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "engine/scene/Routine.h"
#include "match3/model/Vocabulary.h"

class NEraseRuntimeData;
class NGameDialogBase;
class SceneObject;

// Where in a level's road a widget stands.
ENUM(NEraseStep, GameStart = 1, InGame = 2, GameComplete = 4)

struct NEraseStepData {
    NGameMode GameMode = NGameMode::NORMAL;
    int LevelId = 0;
    int Difficulty = 0;
    Ref<SceneObject> place;                   // its widget belongs into this; the layout there does the rest
    std::shared_ptr<NEraseRuntimeData> play;  // the level that was won; none before a level
};

// A widget that another feature puts into a dialog of the levels.
class IEraseStepComponent {
public:
    virtual ~IEraseStepComponent() = default;
    virtual void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) = 0;
    virtual void OnClick() {}
    virtual void PlayAppearAnimation() {}
    virtual void PlayDisappearAnimation() {}
    virtual Routine TryPlayAnimation() { return {}; }

    // The player goes on from a won level. What is to be shown for it once the dialog is closed and the widget gone, or
    // nothing: it calls `then` when the player has seen it, or lets go of it.
    using Present = std::function<void(std::function<void()> then)>;
    virtual Present GoOn() { return {}; }
};

// Its maker, who is asked for every step and position and may answer none. Position 0 is a card beside the dialogs
// before a level (style "level_event") and a line of its own in that of a won level (Well); position 1, there alone, is
// a figure beside the coins (style "level_gain").
class IEraseStepCompHandler {
public:
    virtual ~IEraseStepCompHandler() = default;
    virtual bool IsEnable(NGameMode gameMode) = 0;
    virtual Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                                      NGameDialogBase& dialog) = 0;
};

// A feature has something else to show now: dialogs before a level ask once more.
struct EraseStepCompsChanged : NGameEventBase<EraseStepCompsChanged> {};

// Lets features show something in the dialogs before and after a level, which know nothing of them.
class NEraseStepHelper {
public:
    static bool Register(Ref<IEraseStepCompHandler> handler);  // false, and a line in the log, when it is there already
    static std::vector<Ref<IEraseStepComponent>> TryLoadEraseStepComps(NGameMode gameMode, NEraseStep step,
                                                                       int position, const NEraseStepData& stepData,
                                                                       NGameDialogBase& dialog);
    // What the player is shown between the dialog of a won level and the way home, one after the other.
    static void ShowPresents(std::vector<IEraseStepComponent::Present> presents, std::function<void()> then);
};
