#include "events/explore/map/NMapExploreEnergyLabel.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/explore/NMapExploreData.h"

DESCRIBE(NMapExploreEnergyLabel) {}

static const NMapExploreData& Map() { return NGameRuntime::UserData()->MapExploreData(); }

void NMapExploreEnergyLabel::OnStart() {
    ProgressBar = GetComponent<Slider>();
    label = sceneObject().GetComponentInChildren<Text>();
    Init();
    Listen<UserDataProps::MapExploreEnergy>([this](const auto&) { Sync(Map().CurrentEnergy()); });
    if (_initValue) Sync(*_initValue);
}

void NMapExploreEnergyLabel::Show(long long count) {
    label->SetText(Format("{0}/{1}", count, Map().MaxEnergy()));
    ProgressBar->SetValue(static_cast<float>(count) / static_cast<float>(std::max(Map().MaxEnergy(), 1)));
}
