#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"

// Counts the points that won levels bring for the tournament.
class NTournamentLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NTournamentLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    bool BeginsRuns() const override { return false; }  // before there is a rank list to see

private:
    void registerEvents() override;
};
