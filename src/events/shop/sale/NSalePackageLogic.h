#pragma once

#include <functional>
#include <optional>

#include "core/bus/NLogicBase.h"
#include "tables/NTableManager.h"
#include "userdata/PackContents.h"

class NGameDialogBase;
struct OpenDialogIfPackageIsOnSale;
struct TryPopDialog;

// The sale of a festival: shows it, once in each festival by itself, and sells the half that costs currency.
class NSalePackageLogic : public NLogicBase {
    DESCRIBED(NSalePackageLogic, NLogicBase)

private:
    void registerEvents() override;

    bool OnTryShowDialog(bool lackOfCurrency);
    static Ref<NGameDialogBase> ShowDialog(bool lackOfCurrency);
    void TriggerSale(const TryPopDialog& event);
    void OnOpenIfOnSale(const OpenDialogIfPackageIsOnSale& event);
    static void UpdateFestivalSaleRankPackIap();

    using Sale = TableRow<NTableSalePackage>;
    void OnBuySalePack(int saleId);
    static std::optional<PackContents> ContentsOf(const Sale& sale);  // none: a part of it is gone
    void ShowBought(const Sale& sale, const PackContents& contents);
};
