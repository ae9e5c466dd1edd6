#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/tournaments/TournamentEvents.h"
#include "userdata/tournaments/NEliteTourData.h"

// The tournament of those who have won all levels. Each of its levels brings points for the rank list.
class NEliteTournamentLogic : public NBaseEventLogic<NEliteTourData> {
    DESCRIBED(NEliteTournamentLogic, NBaseEventLogic<NEliteTourData>)

public:
    std::string ActivityTag() const override;
    Found<NEliteTourData> EventData() const override;
    bool BeginsRuns() const override { return false; }  // before there is a rank list to see

private:
    void Init() override { Listen(&NEliteTournamentLogic::AddScore); }
    void AddScore(const AddRankScore& event);
};
