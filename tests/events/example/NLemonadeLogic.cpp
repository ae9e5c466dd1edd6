#include "events/example/NLemonadeLogic.h"

#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"

DESCRIBE(NLemonadeLogic) {}

void NLemonadeLogic::Init() {
    Listen<FinishM3Level>([this](const auto&) {
        if (IsEventRunning()) data.AddCup();
    });
}

bool NLemonadeLogic::Close() {
    const bool isSettled = NBaseEventLogic::Close();
    if (isSettled && data.Cups() > 0) Wallet::Add(ItemType::COIN, data.Cups() * coinsForCup, TAG);
    return isSettled;
}
