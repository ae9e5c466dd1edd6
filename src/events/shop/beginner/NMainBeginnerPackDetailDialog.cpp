/*
 * Fills the dialogs that offer packs and sees to their closing. Open pushes a dialog by its name
 * and hands the packs to Init, which spreads them over the tiles; UserAcceptIAP then closes it.
 * The beginners' dialog can lead on to the item shop when it closes. The samples go through the
 * same Open after preparing the purchase history.
 */
#include "events/shop/beginner/NMainBeginnerPackDetailDialog.h"

#include "core/time/NTimeUtils.h"
#include "engine/template/TemplateType.h"
#include "events/shop/beginner/NBeginnerPackItem.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NMainLimitPackSingleDetailDialog) { FIELD(items); }
DESCRIBE(NMainBeginnerPackDetailDialog) {}

// Each pack gets a start 20,000 seconds back, about five and a half hours, so a sample shows an
// offer that is already under way.
static void OpenSample(const char* name, std::initializer_list<int> ids) {
    NMainLimitPackSingleDetailDialog::Packs packs;
    for (const int id : ids) {
        NUserIAPData& history = NGameRuntime::UserData()->iapData();
        history.InitProduct(id, 0);
        history.TriggerProduct(id, NTimeUtils::GetLocalNowTime() - 20'000);
        packs.push_back(NTableManager::GetIapStoreByID(id));
    }
    NMainLimitPackSingleDetailDialog::Open(name, packs, "gallery");
}
SAMPLE(Main_Beginner_Pack_Detail_Dialog) { OpenSample(name, {21, 22}); }
SAMPLE(Main_Beginner_Pack_Detail_Dialog, bought) {
    NGameRuntime::UserData()->iapData().BuyProduct(21, NTimeUtils::GetLocalNowTime());
    OpenSample(name, {21, 22});
}
SAMPLE(Main_Beginner_Pack_Single_Detail_Dialog) { OpenSample(name, {21}); }
SAMPLE(Main_Beginner_Pack_Line_1_Dialog) { OpenSample(name, {23}); }
SAMPLE(Main_Beginner_Pack_Line_2_Dialog) { OpenSample(name, {24}); }
SAMPLE(Main_Beginner_Pack_Line_3_Dialog) { OpenSample(name, {25}); }
SAMPLE(Main_Limit_Pack_Single_Detail_Dialog) { OpenSample(name, {10001}); }

Ref<NGameDialogBase> NMainLimitPackSingleDetailDialog::Open(const std::string& name, const Packs& packs,
                                                            const std::string& slot) {
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(name).As<NMainLimitPackSingleDetailDialog>();
    if (dialog) dialog->Init(packs, slot);
    return dialog;
}

void NMainLimitPackSingleDetailDialog::Init(const Packs& packs, const std::string& slot) {
    // The tiles are fixed and the packs vary: with two tiles and one pack the second tile hides,
    // while packs beyond the last tile are not shown.
    for (size_t i = 0; i < items.size(); ++i) {
        items[i]->sceneObject().SetActive(i < packs.size());
        if (i < packs.size()) items[i]->Init(packs[i], "pop_up", slot);
    }
    Listen<UserAcceptIAP>([this](const auto&) { CloseDialog(); });
}

void NMainBeginnerPackDetailDialog::OnClose() {
    // Copied before the base class closes the dialog; the shop is requested after that, and not at
    // all for INVALID.
    const ItemType wanted = transitionType;
    NGameDialogBase::OnClose();
    if (wanted != ItemType::INVALID) NEventManager::Instance()->Send(RequestShowItemShop::Create(wanted));
}
