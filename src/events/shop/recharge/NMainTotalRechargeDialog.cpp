/*
 * Draws the presents of the recharge event, lets the player claim them and shows what was in one.
 * The main dialog gives each item its gear by position; after that the items and the dialog redraw
 * themselves from the stored data whenever TotalRechargeChanged arrives, so none has to tell the
 * other. A claim goes through NTotalRechargeLogic, and what it returns is handed to the award
 * dialog. When that was the last present, closing the award dialog leads on to the photo. An item
 * needs Init before anything else, as its other methods work with the gear set there.
 */
#include "events/shop/recharge/NMainTotalRechargeDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/recharge/NTotalRechargeHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "tables/ShopTables.h"
#include "ui/IPhotoDialog.h"
#include "ui/NCountdownLabel.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/shop/NTotalRechargeData.h"

DESCRIBE(NMainTotalRechargeItem) {
    FIELD(txtGearNum);
    FIELD(ground);
    FIELD(groundReady);
    FIELD(buyButton);
    FIELD(rewardButton);
    FIELD(imgFurniturePreview);
    FIELD(tiles);
    FIELD(rewardImage);
    FIELD(photo);
    HANDLER(OnClickCharge);
    HANDLER(OnClickClaim);
    HANDLER(OnClickPreview);
}
DESCRIBE(NMainTotalRechargeDialog) {
    FIELD(compItem);
    FIELD(txtChargeNum);
    FIELD(txtCountdown);
    FIELD(payNotice);
    FIELD(viewAlbumn);
    HANDLER(OnAlbum);
}
DESCRIBE(NMainTotalRechargeAwardDialog) {
    FIELD(imgAwardPicture);
    FIELD(rewards);
}

using Helper = NTotalRechargeHelper;

static NTotalRechargeData& Data() { return NGameRuntime::UserData()->TotalRechargeData(); }

// The table names the presents also while the event does not run, for samples.
static TableRow<NTableTotalRecharge> Row() {
    const auto row = Helper::CurrentRechargeEntry();
    // Callers dereference the result without a check, so row 1 has to stay in the table.
    return row ? row : NTableManager::GetTotalRechargeByID(1);
}

// All presents together make it.
static void ShowPhoto(bool isNew) {
    const auto photo = NTableManager::GetPhotoByID(std::to_string(Row()->PhotoId));
    const auto dialog =
        NUIManager::Instance()->PushDialogIfNotExist("Main_Album_Picture_Detail_Dialog").As<IPhotoDialog>();
    if (!photo || !dialog) return;
    dialog->Init(photo, isNew);
    // Comes last, so that the album does not open a photo whose row or dialog was not there.
    NGameRuntime::UserData()->albumData().OpenPhoto(photo->Id);
}

// Writes straight into the player's data: run 1 is opened as a new one, charged with 2.6 times the
// price of the smallest pack, and the listed gears are marked as claimed. It goes past
// NTotalRechargeLogic, so no chest is granted and no event is sent.
static void BeginSample(std::initializer_list<int> claimed) {
    Data().OpenEvent(1, true);
    Data().AddCharge(2.6f);
    for (const int gear : claimed) Data().ClaimGear(gear);
}
SAMPLE(Main_Total_Recharge_Dialog) {
    BeginSample({0});
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Total_Recharge_Dialog, complete) {
    BeginSample({0, 1, 2, 3});
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Total_Recharge_Award_Dialog) {
    NUIManager::Instance()->PushDialog<NMainTotalRechargeAwardDialog>(name)->Init(
        2, NChestUtils::GenerateChestItems(Row()->GetChestIdByIndex(2)));
}

// --- One present ----------------------------------------------------------------------------------------------------

void NMainTotalRechargeItem::Init(int gear) {
    _gearIndex = gear;
    _previewsFrom = Time::steady + 1;
    const auto row = Row();
    const float price = row->GetGearByIndex(gear);
    // A price of 0 means a free present. It gets a text of its own, since GetPrice would turn it
    // into "$0.00".
    if (price > 0)
        txtGearNum->SetText(Helper::GetPrice(price, true));
    else
        NLocalizeLabel::SetText(txtGearNum, "TID_CODE_FREE_GET");
    imgFurniturePreview->SetSprite(row->GetPicByIndex(gear));
    tiles->Show(NChestUtils::GenerateChestItems(row->GetChestIdByIndex(gear)));
    // Photo ids are numbers in the event's row but text in the photo table. Without a match the
    // picture of the template stays.
    if (const auto picture = NTableManager::GetPhotoByID(std::to_string(row->PhotoId)))
        photo->SetSprite(picture->Resource);
    Listen<TotalRechargeChanged>([this](const auto&) { Refresh(); });
    // The event only tells of later changes, so the first state is drawn by hand.
    Refresh();
}

// A present is claimed, ready or not reached yet, and claimed wins over reached. Just one of
// rewardImage, rewardButton and buyButton is active afterwards; the bright ground goes with the
// ready state alone.
void NMainTotalRechargeItem::Refresh() {
    const bool isClaimed = Helper::IsClaimed(_gearIndex), isReady = !isClaimed && Helper::IsReached(_gearIndex);
    rewardImage->SetActive(isClaimed);
    txtGearNum->sceneObject().Parent()->SetActive(!isClaimed);
    ground->SetActive(!isReady);
    groundReady->SetActive(isReady);
    rewardButton->SetActive(isReady);
    buyButton->SetActive(!isClaimed && !isReady);
}

// An offer that suits him better comes first.
void NMainTotalRechargeItem::OnClickCharge() {
    // While the run only settles this is false too: OnPurchase asks the same question, so a
    // payment made then would not count.
    if (!NGameRuntime::GetLogic<NTotalRechargeLogic>()->IsEventRunning())
        return GameUtils::Prompt("TID_CODE_EVENT_FINISHED");
    bool hasOffer = false;
    // The callback writes to a local variable that is read right after Send, so whoever answers
    // has to do so before Send returns. No answer leaves hasOffer false, and the shop opens.
    Send(BeginnerPackGemShortage::Create("total_recharge",
                                         [&](Ref<NGameDialogBase> offer) { hasOffer = static_cast<bool>(offer); }));
    if (hasOffer) return;
    if (const auto shop = NUIManager::Instance()->PushDialog<IShopDialog>("Main_Shop_Dialog"))
        shop->SetSlot("iap_shop");
}

void NMainTotalRechargeItem::OnClickClaim() {
    auto present = NGameRuntime::GetLogic<NTotalRechargeLogic>()->ClaimReward(_gearIndex);
    // Empty when the claim was turned down, for example on a second tap; then there is nothing to
    // show.
    if (present.empty()) return;
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainTotalRechargeAwardDialog>("Main_Total_Recharge_Award_Dialog");
    if (!dialog) return;
    dialog->Init(_gearIndex, std::move(present));
    // ClaimReward has already recorded this gear, so nothing remains exactly when it was the last
    // one.
    if (Helper::HasRemainReward()) return;
    constexpr float flight = 1.5f;  // of what was in it
    // The wait begins when the award dialog closes and runs on this item, not on the dialog that
    // is going away.
    dialog->ClosedEvent.Add(Bind(this, [this] { BehaviourExt::Delay(*this, flight, [] { ShowPhoto(true); }); }));
}

// Furniture for another room than the one on the screen tells which it is.
void NMainTotalRechargeItem::OnClickPreview() {
    constexpr double pause = 2;  // as long as the tip is there
    // A tap that comes too early is dropped without moving the limit, so quick tapping still
    // brings a tip every 2 seconds.
    if (Time::steady < _previewsFrom) return;
    _previewsFrom = Time::steady + pause;
    const auto shown = ShownHome::Room();
    for (const auto& reward : NChestUtils::GenerateChestItems(Row()->GetChestIdByIndex(_gearIndex))) {
        if (reward.ItemEntry->Type != ItemType::FURNITURE) continue;
        const auto group = NGameTableTools::FindGroupForFurniture(reward.ItemEntry->Id);
        const auto room = group ? NGameTableTools::FindRoomForFurnitureGroup(group->Id) : nullptr;
        // Without a room on the screen, the tip is given for whatever room is found. Furniture
        // that belongs to no group or room gives none.
        if (room && (!shown || shown->id() != room->Id))
            GameUtils::Prompt("TID_CODE_GO_ROOM_PREVIEW", GameUtils::Localization(room->Title));
    }
}

// --- All of them ----------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NMainTotalRechargeDialog::Open(std::function<void()> closeCallback) {
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Total_Recharge_Dialog");
    // The callback is kept only by a dialog that this call has opened.
    if (const auto presents = dialog.As<NMainTotalRechargeDialog>())
        presents->_closeCallback = std::move(closeCallback);
    return dialog;
}

void NMainTotalRechargeDialog::OnStart() {
    // The place in the list is the gear index, so the template has to list the items in the order
    // of the gears in the table.
    for (size_t gear = 0; gear < compItem.size(); ++gear) compItem[gear]->Init(static_cast<int>(gear));
    txtCountdown->Init([] { return Helper::GetEndCountdown(); }, {});
    Listen<TotalRechargeChanged>([this](const auto&) { Refresh(); });
    Refresh();
}

void NMainTotalRechargeDialog::Refresh() {
    // A settling run is still OPEN, so the dialog stays up for the last claims and closes only
    // when the logic closes the run.
    if (Data().State() != NTotalRechargeData::EventState::OPEN) return CloseDialog();
    // Not rounded down: what was paid shows its cents, while the prices of the gears are cut to
    // whole dollars from one dollar up.
    txtChargeNum->SetText(Helper::GetPrice(Data().ChargeNum(), false));
    payNotice->SetActive(Helper::HasRemainReward());
    viewAlbumn->SetActive(!Helper::HasRemainReward());
}

float NMainTotalRechargeDialog::OnPop(std::function<void()> callback) {
    // The member is emptied before the call, so the callback runs at most once, even if it leads
    // back here.
    if (const auto onClosed = std::exchange(_closeCallback, {})) Guarded(ClassName(), onClosed);
    return NGameDialogBase::OnPop(std::move(callback));
}

void NMainTotalRechargeDialog::OnAlbum() { ShowPhoto(false); }

// --- What was in one ------------------------------------------------------------------------------------------------

void NMainTotalRechargeAwardDialog::Init(int gear, NChestUtils::Rewards taken) {
    imgAwardPicture->SetSprite(Row()->GetPicByIndex(gear));  // as a rule its furniture
    // The picture already stands for the furniture, so the row lists only the rest. The list is a
    // copy of its own, and erasing from it changes nothing that was granted.
    std::erase_if(taken, [](const auto& reward) { return reward.ItemEntry->Type == ItemType::FURNITURE; });
    rewards->Show(std::move(taken));
}
