#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Pointers.h"

// An area that can be clicked and looks like nothing.
class NSelectableUnit : public Component, public PointerClickHandler {
    DESCRIBED(NSelectableUnit, Component)

public:
    std::function<void()> clickCallback;
    void OnPointerClick(const PointerEvent& event) override;

private:
    Handler onClick;  // named by the template, called first
};
