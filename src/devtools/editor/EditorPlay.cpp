/*
 * Starts a level from the editor, ends it and lets a bot play it. PlayGame hides the editing
 * board, then sends the start event with the level's data; ReturnEdit sends the end event, with
 * CANCEL as its reason; AIMove works on the running level. They reach the game through shared
 * managers, events and NEraseMapController::Current.
 */
#include "devtools/PlaneInfo.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/sound/NAudioManager.h"
#include "userdata/queries/Switches.h"

namespace NMatch3Editor {

void NEditorEraseDialog::PlayGame(std::shared_ptr<const NEraseMapData> data, std::vector<ReplaceBooster> usedItems) {
    SetMode(EditorMode::Play);
    NUIManager::Instance()->ClearDialogs();
    NAudioManager::Instance()->PreloadAudio(WhereAudioPlay::Game);
    auto& manager = NEraseManager::Instance();
    manager.SetMatchBackground(*data, 1);
    const auto extraData = runs.MakeExtraData(data);
    extraData->isEnergyPlaneSupport = NGameTableTools::IsEnergyPlaneSupport() && data->targets.size() < 3;
    NEventManager::Instance()->Send(EraseStartGame::CreateEditor(1, data, std::move(usedItems), extraData));
    // Looked up after the start event, because the level to attach PlaneInfo to is the one now
    // running; with none, the step is skipped.
    if (const auto level = NEraseMapController::Current())
        level->eraseMapBoard().sceneObject().AddComponent<PlaneInfo>().Init(
            level->eraseFlow(), level->eraseMapBoard().currentMapGrid().groundView());
}

void NEditorEraseDialog::SetMode(EditorMode mode) {
    _mode = mode;
    _mapController->eraseMapBoard()->sceneObject().SetActive(mode == EditorMode::Edit);
    _background->SetActive(mode == EditorMode::Edit);
}

void NEditorEraseDialog::ReturnEdit() {
    NUIManager::Instance()->ClearDialogs();
    NAudioManager::Instance()->StopAudios();
    NEventManager::Instance()->Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
}

// The bot takes a turn. Each time the board rests it takes the next one.
void NEditorEraseDialog::AIMove() {
    const auto level = NEraseMapController::Current();
    // Moves are made just while the level waits for input; otherwise the call does nothing.
    if (!level || !level->isWaitingForInput()) return;
    _ai.SetAiLevel(runs._aiLevel);
    _ai.Init(level->eraseFlow());
    if (const auto move = _ai.GetMove()) move->Play(*level);
}

}  // namespace NMatch3Editor
