/*
 * Fills the pack rows of a dialog, feeds its countdown and closes it after a purchase. Offer
 * starts with ShowPacks and then puts a character of the festival under decorateRoot. The role
 * kept in _role links this to OnClose, which plays its closing animation before the base closes
 * the dialog.
 */
#include "ui/common/FestivalOfferDialog.h"

#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/NIapPackItemBase.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/sale/SaleEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/NStoryRole.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"

DESCRIBE(FestivalOfferDialog) {
    OPTIONAL_FIELD(packages);
    OPTIONAL_FIELD(txtLeftTime);
}
DESCRIBE(FestivalCurrencyDialog) { FIELD(decorateRoot); }

void FestivalOfferDialog::OnStart() {
    NGameDialogBase::OnStart();
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { OnClose(); });
    // The source is chosen at each call, not once here, so the label follows when the house return
    // event starts or ends.
    if (txtLeftTime)
        txtLeftTime->Init(
            [] {
                return NHouseReturnHelper::IsEventPlay()
                           ? NHouseReturnHelper::GetEndCountdown()
                           : static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs());
            },
            {});
}

void FestivalOfferDialog::ShowPacks(const std::vector<Pack>& packs, const std::string& slot) {
    // The loop goes by rows, not packs: with three rows and two packs the third row hides, and
    // with four packs the fourth is left out.
    for (size_t i = 0; i < packages.size(); ++i)
        if (i < packs.size() && packs[i])
            packages[i]->Init(packs[i], slot);
        else
            packages[i]->sceneObject().SetActive(false);
}

void FestivalCurrencyDialog::Offer(const std::vector<Pack>& packs, const std::string& slot, Festival festival) {
    ShowPacks(packs, slot);
    const auto person = festival ? Template::Instantiate(festival->CharacterTemplateRes, &*decorateRoot) : nullptr;
    // The packs are already filled in by now, so a missing festival or template costs only the
    // character. _role then stays empty, which OnClose allows for.
    if (!person) return LogError("nobody presents the packs of {0}", festival ? festival->Id : "no festival");
    if (const auto name = person->Find("name")) name->SetActive(false);  // stories show it
    _role = &person->AddComponent<NStoryRole>();
    _role->PlayOpenAnimation();
}

// The purchase listener of the base class calls OnClose too, and as it is virtual, a sale also
// passes through here.
void FestivalCurrencyDialog::OnClose() {
    if (_role) _role->PlayCloseAnimation();
    Send<SalePackDialogClosed>();
    FestivalOfferDialog::OnClose();
}
