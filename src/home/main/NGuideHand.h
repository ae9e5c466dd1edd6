#pragma once

#include "core/bus/NComponentBase.h"

class NFurnitureGroupView;
class NMainDialog;

// A hand on the main screen that shows beginners what to do next: furnish what is bought, buy what they can afford, or
// play. It looks again whenever something changes there.
class NGuideHand : public NComponentBase {
    DESCRIBED(NGuideHand, NComponentBase)

private:
    Ref<NMainDialog> mainDialog;

    void OnStart() override;
    void showBeginner(bool forceClose);
    bool IsWanted() const;
    Ref<NFurnitureGroupView> NextPlace() const;
};
