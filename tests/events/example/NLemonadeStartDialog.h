#pragma once

#include "events/framework/NBaseEventStartDialog.h"

class NCountdownLabel;

// Tells what the lemonade stand is about, when a run begins and whenever its button is tapped.
class NLemonadeStartDialog : public NBaseEventStartDialog {
    DESCRIBED(NLemonadeStartDialog, NBaseEventStartDialog)

private:
    Ref<NCountdownLabel> timeLeft;

    std::string ActivityTag() const override;
    void OnStart() override;
};
