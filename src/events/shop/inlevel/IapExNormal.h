#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "match3/levels/LevelEvents.h"
#include "tables/NTableManager.h"

// A pack that is offered beside the question whether to go on in a level. Each kind of offer derives from this, and
// adds what it offers now to the list in NPackageExtendShowLogic.cpp.
class IapExNormal {
public:
    explicit IapExNormal(TableRow<NTableIapStore> pack) : IapEntry(pack) {}
    virtual ~IapExNormal() = default;

    const TableRow<NTableIapStore> IapEntry;

    virtual std::string TemplateLoadPath() const;  // of its view
    virtual bool HasMoreStepBooster() const;       // the booster for more moves is in it
    virtual int GemCount() const;
    virtual bool HasOtherBooster() const;
    virtual bool IsCountDownType() const { return true; }
    virtual int GetPackageCountDown() const;          // seconds; 1 for one without an end
    virtual bool OnTryShowPackageDialog() const = 0;  // false: it is over
    void AddOtherEntry(TableRow<NTableIapStore> pack) { _otherEntries.push_back(pack); }  // sold in the same dialog
    bool IsExist(int iapId) const;

private:
    std::vector<TableRow<NTableIapStore>> _otherEntries;
};

// A pack of the shop.
class IapExShop : public IapExNormal {
public:
    using IapExNormal::IapExNormal;
    static void GetShowPackageEntries(const NEraseRuntimeData& play, std::vector<std::shared_ptr<IapExNormal>>& offers);

    bool IsCountDownType() const override;
    bool OnTryShowPackageDialog() const override;
};

// What is on offer by itself at the moment.
class IapExPackageLine : public IapExNormal {
public:
    using IapExNormal::IapExNormal;
    static void GetShowPackageEntries(const NEraseRuntimeData& play, std::vector<std::shared_ptr<IapExNormal>>& offers);

    bool OnTryShowPackageDialog() const override;
};

// Asks for the one that suits the player and his play. Answered during the send, with none when nothing does.
struct CheckShowPackageRegion : NGameEventBase<CheckShowPackageRegion> {
    LevelPlay runtimeData;
    std::function<void(std::shared_ptr<IapExNormal>)> callBack;
};
// The player wants to see it.
struct ShowPackageDialog : NGameEventBase<ShowPackageDialog> {
    std::shared_ptr<IapExNormal> offer;
    std::string placeDialogName;
};
