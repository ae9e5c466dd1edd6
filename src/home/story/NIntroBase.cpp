/*
 * Runs one step of a tutorial, from darkening the screen to telling that it is over. Prepare makes
 * the layer and sets the allowed board moves, Execute publishes the step in NIntroManager and
 * shows the mask, and listeners set up at wake lead to Finish. Since those listeners live longer
 * than the run, _executed and _finished decide whether an event still counts. Finish and Abort
 * share Clear, but only Finish reports the step as finished, which lets others follow.
 */
#include "home/story/NIntroBase.h"

#include <algorithm>

#include "analytics/FunnelEvents.h"
#include "core/scene/LayoutUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/base/Contains.h"
#include "engine/draw/Camera.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/map/MapExploreEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/RoomListEvents.h"
#include "home/story/NIntroDialog.h"
#include "home/story/NIntroLogic.h"
#include "home/story/NIntroMask.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NM3UserData.h"
#include "match3/rules/RuleEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(BoardArea) {
    OPTIONAL_FIELD(x);
    OPTIONAL_FIELD(y);
    OPTIONAL_FIELD(width);
    OPTIONAL_FIELD(height);
}

DESCRIBE(NIntroBase) {
    // Marks and tap events list steps by this name, so a change here has to be made in their lists
    // as well.
    FIELD(stepName);
    OPTIONAL_FIELD(StartTrigger);
    OPTIONAL_FIELD(param);
    OPTIONAL_FIELD(dialogPushBegin);
    OPTIONAL_FIELD(boosterOwned);
    OPTIONAL_FIELD(topDialogName);
    OPTIONAL_FIELD(canRepeat);
    OPTIONAL_FIELD(finalStep);
    OPTIONAL_FIELD(saveStep);
    OPTIONAL_FIELD(nextFteName);
    OPTIONAL_FIELD(coords);
    OPTIONAL_FIELD(coordsFrom);

    OPTIONAL_FIELD(abTestGroups);
    OPTIONAL_FIELD(conditionStepFinish);
    OPTIONAL_FIELD(passedStory);
    OPTIONAL_FIELD(notPassedStory);
    OPTIONAL_FIELD(ftePassedOr);
    OPTIONAL_FIELD(fteNotPassed);
    OPTIONAL_FIELD(passedStoryOption);
    OPTIONAL_FIELD(progressLevel);
    OPTIONAL_FIELD(reachedLevel);
    OPTIONAL_FIELD(beautyValue);
    OPTIONAL_FIELD(inRoom);
    OPTIONAL_FIELD(notInRoom);
    OPTIONAL_FIELD(roomUnlocked);
    OPTIONAL_FIELD(runningEventId);
    OPTIONAL_FIELD(runningEventTag);
    OPTIONAL_FIELD(execWhenButtonVisible);
    OPTIONAL_FIELD(festivalGuide);
    OPTIONAL_FIELD(festivalButtonOpened);
    OPTIONAL_FIELD(furnNotDecorated);
    OPTIONAL_FIELD(furnGroupNotDecorated);
    OPTIONAL_FIELD(furnGroupUnlockedAndDecorated);
    OPTIONAL_FIELD(furnGroupPayable);
    OPTIONAL_FIELD(inChallengeM3);
    OPTIONAL_FIELD(checkClickedM3Speed);
    OPTIONAL_FIELD(inNormalMasterEliteM3);
    OPTIONAL_FIELD(breakInCoinLevel);
    OPTIONAL_FIELD(exclusiveWithLevelIntro);
    OPTIONAL_FIELD(noAchivementClaimed);
    OPTIONAL_FIELD(challengeState);
    OPTIONAL_FIELD(mapNodeId);
    OPTIONAL_FIELD(mapNodeCheckFinish);
    OPTIONAL_FIELD(battlePassEnabled);
    OPTIONAL_FIELD(battlePassStartOpened);
    OPTIONAL_FIELD(battlePassBuyHelpNotOpened);
    OPTIONAL_FIELD(battlePassLevelIsLessEqualThan);
    OPTIONAL_FIELD(battlePassLevelPara);
    OPTIONAL_FIELD(battlePassNotTaskCompletedOrNewTask);
    OPTIONAL_FIELD(battlePassMode);

    OPTIONAL_FIELD(msgTID);
    OPTIONAL_FIELD(replaceBattleNameToMsg);
    OPTIONAL_FIELD(replaceBattleTitleToMsg);
    OPTIONAL_FIELD(avatar);
    OPTIONAL_FIELD(theme);
    OPTIONAL_FIELD(guidePosition);
    OPTIONAL_FIELD(guidePivot);
    OPTIONAL_FIELD(guideSide);
    OPTIONAL_FIELD(showArrow);
    OPTIONAL_FIELD(arrowOffsetX);
    OPTIONAL_FIELD(tapToContinue);
    OPTIONAL_FIELD(showHand);
    OPTIONAL_FIELD(handPosition);
    OPTIONAL_FIELD(handAnim);
    OPTIONAL_FIELD(handRotation);
    OPTIONAL_FIELD(isCellCoordinate);
    OPTIONAL_FIELD(handCellCoordinate);
    OPTIONAL_FIELD(maskColor);
    OPTIONAL_FIELD(blockTouch);
    OPTIONAL_FIELD(touchableEqualToHighlight);
    OPTIONAL_FIELD(inclickableCoords);
    OPTIONAL_FIELD(needIntroButton);

    OPTIONAL_FIELD(closeAllDialogWhenIsFirst);
    OPTIONAL_FIELD(closeFurnitureDialogsWhenIsFirst);
    OPTIONAL_FIELD(nextPanelSetIntro);
    OPTIONAL_FIELD(autoChooseFurniture);
    OPTIONAL_FIELD(finishImmediately);
    OPTIONAL_FIELD(eventWhenTrigger);
    OPTIONAL_FIELD(eventWhenFinish);
    OPTIONAL_FIELD(allowDrag);
    OPTIONAL_FIELD(allowTap);
    OPTIONAL_FIELD(allowDoubleTap);
    OPTIONAL_FIELD(allowSlide);
    OPTIONAL_FIELD(finishOn);
    OPTIONAL_FIELD(dialogPushedPara);
    OPTIONAL_FIELD(blockEraseAfterMatch);
    OPTIONAL_FIELD(matchedAnimDoneToClearHL);
}

// Both ends belong to the area: x = 2 with width = 3 covers columns 2, 3 and 4.
bool BoardArea::Contains(NCoordinate cell) const {
    const auto column = static_cast<float>(cell.x), row = static_cast<float>(cell.y);
    return x <= column && column <= x + width - 1 && y <= row && row <= y + height - 1;
}

// --- Beginning ------------------------------------------------------------------------------------------------------

void NIntroBase::Prepare() {
    // Without a layer the step still runs and can finish; that is why later uses of _layer check
    // it first.
    _layer = {};
    if (const auto layer = NUIManager::Instance()->CreateIntroMaskLayer()) {
        _layer = layer->GetComponent<NIntroDialog>();
        // Stays hidden until UpdateMask lets it appear.
        _layer->Leave();
    }
    EraseSetActionAllowed allowed;
    // Collects the permitted moves into one mask, so that the board gets them in a single event.
    // Clear lifts the limit again.
    const auto allow = [&](bool isAllowed, NEraseActionType action) {
        if (isAllowed) allowed.mask |= action;
    };
    allow(allowDrag, NEraseActionType::DRAG);
    allow(allowTap, NEraseActionType::TAP);
    allow(allowDoubleTap, NEraseActionType::DOUBLE_TAP);
    allow(allowSlide, NEraseActionType::SLIDE);
    Send(allowed);
}

void NIntroBase::Execute() {
    const auto shared = NIntroManager::Instance();
    // The shared state is written before the first event goes out, so that whoever hears of the
    // start can already read which step and group are running.
    shared->CurrentStepId = stepName;
    shared->CurrentRunningGroupValue = Group;
    shared->IfSetNextPanelIntro = nextPanelSetIntro;
    shared->IsIntroRunning = true;
    shared->ShouldAutoChooseFurniture = autoChooseFurniture;
    _executed = true;
    // The same object may run more than once, so what the last run left behind is reset. Without
    // this Finish would return at once.
    _finished = _matchedOnce = false;
    clickCount = 0;

    const std::string& object = sceneObject().name;
    if (isFirstStep) Send(FteStart::Create(NIntroManager::IntroTemplateByGroup(Group), Group, object));
    Send(FteStepStart::Create(Ref<NIntroBase>(this), Group, object));
    const auto dialogs = NUIManager::Instance();
    // Dialogs are closed before UpdateMask looks for marks, which it searches for below the dialog
    // manager; otherwise it could light up something that is about to go.
    if (isFirstStep && closeAllDialogWhenIsFirst) dialogs->ClearDialogsTillLevel(dialogs->FindLoadingUI() ? 2 : 1);
    if (isFirstStep && closeFurnitureDialogsWhenIsFirst)
        if (const auto main = dialogs->FindDialogByName("Main_Dialog").As<NMainDialog>()) main->ClearFurnitureDialogs();
    // False when the piece the step is about isn't on the board. Then no mask is shown and the
    // step ends by itself below.
    const bool hasAim = FindAreas();
    if (hasAim) UpdateMask();
    if (eventWhenTrigger != IntroSpecial::NONE) Send(IntroSpecialEvent::Create(eventWhenTrigger));

    // The usual step stays here and waits for a listener. One that hands over to another lesson,
    // is to finish at once or has nothing to point at goes on to the delayed end.
    if (nextFteName.empty() && !finishImmediately && hasAim) return;
    BehaviourExt::Delay(*this, 0, [this] {
        // Finishes first, so that IsIntroRunning is already false when the next lesson is called
        // for.
        Finish();
        if (!nextFteName.empty()) Send(FteTriggerNextOne::Create(nextFteName));
    });
}

// What the player has just made may have fallen, or is gone with what fell after it.
bool NIntroBase::FindAreas() {
    // A fresh copy on each run: the shift below changes _areas, while coords must stay relative
    // for a repeat.
    _areas = coords;
    const auto level = NEraseMapController::Current();
    if (!level && !coords.empty()) LogError("Not in game, invalid coords: {0}", stepName);
    // Without source groups the coords are already cells of the board.
    if (coordsFrom.empty()) return true;
    std::optional<NCoordinate> found;
    if (level)
        level->eraseMap().ForEachCell([&](NCoordinate cell) {
            const auto* piece = level->eraseMap().GetElement(cell, NElementLayer::OBJECT);
            // The first matching cell in the order of ForEachCell wins; later matches are passed
            // over.
            if (!found && piece && Contains(coordsFrom, piece->group())) found = cell;
        });
    if (!found) return false;
    // The coords are offsets from the piece found: with the piece at (4, 5), an area at (-1, 0)
    // moves to (3, 5). Its size stays.
    for (BoardArea& area : _areas) area.x += static_cast<float>(found->x), area.y += static_cast<float>(found->y);
    return true;
}

bool NIntroBase::IsMeant(const std::vector<std::string>& steps) const {
    return std::any_of(steps.begin(), steps.end(),
                       [this](const auto& name) { return SameIgnoringCase(name, stepName); });
}

template <class Mark>
Ref<Mark> NIntroBase::FindMarked() const {
    // When several marks name the step, the first one found is taken.
    for (const auto& mark : NUIManager::Instance()->sceneObject().template GetComponentsInChildren<Mark>())
        if (IsMeant(mark->bindIntroSteps)) return mark;
    return {};
}

Ref<RectTransform> NIntroBase::_FindHighlight() const {
    const auto mark = FindMarked<NIntroHighlight>();
    // A mark on the screen goes before an area that was told by event; the latter only fills in
    // when there is no mark.
    if (!mark) return _savedMaskArea;
    // Runs on each lookup, not once per step, so it must bear being called again when the mask is
    // rebuilt.
    if (mark->onIntro) mark->onIntro();
    return mark->sceneObject().FindRect();
}

Ref<RectTransform> NIntroBase::_FindButton() const {
    const auto mark = FindMarked<NIntroTargetButton>();
    return mark ? mark->sceneObject().FindRect() : _savedTouchableArea;
}

std::string NIntroBase::Message() const {
    const auto pass = replaceBattleNameToMsg ? NBattlePassHelper::GetBattlePassEntry() : nullptr;
    const auto event = replaceBattleTitleToMsg ? NBattlePassHelper::GetBattlePassEvtEntry() : nullptr;
    // The pass name goes before the event title. Either is a text id itself, so it is localized
    // before it is put into the message; with neither, an empty text goes in.
    const std::string name = pass ? pass->PassName : event ? event->Title : "";
    return GameUtils::LocalizationForStory(msgTID, name.empty() ? "" : GameUtils::Localization(name));
}

// Rebuilds the whole display from the step's fields, so it can be called again at will: at the
// start, after a pause, when an area is told, and when a missing mark turns up.
void NIntroBase::UpdateMask() {
    if (!_layer || NIntroManager::Instance()->IsLoadingToMainDialog) return;  // shown once the loading page has gone
    _layer->Appear();
    NIntroMask& mask = _layer->Mask();
    mask.MaskArea = _FindHighlight();
    mask.CoordAreas = _areas;
    mask.InclickableCoordAreas = inclickableCoords;
    // Takes over the area found above instead of looking again, which would call onIntro a second
    // time.
    mask.TouchableArea = touchableEqualToHighlight ? mask.MaskArea : _FindButton();
    // Cells have no RectTransform; they count as touchable only where the highlight itself is what
    // to touch.
    mask.isBoardTouchable = touchableEqualToHighlight;
    mask.IsBlockTouch = blockTouch;
    mask.SetMask(maskColor);

    _layer->BindIntro = stepName;
    _layer->SetGuide({.theme = theme,
                      .avatar = avatar,
                      .message = Message(),
                      .position = guidePosition,
                      .pivot = guidePivot,
                      .side = guideSide,
                      .showArrow = showArrow,
                      .arrowOffsetX = arrowOffsetX,
                      .tapToContinue = tapToContinue});
    // A hand that isn't meant for a cell needs a highlighted area to point at. While there is none
    // it stays hidden.
    if (!showHand || (!isCellCoordinate && !mask.MaskArea))
        _layer->HideHand();
    else if (isCellCoordinate)
        _layer->ShowHandOnCell(handAnim, GetCellCoordinate());
    else
        _layer->ShowHand(handAnim, handPosition, handRotation);
}

// What it points at may still be on its way, and lists make their rows anew.
void NIntroBase::OnUpdate() {
    const bool isMissing = _executed && !_finished && needIntroButton && IsMaskActive() && !_layer->Mask().MaskArea;
    // Looks for the mark before rebuilding, so that the guide isn't set anew on each update while
    // nothing has turned up. FindMarked doesn't call onIntro, so this check has no side effect.
    if (isMissing && FindMarked<NIntroHighlight>()) UpdateMask();
}

// The cell where a move begins that goes into the direction of the hand.
Vector2 NIntroBase::GetCellCoordinate() const {
    // One coordinate of 0 or more is enough to count as given. Only if both are negative is the
    // cell worked out from the areas.
    if (handCellCoordinate.x >= 0 || handCellCoordinate.y >= 0 || _areas.empty()) return handCellCoordinate;
    // The signs turn the search for the starting end into a plain maximum. A move to the left
    // starts at the highest x, other moves at the lowest; a move up starts at the lowest y, others
    // at the highest.
    const int sideways = handAnim == HandAnim::MoveLeft ? 1 : -1, upwards = handAnim == HandAnim::MoveUp ? -1 : 1;
    std::pair best{-99, -99};
    for (const BoardArea& area : _areas)
        for (int i = 0; static_cast<float>(i) < area.width; ++i)
            for (int j = 0; static_cast<float>(j) < area.height; ++j)
                best = std::max(best,
                                {sideways * (static_cast<int>(area.x) + i), upwards * (static_cast<int>(area.y) + j)});
    // Multiplying by the same sign once more gives back the real coordinates.
    return {static_cast<float>(sideways * best.first), static_cast<float>(upwards * best.second)};
}

void NIntroBase::Pause() {
    // Only hides the layer. The step keeps running, so its listeners can still finish it
    // meanwhile, and Resume then leaves it hidden.
    if (_layer) _layer->Leave();
}

void NIntroBase::Resume() {
    if (!_executed || _finished) return;
    UpdateMask();
    LogInfo("intro resume step {0}", stepName);
}

bool NIntroBase::IsMaskActive() const { return _layer && _layer->IsShown(); }

// Shared by all steps and only added to, so an entry outlives the step that made it.
static std::vector<MapNodeIntroTargetInfo> ProgramIntroInfos;

void NIntroBase::RegisterIntroTargetInfo() const {
    // A step that wakes again, or a second object of the same name, adds no second entry; the
    // first node stays.
    const bool isKnown = std::any_of(ProgramIntroInfos.begin(), ProgramIntroInfos.end(),
                                     [this](const auto& info) { return info.IntroId == stepName; });
    if (mapNodeId > 0 && !isKnown) ProgramIntroInfos.push_back({stepName, mapNodeId});
}

// Refers to the live list: a step that wakes later may add to it, so iterators into it shouldn't
// be kept.
const std::vector<MapNodeIntroTargetInfo>& NIntroBase::GetProgramIntroTargetInfos() { return ProgramIntroInfos; }

// --- What ends it ---------------------------------------------------------------------------------------------------

template <class Event>
void NIntroBase::FinishWith(FinishOn flag) {
    // finishOn is read once, at wake; flags changed afterwards have no effect. The listener is
    // there before the step runs, and Finish ignores what comes too early.
    if (Contains(finishOn, flag)) Listen<Event>([this](const auto&) { Finish(); });
}

void NIntroBase::OnWake() {
    Listen(&NIntroBase::OnClickTarget);
    const auto keep = [this]<class Event>(Ref<RectTransform>& area) {
        Listen<Event>([this, &area](const auto& event) {
            // An area may be told before the step runs. It is kept then and used when Execute
            // builds the mask; a running step is redrawn at once.
            if (IsFinished() || !IsMeant(event.intros)) return;
            area = event.area;
            if (_executed && !_finished) UpdateMask();
        });
    };
    // The event type can't be deduced from the arguments, so the lambda's operator has to be named
    // with it.
    keep.template operator()<IntroUpdateHighlight>(_savedMaskArea);
    keep.template operator()<IntroUpdateTouchable>(_savedTouchableArea);
    ListenForEnd();
    RegisterIntroTargetInfo();
}

void NIntroBase::ListenForEnd() {
    using enum FinishOn;
    if (Contains(finishOn, dialogPushed))
        Listen<DialogPushFinish>([this](const auto& event) {
            // An empty dialogPushedPara accepts whichever dialog opens.
            if (dialogPushedPara.empty() || dialogPushedPara == event.dialogName) Finish();
        });
    FinishWith<FurnitureSelectDialogOpened>(furnitureSelectPushed);
    FinishWith<MainDecorationSelectOpened>(mainDecorationAnimDone);
    FinishWith<MainDecorationBuyOpened>(mainDecorationBuyAnimDone);
    FinishWith<MainDecorationBuyWillOpen>(mainDecorationBuyAnimBegin);
    FinishWith<PriceBecameFree>(priceBecameFree);
    FinishWith<NGH_AllMainDialogUiElementAnimationCompleted>(homeAnimHasCompleted);
    FinishWith<NGH_EnterHomeAnimFinished>(enterRoomAnimFinished);
    FinishWith<RoomPanelEnterAnimShown>(roomListAnimDone);
    FinishWith<PhotoCloseButtonShowUp>(photoButtonHasShown);
    FinishWith<BattlePassRewardAnimPlayed>(battlePassRewardAnimPlayed);
    FinishWith<BattlePassMainDlgDisappeared>(battlePassDlgClosed);
    FinishWith<EventMapShowPositionAnimationCompleted>(mapQuestGotoAnimationCompleted);
    FinishWith<EventMapQuestDialogShowAnimationCompleted>(mapQeustDialogAnimationCompleted);
    if (Contains(finishOn, mapNodeEventCompleted))
        Listen<EventMapExploreOnStartTriggerIntro>([this](const auto& event) {
            // The same event is sent with other contexts too; they leave the step running.
            if (event.Context == EMapExploreContext::NodeEvent) Finish();
        });
    FinishWith<BoosterUnlockAniPlayed>(prelevelBoosterAnimPlayed);
    FinishWith<EraseBoosterUnlockFinished>(inGameBoosterAnimCompleted);
    FinishWith<UseBoosterItemDone>(inGameBoosterItemUseDone);
    FinishWith<UserResSyncAnim>(propFlyAnimDone);
    FinishWith<BlockOperationDone>(blockAnimFinish);

    // True whenever this step has no say over the moves: before it runs, after its end, or if it
    // doesn't block them.
    const auto allowsMore = [this] { return !_executed || _finished || !blockEraseAfterMatch; };
    Listen<SwapFinish>([this, allowsMore](const auto&) {
        if (allowsMore()) return;
        Send(EraseSetActionAllowed());
        BehaviourExt::Delay(*this, 1, [this] {
            // _matchedOnce is set by GameMatchAnimDone below. If that hasn't come by the end of
            // the delay, the swap is taken to have matched nothing.
            if (!_matchedOnce) Finish();  // the pieces went back: nobody is kept in a step that can't be done
        });
    });
    Listen<DoubleTapFinish>([this, allowsMore](const auto&) {
        if (!allowsMore()) Send(EraseSetActionAllowed());
    });
    // It doesn't matter whether this or the blocking listener above runs first: Finish allows all
    // moves again, and after it allowsMore is true and nothing is blocked.
    FinishWith<SwapFinish>(swapFinish);
    FinishWith<DoubleTapFinish>(doubleTapFinish);
    Listen<GameMatchAnimDone>([this](const auto&) {
        // Matches outside the run don't count, or one made earlier would satisfy
        // enterWaitForInputStateAfterOneMatch.
        if (!_executed || _finished) return;
        _matchedOnce = true;
        if (matchedAnimDoneToClearHL && _layer) _layer->HideMask();
    });
    FinishWith<GameMatchAnimDone>(matchedAnimDone);
    FinishWith<GameMatchWaitForInput>(enterWaitForInputState);
    if (Contains(finishOn, enterWaitForInputStateAfterOneMatch))
        Listen<GameMatchWaitForInput>([this](const auto&) {
            // Waits for input before the first match of this run are skipped;
            // enterWaitForInputState above ends the step at the first one.
            if (_matchedOnce) Finish();
        });
}

void NIntroBase::OnClickTarget(const IntroClickTarget& event) {
    if (!IsMeant(event.intros) || !_executed || _finished) return;
    if (!event.isMask) return Finish();
    // Called once for each tap on the mask, as IsStuck also counts the taps. A stuck step
    // completes its whole group, not just itself.
    if (IsStuck()) {
        LogWarning("The step {0} is stuck", stepName);
        return NGameRuntime::GetLogic<NIntroLogic>()->CompleteGroup(Group);
    }
    // While the message is still being played, the tap only brings that to its end; the next one
    // finishes the step.
    if (tapToContinue && !(_layer && _layer->TryFinishMsgAnim())) Finish();
}

// Whether a finger on it reaches it, or what lies beside it there.
static bool IsWithinReach(const RectTransform& area) {
    const SceneObject& target = area.sceneObject();
    if (!target.IsActiveInHierarchy()) return false;
    const auto hit = Canvas::HitAny(WorldToPixels(Camera::MainView(), area.WorldBounds().Center()));
    // Accepts a hit on anything below the target's parent, so on the target, its children and its
    // siblings, and also a hit on something that holds the target. Only the center is tried.
    return hit && (hit->sceneObject().IsBelow(*target.Parent()) || target.IsBelow(hit->sceneObject()));
}

// The board hears only of touches that hit nothing of the interface.
static bool AreWithinReach(const BoardArea& cells) {
    return !Canvas::HitAny(WorldToPixels(Camera::MainView(), NIntroMask::GetCanvasRectOfCoords(cells).Center()));
}

// Whether a finger gets through the dark to what is to be touched.
static bool IsOpen(const NIntroMask& mask) {
    // The area must also overlap the highlight, if there is one, since the rest is covered by the
    // mask.
    if (mask.TouchableArea)
        return IsWithinReach(*mask.TouchableArea) &&
               (!mask.MaskArea || GameUtils::Intersection(*mask.TouchableArea, *mask.MaskArea));
    // One reachable group of cells is enough.
    return mask.isBoardTouchable && std::any_of(mask.CoordAreas.begin(), mask.CoordAreas.end(), AreWithinReach);
}

// What the player is to tap has not appeared, has gone, or lies under something else. Whoever taps in vain again and
// again is set free.
bool NIntroBase::IsStuck() {
    // The first three taps on the mask are let pass; from the fourth on the target is examined.
    // Steps that go on with any tap can't be stuck.
    if (++clickCount <= 3 || tapToContinue || !_layer) return false;
    const NIntroMask& mask = _layer->Mask();
    // needIntroButton counts as a target even if no area was found. IsOpen then returns false,
    // unless cells can be reached, and so a button that is missing sets the player free.
    const bool hasTarget = mask.TouchableArea || mask.isBoardTouchable || needIntroButton;
    if (hasTarget && !IsOpen(mask)) return true;
    // Without a blocked target, the step is still stuck when the dialog it belongs to isn't on
    // top.
    return !topDialogName.empty() && !NUIManager::Instance()->IsTop(topDialogName);
}

// --- The end --------------------------------------------------------------------------------------------------------

void NIntroBase::Clear() {
    // Set before anything is sent from here, so that a listener that calls Finish or Abort in
    // answer gets no second end.
    _finished = true;
    const auto shared = NIntroManager::Instance();
    shared->IsIntroRunning = false;
    // Undoes the limits from Prepare and from the blocking after a swap; without it the board
    // would keep them after the step.
    Send(EraseSetActionAllowed::Create({NEraseActionType::ALL}));
    if (_layer) _layer->Leave();
}

void NIntroBase::Finish() {
    // Several listeners may ask for the end of one run; only the first gets through.
    if (!_executed || _finished) return;
    Send(FteStepFinishBi::Create(stepName));
    Clear();
    // Written before StepFinished is sent: a step that begins in answer sets its own value, which
    // this would overwrite.
    NIntroManager::Instance()->IfSetNextPanelIntro = nextPanelSetIntro;
    if (StartTrigger == NIntroManager::Trigger::BoosterReTrigger && !param.empty())
        NGameRuntime::UserData()->m3UserData().FinishBoosterIntro(param);
    LogInfo("intro: finish 001 {0}", stepName);
    // The end is told before the trigger, so that listeners hear of it before a following step can
    // start. The running group stays set, as its next step may come now.
    Send(FteStepEnd::Create(Ref<NIntroBase>(this), Group, sceneObject().name));
    Send(IntroTrigger::Create(NIntroManager::Trigger::StepFinished, stepName, Group));
    if (eventWhenFinish != IntroSpecial::NONE) Send(IntroSpecialEvent::Create(eventWhenFinish));
}

// Ends the step without counting it as done: no StepFinished, no booster progress and no
// eventWhenFinish, so nothing follows from it. FteStepEnd is still sent, so that those who heard
// the start hear the end.
void NIntroBase::Abort() {
    if (!_executed || _finished) return;
    Clear();
    if (_layer) _layer->Clear();
    const auto shared = NIntroManager::Instance();
    shared->IfSetNextPanelIntro = false;
    // Unlike after Finish, no further step of the group is expected, so the group is given up as
    // well.
    shared->CurrentRunningGroupValue = IntroGroup::None;
    Send(FteStepEnd::Create(Ref<NIntroBase>(this), Group, sceneObject().name));
}
