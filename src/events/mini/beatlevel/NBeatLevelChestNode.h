#pragma once

#include "core/bus/NComponentBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "match3/levels/NEraseStepHelper.h"

class Image;
class NCountdownLabel;
class Slider;
class Text;

// The event for won levels in the dialogs of a level. Before one it is the way into its own dialog; after a won one it
// goes on before the player's eyes.
class NBeatLevelChestNode : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NBeatLevelChestNode, NComponentBase)

public:
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
    void PlayAppearAnimation() override;
    Present GoOn() override;

private:
    Ref<Image> icon, chest;
    Ref<Slider> bar;
    Ref<Text> progress;  // "4 / 5"
    Ref<Text> words;     // how many wins are missing
    Ref<NCountdownLabel> timeRoot;

    NChestUtils::Rewards rewards;  // of the win that it shows
    int step = 0;

    void Show(int wins);
    void OnClick() override;
};
