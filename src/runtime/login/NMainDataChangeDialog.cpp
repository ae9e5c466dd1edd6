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
    HANDLER(OnChooseLocal);
    HANDLER(OnChooseServer);
}
DESCRIBE(NMainDataConfirmDialog) {
    FIELD(save);
    FIELD(txtContent);
    HANDLER(OnConfirm);
    HANDLER(OnCancel);
}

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
    _stat = std::make_unique<DataChoice>(localData, serverData, NGB_ChooseData::BI_CHOOSE_DATA_SLOT_CONFLICT);
    _localData = &localData;
    _serverData = &serverData;
    local->Show(localData);
    server->Show(serverData);
}

void NMainDataChangeDialog::Choose(bool isLocal) {
    const auto confirm = NUIManager::Instance()->PushDialog<NMainDataConfirmDialog>("Main_Data_Confirm_Dialog");
    if (confirm)
        confirm->Init(isLocal ? *_localData : *_serverData, "TID_CODE_DATA_CHOOSE",
                      Bind(this, [this, isLocal] { OnConfirmCallback(isLocal); }));
}

void NMainDataChangeDialog::OnConfirmCallback(bool isLocal) {
    _stat->Report(isLocal ? NGB_ChooseData::BI_CHOOSE_DATA_LOCAL : NGB_ChooseData::BI_CHOOSE_DATA_SERVER);
    using Decision = NAccountManager::Decision;
    BehaviourExt::Delay(*NGameRuntime::Instance(), 0.1f, [choice = isLocal ? Decision::UseLocal : Decision::UseServer] {
        NAccountManager::Instance().ProcessUserChoice(choice);
    });
    CloseDialog();
}

void NMainDataConfirmDialog::Init(const NUserData& data, const std::string& question, std::function<void()> confirmed,
                                  std::function<void()> cancelled) {
    save->Show(data);
    NLocalizeLabel::SetText(txtContent, question);
    confirmHdl = std::move(confirmed);
    cancelHdl = std::move(cancelled);
}

void NMainDataConfirmDialog::OnConfirm() {
    cancelHdl = {};
    if (const auto confirmed = std::exchange(confirmHdl, {})) confirmed();
    CloseDialog();
}

void NMainDataConfirmDialog::OnCancel() {
    confirmHdl = {};
    if (const auto cancelled = std::exchange(cancelHdl, {})) cancelled();
    if (!sceneObject().IsDestroying()) CloseDialog();
}
