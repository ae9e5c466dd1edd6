#pragma once

#include "core/bus/NComponentBase.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "match3/levels/NEraseStepHelper.h"

// The fruit that a won level has brought for the juice station.
class NJuiceStationCollectNode : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NJuiceStationCollectNode, NComponentBase)

public:
    void Init(const NJuiceStationHelper::ElementCounts& elementMap);
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;

private:
    Ref<SceneObject> ItemTemplate;  // copied for each kind; has an icon and a text
};
