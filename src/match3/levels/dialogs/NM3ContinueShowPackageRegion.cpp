/*
 * Shows a pack or the battle pass as a small tile beside the question whether to go on. Init keeps
 * the offer, lets the virtual UpdateUi draw it, starts the countdown if the offer has one and
 * records that the tile was shown. The two subclasses let the base draw title and price first,
 * then add their contents. A tap opens the full dialog for the same offer, and the tile removes
 * itself when the offer runs out.
 */
#include "match3/levels/dialogs/NM3ContinueShowPackageRegion.h"

#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/shop/PackTiles.h"
#include "events/shop/inlevel/IapExNormal.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/counters/FlyTargets.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Packs.h"

DESCRIBE(IContinuePackage) {
    FIELD(title);
    FIELD(price);
    OPTIONAL_FIELD(oldPrice);
    FIELD(moreMoves);
    FIELD(words);
    FIELD(tiles);
    FIELD(countDownGroup);
    HANDLER(OnClick);
}
DESCRIBE(NM3ContinueShowPackageRegion) {
    FIELD(sale);
    FIELD(saleDiscount);
}
DESCRIBE(NM3ContinueShowPackageRegionBattlePass) { FIELD(txtDesc); }

void IContinuePackage::Init(std::shared_ptr<IapExNormal> entry, const std::string& placeDialogName, bool isFirst) {
    _iapExNormal = std::move(entry);
    _placeDialogName = placeDialogName;
    const auto& offer = *_iapExNormal;
    // Both must hold: an offer with the booster for more moves is still shown with the plain words
    // once the player has gone on before.
    UpdateUi(isFirst && offer.HasMoreStepBooster());
    countDownGroup->sceneObject().SetActive(offer.IsCountDownType());
    // The countdown shares ownership of the offer, so it can go on asking for the remaining time.
    // At the end the whole tile goes, not just the label.
    if (offer.IsCountDownType())
        countDownGroup->Init([offer = _iapExNormal] { return offer->GetPackageCountDown(); },
                             Bind(this, [this] { sceneObject().Destroy(); }));
    Send(NGB_LostPop{.reason = _placeDialogName, .step = "icon", .productId = std::to_string(offer.IapEntry->Id)});
}

void IContinuePackage::UpdateUi(bool helpsNow) {
    const auto pack = _iapExNormal->IapEntry;
    NLocalizeLabel::SetText(title, pack->Title);
    moreMoves->sceneObject().SetActive(helpsNow);
    NBoosterTargetMoreStep::SetMoreSprite(-1, *moreMoves);
    // Words and the picture for more moves exclude each other.
    words->SetActive(!helpsNow);
    std::string now, before;
    NGameTableTools::GetSalePackPrice(pack, now, before);
    price->SetText(now);
    // The field is optional: a layout without an old price leaves it empty.
    if (oldPrice) oldPrice->SetText(before);
}

void IContinuePackage::OnClick() { Send(ShowPackageDialog::Create(_iapExNormal, _placeDialogName)); }

void NM3ContinueShowPackageRegion::UpdateUi(bool helpsNow) {
    IContinuePackage::UpdateUi(helpsNow);
    const auto pack = _iapExNormal->IapEntry;
    tiles->Show(pack);
    // An extra of 0 percent means no sale, so the sign and the old price are hidden. Here oldPrice
    // is used without a check, so the layout of a pack must have it.
    const bool isCheaper = pack->ExtraPercent != 0;
    oldPrice->sceneObject().SetActive(isCheaper);
    sale->SetActive(isCheaper);
    NLocalizeLabel::SetText(saleDiscount, "TID_CODE_SALE_1",
                            GameUtils::ConvertExtraToOffByLanguage(pack->ExtraPercent));
}

void NM3ContinueShowPackageRegionBattlePass::UpdateUi(bool helpsNow) {
    IContinuePackage::UpdateUi(helpsNow);
    // The contents come from the extra paid chest of the running pass, not from the pack that sets
    // title and price.
    tiles->Show(NChestUtils::GenerateChestItems(
        NBattlePassHelper::GetExtraPaidChestId(NBattlePassHelper::EventData().battlePassId())));
    // Both texts are given the number of moves that a continue brings.
    NLocalizeLabel::SetText(txtDesc,
                            helpsNow ? "TID_CODE_BATTLE_PASS_CONTINUE_DES_1" : "TID_CODE_BATTLE_PASS_CONTINUE_DES_2",
                            NGameRuntime::GameConfig()->M3BuyStepNum);
    // The pass can end while the question is still open; any state but OPEN takes the tile away,
    // apart from its own countdown.
    Listen<BattlePassProp::State>([this](const auto& event) {
        if (event.state != NBattlePassData::State::OPEN) sceneObject().Destroy();
    });
}
