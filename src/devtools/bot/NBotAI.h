#pragma once

#include "devtools/bot/NAiDecision.h"

// Chooses a move for a play that waits for one: it lists every swap and double tap, asks the rules what each would do,
// and lets a chain of strategies narrow the list.
//
// It thinks on the live board, inside a Forecast: afterwards nothing has changed but the random draws.
class NBotAI {
public:
    // `successMode`: it plays to finish the goals. Otherwise it stands in for a player.
    explicit NBotAI(bool successMode) : isSuccessMode(successMode) {}

    // From 1 to 5; others choose the nearest.
    void SetAiLevel(int level);
    AiLevel aiLevel() const { return level; }
    void Init(NEraseFlow& flow) { eraseFlow = &flow; }  // before it is asked for moves of that play
    int seenPercent = 100;                              // of the moves; people overlook many
    std::optional<AIMove> GetMove();                    // none when the board offers no move

    // The candidates alone: column by column and upwards; for a cell its tap, the swap to the right and the swap
    // upwards, each followed by the reverse one when that does something else. They live as long as a Forecast that the
    // caller holds.
    static std::vector<AICandidate> AllPossibleMoves(NEraseFlow& flow);

private:
    const bool isSuccessMode;
    AiLevel level = AiLevel::Level_1;
    NEraseFlow* eraseFlow = nullptr;
};
