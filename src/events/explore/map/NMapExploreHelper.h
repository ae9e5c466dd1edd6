#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Found.h"
#include "events/explore/ExploreTypes.h"
#include "ui/dialogs/NGameDialogBase.h"

class MapNodeEntryEx;

// How far the player has come on the map of the event that was opened last, and what is still to be had there.
class NMapExploreHelper {
public:
    static Found<const MapNodeEntryEx> FirstNode();  // where the way begins
    static int PassedNodeCount();
    static bool PassedPercent(float& percent);          // whether it is the whole map, and the share of it, 0 to 1
    static int UnspentEnergy();                         // what all places cost that he has neither passed nor paid for
    static int ObtainableScore();                       // the points that they give
    static std::vector<int> WillNextActiveMapNodeId();  // where he can go next, the main line first
    static bool IsNewActiveExtraLine(const MapNodeEntryEx& place);  // it begins a branch to which he has come

    // --- What happens at a place ------------------------------------------------------------------------------
    struct Job {
        ENodeInteract interact{};
        std::string content;
    };
    static std::vector<Job> JobsOf(const MapNodeEntryEx& place);
    // A job that gives or costs something is noted in the same go, so that a place that happens once more, after the
    // game was closed in the middle, leaves it out.
    static std::string FormatNodeJobTypeAndContent(ENodeInteract interact, std::string_view content);
    static bool CredIsFinished(ENodeInteract interact, std::string_view content = {});
    static void CredSetFinish(ENodeInteract interact, std::string_view content = {});

    // --- The map on the screen --------------------------------------------------------------------------------
    static std::string GetExbundlesRoot();  // the folder of its files
    static Ref<NGameDialogBase> PushDialog(const std::string& name);
    static bool IsMapScene();  // it is open

    // Developers' panels show it, too.
    static void Log(std::string_view content);
    static void LogError(std::string_view content);
};
