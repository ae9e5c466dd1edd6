/*
 * Decides which lesson step runs, and when. Messages from the game are turned into an IntroTrigger
 * and go through _Trigger, which looks for a fitting step among the loaded groups and runs it, or
 * lets it wait until its dialog has opened. The end of a step comes back the same way; it may
 * complete the group, which is then unloaded before the groups are loaded anew. At most one step
 * runs at a time, held in _runningStep, and _status keeps the names of finished steps until
 * another save is loaded.
 */
#include "home/story/NIntroLogic.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "engine/template/Template.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/explore/map/MapExploreEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/dialogs/NMainNewRoomDialog.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/LoginEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NIntroLogic) {}

using Trigger = NIntroManager::Trigger;

void NIntroLogic::registerEvents() {
    Listen<GroupTableReloaded>([this](const auto&) { _LoadIntros(); });
    Listen<IntroTrigger>([this](const auto& event) { _Trigger(event); });
    // With `clear` the step is given up rather than paused: _runningStep is empty afterwards, and
    // a later IntroResume finds nothing to go on with.
    Listen<IntroPause>([this](const auto& event) {
        if (!_runningStep) return;
        if (event.clear) return AbortRunningStep();
        _runningStep->Pause();
    });
    Listen<IntroResume>([this](const auto&) {
        if (_runningStep) _runningStep->Resume();
    });
    // A switch, not a setting: a second message lifts the block of the first, so they have to come
    // in pairs.
    Listen<BlockIntro>([this](const auto&) { _blockIntro = !_blockIntro; });
    Listen<UserProfilesMergeConflict>([this](const auto&) {
        if (_runningStep) Unload(_runningStep->Group);
    });
    // Unload takes the group out of _intros, which ends the loop, and gives up a step that still
    // runs. Everything has to go first, since _LoadIntros passes over groups that are still
    // loaded.
    Listen<UserDataLoaded>([this](const auto&) {  // what was finished in another save says nothing about this one
        while (!_intros.empty()) Unload(_intros.back()->group);
        _status.clear();
        _LoadIntros();
    });
    Listen<ScreenFadeState>([this](const auto& event) {
        NIntroManager::Instance()->IsLoadingToMainDialog = event.hasScreenFade;
        if (event.hasScreenFade) return;
        // A step that OnDialogPushFinish held back for the fade was never executed and has to
        // begin now; one that ran before goes on. The flag is cleared with the reading, so the
        // next fade doesn't begin the step again.
        const bool isToBegin = std::exchange(_waitingForLoadingMainDialog, false);
        if (_runningStep) isToBegin ? _runningStep->Execute() : _runningStep->Resume();
    });
    ListenForTriggers();
    ListenForLevels();
}

// Each listener names the trigger and puts into the info what IsTriggeredBy compares with param.
// Ids travel as text, so place 104 arrives as "104".
void NIntroLogic::ListenForTriggers() {
    // The ordinary steps are asked first, and only then a lesson for a new booster.
    Listen<DialogPush>([this](const auto& event) {
        _Trigger(Trigger::DialogPush, event.dialogName);
        if (event.dialogName == "Game_Dialog") TryNewBoosterIntro();
    });
    Listen(&NIntroLogic::OnDialogPushFinish);
    // The cast gives null for other dialogs, so only the one for a new room raises the second
    // trigger, with the id of that room.
    Listen<DialogPop>([this](const auto& event) {
        _Trigger(Trigger::DialogPopFinish, event.dialogName);
        if (const auto news = event.dialog.template As<NMainNewRoomDialog>())
            _Trigger(Trigger::NewRoomUnlockUIClosed, NumberText(news->RoomId()));
    });
    // The message may come without a view, or with a view that has no data; there is then no id to
    // tell.
    Listen<FinishDecorationSelect>([this](const auto& event) {
        const auto place = event.furnitureGroupView ? event.furnitureGroupView->GetData() : nullptr;
        if (place) _Trigger(Trigger::FurSelected, NumberText(place->id()));
    });
    Listen<FteTriggerNextOne>([this](const auto& event) { _Trigger(Trigger::BridgeTriggered, event.fteName); });
    Listen<PopDialogEvents::PopCondition>([this](const auto& event) {
        if (event.condition == PopCondition::enter_home) _Trigger(Trigger::RoomLoaded);
    });
    // Neither trigger carries a number, because the conditions read the room themselves. The
    // second is asked after the first has had its chance to begin a lesson.
    Listen<UserDataProps::Beauty>([this](const auto&) {
        _Trigger(Trigger::BeautyValueAchieved);
        if (!NIntroManager::Instance()->IsIntroRunning) _Trigger(Trigger::FurnitureOwnedCountAchieved);
    });
    Listen<FteEnd>([this](const auto& event) { _Trigger(Trigger::GroupFinished, event.fteId); });
    Listen<EventButtonShowUpCompleted>(
        [this](const auto& event) { _Trigger(Trigger::ButtonAnimFinished, event.ActivityTag); });
    Listen<EventMapExploreOnStartTriggerIntro>([this](const auto& event) {
        if (event.Context == EMapExploreContext::HomeEnter) _Trigger(Trigger::EnterMapStable, "HomeEnter");
    });
    Listen<UserResSyncAnim>(
        [this](const auto& event) { _Trigger(Trigger::PropAnimDone, NumberText(static_cast<int>(event.type))); });

    Listen<MainDecorationSelectOpened>(
        [this](const auto& event) { _Trigger(Trigger::MainDecorationSelectOpened, NumberText(event.furGroupId)); });
    Listen<MainDecorationBuyOpened>(
        [this](const auto& event) { _Trigger(Trigger::MainDecorationBuyOpened, NumberText(event.furGroupId)); });
    Listen<MainDecorationBuyWillOpen>(
        [this](const auto& event) { _Trigger(Trigger::MainDecorationBuyWillOpen, NumberText(event.furGroupId)); });

    // For messages of which nothing but their coming matters. The type of the event isn't among
    // the arguments and can't be deduced, hence the spelled-out operator() in the calls below.
    // `trigger` is captured by value because the listener outlives this call.
    const auto triggerWith = [this]<class Event>(Trigger trigger) {
        Listen<Event>([this, trigger](const auto&) { _Trigger(trigger); });
    };
    triggerWith.template operator()<EnterRoomDecorationModeAnimFinished>(Trigger::DecorationModeEntered);
    triggerWith.template operator()<PhotoCloseButtonShowUp>(Trigger::PhotoButtonShown);
    triggerWith.template operator()<EraseBoosterItemExpanded>(Trigger::BoosterItemExpanded);
    triggerWith.template operator()<NGH_AllMainDialogUiElementAnimationCompleted>(Trigger::HomeAnimDone);
    triggerWith.template operator()<ObtainFurnitureGroup>(Trigger::FurnitureUpdated);
    triggerWith.template operator()<ObtainFurniture>(Trigger::FurnitureUpdated);
    triggerWith.template operator()<NGH_FirstFurnitureSetInFurnitureGroup>(Trigger::FurnitureUpdated);
    triggerWith.template operator()<StoryEnterHomeNotTriggered>(Trigger::EnterRoomStoryFinished);
}

// --- Groups ---------------------------------------------------------------------------------------------------------

std::shared_ptr<NIntroLogic::GroupData> NIntroLogic::Find(IntroGroup group) const {
    // The caller shares ownership, so the data stays valid for it even after Unload has taken the
    // group off the list.
    for (const auto& data : _intros)
        if (data->group == group) return data;
    return {};
}

Ref<SceneObject> NIntroLogic::GetIntroSceneObjByGroup(IntroGroup group) const {
    const auto data = Find(group);
    return data ? data->object : nullptr;
}

Ref<NIntroBase> NIntroLogic::GroupData::NextStep() const {
    // The order of the list is the order of the lesson, so a step isn't offered before those ahead
    // of it are over. Handles whose step is gone are skipped.
    for (const auto& step : steps)
        if (step && !step->IsFinished()) return step;
    return {};
}

// Whoever has decorated that far has seen what gems buy.
static void SkipGemPreview() {
    constexpr int firstRoom = 1, lamp = 104;
    const auto user = NGameRuntime::UserData();
    // The place is looked up only if its room is unlocked, and the lesson is marked only if it
    // wasn't yet, so repeated loading writes nothing new.
    const auto place = user->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(firstRoom))
                           ? user->ownedHouses().GetFurGroupDataById(lamp)
                           : nullptr;
    if (place && place->decorated() && !user->IsFTEPassed(IntroGroup::IntroTenthFurniturePreviewNext))
        user->SetFTEPassed(IntroGroup::IntroTenthFurniturePreviewNext);
}

// Brings the loaded groups in line with the save: finished ones go, missing ones come, and those
// already loaded keep their steps as they are. It can therefore be called again at any time, as
// CompleteGroup does after each lesson.
void NIntroLogic::_LoadIntros() {
    const int abTestGroup = NGameRuntime::CurrentABTestGroup();
    // Another test group may mean other templates, which must not be exchanged under a running
    // level lesson. _currentABTestGroup keeps its old value here, so the next call notices the
    // change again.
    if (abTestGroup != _currentABTestGroup && IsLevelIntroRunning()) {
        _waitForLazyLoad = true;
        return;
    }
    _currentABTestGroup = abTestGroup;
    // Comes before the groups are looked through, so that what it marks as passed can already
    // count there.
    SkipGemPreview();
    NGameRuntime::UserData()->MigrateLevelIntroData();

    // Gathered in a pass of its own, because a finished group also ends its co-groups, and one of
    // these may stand earlier in the order than the group that ends it.
    std::vector<IntroGroup> over;
    for (const IntroGroup group : NIntroManager::SortedGroups())
        if (NIntroManager::IsGroupFinished(group)) {
            over.push_back(group);
            for (const IntroGroup other : NIntroManager::CoGroups(group)) over.push_back(other);
        }
    for (const IntroGroup group : NIntroManager::SortedGroups()) {
        if (Contains(over, group)) {
            Unload(group);
            continue;
        }
        const std::string& name = NIntroManager::IntroTemplateByGroup(group);
        if (name.empty() || Find(group) || !HasRoomFor(group)) continue;
        // In test group 2 a lesson "A" is taken from Templates/Intro/A_2 if that exists, otherwise
        // from Templates/Intro/A.
        const std::string path = "Templates/Intro/" + name, own = path + "_" + NumberText(abTestGroup);
        if (!LoadGroup(group, Template::Exists(own) ? own : path)) continue;
        if (!NIntroManager::IsGroupTriggerGroup(group)) continue;
        // Only the first step that leads on is linked; the loop stops there.
        for (const auto& step : Find(group)->steps)
            if (!step->nextFteName.empty()) {
                NIntroManager::Instance()->LinkTriggerStepWithNormalStep(
                    group, NIntroManager::PfbNameToType(step->nextFteName));
                break;
            }
    }
    _LoadLevelIntros();
}

// So many normal ones, and as many that lead into them, are kept ready at once.
bool NIntroLogic::HasRoomFor(IntroGroup group) const {
    static constexpr int MAX_NORMAL_COUNT = 64, MAX_TRIGGER_COUNT = 64;
    // A group that isn't of the kind passes that half of the test. With 63 of a kind loaded one
    // more fits, with 64 none does; it gets another chance at the next _LoadIntros, once a lesson
    // has made room.
    const auto isLess = [&](auto isOfKind, int most) {
        return !isOfKind(group) || std::count_if(_intros.begin(), _intros.end(),
                                                 [&](const auto& data) { return isOfKind(data->group); }) < most;
    };
    return isLess(NIntroManager::IsGroupNormalGroup, MAX_NORMAL_COUNT) &&
           isLess(NIntroManager::IsGroupTriggerGroup, MAX_TRIGGER_COUNT);
}

// On false nothing was added to _intros, so the caller may look the group up only after true.
bool NIntroLogic::LoadGroup(IntroGroup group, const std::string& path) {
    if (!Template::Exists(path)) return false;
    const auto made = NUIManager::Instance()->LoadTemplateToFront(path);
    if (!made) return false;
    LogInfo("intro: load group {0}", ToText(group));
    auto data = std::make_shared<GroupData>(GroupData{group, path, made, {}});
    for (const auto& component : made->Components()) {
        const Ref<NIntroBase> step = dynamic_cast<NIntroBase*>(component.get());
        if (!step) continue;
        // FindStep and Unload compare this with the group of the data, so it has to be set before
        // the step can run.
        step->Group = group;
        // Read before the step is added: the list is empty only for the first.
        step->isFirstStep = data->steps.empty();
        step->isLevelIntro = group == IntroGroup::IntroInM3LevelIntro || group == IntroGroup::IntroPreM3LevelIntro;
        step->isExtraLevelIntro = group == IntroGroup::IntroExtraLevelIntro;
        data->steps.push_back(step);
    }
    _intros.push_back(std::move(data));
    return true;
}

// A step that runs goes with it, and nothing of it stays on the screen.
void NIntroLogic::Unload(IntroGroup group) {
    // This handle keeps the data alive after it has left _intros, so the object can be destroyed
    // last, when the running step has been aborted and the waiting ones are forgotten.
    const auto data = Find(group);
    if (!data) return;
    NIntroManager::Instance()->CutOff(group);
    std::erase(_intros, data);
    if (_runningStep && _runningStep->Group == group) AbortRunningStep();
    std::erase_if(_waitingDialogAppear, [&](const auto& step) { return !step || step->Group == group; });
    data->object->Destroy();
}

void NIntroLogic::AbortRunningStep() {
    // Otherwise the end of the fade would take the next running step for the one that was held
    // back.
    _waitingForLoadingMainDialog = false;
    // _runningStep is emptied before Abort is called, so whatever that sets off no longer finds
    // the step as running.
    if (const auto step = std::exchange(_runningStep, {})) step->Abort();
}

// --- Steps ----------------------------------------------------------------------------------------------------------

bool NIntroLogic::IsStepFinished(std::string_view stepName) const { return _status.contains(ToLower(stepName)); }

// Whoever tells a story answers through the callback; if nobody does, `story` stays empty. The
// callback refers to a local variable, so the answer has to come within Send.
bool NIntroLogic::IsBlocked() const {
    if (_blockIntro || NAccountManager::Instance().IsDataUnstable()) return true;
    std::string story;
    NEventManager::Instance()->Send(IsThereStoryRunning::Create([&](const std::string& id) { story = id; }));
    return !story.empty();
}

void NIntroLogic::_Trigger(Trigger trigger, std::string info) {
    _Trigger(IntroTrigger::Create(trigger, std::move(info)));
}

void NIntroLogic::_Trigger(const IntroTrigger& event) {
    if (event.trigger == Trigger::StepFinished) _OnStepFinish(event);  // also where nothing may follow now
    if (_intros.empty()) return;
    // The end of a step is a trigger as well: the same event that closed one step may begin the
    // next, or one of another group if this one is complete.
    const auto step = FindStep(event);
    if (!step || IsBlocked()) return;
    step->Prepare();
    // This trigger comes before the dialog has opened, so what the step points at may not be there
    // yet. OnDialogPushFinish takes it up again.
    if (event.trigger == Trigger::DialogPush && !step->dialogPushBegin) {
        LogInfo("intro: will exec step {0}", step->stepName);
        _waitingDialogAppear.push_back(step);
    } else {
        Run(step);
    }
}

// Of every group the next step is asked, and while one runs only its own group.
Ref<NIntroBase> NIntroLogic::FindStep(const IntroTrigger& event) const {
    // The copy also keeps the data alive during the loop. If several groups have a fitting step,
    // the one that stands first in _intros wins.
    const Groups groups = _intros;  // what is asked may load others
    for (const auto& data : groups) {
        if (_runningStep && _runningStep->Group != data->group) continue;
        const auto step = data->NextStep();
        if (step && step != _runningStep && step->ShouldExec(event)) return step;
    }
    return {};
}

void NIntroLogic::Run(const Ref<NIntroBase>& step) {
    // Set before Execute, because _OnStepFinish ignores the end of a step that isn't the running
    // one, and a step may end while it is being executed.
    _runningStep = step;
    LogInfo("intro: exec step {0}", step->stepName);
    step->Execute();
}

void NIntroLogic::OnDialogPushFinish(const DialogPushFinish& event) {
    // The list is emptied first, so steps that still wait for another dialog can be put back while
    // the loop goes over the old one.
    const auto waiting = std::exchange(_waitingDialogAppear, {});
    for (const auto& step : waiting) {
        if (!step) continue;
        if (!step->param.empty() && step->param != event.dialogName) {
            _waitingDialogAppear.push_back(step);
        } else if (!_runningStep && step->ShouldExec(IntroTrigger::Create(Trigger::DialogPush, event.dialogName))) {
            // The step takes the place of the running one without being executed, which keeps
            // others from beginning. The listener for ScreenFadeState executes it when the fade is
            // over.
            if (event.dialogName == "Main_Dialog" && NIntroManager::Instance()->IsLoadingToMainDialog) {
                _runningStep = step;
                _waitingForLoadingMainDialog = true;
            } else {
                Run(step);
            }
        }
    }
}

void NIntroLogic::_OnStepFinish(const IntroTrigger& event) {
    const auto data = Find(event.group);
    const auto step = _runningStep;
    // A report is dropped if its group is no longer loaded, if nothing runs, or if it names
    // another step than the running one.
    if (!data || !step || step->stepName != event.info) return;
    _runningStep = {};
    LogInfo("intro: finish step {0}", step->stepName);
    // IsStepFinished looks names up in lower case, so they have to be stored that way.
    if (!step->canRepeat) _status.insert(ToLower(step->stepName));
    if (step->saveStep) NIntroManager::Instance()->SetSaveBeforeFinish(event.group);
    // NextStep goes on offering a step with canRepeat, so such a step completes its group here
    // only through finalStep.
    if (step->finalStep || !data->NextStep()) CompleteGroup(event.group);
}

void NIntroLogic::CompleteGroup(IntroGroup group) {
    LogInfo("Intro >> finish {0}", ToText(group));
    // The boosters of all steps are noted, also of those that were never reached because finalStep
    // ended the group early.
    if (const auto data = Find(group))
        for (const auto& step : data->steps)
            if (!step->boosterOwned.empty())
                NGameRuntime::UserData()->m3UserData().FinishBoosterIntro(step->boosterOwned);
    if (_runningStep && _runningStep->Group == group) AbortRunningStep();
    // The group has to be finished before _LoadIntros runs, or that would load it once more. The
    // reload then fills the place that has become free and drops the co-groups.
    NIntroManager::Instance()->FinishGroup(group);
    Unload(group);
    _LoadIntros();
}
