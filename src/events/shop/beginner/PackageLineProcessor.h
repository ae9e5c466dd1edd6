#pragma once

#include "events/shop/beginner/IPackageProcessor.h"
#include "events/shop/beginner/PackageLineStateManager.h"

// A line of packs, chosen by the player's segment: each one leads to the next, after a purchase and after none.
class PackageLineProcessor : public IPackageProcessor {
public:
    PackageLineProcessor();

    ProcessorTypes ProcessorType() const override { return ProcessorTypes::PackageLine; }
    bool IsFinished() override;
    void OnInit() override;
    void OnUpdate() override;
    void OnIapFinished(Pack bought) override;
    Pack GetCurrentPackage() const override;
    std::string OnDump() const override { return manager->Dump(); }
    Ref<NGameDialogBase> OnTryToPopPackage(const TryPopDialog& event) override;
    Ref<NGameDialogBase> OnTryToShowPackage(const std::string& slot, bool isManual) override;

private:
    const std::unique_ptr<PackageLineStateManager> manager;

    static int GetCurrentPackageLine();
    void GoOn();
};
