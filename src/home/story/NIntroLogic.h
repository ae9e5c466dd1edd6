#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "home/story/NIntroBase.h"
#include "tables/NTableManager.h"

struct DialogPush;
struct DialogPushFinish;

// Leads the player through the lessons, one step at a time. It has the templates of all groups that are still to come
// (Templates/Intro), offers what happens to their first open steps, and lets the first one begin that takes it. A group
// whose steps are over is written down in the save; one that was interrupted begins anew.
//
// What belongs to levels is in NIntroLogicLevels.cpp.
class NIntroLogic : public NLogicBase {
    DESCRIBED(NIntroLogic, NLogicBase)

public:
    bool IsIntroRunning() const { return static_cast<bool>(_runningStep); }
    bool IsLevelIntroRunning() const { return _runningStep && _runningStep->isLevelIntro; }
    IntroGroup GetRunningGroup() const { return _runningStep ? _runningStep->Group : IntroGroup::None; }
    bool IsStepFinished(std::string_view stepName) const;  // since the game was started
    Ref<SceneObject> GetIntroSceneObjByGroup(IntroGroup group) const;

    // It is over, saved, and with it all that it makes needless.
    void CompleteGroup(IntroGroup group);

private:
    struct GroupData {
        IntroGroup group{};
        std::string path;
        Ref<SceneObject> object;
        std::vector<Ref<NIntroBase>> steps;
        Ref<NIntroBase> NextStep() const;  // the first one that isn't over
    };
    using Groups = std::vector<std::shared_ptr<GroupData>>;

    Groups _intros;  // in the order in which they are asked
    Ref<NIntroBase> _runningStep;
    std::vector<Ref<NIntroBase>> _waitingDialogAppear;  // begin when the dialog has opened
    bool _waitingForLoadingMainDialog = false;          // the running step begins when the screen is uncovered
    std::unordered_set<std::string> _status;            // finished steps, in small letters
    bool _blockIntro = false;
    int _currentABTestGroup = -1;
    bool _waitForLazyLoad = false;
    int _closingDialogs = 0;
    std::string _enteredPage;  // of a level, whose lesson may still begin

    void registerEvents() override;
    void ListenForTriggers();

    // Groups
    void _LoadIntros();
    bool HasRoomFor(IntroGroup group) const;
    bool LoadGroup(IntroGroup group, const std::string& path);
    void Unload(IntroGroup group);
    std::shared_ptr<GroupData> Find(IntroGroup group) const;

    // Steps
    void _Trigger(const IntroTrigger& event);
    void _Trigger(NIntroManager::Trigger trigger, std::string info = {});
    Ref<NIntroBase> FindStep(const IntroTrigger& event) const;
    bool IsBlocked() const;
    void Run(const Ref<NIntroBase>& step);
    void OnDialogPushFinish(const DialogPushFinish& event);
    void _OnStepFinish(const IntroTrigger& event);
    void AbortRunningStep();

    // Levels
    void ListenForLevels();
    void EnterPage();
    void _LoadLevelIntros();
    void FillSlot(IntroGroup slot, TableRow<NTableLevelIntro> intro);
    bool CouldTrigger(const IntroTrigger& event) const;
    std::string HasInGameBoosterFte() const;
    bool IsCoordValid(NCoordinate cell) const;
    std::vector<Rect> GetIntrosLaterTriggle(const std::string& pageId) const;
    void ResetLevelSteps(bool isExtra);
    void TryNewBoosterIntro();
};
