/*
 * Fills one shop item from a pack's row and sends the purchase request when its button is tapped.
 * Init keeps the rows and the slot, then InitUI fills whichever optional parts the template has.
 * Title, icon, gems, tiles, limit and countdown follow the shown pack, while the price, the
 * sold-out check and the id that is bought follow Effective(). UpdateSoldOutStyle has to run last,
 * because it hides parts that the earlier steps switch on.
 */
#include "events/shop/NIapPackItemBase.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/ShopEvents.h"
#include "runtime/TextUtils.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NIapPackItemBase) {
    OPTIONAL_FIELD(txtTitle);
    OPTIONAL_FIELD(icon);
    OPTIONAL_FIELD(txtGem);
    OPTIONAL_FIELD(tiles);
    FIELD(txtPrice);
    OPTIONAL_FIELD(txtOrgPrice);
    OPTIONAL_FIELD(txtExtra);
    OPTIONAL_FIELD(txtTag);
    OPTIONAL_FIELD(timeLeft);
    FIELD(btnBuy);
    OPTIONAL_FIELD(boughtRoot);
    HANDLER(OnBuy);
}

void NIapPackItemBase::Init(Pack shown, const std::string& slot, Pack bought) {
    // An item that was hidden for want of a pack comes back when Init is called again with one.
    sceneObject().SetActive(static_cast<bool>(shown));
    if (!shown) return LogError("NIapPackItemBase iap entry == null");
    packageEntry = shown;
    buyPackageEntry = bought;
    _slot = slot;
    InitUI();
}

// Icons are as small as those on buttons; most of them have a large sister.
static Ref<Sprite> LargePicture(const std::string& iconPath) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name is kept:
    // "a/gem" and "gem" both look for "Shop/gem".
    const auto large = Sprite::Find("Shop/" + iconPath.substr(iconPath.rfind('/') + 1));
    return large ? large : Ref<Sprite>(&Sprite::Load(iconPath));
}

void NIapPackItemBase::InitUI() {
    if (txtTitle) NLocalizeLabel::SetText(txtTitle, packageEntry->Title);
    if (icon && !packageEntry->IconRes.empty()) icon->SetSprite(LargePicture(std::string(packageEntry->IconRes)));
    if (txtGem) {
        txtGem->SetText("x" + std::to_string(packageEntry->GemNum));
        txtGem->sceneObject().Parent()->SetActive(packageEntry->GemNum > 0);
    }
    if (tiles) tiles->Show(packageEntry);
    UpdateExtra();
    UpdateTag();
    UpdatePrice();
    UpdateTime();
    UpdateSoldOutStyle();
}

void NIapPackItemBase::UpdateExtra() {
    if (!txtExtra) return;
    const int percent = Effective()->ExtraPercent;
    txtExtra->sceneObject().Parent()->SetActive(percent != 0);
    NLocalizeLabel::SetText(txtExtra, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(percent));
}

void NIapPackItemBase::UpdateTag() {
    if (!txtTag) return;
    const int limit = packageEntry->BuyLimitType;
    const int left = packageEntry->BuyMaxNum - NGameTableTools::GetPurchaseCount(packageEntry);
    // With BuyMaxNum 3 and one purchase made, 2 are left and the mark shows; at 0 left, or without
    // a limit, it goes.
    txtTag->sceneObject().Parent()->SetActive(limit != 0 && left > 0);
    NLocalizeLabel::SetText(txtTag, limit == 2 ? "TID_CODE_BUY_X_TIMES_TODAY" : "TID_CODE_BUY_X_TIMES", left);
}

void NIapPackItemBase::UpdatePrice() {
    std::string price, before;
    NGameTableTools::GetSalePackPrice(Effective(), price, before);
    txtPrice->SetText(price);
    if (!txtOrgPrice) return;
    txtOrgPrice->SetText(before);
    txtOrgPrice->sceneObject().SetActive(packageEntry->ExtraPercent != 0);
}

void NIapPackItemBase::UpdateTime() {
    if (!timeLeft) return;
    const bool ends = packageEntry->LimitdTime > 0;
    timeLeft->sceneObject().SetActive(ends);
    // The row is captured by value, so a running countdown keeps to its pack even if packageEntry
    // changes.
    if (ends) timeLeft->Init([pack = packageEntry] { return NGameTableTools::GetPackLeftTime(pack); }, {});
}

bool NIapPackItemBase::IsBought() const { return NGameTableTools::IsSoldOut(Effective()); }

void NIapPackItemBase::UpdateSoldOutStyle() {
    const bool isBought = IsBought();
    btnBuy->isInteractable = !isBought;
    // Without a bought mark the item stays as it is, and only the disabled button tells that it is
    // sold.
    if (!boughtRoot) return;
    boughtRoot->SetActive(isBought);
    btnBuy->sceneObject().SetActive(!isBought);
    if (!isBought) return;
    if (txtOrgPrice) txtOrgPrice->sceneObject().SetActive(false);
    if (txtExtra) txtExtra->sceneObject().Parent()->SetActive(false);
}

void NIapPackItemBase::OnBuy() {
    // Asked again at the tap, since the pack may have been bought after the button was last drawn.
    if (!NGameTableTools::IsSoldOut(Effective())) Send(IAP_BuyProduct::Create(Effective()->Id, _slot));
}
