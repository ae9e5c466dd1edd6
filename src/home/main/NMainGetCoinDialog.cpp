/*
 * Fits one dialog to either coins or tickets and sends the player to where they are earned. OnWake
 * picks the kind from the room, and OnStart applies it through Init. A caller may choose with Init
 * before that, since OnStart only repeats the stored choice.
 */
#include "home/main/NMainGetCoinDialog.h"

#include "engine/template/TemplateType.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "match3/levels/LevelEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NMainGetCoinDialog) {
    FIELD(coinContent);
    FIELD(ticketContent);
    FIELD(confirm);
    HANDLER(OnConfirm);
}

SAMPLE(Main_Get_Coin_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Get_Coin_Dialog, tickets) { NUIManager::Instance()->PushDialog<NMainGetCoinDialog>(name)->Init(false); }

void NMainGetCoinDialog::OnWake() {
    const auto room = ShownHome::Room();
    // Without a room, or in one of another type, it stays with coins.
    if (!room || !room->IsOfType(NGameTableTools::ROOM_TYPE_EVENT)) return;
    _isCoin = false;
    FaceElements = FaceElementTypes::None;  // the main screen has no counter for coins there
}

void NMainGetCoinDialog::Init(bool isCoin) {
    _isCoin = isCoin;
    coinContent->SetActive(isCoin);
    ticketContent->SetActive(!isCoin);
    // Tickets come from the challenge, so their button is there only while it runs.
    confirm->SetActive(isCoin || NChallengeHelper::IsRunning());
}

void NMainGetCoinDialog::OnConfirm() {
    CloseDialog();
    if (_isCoin)
        PlayNextLevel();
    else
        Send<ChallengePlayM3>();
}
