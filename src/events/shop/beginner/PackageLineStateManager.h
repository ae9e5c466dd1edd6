#pragma once

#include <optional>

#include "core/time/StateMachine.h"
#include "tables/NTableManager.h"

ENUM(PackageLineAction, Buy, Expire)  // what leads on to the next place

// A place in a line of packs: offers its pack for a while, and is left some time after that was bought or ran out.
class PackageLineState : public StateBase<int> {
public:
    explicit PackageLineState(TableRow<NTableBeginnerPackLine> row);

    const TableRow<NTableBeginnerPackLine> Config;  // none at the end of all lines
    TableRow<NTableIapStore> IapEntry;
    std::optional<PackageLineAction> leavesBy;  // it asks to be left

    bool IsProductUnlocked() const;
    bool IsProductActive() const;
    void Report(const std::string& slot) const;

    void OnStateEnter(const std::any& args) override;
    void OnStateUpdate() override;
    void OnStateExit() override;
    std::string ToString() const override;

private:
    bool IsExit = false;  // once it was left, time alone moves it no more when a line comes back to it

    int GetProductLeftTime() const;
    bool IsInPackageCD() const;
    void RefreshProduct();
    void TriggerProduct();
    void ExitState(PackageLineAction action);
};

// All places, and where each leads.
class PackageLineStateManager : public StateMachine<int, PackageLineAction> {
public:
    std::shared_ptr<PackageLineState> CurrentPackageLine() const;

private:
    void InitStates() override;
    void InitTransitions() override;
};
