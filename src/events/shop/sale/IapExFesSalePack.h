#pragma once

#include "events/shop/inlevel/IapExNormal.h"

// The festival's sale: its pack for money, or those of its stages.
class IapExFesSalePack : public IapExNormal {
public:
    using IapExNormal::IapExNormal;
    static void GetShowPackageEntries(const NEraseRuntimeData& play, std::vector<std::shared_ptr<IapExNormal>>& offers);

    int GetPackageCountDown() const override;
    bool OnTryShowPackageDialog() const override;
};
