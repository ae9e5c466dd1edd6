#include "events/tournaments/elite/NEliteTournamentLogic.h"

#include "analytics/EventRecords.h"
#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NEliteTournamentLogic) {}

std::string NEliteTournamentLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT; }
Found<NEliteTourData> NEliteTournamentLogic::EventData() const { return InSave(&NUserData::EliteTourData); }

void NEliteTournamentLogic::AddScore(const AddRankScore& event) {
    if (!IsEventRunning()) return LogError("[NEliteTournamentLogic] AddScore failed, tour not open !");
    if (event.score < 1) return LogError("[NEliteTournamentLogic] AddScore failed, Score<=0 !");
    auto& data = *EventData();
    data.AddScore(event.score);
    Send(NGB_Elite_Tournament_Point{.eventId = NumberText(data.EventId()),
                                    .activityId = NumberText(data.UniqueId()),
                                    .flag = event.uuid,
                                    .addNum = event.score,
                                    .afterNum = data.Score()});
}
