/*
 * Shows the player's team in one dialog and lets its settings be changed in another. Both start
 * from the details in NBrandHelper and are otherwise linked only by events. A submitted change is
 * announced first as an UpdateBrandResult, which the details dialog shows at once, and then sent
 * as an UpdateBrand. Its answer asks for the team's record again, and when that arrives the
 * details are filled anew.
 */
#include "events/teams/NMainBrandDetailsDialog.h"

#include "core/text/GivenNames.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NMainBrandLogoDialog.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/CollectionControl.h"
#include "ui/widgets/NumberControls.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTourData.h"

DESCRIBE(NMainBrandDetailsDialog) {
    FIELD(emblem);
    FIELD(txtBrandName);
    FIELD(txtBrandDesc);
    FIELD(txtBrandLvl);
    FIELD(txtBrandState);
    FIELD(txtBrandRequestLvl);
    FIELD(txtMemNumber);
    FIELD(txtBrandId);
    FIELD(txtWeeklyHelpCount);
    FIELD(btnEdit);
    HANDLER(OnClickEdit);
    HANDLER(OnClickQuit);
}
DESCRIBE(NMainBrandSettingDialog) {
    FIELD(emblem);
    FIELD(txtBrandName);
    FIELD(input);
    FIELD(TgCanJoin);
    FIELD(NumJoinLevel);
    HANDLER(OnSelectLogo);
    HANDLER(OnSubmit);
}

SAMPLE(Main_Brand_Details_Dialog) {
    BrandChatSample::Join();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Brand_Setting_Dialog) {
    BrandChatSample::Join();
    NUIManager::Instance()->PushDialog(name);
}

// --- The details ----------------------------------------------------------------------------------------------------

void NMainBrandDetailsDialog::OnStart() {
    // This event carries only the settings that can be edited, so Refresh is enough. A new record
    // from the servers goes through Init, which fills in the rest as well.
    Listen<UpdateBrandResult>(
        [this](const auto& event) { Refresh(event.logoId, event.desc, event.canJoin, event.requestLevel); });
    Listen<OnGetBrandInfoResult>([this](const auto& event) {
        if (event.Result->Success()) Init();
    });
    Listen<QuitBrandResult>([this](const auto& event) {
        // The question is closed on any result, also on a refusal. The details close only if it
        // was the player who left, as the event can also concern another member.
        if (_quitConfirmDlg && !_quitConfirmDlg->isClosing()) _quitConfirmDlg->CloseDialog();
        if (event.res == ServerErrCode::OK && event.userId == NGameRuntime::UserData()->GetUserId()) CloseDialog();
    });
    Init();
}

// Without details the dialog stays as it is, until a successful OnGetBrandInfoResult calls this
// again.
void NMainBrandDetailsDialog::Init() {
    const auto team = NBrandHelper::DetailData();
    if (!team) return;
    emblem->Show(team->badge_id, team->HasWonTour());
    txtBrandName->SetText(team->name);
    txtBrandLvl->SetText(NumberText(team->BrandLevel()));
    txtMemNumber->SetText(Format("{0}/{1}", team->current_member_count, NGameRuntime::GameConfig()->BrandMemberMax));
    NLocalizeLabel::SetText(txtBrandId, "TID_CODE_BRAND_ID_1", team->guild_id);
    txtWeeklyHelpCount->SetText(NumberText(team->weekly_help_count));
    btnEdit->SetActive(NBrandHelper::BrandData().IsOwner());
    Refresh(team->badge_id, team->desp, team->allow_join, team->min_join_level);
}

void NMainBrandDetailsDialog::Refresh(int logoId, const std::string& desc, int canJoin, int requestLevel) {
    emblem->ShowLogo(logoId);
    txtBrandDesc->SetText(Readable(desc));
    txtBrandRequestLvl->SetText(NumberText(requestLevel));
    // A temporary record with nothing but allow_join set, made to reuse BransState for the label.
    NLocalizeLabel::SetText(txtBrandState, NBrandInfo{.allow_join = canJoin}.BransState());
}

void NMainBrandDetailsDialog::OnClickEdit() { NUIManager::Instance()->PushDialog("Main_Brand_Setting_Dialog"); }

// Picks the warning to show before leaving. An owner of a team of 5 reads about the transfer, an
// owner who is alone about disbanding. Another member with 30 points in an open contest gets the
// event's warning, and with 0 points the plain one.
static const char* WhatLeavingMeans() {
    const auto team = NBrandHelper::DetailData();
    if (NBrandHelper::BrandData().IsOwner())
        return team && team->current_member_count > 1 ? "TID_CODE_BRAND_TRANSFER" : "TID_CODE_BRAND_DISBAND";
    const bool losesPoints = NBrandTourHelper::IsEventOpen() && NGameRuntime::UserData()->BrandTourData().Score() > 0;
    return losesPoints ? "TID_CODE_BRAND_EVENT_LEAVE" : "TID_CODE_BRAND_LEAVE";
}

void NMainBrandDetailsDialog::OnClickQuit() {
    _quitConfirmDlg = BrandInput::AskToLeave(NGameRuntime::UserData()->GetUserId(), "TID_CODE_BRAND_LEAVE_TITLE");
    // Replaces the text of the question, which AskToLeave has already opened.
    if (_quitConfirmDlg) NLocalizeLabel::SetText(_quitConfirmDlg->messageLabel, WhatLeavingMeans());
}

// --- The settings ---------------------------------------------------------------------------------------------------

void NMainBrandSettingDialog::OnStart() {
    // A copy, so that a record arriving while the player edits doesn't shift what OnSubmit
    // compares with.
    if (const auto team = NBrandHelper::DetailData()) before = *team;
    _curLogoId = before.badge_id;
    emblem->Show(before.badge_id, before.HasWonTour());
    txtBrandName->SetText(before.name);
    input->SetText(before.desp);
    BrandInput::Limit(*input, MAX_LENGTH);
    // allow_join counts from 1 and the control from 0: a value of 2 selects index 1, and OnSubmit
    // adds the 1 again.
    TgCanJoin->Init(BrandInput::JoinStates(), before.allow_join - 1);
    BrandInput::OfferLevels(*NumJoinLevel);
    NumJoinLevel->SetValue(before.min_join_level);
}

void NMainBrandSettingDialog::OnSelectLogo() {
    NMainBrandLogoDialog::Show(_curLogoId, Bind(this, [this](int logoId) {
                                   // The choice is only remembered and shown here. It reaches the
                                   // team in OnSubmit.
                                   _curLogoId = logoId;
                                   emblem->ShowLogo(logoId);
                               }));
}

void NMainBrandSettingDialog::OnSubmit() {
    if (BrandInput::IsOffline()) return;
    NBrandInfo after = before;
    after.badge_id = _curLogoId;
    after.allow_join = TgCanJoin->Index() + 1;
    after.min_join_level = NumJoinLevel->Value();
    const bool isRewritten = input->GetText() != before.desp;
    // An untouched description is neither trimmed nor checked, so an old text can't block a change
    // of the other settings.
    if (isRewritten) after.desp = Trimmed(input->GetText());
    // Comes before CloseDialog, so after a refused text the dialog stays open with what the player
    // wrote.
    if (isRewritten && !BrandInput::IsAllowed(after.desp)) return GameUtils::Prompt("TID_CODE_DESC_BAD_WORD");
    CloseDialog();
    // Compares only what can be edited here. If "Hello" was changed to "Hello " with a space,
    // trimming makes both equal, and nothing is sent.
    const auto settings = [](const NBrandInfo& team) {
        return std::tuple(team.badge_id, team.allow_join, team.min_join_level, team.desp);
    };
    if (settings(after) != settings(before)) Change(after);
}

// All see it at once. The servers' record comes in any case, also when they refuse.
void NMainBrandSettingDialog::Change(const NBrandInfo& team) {
    Send(UpdateBrandResult{
        .logoId = team.badge_id, .desc = team.desp, .canJoin = team.allow_join, .requestLevel = team.min_join_level});
    // The dialog has been closed by the time the answer comes, so the lambda captures nothing of
    // it and sends through the event manager.
    const auto onAnswer = [](bool ok) {
        if (!ok) GameUtils::Prompt("TID_CODE_BRAND_ERROR_MSG");
        NEventManager::Instance()->Send<GetBrandInfo>();
    };
    Send(UpdateBrand{.guildId = NBrandHelper::BrandData().GuildId(),
                     .logoId = team.badge_id,
                     .name = team.name,
                     .desc = team.desp,
                     .canJoin = team.allow_join,
                     .requestLevel = team.min_join_level,
                     .callback = onAnswer});
}
