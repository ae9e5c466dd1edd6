#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class PackTiles;
class Text;

// A pack of the shop, offered in a level. It closes when the player has it.
class NM3GameBuyShopDialog : public NGameDialogBase {
    DESCRIBED(NM3GameBuyShopDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableIapStore> offered);

private:
    Ref<Text> descText;  // its title
    Ref<PackTiles> tiles;
    Ref<Text> txtPrice;
    TableRow<NTableIapStore> pack;

    void OnClickBuy();
};
