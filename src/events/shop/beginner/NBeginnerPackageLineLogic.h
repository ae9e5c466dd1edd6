#pragma once

#include "core/bus/NLogicBase.h"
#include "core/time/NTimerManager.h"
#include "events/shop/beginner/IPackageProcessor.h"

struct IAP_PurchaseSuccessFinal;

struct DumpPackageLineInfo : NGameEventBase<DumpPackageLineInfo> {};  // for developers: where the line stands

// The offers that come by themselves: first the line of packs, or the beginners' ones, then those for a short time.
class NBeginnerPackageLineLogic : public NLogicBase {
    DESCRIBED(NBeginnerPackageLineLogic, NLogicBase)

private:
    std::vector<std::shared_ptr<IPackageProcessor>> processorQueue;  // still to have their turn

    void registerEvents() override;
    void OnDestroyed() override { BeginnerPackageLineHelper::SetProcessor({}); }
    void Refresh();
    IPackageProcessor& InitProcessor();  // the one in service, up to date
    static void InitIapData();
    static void OnPurchase(const IAP_PurchaseSuccessFinal& event);
};
