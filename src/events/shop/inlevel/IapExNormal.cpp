/*
 * Gathers shop packs and the packs of the current beginner line as offers for going on in a level,
 * and opens the fitting dialog for a chosen one. The static GetShowPackageEntries methods append
 * to a list that the caller passes in, and the getters read each offer's table row so that offers
 * can be compared. Time may pass between listing and opening, so OnTryShowPackageDialog checks
 * again whether the offer still holds and returns false if not.
 */
#include "events/shop/inlevel/IapExNormal.h"

#include <algorithm>

#include "events/shop/NShopShowItems.h"
#include "events/shop/beginner/IPackageProcessor.h"
#include "events/shop/inlevel/NM3GameBuyShopDialog.h"
#include "match3/model/NEraseDefine.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Packs.h"

std::string IapExNormal::TemplateLoadPath() const { return std::string(IapEntry->ContinuePackageRes); }
bool IapExNormal::HasMoreStepBooster() const {
    return NGameTableTools::IsBoosterItem(IapEntry->ItemId, NEraseDefine::BOOSTER_MORE_STEP);
}
int IapExNormal::GemCount() const { return IapEntry->GemNum; }
bool IapExNormal::HasOtherBooster() const { return NGameTableTools::IsPackWithItems(IapEntry); }
int IapExNormal::GetPackageCountDown() const { return NGameTableTools::GetPackLeftTime(IapEntry); }
bool IapExNormal::IsExist(int iapId) const {
    return IapEntry->Id == iapId ||
           std::ranges::any_of(_otherEntries, [&](const auto& pack) { return pack->Id == iapId; });
}

void IapExShop::GetShowPackageEntries(const NEraseRuntimeData&, std::vector<std::shared_ptr<IapExNormal>>& offers) {
    for (const char* type : {NGameTableTools::IAP_TYPE_GEM, NGameTableTools::IAP_TYPE_PACKAGE})
        for (const auto& pack : NShopShowItems(type).GetFullList(true))
            offers.push_back(std::make_shared<IapExShop>(pack));
}

bool IapExShop::IsCountDownType() const { return IapEntry->LimitdTime > 0; }

bool IapExShop::OnTryShowPackageDialog() const {
    // A pack without an end reports 1 and so passes; 0 means that its time is up.
    if (GetPackageCountDown() < 1 || NGameTableTools::IsSoldOut(IapEntry)) return false;
    const auto dialog = NUIManager::Instance()->PushDialog<NM3GameBuyShopDialog>("Game_Buy_Shop_Dialog");
    if (dialog) dialog->Init(IapEntry);
    return static_cast<bool>(dialog);
}

void IapExPackageLine::GetShowPackageEntries(const NEraseRuntimeData&,
                                             std::vector<std::shared_ptr<IapExNormal>>& offers) {
    const auto& processor = BeginnerPackageLineHelper::CurrentPackageProcessor();
    const auto current = processor ? processor->GetCurrentPackage() : nullptr;
    // A ContinueOrder of 0 on the current pack keeps the whole line out, not just that pack.
    if (!current || current->ContinueOrder == 0) return;
    auto packs = processor->GetDialogPackages();
    std::erase_if(packs, [](const auto& pack) { return !NGameTableTools::IsProductActive(pack); });
    // Each active pack becomes an offer that knows the rest: A, B and C give three offers, and the
    // one for A holds B and C. IsExist thus finds all three, whichever offer is chosen.
    for (const auto& pack : packs) {
        offers.push_back(std::make_shared<IapExPackageLine>(pack));
        for (const auto& other : packs)
            if (other != pack) offers.back()->AddOtherEntry(other);
    }
}

bool IapExPackageLine::OnTryShowPackageDialog() const {
    const auto& processor = BeginnerPackageLineHelper::CurrentPackageProcessor();
    const auto pack = processor ? processor->GetCurrentPackage() : nullptr;
    // The current pack may have changed since the offer was made; it is enough that it is the
    // offer's own or one of the others. A set pack implies a set processor, so pack has to be
    // tested first.
    return pack && IsExist(pack->Id) && processor->OnTryToShowPackage("game_continue", true);
}
