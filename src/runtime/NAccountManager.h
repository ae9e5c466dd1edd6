#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "core/bus/Singleton.h"
#include "userdata/NUserData.h"
#include "userdata/NUserVersionMap.h"

// What the servers told at the last log-in, and the choice between their copy of the save and the one on this device.
class NAccountManager : public SingletonNew<NAccountManager> {
public:
    using Decision = NUserVersionMap::RecordMergeResult;

    std::unique_ptr<NUserData> userDataServer;  // their copy; a new save where they have none
    Decision lastTimeMergeResult{};

    // The A/B group that they name; it counts only when it overrides the player's own.
    int LastTimeLoginABTestGroupId = -1;
    bool LastTimeLoginABTestOverride = false;

    void BeforeLogin();  // which may lead to another account
    // False when there is a copy that cannot be read whole: it must neither win nor be overwritten.
    bool ParseServerFile(const JsonNode& file);
    // Goes on with the copy that has all that the other has, and asks the player when he would lose something by
    // either. `isSwitching`: he has chosen the account, and with it its save.
    void DiffLocalRemoteData(bool isSwitching);
    void ProcessUserChoice(Decision userChoice);

    // While the player chooses a copy, neither tutorials nor stories begin, and nothing about him goes to his team.
    bool IsDataUnstable() const { return IsDataChoosing(); }
    bool IsDataChoosing() const {
        return std::any_of(choices.begin(), choices.end(), [](const auto& dialog) { return bool(dialog); });
    }
    // He chooses as long as this dialog exists, in whatever way it ends.
    void BeginDataChoosing(Ref<Object> dialog) {
        std::erase_if(choices, [](const auto& old) { return !old; });
        choices.push_back(dialog);
    }

private:
    Decision Decide(bool isSwitching);
    Decision Settle();
    void GoOn(Decision decision, bool isConflict);

    bool hasServerFile = false;
    std::vector<Ref<Object>> choices;
};
