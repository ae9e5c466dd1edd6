/*
 * Starts real levels by sending the events that begin and end them, and lets frames pass so that
 * the board can follow. The constructor loads the tables first, then switches on the logics of the
 * modes that answer these events. Play returns the controller of the new level, which Move and
 * Level also use, so both need a running level.
 */
#pragma once

#include "devtools/bot/NBotAI.h"
#include "match3/levels/NEraseChallengeGameLogic.h"
#include "match3/levels/NEraseEliteLevelLogic.h"
#include "match3/levels/NEraseExtraLevelLogic.h"
#include "match3/levels/NEraseGameLogic.h"
#include "match3/levels/NEraseLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/NEraseMasterLogic.h"
#include "match3/model/NM3UserData.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/mini/NBeginnerEventData.h"

// The game's own levels, played by a player with five hearts whose first week is over. Nothing covers the screen
// between them.
struct LevelTest : GameDialogs {
    LevelTest() {
        NTableManager::ReloadTables("Tables", 0);
        for (const auto* logic : {&NEraseLogic::StaticClass(), &NEraseGameLogic::StaticClass(),
                                  &NEraseMasterLogic::StaticClass(), &NEraseEliteLevelLogic::StaticClass(),
                                  &NEraseChallengeGameLogic::StaticClass(), &NEraseExtraLevelLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        // Adds the difference to the present number, so the player ends up with 5: from 3 hearts
        // it adds 2.
        user->energyData().IncreaseEnergy(5 - user->energyData().curValue(), false);
        user->beginnerEventData().DebugFinish();
    }

    NEraseMapController& Play(int levelId) {
        Send(EraseDirectlyStart::Create(levelId));
        Wait(5);
        return Level();
    }
    static NEraseMapController& Level() { return *NEraseMapController::Current(); }
    void Leave() { Send(EraseEndGame::Create(NEraseEndReason::CANCEL)); }

    // What has begun may still fall and match, on each board for another while.
    static bool Move() {
        // Gives up waiting after 1000 frames, or 20 seconds of play, so a board that doesn't come
        // to rest can't hang the test.
        for (int frames = 0; frames < 1000 && !Level().isWaitingForInput(); ++frames) Frames(1, 0.02);
        NBotAI bot(true);
        bot.Init(Level().eraseFlow());
        const auto move = bot.GetMove();
        // False when the bot finds no move or the move can't be played, which lets callers use it
        // as the condition of a loop.
        return move && move->Play(Level());
    }
    // Reads what would be written to the save, not the value the game works with.
    int SavedHearts() const { return static_cast<int>(user->energyData().ToJson()["curValue"].Integer()); }
};
