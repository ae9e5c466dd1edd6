/*
 * Picks the closing words when the dialog starts. It asks over the bus whether the coins are
 * enough to unlock the furniture, and chooses between two texts from that answer and from whether
 * locked furniture still costs coins.
 */
#include "match3/levels/dialogs/NMainAllLevelClearDialog.h"

#include "analytics/LevelRecords.h"
#include "engine/device/Settings.h"
#include "engine/ui/Text.h"
#include "home/rooms/FurnitureEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/RoomProgress.h"

DESCRIBE(NMainAllLevelClearDialog) { FIELD(content); }

SAMPLE(Main_All_Level_Clear_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainAllLevelClearDialog::OnStart() {
    bool hasCoins = false;
    long long left = 0;
    const auto bus = NEventManager::Instance();
    // The callback writes to locals of this function, so the answer has to come before Send
    // returns. Without an answer hasCoins stays false and the second text shows.
    bus->Send(CheckCoinEnoughUnlockAllMainFur::Create([&](bool isEnough, long long surplus) {
        hasCoins = isEnough;
        left = surplus;
    }));
    if (hasCoins) Settings::Set(KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE, NGameTableTools::GetAllRoomCount("main"));
    const bool isRoomLeft = NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum() > 0;
    NLocalizeLabel::SetText(content,
                            hasCoins && isRoomLeft ? "TID_CODE_LEVEL_COMPLETE_1" : "TID_CODE_LEVEL_COMPLETE_2");
    bus->Send(NGB_SendMasterCoin::Create(left));
}
