/*
 * Builds a level and leads it through its opening. Launch creates the maps, the board and the
 * flow, and after a delay StartGame shows the board, then the goal, then starts the flow; each
 * stage hands the next one on as a callback. Boosters and the winning streak come in after the
 * flow has started, or are held back while a lesson is due, with tempListener and areBoostersDue
 * keeping track of that. GameStartAnimationAllDone closes the opening, either directly or from the
 * streak's dialog. The board has to exist before the animations are used, because they belong to
 * it.
 */
#include "match3/levels/NEraseMapController.h"

#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/PlayEvents.h"
#include "match3/levels/dialogs/NM3GameTargetDisplayDialog.h"
#include "match3/levels/screen/NEraseGameDialog.h"
#include "match3/levels/streak/NGameConstantWinBaseDialog.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/ElementArt.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/BoardAnims.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

template <class T>
static void Send(const T& event) {
    NEventManager::Instance()->Send(event);
}

// The extra data is read through _eraseRuntime, as the parameter has been moved from by then.
// Members are initialised in the order of their declaration, so _eraseRuntime must stay declared
// before play.
NEraseMapController::NEraseMapController(LevelPlay runtime, NEraseGameDialog& gameUI, bool isEditor)
    : isEditor(isEditor),
      _eraseRuntime(std::move(runtime)),
      _gameUI(&gameUI),
      play(_eraseRuntime->extraMapData.get()),
      _qiLangTime(NEraseConfig::segConfig().QILANG_IME_STEP) {}

// NEraseLogic calls Release when it ends a play, and the controller is freed later, so Release
// runs twice for such a level and has to bear it.
NEraseMapController::~NEraseMapController() { Release(); }

Ref<NEraseMapController> NEraseMapController::Current() {
    return NEraseManager::Instance().eraseController.As<NEraseMapController>();
}

void NEraseMapController::Release() {
    // Exchanging the listener for an empty one means that a second call does not remove the same
    // one again.
    if (const auto bus = NEventManager::Instance()) bus->RemoveListener(std::exchange(tempListener, {}));
    if (background) background->Destroy();
    if (_eraseMapBoard) _eraseMapBoard->sceneObject().DestroyNow();
}

// A play without extra data gets one shared set of defaults, so flags such as isReplaceLevel can
// be read without a test for null.
const NEraseMapExtraData& NEraseMapController::extraMapData() const {
    static const NEraseMapExtraData defaults;
    return _eraseRuntime->extraMapData ? *_eraseRuntime->extraMapData : defaults;
}
Vector3 NEraseMapController::FestivalCurrencyPosition() const { return _gameUI->GetFestivalCurrencyPosition(); }
void NEraseMapController::HideGoals() const {
    if (_gameUI) _gameUI->HideGoals();  // gone with a player who doesn't wait for the reward
}
// Both accessors go through the board and can be used only once Init has loaded it.
BoardAnims& NEraseMapController::anims() const { return _eraseMapBoard->prefinedAnim(); }
NAnimationPlayer& NEraseMapController::animPlayer() const { return _eraseMapBoard->animPlayer(); }

// The clock ---------------------------------------------------------------------------------------------------------

void NEraseMapController::OnFixedStep() {
    // The flow's timeline advances in fixed steps and stands still once the level has ended or
    // while it is being skipped.
    if (_state != State::ENDED && !_isSkipping) _eraseFlow->timeline.Tick();
}

// Set-up ------------------------------------------------------------------------------------------------------------

void NEraseMapController::Launch() {
    Init();
    const bool hasPages = _eraseMaps.size() > 1;
    if (hasPages) _gameUI->SetHide(true);
    // The length grows with the game speed: 1.5 at speed 1, 3 at speed 2. The board's appearance
    // and the wait before StartGame share this value, so they stay in step.
    const float opening = 1.5f * NEraseManager::Instance().timeScale;
    // A level with several pages or a big map has no such appearance, but waits just as long.
    if (!hasPages && !eraseMap().isBigMap()) {
        HideBoardForAppear();
        MapAppear({}, opening);
    }
    animPlayer().DelayCall(opening, [this, hasPages] { StartGame(hasPages); });
}

void NEraseMapController::Init() {
    const auto& pages = _eraseRuntime->mapDatas();
    std::vector<NEraseMap*> maps;
    for (const auto& page : pages) {
        // The last argument is true for the last page alone. _eraseMaps owns the maps, while the
        // list for the board holds plain pointers to them.
        _eraseMaps.push_back(std::make_unique<NEraseMap>(play, *page, page == pages.back()));
        maps.push_back(_eraseMaps.back().get());
    }
    _eraseRuntime->LoadPage(0, eraseMap());

    _eraseMapBoard = ElementArt::LoadMapBoard<NEraseMapBoard>();
    background = Template::Instantiate("Match3/Prefabs/Background");
    _eraseMapBoard->InitMap(maps);
    _eraseMapBoard->FullFillMap();
    _eraseMapBoard->FixBoardIntoRect(_gameUI->mapArea());
    using Gesture = NGestureRecognizer2d::GestureType;
    _eraseMapBoard->input().RegisterGesture({Gesture::TAP, Gesture::DRAG}, false);
    anims().Init(*_gameUI, *_eraseRuntime);
    anims().SetCurrentMap(eraseMap());
    _eraseMapBoard->dropDriver().Init(eraseMap(), *_eraseMapBoard);

    _eraseFlow = std::make_unique<NEraseFlow>(*_eraseRuntime, anims(), &animPlayer(), this);
    _eraseFlow->isEditor = isEditor;
    _gameUI->Init(*this);
    // A second pass, made when the board, the flow and the screen are there. The index fits both
    // lists because the maps were added in the order of the pages.
    for (size_t i = 0; i < pages.size(); ++i) _eraseMaps[i]->PostInit(*pages[i]);
    _eraseMapBoard->PostInit();
}

// The opening of a page ---------------------------------------------------------------------------------------------

void NEraseMapController::StartGame(bool needShowUI) {
    _state = State::INIT;
    _eraseRuntime->Start();
    _eraseRuntime->goal.SyncPurpleFlower(eraseMap());
    _gameUI->UpdateNewLevel();
    anims().SetCurrentMap(eraseMap());
    // Stays set through the whole opening, until GameStartAnimationAllDone clears it.
    _animPlaying = true;
    HideTapEffect();
    // The stages wait for each other: the board, the goal, then the screen if Launch hid it, and
    // at last DoStartGame.
    _eraseMapBoard->DisplayMap(Bind(this, [this, needShowUI] {
        DisplayLevelTarget(Bind(this, [this, needShowUI] {
            if (!needShowUI) return DoStartGame();
            _gameUI->SetHide(false);
            _gameUI->ShowAnimation(Bind(this, [this] { DoStartGame(); }));
        }));
    }));
}

// The dialog that tells what a coin level is about.
static const char* GoalDialogOf(NGameMode mode, bool isEditor) {
    if (isEditor) return "Game_Target_Display_Dialog";
    if (mode == NGameMode::EXTRALEVEL) return "Game_Extra_Target_Display_Dialog";
    const std::string festival = NFestivalHelper::FestivalArtResId();
    // All three must hold, or the plain dialog is taken; festival art that is chosen but not
    // loaded is not enough.
    const bool isFestive =
        !festival.empty() && NFestivalHelper::IsResourceLoaded(festival) && NFestivalHelper::IsArtForPlayer();
    return isFestive ? "Game_Festival_Target_Display_Dialog" : "Game_Target_Display_Dialog";
}

void NEraseMapController::DisplayLevelTarget(std::function<void()> callback) {
    // With a coin goal the dialog takes over the callback, and the opening waits for it. Otherwise
    // the dialog's close action is run without a dialog and the opening goes on at once.
    if (_eraseRuntime->goal.IsCoinGoal())
        return NUIManager::Instance()
            ->PushDialog<NM3GameTargetDisplayDialog>(GoalDialogOf(_eraseRuntime->gameMode, isEditor))
            ->Init(_eraseRuntime, isEditor, std::move(callback));
    NM3GameTargetDisplayDialog::OnCommonCloseAction();
    callback();
}

void NEraseMapController::DoStartGame() {
    BoardAnims::EndAppearance();
    // The comparison is strict: with M3AnimationShowLevel at 10, a player at level 10 has no bonus
    // mode and one at level 11 has.
    const bool hasBonusMode = !isEditor && _eraseRuntime->isInMainPage() &&
                              NGameRuntime::UserData()->GetLevel() > NGameRuntime::GameConfig()->M3AnimationShowLevel;
    _gameUI->CheckUnlockEnergy(false);
    _eraseFlow->Start(eraseMap(), hasBonusMode);
    // The flow has to be started first, since the boosters are placed through it. If the streak's
    // dialog opens, its callback finishes the opening; if not, that is done here, so it happens
    // once either way.
    const bool isStreakShown = _eraseRuntime->isInMainPage() && PlaceBoosters();
    if (!isStreakShown) GameStartAnimationAllDone();
}

// Now, or after the lesson that begins now, once the tool that it taught has done its work. True when the dialog of the
// winning streak goes on with the opening.
bool NEraseMapController::PlaceBoosters() {
    const bool hasLesson = !isEditor && IsTrue<CouldTriggerLevelFte>();
    if (!hasLesson || extraMapData().isReplaceLevel) return ProcessConstantWinPreAction(true);
    // The end of the lesson just sets a flag. The boosters are placed later, by PlaceHeldBoosters,
    // and not from within this event.
    tempListener =
        NEventManager::Instance()->Listen<FteEnd>(Bind(this, [this](const FteEnd&) { areBoostersDue = true; }));
    return false;
}

void NEraseMapController::PlaceHeldBoosters() {
    NEventManager::Instance()->RemoveListener(std::exchange(tempListener, {}));
    areBoostersDue = false;
    // False, because the opening is already over and must not be finished a second time.
    ProcessConstantWinPreAction(false);
}

// What the player has chosen, and what his winning streak brings.
bool NEraseMapController::ProcessConstantWinPreAction(bool isOpening) {
    const auto reserved = GetIntroPosition();
    // A copy, so that sorting leaves the play's own list as it was.
    auto boosters = _eraseRuntime->usedItems;
    int placed = _eraseFlow->ReplaceBoosterItems(true, boosters, reserved, false);
    SortForPlacement(boosters);
    for (const auto& booster : boosters) {
        // The count is used up booster by booster: with 3 elements placed, one that makes 1 leaves
        // 2, the next that makes 2 leaves 0, and a third is not reported as used, so it costs
        // nothing.
        if (placed < 1) break;
        placed -= static_cast<int>(NEraseDefine::BoosterToElements(booster.boosterName).size());
        const bool isWon = booster.GetType == ReplaceBoosterGetType::RV;
        // A booster won by a video is sent with 0 and is free. For the others -1 leaves it to
        // NEraseGameLogic::OnBoosterUsed to decide whether one is taken.
        Send(UseBoosterItemDone{.success = true, .boosterId = booster.boosterName, .boosterNum = isWon ? 0 : -1});
    }

    if (!extraMapData().constantWinEntry) return false;
    const bool replaces = NGameRuntime::UserData()->constantWinData().winType() != WinType::PRECLEAR;
    const auto cells = _eraseFlow->GetConstantWinAffectZCoordinate(reserved, replaces);
    // Without a free cell there is no dialog that could go on with the opening, so the caller has
    // to do it.
    if (cells.empty()) return false;
    Send(BreakSetEraseTimeScale());
    // The first callback places the streak's boosters on the cells chosen above. The second
    // finishes the opening, unless the boosters had been held back for a lesson.
    NGameConstantWinBaseDialog::Show(
        cells, Bind(this, [this, cells, replaces] { _eraseFlow->ConstantWinBoosterAction(cells, replaces); }),
        Bind(this, [this, isOpening] {
            if (isOpening) GameStartAnimationAllDone();
        }));
    return true;
}

void NEraseMapController::GameStartAnimationAllDone() {
    const float entrance = EntranceOfNewBooster();  // now its button begins it, and notes that it has been
    Send(GameTargetDisplayDialogClosed());
    const bool isReplaceLevel = extraMapData().isReplaceLevel;
    if (!isReplaceLevel) {  // lessons and pop-ups take the screen for opened only now
        Send(DialogPush::Create(_gameUI->dialogName(), Ref<NGameDialogBase>(_gameUI)));
        Send(DialogPushFinish::Create(_gameUI->dialogName()));
    }
    if (IsMainLevel(_eraseRuntime->gameMode)) {
        if (!isReplaceLevel)
            Send(GameLevelPageStarted::Create(Format("{0}_{1}", _eraseRuntime->levelId, _currentPage)));
        BehaviourExt::Delay(animPlayer(), entrance, [] { Send(EraseBoosterUnlockFinished()); });
    }
    if (tempListener && !NIntroManager::Instance()->IsIntroRunning) PlaceHeldBoosters();  // no lesson came after all
    _animPlaying = false;
    _noQiLangTime = 0;
    PlayQiLang();
}

// Lessons wait until a booster or the energy plane that opens in this level has had its entrance.
float NEraseMapController::EntranceOfNewBooster() const {
    std::string shownKey;
    // In the editor the key has no user id. For a user "42" and a booster "in_one_erase" it is
    // "booster42in_one_erase". If several open at this level, the last one in the table counts.
    for (const auto& booster : NTableManager::GetBooster().entries())
        if (booster.UnlockLevel == _eraseRuntime->levelId)
            shownKey = "booster" + (isEditor ? "" : NGameRuntime::UserData()->GetUserId()) + booster.Id;
    // No booster opens here, so what is left is the energy plane, which goes by the player's level
    // and not by that of the play.
    if (shownKey.empty())
        return NGameRuntime::UserData()->GetLevel() == NGameRuntime::GameConfig()->M3EnergyOpenLevel ? 2 : 0;
    if (Settings::GetInt(shownKey) != 0) return 0;
    return NGameRuntime::Feature()->IsFreeBoosterOpen == 1 ? 1 : 2;
}

std::vector<NCoordinate> NEraseMapController::GetIntroPosition() const {
    std::vector<NCoordinate> cells;
    // The lessons are looked up for the last page, counted from 0: level 12 with three pages gives
    // "12_2".
    const std::string page = Format("{0}_{1}", _eraseRuntime->levelId, _eraseRuntime->totalPage() - 1);
    Send(GetGetIntrosLaterTriggle::Create(page, [&](const std::vector<Rect>& blocks) {
        // Each block is spread into its cells: one at (2,3) that is 2 wide and 1 high gives (2,3)
        // and (3,3). Blocks may overlap, so a cell already in the list is not added again.
        for (const Rect& block : blocks)
            for (int x = 0; x < static_cast<int>(block.width); ++x)
                for (int y = 0; y < static_cast<int>(block.height); ++y) {
                    const NCoordinate co{static_cast<int>(block.x) + x, static_cast<int>(block.y) + y};
                    if (!Contains(cells, co)) cells.push_back(co);
                }
    }));
    return cells;
}
