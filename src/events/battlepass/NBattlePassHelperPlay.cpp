// What levels bring for the battle pass.
#include <algorithm>

#include "events/battlepass/NBattlePassHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "userdata/battlepass/NBattlePassData.h"

using Helper = NBattlePassHelper;

// Hard main levels bring more.
static int Multiplier(int levelId, NGameMode gameMode) {
    const auto level = NTableManager::GetM3LevelByID(levelId);
    const auto pass = Helper::GetBattlePassEntry();
    // Any other mode, an unknown level or a missing pass leaves the score as it is. The rows must
    // be tested here because the next line reads both.
    if (gameMode != NGameMode::NORMAL || !level || !pass) return 1;
    return level->HardLevel == 1 ? pass->CreditMultHard : level->HardLevel == 2 ? pass->CreditMultSuperhard : 1;
}

int Helper::CalcAddScore(int levelId, NGameMode gameMode, bool isNextPlay) {
    // The attempt being played is already in the count, since it is raised when a level starts;
    // taking one off makes the first attempt index 0. In the third attempt the index is 2, and for
    // the next play it is 3.
    const int tries = EventData().GetPlayCountByLevel(levelId) - (isNextPlay ? 0 : 1);
    const auto config = NGameRuntime::GameConfig();
    const int last = NTableGameConfig::Entry::BattlePassLevelCreditCount - 1;
    // Attempts beyond the table use its last entry, and a count of 0, which would give -1, uses
    // the first.
    return Multiplier(levelId, gameMode) * config->GetBattlePassLevelCreditByIndex(std::clamp(tries, 0, last));
}

bool Helper::VerifyRuntimeData(const NEraseRuntimeData& runtime, bool mustOpenStatus, bool maxLevelIgnore,
                               const std::function<bool(NGameMode)>& supportModeHandle) {
    // Either the season must be open right now, or it is enough that the level was marked as
    // having it open. A level without extra data counts as not open.
    const bool isOpen =
        mustOpenStatus ? IsActivityOpen() : runtime.extraMapData && runtime.extraMapData->isBattlePassOpen;
    // The mode handler is called first and without a test, so callers must pass a real function.
    return supportModeHandle(runtime.gameMode) && isOpen &&
           GetCurrentLevelCount(runtime.levelId, runtime.gameMode) > 0 && !(maxLevelIgnore && IsReachedMaxLevel());
}

// Asking doesn't use the score up, so it can be repeated until the icon fetches and clears the
// value.
bool Helper::HaveNewScore() { return IsActivityOpen() && _lastAddedScore > 0 && !IsReachedMaxLevel(); }

// What quests count ----------------------------------------------------------------------------------------------

void Helper::TriggerM3FinishTask(int playCount) {
    NBattlePassData& data = EventData();
    // A win at the first attempt moves both quests on, a later one just the second. The count must
    // therefore include the attempt that was won and must not have been reset yet.
    if (playCount == 1) data.TriggerTaskProgress(BP_QUEST_LEVEL_PASS, BP_QUEST_PARA_LEVEL_PASS_ONCE, {}, 1, -1);
    data.TriggerTaskProgress(BP_QUEST_LEVEL_PASS, BP_QUEST_PARA_LEVEL_PASS_LEVEL, {}, 1, -1);
}

void Helper::TriggerBoosterUse(std::string_view booster, int count, int condition) {
    EventData().TriggerTaskProgress(BP_QUEST_BOOSTER_USE, booster, {}, count, condition);
}

static const char* BoosterGroupToName(NElementGroup group) {
    switch (group) {
        // Both directions of the line booster count for the same quest name.
        case NElementGroup::LINE_H:
        case NElementGroup::LINE_V:
            return Helper::BP_QUEST_PARA_BOOSTER_LINE;
        case NElementGroup::BOMB:
            return Helper::BP_QUEST_PARA_BOOSTER_BOMB;
        case NElementGroup::COLOR_ERASE:
            return Helper::BP_QUEST_PARA_BOOSTER_COLOR;
        case NElementGroup::SQUARE_ERASE:
            return Helper::BP_QUEST_PARA_BOOSTER_SQUARE;
        default:
            return "";
    }
}

void Helper::TriggerBoosterCombo(NElementGroup a, NElementGroup b, int condition) {
    EventData().TriggerTaskProgress(BP_QUEST_BOOSTER_COMBO, BoosterGroupToName(a), BoosterGroupToName(b), 1, condition);
}

void Helper::TriggerEraseM3Ele(std::string_view color, int count, int condition) {
    EventData().TriggerTaskProgress(BP_QUEST_ELE_REMOVE, color, {}, count, condition);
}
