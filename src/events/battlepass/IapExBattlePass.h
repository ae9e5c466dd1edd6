#pragma once

#include "events/shop/inlevel/IapExNormal.h"

// The paid battle pass, for plays that would bring points for it.
class IapExBattlePass : public IapExNormal {
public:
    using IapExNormal::IapExNormal;
    static void GetShowPackageEntries(const NEraseRuntimeData& play, std::vector<std::shared_ptr<IapExNormal>>& offers);

    // What counts is what comes with it at once.
    bool HasMoreStepBooster() const override;
    int GemCount() const override;
    bool HasOtherBooster() const override;
    int GetPackageCountDown() const override;
    std::string TemplateLoadPath() const override;
    bool OnTryShowPackageDialog() const override;
};
