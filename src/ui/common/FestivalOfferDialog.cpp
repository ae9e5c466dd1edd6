#include "ui/common/FestivalOfferDialog.h"

#include "engine/template/TemplateType.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/NIapPackItemBase.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "ui/NCountdownLabel.h"

DESCRIBE(FestivalOfferDialog) {
    OPTIONAL_FIELD(packages);
    OPTIONAL_FIELD(txtLeftTime);
}

void FestivalOfferDialog::OnStart() {
    NGameDialogBase::OnStart();
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { OnClose(); });
    if (txtLeftTime)
        txtLeftTime->Init(
            [] {
                return NHouseReturnHelper::IsEventPlay()
                           ? NHouseReturnHelper::GetEndCountdown()
                           : static_cast<int>(NFestivalHelper::CurrentRunningFestivalLeftSecs());
            },
            {});
}

void FestivalOfferDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<CheckPopTipsCondition>();
}

void FestivalOfferDialog::ShowPacks(const std::vector<Pack>& packs, const std::string& slot) {
    for (size_t i = 0; i < packages.size(); ++i)
        if (i < packs.size() && packs[i])
            packages[i]->Init(packs[i], slot);
        else
            packages[i]->sceneObject().SetActive(false);
}
