/*
 * Chooses which of two content server roots the game fetches from, and builds the address of the
 * content. The choice is one shared string that stays empty until UseServer sets a root for this
 * run or GetCurrentOTAServerRoot takes the one saved in the settings. SwitchOTAServerRoot flips to
 * the other root and saves it, so that the next start begins there.
 */
#include "resources/NOTAConfig.h"

#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Settings.h"

void NOTAConfig::Choose(const std::string& root) {
    // An empty string stands for no choice yet; testing it keeps later choices from registering
    // the reset again.
    if (CurrentChosenOTAServerUrl.empty())
        ProcessState::OnReset([] {
            CurrentChosenOTAServerUrl.clear();
            _currentChosenOTAServerIdx = -1;
            CurrentOTAVersion = OTAVersion;
        });
    CurrentChosenOTAServerUrl = root;
}

void NOTAConfig::ChooseForLater(const std::string& root) {
    Choose(root);
    Settings::Set(KEY_LAST_TIME_SUCCESS_ASSET_SERVER, root);
    Settings::Flush();
}

void NOTAConfig::UseServer(const std::string& root) {
    OTAServerUrlRoot = OTAServerUrlRoot1 = root;
    Choose(root);
}

const std::string& NOTAConfig::GetCurrentOTAServerRoot() {
    if (CurrentChosenOTAServerUrl.empty())
        ChooseForLater(Settings::GetText(KEY_LAST_TIME_SUCCESS_ASSET_SERVER, OTAServerUrlRoot));
    return CurrentChosenOTAServerUrl;
}

std::string NOTAConfig::OTAServer() {
    const std::string& root = CurrentChosenOTAServerUrl.empty() ? OTAServerUrlRoot : CurrentChosenOTAServerUrl;
    return root + "/" + std::to_string(CurrentOTAVersion) + "/" + OTAServerUrlPlatform;
}

void NOTAConfig::ApplyOTAVersion(int otaVer) {
    GetCurrentOTAServerRoot();
    CurrentOTAVersion = otaVer;
}

bool NOTAConfig::HasAnotherServer() {
    const std::string& current = GetCurrentOTAServerRoot();
    return OTAServerUrlRoot != current || OTAServerUrlRoot1 != current;
}

void NOTAConfig::SwitchOTAServerRoot() {
    LogWarning("NResourceManager Switching ota server root... CurrentChosenOTAServerUrl is {0}",
               CurrentChosenOTAServerUrl);
    const std::string root = CurrentChosenOTAServerUrl.empty() ? OTAServerUrlRoot : CurrentChosenOTAServerUrl;
    const std::array roots{OTAServerUrlRoot, OTAServerUrlRoot1};
    int& index = _currentChosenOTAServerIdx;
    // The first switch must find where it starts: the first root gives 0 and flips to 1, the
    // second gives 1 and flips to 0. A saved root that is neither counts as the first.
    if (index < 0) index = root == roots[1] && root != roots[0] ? 1 : 0;
    index = 1 - index;
    ChooseForLater(roots[index]);
    LogInfo("NResourceManager Switching ota server root... newChosen is {0}", roots[index]);
    LogInfo("NResourceManager Switching ota server root... OTAServer is {0}", OTAServer());
}
