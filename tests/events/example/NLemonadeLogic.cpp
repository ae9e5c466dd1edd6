#include "events/example/NLemonadeLogic.h"

#include "home/main/PopEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/framework/NDialogPopupEventData.h"

DESCRIBE(NLemonadeLogic) {}

void NLemonadeLogic::Init() {
    Listen<FinishM3Level>([this](const auto&) {
        if (IsEventRunning()) data.AddCup();
    });
    Listen<TryPopDialog>([this](const auto& event) {
        if (event.eventType != popEvent || !IsEventRunning()) return;
        const std::string run = NumberText(data.UniqueId());
        if (!NGameRuntime::UserData()->DialogPopupEventData().IsEventDialogPopup(TAG, run))
            event.trigger(NUIManager::Instance()->PushDialog("Lemonade_Start_Dialog"));
    });
}

bool NLemonadeLogic::Close() {
    const bool isSettled = NBaseEventLogic::Close();
    if (isSettled && data.Cups() > 0) Wallet::Add(ItemType::COIN, data.Cups() * coinsForCup, TAG);
    return isSettled;
}
