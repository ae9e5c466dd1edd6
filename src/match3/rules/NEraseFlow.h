#pragma once

#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/rules/FallingPieces.h"
#include "match3/rules/IEraseFlowListener.h"
#include "match3/rules/NTimelineExecutor.h"

// Runs the turns of one play: it takes the player's moves and boosters, drives the chain of matches, erases and falls
// that follows through the timeline, and decides when the chain is over and what comes then.
//
// Who makes one owns the board, the play's data and the catalogue, calls `timeline.Tick()` once for each tick, and
// hears from it as its listener. Nothing waits for a picture: with the empty catalogue a loop of ticks plays the same
// game.
//
// Every change of the board takes one road. A message is delivered to the elements of its cells (DealOnePattern), their
// handlers fill a response, and PlayRsp applies it; the follow-up messages in it are queued as match segments.
class NEraseFlow {
public:
    enum class BonusMode { INIT, WAITING, RUNNING };
    static constexpr float ComboMaxInterval = 1.5f;  // seconds of game time

    explicit NEraseFlow(NEraseRuntimeData& runtime, NPredefinedAnim& catalogue, IAnimationPlayer* animPlayer = nullptr,
                        IEraseFlowListener* listener = nullptr);
    NEraseFlow(const NEraseFlow&) = delete;

    // --- What a play consists of --------------------------------------------------------------------------------
    NEraseRuntimeData& runtime;
    NTimelineExecutor timeline;
    FallingPieces falls{*this};
    NEraseMap& eraseMap() const { return *map; }
    const NEraseMapExtraData& extraMapData() const;  // defaults when the play has none
    NPredefinedAnim& prefinedAnim() const;           // the catalogue, or an empty one while it is switched off
    void AddAnim(Anims anims) const;                 // to the animation player
    ResponsePtr NewResponse();                       // an empty one

    // --- Life -----------------------------------------------------------------------------------------------------
    void Start(NEraseMap& map, bool hasBonusMode);  // again for each later page
    void ForceEndGame();                            // the player leaves
    void Continue();                                // after moves or seconds were bought
    void NextArea();                                // the listener's answer to AreaClear
    bool EnterBonusMode();                          // and to WaitForEnterBonusMode; false when nobody waits for it
    void DecreaseTime(float seconds);               // on pages with a time limit
    void DisableDrop() { dropEnable = false; }      // for tests of single rules

    // --- The player: each answers whether it was accepted -----------------------------------------------------------
    bool Swap(NCoordinate from, NCoordinate to);  // a refused swap still plays, and goes back
    bool DoubleTap(NCoordinate co);
    bool Spade(NCoordinate co);       // the hammer
    bool BoomSet(NCoordinate co);     // the bomb
    bool CrossErase(NCoordinate co);  // a row and a column
    bool LineEraseH(NCoordinate co);
    bool LineEraseV(NCoordinate co);
    bool Shuffle(NCoordinate co);

    // --- Boosters brought into the level ----------------------------------------------------------------------------
    using CellNames = std::vector<std::pair<NCoordinate, NElementName>>;
    // How many were placed.
    int ReplaceBoosterItems(bool isPreBooster, std::vector<ReplaceBooster> boosters,
                            const std::vector<NCoordinate>& except, bool boosterBeside);
    CellNames GetConstantWinAffectZCoordinate(const std::vector<NCoordinate>& except, bool replace);
    void ConstantWinBoosterAction(const CellNames& cells, bool replace);

    // --- State ------------------------------------------------------------------------------------------------------
    bool isRunning() const { return running; }
    bool isWaitingForInput() const { return waitingForInput; }
    bool isBonusModeWaiting() const { return bonusMode == BonusMode::WAITING; }
    bool isInBonusMode() const { return bonusMode == BonusMode::RUNNING; }
    int operationRound() const { return map->play.operationRound; }  // moves on the current area
    int comboEraseRound() const { return combo; }
    int autoEraseRound() const { return autoErases; }  // batches of automatic matches since it last waited
    void SetAutoEraseRound(int round);                 // 0 once they have been praised
    bool IsBonusAutoEraseReachMax() const { return isInBonusMode() && autoErases >= bonusAutoEraseMax; }
    bool operatableWhileSegmentsNotEmpty() const { return operationBlockCount == 0; }

    bool hintPlayedThisRound = false;   // the hint's sound comes once for each wait
    int movesUnderWay = 0;              // accepted, and not yet taken off
    unsigned operationBlockCount = 0;   // above 0 the player cannot act and no match is looked for
    bool isEditor = false;              // also bot runs: no statistics
    bool IsAiRun = false;               // pieces match only once the whole board rests
    bool IsForecasting = false;         // what happens now will be undone: nothing lasting may change
    std::vector<int> erasedPhoneLines;  // one for each phone; -1 once its line has gone on
    CellNames waitForGenCos;            // cells that a hat is about to fill
    std::vector<NCoordinate> ToyBoxTakenCos;

    // --- For segments and stabilisers -------------------------------------------------------------------------------
    void DealOnePattern(const NEraseMsg& message, NEraseMsgResponse& response);
    const std::vector<NEraseElement*>& PlayRsp(NEraseMsgResponse& response);  // the elements that it made
    void InsertMsgsToTimeline(std::span<const NEraseMsg> messages);
    const std::vector<NEraseElement*>* DropOneSeg(bool& isDropFinished);  // null: nothing moved
    Messages AutoMatchPattern();
    void TryToAutoMatchPattern(NEraseElement& landed);
    int Combo();
    void CountMove() {
        --movesUnderWay;
        runtime.DoMove();
    }
    void ChainOver(bool initChain);

private:
    // Turns.
    void BeginOperation();
    void EnterGenerated(NEraseElement& element);
    void CountAutoErase();
    void SetBonusMode(BonusMode mode);
    void WaitForInput();
    void BonusModeChain();
    void EndGame(bool success);

    // Boosters.
    NEraseElement* BeginBooster(NCoordinate co, MsgName msg);
    bool LineErase(NCoordinate co, bool isRow);
    void ConstantWinBoosterReplace(const CellNames& cells);
    void PreClear(const CellNames& cells);

    // Responses.
    bool IsCounted() const;
    void CountResponse(const NEraseMsgResponse& response);
    void Collect(NElementName name);
    void IncreaseCurrency(NEraseElement& element);
    void IncreaseFestivalCurrency(NEraseElement& element);
    void IncreaseBakeCakeFork(NEraseElement& element);
    void EraseElement(NEraseElement& element);
    void TakeOff(NEraseElement& element);
    void PutOn(NEraseElement& element, NCoordinate co);
    void GenerateElement(const NEraseMsgResponse::GenData& gen, NEraseMsgResponse& response);
    void ModifyElement(const NEraseMsgResponse::ModifyData& modify, NEraseMsgResponse& response);
    void CheckDecorationAreas();
    void OpenDecorationArea(DecorationArea& area);

    NPredefinedAnim& catalogue;
    IAnimationPlayer* const animPlayer;  // null: nobody watches
    IEraseFlowListener* const listener;  // null: bonus mode begins at once
    NEraseMap* map = nullptr;
    BonusMode bonusMode = BonusMode::INIT;
    bool running = false, hasBonusMode = false, waitingForInput = false, dropEnable = true;
    int combo = 1, autoErases = 0, bonusAutoEraseMax = 0;
    double lastCombo = 0;  // game time
};
