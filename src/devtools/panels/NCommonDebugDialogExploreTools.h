#pragma once

#include <string_view>

class NCommonDebugDialog;

namespace DebugTools {

// Changes how far the player is on the map of the explore event.
struct NCommonDebugDialogExploreTools {
    static void AddTools(NCommonDebugDialog& dialog);
    static void LogMapExploreProgress();
};

}  // namespace DebugTools
