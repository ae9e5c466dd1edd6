#pragma once

#include "core/bus/NLogicBase.h"
#include "home/story/IntroEvents.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/RecordEvents.h"

class NEraseGameDialog;

// Owns the level that is being played: it opens the screen and the running level, feeds it frames, steps and what the
// player does, and clears up after it. There is one play at a time.
class NEraseLogic : public NLogicBase {
    DESCRIBED(NEraseLogic, NLogicBase)

public:
    static NEraseActionType FixActionMaskForFTE(NEraseActionType mask);  // who may double-tap may tap
    static bool IsBoosterOfLesson(const std::string& boosterId);         // the level's lesson introduces it
    static bool IsGivenByLesson(const std::string& boosterId);           // and is running, and gives it away

private:
    Ref<NEraseGameDialog> _gameDialog;  // of the last play, too
    LevelPlay _runtime;
    std::shared_ptr<NEraseMapController> _eraseController;
    NEraseActionType _eraseActionMask = NEraseActionType::ALL;  // what lessons let the player do

    void registerEvents() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;

    void OnStartGame(const EraseStartGame& event);
    void OnStartChallenge(const EraseStartChallenge& event);
    void Open(LevelPlay play, bool isEditor);
    void EndUnFinishedErase();
    void OnEndGame(const EraseEndGame& event);

    void OnAction(const EraseAction& event);
    void UseBooster(const EraseAction& event, EraseRecordAction& step);
    void OnMoveChanged();
    void OnIncreaseMove(const EraseIncreaseMove& event);
    void OnUseBooster(const UseBoosterItemDone& event);
    void OnIntroSpecial(const IntroSpecialEvent& event);
    void OnTimeScale(const SetEraseTimeScale& event);
};
