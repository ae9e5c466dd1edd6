#pragma once

#include <string>

#include "runtime/NGameRuntime.h"

// A button or dialog of a timed event, which knows the event's module:
//
//     class NLemonadeButton : public EventPart<NLemonadeLogic, NEventButton> {
template <class Module, class Base>
class EventPart : public Base {
protected:
    static Module& Logic() { return *NGameRuntime::GetLogic<Module>(); }
    std::string ActivityTag() const { return Logic().ActivityTag(); }  // answers the base where that asks
};

// Opens a dialog for its SAMPLE: a run goes on, and `prepare` brings it to where the dialog belongs.
template <class Module>
void OpenEventSample(const char* dialog, void (*prepare)(Module&) = nullptr) {
    auto& module = *NGameRuntime::GetLogic<Module>();
    module.BeginSample();
    if (prepare) prepare(module);
    module.PushDialog(dialog);
}
