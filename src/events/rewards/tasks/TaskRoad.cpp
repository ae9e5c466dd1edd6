#include "events/rewards/tasks/TaskRoad.h"

#include "core/text/StringUtils.h"
#include "events/teams/BrandEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/SocialEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

void GoToTask(const std::string& dialog, const std::function<void(NGameDialogBase&)>& prepare) {
    const auto bus = NEventManager::Instance();
    if (GameUtils::IsConfigStringNull(dialog)) return;
    if (dialog == "Main_Friend_Dialog") return bus->Send<ShowFriendsDialog>();
    if (dialog == "Main_Brand_System_Dialog") return bus->Send(TryOpenBrandDialog::Open(1));
    // Without hearts it leads to more of them.
    if (dialog == "Game_Start_Dialog") return bus->Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel()));
    const auto ui = NUIManager::Instance();
    if (!ui->HasDialog(dialog)) return;
    if (const auto opened = ui->PushDialogIfNotExist(dialog)) prepare(*opened);
}
