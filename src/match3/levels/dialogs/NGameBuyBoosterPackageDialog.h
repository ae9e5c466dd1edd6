#pragma once

#include "match3/levels/dialogs/NM3BuyBoosterDialog.h"

class PackTiles;

// For a player who has too few gems: beside the booster stands a pack with more of it.
class NGameBuyBoosterPackageDialog : public NM3BuyBoosterDialog {
    DESCRIBED(NGameBuyBoosterPackageDialog, NM3BuyBoosterDialog)

public:
    static bool IsFor(TableRow<NTableBooster> booster);  // packs are sold, and the gems don't suffice
    void Init(const std::string& id, Answer answer, bool sellsSingleOnes);

private:
    Ref<Text> boostersOriginPrice, boostersSellText;  // what as many single ones cost, and what the player saves
    Ref<SceneObject> boostersSellRoot;
    Ref<Text> packTitle, PackageCurrentPrice, PakcageOriginPrice, PackageSellText;
    Ref<SceneObject> PackageSellRoot;
    Ref<PackTiles> tiles;

    bool showBoosterSingle = false;
    TableRow<NTableIapStore> iapEntry;

    void InitUI() override;
    void ShowPack();
    void Tell(const char* step);
    void OnClickBuyBooosterButton();
    void OnBuyPackage();
    void SendBuyBoostersSuccessBI() override { Tell("success1"); }
    void OnClose() override;
};
