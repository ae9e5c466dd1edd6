#pragma once

#include <functional>

#include "events/shop/beginner/IPackageProcessor.h"

// What the offers have in common that trigger one pack after the other.
class SinglePackProcessor : public IPackageProcessor {
public:
    void OnIapFinished(Pack bought) override;

protected:
    virtual Pack FindValidPackage() const = 0;  // on offer now
    static Pack FindPackage(const std::function<bool(Pack)>& isOfThem);
    static void TryTriggerPackage(Pack pack);
    static void TellDevelopers(Pack onOffer);
    static void ReportTime(Pack pack, const std::string& slot);
    static void ReportShow(Pack pack, bool isManual);  // the first one of each kind
};
