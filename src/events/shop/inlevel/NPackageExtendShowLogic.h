#pragma once

#include "core/bus/NLogicBase.h"
#include "events/shop/inlevel/IapExNormal.h"

// Chooses the pack that a player is offered when his moves are used up.
class NPackageExtendShowLogic : public NLogicBase {
    DESCRIBED(NPackageExtendShowLogic, NLogicBase)

public:
    static std::shared_ptr<IapExNormal> GetShowIapEx(const NEraseRuntimeData& play);

private:
    void registerEvents() override;
    void OnShowPackageDialog(const ShowPackageDialog& event);
};
