#pragma once

#include "core/bus/NComponentBase.h"

class NEraseRuntimeData;
class Text;

// What a stage of the weekly challenge has cost in moves, and the tickets that it still gives.
class ChallengeHeader : public NComponentBase {
    DESCRIBED(ChallengeHeader, NComponentBase)

public:
    void Init(const NEraseRuntimeData& play);  // hidden in all other levels
    void MoveChanged();

private:
    void OnStart() override;

    Ref<Text> challengeUsedMove, challengeTicket;
    const NEraseRuntimeData* play = nullptr;
    int tickets = -1;  // shown
};
