#include "events/explore/map/NMapExploreEventLogic.h"

#include "engine/template/Template.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NMapExploreEventLogic) {}

std::string NMapExploreEventLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_MAPEXPLORE; }
Found<NMapExploreEventData> NMapExploreEventLogic::EventData() const { return InSave(&NUserData::MapExploreEventData); }
bool NMapExploreEventLogic::IsEventRunning() const { return EventData() && NMapExploreEventHelper::IsEventRunning(); }

// In the dialog of a won level: the gain beside the coins, and the counter to which it flies in a line of its own.
bool NMapExploreEventLogic::IsEnable(NGameMode gameMode) {
    return NMapExploreEventHelper::IsCompatibleGameMode(gameMode);
}

Ref<IEraseStepComponent> NMapExploreEventLogic::TryLoadComponent(NEraseStep step, int position,
                                                                 const NEraseStepData& stepData, NGameDialogBase&) {
    if (step != NEraseStep::GameComplete || NMapExploreEventHelper::GainOf(*stepData.play) < 1) return {};
    const char* name = position == 0 ? "/Templates/Map_Energy_Bar" : "/Templates/Map_Energy_Node";
    const auto made = Template::Instantiate(NEventHelper::GetBundlePath(CurrentEventId()) + name, stepData.place.Get());
    return made ? made->GetComponent<IEraseStepComponent>() : nullptr;
}
