#include "home/main/NMainGetCoinDialog.h"

#include "engine/template/TemplateType.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainGetCoinDialog) {
    FIELD(coinContent);
    FIELD(ticketContent);
    HANDLER(OnConfirm);
}

SAMPLE(Main_Get_Coin_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Get_Coin_Dialog, tickets) { NUIManager::Instance()->PushDialog<NMainGetCoinDialog>(name)->Init(false); }

void NMainGetCoinDialog::Init(bool isCoin) {
    _isCoin = isCoin;
    coinContent->SetActive(isCoin);
    ticketContent->SetActive(!isCoin);
}

void NMainGetCoinDialog::OnConfirm() {
    CloseDialog();
    if (_isCoin)
        Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel()));
    else if (NChallengeHelper::IsRunning())
        Send<ChallengePlayM3>();
}
