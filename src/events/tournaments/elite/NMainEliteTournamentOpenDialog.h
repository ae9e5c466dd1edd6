#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/tournaments/elite/NEliteTournamentLogic.h"

class Text;

// Announces a run of the elite tournament, and leads to its rank list.
class NMainEliteTournamentOpenDialog : public EventPart<NEliteTournamentLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainEliteTournamentOpenDialog, NBaseEventStartDialog)

    Ref<Text> TxtTitle;

    void OnStart() override;
};
