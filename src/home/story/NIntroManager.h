#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "core/bus/Singleton.h"
#include "home/story/IntroGroup.h"

// What is fixed about the groups of tutorial steps: their kinds, their templates, and what leads into them.
class NIntroManager : public Singleton<NIntroManager> {
    DESCRIBED(NIntroManager, Singleton<NIntroManager>)

public:
    using Group = IntroGroup;

    // What can begin a step, with what it tells of itself (`info`).
    NESTED_ENUM(Trigger, None, StepFinished, DialogPush, DialogPopFinish, RoomLoaded, MainDecorationSelectOpened,
                MainDecorationBuyOpened, MainDecorationBuyWillOpen, BridgeTriggered, GamePageEntered, PhotoButtonShown,
                BoosterItemExpanded, HomeAnimDone, FurnitureUpdated, BeautyValueAchieved, GroupFinished, PropAnimDone,
                NewRoomUnlockUIClosed, FurSelected, FurnitureOwnedCountAchieved, BoosterReTrigger,
                DecorationModeEntered, EnterRoomAnimFinished, EnterRoomStoryFinished, NextArea, ButtonAnimFinished,
                EnterMapStable)

    std::string CurrentStepId;    // the last step that was shown
    bool IsIntroRunning = false;  // a step is on the screen: the back key, tips and pop-ups wait
    Group CurrentRunningGroupValue = Group::None;
    bool IsLoadingToMainDialog = false;  // the screen is covered on the way home

    bool IfSetNextPanelIntro = false;  // the next style panel belongs to the tutorial
    bool ShouldAutoChooseFurniture = false;
    // The player is to choose a style by himself.
    bool ShouldDisableChooseFurniture() const { return IsIntroRunning && !ShouldAutoChooseFurniture; }

    static bool IsGroupFinished(Group group);
    void SetSaveBeforeFinish(Group group);  // it is saved as passed from now on, and goes on to its end,
    void CutOff(Group group);               // or doesn't
    void FinishGroup(Group group);
    static bool IsGroupTriggerGroup(Group group);  // leads into a normal one, and can always run again
    static bool IsGroupNormalGroup(Group group);
    static const std::vector<Group>& SortedGroups();         // in the order in which they are considered
    static const std::vector<Group>& CoGroups(Group group);  // that are over with it, itself among them

    // "intro_first_sofa_buy"; "" for a group without a template of its own.
    static const std::string& IntroTemplateByGroup(Group group);
    // None, and a line in the log, for an unknown name. What begins like the template of a level is that one.
    static Group PfbNameToType(std::string_view templateName);

    // Known once the templates of trigger groups are loaded.
    void LinkTriggerStepWithNormalStep(Group trigger, Group normal);
    const std::vector<Group>& GetTriggerGroups(Group normal) const;

private:
    Group _currentSaveBeforeFinish = Group::None;
    std::unordered_map<Group, std::vector<Group>> triggers;
};
