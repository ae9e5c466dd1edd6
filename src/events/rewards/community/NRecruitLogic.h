#pragma once

#include "core/bus/NLogicBase.h"

struct TryPopDialog;

// Invites those who have paid a certain amount into the players' group, until they go there or have declined it often
// enough.
class NRecruitLogic : public NLogicBase {
    DESCRIBED(NRecruitLogic, NLogicBase)

public:
    static void JoinFbGroup();

private:
    void registerEvents() override;
    static void CalculateRecruit();
    static void OnTryPopDialog(const TryPopDialog& event);
};
