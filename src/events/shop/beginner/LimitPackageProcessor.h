#pragma once

#include "events/shop/beginner/SinglePackProcessor.h"

// Packs for a short time, one after the other without end. To those who have paid it offers what suits their payments.
class LimitPackageProcessor : public SinglePackProcessor {
public:
    ProcessorTypes ProcessorType() const override { return ProcessorTypes::Limited; }
    bool IsFinished() override { return false; }
    void OnInit() override;
    Pack GetCurrentPackage() const override { return FindValidPackage(); }
    Ref<NGameDialogBase> OnTryToPopPackage(const TryPopDialog& event) override;
    Ref<NGameDialogBase> OnTryToShowPackage(const std::string& slot, bool isManual) override;

private:
    Pack FindValidPackage() const override;
    void TriggerLimitedPack();
    static Pack GetLimitRepaypackEntryByPrice(float price);
    static Pack FilterLimitRepaypack();
};
