#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"
#include "events/battlepass/BattlePassMode.h"
#include "home/story/IntroEvents.h"
#include "home/story/IntroTargets.h"
#include "home/story/NIntroManager.h"
#include "match3/model/Vocabulary.h"

class NIntroDialog;
class RectTransform;

// Something has happened with which a step may begin.
struct IntroTrigger : NGameEventBase<IntroTrigger> {
    NIntroManager::Trigger trigger{};
    std::string info;    // what has ended, opened or begun; see NIntroBase::param
    IntroGroup group{};  // of a step that has finished
};

// A block of the board, in cells from the lower left. It may begin between two.
struct BoardArea {
    RECORD(BoardArea)
    float x = 0, y = 0, width = 1, height = 1;
    bool Contains(NCoordinate cell) const;
};

// One step of a lesson: the guide says something, the hand points at what to do, and only that can be touched. Steps
// stand one behind the other on the root of a template in Templates/Intro, and NIntroLogic lets them begin in this
// order. What a step lights up and what the player is to tap carry its name: NIntroHighlight, NIntroTargetButton.
class NIntroBase : public NComponentBase {
    DESCRIBED(NIntroBase, NComponentBase)

public:
    // The guide stands beside his words, isn't seen, or stands below them.
    NESTED_ENUM(GuideTheme, WHITE_AVATAR, WHITE, WHITE_SMALL, NONE)
    NESTED_ENUM(GuideSide, LEFT, RIGHT)
    NESTED_ENUM(HandAnim, Point, MoveUpDown, MoveLeft, MoveRight, MoveUp, MoveDown, DoubleTap)
    NESTED_ENUM(ChallengState, ANY, OPEN, CLOSE)
    // What ends a step, beside a tap on its target.
    NESTED_ENUM(FinishOn, dialogPushed, furnitureSelectPushed, mainDecorationAnimDone, mainDecorationBuyAnimDone,
                mainDecorationBuyAnimBegin, priceBecameFree, homeAnimHasCompleted, enterRoomAnimFinished,
                roomListAnimDone, photoButtonHasShown, battlePassRewardAnimPlayed, battlePassDlgClosed,
                mapNodeEventCompleted, mapQuestGotoAnimationCompleted, mapQeustDialogAnimationCompleted,
                prelevelBoosterAnimPlayed, inGameBoosterAnimCompleted, inGameBoosterItemUseDone, propFlyAnimDone,
                blockAnimFinish, swapFinish, doubleTapFinish, matchedAnimDone, enterWaitForInputState,
                enterWaitForInputStateAfterOneMatch)

    // --- Who it is ------------------------------------------------------------------------------------------------
    std::string stepName;
    IntroGroup Group{};
    bool isFirstStep = false;  // of its group
    bool isLevelIntro = false, isExtraLevelIntro = false;

    // --- When it begins (NIntroBaseConditions.cpp) ----------------------------------------------------------------
    NIntroManager::Trigger StartTrigger{};  // None: with anything, once the steps before it are over
    std::string param;                      // what the trigger must tell; "": whatever it is. For counts the least one
    bool dialogPushBegin = false;           // with DialogPush: before that dialog has opened
    std::string boosterOwned;               // the booster that it teaches
    std::string topDialogName;
    bool ShouldExec(const IntroTrigger& event) const;

    // --- What the logic asks --------------------------------------------------------------------------------------
    bool canRepeat = false;
    bool finalStep = false;                    // its end is that of the group
    bool saveStep = false;                     // with its end the group counts as passed
    std::string nextFteName;                   // the lesson to which it leads, in the next frame
    std::vector<BoardArea> coords;             // what is lit up on the board, and can be swapped there
    std::vector<BoardArea> inclickableCoords;  // lit up there only to be looked at
    std::vector<NElementGroup> coordsFrom;     // the first piece of these kinds: coords count from it
    const std::vector<BoardArea>& Areas() const { return _areas; }  // coords, where they lie now

    void Prepare();
    void Execute();
    void Finish();
    void Abort();  // its group ends by another way: nothing stays behind, and nobody is told
    void Pause();
    void Resume();
    bool IsFinished() const { return _finished && !canRepeat; }
    bool IsMaskActive() const;
    Vector2 GetCellCoordinate() const;  // where the hand begins

    static const std::vector<MapNodeIntroTargetInfo>& GetProgramIntroTargetInfos();  // of all steps loaded so far

private:
    // Conditions. 0 and "" ask nothing.
    std::vector<int> abTestGroups;
    std::string conditionStepFinish, passedStory, notPassedStory;  // passedStory: one of several
    std::vector<std::string> ftePassedOr, fteNotPassed;
    int passedStoryOption = 0, progressLevel = 0, reachedLevel = 0, beautyValue = 0, inRoom = 0, notInRoom = 0;
    int roomUnlocked = 0, runningEventId = 0;
    std::string runningEventTag, execWhenButtonVisible;        // the second: of the main screen
    bool festivalGuide = false, festivalButtonOpened = false;  // the first: in a room of the running festival
    int furnNotDecorated = 0;                                  // a place that was bought, and has no style yet
    int furnGroupNotDecorated = 0, furnGroupUnlockedAndDecorated = 0;
    int furnGroupPayable = 0;  // the player has what this place costs
    bool inChallengeM3 = false, checkClickedM3Speed = false, inNormalMasterEliteM3 = false;
    bool breakInCoinLevel = false, exclusiveWithLevelIntro = false, noAchivementClaimed = false;
    ChallengState challengeState{};
    int mapNodeId = 0;                // the place on the exploration map that it is about, which was not passed yet,
    bool mapNodeCheckFinish = false;  // or was
    // Of the battle pass that runs
    bool battlePassEnabled = false, battlePassStartOpened = false, battlePassBuyHelpNotOpened = false;
    bool battlePassLevelIsLessEqualThan = false;  // than battlePassLevelPara
    int battlePassLevelPara = 0;
    bool battlePassNotTaskCompletedOrNewTask = false;
    BattlePassMode battlePassMode = BattlePassMode::None;
    bool IsTriggeredBy(const IntroTrigger& event) const;
    bool SuitsSave() const;
    bool SuitsRoom() const;
    bool SuitsLevel() const;
    bool SuitsBattlePass() const;

    // The guide
    std::string msgTID;
    bool replaceBattleNameToMsg = false, replaceBattleTitleToMsg = false;  // {0} in it is the battle pass, or its event
    std::string avatar;                                                    // a skin of the people; "": Mr Alder
    GuideTheme theme{};
    Vector2 guidePosition{0, -0.5f};  // a part of the screen's size, from its middle: he stands on the lower edge
    Vector2 guidePivot{0.5f, 0};      // the point of what he says that lies there
    GuideSide guideSide{};            // of him: on which his words are; RIGHT mirrors him
    bool showArrow = false;           // what he says points down,
    float arrowOffsetX = 0;           // so far beside its middle
    bool tapToContinue = false;       // a tap anywhere ends the step, once all is said

    // The hand
    bool showHand = true;
    Vector2 handPosition;  // from the middle of what is lit up
    HandAnim handAnim{};
    float handRotation = 0;
    bool isCellCoordinate = false;       // it lies on the board:
    Vector2 handCellCoordinate{-1, -1};  // here, else at a corner of `coords`

    // The dark
    Color maskColor{0, 0, 0, 0.5f};
    bool blockTouch = true;
    bool touchableEqualToHighlight = false;
    bool needIntroButton = false;  // without its button it is stuck

    // Beginning and end
    bool closeAllDialogWhenIsFirst = true, closeFurnitureDialogsWhenIsFirst = false;
    bool nextPanelSetIntro = false, autoChooseFurniture = false, finishImmediately = false;
    IntroSpecial eventWhenTrigger{}, eventWhenFinish{};
    bool allowDrag = true, allowTap = true, allowDoubleTap = true, allowSlide = true;
    std::vector<FinishOn> finishOn;
    std::string dialogPushedPara;           // with dialogPushed: this one
    bool blockEraseAfterMatch = false;      // one move is all
    bool matchedAnimDoneToClearHL = false;  // the first match is seen without the dark

    Ref<NIntroDialog> _layer;                                // shared by all steps
    Ref<RectTransform> _savedMaskArea, _savedTouchableArea;  // announced by their screen
    std::vector<BoardArea> _areas;
    bool _executed = false, _finished = false, _matchedOnce = false;
    int clickCount = 0;

    void OnWake() override;
    void OnUpdate() override;
    void ListenForEnd();
    template <class Event>
    void FinishWith(FinishOn flag);
    void OnClickTarget(const IntroClickTarget& event);
    bool IsMeant(const std::vector<std::string>& steps) const;
    std::string Message() const;
    void RegisterIntroTargetInfo() const;
    bool IsStuck();
    bool FindAreas();  // false: no such piece is there
    void UpdateMask();
    void Clear();
    template <class Mark>
    Ref<Mark> FindMarked() const;
    Ref<RectTransform> _FindHighlight() const;
    Ref<RectTransform> _FindButton() const;
};
