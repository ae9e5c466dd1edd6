#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/levels/dialogs/M3Target.h"
#include "ui/dialogs/NGameDialogBase.h"

// The base of all dialogs from which a level is started: it loads the boards of the level, and shows its title, how
// hard it is, and its goals. Without a board the log tells why, and nothing is filled.
class NM3StartBaseDialog : public NGameDialogBase {
    DESCRIBED(NM3StartBaseDialog, NGameDialogBase)

public:
    // `id`: the level, or the stage of a weekly challenge with the index of the level in it.
    virtual void Init(NGameMode mode, int id, int index);

    NEraseExitOption exitOption{};  // how a play ended that is tried again

protected:
    NGameMode mode = NGameMode::NORMAL;
    int levelId = 0, stageId = 0, stageLevelindex = 0;
    LevelPages eraseMapDatas;
    bool isCoinLevel = false, isGemLevel = false;

    // The steps of Init, for those that begin otherwise.
    int LoadBoards();  // answers how hard the level is; -1 where that means nothing
    void InitLevelDifficulty(int levelDifficulty);
    void InitTitle(int levelDifficulty);
    void InitTargets();  // the sum of all boards

    Ref<Text> normalLevelTitle;

private:
    std::vector<Ref<M3Target>> targets;
    Ref<SceneObject> normalLevelGo, hardLevelGo, superHardLevelGo;
    Ref<Text> hardLevelTitle, superHardLevelTitle, hardTitle, superHardTitle;
    Ref<SceneObject> masterTitleRoot;
};
