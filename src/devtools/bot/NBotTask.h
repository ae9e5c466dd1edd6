#pragma once

#include "devtools/bot/HeadlessPlay.h"
#include "devtools/bot/NBotAI.h"

// Plays a level once with the bot. The bonus phase is not played: what is left of the limit stays as it was when the
// goals were met.
class NBotTask : public HeadlessPlay {
public:
    // `aiLevel` from 1 to 5. `aiSuccessMode`: it plays to finish the goals, not like a player. Without `extraData` the
    // game's own switches hold.
    NBotTask(std::shared_ptr<const NEraseMapData> mapData, int aiLevel, bool aiSuccessMode,
             std::shared_ptr<NEraseMapExtraData> extraData = nullptr, std::vector<ReplaceBooster> boosters = {},
             int level = 0);

    // The switches that the game itself plays that page with, in a main level if it has the number of one.
    static std::shared_ptr<NEraseMapExtraData> GameSwitches(std::shared_ptr<const NEraseMapData> page, int level);

    NBotAI ai;  // who plays

    // How a play ended.
    struct Result {
        bool isSuccess = false;
        int score = 0;             // 0 when the bot found no move
        float leftMoveOrTime = 0;  // seconds on pages with a time limit
        int shuffCount = 0;        // automatic shuffles
        std::vector<NLevelTargetData> targets;
    };
    Result Run();

private:
    bool Play();  // false when there is no score
    bool DoMove();
};
