/*
 * Lets a player refill energy with a booster or gems, and offers a pack and the battle pass beside
 * that. UpdateStatus sorts the energy into full, some or empty, and the texts, the button and the
 * offers follow from that status, so it has to be current before they are updated. Confirming
 * pays, fills the energy up and goes on to the level; closing with no energy left leads to an ad
 * or to the membership. A second dialog covers unlimited energy with its remaining time and a way
 * into the next level.
 */
#include "home/main/NMainEnergyDetailsDialog.h"

#include "ads/AdEvents.h"
#include "analytics/LevelRecords.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "events/shop/NIapPackItemBase.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/membership/MemberShipEvents.h"
#include "home/main/MainEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseGameLogic.h"
#include "match3/model/NM3UserData.h"
#include "runtime/CheckUtils.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/counters/NUserEnergyComp.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataProps.h"
#include "userdata/Wallet.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NMainEnergyDetailsDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(fullEnergyIcon);
    FIELD(nonFullNonEmptyEnergyIcon);
    FIELD(emptyEnergyIcon);
    FIELD(energyCount);
    FIELD(boosterEnergyRoot);
    FIELD(boosterEnergyCheckIcon);
    FIELD(boosterEnergyCount);
    FIELD(buttonTextGroup);
    FIELD(buttonBuyGroup);
    FIELD(buttonText);
    FIELD(buttonBuyText);
    FIELD(cdTimeGroup);
    FIELD(cdTime);
    FIELD(boosterIapPackageItem);
    FIELD(battlePassAddEnergyButton);
    FIELD(battlePassEnergy);
    HANDLER(OnConfirm);
    HANDLER(OnCheckFullEnergy);
    HANDLER(OpenBattlePassDialog);
}
DESCRIBE(NMainEnergyUnlimitedDialog) {
    FIELD(unlimitedEnergyRemainingTime);
    HANDLER(OnGo);
}

static NUserData& User() { return *NGameRuntime::UserData(); }

static void OpenSample(const char* name, int energy, int refills) {
    // Takes away just what is above the wanted amount: with 5 in stock and 2 wanted, 3 go.
    User().energyData().DecreaseEnergy(User().energyData().curValue() - energy);
    User().m3UserData().AddBoosterCount("fill_energy", refills);
    NUIManager::Instance()->PushDialog<NMainEnergyDetailsDialog>(name)->Init({});
}
SAMPLE(Main_Energy_Details_Dailog) { OpenSample(name, 0, 0); }
SAMPLE(Main_Energy_Details_Dailog, booster) { OpenSample(name, 2, 3); }
SAMPLE(Main_Energy_Unlimited_Dialog) {
    User().energyData().IncreaseUnlimitedTimeStamp(3 * 3600);
    NUIManager::Instance()->PushDialog(name);
}

// In a level the player goes on with that one.
static bool IsInLevel() { return static_cast<bool>(NUIManager::Instance()->FindDialogByName("Game_Dialog")); }

void NMainEnergyDetailsDialog::OnStart() {
    // Whoever owns a refill starts with it selected, so that gems are not the first choice.
    _boosterEnergySelected = HasBooster();
    Listen<UserDataProps::Energy>([this](const auto&) { UpdateStatus(); });
    Listen<NormalDayRefresh>([this](const auto&) { UpdateStatus(); });
    Listen<BattlePassEnd>([this](const auto&) { UpdateOffers(); });
    // Every finished purchase closes the dialog, whichever pack it was, but the flag for the level
    // logic is set only by a pack with unlimited energy.
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        const auto pack = NTableManager::GetIapStoreByID(event.id);
        if (pack && pack->UnlimitedEnergy > 0) NEraseGameLogic::buyEnergyUnlimitEnergy = true;
        CloseDialog();
    });
    // The ad is made ready early only for an empty stock, the one case in which OnClose offers it.
    // The status must therefore be known before this runs.
    if (_status == Status::Empty) Send(NGA_PrepareRvForRvType::Create(RvType::energy));
}

void NMainEnergyDetailsDialog::OnUpdate() {
    if (_status != Status::Full) NEnergyTimeFormatUtils::UpdateHeartCdTime(cdTime);
}

bool NMainEnergyDetailsDialog::HasBooster() const { return User().m3UserData().GetBoosterCount(refill) > 0; }

void NMainEnergyDetailsDialog::UpdateStatus() {
    const EnergyData& energy = User().energyData();
    // Full is tested first and wins over empty.
    _status = energy.hasFullEnergy() ? Status::Full : energy.hasEmptyEnergy() ? Status::Empty : Status::Some;
    const bool isFull = _status == Status::Full;
    NLocalizeLabel::SetText(title, isFull ? "TID_UI_ENERGY_FULL" : "TID_UI_REFILL_ENERGY");
    NLocalizeLabel::SetText(desc, isFull ? "TID_UI_ENERGY_FULL_DESC" : "TID_UI_REFILL_ENERGY_DESC");
    fullEnergyIcon->SetActive(isFull);
    nonFullNonEmptyEnergyIcon->SetActive(_status == Status::Some);
    emptyEnergyIcon->SetActive(_status == Status::Empty);
    energyCount->SetText(NumberText(energy.curValue()));
    cdTimeGroup->SetActive(!isFull);
    UpdateButton();
    UpdateOffers();
}

void NMainEnergyDetailsDialog::UpdateOffers() {
    constexpr int energyPack = 30001;
    const auto pack = NTableManager::GetIapStoreByID(energyPack);
    if (!pack) LogError("cant find the energy iap package");
    // A missing pack is logged and then simply not offered; the test for pack comes first because
    // the sold-out query needs the row.
    const bool isOffered = pack && _status != Status::Full && !NGameTableTools::IsSoldOut(pack);
    boosterIapPackageItem->sceneObject().SetActive(isOffered);
    if (isOffered) boosterIapPackageItem->Init(pack, "");

    // The pass is offered only while its event is open, it has not been bought and it would add
    // energy at all.
    const bool hasPass = NBattlePassHelper::IsActivityOpen() && !NBattlePassHelper::EventData().isBoughtCredit() &&
                         NBattlePassHelper::GetBattlePassEnergyAddSum() != 0;
    battlePassAddEnergyButton->SetActive(hasPass && _status != Status::Full &&
                                         !User().energyData().hasUnlimitedEnergy());
    // Shows the new maximum and not the gain: 5 now and 3 from the pass read as 8.
    if (const auto pass = NBattlePassHelper::GetBattlePassEntry())
        battlePassEnergy->SetText(NumberText(User().energyData().MaxEnergy() + pass->EnergyAddNum));
}

void NMainEnergyDetailsDialog::OpenBattlePassDialog() {
    CloseDialog();
    NEventManager::Instance()->Send(ShowBattlePassBuyDialog::Create("no_energy"));
}

void NMainEnergyDetailsDialog::UpdateButton() {
    // Free covers two cases: with full energy there is nothing to pay, and otherwise a selected
    // booster pays. In all other cases the button shows the price in gems.
    const bool isFull = _status == Status::Full, isFree = isFull || (HasBooster() && _boosterEnergySelected);
    boosterEnergyRoot->SetActive(HasBooster() && !isFull);
    boosterEnergyCount->SetText("x" + NumberText(User().m3UserData().GetBoosterCount(refill)));
    boosterEnergyCheckIcon->SetActive(_boosterEnergySelected);
    buttonTextGroup->SetActive(isFree);
    buttonBuyGroup->SetActive(!isFree);
    NLocalizeLabel::SetText(buttonText, isFull ? "TID_CODE_ENERGY_GO" : "TID_CODE_RIFILL_NOW");
    buttonBuyText->SetText(NumberText(NGameRuntime::GameConfig()->RefillEnergyPrice));
}

// Without a booster the tick cannot be set, and a prompt tells how things stand. Otherwise each
// tap switches between booster and gems, and only the button has to be redrawn.
void NMainEnergyDetailsDialog::OnCheckFullEnergy() {
    if (!HasBooster()) return GameUtils::Prompt("TID_CODE_GET_RIFILL_ENERGY_BOOSTER");
    _boosterEnergySelected = !_boosterEnergySelected;
    UpdateButton();
}

void NMainEnergyDetailsDialog::OnConfirm() {
    // The status is read before the dialog closes. With full energy the button just leads on to
    // the next level, or back to the level that is already open.
    const bool isFull = _status == Status::Full;
    CloseDialog();
    if (!isFull) {
        // If the payment fails, no energy is granted and no level begins.
        if (PayRefill()) Refill();
    } else if (!IsInLevel()) {
        PlayNextLevel();
    }
}

bool NMainEnergyDetailsDialog::PayRefill() const {
    // The stock is checked again along with the tick, because the tick stays set when the last
    // booster is gone.
    if (!HasBooster() || !_boosterEnergySelected)
        return Wallet::Pay(ItemType::GEM, NGameRuntime::GameConfig()->RefillEnergyPrice, "energy");
    NM3UserData& boosters = User().m3UserData();
    // Counted before the booster is spent, so that the record can give both numbers, such as 3
    // before and 2 after.
    const int before = boosters.GetBoosterCount(refill);
    if (!boosters.CostBooster(refill, 1)) return false;
    NEventManager::Instance()->Send(NGB_SendBoosterUseBi{
        .levelId = User().GetLevel(), .itemType = refill, .beforeNum = before, .afterNum = before - 1});
    return true;
}

// The hearts are seen on their way before the level begins.
void NMainEnergyDetailsDialog::Refill() {
    // Only the missing part is granted: with a maximum of 5 and 2 left, it is 3. OnConfirm has
    // already closed the dialog, yet its transform is still needed here as the start of the
    // flight.
    const EnergyData& energy = User().energyData();
    Payout::Grant(ItemType::ENERGY, energy.MaxEnergy() - energy.curValue(), refill).FlyFrom(transform().Position());
    Send(New8DayTaskProgressAdded::Create(N8DayTaskType::life_buy, 1));
    if (IsInLevel()) return;
    // The protection must be lifted again by the timer below, so the two events belong together.
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    // The callback is copied and the dialog itself is not captured, since it may be gone after 1.8
    // seconds. A given callback takes the place of the next level.
    NTimerManager::Instance()->ScheduleTimedCallback(1.8f, [callback = _callback] {
        NEventManager::Instance()->Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
        callback ? callback() : PlayNextLevel();
        return true;
    });
}

void NMainEnergyDetailsDialog::OnClose() {
    CloseDialog();
    const EnergyData& energy = User().energyData();
    // With some energy left, or while it is unlimited, closing leads to no offer.
    if (!energy.hasEmptyEnergy() || energy.hasUnlimitedEnergy()) return;
    // The ad goes first, and the membership is shown only when none is available.
    if (GameUtils::CheckRvAvailable(RvType::energy, true))
        Send(NGA_TryShowRv::Create(RvType::energy, RvExtra()));
    else
        Send<ShowMembershipIntroWhenInsufficientEnergy>();
}

void NMainEnergyUnlimitedDialog::OnUpdate() {
    NEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(unlimitedEnergyRemainingTime);
}

// No payment or check of the stock is needed here, as the time is unlimited.
void NMainEnergyUnlimitedDialog::OnGo() {
    CloseDialog();
    PlayNextLevel();
}
