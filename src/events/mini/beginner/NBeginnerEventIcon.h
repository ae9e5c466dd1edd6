#pragma once

#include "ui/dialogs/NPageBase.h"

// The way onto the path of the first week, from its second event on: Nodes/Button-newplayer.xml.
class NBeginnerEventIcon : public NUINode {
    DESCRIBED(NBeginnerEventIcon, NUINode)

private:
    void OnStart() override;
    void UpdateStatus();
    void OnClick();
};
