#include "match3/levels/dialogs/NM3ContinueShowPackageRegion.h"

#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/inlevel/IapExNormal.h"
#include "runtime/TextUtils.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/counters/FlyTargets.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NM3ContinueShowPackageRegion) {
    FIELD(title);
    FIELD(sale);
    FIELD(saleDiscount);
    FIELD(price);
    FIELD(oldPrice);
    FIELD(moreMoves);
    FIELD(words);
    FIELD(tiles);
    FIELD(countDownGroup);
    HANDLER(OnClick);
}

void NM3ContinueShowPackageRegion::Init(std::shared_ptr<IapExNormal> entry, const std::string& placeDialogName,
                                        bool isFirst) {
    _iapExNormal = std::move(entry);
    _placeDialogName = placeDialogName;
    const auto& offer = *_iapExNormal;
    const auto pack = offer.IapEntry;
    NLocalizeLabel::SetText(title, pack->Title);
    tiles->Show(pack);

    const bool helpsNow = isFirst && offer.HasMoreStepBooster();
    moreMoves->sceneObject().SetActive(helpsNow);
    NBoosterTargetMoreStep::SetMoreSprite(-1, *moreMoves);
    words->SetActive(!helpsNow);

    std::string now, before;
    NGameTableTools::GetSalePackPrice(pack, now, before);
    price->SetText(now);
    oldPrice->SetText(before);
    const bool isCheaper = pack->ExtraPercent != 0;
    oldPrice->sceneObject().SetActive(isCheaper);
    sale->SetActive(isCheaper);
    NLocalizeLabel::SetText(saleDiscount, "TID_CODE_SALE_1",
                            GameUtils::ConvertExtraToOffByLanguage(pack->ExtraPercent));

    countDownGroup->sceneObject().SetActive(offer.IsCountDownType());
    if (offer.IsCountDownType())
        countDownGroup->Init([offer = _iapExNormal] { return offer->GetPackageCountDown(); },
                             Bind(this, [this] { sceneObject().Destroy(); }));
    Send(NGB_LostPop{.reason = _placeDialogName, .step = "icon", .productId = std::to_string(pack->Id)});
}

void NM3ContinueShowPackageRegion::OnClick() { Send(ShowPackageDialog::Create(_iapExNormal, _placeDialogName)); }
