/*
 * Connects the home logic to the event bus. It registers the listener groups of the class and adds
 * a few small ones itself, among them those that open the energy and settings dialogs. Photo mode
 * is a single flag: two events set it, and a third asks for it and is answered through the
 * callback it carries.
 */
#include "home/main/NGameHomeLogic.h"

#include "ads/NAdIdfaLogic.h"
#include "analytics/StartRecords.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainEnergyDetailsDialog.h"
#include "home/main/NMainSettingDialog.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

DESCRIBE(NGameHomeLogic) {}

// `callback`: what the player wants to do with it.
static void ShowEnergy(const std::function<void()>& callback) {
    const auto dialogs = NUIManager::Instance();
    const NUserData& user = *NGameRuntime::UserData();
    // Unlimited energy is asked first, so it wins over a full bar. Only the details dialog
    // receives the callback; in the other two cases it is dropped.
    if (user.energyData().hasUnlimitedEnergy()) {
        dialogs->PushDialog("Main_Energy_Unlimited_Dialog");
    } else if (user.energyData().hasFullEnergy()) {
        NCommonMessageImageDialog::Show()
            ->SetTitle("TID_CODE_ENERGY")
            .SetDesc("TID_CODE_ENERGY_FULL")
            .SetButtonText("TID_CODE_ENERGY_GO")
            .SetImage("Icon/go_to_m3/pic_energy", true, 1)
            .SetDoneAction(PlayNextLevel);
    } else {
        dialogs->PushDialog<NMainEnergyDetailsDialog>("Main_Energy_Details_Dailog")->Init(callback);
    }
}

// Of two listeners to one event the later one hears it first.
void NGameHomeLogic::registerEvents() {
    // The order of these calls matters when groups share an event: guidance, registered last of
    // them, hears it before purchases, and purchases before styles.
    ListenForEntering();
    ListenForRooms();
    ListenForNewRooms();
    ListenForNews();
    ListenForStyles();
    ListenForVideoStyles();
    ListenForPurchases();
    ListenForGuidance();

    Listen<NGH_EnterPhotoMode>([this](const auto&) { m_inPhotoMode = true; });
    Listen<NGH_ExitPhotoMode>([this](const auto&) { m_inPhotoMode = false; });
    Listen<NGH_IsInPhotoMode>([this](const auto& event) {
        if (event.isInPhotoMode) event.isInPhotoMode(m_inPhotoMode);
    });
    // Only on other systems can a player allow to be tracked.
    Listen<EraseStartGame>([this](const auto&) { Send(NGB_Ads_Privacy::Create("", NAdIdfaLogic::IsAuthorized())); });
    Listen<ShowEnergyDialog>([](const auto& event) { ShowEnergy(event.callback); });
    Listen<ShowSettingDialog>(
        [](const auto&) { NUIManager::Instance()->PushDialog<NMainSettingDialog>("Main_Settings_Dialog")->Init(); });
}
