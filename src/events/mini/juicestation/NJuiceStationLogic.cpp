#include "events/mini/juicestation/NJuiceStationLogic.h"

#include "analytics/EventRecords.h"
#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "events/mini/juicestation/NJuiceStationCollectNode.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NJuiceStationLogic) {}

std::string NJuiceStationLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_JUICE; }
Found<NJuiceStationData> NJuiceStationLogic::EventData() const { return InSave(&NUserData::JuiceStationData); }
bool NJuiceStationLogic::IsEventRunning() const { return EventData() && NJuiceStationHelper::IsEventPlayable(); }
void NJuiceStationLogic::Init() {
    Listen(&NJuiceStationLogic::AddElement);
    NEraseStepHelper::Register(this);
}

// The stock may grow over its limit here: that only decides what later levels bring.
void NJuiceStationLogic::AddElement(const AddJuiceElement& event) {
    for (const auto& [element, count] : event.NumMap) {
        const std::string name = NJuiceStationHelper::NameOf(element);
        if (name.empty()) LogWarning("<JuiceStation> Element `{0}' Not Available!", ToText(element));
        if (name.empty() || count == 0) continue;
        EventData()->AddElement(name, count);
        Send(NGB_JuiceTargetGain{.flag = event.LevelUid,
                                 .afterAdd = EventData()->ElementNumMap().Get(name),
                                 .addNum = count,
                                 .gainType = name});
    }
}

Ref<IEraseStepComponent> NJuiceStationLogic::TryLoadComponent(NEraseStep step, int position,
                                                              const NEraseStepData& stepData, NGameDialogBase&) {
    if (step != NEraseStep::GameComplete || position != 0) return {};
    if (stepData.play->EraseStatisticsData.JuiceElementNum.IsEmpty()) return {};
    const auto path = NJuiceStationHelper::GetBundlePath() + "/Templates/Juice_Collect_Node";
    const auto made = Template::Instantiate(path, stepData.place.Get());
    return made ? made->GetComponent<NJuiceStationCollectNode>() : nullptr;
}
