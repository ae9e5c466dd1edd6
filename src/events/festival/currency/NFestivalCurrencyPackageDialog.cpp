#include "events/festival/currency/NFestivalCurrencyPackageDialog.h"

#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/sale/SaleEvents.h"
#include "home/story/NStoryRole.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NFestivalCurrencyPackageDialog) { FIELD(decorateRoot); }
DESCRIBE(NFestivalCurrencyPackageItem) {
    FIELD(currencyIcon);
    FIELD(currencyCount);
}

static void OpenSample(const char* name, const char* festival) {
    NUIManager::Instance()->PushDialog<NFestivalCurrencyPackageDialog>(name)->Init(
        NTableManager::GetFestivalByID(festival), false);
}
SAMPLE(Main_Festival_Cur_Pck_Dailog) { OpenSample(name, "winter"); }
SAMPLE(Main_Festival_Cur_Pck_Dailog, sweets) { OpenSample(name, "halloween_2018"); }

void NFestivalCurrencyPackageDialog::Init(Festival festival, bool lackOfCurrency) {
    if (!festival) return;
    std::vector<Pack> packs;
    for (int i = 0; i < festival->CurrencyPckIapCount; ++i)
        packs.push_back(NTableManager::GetIapStoreByID(festival->GetCurrencyPckIapByIndex(i)));
    ShowPacks(packs, SlotOf(lackOfCurrency));

    const auto person = Template::Instantiate(festival->CharacterTemplateRes, &*decorateRoot);
    if (!person) return LogError("There is nobody in {0}", festival->CharacterTemplateRes);
    if (const auto name = person->Find("name")) name->SetActive(false);  // stories show it
    _role = &person->AddComponent<NStoryRole>();
    _role->PlayOpenAnimation();
}

void NFestivalCurrencyPackageDialog::OnClose() {
    if (_role) _role->PlayCloseAnimation();
    Send<SalePackDialogClosed>();
    FestivalOfferDialog::OnClose();
}

void NFestivalCurrencyPackageItem::InitUI() {
    NIapPackItemBase::InitUI();
    const auto item = NTableManager::GetItemByID(packageEntry->ItemId);
    if (!item)
        return LogError("can't find the item in IapPackage with id:{0}| itemId{1}", packageEntry->Id,
                        packageEntry->ItemId);
    currencyIcon->SetSprite(item->Icon);
    currencyCount->SetText("x" + std::to_string(packageEntry->ItemNum));
}

void NFestivalCurrencyPackageItem::UpdateSoldOutStyle() {
    NIapPackItemBase::UpdateSoldOutStyle();
    btnBuy->sceneObject().SetActive(!IsBought());
}
