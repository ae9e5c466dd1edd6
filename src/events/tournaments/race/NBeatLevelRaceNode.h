#pragma once

#include "core/bus/NComponentBase.h"
#include "match3/levels/NEraseStepHelper.h"

class Text;

// The player's place in the race, beside the dialogs before a level, and the way there.
class NBeatLevelRaceNode : public NComponentBase, public IEraseStepComponent {
    DESCRIBED(NBeatLevelRaceNode, NComponentBase)

public:
    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
    void PlayAppearAnimation() override { PlayAnimation("Beat_juice_node_appear"); }
    void PlayDisappearAnimation() override { PlayAnimation("Beat_juice_node_disappear"); }

private:
    Ref<Text> rank;

    void OnClick() override;
};
