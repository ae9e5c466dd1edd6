#pragma once

#include "engine/base/Object.h"
#include "engine/scene/Routine.h"
#include "match3/model/Vocabulary.h"

class NGameDialogBase;

// Where in a level's road a widget stands.
ENUM(NEraseStep, GameStart = 1, InGame = 2, GameComplete = 4)

struct NEraseStepData {
    NGameMode GameMode = NGameMode::NORMAL;
    int LevelId = 0;
    int Difficulty = 0;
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
};

// Its maker, who is asked for every step and position and may answer none.
class IEraseStepCompHandler {
public:
    virtual ~IEraseStepCompHandler() = default;
    virtual bool IsEnable(NGameMode gameMode) = 0;
    virtual Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                                      NGameDialogBase& dialog) = 0;
};

// Lets features show something in the dialogs before and after a level, which know nothing of them.
class NEraseStepHelper {
public:
    static bool Register(Ref<IEraseStepCompHandler> handler);  // false, and a line in the log, when it is there already
    static std::vector<Ref<IEraseStepComponent>> TryLoadEraseStepComps(NGameMode gameMode, NEraseStep step,
                                                                       int position, const NEraseStepData& stepData,
                                                                       NGameDialogBase& dialog);
};
