/*
 * Runs one page of a level as a playable board. Start builds the model, the board view and the
 * flow, and play begins once the board has finished displaying. Touches arrive as EraseAction
 * events and become swaps, double taps or booster hits on the flow. The flow calls back through
 * the listener methods when it waits for input, changes area, nears its bonus or ends. While it
 * lives, the board is the erase controller of the shared NEraseManager and sets the global time
 * scale.
 */
#include "devtools/BoardPlay.h"

#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "match3/view/board/ElementArt.h"
#include "match3/view/recipes/BoardAnims.h"
#include "tables/ConfigTables.h"

DESCRIBE(BoardPlay) {}

static std::shared_ptr<NEraseMapExtraData> Settings() {
    auto settings = std::make_shared<NEraseMapExtraData>();
    NEraseManager::Instance().SetEraseMapExtraDataAbTest(*settings);
    return settings;
}

// Members are built in the order the header declares them: play takes a pointer to extraData, and
// map takes play. Reordering the fields would hand out members that aren't built yet.
BoardPlay::Running::Running(std::shared_ptr<const NEraseMapData> page)
    : extraData(Settings()), play(extraData.get()), map(play, *page, true), runtime(0, {page}, {}, extraData) {
    runtime.LoadPage(0, map);
}

void BoardPlay::Start(std::shared_ptr<const NEraseMapData> page, const RectTransform& place, IEraseGameUI& ui) {
    running = std::make_unique<Running>(page);
    auto& [extraData, play, map, runtime, board, flow] = *running;
    auto& manager = NEraseManager::Instance();
    manager.eraseController = this;
    // A timed page runs at normal speed, others at the configured M3Speed. OnDestroyed puts both
    // scales back to 1.
    manager.timeScale = runtime.mode() == NMapMode::TIME ? 1 : NTableManager::GetGameConfigByID(1)->M3Speed;
    Time::scale = manager.timeScale;

    manager.SetMatchBackground(*page, 1);
    Template::Instantiate("Match3/Prefabs/Background", &sceneObject());
    board = ElementArt::LoadMapBoard<NEraseMapBoard>();
    board->sceneObject().SetParent(&sceneObject());
    board->InitMap({&map});
    board->FullFillMap();
    board->FixBoardIntoRect(place);
    using Gesture = NGestureRecognizer2d::GestureType;
    board->input().RegisterGesture({Gesture::TAP, Gesture::DRAG}, false);
    auto& anims = board->prefinedAnim();
    anims.Init(ui, runtime);
    anims.SetCurrentMap(map);
    board->dropDriver().Init(map, *board);
    // The flow keeps working with runtime, anims and the player of the board, so it comes after
    // them.
    flow = std::make_unique<NEraseFlow>(runtime, anims, &board->animPlayer(), this);
    map.PostInit(*page);
    board->PostInit();
    Listen(&BoardPlay::OnAction);
    // Until this callback isPlaying is false, so touches and ticks are ignored while the board
    // appears.
    board->DisplayMap(Bind(this, [this] {
        running->flow->Start(running->map, true);
        isPlaying = true;
    }));
}

void BoardPlay::OnFixedUpdate() {
    if (!isPlaying) return;
    running->flow->timeline.Tick();
    // Time runs out only after the first accepted drag or automatic move, not while the player is
    // still looking.
    if (hasMoved) running->flow->DecreaseTime(Time::delta);
}

void BoardPlay::OnDestroyed() {
    isPlaying = false;
    auto& manager = NEraseManager::Instance();
    // Another board may have become the controller since; its registration and time scale must
    // stay as they are.
    if (manager.eraseController.Get() != this) return;
    manager.eraseController = {};
    Time::scale = manager.timeScale = 1;
}

// The player ------------------------------------------------------------------------------------------------------

void BoardPlay::OnAction(const EraseAction& action) {
    if (!isPlaying) return;
    if (action.eventType == NEraseActionType::DRAG) Drag(action.coordinate, action.direction);
    if (action.eventType == NEraseActionType::TAP) Tap(action.coordinate);
}

void BoardPlay::Drag(NCoordinate from, NDirection way) {
    if (map().CanSwap(from, from + way)) {
        flow().Swap(from, from + way);
        hasMoved = true;
    } else if (const auto* cell = map().GetCell(from); cell && !cell->IsSwapping) {
        // A refused swap is only shown, and not at all for an empty place or a cell already
        // swapping.
        board().animPlayer().AddAnim(board().prefinedAnim().InValidMove(from, way));
    }
}

void BoardPlay::Tap(NCoordinate co) {
    // The booster is taken out before it is used, so it serves one tap, whatever the flow answers.
    if (const auto chosen = std::exchange(booster, nullptr))
        (flow().*chosen)(co);
    else if (!flow().DoubleTap(co))
        board().prefinedAnim().PlayElementTap(co);
}

void BoardPlay::SetAuto(bool playsItself) {
    isAuto = playsItself;
    // The flow may already be waiting and would not ask again, so the first automatic move is
    // started here.
    WaitForInput();
}

// The flow --------------------------------------------------------------------------------------------------------

void BoardPlay::WaitForInput() {
    if (!isAuto) return;
    BehaviourExt::SafeDelay(*this, 0.3f, [this] {
        // All is checked again, since in the 0.3 seconds the game may have ended, or someone may
        // have moved or switched this off.
        if (!isPlaying || !isAuto || !flow().isWaitingForInput()) return;
        hasMoved = true;
        const HintMove move = map().GetHintMove(&runtime());
        // A hint with one cell is an element to set off by a double tap; any other is a swap.
        if (move.cos.size() == 1)
            flow().DoubleTap(move.cos[0]);
        else
            flow().Swap(move.from, move.to);
    });
}

void BoardPlay::EraseEnd(bool success) {
    // Cleared first, so that whoever hears Ended finds the play over.
    isPlaying = false;
    Ended(success);
}

void BoardPlay::WaitForEnterBonusMode() {
    BehaviourExt::Delay(*this, 1, [this] { flow().EnterBonusMode(); });
}

void BoardPlay::AreaClear(bool doClear) {
    BehaviourExt::Delay(*this, doClear ? 1.5f : 0.5f, [this] {
        // The next area starts only when the board has finished moving there.
        board().MoveToArea(map().currentSubArea(), map().nextSubArea(), Bind(this, [this] { flow().NextArea(); }));
    });
}
