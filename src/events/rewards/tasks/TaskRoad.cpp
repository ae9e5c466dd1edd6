/*
 * Turns the dialog name of a task into a way to go: a few names have roads of their own, and the
 * others are pushed as dialogs.
 */
#include "events/rewards/tasks/TaskRoad.h"

#include "analytics/PlayerRecords.h"
#include "core/text/StringUtils.h"
#include "events/teams/BrandEvents.h"
#include "match3/levels/LevelEvents.h"
#include "sdk/NSocialManager.h"
#include "sdk/SocialEvents.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"

// The friends dialog opens only with a Facebook login. Otherwise the player is asked first, and
// the login is sent from the answer's callback; the friends dialog does not follow from here.
static void GoToFriends() {
    const auto bus = NEventManager::Instance();
    if (NSocialManager::Instance().GetSoicalLoggedIn() == NSocialPlatformType::Facebook) {
        bus->Send(NGB_OpenFriendsDialog::Create("quest"));
        return bus->Send<ShowFriendsDialog>();
    }
    NCommonMessageDialog::Ask("TID_UI_FB_BINDING_TITLE", "TID_UI_FB_BINDING_DESC", [bus] {
        bus->Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::daily_task));
    });
}

void GoToTask(const std::string& dialog, const std::function<void(NGameDialogBase&)>& prepare) {
    const auto bus = NEventManager::Instance();
    if (GameUtils::IsConfigStringNull(dialog)) return;
    if (dialog == "Main_Friend_Dialog") return GoToFriends();
    if (dialog == "Main_Brand_System_Dialog") return bus->Send(TryOpenBrandDialog::Open(1));
    // Without hearts it leads to more of them.
    if (dialog == "Game_Start_Dialog") return PlayNextLevel();
    // `prepare` runs only for a dialog that this call has opened, never on the special roads
    // above. It must hold a function, since an empty std::function throws when called.
    if (const auto opened = NUIManager::Instance()->PushDialogIfNotExist(dialog)) prepare(*opened);
}
