#pragma once

#include "core/bus/NComponentBase.h"

// A page of a dialog with tabs.
class NPageBase : public NComponentBase {
    DESCRIBED(NPageBase, NComponentBase)

public:
    virtual void Refresh() = 0;
    virtual void Show();
    virtual void Hide();
};

// A button, counter or icon of the main screen, as NUIManager::LoadNode and LoadButton make them.
class NUINode : public NComponentBase {
    DESCRIBED(NUINode, NComponentBase)
};
