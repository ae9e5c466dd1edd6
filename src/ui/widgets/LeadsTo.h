#pragma once

#include <string>

#include "core/bus/NComponentBase.h"

// Hides a button that would lead nowhere: one whose dialog has no template, or whose event nobody listens to.
//
//     <RoundButton click="OnMail"> <with.LeadsTo dialog="Main_Mail_Dialog"/> </RoundButton>
class LeadsTo : public NComponentBase {
    DESCRIBED(LeadsTo, NComponentBase)

private:
    std::string dialog, event;

    void OnWake() override;
};
