#pragma once

#include <string>

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Button;
class Image;
class NCountdownLabel;
class PackTiles;
class Text;

// Sells a pack, in any dialog: of what it can tell, its template shows what it has room for.
//
//     <NIapPackItemBase field="item"> <Text field="txtTitle"/> ... <MoneyButton field="btnBuy" priceField="txtPrice"
//     click="OnBuy"/> </NIapPackItemBase>
//
//     item->Init(pack, "pop_up");
class NIapPackItemBase : public NComponentBase {
    DESCRIBED(NIapPackItemBase, NComponentBase)

public:
    using Pack = TableRow<NTableIapStore>;

    // `slot`: where the player is, for analytics. `buyPackageEntry`: the pack that he gets, when it isn't the shown
    // one.
    void Init(Pack packageEntry, const std::string& slot, Pack buyPackageEntry = {});

protected:
    Pack packageEntry, buyPackageEntry;
    std::string _slot;
    Ref<PackTiles> tiles;
    Ref<Button> btnBuy;
    Ref<SceneObject> boughtRoot;

    Pack Effective() const { return buyPackageEntry ? buyPackageEntry : packageEntry; }
    virtual void InitUI();
    virtual void UpdateSoldOutStyle();
    virtual bool IsBought() const;  // then there is nothing more to buy here
    virtual void OnBuy();

private:
    Ref<Text> txtTitle, txtPrice, txtOrgPrice;
    Ref<Text> txtExtra, txtTag;  // how much cheaper it is, how many there are; each hides the mark that holds it
    Ref<Text> txtGem;            // its row goes when there are none
    Ref<Image> icon;
    Ref<NCountdownLabel> timeLeft;

    void UpdateExtra();
    void UpdateTag();
    void UpdatePrice();
    void UpdateTime();
};
