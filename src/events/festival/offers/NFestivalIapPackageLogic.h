#pragma once

#include <functional>

#include "core/bus/NLogicBase.h"
#include "tables/NTableManager.h"

struct OpenDialogIfPackageIsOnSale;
struct TryPopDialog;

// Offers the packs of a festival's shop, and the furniture for its rooms.
class NFestivalIapPackageLogic : public NLogicBase {
    DESCRIBED(NFestivalIapPackageLogic, NLogicBase)

public:
    // Of these packs with furniture for one room those that are still to be had, or the one with the piece that the
    // player wants. False: there is none, and it has called back.
    static bool OfferFurniture(const std::string& festivalId, const std::vector<TableRow<NTableIapStore>>& packs,
                               int furnitureId, const std::function<void()>& closeCallback);

private:
    void registerEvents() override;

    bool OnTryToShowDialog(bool isLackOfCurrency);
    void TriggerShop(const TryPopDialog& event);
    void OnOpenIfOnSale(const OpenDialogIfPackageIsOnSale& event);

    // `furnitureId`: the piece that the player wants; below 1: any. False: it can't be shown, and it has called back.
    static bool ShowFurniturePackage(const std::function<void()>& closeCallback, int furnitureId, int roomId);
    void DelayTryPopFurniturePackageDialog();
    void TryPopFurniturePackageDialog();
    bool isWaitingForStory = false;
};
