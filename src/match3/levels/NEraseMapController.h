#pragma once

#include <memory>

#include "match3/levels/LevelEvents.h"
#include "match3/model/ErasePlay.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseMap.h"
#include "match3/rules/IEraseFlowListener.h"
#include "match3/rules/NEraseFlow.h"

class BoardAnims;
class NEventListener;
class NAnimationPlayer;
class NEraseElementView;
class NEraseGameDialog;
class NEraseMapBoard;

// The running level: the boards of its pages, how they look, and the turns of the rules on them. NEraseLogic makes one
// for each play and feeds it frames and steps; the player's moves come through here, and from here the play ends, once.
//
// Everybody finds it as NEraseManager::eraseController.
class NEraseMapController : public Object, public IEraseController, public IEraseFlowListener {
public:
    // INIT: nothing was done yet on this page, so its clock stands.
    NESTED_ENUM(State, INIT, RUNNING, PAUSED, BONUS_TIME, ENDED)

    NEraseMapController(LevelPlay runtime, NEraseGameDialog& gameUI, bool isEditor);
    ~NEraseMapController() override;
    static Ref<NEraseMapController> Current();  // none between plays

    void Launch();  // once
    void OnFixedStep();
    void OnFrame();
    void Release();  // the board goes at once

    // --- What others ask --------------------------------------------------------------------------------------------
    const LevelPlay& eraseRuntime() const { return _eraseRuntime; }
    NEraseMap& eraseMap() const { return *_eraseMaps[static_cast<size_t>(_currentPage)]; }  // of the current page
    NEraseFlow& eraseFlow() const { return *_eraseFlow; }
    NEraseMapBoard& eraseMapBoard() const { return *_eraseMapBoard; }
    const NEraseMapExtraData& extraMapData() const override;
    State state() const { return _state; }
    bool animPlaying() const { return _animPlaying; }  // an opening, or the way to another page or part
    bool isSkipping() const { return _isSkipping; }
    bool isWaitingForInput() const { return _eraseFlow->isWaitingForInput(); }
    bool boosterButtonPressed() const { return _boosterButtonPressed; }
    NCoordinate boosterHintCoordinate() const { return _boosterHintCoordinate; }
    bool IsInBonusTime() const { return _state == State::BONUS_TIME; }
    Vector3 FestivalCurrencyPosition() const;
    void HideGoals() const;                           // the reward takes their place
    std::vector<std::string> GetMapAllGroup() const;  // names of the groups on this page, for its help
    const bool isEditor;

    // --- The player: NEraseMapControllerInput.cpp -------------------------------------------------------------------
    bool canOperate() const;
    bool IsMoveAwaited() const;  // the board rests, too; who asks canOperate in vain is noted in the log
    bool HasMoveLeft() const;    // beyond the moves that are not over yet
    bool DragElement(NCoordinate co, NDirection dir);
    bool SingleTapElement(NCoordinate co);  // whether it was a move
    bool Swap(NCoordinate a, NCoordinate b);
    bool DoubleTap(NCoordinate co);
    void HideTapEffect();

    bool CanUserBooster() const;
    void OnBooster(const std::string& id);  // the next tap on the board uses it
    void OnEndBooster();
    bool BoosterTapElement(NCoordinate co, std::string& boosterId);
    void CheckBoosterHint();
    void HideBoosterHint();
    void HideHintEffect();
    void SetQuickHintMode();  // a lesson wants the next hint at once

    void Pause(bool disableInput);
    void Resume();

    // --- On and out: NEraseMapControllerEnd.cpp ---------------------------------------------------------------------
    // So many more moves or seconds are there.
    void Continue(int added, const std::vector<ReplaceBooster>& boosters, bool boosterBeside);
    void EndGame(NEraseExitOption option);  // the player gives up
    Routine SkipBonusMode();                // run by whoever outlives the dialogs: RoutineExtensions
    void SecureWin();                       // the game may end: a won level is rewarded at once
    bool HasWonCoins() const;               // the time of a coin level was up: the player can't lose it any more

    // --- The board comes and goes: NEraseMapControllerEffects.cpp ---------------------------------------------------
    void MapDisappear(std::function<void()> callback);
    // All is there by then, in so many seconds, unless the show takes longer.
    void MapAppear(std::function<void()> callback, float until = 0);
    void HideBoardForAppear();
    float Spread(NCoordinate co) const;  // delays in seconds: from the middle outwards
    float Gather(NCoordinate co) const;  // from the rim inwards
    float ObliqueBelow(NCoordinate co) const;

private:
    template <class Action>
    void ForEachView(Action action) const;  // of an element on this page, once for each

    static constexpr float _selectDuration = 1.35f;  // seconds in which a second tap sets a special off
    static constexpr float _appearAnimTime = 0.8f;

    // Opening.
    void Init();
    void StartGame(bool needShowUI);
    void DisplayLevelTarget(std::function<void()> callback);
    void DoStartGame();
    bool PlaceBoosters();
    void PlaceHeldBoosters();
    bool ProcessConstantWinPreAction(bool isOpening);
    void GameStartAnimationAllDone();
    float EntranceOfNewBooster() const;  // seconds
    std::vector<NCoordinate> GetIntroPosition() const;

    // Input.
    bool SingleTap(NCoordinate co);
    void Select(NCoordinate co, const NEraseCell& cell);
    void OnOperate();
    void UpdateTapEffect();
    bool IsInHintState() const;
    void HintErase();
    void EndHint();
    bool IsCanPlayQiLang() const;
    void PlayQiLang();
    bool TriggerPraise();

    // The rules report.
    void EraseEnd(bool success) override;
    void WaitForEnterBonusMode() override;
    void WaitForInput() override;
    void AreaClear(bool doClear) override;

    void NextPage();
    void MoveToNextArea();
    void TryContinueGame(std::function<void()> callback);
    void EndStep(bool success);
    bool HasMetGoals() const;
    void NoteWin() const;
    void FollowGoals() const;
    bool IsTimedCoinLevel() const;
    void ShowSuccess(std::function<void()> callback);
    void Finish(bool success);
    void ExitMap(bool success, NEraseExitOption option);
    void LeaveScreen();
    void CloseScreen();
    void SendFinish(bool success, NEraseExitOption option);
    void DoSkipBonusMode();
    void HidePictures();
    void RunBonusTime(int ticks);
    void CheckSkipEnd();

    const LevelPlay _eraseRuntime;
    const Ref<NEraseGameDialog> _gameUI;

    // What the views show lies in the play, so the board goes before it.
    ErasePlay play;
    int _currentPage = 0;
    std::vector<std::unique_ptr<NEraseMap>> _eraseMaps;
    Ref<NEraseMapBoard> _eraseMapBoard;
    Ref<SceneObject> background;
    std::unique_ptr<NEraseFlow> _eraseFlow;
    BoardAnims& anims() const;
    NAnimationPlayer& animPlayer() const;

    State _state = State::INIT, _stateBeforePause = State::INIT;
    bool _animPlaying = false;
    bool _isWon = false;                           // the player sees that he has won
    bool _hasFinishGame = false;                   // it is settled how the play ends
    bool _isFinishTold = false;                    // everybody knows it, and what is won is granted
    std::function<void()> _ending;                 // while the player is asked whether he goes on
    bool _isSecuring = false;                      // nobody is asked any more
    float continueProtectTime = -1;                // seconds without input after a continue
    std::shared_ptr<NEventListener> tempListener;  // for the end of the lesson that the boosters wait for
    bool areBoostersDue = false;                   // it is over

    bool _boosterButtonPressed = false;  // one is armed
    std::string _boosterId;
    NCoordinate _boosterHintCoordinate = NCoordinate::invalid;
    std::string _hintBoosterId;

    NCoordinate _lastTapCoordinate = NCoordinate::invalid;  // the selected cell
    double _selectTime = -1;                                // when a special was selected
    float _hintTime = 3, _noOperationTime = 0;              // idle seconds until a hint, and so far
    float _qiLangTime, _noQiLangTime = 0;                   // the same for the wave along turned cells

    bool _isSkipping = false, _skipSimFinished = false, _skipAnimFinished = false;
};
