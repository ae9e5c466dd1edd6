/*
 * Shows one shop pack and requests its purchase; whoever pushes the dialog must call Init next, as
 * it fills the view, sets the pack that OnClickBuy reads and starts listening for the finished
 * purchase.
 */
#include "events/shop/inlevel/NM3GameBuyShopDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/ShopEvents.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NM3GameBuyShopDialog) {
    FIELD(descText);
    FIELD(tiles);
    FIELD(txtPrice);
    HANDLER(OnClickBuy);
}

static void OpenSample(const char* name, int pack) {
    NUIManager::Instance()->PushDialog<NM3GameBuyShopDialog>(name)->Init(NTableManager::GetIapStoreByID(pack));
}
SAMPLE(Game_Buy_Shop_Dialog) { OpenSample(name, 13); }
SAMPLE(Game_Buy_Shop_Dialog, many) { OpenSample(name, 15); }

void NM3GameBuyShopDialog::Init(TableRow<NTableIapStore> offered) {
    pack = offered;
    NLocalizeLabel::SetText(descText, pack->Title);
    tiles->Show(pack);
    std::string price, crossedOut;
    NGameTableTools::GetSalePackPrice(pack, price, crossedOut);
    txtPrice->SetText(price);
    // The event's content is not looked at, so any finished purchase closes the dialog.
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { CloseDialog(); });
}

void NM3GameBuyShopDialog::OnClickBuy() {
    // While another dialog lies on top, a click sends nothing.
    if (NUIManager::Instance()->GetTop() == this) Send(IAP_BuyProduct::Create(pack->Id, "game_continue"));
}
