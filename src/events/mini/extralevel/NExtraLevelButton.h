#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"

// The way to the sketchbook: Nodes/Button-extra-level.xml. It goes once all drawings are done.
class NExtraLevelButton : public EventPart<NExtraLevelLogic, NEventButtonOTA> {
    DESCRIBED(NExtraLevelButton, NEventButtonOTA)

private:
    bool ShouldShowButton() const override;
    void OnClick();
};
