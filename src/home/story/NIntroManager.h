#pragma once

#include <unordered_map>
#include <vector>

#include "core/bus/Singleton.h"
#include "home/story/IntroGroup.h"

// What is fixed about the groups of tutorial steps: their kinds, their templates, and what leads into them.
class NIntroManager : public Singleton<NIntroManager> {
    DESCRIBED(NIntroManager, Singleton<NIntroManager>)

public:
    using Group = IntroGroup;

    bool IsIntroRunning = false;  // a step is on the screen: the back key, tips and pop-ups wait
    Group CurrentRunningGroupValue = Group::None;
    bool IsLoadingToMainDialog = false;  // the screen is covered on the way home

    bool IfSetNextPanelIntro = false;  // the next style panel belongs to the tutorial
    bool ShouldAutoChooseFurniture = false;
    // The player is to choose a style by himself.
    bool ShouldDisableChooseFurniture() const { return IsIntroRunning && !ShouldAutoChooseFurniture; }

    static bool IsGroupFinished(Group group);
    static bool IsGroupTriggerGroup(Group group);  // leads into a normal one, and can always run again
    static bool IsGroupNormalGroup(Group group);

    // "intro_first_sofa_buy"; "" for a group without a template of its own.
    static const std::string& IntroTemplateByGroup(Group group);
    // None, and a line in the log, for an unknown name. What begins like the template of a level is that one.
    static Group PfbNameToType(std::string_view templateName);

    // Known once the templates of trigger groups are loaded.
    void LinkTriggerStepWithNormalStep(Group trigger, Group normal);
    const std::vector<Group>& GetTriggerGroups(Group normal) const;

private:
    std::unordered_map<Group, std::vector<Group>> triggers;
};
