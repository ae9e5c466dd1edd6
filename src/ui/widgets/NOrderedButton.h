#pragma once

#include <string>

#include "core/bus/NComponentBase.h"

// A button whose place among its neighbours stands in the table "pop_button".
class NOrderedButton : public NComponentBase {
    DESCRIBED(NOrderedButton, NComponentBase)

private:
    std::string buttonid;  // of its row

    void OnStart() override;
};
