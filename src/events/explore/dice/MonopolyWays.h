#pragma once

#include "events/explore/dice/NMonopolyLogic.h"
#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/framework/NEventButtonOTA.h"

// Tells of a new run, and leads to its board.
class NMainMonopolyGuidDialog : public EventPart<NMonopolyLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainMonopolyGuidDialog, NBaseEventStartDialog)

private:
    void OnGo();
};

// The way to the board: Nodes/Button-monopoly.xml.
class NMonopolyIcon : public EventPart<NMonopolyLogic, NEventButtonOTA> {
    DESCRIBED(NMonopolyIcon, NEventButtonOTA)

private:
    void OnStart() override;
    void OnClick();
};
