/*
 * Shows the pet's stage on the main screen and opens what belongs to it. NPetIcon redraws itself
 * from NPetHelper whenever an event may have changed the stage, the name, the coins or the
 * downloads, and a click asks for the stage again to choose a dialog or a room. The two login
 * dialogs record who opened them and what the player did there. Taking the pet in is left to
 * NPetLogic, whose PetStateChange then brings the icon up to date.
 */
#include "events/rewards/pet/PetDialogs.h"

#include "analytics/PlayerRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/manage/ManageHub.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/rewards/pet/NPetLogic.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/story/StoryEvents.h"
#include "resources/NResourceManagerEx.h"
#include "resources/OtaEvents.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NPetData.h"

DESCRIBE(NPetIcon) {
    FIELD(noticeIcon);
    FIELD(claimIcon);
    FIELD(preViewRoomIcon);
    FIELD(enterIcon);
    FIELD(existIcon);
    FIELD(downloadingIcon);
    FIELD(downloadBar);
    FIELD(canUnlockFurSign);
    FIELD(txtTime);
    FIELD(txtName);
    FIELD(canUnlockFurNumText);
    HANDLER(OnClick);
}
DESCRIBE(NMainLoginPetPreDialog) { FIELD(countdown); }
DESCRIBE(NMainLoginPetDialog) { HANDLER(ClaimPet); }
DESCRIBE(NMainPetRoomDialog) { FIELD(txtDesc); }
DESCRIBE(NMainPetCoinGetDialog) {
    FIELD(txtTitle);
    FIELD(txtDesc);
    HANDLER(OnConfirm);
}

SAMPLE(Main_Login_Pet_Pre_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Login_Pet_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Pet_Room_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Pet_Coin_Get_Dialog) { NUIManager::Instance()->PushDialog(name); }

// The button -----------------------------------------------------------------------------------------------------

static bool IsIn(const char* roomType) {
    const auto room = ShownHome::OwnRoom();
    return room && room->IsOfType(roomType);
}

void NPetIcon::OnStart() {
    // The bundles are entered before the first UpdateUI, because Downloaded divides by their
    // number and OnResourceUpdateChange ignores whatever is not in this map.
    for (const std::string& bundle : NPetHelper::GetPetRoomRelatedBundleNames()) progress[bundle] = 0;
    const auto update = [this](const auto&) { UpdateUI(); };
    Listen<PetStateChange>(update);
    Listen<LoginFinished>(update);
    Listen<UserDataProps::PteCoin>(update);
    Listen<UserDataProps::PetName>(update);
    Listen<ResourceManagerExInitForceDiffed>(update);
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& info, const std::string&) { OnResourceUpdateChange(info); }));
    UpdateUI();
}

// He may be announced while the button is there already.
void NPetIcon::CountDown(bool isAnnounced) {
    // The exchange notes the new state and gives back the old one, so the label is set up only on
    // the change from not announced to announced, however often UpdateUI runs. When the pet is no
    // longer announced the flag falls back, and a later announcement can start the label anew.
    if (std::exchange(isCounting, isAnnounced) || !isAnnounced) return;
    // The helper answers -1 when nobody waits for the pet; the label gets 0 instead.
    txtTime->Init([] { return std::max(NPetHelper::ActivityPrenoticingCountdown(), 0); },
                  [this] {
                      Send<ForceCheckLTStory>();
                      UpdateUI();
                  });
}

// The stage, the download and the present room are each read once, so that all parts agree. For
// any stage but Lock and None exactly one of the six state icons is lit: UnlockPetRoom is split
// into downloading, enter and exist, the others have one each.
void NPetIcon::UpdateUI() {
    using enum EPetUnlockState;
    const EPetUnlockState state = NPetHelper::GetCurPetState();
    const bool isThere = IsIn(NGameTableTools::ROOM_TYPE_PET), isDownloaded = NPetHelper::IsRoomDownloaded();
    // In rooms of events the whole button is hidden, whatever the stage.
    sceneObject().SetActive(state != Lock && state != None && !IsIn(NGameTableTools::ROOM_TYPE_EVENT));
    noticeIcon->SetActive(state == PreViewPet);
    txtTime->sceneObject().SetActive(state == PreViewPet);
    CountDown(state == PreViewPet);
    claimIcon->SetActive(state == PetUnlockAndUnreceive);
    preViewRoomIcon->SetActive(state == UnlockPetLockRoom);
    downloadingIcon->SetActive(state == UnlockPetRoom && !isDownloaded);
    downloadBar->fillAmount = Downloaded();
    enterIcon->SetActive(state == UnlockPetRoom && isDownloaded && !isThere);
    existIcon->SetActive(state == UnlockPetRoom && isDownloaded && isThere);
    const bool hasName = state != PreViewPet;  // he gets it as he moves in
    txtName->SetText(hasName ? NGameRuntime::UserData()->PetData().PetName() : "");
    const int count = NPetHelper::GetPetCanUnlockFurCount();
    canUnlockFurSign->SetActive(count > 0);
    canUnlockFurNumText->SetText(std::to_string(count));
}

void NPetIcon::OnResourceUpdateChange(const NUpdateInfo& info) {
    const auto bundle = progress.find(info.name.FullName());
    if (bundle == progress.end()) return;
    // A finished bundle may complete the set and turn the downloading icon into the enter icon, so
    // everything is redrawn, not just the bar.
    if (info.Status == NTaskStatus::Done) return UpdateUI();
    bundle->second = info.Progress;
    const bool isOnItsWay = info.Status == NTaskStatus::Start || info.Status == NTaskStatus::Doing;
    // In any state but Start, Doing and Done the bar drops to 0, though the bundle's last progress
    // is kept for the next sum.
    downloadBar->fillAmount = isOnItsWay ? Downloaded() : 0;
}

float NPetIcon::Downloaded() const {
    float sum = 0;
    for (const auto& [name, part] : progress) sum += NPetHelper::IsDownloaded(name) ? 1 : part;
    return sum / static_cast<float>(progress.size());
}

void NPetIcon::OnClick() {
    const auto ui = NUIManager::Instance();
    switch (NPetHelper::GetCurPetState()) {
        case EPetUnlockState::PreViewPet:
            // Set before the push, since the dialog's OnStart reads it to tell the player's click
            // from an opening by the game.
            NMainLoginPetPreDialog::PlayerShow = true;
            ui->PushDialogIfNotExist("Main_Login_Pet_Pre_Dialog");
            return;
        case EPetUnlockState::PetUnlockAndUnreceive:
            NMainLoginPetDialog::PlayerShow = true;
            ui->PushDialogIfNotExist("Main_Login_Pet_Dialog");
            return;
        case EPetUnlockState::UnlockPetLockRoom:
            ui->PushDialogIfNotExist("Main_Pet_Room_Dialog");
            return;
        case EPetUnlockState::UnlockPetRoom:
            // In his room the same button leads back to the main room.
            return IsIn(NGameTableTools::ROOM_TYPE_PET) ? Send<BackToMainRoom>() : NPetHelper::GotoPetRoom();
        default:
            return;
    }
}

// The dialogs ----------------------------------------------------------------------------------------------------

static void Record(const char* dialog, const char* step) {
    NEventManager::Instance()->Send(NGB_SendPetsStage{.slot = dialog, .step = step});
}
// Reading the flag also clears it, so one click is credited to one opening and the next automatic
// one is recorded as "system".
static const char* WhoOpened(bool& isPlayer) { return std::exchange(isPlayer, false) ? "show" : "system"; }

void NMainLoginPetPreDialog::OnStart() {
    Record("predict", WhoOpened(PlayerShow));
    // Nothing is run when this countdown ends; the icon's own countdown checks for the story.
    countdown->Init([] { return std::max(NPetHelper::ActivityPrenoticingCountdown(), 0); }, {});
}

void NMainLoginPetPreDialog::OnClose() {
    Record("predict", "close");
    NGameDialogBase::OnClose();
}

void NMainLoginPetDialog::OnStart() { Record("receive", WhoOpened(PlayerShow)); }

void NMainLoginPetDialog::ClaimPet() {
    Record("receive", "receive");
    // The dialog closes even if the logic is not found. A second claim changes nothing, because
    // ClaimPet returns once the pet is claimed.
    if (const auto logic = NGameRuntime::GetLogic<NPetLogic>()) logic->ClaimPet();
    CloseDialog();
}

void NMainPetRoomDialog::OnStart() { txtDesc->SetText(NAchievementHelper::LockTip("TID_CODE_PET_ROOM_PRE_DESC")); }

void NMainPetCoinGetDialog::OnStart() {
    const auto item = NTableManager::GetItemByID(NGameTableTools::GetItemIdOfType(ItemType::PET_COIN));
    // Without a table row for the coin an empty title is looked up, so the dialog still opens.
    const std::string coins = GameUtils::Localization(item ? item->Title : "");
    NLocalizeLabel::SetText(txtTitle, "TID_CODE_PET_COIN_GET_TITLE", coins);
    NLocalizeLabel::SetText(txtDesc, "TID_CODE_PET_COIN_GET_DESC", coins);
}

// Tasks bring them.
void NMainPetCoinGetDialog::OnConfirm() {
    // The hub is opened from ClosedEvent and so comes only after this dialog has gone; the
    // callback has to be added before CloseDialog.
    ClosedEvent.Add([] { ManageHub::Open("Quest"); });
    CloseDialog();
}
