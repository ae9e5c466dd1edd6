/*
 * Sells furniture packs, lets the player look at the pieces in the room, and shows what was
 * bought. Open picks the layout and Init keeps the parameters, which later steps need. A preview
 * closes the sale dialog and hands over to the preview dialog, which shows the pieces through the
 * room view and opens the sale again with the same parameters when it closes. CloseCallback
 * therefore runs only when the player closes the sale itself, not on the way to a preview.
 */
#include "events/festival/offers/NMainFestivalFurniturePackageDialog.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainFestivalFurniturePackageDialog) {
    FIELD(txtKeepRoom);
    HANDLER(OnClickClose);
}
DESCRIBE(NMainFestivalFurniturePackageItem) { HANDLER(OnClickPreview); }
DESCRIBE(NMainFestivalFurniturePreviewDialog) {}
DESCRIBE(NMainFestivalFurniturePackageAwardDialog) {
    FIELD(imgDisplay);
    FIELD(BuyDesText);
    FIELD(KeepRoomDes);
}

using Dialog = NMainFestivalFurniturePackageDialog;
using Helper = NFestivalIapPackageHelper;

// The first three samples cover the three layouts that Open can choose.
SAMPLE(Main_Festival_Furniture_Package_Big_Dialog) {
    Dialog::Open({.FestivalId = "winter", .IapIds = {64}, .isOnly = true});
}
SAMPLE(Main_Festival_Furniture_Package_Small_Dialog) { Dialog::Open({.FestivalId = "blossom", .IapIds = {95}}); }
SAMPLE(Main_Festival_Furniture_Package_Double_Dialog) { Dialog::Open({.FestivalId = "winter", .IapIds = {63, 64}}); }
SAMPLE(Main_Festival_Furniture_Preview_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalFurniturePreviewDialog>(name)->Init({}, {});
}
SAMPLE(Main_Festival_Furniture_Package_Award_Dialog) {
    const auto pack = NTableManager::GetIapStoreByID(64);
    NUIManager::Instance()->PushDialog<NMainFestivalFurniturePackageAwardDialog>(name)->Init(
        pack, {{NTableManager::GetItemByID(pack->ItemId), 1}, {NTableManager::GetItemByID(31), 270}}, {});
}

Ref<Dialog> Dialog::Open(const InitParameter& parameter) {
    // The number of ids comes first: two get the double layout whatever isOnly says. For a single
    // id, isOnly decides between big and small.
    const char* name = parameter.IapIds.size() > 1 ? "Main_Festival_Furniture_Package_Double_Dialog"
                       : parameter.isOnly          ? "Main_Festival_Furniture_Package_Big_Dialog"
                                                   : "Main_Festival_Furniture_Package_Small_Dialog";
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(name, parameter.FestivalId).As<Dialog>();
    if (dialog) dialog->Init(parameter);
    return dialog;
}

void Dialog::Init(const InitParameter& parameter) {
    Parameter = parameter;
    std::vector<Pack> packs;
    for (const int id : parameter.IapIds) packs.push_back(NTableManager::GetIapStoreByID(id));
    ShowPacks(packs, "");
    ShowKeepRoom();
}

// Collects the packs that would let the player keep the room. If the room is already kept, none
// are collected and the text is hidden.
void Dialog::ShowKeepRoom() {
    const auto room = ShownHome::OwnRoom();
    const bool isKept = room && room->IsFestivalRoomReserve();
    std::vector<int> keeping;
    for (const int id : Parameter.IapIds)
        if (!isKept && Helper::KeepsRoom(id)) keeping.push_back(id);
    txtKeepRoom->sceneObject().SetActive(!keeping.empty());
    if (keeping.empty()) return;
    // The text depends on how many packs are shown and how many of them keep the room. With 63 and
    // 64 shown and only 64 keeping it, the last text is used and names 64 by its description.
    if (Parameter.IapIds.size() == 1)
        NLocalizeLabel::SetText(txtKeepRoom, "TID_UI_FURNITURE_PACK_DESC_2");
    else if (keeping.size() > 1)
        NLocalizeLabel::SetText(txtKeepRoom, "TID_UI_FURNITURE_PACK_DESC_3");
    else
        NLocalizeLabel::SetText(txtKeepRoom, "TID_UI_FURNITURE_PACK_DESC_4",
                                GameUtils::Localization(NTableManager::GetIapStoreByID(keeping[0])->Description));
}

// The callback is taken out before it is called, so a second click can't run it again. It runs
// after closing, so it finds this dialog already dismissed.
void Dialog::OnClickClose() {
    CloseDialog();
    if (const auto call = std::exchange(Parameter.CloseCallback, {})) call();
}

// --- Looking at it --------------------------------------------------------------------------------------------------

void Dialog::SetIntervalBeforePreview() { previewAfter = Time::now + 1; }

// Loads the furniture first and closes the dialog only in `show`, so the dialog stays open when
// the room view answers with the other callback, which gives a tip.
void Dialog::Preview(Pack pack) {
    // Clicks before this time are ignored, which keeps quick clicks from starting several loads:
    // after one at 10.0 the next counts from 12.0. SetIntervalBeforePreview uses the same field to
    // hold back the first click.
    if (Time::now < previewAfter) return;
    previewAfter = Time::now + 2;
    const auto room = NMainFestivalFurniturePreviewDialog::FindRoom();
    if (!room) return LogError("cannot find room view!");
    const auto furniture = Helper::FurnitureOf(pack);
    const std::function<void()> show = Bind(this, [this, furniture] {
        CloseDialog();
        const auto preview = NUIManager::Instance()->PushDialog<NMainFestivalFurniturePreviewDialog>(
            "Main_Festival_Furniture_Preview_Dialog");
        // The parameters are copied into the callback because this dialog is closed by the time it
        // runs. CloseCallback travels with them and so survives the preview.
        if (preview) preview->Init(furniture, [parameter = Parameter] { Open(parameter); });
    });
    room->PreloadFurniturePreview(furniture, show,
                                  [] { GameUtils::Prompt("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING"); });
}

void NMainFestivalFurniturePackageItem::InitUI() {
    NIapPackItemBase::InitUI();
    // Comes after the base has set up the item, so that the button of a bought pack ends up
    // hidden.
    btnBuy->sceneObject().SetActive(!IsBought());
}

void NMainFestivalFurniturePackageItem::OnClickPreview() {
    // The dialog is looked up among the parents; an item placed elsewhere does nothing on a click.
    if (const auto dialog = sceneObject().GetComponentInParent<Dialog>()) dialog->Preview(packageEntry);
}

// Asks over the event bus for the root of the room. The answer has to come during Send, because
// the callback writes to a local variable that is returned right after. Null if nobody answers or
// the root has no room view.
Ref<NRoomView> NMainFestivalFurniturePreviewDialog::FindRoom() {
    Ref<NRoomView> room;
    NEventManager::Instance()->Send(QueryRoomRootNode::Create(
        [&](const Ref<SceneObject>& root) { room = root ? root->GetComponentInChildren<NRoomView>() : nullptr; }));
    return room;
}

void NMainFestivalFurniturePreviewDialog::Init(const std::vector<int>& furniture, std::function<void()> then) {
    goBack = std::move(then);
    _roomView = FindRoom();
    if (_roomView) _roomView->ShowFurniturePreview(furniture);
}

// The pieces are taken out of the room before goBack opens the sale again. goBack is emptied first
// and so runs once, and it runs even if no room view was found.
void NMainFestivalFurniturePreviewDialog::OnClose() {
    if (_roomView) _roomView->HideFurniturePreview();
    CloseDialog();
    if (const auto call = std::exchange(goBack, {})) call();
}

// --- Bought ---------------------------------------------------------------------------------------------------------

void NMainFestivalFurniturePackageAwardDialog::Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
                                                    std::function<void()> callback) {
    NChestUtils::Rewards others;  // the furniture has its picture
    for (const auto& reward : rewards)
        if (reward.ItemEntry->Type != ItemType::FURNITURE_PACKAGE) others.push_back(reward);
    // The base lists only what is left: a furniture package and 270 of item 31 become just the
    // 270.
    NMainPurchaseSuccessDialog::Init(pack, others, std::move(callback));
    // The picture is named after the pack's icon: "sofa" would give "sofa_get".
    imgDisplay->SetSprite(pack->IconRes + "_get");
    const std::string name = GameUtils::Localization(pack->Description);
    NLocalizeLabel::SetText(BuyDesText, "TID_CODE_FURNITURE_PACK_AWARD_DESC_1", name);
    // Goes by the pack alone; unlike ShowKeepRoom it doesn't ask whether the room is kept already.
    KeepRoomDes->sceneObject().SetActive(Helper::KeepsRoom(pack->Id));
    NLocalizeLabel::SetText(KeepRoomDes, "TID_CODE_FURNITURE_PACK_AWARD_DESC_2", name);
}

float NMainFestivalFurniturePackageAwardDialog::OnPop(std::function<void()> callback) {
    // Sent before the base pops the dialog, whose result is passed on unchanged.
    Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
    return NMainPurchaseSuccessDialog::OnPop(std::move(callback));
}
