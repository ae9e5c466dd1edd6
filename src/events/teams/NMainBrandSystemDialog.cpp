/*
 * Shows the player's team with its emblem, name, members online and unread messages, around the
 * tabs of the dialog. The numbers and the team are read anew from NBrandHelper at each refresh,
 * and most events only tell when to do so; a changed emblem brings its id along. The dialog closes
 * once the player himself has left the team.
 */
#include "events/teams/NMainBrandSystemDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NMainBrandLogoDialog.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainBrandSystemDialog) {
    FIELD(emblem);
    FIELD(txtBrandName);
    FIELD(txtOnline);
    FIELD(txtUnreadMsgCount);
    FIELD(chatRedPoint);
    HANDLER(OnClickInfo);
    HANDLER(OnSelectLogo);
}

SAMPLE(Main_Brand_System_Dialog) {
    // Comes first, since without a team Init would leave the dialog unfilled.
    BrandChatSample::Join();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Brand_System_Dialog, members) {
    BrandChatSample::Join();
    const auto dialog = NUIManager::Instance()->PushDialog(name);
    // Done when the dialog has appeared, because OnStart selects tab 0.
    dialog->AppearEvent.Add([dialog] { dialog->sceneObject().GetComponentInChildren<TabControl>()->SetSelect(1); });
}
SAMPLE(Main_Brand_System_Dialog, full) {
    BrandChatSample::Join();
    BrandChatSample::Write(200);
    NUIManager::Instance()->PushDialog(name);
}

void NMainBrandSystemDialog::OnStart() {
    SelectTab(0);
    Init();
    Listen<BrandRefreshActiveUsers>([this](const auto&) { RefreshActiveUsers(); });
    Listen<BrandRefreshUnreadMsg>([this](const auto&) { RefreshUnreadMsg(); });
    Listen<UpdateBrandResult>([this](const auto& event) { emblem->ShowLogo(event.logoId); });
    Listen<OnGetBrandInfoResult>([this](const auto& event) {
        if (event.Result->Success()) Init();
    });
    Listen<QuitBrandResult>([this](const auto& event) {
        // The same event also tells of other members who were sent away, and they must not close
        // the dialog.
        if (event.res == ServerErrCode::OK && event.userId == NGameRuntime::UserData()->GetUserId()) CloseDialog();
    });
    RefreshUnreadMsg();
    // Sent at each start of the dialog, with no check here whether a gift is due.
    Send<BrandTakeFirstJoinGift>();
}

void NMainBrandSystemDialog::Init() {
    const auto team = NBrandHelper::DetailData();
    // Without stored data the header stays as it is until an answer brings the team.
    if (!team) return;
    emblem->Show(team->badge_id, team->HasWonTour());
    txtBrandName->SetText(team->name);
    RefreshActiveUsers();
}

void NMainBrandSystemDialog::RefreshActiveUsers() {
    const auto team = NBrandHelper::DetailData();
    // At least one is online, the player himself. The total is never below the active ones, as the
    // two come from different sources: 12 active with a stored count of 10 shows 12/12, and no
    // team at all shows 1/1.
    const int active = std::max(NBrandHelper::Notes().activeMemberCount, 1);
    const int total = std::max(team ? team->current_member_count : 0, active);
    NLocalizeLabel::SetText(txtOnline, "TID_CODE_BRAND_ONLINE", Format("{0}/{1}", active, total));
}

void NMainBrandSystemDialog::RefreshUnreadMsg() {
    const int unread = NBrandHelper::unreadMsgCount();
    chatRedPoint->SetActive(unread > 0);
    txtUnreadMsgCount->SetText(NBrandHelper::UnreadText(unread));
}

void NMainBrandSystemDialog::OnClickInfo() { NUIManager::Instance()->PushDialog("Main_Brand_Details_Dialog"); }

// What the leader changes for all, he changes in the settings.
void NMainBrandSystemDialog::OnSelectLogo() {
    const auto team = NBrandHelper::DetailData();
    // Only the emblem in this dialog changes. Nothing is sent, and the next Init shows the stored
    // one again.
    if (team) NMainBrandLogoDialog::Show(team->badge_id, Bind(this, [this](int logoId) { emblem->ShowLogo(logoId); }));
}
