/*
 * Runs the elite tournament's levels on top of the shared level logic. A prepare event sets the
 * board's background and opens the start dialog, a win becomes rank score and moves the tournament
 * on, and leaving shows the ranks on the way out. The play is ended under a covered screen before
 * the rank dialog is asked for, and that dialog is handed the function that leads to the map or
 * home.
 */
#include "match3/levels/NEraseEliteLevelLogic.h"

#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/elite/NEliteLevelHelper.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Levels.h"

DESCRIBE(NEraseEliteLevelLogic) {}

static void SetMatch3Background(int levelId) {
    const auto& level = NEliteLevelHelper::ChooseLevel(levelId);
    // Where no page loads, the background stays as it was.
    if (const auto page = NGameTableTools::LoadOneMap(level._levelFile.value_or("")))
        NEraseManager::Instance().SetMatchBackground(*page, -1);
}

void NEraseEliteLevelLogic::registerEvents() {
    NBaseEraseLevelLogic::registerEvents();
    Listen<ErasePrepareLevel>([this](const auto& event) {
        if (event.GameMode != NGameMode::ELITE) return;
        const int levelId = event.LevelId;
        SetMatch3Background(levelId);
        Send(EraseCheckBoosterUnlock());
        OpenStartDialog(levelId);
    });
}

void NEraseEliteLevelLogic::OnWon(const NEraseRuntimeData& play, int) {
    auto& tournament = NGameRuntime::UserData()->EliteTourData();
    // The score is taken from the current level's data before FinishLevel changes the tournament.
    Send(AddRankScore::Create(tournament.CurrentLevelData().GetLevelScore(), play.UUID));
    tournament.FinishLevel();
}

void NEraseEliteLevelLogic::Leave(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    const bool isToMap = _origin.IsFromMap();
    // A play with this origin leaves the base class's way, without the rank dialog.
    if (_origin.IsHomeFirst()) return NBaseEraseLevelLogic::Leave(reason, popCondition, levelId);

    const auto popUp = [popCondition, levelId] { PopUp(popCondition, levelId); };
    const auto context =
        popCondition == PopCondition::m3_pass ? EMapExploreContext::GameSucceed : EMapExploreContext::GameFailed;
    // Holds copies and not this, so the dialog can keep it and call it later, whatever has become
    // of _origin.
    const std::function<void(std::function<void()>)> goOn = [isToMap, popUp, context](std::function<void()> close) {
        isToMap ? GoBackToMap(context, std::move(close), popUp) : GoBackToHome(std::move(close), popUp);
    };
    CoverScreen([reason, goOn](const Uncover& uncover) {
        const auto bus = NEventManager::Instance();
        bus->Send(EraseEndGame::Create(reason));
        bus->Send(PlayHomeMusic());
        bus->Send(ShowEliteRankDialog::Create(goOn));
        uncover();
    });
}
