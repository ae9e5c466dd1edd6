#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/template/TemplateType.h"

// What marks in clips call, on the object that plays them.

// Tells the bus: <event at="0.3" call="OnTrigger" number="2"/>
class NAniEventTrigger : public NComponentBase {
    DESCRIBED(NAniEventTrigger, NComponentBase)

private:
    void OnTrigger(int value);
};

// Calls the handler of that number: <with.NAnimCallDeliver _events="OnOpen,OnShow(1)"/>
class NAnimCallDeliver : public Component {
    DESCRIBED(NAnimCallDeliver, Component)

private:
    std::vector<Handler> _events;

    void CallByIndex(int index);
};
