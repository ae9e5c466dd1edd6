#pragma once

#include "core/bus/NComponentBase.h"
#include "match3/levels/NEraseStepHelper.h"

class Image;
class Text;

// What a won level has brought for the explored map; it flies to the counter when the player goes on.
class NMapExploreEnergyCompleteComp : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NMapExploreEnergyCompleteComp, NComponentBase)

public:
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
    void PlayDisappearAnimation() override;

private:
    Ref<Image> Icon;
    Ref<Text> TxtNum;
    int gain = 0;
};

// That counter, which still shows what was there before.
class NMapExploreEnergyBarComp : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NMapExploreEnergyBarComp, NComponentBase)

public:
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
};
