/*
 * Two widgets show the same gain from a won level: one prints it with a plus sign and later sends
 * it flying, the other starts the energy label at the balance without it. Both ask GainOf for the
 * amount, so their figures agree.
 */
#include "events/explore/map/MapEnergyComps.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/map/NMapExploreEnergyLabel.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/explore/NMapExploreData.h"

DESCRIBE(NMapExploreEnergyCompleteComp) {
    FIELD(Icon);
    FIELD(TxtNum);
}
DESCRIBE(NMapExploreEnergyBarComp) {}

void NMapExploreEnergyCompleteComp::Init(NGameDialogBase&, const NEraseStepData& stepData) {
    gain = NMapExploreEventHelper::GainOf(*stepData.play);
    TxtNum->SetText("+" + std::to_string(gain));
}

void NMapExploreEnergyCompleteComp::PlayDisappearAnimation() {
    Payout::OfGranted(ItemType::MAP_EXPLORE_ENERGY, gain)
        .FlyFrom(Icon->transform().Position(), {.countAfter = Payout::firstLands});
}

void NMapExploreEnergyBarComp::Init(NGameDialogBase&, const NEraseStepData& stepData) {
    // The balance counts the gain already, so it is taken off again: with 12 held and a gain of 5
    // the label starts at 7.
    const int energy = NGameRuntime::UserData()->MapExploreData().CurrentEnergy();
    sceneObject().GetComponentInChildren<NMapExploreEnergyLabel>(true)->SetInitValue(
        energy - NMapExploreEventHelper::GainOf(*stepData.play));
}
