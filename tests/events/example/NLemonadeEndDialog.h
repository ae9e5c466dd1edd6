#pragma once

#include "events/example/NLemonadeLogic.h"
#include "events/framework/EventPart.h"
#include "ui/dialogs/NGameDialogBase.h"

class Text;

// The stand is closed, and its cups are paid. Who leaves without taking that finds it behind the button.
class NLemonadeEndDialog : public EventPart<NLemonadeLogic, NGameDialogBase> {
    DESCRIBED(NLemonadeEndDialog, NGameDialogBase)

private:
    Ref<Text> cups;

    void OnStart() override;
    void OnCollect();
};
