/*
 * Runs the choice between two saves as a chain of clips and questions. A click goes through Choose
 * to AskAgain, which opens the confirm dialog. A yes leads to OnConfirmCallback, which reports the
 * choice and hands it to the account manager; a no leads to OnBackToChoose. The two chosen flags
 * hold the state, and `_animationing` keeps the steps from overlapping.
 */
#include "runtime/login/NMainDataChangeDialog.h"

#include "analytics/SaveRecords.h"
#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/login/SaveSummary.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainDataChangeDialog) {
    FIELD(local);
    FIELD(server);
    FIELD(txtBtnLocal);
    FIELD(txtBtnSvr);
    FIELD(txtTitleWaitToChoose);
    FIELD(txtTitleWaitForConfirm);
    HANDLER(OnChooseLocal);
    HANDLER(OnChooseServer);
}
DESCRIBE(NMainDataConfirmDialog) {
    FIELD(save);
    FIELD(txtContent);
    HANDLER(OnConfirm);
    HANDLER(OnCancel);
}

// Makes up a save for the samples. The account manager owns it, so the reference outlives this
// function, but whatever server save it held before is replaced.
static NUserData& OtherSave() {
    auto& other = NAccountManager::Instance().userDataServer;
    other = std::make_unique<NUserData>();
    other->ownedHouses().addFirstHouse();
    other->SetLevel(48);
    other->SetCoins(1250);
    return *other;
}
SAMPLE(Main_Data_Change_Dialog) {
    NUIManager::Instance()->PushDialog<NMainDataChangeDialog>(name)->Init(*NGameRuntime::UserData(), OtherSave());
}
SAMPLE(Main_Data_Confirm_Dialog) {
    NUIManager::Instance()->PushDialog<NMainDataConfirmDialog>(name)->Init(OtherSave(), "TID_CODE_LOGIN_CONFIRM", {});
}

void NMainDataChangeDialog::Init(NUserData& localData, NUserData& serverData) {
    // The statistic copies both saves now, while the pointers below only borrow them: the saves
    // have to live as long as the dialog.
    _stat = std::make_unique<DataChoice>(localData, serverData, NGB_ChooseData::BI_CHOOSE_DATA_SLOT_CONFLICT);
    _localData = &localData;
    _serverData = &serverData;
    local->Show(localData);
    server->Show(serverData);
}

void NMainDataChangeDialog::Choose(bool isLocal) {
    if (_animationing) return;
    // At most one flag is set. Both false means that the player has yet to choose.
    _localChosen = isLocal;
    _svrChosen = !isLocal;
    ShowState();
    PlayAnim(isLocal ? "Main_Data_Change_left_click" : "Main_Data_Change_right_click",
             [this, isLocal] { AskAgain(isLocal); });
}

void NMainDataChangeDialog::AskAgain(bool isLocal) {
    const auto confirm = NUIManager::Instance()->PushDialog<NMainDataConfirmDialog>("Main_Data_Confirm_Dialog");
    if (confirm)
        confirm->Init(isLocal ? *_localData : *_serverData, "TID_CODE_DATA_CHOOSE",
                      Bind(this, [this, isLocal] { OnConfirmCallback(isLocal); }),
                      Bind(this, [this] { OnBackToChoose(); }));
}

void NMainDataChangeDialog::OnBackToChoose() {
    // A no that comes when nothing is chosen has nothing to undo.
    if (_animationing || WaitingForChoose()) return;
    // The clip depends on which side was chosen, so it is picked before the flags are cleared.
    PlayAnim(_svrChosen ? "Main_Data_Change_right_back" : "Main_Data_Change_left_back");
    _localChosen = _svrChosen = false;
    ShowState();
}

void NMainDataChangeDialog::ShowState() {
    txtTitleWaitToChoose->SetActive(WaitingForChoose());
    txtTitleWaitForConfirm->SetActive(!WaitingForChoose());
    for (const auto& caption : {txtBtnLocal, txtBtnSvr})
        NLocalizeLabel::SetText(caption, WaitingForChoose() ? "TID_UI_SELECT" : "TID_UI_OK");
}

// Plays one clip and locks the dialog until it is over. A call during another clip is logged and
// dropped, together with its callback.
void NMainDataChangeDialog::PlayAnim(const std::string& anmName, std::function<void()> callback) {
    if (_animationing) return LogError("Animation should not overlap each other for MainDataChangeDialog!");
    _animationing = true;
    // A tenth of a second is added: if PlayAnimation returns 0.5, the lock is lifted after 0.6.
    BehaviourExt::Delay(*this, PlayAnimation(anmName) + 0.1f, [this, callback = std::move(callback)] {
        // Unlocked before the callback, which may itself want to play a clip.
        _animationing = false;
        if (callback) callback();
    });
}

// The other save goes first. A dialog that somebody closes meanwhile comes again, for nothing is decided yet.
void NMainDataChangeDialog::OnConfirmCallback(bool isLocal) {
    PlayAnim(isLocal ? "Main_Data_Change_right_disappear" : "Main_Data_Change_left_disappear", [this, isLocal] {
        _stat->Report(isLocal ? NGB_ChooseData::BI_CHOOSE_DATA_LOCAL : NGB_ChooseData::BI_CHOOSE_DATA_SERVER);
        using Decision = NAccountManager::Decision;
        // The wait hangs on the runtime and carries only the decision, because this dialog closes
        // right below and must not be needed any more.
        BehaviourExt::Delay(*NGameRuntime::Instance(), 0.1f,
                            [choice = isLocal ? Decision::UseLocal : Decision::UseServer] {
                                NAccountManager::Instance().ProcessUserChoice(choice);
                            });
        CloseDialog();
    });
}

void NMainDataChangeDialog::OnClose() {
    // In the middle of a clip a close is ignored, since the clip's callback still has work to do
    // on this dialog.
    if (!_animationing) CloseDialog();
}

void NMainDataConfirmDialog::Init(const NUserData& data, const std::string& question, std::function<void()> confirmed,
                                  std::function<void()> cancelled) {
    save->Show(data);
    NLocalizeLabel::SetText(txtContent, question);
    confirmHdl = std::move(confirmed);
    cancelHdl = std::move(cancelled);
}

void NMainDataConfirmDialog::OnConfirm() {
    // Closing ends in OnDestroyed and so in OnCancel. Without this line a yes would be followed by
    // a no.
    cancelHdl = {};
    if (const auto confirmed = std::exchange(confirmHdl, {})) confirmed();
    CloseDialog();
}

// Serves both the button and the destruction of the dialog. The handlers are emptied before use,
// so the second pass, which the closing brings about, calls nothing.
void NMainDataConfirmDialog::OnCancel() {
    confirmHdl = {};
    if (const auto cancelled = std::exchange(cancelHdl, {})) cancelled();
    // While the object is already being destroyed, there is nothing left to close.
    if (!sceneObject().IsDestroying()) CloseDialog();
}
