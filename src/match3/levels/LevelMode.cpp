/*
 * Holds the differences between the modes in one constant table, from which callers get a row by
 * mode.
 */
#include "match3/levels/LevelMode.h"

#include "match3/model/NEraseRuntimeData.h"

// The rows must follow the numbers of NGameMode, as Of() uses the mode as an index and doesn't
// compare the mode field.
static constexpr LevelMode modes[]{
    {NGameMode::NORMAL, "main", false, NEraseEndReason::CANCEL, true, false, 5, 1},
    {NGameMode::CHALLENGE, "weekly_challenge", {}, NEraseEndReason::CANCEL, true, false, 5, 1},
    {NGameMode::MASTER, "master", {}, NEraseEndReason::CANCEL, false, true, 5, 1},
    {NGameMode::EXTRALEVEL, "extra", true, NEraseEndReason::FAILED, false, false, 1, 2},
    {NGameMode::ELITE, "master_tournament", false, NEraseEndReason::CANCEL, true, false, 5, 1},
};

const LevelMode& LevelMode::Of(NGameMode mode) { return modes[static_cast<size_t>(mode)]; }

const char* LevelMode::PlayType(const NEraseRuntimeData& play) {
    // Only normal levels can become "break"; a replaced elite level keeps its own type.
    const bool isReplaced = play.gameMode == NGameMode::NORMAL && play.extraMapData->isReplaceLevel;
    return isReplaced ? "break" : Of(play.gameMode).type;
}
