// Lessons before and in levels: which one belongs to the level, and what the level asks about it.
#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "home/story/NIntroLogic.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NM3UserData.h"
#include "match3/rules/RuleEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/LevelIntros.h"

using Trigger = NIntroManager::Trigger;

static IntroTrigger LevelOpens() { return IntroTrigger::Create(Trigger::DialogPush, "Game_Dialog"); }

void NIntroLogic::ListenForLevels() {
    Listen<UserDataProps::Level>([this](const auto&) { _LoadIntros(); });  // answers at once: the first time
    Listen<ExtraLevelUpdated>([this](const auto&) { _LoadIntros(); });
    Listen<GameToHome>([this](const auto&) {
        _enteredPage.clear();
        _closingDialogs = 0;
        const bool isDue = std::exchange(_waitForLazyLoad, false);
        if (isDue && IsLevelIntroRunning()) return CompleteGroup(_runningStep->Group);
        const IntroGroup running = GetRunningGroup();
        const bool isLeft = running == IntroGroup::IntroInM3LevelIntro || running == IntroGroup::IntroExtraLevelIntro;
        if (isLeft) Unload(running);  // with its level
        if (isDue || isLeft) _LoadIntros();
    });
    // A lesson of the home doesn't go on in a level. It begins anew afterwards.
    Listen<EraseStartGame>([this](const auto&) {
        if (IsLevelIntroRunning()) return;
        NIntroManager::Instance()->CurrentRunningGroupValue = IntroGroup::None;  // it may be between two steps
        if (!_runningStep) return;
        Unload(_runningStep->Group);
        _waitForLazyLoad = true;
    });
    Listen<GameLevelPageStarted>([this](const auto& event) {
        _enteredPage = event.levelPageId;
        EnterPage();
    });
    Listen<EraseExitManually>([this](const auto&) { _enteredPage.clear(); });  // he gives up before he was taught
    Listen<DialogPop>([this](const auto&) { ++_closingDialogs; });
    Listen<DialogPopFinish>([this](const auto&) {  // it may lead into another one
        BehaviourExt::Delay(*this, 0, [this] {
            _closingDialogs = std::max(_closingDialogs - 1, 0);
            EnterPage();
        });
    });
    Listen<M3NextArea>([this](const auto& event) { _Trigger(Trigger::NextArea, NumberText(event.index)); });
    Listen<ResetLevelFte>([this](const auto& event) { ResetLevelSteps(event.isExtra); });

    Listen<CouldTriggerLevelFte>([this](const auto& event) { event.callback(CouldTrigger(LevelOpens())); });
    Listen<QueryBoosterForFte>([this](const auto& event) { event.callback(HasInGameBoosterFte()); });
    Listen<GetGetIntrosLaterTriggle>(
        [this](const auto& event) { event.callback(GetIntrosLaterTriggle(event.pageId)); });
    Listen<IsCoordsValidInFTE>([this](const auto& event) {
        event.callback(std::all_of(event.coords.begin(), event.coords.end(),
                                   [this](NCoordinate cell) { return IsCoordValid(cell); }));
    });
}

// A player who has opened something above the level is taught once he is back there.
void NIntroLogic::EnterPage() {
    const auto ui = NUIManager::Instance();
    const auto level = ui->FindDialogByName("Game_Dialog");
    if (_enteredPage.empty() || (level && (ui->GetTop() != level || _closingDialogs > 0))) return;
    _Trigger(Trigger::GamePageEntered, std::exchange(_enteredPage, {}));
}

void NIntroLogic::_LoadLevelIntros() {
    const int level = NGameRuntime::UserData()->GetLevel();
    FillSlot(IntroGroup::IntroPreM3LevelIntro, NGameTableTools::GetLevelIntro(level, false));
    FillSlot(IntroGroup::IntroInM3LevelIntro, NGameTableTools::GetLevelIntro(level, true));
    FillSlot(IntroGroup::IntroExtraLevelIntro, NGameTableTools::GetExtraLevelIntro(NExtraLevelHelper::GetLevelId()));
}

// Always with fresh steps, but for the lesson that the player is in: new tables may arrive meanwhile.
void NIntroLogic::FillSlot(IntroGroup slot, TableRow<NTableLevelIntro> intro) {
    const std::string path = intro ? "Templates/Intro/" + intro->Id : "";
    const auto data = Find(slot);
    if (data && data->path == path && _runningStep && _runningStep->Group == slot) return;
    Unload(slot);
    if (intro) LoadGroup(slot, path);
}

bool NIntroLogic::CouldTrigger(const IntroTrigger& event) const { return FindStep(event) && !IsBlocked(); }

// The booster that the lesson of this level introduces.
std::string NIntroLogic::HasInGameBoosterFte() const {
    const auto data = Find(IntroGroup::IntroInM3LevelIntro);
    return data && !data->steps.empty() ? data->steps.front()->boosterOwned : "";
}

bool NIntroLogic::IsCoordValid(NCoordinate cell) const {
    if (!_runningStep || _runningStep->Areas().empty()) return true;
    return std::any_of(_runningStep->Areas().begin(), _runningStep->Areas().end(),
                       [&](const BoardArea& area) { return area.Contains(cell); });
}

// What the first step of a lesson on that page will point at.
std::vector<Rect> NIntroLogic::GetIntrosLaterTriggle(const std::string& pageId) const {
    std::vector<Rect> areas;
    for (const auto& data : Groups(_intros)) {
        const auto step = data->steps.empty() ? nullptr : data->steps.front();
        if (!step || (!step->ShouldExec(IntroTrigger::Create(Trigger::GamePageEntered, pageId)) &&
                      !step->ShouldExec(LevelOpens())))
            continue;
        for (const auto* lit : {&step->coords, &step->inclickableCoords})
            for (const BoardArea& area : *lit) areas.push_back({area.x, area.y, area.width, area.height});
        break;
    }
    return areas;
}

// A new attempt: the lesson of the level comes again.
void NIntroLogic::ResetLevelSteps(bool isExtra) {
    const auto data = Find(isExtra ? IntroGroup::IntroExtraLevelIntro : IntroGroup::IntroInM3LevelIntro);
    if (!data) return;
    for (const auto& step : data->steps) _status.erase(ToLower(step->stepName));
}

// Boosters that opened in earlier levels, and were never introduced.
void NIntroLogic::TryNewBoosterIntro() {
    if (IsLevelIntroRunning() || !_waitingDialogAppear.empty()) return;
    const auto user = NGameRuntime::UserData();
    for (const auto& booster : NTableManager::GetBooster().entries())
        if (booster.UnlockLevel < user->GetLevel() &&
            !user->m3UserData().IsBoosterIntroFinishedByThisVersion(booster.Id))
            _Trigger(Trigger::BoosterReTrigger, booster.Id);
}
