#pragma once

#include "core/bus/NComponentBase.h"
#include "events/example/NLemonadeLogic.h"
#include "events/framework/EventPart.h"

class Text;

// Tells before a level that it will sell a cup.
class NLemonadeCard : public EventPart<NLemonadeLogic, NComponentBase>, public IEraseStepComponent {
    DESCRIBED(NLemonadeCard, NComponentBase)

private:
    Ref<Text> cups;

    void Init(NGameDialogBase& dialog, const NEraseStepData& stepData) override;
};
